using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Idle;

/// <summary>
/// The watch fire: coins and hammers for the time away. A claim grants first, and only then counts from anew. The other files hold the
/// start, and what developers try out.
/// </summary>
public sealed partial class AFKSystem : GameSystem<AFKSystem>
{
    public const string FeatureName = "afk", PopupName = "popup_afk", UserDataKey = "AFK";
    public const string EntryRedDotKey = "red_dot_afk_entry", ClaimRedDotKey = "red_dot_afk_claim";
    public const string TimestampRepairSaveAction = "afk_timestamp_repair";

    private const string ClaimSaveAction = "afk_claim", StartSaveAction = "afk_start", RefusedTextKey = "afk:refused";

    /// <summary>What gathers may have changed by more than the passing of time.</summary>
    public event Action? Changed;

    internal static readonly GameRecord<UserAFK> Saved = new GameRecord<UserAFK>(UserDataKey).TakeBack(static (record, before, now) => Rules.TakeBackClaim(record, before, now));

    public static UserAFK userdata => Saved.Value;

    public static int UnlockChapterId => AFKConfigData.Current.unlockChapterID;

    public static int UnlockLevelId => AFKConfigData.Current.unlockLevelID;

    public static int CoinPeriodSeconds => AFKConfigData.Current.coinPeriodSeconds;

    public static int CoinRewardPerCycle => AFKConfigData.Current.coinRewardPerCycle;

    public static int HammerPeriodSeconds => AFKConfigData.Current.hammerPeriodSeconds;

    public static int HammerRewardPerCycle => AFKConfigData.Current.hammerRewardPerCycle;

    public static int MaxElapsedSeconds => AFKConfigData.Current.maxElapsedSeconds;

    public static int QuickPatrolDurationSeconds => AFKConfigData.Current.quickPatrolDurationSeconds;

    private static IdleRules Rules => new(AFKConfigData.Current);

    private static long Now => ServerTime.CurrentTimestamp;

    public static void RegisterModuleData() => Saved.Register();

    public static bool IsUnlocked() => AllFeature.Find(FeatureName) != null && FeatureUtility.CheckIsUnlock(FeatureName);

    public AFKRewardSnapshot GetSnapshot() => CreateSnapshot(Now);

    public AFKRewardSnapshot CreateSnapshot(long now) =>
        Rules.CreateSnapshot(isDebugPreview ? debugLastClaimTimestamp : IdleRules.GetStart(userdata, now), GetHammerRemainderSeconds(), now);

    public int GetHammerRemainderSeconds() => Rules.ClampHammerRemainder(isDebugPreview ? debugHammerRemainderSeconds : userdata.hammerRemainderSeconds);

    public static List<RewardArgs> BuildRewardList(AFKRewardSnapshot snapshot) => IdleRules.BuildRewardList(snapshot);

    /// <summary>Takes what lies at the fire. False, and everything stays, where there is nothing or it cannot be granted.</summary>
    /// <param name="show">Shows what was granted; null for the usual way.</param>
    public bool ClaimReward(Action<RewardGrantResult>? show = null)
    {
        long now = Now;
        AFKRewardSnapshot snapshot = CreateSnapshot(now);
        if (!TryGrant(snapshot, out RewardSystem? rewards, out RewardGrantResult? grant)) return false;
        if (isDebugPreview) (debugHammerRemainderSeconds, debugLastClaimTimestamp) = (snapshot.hammerCycleElapsedSeconds, now);
        else (userdata.hammerRemainderSeconds, userdata.lastClaimTimestamp) = (snapshot.hammerCycleElapsedSeconds, now);
        MarkClaimedThisSession();
        rewards.NotifyGrant(grant, triggerSaveAction: true);
        if (!isDebugPreview) Save(ClaimSaveAction);
        Changed?.Invoke();
        if (show != null) show(grant);
        else rewards.ShowGrantedRewards(grant);
        return true;
    }

    /// <summary>Grants the time that a film brings. What lies at the fire stays as it is.</summary>
    public bool ClaimQuickPatrolReward()
    {
        if (!TryGrant(Rules.CreateQuickPatrol(), out RewardSystem? rewards, out RewardGrantResult? grant)) return false;
        rewards.NotifyGrant(grant, triggerSaveAction: true);
        rewards.ShowGrantedRewards(grant);
        return true;
    }

    /// <summary>Shows the fire, if it burns.</summary>
    public void Open()
    {
        if (!IsUnlocked()) return;
        EndDebugPreview();
        MarkEntryViewedThisSession();
        BringUpToDate();
        OpenPopup();
    }

    public static void OpenPopup() => PopupControl.TryOnPlayerPopup(new PopupArgs(PopupName));

    /// <summary>The player is back at the window, and the clock is right again.</summary>
    public void OnApplyBackendTime()
    {
        if (!TryRepairFutureTimestamp(Now) && (isDebugPreview || userdata.lastClaimTimestamp != 0)) Changed?.Invoke();
    }

    private static bool TryGrant(AFKRewardSnapshot snapshot,
        [NotNullWhen(true)] out RewardSystem? rewards, [NotNullWhen(true)] out RewardGrantResult? grant)
    {
        grant = null;
        List<RewardArgs> list = BuildRewardList(snapshot);
        if (!RewardSystem.TryGetInstance(out rewards) || list.Count == 0) return false;
        if (rewards.TryGrantBatch(list, null, out grant)) return true;
        GLog.LogError("=== AFKSystem: 挂机奖励入账失败 ===");
        ToastManager.Say(RefusedTextKey);
        return false;
    }

    /// <summary>Saves without waiting; what fails is told and tried again by the saver.</summary>
    private static void Save(string action)
    {
        if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync(action).Forget();
    }
}
