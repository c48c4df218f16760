/*
 * Answers whether the stable is open and tells the player what opens it. The answer comes from
 * FeatureUtility under the feature's name, not from the level numbers here.
 */
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Mounts;

/// <summary>When the stable opens.</summary>
public static class CampaignMountUnlockRules
{
    public const string MountFeatureName = "mount";
    public const int MountUnlockChapterId = 3;
    public const int MountUnlockLevelId = 10;
    /// <summary>
    /// Written out by hand, so it must be changed together with the two numbers above.
    /// </summary>
    public const string MountUnlockLevelLabel = "3-10";

    public static bool IsMountUnlocked => FeatureUtility.CheckIsUnlock(MountFeatureName);

    /// <summary>Says which level opens it, or that nothing does yet.</summary>
    public static void ShowMountLockedToast()
    {
        // Missing feature data counts as not listed, since null is not true; the fixed label then
        // serves instead.
        if (AllFeature.dictData?.ContainsKey(MountFeatureName) == true) FeatureUtility.ShowLockedToast(MountFeatureName);
        else if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.Show(LocalizationResolver.GetLocalization("feature:dynamic.complete_level_x_to_unlock", [MountUnlockLevelLabel]));
    }
}
