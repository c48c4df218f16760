using HammerHatch.Engine.Drawing;

namespace HammerHatch.DevTools;

/// <summary>The sign of the eyedropper, made of discs and thick lines: the drop is at the lower left, where the pixel is taken from.</summary>
internal static class EyedropperPicture
{
    private const int Side = 64;

    private static readonly Rgba Dark = new(0.03f, 0.04f, 0.05f, 0.95f), Glass = new(0.93f, 0.96f, 1), Drop = new(0.25f, 0.72f, 0.95f);

    /// <summary>The point of the sign that marks a pixel, as shares of its sides.</summary>
    public static readonly Vector2 Pivot = new(0.18f);

    public static PixelPicture Make()
    {
        var pixels = new Rgba[Side, Side];
        Array.Clear(pixels);
        Line(new(17, 47), new(48, 16), 8, Dark);
        Line(new(17, 47), new(48, 16), 5, Glass);
        Disc(new(16, 48), 9, Dark);
        Disc(new(16, 48), 6, Drop);
        Line(new(44, 19), new(56, 7), 5, Dark);
        Line(new(44, 19), new(56, 7), 3, Glass);
        Disc(new(56, 7), 3, Dark);
        var picture = new PixelPicture(Side, Side);
        // The places above count from the upper left corner.
        picture.Draw((x, y) => pixels[x, Side - 1 - y]);
        return picture;

        void Line(Vector2 from, Vector2 to, int radius, Rgba color)
        {
            int steps = (int)MathF.Ceiling(2 * Vector2.Distance(from, to));
            for (int i = 0; i <= steps; i++) Disc(Vector2.Lerp(from, to, (float)i / steps), radius, color);
        }

        void Disc(Vector2 middle, int radius, Rgba color)
        {
            int left = (int)MathF.Round(middle.X), top = (int)MathF.Round(middle.Y);
            for (int y = -radius; y <= radius; y++)
                for (int x = -radius; x <= radius; x++)
                    if (x * x + y * y <= radius * radius && left + x is >= 0 and < Side && top + y is >= 0 and < Side) pixels[left + x, top + y] = color;
        }
    }
}
