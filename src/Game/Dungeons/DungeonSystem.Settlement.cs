/*
 * Turns the end of a dungeon battle into rewards, a raised dungeon level and a saved receipt.
 * SettleAsync wraps the battle in a Fight and gives it to the ledger, whose entry methods Fight
 * fills in: Restore and Repeat answer for battles already settled, TryPlan works out the rewards,
 * Refuse hands the key back, and Mark raises the level and records the result. Progress and
 * receipts live in the shared userdata, while a returned key is remembered in the Fight itself, so
 * a retry has to use the same Fight.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Dungeons;

// What a battle brings, once for each battle. A reward that is refused waits, and until it is paid its key lies in the player's bag: who
// closes the window now has lost nothing.
public partial class DungeonSystem
{
    private readonly SettlementLedger<DungeonSettlement> ledger = new("DungeonSystem", "Dungeon ", SaveActionSettlement, SaveActionSettlementRetry);

    /// <inheritdoc cref="SettlementLedger{T}.SettleAsync"/>
    /// <param name="paidKey">The key that was spent on the victory; "" for none.</param>
    public Task<DungeonSettlement> SettleAsync(
        string? battleSessionId, string? dungeonName, LevelData? completedLevel, BattleEndResultType battleResult, string paidKey = "") =>
        ledger.SettleAsync(new Fight(battleSessionId, dungeonName, completedLevel, battleResult, paidKey));

    /// <inheritdoc cref="SettlementLedger{T}.EnsureSavedAsync"/>
    public Task<bool> EnsureSettlementSavedAsync(string? settlementId, Action<DungeonSettlement>? show = null) => ledger.EnsureSavedAsync(settlementId, show);

    /// <summary>The dungeon of a battle; without a name, that of its level.</summary>
    public static bool TryResolveSettlementDungeon(string? dungeonName, LevelData? completedLevel, [NotNullWhen(true)] out DungeonData? dungeon)
    {
        // The level's name is enough to find the dungeon when the caller gave none.
        if (string.IsNullOrEmpty(dungeonName)) return AllDungeon.TryGetByLevelName(completedLevel?.levelName, out dungeon);
        // A named dungeon must also own the completed level, so a battle can't be settled for a
        // dungeon it wasn't fought in.
        return AllDungeon.TryGet(dungeonName, out dungeon) && dungeon.levelName == completedLevel?.levelName;
    }

    /// <summary>
    /// Rebuilds a settlement from its receipt without paying or raising anything; the rewards are
    /// copied, so changing them leaves the receipt as it is.
    /// </summary>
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
        // Create leaves the rewards unset, and both levels are the dungeon's present one, not
        // those at the time of the battle.
        DungeonSettlement settlement = new Fight(battleSessionId, dungeon.dungeonName, completedLevel, battleResult, "").Create();
        settlement.isSaved = true;
        return settlement;
    }

    /// <summary>Raises a dungeon's level by one and answers it.</summary>
    public static int AdvanceDungeonLevel(string dungeonName)
    {
        int level = userdata.GetLevel(dungeonName);
        // GetLevel has run EnsureValid, so the dictionary exists here. Level 4 becomes 5;
        // int.MaxValue stays, since adding one would overflow to a negative level.
        return userdata.dictDungeonLevel![dungeonName] = level == int.MaxValue ? level : level + 1;
    }

    private sealed class Fight(string? id, string? dungeonName, LevelData? level, BattleEndResultType result, string paidKey) : LedgerEntry<DungeonSettlement>(id)
    {
        /// <summary>
        /// Null when the level is missing, isn't a dungeon level or doesn't belong to the named
        /// dungeon; Fault then reports it.
        /// </summary>
        private readonly DungeonData? dungeon = level is { levelType: LevelType.Dungeon } && TryResolveSettlementDungeon(dungeonName, level, out DungeonData? found) ? found : null;

        /// <summary>It went back when the reward was refused.</summary>
        private bool isKeyBack;

        /// <summary>
        /// Null means the battle can be settled. It also guarantees that dungeon is set, which
        /// Refusal and Repeat rely on.
        /// </summary>
        public override string? Fault =>
            Id.Length > 0 && dungeon != null ? null : "Dungeon 结算参数无效 id=" + Id + ", dungeon=" + dungeonName + ", level=" + level?.levelName;

        public override string Refusal => "Dungeon 奖励入账失败 dungeon=" + dungeon!.dungeonName;

        public override DungeonSettlement Create()
        {
            // Falls back to the given name, then to "", so a settlement can be made even for a
            // battle that Fault rejects.
            string name = dungeon?.dungeonName ?? dungeonName ?? "";
            int current = userdata.GetLevel(name);
            return new()
            {
                settlementId = Id, dungeonName = name, completedLevel = level, battleResult = result, isVictory = BattleSystem.IsVictoryResult(result),
                previousDungeonLevel = current, currentDungeonLevel = current,
            };
        }

        public override DungeonSettlement? Restore()
        {
            // Must come before the lookup: it drops a receipt without an id and renames old reward
            // items, so the restored rewards carry current names.
            userdata.EnsureValid();
            return userdata.TryGetReceipt(Id, out DungeonSettlementReceipt? receipt) ? RestoreSettlement(receipt) : null;
        }

        public override DungeonSettlement? Repeat() => userdata.HasSettled(Id) ? CreateHistoricalDuplicateSettlement(Id, dungeon!, level, result) : null;

        public override bool TryPlan(out DungeonSettlement settlement)
        {
            settlement = Create();
            // Rewards are those of the level just fought, read before Mark raises it: a victory at
            // level 4 pays for 4, then the dungeon goes to 5.
            if (settlement.isVictory) settlement.rewards = GetDungeonReward(settlement.dungeonName, settlement.previousDungeonLevel);
            // After a refusal the key is back in the bag, so a new attempt has to take it again.
            // If that fails, isKeyBack stays true and the plan is turned down.
            if (isKeyBack) isKeyBack = !ItemControl.TryPay(paidKey, 1);
            return !isKeyBack;
        }

        public override void Refuse(DungeonSettlement settlement)
        {
            // A key is returned once per payment: a second refusal without a new payment in
            // between gives nothing, and neither does a defeat or a battle without a key.
            if (!settlement.isVictory || paidKey.Length == 0 || isKeyBack) return;
            ItemControl.GainItem(paidKey, 1);
            isKeyBack = true;
        }

        public override void Mark(DungeonSettlement settlement)
        {
            // The level has to rise before recording, because the receipt copies
            // currentDungeonLevel at that moment.
            if (settlement.isVictory) settlement.currentDungeonLevel = AdvanceDungeonLevel(settlement.dungeonName);
            userdata.RecordSettlement(settlement);
        }
    }
}
