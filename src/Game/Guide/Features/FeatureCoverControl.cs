using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>
/// Covers pages at home while their feature is closed, and parts of a page while their level is not reached. Such a gate can be
/// closed again and ends with the page.
/// </summary>
public static class FeatureCoverControl
{
    private static readonly Dictionary<string, string> featureByPage = new(StringComparer.Ordinal);
    private static Task? loading;
    private static Template? template;
    private static UIFeatureCover? view;
    private static string gateFeature = "";

    /// <summary>Covers a page while a feature is closed; registering a page again replaces its feature.</summary>
    public static void Register(string pageName, string featureName)
    {
        featureByPage[pageName] = featureName;
        Refresh();
    }

    /// <summary>Loads the cover. Without it pages stay usable, and the start goes on.</summary>
    public static Task Preload()
    {
        if (template != null) return Task.CompletedTask;
        if (loading is { IsCompleted: false }) return loading;
        return loading = LoadAsync();
    }

    /// <summary>Shows a gate over the current page until a campaign level is reached; false, and no gate, once it is.</summary>
    public static bool TryShowLevelGate(string featureName, int chapter, int level)
    {
        if (CampaignProgress.Current.HasReached(chapter, level))
        {
            CloseLevelGate();
            return false;
        }
        gateFeature = featureName;
        Refresh();
        return true;
    }

    /// <summary>Takes the gate away; a closed page is still covered.</summary>
    public static void CloseLevelGate()
    {
        if (gateFeature.Length == 0) return;
        gateFeature = "";
        Refresh();
    }

    public static void ResetRuntimeState()
    {
        featureByPage.Clear();
        (loading, template, view, gateFeature) = (null, null, null, "");
    }

    /// <summary>The home shows another page: a gate belongs to the one before.</summary>
    internal static void OnPageChanged()
    {
        gateFeature = "";
        Refresh();
    }

    internal static void Refresh()
    {
        string feature = gateFeature.Length > 0 ? gateFeature
            : featureByPage.TryGetValue(ModeHomeSelectionState.CurrentPage, out string? covered) && !FeatureUtility.CheckIsUnlock(covered) ? covered : "";
        if (feature.Length == 0 || AllFeature.Find(feature) is not { } row)
        {
            if (view.Exists()) view.Object.Active = false;
            return;
        }
        if (!view.Exists() && UIModeHome.Current is { } home && home.Exists() && template != null)
            view = template.Instantiate(home.Object).Get<UIFeatureCover>();
        if (view.Exists()) view.Show(row, isGate: gateFeature.Length > 0);
    }

    private static async Task LoadAsync()
    {
        try { template = await GameAsset.GetPrefabAsync(UIFeatureCover.Address); }
        catch (Exception exception) { GLog.LogError("=== FeatureCoverControl: 遮罩加载失败 ===\n" + exception); }
        if (template == null) GLog.LogError("=== FeatureCoverControl: 找不到遮罩 " + UIFeatureCover.Address + " ===");
        else Refresh();
    }
}
