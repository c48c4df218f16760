using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

public static class FooterTemplates
{
    private const float Height = 168, SelectedWidth = 248, Width = 208;

    private static readonly (string Page, string Icon, string Text)[] Tabs =
    [
        ("shop", "icon_feature_shop", "footer:shop"),
        ("gear", "icon_feature_gear", "footer:gear"),
        ("lobby", "icon_feature_milestone", "footer:lobby"),
        ("grow", "icon_feature_grow", "footer:grow"),
        ("rush", "icon_feature_rush", "footer:rush"),
    ];

    /// <summary>What a tap on a tab does, by the name of its page. Whoever knows what is open says so.</summary>
    public static Action<string>? Chosen { get; set; }

    /// <summary>Adds locks and marks to a fresh tab: the tab, its face while it is not chosen, and the name of its page.</summary>
    public static Action<SceneObject, SceneObject, string>? Equip { get; set; }

    /// <summary>The pages of the tabs from left to right.</summary>
    public static IEnumerable<string> Pages => Tabs.Select(tab => tab.Page);

    /// <summary>Makes a layer of the screen the footer.</summary>
    public static void Fill(SceneObject layer)
    {
        SceneObject bar = layer.Plate("bar", "tabbar", 0, 1752, 1080, Height, 1).Object, tabs = bar.Box("tabs", 0, 0, 1080, Height);
        // A chosen tab is wider; without one, all share the room.
        tabs.Add(new HorizontalLayout { ControlWidth = true });
        foreach ((string page, string icon, string text) in Tabs) Tab(tabs, page, icon, text);
        layer.Add(new UIFooter { groupTab = tabs });
    }

    private static void Tab(SceneObject parent, string page, string icon, string text)
    {
        SceneObject tab = parent.Box(UIFooter.TabNamePrefix + page, 0, 0, Width, Height);
        tab.Add(new Image { Color = Engine.Drawing.Rgba.Clear });
        var room = tab.Add(new LayoutElement { PreferredWidth = Width, FlexibleWidth = 1 });

        SceneObject plain = Middle(tab, "plain", Width);
        plain.Icon("icon", icon, Width / 2, 66, 92);
        Label name = plain.Title("text", text, Width / 2, 141, Width - 12, 26, Engine.Drawing.Rgba.Hex("F3E2F6"), KitColors.Deep);
        name.Shadow = default;

        SceneObject mark = Middle(tab, UIFooter.SelectedObjectName, SelectedWidth);
        mark.Active = false;
        mark.Plate("plate", "tab_selected", 0, -36, SelectedWidth, 214);
        mark.Icon("icon", icon, SelectedWidth / 2, 36, 122);
        mark.Title("text", text, SelectedWidth / 2, 128, SelectedWidth - 24, 34, line: KitColors.LinePrimary);
        mark.Add(new FooterTabMark { Plain = plain, Room = room, Width = Width, SelectedWidth = SelectedWidth });

        tab.Add(new TweenScale
        {
            Enabled = false,
            duration = 0.24f,
            to = 1.08f,
            animationCurve = new Curve(new CurveKey(0, 0, 0, 6), new CurveKey(0.35f, 1), new CurveKey(1, 0)),
        });
        tab.MakeButton(ButtonKit.TabSound).Clicked += () => Chosen?.Invoke(page);
        tab.Get<ButtonFeedbackHandler>()!.useScale = false;
        tab.Add(UIDynamicTargetHandler.For(page, UIDynamicTargetType.Feature));
        Equip?.Invoke(tab, plain, page);
    }

    private static SceneObject Middle(SceneObject parent, string name, float width)
    {
        SceneObject box = parent.Box(name, 0, 0, width, Height);
        box.Rect.AnchorMin = box.Rect.AnchorMax = new(0.5f, 1);
        box.Rect.AnchoredPosition = new(0, -Height / 2);
        return box;
    }
}

/// <summary>While it shows, its tab is wider and its plain face hidden.</summary>
public sealed class FooterTabMark : Component
{
    public required SceneObject Plain { get; init; }

    public required LayoutElement Room { get; init; }

    public required float Width { get; init; }

    public required float SelectedWidth { get; init; }

    protected override void OnEnable() => Show(true);

    protected override void OnDisable() => Show(false);

    private void Show(bool selected)
    {
        Plain.Active = !selected;
        Room.PreferredWidth = selected ? SelectedWidth : Width;
    }
}
