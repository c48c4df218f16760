using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>A page of the home behind a feature, which covers it while it is closed. What the header holds there, the page says itself.</summary>
/// <param name="Page">Name of the page, as footer and template have it.</param>
public sealed record HomeTab(string Page, string Feature)
{
    /// <summary>Makes the page and its entrance.</summary>
    /// <param name="open">What the feature's entrances do.</param>
    public async Task Init(Action open)
    {
        await UIMain.Instance.CreateModeSubPage(Page, "home");
        FeatureUtility.OnAddFeature(Feature, open);
        FeatureCoverControl.Register(Page, Feature);
        await FeatureCoverControl.Preload();
    }

    /// <summary>Brings the page to the front. False where it is there already, or the player may not leave the present one.</summary>
    public bool Open() => ModeHomeControl.OpenIfNotCurrent(Page);

    public void Close() => ModeHomeControl.OnClose(Page);
}
