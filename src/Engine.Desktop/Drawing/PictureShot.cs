using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Saves pictures as PNG files, without a display.</summary>
public static class PictureShot
{
    private static readonly Lock Gate = new();
    private static SoftRenderer? renderer;

    /// <param name="width">Width of the picture in pixels; its height follows from the list's shape.</param>
    public static void Save(DrawList list, string path, int width = 540)
    {
        lock (Gate)
        {
            renderer ??= new SoftRenderer();
            using SKBitmap bitmap = renderer.Draw(list, width);
            Save(bitmap, path);
        }
    }

    /// <summary>Saves pixels that are drawn already; missing folders are made.</summary>
    /// <exception cref="IOException">The picture cannot be written.</exception>
    public static void Save(SKBitmap bitmap, string path)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder) Directory.CreateDirectory(folder);
        using FileStream file = File.Create(path);
        using SKPixmap pixels = bitmap.PeekPixels();
        if (!pixels.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3))) throw new IOException($"The picture '{path}' cannot be written.");
    }
}
