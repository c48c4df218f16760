/*
 * Lights the watch fire, mends its record and keeps its two red dots. Init sets the unlock rule,
 * registers the way to open the fire, listens for its entrance, hooks up the marks and then brings
 * the record up to date. The two flags live only in memory and Init clears them, so both marks can
 * return with the next run. A change is announced through Changed before its save is started, and
 * no caller waits for that save.
 */
using HammerHatch.Guide;

namespace HammerHatch.Idle;

// How the fire is lit, and the marks that remind of it once a run.
public partial class AFKSystem
{
    private bool hasOpenedSinceLogin, hasClaimedSinceLogin;

    public void Init()
    {
        ApplyUnlockRule();
        FeatureUtility.OnAddFeature(FeatureName, Open);
        Listen<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, OnFeatureEntranceInit);
        Listen<UIFeatureEntranceShowArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_SHOW_UI, OnFeatureEntranceShow);
        hasOpenedSinceLogin = hasClaimedSinceLogin = false;
        // The two questions read the flags, so these are cleared first.
        Mark(EntryRedDotKey, ShouldShowEntryRedDot);
        Mark(ClaimRedDotKey, ShouldShowClaimRedDot);
        BringUpToDate();
    }

    public bool ShouldShowEntryRedDot() => IsUnlocked() && !hasOpenedSinceLogin;

    /// <summary>
    /// Asks only whether something was claimed in this run, not whether anything lies at the fire.
    /// </summary>
    public bool ShouldShowClaimRedDot() => IsUnlocked() && !hasClaimedSinceLogin;

    public void MarkEntryViewedThisSession()
    {
        if (hasOpenedSinceLogin) return;
        hasOpenedSinceLogin = true;
        RedDotControl.Refresh(EntryRedDotKey);
    }

    public void MarkClaimedThisSession()
    {
        if (hasClaimedSinceLogin) return;
        hasClaimedSinceLogin = true;
        RedDotControl.Refresh(ClaimRedDotKey);
    }

    /// <summary>Lights the fire once it may burn. Whether that can be saved stops nobody.</summary>
    public bool TryStartAccumulation()
    {
        if (!IsUnlocked() || !Rules.TryLight(userdata, Now)) return false;
        Changed?.Invoke();
        Save(StartSaveAction);
        return true;
    }

    /// <summary>Mends the record where the clock has jumped, and saves it.</summary>
    public bool TryRepairFutureTimestamp(long now)
    {
        if (!Rules.TryRepair(userdata, now)) return false;
        Changed?.Invoke();
        SaveTimestampRepairAsync().Forget();
        return true;
    }

    private static async Task SaveTimestampRepairAsync()
    {
        // Nobody waits for this task, so a failure is only logged; the record in memory stays
        // mended.
        if (!GameSaver.TryGetInstance(out GameSaver? saver)) GLog.LogError("=== AFKSystem: 时间戳已修复，但GameSaver尚未初始化 ===");
        else if (!await saver.SaveNowAsync(TimestampRepairSaveAction)) GLog.LogError("=== AFKSystem: 修复后的挂机时间戳保存失败 ===");
    }

    /// <summary>The level that lights the fire stands with its other numbers.</summary>
    internal static void ApplyUnlockRule()
    {
        // Runs from Init and from AFKConfigData.InitializeRuntime, and overwrites the unlock rule
        // that the feature came with.
        if (AllFeature.Find(FeatureName) is not { } feature)
        {
            GLog.LogError("=== AFKSystem: feature_afk 配置不存在，无法应用1-10解锁规则 ===");
            return;
        }
        (feature.unlockConditionType, feature.unlockChapterID, feature.unlockLevelID) = (FeatureUnlockConditionType.Level, UnlockChapterId, UnlockLevelId);
    }

    private void BringUpToDate()
    {
        // Mending goes first, so that lighting judges a record whose time is right.
        TryRepairFutureTimestamp(Now);
        TryStartAccumulation();
    }

    private void OnFeatureEntranceInit(UIFeatureEntranceArgs args)
    {
        // Not filtered by feature: the level may have been reached since Init, and an entrance
        // that appears is another chance to light the fire.
        TryStartAccumulation();
        RefreshRedDots();
    }

    private void OnFeatureEntranceShow(UIFeatureEntranceShowArgs args)
    {
        if (string.Equals(args.featureName, FeatureName, StringComparison.OrdinalIgnoreCase)) RefreshRedDots();
    }

    private static void RefreshRedDots()
    {
        RedDotControl.Refresh(EntryRedDotKey);
        RedDotControl.Refresh(ClaimRedDotKey);
    }
}
