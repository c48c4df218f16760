using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Brings back what was drawn since the last frame was shown.</summary>
internal static unsafe class GpuPixels
{
    /// <param name="left">Place in the window, from its lower left corner.</param>
    public static SKBitmap Read(OpenGl gl, int left, int bottom, int width, int height)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var turned = new SKBitmap(info);
        gl.ReadPixels(left, bottom, width, height, OpenGl.Rgba, OpenGl.UnsignedByte, (void*)turned.GetPixels());
        // The card begins with the lowest row.
        var picture = new SKBitmap(info);
        ReadOnlySpan<byte> from = turned.GetPixelSpan();
        Span<byte> to = picture.GetPixelSpan();
        int row = turned.RowBytes;
        for (int y = 0; y < height; y++) from.Slice(y * row, row).CopyTo(to[((height - 1 - y) * row)..]);
        return picture;
    }
}
