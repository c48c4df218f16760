using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>Lists that grow with what is put into them.</summary>
public static class ListKit
{
    /// <summary>Pixels from one tick of a list to the next: about a row.</summary>
    private const float TickDistance = 120, TickVolume = 0.4f;

    /// <summary>
    /// A window on a column of rows that scrolls when there are too many. Add the rows to what it answers; each keeps its own size.
    /// </summary>
    public static SceneObject ScrollList(this SceneObject parent, string name, float x, float y, float width, float height, float spacing, float padding = 0)
    {
        SceneObject content = parent.ScrollWindow(name, x, y, width, height);
        content.Add(new VerticalLayout { Spacing = spacing, Padding = new Box(0, padding, 0, padding) });
        content.Add(new ContentFitter { FitHeight = true });
        return content;
    }

    /// <summary>The same for cells of one size, row after row.</summary>
    /// <param name="padding">Free room around the cells: left, top, right, bottom.</param>
    public static SceneObject ScrollGrid(this SceneObject parent, string name, float x, float y, float width, float height, int columns, float cell, float spacing, Box padding)
    {
        SceneObject content = parent.ScrollWindow(name, x, y, width, height);
        content.Add(new GridLayout { Columns = columns, CellSize = new(cell), Spacing = new(spacing), Padding = padding });
        content.Add(new ContentFitter { FitHeight = true });
        return content;
    }

    /// <summary>A list of any length whose cells all have one size; see <see cref="ListView{TItem, TCell}"/>.</summary>
    /// <param name="build">Builds a cell into a frame of its size, from its upper left corner.</param>
    /// <param name="show">Fills a cell with a thing.</param>
    /// <param name="tapped">Makes the cells buttons.</param>
    /// <param name="empty">What it says when there is nothing; a page may set its own <see cref="ListView{TItem, TCell}.Empty"/> instead.</param>
    public static ListView<TItem, TCell> ListView<TItem, TCell>(this SceneObject parent, string name, float x, float y, float width, float height,
        ListGrid grid, Func<SceneObject, TCell> build, Action<TCell, TItem> show, Action<TItem>? tapped = null, Words? empty = null) where TCell : Component
    {
        SceneObject content = parent.ScrollWindow(name, x, y, width, height), window = content.Parent!;
        bool isGrid = grid.Columns > 1;
        return window.Add(new ListView<TItem, TCell>
        {
            Scroll = window.Get<ScrollView>()!,
            Grid = grid,
            Build = build,
            Show = show,
            Tapped = tapped,
            Reveal = window.Add(new RenLangTeXiao
            {
                parent = content, playOnEnable = false, StarHide = false, scrollViewVisibilityCheck = true, rowDuration = isGrid ? 0.02f : 0.05f,
                controlPosition = !isGrid, Posvector = new(0, -30, 0), controlScale = isGrid, Scalvector = new(0.6f),
            }),
            Empty = empty is { } words ? window.Paragraph("empty", words, 60, height / 2 - 80, width - 120, 160, 34, KitColors.Quiet, TextAlign.Center).Object : null,
        });
    }

    /// <summary>Pixels from a card's lower edge to where what lies on it ends.</summary>
    public const float CardFoot = 16;

    /// <summary>Lets the lower edge of a list fade, so that one sees that it goes on.</summary>
    /// <param name="isCardFoot">It ends with its card, whose corners are round.</param>
    public static Image ListShade(this SceneObject parent, float x, float foot, float width, float height = 66, bool isCardFoot = true)
    {
        Image shade = parent.Plate("shade", isCardFoot ? "list_shade_foot" : "list_shade", x, foot - height, width, height);
        shade.CatchesTouches = false;
        return shade;
    }

    /// <summary>A window on content that scrolls and is arranged by its owner, whose height is that of what this answers.</summary>
    public static SceneObject ScrollWindow(this SceneObject parent, string name, float x, float y, float width, float height)
    {
        SceneObject window = parent.Box(name, x, y, width, height);
        window.Add(new Image { Color = Rgba.White.WithAlpha(0) });
        window.Add(new RectMask());
        SceneObject content = window.AddChild("content");
        content.Rect.AnchorMin = new(0, 1);
        content.Rect.AnchorMax = new(1, 1);
        content.Rect.Pivot = new(0.5f, 1);
        content.Rect.SizeDelta = default;
        content.Rect.AnchoredPosition = default;
        window.Add(new ScrollView { Content = content.Rect });
        window.Add(new ScrollFeedbackHandler { sfxTick = AllSFX.dictSFXData.GetValueOrDefault("sfx_ui_shared_tick"), tickDistance = TickDistance, volume = TickVolume });
        return content;
    }
}
