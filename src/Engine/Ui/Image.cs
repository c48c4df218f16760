using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>How an image fills its rectangle.</summary>
public enum ImageType
{
    /// <summary>Stretched as a whole.</summary>
    Simple,

    /// <summary>Corners keep their shape, edges and middle stretch; see <see cref="Image.SliceScale"/>.</summary>
    Sliced,

    /// <summary>Repeated from the upper left; see <see cref="Image.TileSize"/>.</summary>
    Tiled,
}

/// <summary>From which side <see cref="Image.FillAmount"/> uncovers an image.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Clockwise, CounterClockwise }

/// <summary>A sprite in a rectangle; without one a plain area in the image's colour.</summary>
public sealed class Image : Graphic
{
    private Sprite? sprite;
    private ImageType type;
    private bool preserveAspect;
    private float sliceScale = 1, fillAmount = 1;
    private FillFrom fillFrom;
    private Area crop = new(0, 0, 1, 1);
    private Vector2 tileSize;
    private float dissolved, dissolveEdge;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    public ImageType Type { get => type; set => Set(ref type, value); }

    /// <summary>Keeps the picture's proportions and stands it in the rectangle at the pivot. For simple images.</summary>
    public bool PreserveAspect { get => preserveAspect; set => Set(ref preserveAspect, value); }

    /// <summary>
    /// Of a sliced image: pixels for each unit of the drawing in the borders. 0 takes the scale at which the whole drawing is
    /// as high as the rectangle, which is what buttons and bars want.
    /// </summary>
    public float SliceScale { get => sliceScale; set => Set(ref sliceScale, value); }

    /// <summary>
    /// How much of the image is shown, 0 to 1. A sliced one grows instead of being uncovered, so that its ends keep their shape.
    /// </summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); }

    /// <summary>The side or direction from which it fills; round about the middle it starts at the top.</summary>
    public FillFrom FillFrom { get => fillFrom; set => Set(ref fillFrom, value); }

    /// <summary>The part of the picture that is shown, as shares with y up; beyond 0 to 1 the picture repeats. For simple images.</summary>
    public Area Crop { get => crop; set => Set(ref crop, value); }

    /// <summary>Size of one tile in pixels; nothing for the drawing's own size.</summary>
    public Vector2 TileSize { get => tileSize; set => Set(ref tileSize, value); }

    /// <summary>How much of a simple image has crumbled away, 0 to 1.</summary>
    public float Dissolved { get => dissolved; set => Set(ref dissolved, value); }

    /// <summary>Share of the image that glows before it goes, in the colour of <see cref="Graphic.Flash"/>.</summary>
    public float DissolveEdge { get => dissolveEdge; set => Set(ref dissolveEdge, value); }

    /// <summary>Gives the rectangle the size of the drawing.</summary>
    /// <param name="scale">Pixels for each unit of the drawing.</param>
    public void SetNativeSize(float scale = 1)
    {
        if (sprite != null) Rect.SetSize(new Vector2(sprite.Width, sprite.Height) * scale);
    }

    protected override void Fill(DrawList list, in Matrix3x2 place, Vector2 size, float alpha)
    {
        Ink ink = InkFor(alpha);
        if (fillAmount <= 0 || size.X <= 0 || size.Y <= 0 || (ink.Mul | ink.Add) == 0) return;
        var painter = new PicturePainter(list, place, sprite?.Picture.Id ?? 0, ink);
        var frame = new Box(0, 0, size.X, size.Y);
        if (type == ImageType.Sliced && sprite != null)
        {
            float scale = sliceScale > 0 ? sliceScale : size.Y / sprite.Height;
            painter.Sliced(Grown(frame, sprite, scale), sprite, scale);
            return;
        }

        Box uv = new(crop.X, 1 - crop.Top, crop.Right, 1 - crop.Y);
        if (type == ImageType.Tiled && sprite != null)
        {
            Vector2 tile = tileSize.X > 0 && tileSize.Y > 0 ? tileSize : new Vector2(sprite.Width, sprite.Height);
            uv = new Box(crop.X, crop.Y, crop.X + size.X / tile.X, crop.Y + size.Y / tile.Y);
        }
        else if (preserveAspect && sprite != null) frame = Fitted(size, sprite);

        if (dissolved > 0)
        {
            Ink edge = Ink.Of(Color.WithAlpha(Color.A * alpha), Flash, 1, Light);
            Dissolve.Add(list, sprite?.Picture.Id ?? 0, place, frame, ink, dissolved, edge, dissolveEdge);
        }
        else if (fillAmount >= 1) painter.Repeated(frame, uv);
        else if (fillFrom >= FillFrom.Clockwise) painter.Swept(frame, uv, fillAmount, fillFrom == FillFrom.Clockwise);
        else painter.Repeated(Cut(frame), Cut(uv));
    }

    /// <summary>The share of a box that is uncovered.</summary>
    private Box Cut(in Box box) => fillFrom switch
    {
        FillFrom.Left => box with { Right = box.Left + box.Width * fillAmount },
        FillFrom.Right => box with { Left = box.Right - box.Width * fillAmount },
        FillFrom.Top => box with { Bottom = box.Top + box.Height * fillAmount },
        _ => box with { Top = box.Bottom - box.Height * fillAmount },
    };

    /// <summary>The frame at its present length, but never shorter than its two ends.</summary>
    private Box Grown(in Box frame, Sprite sprite, float scale)
    {
        if (fillAmount >= 1) return frame;
        Box border = sprite.Slice ?? default;
        float width = MathF.Max(frame.Width * fillAmount, MathF.Min(frame.Width, (border.Left + border.Right) * scale));
        float height = MathF.Max(frame.Height * fillAmount, MathF.Min(frame.Height, (border.Top + border.Bottom) * scale));
        return fillFrom switch
        {
            FillFrom.Right => frame with { Left = frame.Right - width },
            FillFrom.Top => frame with { Bottom = frame.Top + height },
            FillFrom.Bottom => frame with { Top = frame.Bottom - height },
            _ => frame with { Right = frame.Left + width },
        };
    }

    private Box Fitted(Vector2 size, Sprite sprite)
    {
        float scale = MathF.Min(size.X / sprite.Width, size.Y / sprite.Height);
        Vector2 room = size - new Vector2(sprite.Width, sprite.Height) * scale;
        Vector2 pivot = Rect.Pivot;
        float left = room.X * pivot.X, top = room.Y * (1 - pivot.Y);
        return new Box(left, top, left + sprite.Width * scale, top + sprite.Height * scale);
    }
}
