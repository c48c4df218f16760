namespace HammerHatch.Ui;

public static class EventNameFooter
{
    public const string EVENT_SHOW_FOOTER_UI = "EVENT_SHOW_FOOTER_UI";
    public const string EVENT_HIDE_FOOTER_UI = "EVENT_HIDE_FOOTER_UI";
}

public sealed class UIFooterArgs : EventArgs;

/// <summary>Shows and hides the bar of tabs at the bottom.</summary>
public static class FooterControl
{
    public static void OnShow() => EventManager.TriggerEvent<UIFooterArgs>(EventNameFooter.EVENT_SHOW_FOOTER_UI, null);

    public static void OnHide() => EventManager.TriggerEvent<UIFooterArgs>(EventNameFooter.EVENT_HIDE_FOOTER_UI, null);
}

/// <summary>The bar of tabs at the bottom. A child "tab_" + page is the tab of a home page; it marks the one that is chosen.</summary>
public sealed class UIFooter : Component
{
    public const string TabNamePrefix = "tab_", SelectedObjectName = "selected";

    private readonly Listeners listeners = new();
    private readonly Dictionary<string, TabVisual> tabVisuals = new(StringComparer.Ordinal);

    /// <summary>Holds the tabs.</summary>
    public required SceneObject groupTab { get; init; }

    private sealed record TabVisual(SceneObject Tab, TweenScale? SelectionTween);

    /// <summary>Finds the tabs.</summary>
    public void Init()
    {
        tabVisuals.Clear();
        foreach (SceneObject tab in groupTab.Children)
            if (TryGetPageName(tab.Name, out string name) && !tabVisuals.TryAdd(name, new TabVisual(tab, tab.Get<TweenScale>())))
                GLog.LogError("=== UIFooter.Init: duplicate footer page '" + name + "' ===");
    }

    /// <summary>Marks a page's tab and no other; none for "".</summary>
    public void RefreshSelection(string? selectedPage)
    {
        foreach ((string page, TabVisual visual) in tabVisuals)
        {
            bool selected = page == selectedPage;
            if (visual.Tab.At(SelectedObjectName) is { } mark) mark.Active = selected;
            SetTweenEnabled(visual.SelectionTween, selected);
        }
    }

    public void OnShow(UIFooterArgs? args) => UIScreen.SetTabs(true);

    public void OnHide(UIFooterArgs? args) => UIScreen.SetTabs(false);

    private void Follow() => Object.Active = UIScreen.ShowsFooter;

    public void OnHomePageSelected(UIModeHomeArgs? args) => RefreshSelection(args?.targetPage);

    public void OnHomePageHidden(UIModeHomeArgs? args) => RefreshSelection(null);

    protected override void OnStart()
    {
        Init();
        listeners.Add<UIFooterArgs>(EventNameFooter.EVENT_SHOW_FOOTER_UI, OnShow);
        listeners.Add<UIFooterArgs>(EventNameFooter.EVENT_HIDE_FOOTER_UI, OnHide);
        listeners.Add<UIModeHomeArgs>(EventNameModeHome.EVENT_HOME_ONSELECT_UI, OnHomePageSelected);
        listeners.Add<UIModeHomeArgs>(EventNameModeHome.EVENT_HOME_HIDE_CURRENT_UI, OnHomePageHidden);
        UIScreen.Changed += Follow;
        RefreshSelection(ModeHomeSelectionState.CurrentPage);
    }

    protected override void OnDestroy()
    {
        UIScreen.Changed -= Follow;
        listeners.End();
    }

    private static bool TryGetPageName(string name, out string page)
    {
        bool isTab = name.StartsWith(TabNamePrefix, StringComparison.Ordinal) && name.Length > TabNamePrefix.Length;
        page = isTab ? name[TabNamePrefix.Length..] : "";
        return isTab;
    }

    /// <summary>One that is chosen again moves again.</summary>
    private static void SetTweenEnabled(TweenScale? tween, bool enabled)
    {
        if (tween == null) return;
        if (enabled) tween.Enabled = false;
        tween.Enabled = enabled;
    }
}

/// <summary>A smaller tab inside a page. Its owner decides what is chosen; a touch only asks.</summary>
public sealed class FooterSubTab : Component, IPointerClick
{
    private Action? onClick;
    private bool isSelected;

    /// <summary>Shown while it is chosen; the child "selected" unless it is set.</summary>
    public SceneObject? selected { get; set; }

    public Label? textLabel { get; set; }

    /// <summary>Says what a touch does; an empty label leaves the template's text.</summary>
    public void Bind(Action? clickAction, string? label)
    {
        ResolveReferences();
        onClick = clickAction;
        if (textLabel != null && !string.IsNullOrEmpty(label)) textLabel.Text = label;
    }

    public void SetSelected(bool value)
    {
        ResolveReferences();
        isSelected = value;
        if (selected != null) selected.Active = value;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!isSelected) onClick?.Invoke();
    }

    private void ResolveReferences()
    {
        selected ??= Object.At(UIFooter.SelectedObjectName);
        textLabel ??= Object.Find<Label>();
    }
}
