using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Tests.Drawing;

/// <summary>A picture with plain rectangles on it.</summary>
internal sealed class TestPicture(float width, float height, params (SKRect Box, SKColor Color)[] shapes) : Picture(width, height), IPaintable
{
    public SKRect Bounds { get; init; } = new(0, 0, width, height);

    public bool ExactScale { get; init; }

    public bool FillsFrame { get; init; }

    public int TimesPainted;

    public void Paint(SKCanvas canvas)
    {
        Interlocked.Increment(ref TimesPainted);
        using var paint = new SKPaint { IsAntialias = true };
        foreach ((SKRect box, SKColor color) in shapes)
        {
            paint.Color = color;
            canvas.DrawRect(box, paint);
        }
    }
}
