using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;
using HammerHatch.Rewards;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

// What a battle brings, once for each battle. A reward that is refused waits, and until it is paid its key lies in the player's bag: who
// closes the window now has lost nothing.
public partial class DungeonSystem
{
    private string cachedSettlementId = "";
    private DungeonSettlement? cachedSettlement;

    /// <summary>What the last battle has brought; null where it could not be settled.</summary>
    internal DungeonSettlement? LatestSettlement => cachedSettlement;

    /// <summary>A victory whose reward could not be granted, its key, and how to settle it again.</summary>
    private (string Id, string Key, Func<Task<DungeonSettlement>> SettleAgain)? refused;

    /// <summary>Settles a battle. A repeated id gets the first answer, and nothing is paid again.</summary>
    /// <param name="paidKey">The key that was spent on the victory; "" for none.</param>
    public async Task<DungeonSettlement> SettleAsync(
        string? battleSessionId, string? dungeonName, LevelData? completedLevel, BattleEndResultType battleResult, string paidKey = "")
    {
        if (string.IsNullOrEmpty(battleSessionId) || completedLevel is not { levelType: LevelType.Dungeon }
            || !TryResolveSettlementDungeon(dungeonName, completedLevel, out DungeonData? dungeon))
        {
            GLog.LogError(Format("=== DungeonSystem: Dungeon 结算参数无效 id={0}, dungeon={1}, level={2} ===",
                battleSessionId, dungeonName, completedLevel?.levelName));
            return Create(battleSessionId ?? "", dungeonName ?? "", completedLevel, battleResult);
        }
        if (battleSessionId == cachedSettlementId && cachedSettlement is { } cached)
        {
            if (!cached.isSaved) await cached.SaveAsync(SaveActionSettlementRetry);
            return cached;
        }
        userdata.EnsureValid();
        if (userdata.TryGetReceipt(battleSessionId, out DungeonSettlementReceipt? receipt)) return Remember(RestoreSettlement(receipt));
        if (userdata.HasSettled(battleSessionId)) return CreateHistoricalDuplicateSettlement(battleSessionId, dungeon, completedLevel, battleResult);

        DungeonSettlement settlement = Create(battleSessionId, dungeon.dungeonName, completedLevel, battleResult);
        settlement.previousDungeonLevel = settlement.currentDungeonLevel = userdata.GetLevel(dungeon.dungeonName);
        RewardGrantResult? grant = null;
        if (settlement.isVictory)
        {
            settlement.rewards = GetDungeonReward(dungeon.dungeonName, settlement.previousDungeonLevel);
            if (!RewardSystem.TryGetInstance(out RewardSystem? rewards) || !rewards.TryGrantBatch(settlement.rewards, null, out grant))
            {
                GLog.LogError("=== DungeonSystem: Dungeon 奖励入账失败 dungeon=" + dungeon.dungeonName + " ===");
                settlement.rewards = [];
                if (paidKey.Length > 0) ItemControl.GainItem(paidKey, 1);
                refused = (battleSessionId, paidKey, () => SettleAsync(battleSessionId, dungeonName, completedLevel, battleResult, paidKey));
                return settlement;
            }
            settlement.currentDungeonLevel = AdvanceDungeonLevel(dungeon.dungeonName);
        }
        refused = null;
        userdata.RecordSettlement(settlement);
        Remember(settlement);
        // This saves: everything else has to be in the record by now.
        if (grant != null) RewardSystem.Instance.NotifyGrant(grant, triggerSaveAction: true);
        if (!await settlement.SaveAsync(SaveActionSettlement)) GLog.LogError("=== DungeonSystem: GameSaver 未初始化，Dungeon 结算未保存 ===");
        return settlement;
    }

    /// <summary>
    /// Makes sure that a settlement is saved before the player leaves its page. One that was refused is settled again; refused once more,
    /// the player is told and may leave without the reward, and keeps his key.
    /// </summary>
    public async Task<bool> EnsureSettlementSavedAsync(string? settlementId)
    {
        if (string.IsNullOrEmpty(settlementId)) return true;
        if (refused is { } pending && pending.Id == settlementId)
        {
            if (pending.Key.Length > 0) ItemControl.TryPay(pending.Key, 1);
            DungeonSettlement again = await pending.SettleAgain();
            if (refused?.Id != settlementId) return again.isSaved;
            refused = null;
            ToastManager.Say(BattleSettlement.RefusedTextKey);
            return true;
        }
        if (cachedSettlement is not { } settlement || cachedSettlementId != settlementId)
        {
            GLog.LogError("=== DungeonSystem: 无法重试未知结算的保存 id=" + settlementId + " ===");
            return false;
        }
        if (!settlement.isSaved) await settlement.SaveAsync(SaveActionSettlementRetry);
        return settlement.isSaved;
    }

    /// <summary>The dungeon of a battle; without a name, that of its level.</summary>
    public static bool TryResolveSettlementDungeon(string? dungeonName, LevelData? completedLevel, [NotNullWhen(true)] out DungeonData? dungeon)
    {
        if (string.IsNullOrEmpty(dungeonName)) return AllDungeon.TryGetByLevelName(completedLevel?.levelName, out dungeon);
        return AllDungeon.TryGet(dungeonName, out dungeon) && dungeon.levelName == completedLevel?.levelName;
    }

    public static DungeonSettlement RestoreSettlement(DungeonSettlementReceipt receipt)
    {
        AllLevel.TryGetLevel(receipt.levelName, out LevelData? level);
        return new()
        {
            settlementId = receipt.settlementId ?? "",
            dungeonName = receipt.dungeonName ?? "",
            completedLevel = level,
            battleResult = receipt.battleResult,
            isVictory = receipt.isVictory,
            isSaved = true,
            previousDungeonLevel = receipt.previousDungeonLevel,
            currentDungeonLevel = receipt.currentDungeonLevel,
            rewards = DungeonSettlementReceipt.CloneRewards(receipt.rewards),
        };
    }

    /// <summary>The answer for a battle that was settled long ago: nothing is paid.</summary>
    public static DungeonSettlement CreateHistoricalDuplicateSettlement(
        string battleSessionId, DungeonData dungeon, LevelData? completedLevel, BattleEndResultType battleResult)
    {
        DungeonSettlement settlement = Create(battleSessionId, dungeon.dungeonName, completedLevel, battleResult);
        settlement.isSaved = true;
        settlement.previousDungeonLevel = settlement.currentDungeonLevel = userdata.GetLevel(dungeon.dungeonName);
        return settlement;
    }

    /// <summary>Raises a dungeon's level by one and answers it.</summary>
    public static int AdvanceDungeonLevel(string dungeonName)
    {
        int level = userdata.GetLevel(dungeonName);
        return userdata.dictDungeonLevel![dungeonName] = level == int.MaxValue ? level : level + 1;
    }

    private static DungeonSettlement Create(string id, string dungeonName, LevelData? level, BattleEndResultType result) => new()
    {
        settlementId = id,
        dungeonName = dungeonName,
        completedLevel = level,
        battleResult = result,
        isVictory = BattleSystem.IsVictoryResult(result),
    };

    private DungeonSettlement Remember(DungeonSettlement settlement)
    {
        cachedSettlementId = settlement.settlementId;
        return cachedSettlement = settlement;
    }
}
