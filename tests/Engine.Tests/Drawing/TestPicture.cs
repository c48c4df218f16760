/*
 * Gives the tests a picture whose content, bounds and scaling flags they choose, and which counts
 * how often it is painted.
 */
using System.Collections.Concurrent;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Tests.Drawing;

/// <summary>A picture with plain rectangles on it.</summary>
internal sealed class TestPicture : Picture, IPaintable
{
    /// <summary>Tests pass on its number alone, which holds no picture.</summary>
    private static readonly ConcurrentBag<TestPicture> Held = [];

    private readonly (SKRect Box, SKColor Color)[] shapes;

    public TestPicture(float width, float height, params (SKRect Box, SKColor Color)[] shapes) : base(width, height)
    {
        this.shapes = shapes;
        // The frame is the default; an initializer runs after the constructor and can set wider
        // bounds for paint beyond it.
        Bounds = new SKRect(0, 0, width, height);
        Held.Add(this);
    }

    public SKRect Bounds { get; init; }

    public bool ExactScale { get; init; }

    public bool FillsFrame { get; init; }

    public int TimesPainted;

    public void Paint(SKCanvas canvas)
    {
        // Counted atomically, so that no painting is lost if several threads paint the same
        // picture.
        Interlocked.Increment(ref TimesPainted);
        using var paint = new SKPaint { IsAntialias = true };
        foreach ((SKRect box, SKColor color) in shapes)
        {
            paint.Color = color;
            canvas.DrawRect(box, paint);
        }
    }
}
