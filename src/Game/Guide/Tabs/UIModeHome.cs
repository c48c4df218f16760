using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>
/// The frame of all pages at home: shows the chosen one and keeps the others switched off, so that each refreshes itself when it is
/// shown.
/// </summary>
public sealed class UIModeHome : UIMode
{
    public const string Address = "ui_mode_home", PagePrefix = Address + "_";

    private readonly Listeners listeners = new();
    private readonly Dictionary<string, SceneObject> pages = new(StringComparer.Ordinal);
    private SceneObject? shown;

    /// <summary>Holds the page on show.</summary>
    public required SceneObject groupActive { get; init; }

    public required SceneObject groupInactive { get; init; }

    /// <summary>The pages that can be chosen, of whatever frame stands; empty without one.</summary>
    internal static UIModeHome? Current { get; private set; }

    /// <summary>The home shows only its world, for a scene of the story.</summary>
    public bool IsStage { get; private set; }

    public override bool HasBars => !IsStage;

    public bool HasPage(string page) => pages.TryGetValue(page, out SceneObject? found) && found.Exists();

    public void SetStage(bool isStage)
    {
        IsStage = isStage;
        UIScreen.Refresh();
    }

    public override void RegisterSubPage(SceneObject subPage)
    {
        Current = this;
        pages[subPage.Name[PagePrefix.Length..]] = subPage;
    }

    public override void Activate()
    {
        Current = this;
        Object.Active = true;
        FooterControl.OnShow();
        listeners.Add<UIModeHomeArgs>(EventNameModeHome.EVENT_HOME_ONSELECT_UI, OnSelect);
        listeners.Add<UIModeHomeArgs>(EventNameModeHome.EVENT_HOME_HIDE_CURRENT_UI, OnHide);
    }

    /// <summary>Forgets the choice too, so that the next one is a change again.</summary>
    public override void Deactivate()
    {
        listeners.End();
        PutAway();
        ModeHomeSelectionState.Reset();
        ModeHomeControl.ForgetSurface();
        FooterControl.OnHide();
        Object.Active = false;
    }

    /// <summary>Every page leads back to the lobby.</summary>
    public override void OnBack()
    {
        if (ModeHomeSelectionState.CurrentPage != ModeHomeControl.LobbyPage) ModeHomeControl.OnClose("");
    }

    protected override void OnDestroy()
    {
        listeners.End();
        if (Current == this) Current = null;
    }

    private void OnSelect(UIModeHomeArgs args)
    {
        if (!pages.TryGetValue(args.targetPage, out SceneObject? page) || !page.Exists())
        {
            GLog.LogError("=== UIModeHome: 页面未注册 - " + args.targetPage + " ===");
            return;
        }
        if (page == shown) return;
        PutAway();
        shown = page;
        page.SetParent(groupActive, keepWorld: true);
        if (page.Get<TabPage>()?.Look.Header is { } header) HeaderControl.EnterPage(Address, header, HeaderShowMode.Replace);
        FeatureCoverControl.OnPageChanged();
    }

    private void OnHide(UIModeHomeArgs args)
    {
        PutAway();
        FeatureCoverControl.OnPageChanged();
    }

    private void PutAway()
    {
        if (shown.Exists()) shown.SetParent(groupInactive, keepWorld: true);
        shown = null;
    }
}
