using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>Places the children of its object. Inactive, doomed and ignored children take no room.</summary>
public abstract class LayoutGroup : LayoutDriver, ILayoutWish
{
    private protected readonly List<RectTransform> Members = [];
    private readonly LayoutWish[] wishes = new LayoutWish[2];
    private Box padding;
    private Vector2 childAlign = new(0, 1);

    /// <summary>Free room at the edges: left, top, right, bottom.</summary>
    public Box Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children stand if there is more room than they need: 0,0 lower left, 1,1 upper right.</summary>
    public Vector2 ChildAlign { get => childAlign; set => Set(ref childAlign, value); }

    LayoutWish ILayoutWish.Wish(int axis) => wishes[axis];

    internal sealed override void Measure(int axis)
    {
        CollectMembers();
        wishes[axis] = MeasureMembers(axis);
    }

    private protected abstract LayoutWish MeasureMembers(int axis);

    private protected float Edges(int axis) => axis == 0 ? padding.Left + padding.Right : padding.Top + padding.Bottom;

    private protected float Inner(int axis) => MathF.Max(0, (axis == 0 ? Rect.Size.X : Rect.Size.Y) - Edges(axis));

    /// <summary>Where along an axis something stands in the free room, counted from the left or from the top.</summary>
    private protected float Lead(int axis, float free) => free * (axis == 0 ? childAlign.X : 1 - childAlign.Y);

    private protected void CollectMembers()
    {
        Members.Clear();
        for (int i = 0; i < Object.Children.Count; i++)
            if (IsMember(Object.Children[i])) Members.Add(Object.Children[i].Rect);
    }

    private static bool IsMember(SceneObject child) =>
        child.Active && child.Exists() && child.Transform is RectTransform && child.Get<LayoutElement>() is not { Enabled: true, Ignore: true };

    private protected sealed override int Fingerprint()
    {
        var hash = new HashCode();
        hash.Add(Rect.Size);
        for (int i = 0; i < Object.Children.Count; i++)
        {
            SceneObject child = Object.Children[i];
            if (!IsMember(child)) continue;
            hash.Add(child.InstanceId);
            hash.Add(child.Rect.Size);
        }
        return hash.ToHashCode();
    }

    /// <summary>Places a child along one axis, counted from the inner left or upper edge, and sizes it where a size is given.</summary>
    private protected void Put(RectTransform child, int axis, float at, float? size)
    {
        Vector2 now = child.Size, pivot = child.Pivot, anchorMin = child.AnchorMin, anchorMax = child.AnchorMax;
        Vector2 delta = child.SizeDelta, position = child.AnchoredPosition;
        if (axis == 0)
        {
            anchorMin.X = anchorMax.X = 0;
            delta.X = size ?? now.X;
            position.X = padding.Left + at + delta.X * pivot.X;
        }
        else
        {
            anchorMin.Y = anchorMax.Y = 1;
            delta.Y = size ?? now.Y;
            position.Y = -(padding.Top + at + delta.Y * (1 - pivot.Y));
        }
        child.AnchorMin = anchorMin;
        child.AnchorMax = anchorMax;
        child.SizeDelta = delta;
        child.AnchoredPosition = position;
    }
}

/// <summary>Children side by side or one below the other.</summary>
public abstract class LineLayout : LayoutGroup
{
    private readonly int along;
    private float spacing;
    private bool controlWidth, controlHeight, expandWidth, expandHeight;

    private protected LineLayout(int along) => this.along = along;

    /// <summary>Room between neighbours.</summary>
    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Gives children the width that they want (texts, <see cref="LayoutElement"/>); off, they keep their own.</summary>
    public bool ControlWidth { get => controlWidth; set => Set(ref controlWidth, value); }

    /// <inheritdoc cref="ControlWidth"/>
    public bool ControlHeight { get => controlHeight; set => Set(ref controlHeight, value); }

    /// <summary>Spreads children over the whole width; those whose width is controlled grow with it.</summary>
    public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }

    /// <inheritdoc cref="ExpandWidth"/>
    public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    private protected override LayoutWish MeasureMembers(int axis)
    {
        LayoutWish total = default;
        foreach (RectTransform child in Members)
        {
            LayoutWish wish = WishOf(child, axis);
            total = axis == along ? new LayoutWish(total.Min + wish.Min, total.Preferred + wish.Preferred, total.Flexible + wish.Flexible) : total.Join(wish);
        }
        float fixedRoom = Edges(axis) + (axis == along ? spacing * Math.Max(0, Members.Count - 1) : 0);
        return total with { Min = total.Min + fixedRoom, Preferred = total.Preferred + fixedRoom };
    }

    internal override void Arrange(int axis)
    {
        bool control = axis == 0 ? controlWidth : controlHeight, expand = axis == 0 ? expandWidth : expandHeight;
        float inner = Inner(axis);
        if (axis != along)
        {
            foreach (RectTransform child in Members)
            {
                LayoutWish wish = WishOf(child, axis);
                float size = !control ? wish.Preferred : expand || wish.Flexible > 0 ? inner : Math.Clamp(wish.Preferred, wish.Min, MathF.Max(wish.Min, inner));
                Put(child, axis, Lead(axis, inner - size), control ? size : null);
            }
            return;
        }

        float min = 0, preferred = 0, flexible = 0;
        foreach (RectTransform child in Members)
        {
            LayoutWish wish = WishOf(child, axis);
            min += wish.Min;
            preferred += wish.Preferred;
            flexible += expand ? MathF.Max(1, wish.Flexible) : wish.Flexible;
        }
        float room = inner - spacing * Math.Max(0, Members.Count - 1), spare = room - preferred;
        // Between the least and the wanted size, all children shrink by the same share.
        float share = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        float perFlexible = spare > 0 && flexible > 0 ? spare / flexible : 0;
        float at = perFlexible > 0 ? 0 : Lead(axis, spare > 0 ? spare : 0);
        foreach (RectTransform child in Members)
        {
            LayoutWish wish = WishOf(child, axis);
            float extra = perFlexible * (expand ? MathF.Max(1, wish.Flexible) : wish.Flexible);
            float size = wish.Min + (wish.Preferred - wish.Min) * share;
            if (control) Put(child, axis, at, size + extra);
            else Put(child, axis, at + Lead(axis, extra), null);
            at += size + extra + spacing;
        }
    }

    private LayoutWish WishOf(RectTransform child, int axis)
    {
        if (axis == 0 ? controlWidth : controlHeight) return LayoutWish.Of(child.Object, axis);
        float size = axis == 0 ? child.Size.X : child.Size.Y;
        return new LayoutWish(size, size, 0);
    }
}

/// <summary>Children from left to right.</summary>
public sealed class HorizontalLayout() : LineLayout(0);

/// <summary>Children from top to bottom.</summary>
public sealed class VerticalLayout() : LineLayout(1);

/// <summary>Cells of one size, row after row from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 cellSize = new(100), spacing;
    private int columns;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    /// <summary>Room between columns and between rows.</summary>
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Cells in a row; 0 for as many as the width holds.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    private int ColumnsNow => columns > 0 ? columns : Math.Max(1, (int)((Inner(0) + spacing.X + 0.01f) / MathF.Max(1, cellSize.X + spacing.X)));

    private protected override LayoutWish MeasureMembers(int axis)
    {
        if (axis == 0)
        {
            int least = columns > 0 ? Math.Min(columns, Math.Max(1, Members.Count)) : 1;
            float width = Edges(0) + least * cellSize.X + (least - 1) * spacing.X;
            return new LayoutWish(width, columns > 0 ? width : Edges(0) + Members.Count * (cellSize.X + spacing.X) - spacing.X, 0);
        }
        int rows = (Members.Count + ColumnsNow - 1) / ColumnsNow;
        float height = Edges(1) + rows * cellSize.Y + Math.Max(0, rows - 1) * spacing.Y;
        return new LayoutWish(height, height, 0);
    }

    internal override void Arrange(int axis)
    {
        int across = ColumnsNow, used = axis == 0 ? Math.Min(across, Members.Count) : (Members.Count + across - 1) / across;
        float cell = axis == 0 ? cellSize.X : cellSize.Y, gap = axis == 0 ? spacing.X : spacing.Y;
        float lead = Lead(axis, Inner(axis) - (used * cell + Math.Max(0, used - 1) * gap));
        for (int i = 0; i < Members.Count; i++)
            Put(Members[i], axis, lead + (axis == 0 ? i % across : i / across) * (cell + gap), cell);
    }
}

/// <summary>Gives its own rectangle the size that its content wants: texts, or the layout on the same object.</summary>
public sealed class ContentFitter : LayoutDriver
{
    private bool fitWidth, fitHeight;

    public bool FitWidth { get => fitWidth; set => Set(ref fitWidth, value); }

    public bool FitHeight { get => fitHeight; set => Set(ref fitHeight, value); }

    internal override void Arrange(int axis)
    {
        if (!(axis == 0 ? fitWidth : fitHeight)) return;
        float wanted = LayoutWish.Of(Object, axis).Preferred;
        Rect.SetSize(axis == 0 ? new Vector2(wanted, Rect.Size.Y) : new Vector2(Rect.Size.X, wanted));
    }

    private protected override int Fingerprint() => Rect.Size.GetHashCode();
}
