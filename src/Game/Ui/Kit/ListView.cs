namespace HammerHatch.Ui;

/// <summary>How the cells of a list stand: all of one size, row after row.</summary>
/// <param name="Padding">Free room around them: left, top, right, bottom.</param>
public readonly record struct ListGrid(int Columns, float Width, float Height, float SpacingX, float SpacingY, Engine.Drawing.Box Padding = default);

/// <summary>
/// A list that scrolls and has no more cells than its window shows: they are built once and filled anew as they come into sight, so
/// that it opens as fast with 500 things as with 20.
/// </summary>
/// <typeparam name="TItem">What a cell shows.</typeparam>
/// <typeparam name="TCell">A component on the root of the cell's tree.</typeparam>
public sealed class ListView<TItem, TCell> : Component, ILateUpdate, IPreviewed where TCell : Component
{
    /// <summary>Pixels by which marks and rims may stand out of their cells.</summary>
    private const float Overhang = 24;

    private readonly List<TItem> items = [];
    private readonly List<Place> places = [];
    private int capacity;
    private float seenOffset, seenHeight;

    public required ScrollView Scroll { get; init; }

    public required ListGrid Grid { get; init; }

    /// <summary>Builds a cell into a frame of the cell's size.</summary>
    public required Func<SceneObject, TCell> Build { get; init; }

    /// <summary>Fills a cell, new or used.</summary>
    public required Action<TCell, TItem> Show { get; init; }

    /// <summary>Called with the thing of a cell that is tapped; the root of such cells is a button.</summary>
    public Action<TItem>? Tapped { get; init; }

    /// <summary>Lets the cells come in one after the other; null where they just stand there.</summary>
    public RenLangTeXiao? Reveal { get; init; }

    /// <summary>Shown instead of cells where there are none.</summary>
    public SceneObject? Empty { get; set; }

    public IReadOnlyList<TItem> Items => items;

    public LateGroup LateGroup => LateGroup.HeadUp;

    private float StepY => Grid.Height + Grid.SpacingY;

    /// <summary>Shows other things, or the same ones after a change. It stays where it was scrolled to.</summary>
    /// <param name="comeIn">Goes to the top, and the cells come in one after the other: for a page that opens and for another tab.</param>
    public void Fill(IReadOnlyList<TItem> newItems, bool comeIn = false)
    {
        if (newItems != items)
        {
            items.Clear();
            items.AddRange(newItems);
        }
        int rows = (items.Count + Grid.Columns - 1) / Grid.Columns;
        RectTransform content = Scroll.Content!;
        float height = Grid.Padding.Top + Grid.Padding.Bottom + MathF.Max(0, rows * StepY - Grid.SpacingY);
        content.SizeDelta = content.SizeDelta with { Y = height };
        float lowest = MathF.Max(0, height - Rect.Size.Y);
        if (comeIn) Scroll.StopMovement();
        if (comeIn || content.AnchoredPosition.Y > lowest) content.AnchoredPosition = content.AnchoredPosition with { Y = comeIn ? 0 : lowest };
        if (Empty.Exists()) Empty.Active = items.Count == 0;
        Refresh();
        if (comeIn) Reveal?.DoPlayGogoWithoutMask();
    }

    /// <summary>Shows again what is in sight, when something other than the list has changed: what is chosen, the language.</summary>
    public void Refresh()
    {
        foreach (Place place in places) place.Index = -1;
        Arrange();
        foreach (Place place in places) place.Root.Active = place.Index >= 0;
    }

    /// <summary>Scrolls at once so that a thing stands in the middle, as far as the ends allow.</summary>
    public void ScrollTo(int index)
    {
        RectTransform content = Scroll.Content!;
        float window = Rect.Size.Y, middle = Grid.Padding.Top + index / Grid.Columns * StepY + Grid.Height / 2;
        Scroll.StopMovement();
        content.AnchoredPosition = content.AnchoredPosition with { Y = Math.Clamp(middle - window / 2, 0, MathF.Max(0, content.Size.Y - window)) };
        Arrange();
    }

    /// <summary>The cell that shows a thing now, or null while it is out of sight.</summary>
    public TCell? CellOf(int index) => places.Find(place => place.Index == index)?.Cell;

    void IPreviewed.AddExample() => NewPlace();

    public void LateUpdate()
    {
        if (Scroll.Content!.AnchoredPosition.Y != seenOffset || Rect.Size.Y != seenHeight) Arrange();
    }

    /// <summary>Gives each thing in sight a cell. Thing n always takes place n of the ring, so that scrolling by a row fills one row.</summary>
    private void Arrange()
    {
        seenOffset = Scroll.Content!.AnchoredPosition.Y;
        seenHeight = Rect.Size.Y;
        int rows = (int)MathF.Ceiling((seenHeight + 2 * Overhang) / StepY) + 1;
        if (rows * Grid.Columns > capacity)
        {
            // Things change their places in a larger ring: what still shows one elsewhere would show it twice.
            capacity = rows * Grid.Columns;
            foreach (Place place in places)
            {
                place.Index = -1;
                place.Root.Active = false;
            }
        }
        int first = Math.Max(0, (int)MathF.Floor((seenOffset - Overhang - Grid.Padding.Top) / StepY)) * Grid.Columns;
        int end = Math.Min(items.Count, first + capacity);
        for (int i = first; i < end; i++)
        {
            while (places.Count <= i % capacity) places.Add(NewPlace());
            Place place = places[i % capacity];
            if (place.Index == i) continue;
            place.Index = i;
            place.Root.Rect.Place(Grid.Padding.Left + i % Grid.Columns * (Grid.Width + Grid.SpacingX), Grid.Padding.Top + i / Grid.Columns * StepY, Grid.Width, Grid.Height);
            place.Root.Active = true;
            Show(place.Cell, items[i]);
        }
    }

    /// <summary>The cell lies in a frame of its own, so that it can move as it comes in while the frame keeps the place.</summary>
    private Place NewPlace()
    {
        SceneObject root = Scroll.Content!.Object.Box("cell", 0, 0, Grid.Width, Grid.Height);
        TCell cell = Build(root);
        cell.Rect.Stretch();
        var place = new Place(root, cell);
        if (Tapped != null) (cell.Object.Get<Button>() ?? cell.Object.MakeButton()).Clicked += () => Tapped(items[place.Index]);
        return place;
    }

    private sealed class Place(SceneObject root, TCell cell)
    {
        public SceneObject Root { get; } = root;

        public TCell Cell { get; } = cell;

        /// <summary>Which thing it shows; -1 for none.</summary>
        public int Index { get; set; } = -1;
    }
}
