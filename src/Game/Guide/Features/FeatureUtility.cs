using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>
/// Whether features are open, and how they are opened. It answers from tables and save alone, before any system exists.
/// </summary>
public static partial class FeatureUtility
{
    private static readonly Dictionary<string, Action> openActions = new(StringComparer.Ordinal);

    /// <summary>Opened by the developer's tools, for this run only.</summary>
    private static readonly HashSet<string> runUnlocks = new(StringComparer.Ordinal);

    /// <summary>Whether a feature can be used now. Whether its opening has been seen plays no part.</summary>
    public static bool CheckIsUnlock(string? featureName)
    {
        if (AllFeature.Find(featureName) is { } feature) return IsOpen(feature);
        GLog.LogWarning("=== FeatureUtility: 功能不存在 - " + featureName + " ===");
        return false;
    }

    /// <summary>Whether the player has seen it open.</summary>
    public static bool CheckIsSavedUnlock(string? featureName) =>
        featureName != null && GameData.userData?.userProgress?.listUnlockedFeatureName?.Contains(featureName) == true;

    /// <summary>Whether a feature shows without its lock: one that has just opened keeps it until the player sees it open.</summary>
    public static bool LooksOpen(string featureName) => CheckIsUnlock(featureName)
        && (CheckIsSavedUnlock(featureName) || !(SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue) && queue.HasPendingFeature(featureName)));

    /// <summary>Says what opens a feature; a later registration takes the place of an earlier one.</summary>
    public static void OnAddFeature(string? featureName, Action? action)
    {
        if (string.IsNullOrEmpty(featureName) || action == null)
        {
            GLog.LogError("=== FeatureUtility: 功能注册无效 - " + featureName + " ===");
            return;
        }
        openActions[featureName] = action;
    }

    /// <summary>Opens a feature. Whether it may be opened is its own affair: a locked page opens under its cover.</summary>
    public static void OnFeature(string? featureName)
    {
        if (featureName == null || !openActions.TryGetValue(featureName, out Action? open))
        {
            GLog.LogWarning("=== FeatureUtility: 功能未注册 - " + featureName + " ===");
            return;
        }
        if (AllFeature.Find(featureName)?.uiPreloadProfile is { } profile) UIPreloadControl.Preload(profile);
        open();
    }

    /// <summary>Does what a tap on a tab does: what has no page yet only says that it is closed.</summary>
    public static void OnTab(string featureName)
    {
        if (AllFeature.Find(featureName) is { unlockConditionType: FeatureUnlockConditionType.Coming }) ShowLockedToast(featureName);
        else OnFeature(featureName);
    }

    /// <summary>Whether anything would open; what has no page shows no button.</summary>
    public static bool HasFeatureAction(string featureName) => openActions.ContainsKey(featureName);

    /// <summary>Remembers in the save that the player has seen a feature open.</summary>
    public static void MarkUnlockPresented(string featureName)
    {
        if (GameData.userData?.userProgress is not { } progress || CheckIsSavedUnlock(featureName)) return;
        (progress.listUnlockedFeatureName ??= []).Add(featureName);
        if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync("feature_unlock_presented").Forget();
    }

    /// <summary>What has to happen before a feature opens, in the player's language.</summary>
    public static string GetLockedText(string? featureName) => AllFeature.Find(featureName) switch
    {
        { unlockConditionType: FeatureUnlockConditionType.Level } feature =>
            LocalizationResolver.GetLocalization("feature:dynamic.complete_level_x_to_unlock", [feature.GetUnlockLevelLabel()]),
        { unlockConditionType: FeatureUnlockConditionType.FirstDefeat } => LocalizationResolver.GetLocalization("feature:first_defeat_to_unlock"),
        _ => LocalizationResolver.GetLocalization("generic/locked"),
    };

    /// <summary>Tells what has to happen before a feature opens.</summary>
    public static void ShowLockedToast(string? featureName)
    {
        if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.Show(GetLockedText(featureName));
    }

    public static void ResetRuntimeState()
    {
        openActions.Clear();
        runUnlocks.Clear();
    }

    /// <summary>Takes a registration back, unless another one has taken its place.</summary>
    internal static void RemoveFeature(string featureName, Action action)
    {
        if (openActions.GetValueOrDefault(featureName) == action) openActions.Remove(featureName);
    }

    internal static void UnlockForThisRun(string featureName) => runUnlocks.Add(featureName);

    internal static void ForgetRunUnlocks() => runUnlocks.Clear();

    private static bool IsOpen(FeatureData feature) => runUnlocks.Contains(feature.featureName) || feature.unlockConditionType switch
    {
        FeatureUnlockConditionType.None => true,
        FeatureUnlockConditionType.Level => CampaignProgress.Current.HasReached(feature.unlockChapterID, feature.unlockLevelID),
        FeatureUnlockConditionType.FirstDefeat => CampaignProgress.Current.HasLostOnce,
        _ => false,
    };
}
