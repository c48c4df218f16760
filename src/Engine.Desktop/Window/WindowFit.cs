using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>Where the virtual screen stands in a window: as large as fits, in the middle, with bars at the sides or top.</summary>
internal readonly record struct WindowFit(int X, int Y, int Width, int Height)
{
    /// <summary>Window pixels per virtual pixel.</summary>
    public float Scale => (float)Width / Screen.Width;

    public static WindowFit In(int width, int height)
    {
        float scale = MathF.Min((float)width / Screen.Width, (float)height / Screen.Height);
        int w = Math.Max(1, (int)MathF.Round(Screen.Width * scale)), h = Math.Max(1, (int)MathF.Round(Screen.Height * scale));
        return new WindowFit((width - w) / 2, (height - h) / 2, w, h);
    }

    /// <summary>A size for a new window: the largest of some that suit the drawings and leave room for title bar and panels.</summary>
    public static (int Width, int Height) ForDisplay(int width, int height)
    {
        foreach (float scale in (ReadOnlySpan<float>)[1, .75f, 2 / 3f, .5f, .4375f, .375f])
            if (Screen.Width * scale <= width * .95f && Screen.Height * scale <= height * .92f)
                return ((int)(Screen.Width * scale), (int)(Screen.Height * scale));
        float rest = Math.Clamp(MathF.Min(width * .95f / Screen.Width, height * .92f / Screen.Height), .25f, 1 / 3f);
        return ((int)(Screen.Width * rest), (int)(Screen.Height * rest));
    }

    /// <summary>A window position (y down) in the interface's virtual pixels (y up).</summary>
    public Vector2 ToScreen(Vector2 window) =>
        new((window.X - X) * Screen.Width / Width, Screen.Height - (window.Y - Y) * Screen.Height / Height);

    /// <summary>A place in the interface's virtual pixels (y up) as one in the window (y down).</summary>
    public Vector2 ToWindow(Vector2 screen) =>
        new(X + screen.X * Width / Screen.Width, Y + (Screen.Height - screen.Y) * Height / Screen.Height);

    /// <inheritdoc cref="ToWindow(Vector2)"/>
    /// <returns>The place from its upper left corner on.</returns>
    public Area ToWindow(Area screen)
    {
        Vector2 corner = ToWindow(new Vector2(screen.X, screen.Top));
        return new Area(corner.X, corner.Y, screen.Width * Scale, screen.Height * Scale);
    }
}
