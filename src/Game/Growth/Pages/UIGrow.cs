using HammerHatch.Engine.Assets;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>The tabs of the page.</summary>
public enum GrowViewType
{
    Pet = 0,
    Grow = 1,
    Spell = 2,
}

/// <summary>Which tab the page shows.</summary>
public sealed class UIGrowArgs : UIBaseArgs
{
    public GrowViewType viewType = GrowViewType.Grow;
}

/// <summary>
/// The frame of practice, nest and tunes. What stands behind its tabs comes from their subjects, see <see cref="GrowTabs"/>; a tab stays
/// locked until its feature can be played.
/// </summary>
public sealed class UIGrow : TabPage
{
    public const string Address = UIModeHome.PagePrefix + GrowNavigationSystem.UIName;

    /// <summary>From left to right: their features, and the marks that light them.</summary>
    private static readonly (GrowViewType View, string Feature, string RedDot)[] Tabs =
    [
        (GrowViewType.Grow, GrowNavigationSystem.FeatureName, "red_dot_grow_growth"), (GrowViewType.Pet, "pet", "red_dot_pet"), (GrowViewType.Spell, "spell", "red_dot_spell"),
    ];

    private readonly Dictionary<GrowViewType, TabPage> pages = [];

    public override PageLook Look { get; } = new("header_grow");

    public required PracticeFrame Frame { get; init; }

    public GrowViewType selectedView { get; private set; } = GrowViewType.Grow;

    public void SelectView(GrowViewType view)
    {
        if (FeatureOf(view) is { unlockConditionType: FeatureUnlockConditionType.Coming } coming)
        {
            FeatureUtility.ShowLockedToast(coming.featureName);
            return;
        }
        if (TryShowGate(view))
        {
            // What lies under the gate must not be a closed tab either.
            if (!IsOpen(selectedView)) selectedView = GrowViewType.Grow;
        }
        else
        {
            FeatureCoverControl.CloseLevelGate();
            selectedView = pages.ContainsKey(view) ? view : GrowViewType.Grow;
        }
        ApplySelectedView();
    }

    public override void Refresh()
    {
        for (int i = 0; i < Tabs.Length; i++)
        {
            bool isLocked = Tabs[i].View != GrowViewType.Grow && !FeatureUtility.LooksOpen(Tabs[i].Feature);
            Frame.Tabs.SetLocked(i, isLocked);
            // Nothing calls to where one cannot get yet.
            Frame.Tabs.ButtonOf(i).Object.Get<RedDotView>()!.Enabled = !isLocked;
            if (isLocked) Frame.Tabs.SetDot(i, false);
        }
    }

    protected override void OnCreate()
    {
        for (int i = 0; i < Tabs.Length; i++)
        {
            GrowViewType view = Tabs[i].View;
            Frame.SubTabs[i].Bind(() => SelectView(view), null);
        }
    }

    protected override void OnShow()
    {
        Listen<UIGrowArgs>(EventNameGrow.EVENT_GROW_REFRESH_UI, args => SelectView(args.viewType));
        FeatureSystem.LocksChanged += Refresh;
        ApplySelectedView();
    }

    protected override void OnHide()
    {
        FeatureSystem.LocksChanged -= Refresh;
        foreach (TabPage page in pages.Values) page.Object.Active = false;
    }

    internal void AddTab(GrowViewType view, Func<SceneObject, TabPage> build)
    {
        TabPage page = build(Frame.Pages);
        page.Object.Active = false;
        pages.Add(view, page);
    }

    private static FeatureData? FeatureOf(GrowViewType view) => AllFeature.Find(Array.Find(Tabs, tab => tab.View == view).Feature);

    private static bool IsOpen(GrowViewType view) => view == GrowViewType.Grow || FeatureOf(view) is { } feature && FeatureUtility.CheckIsUnlock(feature.featureName);

    private static bool TryShowGate(GrowViewType view) =>
        !IsOpen(view) && FeatureOf(view) is { } feature && FeatureCoverControl.TryShowLevelGate(feature.featureName, feature.unlockChapterID, feature.unlockLevelID);

    private void ApplySelectedView()
    {
        foreach ((GrowViewType view, TabPage page) in pages) page.Object.Active = view == selectedView;
        for (int i = 0; i < Tabs.Length; i++) Frame.SubTabs[i].SetSelected(Tabs[i].View == selectedView);
    }

    internal static SceneObject Build()
    {
        PracticeFrame frame = PracticeFrame.Build(Address, GrowControl.Close);
        for (int i = 0; i < Tabs.Length; i++) frame.Tabs.ButtonOf(i).Object.Add(new RedDotView { redDotKey = Tabs[i].RedDot, objRedDot = frame.Tabs.DotOf(i) });
        frame.Tabs.ButtonOf(1).Object.Add(new TutorialButtonTarget { buttonId = "btn_pet_tab" });
        frame.Root.Add(new UIGrow { Frame = frame });
        return frame.Root;
    }
}

public static class GrowTabs
{
    /// <summary>
    /// Puts a page behind a tab of practice: a subject calls it in its module's AddTemplates. The page is built into a layer of the screen's
    /// size; its card begins at <see cref="PracticeFrame.CardTop"/>. It is shown and hidden with its tab.
    /// </summary>
    public static void AddGrowTab(this TemplateShelf shelf, GrowViewType view, Func<SceneObject, TabPage> build) =>
        shelf.Extend(UIGrow.Address, root => root.Get<UIGrow>()!.AddTab(view, build));
}
