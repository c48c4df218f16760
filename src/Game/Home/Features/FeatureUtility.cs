using HammerHatch.Core;
using HammerHatch.Modes;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>
/// Whether features are open, and how they are opened. It answers from tables and save alone, before any system exists.
/// </summary>
public static partial class FeatureUtility
{
    private static readonly Dictionary<string, Action> openActions = new(StringComparer.Ordinal);

    /// <summary>Whether a feature can be used now.</summary>
    public static bool CheckIsUnlock(string? featureName)
    {
        if (string.IsNullOrEmpty(featureName) || AllFeature.dictData?.GetValueOrDefault(featureName) is not { } feature)
        {
            GLog.LogWarning("=== FeatureUtility: 功能不存在 - " + featureName + " ===");
            return false;
        }
        return feature.unlockConditionType switch
        {
            FeatureUnlockConditionType.None => true,
            FeatureUnlockConditionType.Level => CampaignSystem.HasReachedCampaignLevel(feature.unlockChapterID, feature.unlockLevelID),
            FeatureUnlockConditionType.FirstDefeat => CampaignSystem.HasCompletedFirstDefeat(),
            _ => false,
        };
    }

    /// <summary>Says what opens a feature that is still closed.</summary>
    public static string GetLockedText(string featureName) =>
        AllFeature.dictData?.GetValueOrDefault(featureName) is { unlockConditionType: FeatureUnlockConditionType.Level } feature
            ? LocalizationResolver.GetLocalization("feature:dynamic.complete_level_x_to_unlock", [feature.GetUnlockLevelLabel()])
            : LocalizationResolver.GetLocalization("generic/locked");

    /// <summary>Whether the player has seen it open.</summary>
    public static bool CheckIsSavedUnlock(string? featureName) =>
        featureName != null && GameData.userData?.userProgress?.listUnlockedFeatureName?.Contains(featureName) == true;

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

    /// <summary>Takes a registration back, unless another one has taken its place.</summary>
    internal static void RemoveFeature(string featureName, Action action)
    {
        if (openActions.GetValueOrDefault(featureName) == action) openActions.Remove(featureName);
    }

    /// <summary>Opens a feature. Whether it may be opened is its own affair.</summary>
    public static void OnFeature(string? featureName)
    {
        if (featureName == null || !openActions.TryGetValue(featureName, out Action? open))
        {
            GLog.LogWarning("=== FeatureUtility: 功能未注册 - " + featureName + " ===");
            return;
        }
        if (AllFeature.dictData?.GetValueOrDefault(featureName)?.uiPreloadProfile is { } profile) UIPreloadControl.Preload(profile);
        open();
    }

    public static void ResetRuntimeState() => openActions.Clear();
}
