using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>Frames and lists of tools. Places are pixels from the parent's upper left corner.</summary>
public static class ToolFrames
{
    public const float BarHeight = 88, TabHeight = 72, FootTop = 1770;

    /// <summary>The whole screen as a tool of its own.</summary>
    public static SceneObject ToolPage(string name)
    {
        SceneObject page = FrameKit.Screen(name);
        page.Layer("ground").Add(new Image { Color = ToolColors.Ground });
        return page;
    }

    /// <summary>
    /// The bar of every tool: what it is, how things stand, and one button that closes what one sees. Children "title", "state" and
    /// "btn_close".
    /// </summary>
    public static ToolBar ToolBar(this SceneObject parent, string title, Action close, string state = "", float x = 0, float y = 0, float width = 1080)
    {
        SceneObject bar = parent.Area("bar", x, y, width, BarHeight, ToolColors.Plate).Object;
        return bar.Add(new ToolBar
        {
            Title = bar.ToolWord("title", title, 28, 44, width / 2, 34),
            State = bar.ToolCode("state", state, width - 104, 45, width / 2 + 60, 24, ToolColors.Quiet, TextAlign.Right),
            Close = bar.ToolSign("btn_close", "icon_glyph_close", width - 84, 8, close),
        });
    }

    /// <summary>Tabs of equal widths below the bar. Each is called "tab_" and its key; its child "on" shows while it is chosen.</summary>
    public static ToolTabs ToolTabs(this SceneObject parent, float x, float y, float width, Action<int>? chosen, params ReadOnlySpan<(string Key, string Text)> tabs)
    {
        SceneObject row = parent.Area("tabs", x, y, width, TabHeight, ToolColors.Plate).Object;
        var made = new ToolTabs();
        float each = width / tabs.Length;
        for (int i = 0; i < tabs.Length; i++)
        {
            int index = i;
            SceneObject tab = row.Area("tab_" + tabs[i].Key, i * each, 0, each, TabHeight, Rgba.Clear).Object, on = tab.Layer("on");
            on.Area("ground", 0, 0, each, TabHeight, ToolColors.Ground).CatchesTouches = false;
            on.Area("line", 0, 0, each, 6, ToolColors.Chosen).CatchesTouches = false;
            made.Add(on, tab.ToolWord("text", tabs[i].Text, each / 2, 37, each - 20, 28, ToolColors.Quiet, TextAlign.Center));
            tab.Add(new Button()).Clicked += () =>
            {
                made.Choose(index);
                chosen?.Invoke(index);
            };
        }
        return row.Add(made);
    }

    /// <summary>The strip at the foot of an editor; its buttons are 100 high and begin 24 below its edge.</summary>
    public static SceneObject ToolFoot(this SceneObject parent) => parent.Area("foot", 0, FootTop, 1080, 150, ToolColors.Plate).Object;

    /// <summary>
    /// A window on something longer, with a thin mark that tells how much more there is. What is added to the answer scrolls; its
    /// height is the caller's, or a layout's.
    /// </summary>
    public static SceneObject ToolScroll(this SceneObject parent, string name, float x, float y, float width, float height)
    {
        SceneObject window = parent.Area(name, x, y, width, height, Rgba.Clear).Object, view = window.Layer("view");
        view.Add(new RectMask());
        SceneObject content = view.AddChild("content");
        (content.Rect.AnchorMin, content.Rect.AnchorMax, content.Rect.Pivot) = (new Vector2(0, 1), new Vector2(1, 1), new Vector2(0.5f, 1));
        content.Rect.SizeDelta = content.Rect.AnchoredPosition = default;
        ScrollView scroll = window.Add(new ScrollView { Content = content.Rect });
        Image track = window.ToolPlate("thumb", width - 10, 0, 8, height, ToolColors.Track, 4);
        Image part = track.Object.ToolPlate("part", 0, 0, 8, height, ToolColors.Focus, 4);
        track.CatchesTouches = part.CatchesTouches = false;
        // It goes with the window's height.
        (track.Rect.AnchorMin, track.Rect.AnchorMax) = (new Vector2(1, 0), Vector2.One);
        (track.Rect.SizeDelta, track.Rect.AnchoredPosition) = (new Vector2(8, 0), new Vector2(-6, 0));
        window.Add(new ScrollThumb { Scroll = scroll, Track = track.Object, Part = part.Rect });
        return content;
    }

    /// <summary>A long list of things of one size, of which only those in sight have a cell.</summary>
    /// <param name="build">Builds a cell into a frame of its size.</param>
    /// <param name="show">Fills a cell with a thing.</param>
    /// <param name="tapped">Called with the thing of a cell that is tapped; the root of such cells is a button.</param>
    public static ListView<TItem, TCell> ToolList<TItem, TCell>(this SceneObject parent, string name, float x, float y, float width, float height, ListGrid grid,
        Func<SceneObject, TCell> build, Action<TCell, TItem> show, Action<TItem>? tapped = null) where TCell : Component
    {
        SceneObject window = parent.ToolScroll(name, x, y, width, height).Parent!.Parent!;
        return window.Add(new ListView<TItem, TCell> { Scroll = window.Get<ScrollView>()!, Grid = grid, Build = build, Show = show, Tapped = tapped });
    }

    /// <summary>A line of a list: name left, value right.</summary>
    public static Label ToolRow(this SceneObject parent, string name, string text, string value, float x, float y, float width, float height = 64)
    {
        SceneObject row = parent.ToolRowFrame(name, text, x, y, width, height);
        return row.ToolCode("value", value, width - 12, height / 2, width * 0.6f, 24, align: TextAlign.Right);
    }

    /// <summary>A line whose value can be written.</summary>
    public static ToolField ToolRowField(this SceneObject parent, string name, string text, string value, float x, float y, float width,
        float height = 64, float share = 0.42f)
    {
        SceneObject row = parent.ToolRowFrame(name, text, x, y, width, height);
        return row.ToolField("field", value, width * (1 - share), 6, width * share, height - 14, 24);
    }

    /// <summary>Arrows and a page's number between them; what the arrows do is the caller's.</summary>
    public static ToolPager ToolPager(this SceneObject parent, string name, float x, float y)
    {
        SceneObject pager = parent.Box(name, x, y, 396, ToolButtons.Height);
        return pager.Add(new ToolPager
        {
            Last = pager.ToolSign("btn_last", "icon_glyph_back", 0, 0), Next = pager.ToolSign("btn_next", "icon_glyph_back", 324, 0, mirrored: true),
            Number = pager.ToolCode("page", "", 198, 37, 230, 30, align: TextAlign.Center),
        });
    }

    private static SceneObject ToolRowFrame(this SceneObject parent, string name, string text, float x, float y, float width, float height)
    {
        SceneObject row = parent.Box(name, x, y, width, height);
        row.Area("line", 0, height - 2, width, 2, ToolColors.Line).CatchesTouches = false;
        row.ToolCode("key", text, 8, height / 2, width * 0.56f, 24, ToolColors.Quiet).SmallestSize = 18;
        return row;
    }
}

/// <summary>The bar over a tool.</summary>
public sealed class ToolBar : Component
{
    public required Label Title { get; init; }

    /// <summary>How things stand, in few words.</summary>
    public required Label State { get; init; }

    public required Button Close { get; init; }
}

/// <summary>Tabs of which one is chosen: whoever shows its child "on" chooses it.</summary>
public sealed class ToolTabs : Component
{
    private readonly List<SceneObject> marks = [];

    /// <summary>From the left; -1 before the first choice.</summary>
    public int Chosen => marks.FindIndex(static mark => mark.Active);

    /// <summary>Shows a tab as the chosen one and calls nobody.</summary>
    public void Choose(int index)
    {
        for (int i = 0; i < marks.Count; i++) marks[i].Active = i == index;
    }

    internal void Add(SceneObject on, Label word)
    {
        on.Add(new Mark { Word = word });
        on.Active = false;
        marks.Add(on);
    }

    private sealed class Mark : Component
    {
        public required Label Word { get; init; }

        protected override void OnEnable() => Word.Color = ToolColors.Text;

        protected override void OnDisable() => Word.Color = ToolColors.Quiet;
    }
}

/// <summary>Says which page shows, and locks the arrow that leads nowhere.</summary>
public sealed class ToolPager : Component
{
    public required Button Last { get; init; }

    public required Button Next { get; init; }

    public required Label Number { get; init; }

    /// <param name="page">From 0.</param>
    public void Show(int page, int count)
    {
        Number.Tell($"{page + 1} / {count}");
        Last.Interactable = page > 0;
        Next.Interactable = page < count - 1;
    }
}
