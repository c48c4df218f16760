using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Draws a frame's quads into a bitmap of its own. For tests, and for pictures where there is no display. Main thread only.</summary>
public sealed class SoftRenderer : IDisposable
{
    private readonly SoftBatch batch = new();
    private readonly PictureAtlas atlas;
    private readonly QuadMesh mesh;

    public SoftRenderer()
    {
        atlas = new PictureAtlas(batch.Textures) { Fault = fault => throw fault };
        mesh = new QuadMesh(atlas);
    }

    /// <summary>Draws everything in its final sharpness, on black.</summary>
    /// <param name="width">Width of the bitmap; its height follows from the list's shape.</param>
    /// <exception cref="FormatException">A drawing cannot be painted.</exception>
    public unsafe SKBitmap Draw(DrawList list, int width)
    {
        float scale = width / list.Bounds.Width;
        int height = (int)MathF.Round(list.Bounds.Height * scale);
        mesh.BuildComplete(list, scale);
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        batch.Draw(mesh, list.Bounds, (uint*)bitmap.GetPixels(), width, width, height, 0xFF000000);
        return bitmap;
    }

    public void Dispose()
    {
        atlas.Dispose();
        batch.Dispose();
    }
}
