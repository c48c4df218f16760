using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>Pictures in tools.</summary>
public static class ToolPictures
{
    /// <summary>Half the width of a drawing's outline: it lies outside of the shapes.</summary>
    private const float Outline = 5;

    /// <summary>Shows a drawing without its empty margin, as large as fits into a square around the image's middle.</summary>
    public static void ShowPainted(this Image image, Sprite sprite, float room)
    {
        image.Sprite = sprite;
        image.PreserveAspect = false;
        Box box = sprite.Picture is ArtPicture { Drawing: { } drawing } ? drawing.Area : default;
        Vector2 frame = new(sprite.Width, sprite.Height);
        Vector2 low = Vector2.Max(new Vector2(box.Left, box.Top) - new Vector2(Outline), Vector2.Zero), high = Vector2.Min(new Vector2(box.Right, box.Bottom) + new Vector2(Outline), frame);
        if (box.Width <= 0 || box.Height <= 0) (low, high) = (Vector2.Zero, frame);
        Vector2 size = high - low;
        image.Crop = new Area(low.X / frame.X, 1 - high.Y / frame.Y, size.X / frame.X, size.Y / frame.Y);
        Vector2 middle = image.Rect.AnchoredPosition + (new Vector2(0.5f) - image.Rect.Pivot) * image.Rect.SizeDelta;
        image.Rect.SizeDelta = size * (room / MathF.Max(size.X, size.Y));
        image.Rect.AnchoredPosition = middle - (new Vector2(0.5f) - image.Rect.Pivot) * image.Rect.SizeDelta;
    }
}
