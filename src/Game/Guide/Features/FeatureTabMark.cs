using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Shows on a footer tab whether its page is open and whether something there is worth a look.</summary>
public sealed class FeatureTabMark : Component
{
    /// <summary>Tutorials know the tab of a page by this and the page's name.</summary>
    public const string TutorialPrefix = "btn_tab_";

    private static readonly Rgba OpenName = Rgba.Hex("F3E2F6");

    public required string FeatureName { get; init; }

    public required SceneObject Lock { get; init; }

    /// <summary>Says that something is worth a look; not before one can get there.</summary>
    public required SceneObject Marks { get; init; }

    public required Image Icon { get; init; }

    public required Label Name { get; init; }

    /// <summary>Equips a tab: lock, red dot, and an id for tutorials.</summary>
    /// <param name="plain">Its face while it is not chosen, with the children "icon" and "text".</param>
    public static void Equip(SceneObject tab, SceneObject plain, string page)
    {
        tab.Add(new TutorialButtonTarget { buttonId = TutorialPrefix + page });
        if (page == ModeHomeControl.LobbyPage) return;
        Image icon = plain.At("icon")!.Get<Image>()!;
        SceneObject closed = plain.Icon("lock", "icon_glyph_lock", 104, 74, 62).Object;
        SceneObject marks = plain.Layer("marks");
        marks.RedDot("red_dot_tab_" + page, 154, 24);
        tab.Add(new FeatureTabMark { FeatureName = page, Lock = closed, Marks = marks, Icon = icon, Name = plain.At("text")!.Get<Label>()! });
    }

    protected override void OnCreate() => FeatureSystem.LocksChanged += Refresh;

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy() => FeatureSystem.LocksChanged -= Refresh;

    private void Refresh()
    {
        // The footer stands before the tables and the systems are asked.
        if (AllFeature.dictData == null) return;
        bool open = FeatureUtility.LooksOpen(FeatureName);
        Lock.Active = !open;
        Marks.Active = open;
        Icon.Color = Icon.Color.WithAlpha(open ? 1 : 0.45f);
        Name.Color = open ? OpenName : KitColors.Faded;
    }
}
