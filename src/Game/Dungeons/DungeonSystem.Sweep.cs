using HammerHatch.Battle;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

// What comes without a fight: rewards of the last level that was won, for a key, and keys for films.
public partial class DungeonSystem
{
    private bool isSweepingDungeon;

    /// <summary>Spends a key on the rewards of the last level that was won. True when they were granted; the dungeon's level stays.</summary>
    public async Task<bool> TrySweepPreviousLevelAsync(DungeonData? dungeonData, string? entryCostItemName)
    {
        if (isSweepingDungeon || dungeonData is not { isLocked: false }) return false;
        int level = DungeonRules.SweptLevel(userdata.GetLevel(dungeonData.dungeonName));
        if (level < 1) return false;
        if (string.IsNullOrEmpty(entryCostItemName))
        {
            GLog.LogError("=== DungeonSystem: Dungeon 扫荡缺少门票配置 dungeon=" + dungeonData.dungeonName + " ===");
            return false;
        }
        if (!TryGetConfiguredDungeonRewards(dungeonData.dungeonName, level, out List<RewardArgs> rewards)) return false;
        if (!RewardSystem.TryGetInstance(out RewardSystem? system))
        {
            GLog.LogError("=== DungeonSystem: RewardSystem 未初始化，扫荡已取消 ===");
            return false;
        }
        if (!TryValidateEntryCost(entryCostItemName)) return false;

        isSweepingDungeon = true;
        try
        {
            if (!ItemControl.TryPay(entryCostItemName, 1)) return false;
            if (!system.TryGrantBatch(rewards, null, out RewardGrantResult? grant))
            {
                ItemControl.GainItem(entryCostItemName, 1);
                GLog.LogError(Format("=== DungeonSystem: 扫荡奖励入账失败，已退回门票 dungeon={0}, level={1} ===", dungeonData.dungeonName, level));
                ToastManager.Say(BattleSettlement.RefusedTextKey);
                return false;
            }
            system.NotifyGrant(grant, triggerSaveAction: true);
            if (!GameSaver.TryGetInstance(out GameSaver? saver) || !await saver.SaveNowAsync(SaveActionSweep))
                GLog.LogError(Format("=== DungeonSystem: Dungeon 扫荡保存失败 dungeon={0}, level={1} ===", dungeonData.dungeonName, level));
            system.ShowGrantedRewards(grant);
            return true;
        }
        finally { isSweepingDungeon = false; }
    }

    /// <summary>Grants the key for which the player has seen a film.</summary>
    public bool TryGrantEntryKeyByAd(string? entryCostItemName)
    {
        if (string.IsNullOrWhiteSpace(entryCostItemName) || !ItemControl.TryGainItem(entryCostItemName, 1, out _)) return false;
        if (GameSaver.TryGetInstance(out GameSaver? saver))
            saver.SaveNowAsync(SaveActionAdKey).Forget(static exception => GLog.LogError("=== DungeonSystem: 广告钥匙保存失败 ===\n" + exception));
        else GLog.LogError("=== DungeonSystem: GameSaver未初始化，广告钥匙暂未落盘 ===");
        return true;
    }
}
