using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Rivals;

namespace HammerHatch.Plunder;

/// <summary>
/// Friendly theft: duels over other people's lunch. A victory brings a box while there are some; once all are won, they come back
/// together after a while. This file keeps the boxes, the others hold the way in and the settlement.
/// </summary>
public sealed partial class PlunderSystem : GameSystem<PlunderSystem>
{
    public const string FeatureName = "plunder", UserDataKey = "Plunder";
    public const string SaveActionSettlement = "plunder_settlement", SaveActionSettlementRetry = "plunder_settlement_retry";
    public const string SaveActionAdRestoreAttempts = "plunder_ad_restore_attempts";
    public const string LocalSquadId = "plunder_local_player", FallbackOpponentSquadId = "plunder_local_fallback";
    public const int DefaultMaxRewardChestCount = 5, DefaultRewardChestRecoverySeconds = 1800;

    /// <summary>A full stock: nobody's lunch is missing yet.</summary>
    private const string RedDotKey = "red_dot_plunder";

    /// <summary>The module's name in saves of long ago.</summary>
    private const string OldUserDataKey = "Pvp";

    /// <summary>The boxes come in one order, counted from the end of a full stock.</summary>
    private const int ChestOrder = 6, AdvancedChest = 3, SuperiorChest = 5;

    internal static readonly GameRecord<UserPlunder> Saved = new GameRecord<UserPlunder>(UserDataKey, Mend, OldUserDataKey)
        .TakeBack(static (record, before, _) => record.TakeBackRecovery(before, Rules.Maximum));

    public static UserPlunder userdata => Saved.Value;

    private static long Now => ServerTime.CurrentTimestamp;

    private static (int Maximum, int RecoverySeconds) Rules => PlunderConfig.Current is { } config
        ? (Math.Max(config.maxRewardChestCount, 1), config.RewardChestRecoverySeconds)
        : (DefaultMaxRewardChestCount, DefaultRewardChestRecoverySeconds);

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserPlunder? value) => Saved.Set(value);

    public void Init()
    {
        RefreshRewardChestState();
        FeatureUtility.OnAddFeature(FeatureName, OnStartPlunder);
        Mark(RedDotKey, static () => IsUnlocked() && userdata.rewardChestCount >= Rules.Maximum);
    }

    public static bool IsUnlocked() => FeatureUtility.CheckIsUnlock(FeatureName);

    /// <summary>Fills the stock if its time has come, and tells how it stands.</summary>
    public static PlunderRewardChestState RefreshRewardChestState()
    {
        (int maximum, int recovery) = Rules;
        bool isRefilled = userdata.ApplyRewardChestRecovery(maximum, recovery, Now);
        PlunderRewardChestState state = BuildRewardChestState();
        if (isRefilled) NotifyRewardChestStateChanged(state);
        return state;
    }

    /// <summary>Fills the stock for a film that was seen; false where it is full.</summary>
    public static bool TryRestoreAllAttemptsByAd()
    {
        (int maximum, int recovery) = Rules;
        userdata.EnsureValid(maximum, recovery, Now);
        if (userdata.rewardChestCount >= maximum) return false;
        (userdata.rewardChestCount, userdata.nextRewardChestTimestamp) = (maximum, 0);
        NotifyRewardChestStateChanged(BuildRewardChestState());
        if (GameSaver.TryGetInstance(out GameSaver? saver))
            saver.SaveNowAsync(SaveActionAdRestoreAttempts).Forget(static exception => GLog.LogError("=== PlunderSystem: 广告恢复挑战次数保存失败 ===\n" + exception));
        else GLog.LogError("=== PlunderSystem: GameSaver未初始化，广告恢复次数暂未落盘 ===");
        return true;
    }

    /// <summary>Which box the next victory brings: the third of a stock is better, and the fifth is best.</summary>
    /// <param name="chestsLeft">How many can still be won.</param>
    public static PlunderRewardChestTier GetRewardRarity(int chestsLeft) => (ChestOrder - chestsLeft) switch
    {
        AdvancedChest => PlunderRewardChestTier.Advanced,
        SuperiorChest => PlunderRewardChestTier.Superior,
        _ => PlunderRewardChestTier.Normal,
    };

    public static bool IsVictoryResult(BattleEndResultType result) => BattleSystem.IsVictoryResult(result);

    /// <summary>A record is read before the game knows the time: whether its wait is too long shows with the first look at the stock.</summary>
    private static void Mend(UserPlunder record) =>
        record.EnsureValid(Rules.Maximum, Rules.RecoverySeconds, Math.Max(Now, record.nextRewardChestTimestamp));

    private static PlunderRewardChestState BuildRewardChestState() => new(
        userdata.rewardChestCount, Rules.Maximum, userdata.rewardChestCount > 0 ? 0 : (int)Math.Clamp(userdata.nextRewardChestTimestamp - Now, 0, int.MaxValue));

    private static void NotifyRewardChestStateChanged(PlunderRewardChestState state)
    {
        EventManager.TriggerEvent(PlunderEventName.EVENT_PLUNDER_REWARD_CHEST_CHANGED, new PlunderRewardChestChangedArgs { state = state });
        RedDotControl.Refresh(RedDotKey);
    }
}
