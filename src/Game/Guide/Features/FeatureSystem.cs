using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Keeps everything that shows a feature's lock in step with the player's progress.</summary>
public sealed partial class FeatureSystem : Singleton<FeatureSystem>
{
    private bool isPresentingDebugUnlock;

    /// <summary>Raised when locks may have changed, before other features hear of it. One that fails does not keep the rest from it.</summary>
    public static event Action? LocksChanged;

    /// <summary>Whether the entrances have been brought up to date once since the start.</summary>
    public bool HasEntrances { get; private set; }

    public void Init() => FeatureUtility.ForgetRunUnlocks();

    /// <summary>
    /// Brings entrances, locks and covers up to date and tells the features. It is called while rewards are being settled, so
    /// nothing that goes wrong here reaches the caller.
    /// </summary>
    public void OnInitEntrance()
    {
        RefreshLocks();
        foreach (FeatureData feature in AllFeature.dictData?.Values.AsEnumerable() ?? [])
            if (feature.uiPreloadProfile is { } profile && FeatureUtility.CheckIsUnlock(feature.featureName)) UIPreloadControl.Preload(profile);
        HasEntrances = true;
        Safely(() => EventManager.TriggerEvent(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, new UIFeatureEntranceArgs()));
        if (SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue)) queue.TryStart();
    }

    /// <summary>The same for what is on the screen alone.</summary>
    public void RefreshLocks()
    {
        foreach (Delegate refresh in LocksChanged?.GetInvocationList() ?? []) Safely((Action)refresh);
        Safely(FeatureCoverControl.Refresh);
    }

    /// <summary>Whether the developer's tools can open a feature: only those that play opens.</summary>
    public static bool IsSupportedDebugUnlockFeature(FeatureData? feature) => !string.IsNullOrWhiteSpace(feature?.featureName)
        && (feature.unlockConditionType == FeatureUnlockConditionType.FirstDefeat
            || feature is { unlockConditionType: FeatureUnlockConditionType.Level, unlockChapterID: > 0, unlockLevelID: > 0 });

    /// <summary>Opens a feature for this run, as if the player had earned it.</summary>
    public bool TryDebugUnlockFeature(string? featureName, out string error)
    {
        FeatureData? feature = AllFeature.Find(featureName);
        error = string.IsNullOrWhiteSpace(featureName) ? "No feature was named."
            : feature == null ? $"There is no feature '{featureName}'."
            : !IsSupportedDebugUnlockFeature(feature) ? $"'{featureName}' does not open by play."
            : FeatureUtility.CheckIsUnlock(featureName) ? $"'{featureName}' is open already."
            : isPresentingDebugUnlock || UIFeatureUnlock.IsPresenting ? "Another feature is just opening."
            : feature.showUnlockPresentation && !UIDynamicControl.TryGetDynamicTargetIncludingInactive(featureName, out _) ? $"'{featureName}' has no place on the screen to fly to."
            : "";
        if (error.Length > 0) return false;

        FeatureUtility.UnlockForThisRun(featureName!);
        if (feature!.showUnlockPresentation) PresentDebugUnlock(feature).Forget();
        else OnInitEntrance();
        return true;
    }

    public static void ResetRuntimeState() => LocksChanged = null;

    private async Task PresentDebugUnlock(FeatureData feature)
    {
        isPresentingDebugUnlock = true;
        try { await UIFeatureUnlock.PresentAsync(feature, isSaved: false, null, default); }
        finally { isPresentingDebugUnlock = false; }
        if (this.Exists()) OnInitEntrance();
    }

    private static void Safely(Action action)
    {
        try { action(); }
        catch (Exception exception) { GLog.LogError("=== FeatureSystem: 刷新功能入口失败 ===\n" + exception); }
    }
}
