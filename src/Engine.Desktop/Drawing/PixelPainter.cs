/*
 * Copies the picture's pixels into a temporary image at each paint and stretches it over bounds of
 * one unit per pixel.
 */
using System.Runtime.InteropServices;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Paints pictures that are made of pixels.</summary>
internal sealed class PixelPainter(PixelPicture picture) : IPaintable
{
    public SKRect Bounds { get; } = new(0, 0, picture.Width, picture.Height);

    /// <summary>
    /// Makes the rasterizer round to whole pixels: 10 units at scale 1.26 become 13, not 12.6.
    /// </summary>
    public bool FillsFrame => true;

    public void Paint(SKCanvas canvas)
    {
        ReadOnlyMemory<uint> pixels = picture.Pixels;
        if (pixels.IsEmpty) return;
        // Red is each value's lowest byte on little-endian machines; colours must already be
        // multiplied by alpha.
        var info = new SKImageInfo((int)picture.Width, (int)picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKImage image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.Span));
        canvas.DrawImage(image, Bounds, new SKSamplingOptions(SKFilterMode.Linear));
    }
}
