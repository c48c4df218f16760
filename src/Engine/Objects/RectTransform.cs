using System.Numerics;

namespace HammerHatch.Engine.Objects;

/// <summary>An axis-aligned rectangle with its origin at the lower left, y up.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;
}

/// <summary>
/// The rectangle of an object of the user interface, in virtual pixels, y up. Anchors are shares of the parent's rectangle; the
/// size is what the anchors span plus <see cref="SizeDelta"/>; the pivot is the point of the rectangle that stands at the
/// object's position. Local coordinates have the pivot as origin.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta = new(100);
    private Vector2 size;
    private Vector3 position;
    private float z;
    private int version;

    internal RectTransform(SceneObject owner) : base(owner) { }

    /// <summary>Another number whenever its size or its place in the world is another.</summary>
    internal int Version
    {
        get
        {
            Refresh();
            return version;
        }
    }

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }

    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>Position of the pivot relative to the anchors' reference point.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }

    /// <summary>The size, where the anchors meet; else what is added to their span.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>Lower left corner relative to the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            Vector2 change = value - OffsetMin;
            SizeDelta = sizeDelta - change;
            AnchoredPosition = anchoredPosition + change * (Vector2.One - pivot);
        }
    }

    /// <summary>Upper right corner relative to the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            Vector2 change = value - OffsetMax;
            SizeDelta = sizeDelta + change;
            AnchoredPosition = anchoredPosition + change * pivot;
        }
    }

    public Vector2 Size
    {
        get
        {
            Refresh();
            return size;
        }
    }

    /// <summary>The rectangle in local coordinates, the pivot at 0,0.</summary>
    public Area LocalRect
    {
        get
        {
            Refresh();
            return new Area(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <inheritdoc/>
    public override Vector3 LocalPosition
    {
        get
        {
            Refresh();
            return position;
        }
        set
        {
            Refresh();
            if (value.Z != z)
            {
                z = value.Z;
                Invalidate();
            }
            AnchoredPosition = anchoredPosition + new Vector2(value.X - position.X, value.Y - position.Y);
        }
    }

    /// <summary>Sets the size along both axes whatever the anchors span.</summary>
    public void SetSize(Vector2 wanted)
    {
        Refresh();
        SizeDelta = sizeDelta + wanted - size;
    }

    /// <summary>Fills the parent, less a border.</summary>
    public RectTransform Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = new Vector2(left, bottom);
        OffsetMax = new Vector2(-right, -top);
        return this;
    }

    /// <summary>
    /// Places the rectangle by its distance from the parent's upper left corner, as the page pictures measure it.
    /// </summary>
    public RectTransform Place(float left, float top, float width, float height)
    {
        AnchorMin = AnchorMax = new Vector2(0, 1);
        SizeDelta = new Vector2(width, height);
        AnchoredPosition = new Vector2(left + width * pivot.X, -top - height * (1 - pivot.Y));
        return this;
    }

    /// <summary>The four corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector2> corners)
    {
        Area rect = LocalRect;
        corners[0] = ToWorld(new Vector2(rect.X, rect.Y));
        corners[1] = ToWorld(new Vector2(rect.X, rect.Top));
        corners[2] = ToWorld(new Vector2(rect.Right, rect.Top));
        corners[3] = ToWorld(new Vector2(rect.Right, rect.Y));
    }

    /// <summary>Whether a point of the world lies in the rectangle.</summary>
    public bool Contains(Vector2 worldPoint) => LocalRect.Contains(ToLocal(worldPoint));

    protected override void OnInvalidated() => UiChanges.Places++;

    protected override Vector3 ResolvePosition()
    {
        version++;
        if (Above is RectTransform parent)
        {
            Vector2 room = parent.size;
            size = sizeDelta + (anchorMax - anchorMin) * room;
            Vector2 reference = room * (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot);
            return position = new Vector3(reference + anchoredPosition, z);
        }
        size = sizeDelta;
        return position = new Vector3(anchoredPosition, z);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Invalidate();
    }
}
