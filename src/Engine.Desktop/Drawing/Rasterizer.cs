using System.Collections.Concurrent;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Pixels of a picture, trimmed to what is painted, with one texel around them.</summary>
internal sealed class Raster
{
    public required Picture Picture { get; init; }

    /// <summary>Pixels per drawing unit that were asked for.</summary>
    public required float Scale { get; init; }

    public IPaintable? Source { get; init; }

    public int Width { get; init; }

    public int Height { get; init; }

    /// <summary>Row by row from the top; null where nothing is painted. Whoever takes the raster ends them.</summary>
    public NativeBuffer<uint>? Pixels { get; init; }

    /// <summary>The part of the pixels to show, in texels from their upper left corner.</summary>
    public Box Texels { get; init; }

    /// <summary>The same area as shares of the picture's frame.</summary>
    public Box Frame { get; init; }

    /// <summary>It covers its whole frame, and nothing shows through.</summary>
    public bool Opaque { get; init; }

    /// <summary>Why it could not be painted.</summary>
    public Exception? Fault { get; init; }
}

/// <summary>Paints pictures into pixels on worker threads.</summary>
internal sealed class Rasterizer : IThreadPoolWorkItem
{
    private const int KeptScratch = 512;

    [ThreadStatic] private static SKBitmap? scratch;

    private readonly Queue<(Picture Picture, float Scale, IPaintable? Source)> asked = new();
    private readonly Lock gate = new();
    private readonly int mostWorkers = Math.Clamp(Environment.ProcessorCount - 1, 1, 8);
    private readonly SemaphoreSlim arrived = new(0);
    private int workers;

    /// <summary>What is painted and waits to be fetched.</summary>
    public ConcurrentQueue<Raster> Done { get; } = new();

    /// <param name="source">The picture's painter if it is known already.</param>
    public void Ask(Picture picture, float scale, IPaintable? source)
    {
        lock (gate)
        {
            asked.Enqueue((picture, scale, source));
            if (workers == mostWorkers) return;
            workers++;
        }
        ThreadPool.UnsafeQueueUserWorkItem(this, false);
    }

    /// <summary>Blocks until something more is painted, or for a time.</summary>
    public void WaitForNext(int milliseconds) => arrived.Wait(milliseconds);

    void IThreadPoolWorkItem.Execute()
    {
        while (true)
        {
            (Picture Picture, float Scale, IPaintable? Source) job;
            lock (gate)
                if (!asked.TryDequeue(out job))
                {
                    workers--;
                    return;
                }
            Done.Enqueue(Make(job.Picture, job.Scale, job.Source));
            if (arrived.CurrentCount == 0) arrived.Release();
        }
    }

    /// <summary>Paints a picture on the calling thread.</summary>
    /// <param name="scale">Pixels per drawing unit.</param>
    /// <param name="source">The picture's painter if it is known already.</param>
    public static Raster Make(Picture picture, float scale, IPaintable? source = null)
    {
        try
        {
            source ??= Painters.Of(picture);
            return Paint(picture, scale, source);
        }
        catch (Exception fault)
        {
            return new Raster { Picture = picture, Scale = scale, Source = source, Fault = fault };
        }
    }

    private static Raster Paint(Picture picture, float scale, IPaintable source)
    {
        // A tile gets a whole number of pixels, so that its edge is the edge of a texel.
        bool tile = source.FillsFrame;
        float sx = tile ? MathF.Max(1, MathF.Round(picture.Width * scale)) / picture.Width : scale;
        float sy = tile ? MathF.Max(1, MathF.Round(picture.Height * scale)) / picture.Height : scale;
        SKRect bounds = source.Bounds;
        int left = (int)MathF.Floor(bounds.Left * sx + .001f), top = (int)MathF.Floor(bounds.Top * sy + .001f);
        int width = (int)MathF.Ceiling(bounds.Right * sx - .001f) - left, height = (int)MathF.Ceiling(bounds.Bottom * sy - .001f) - top;
        if (bounds.IsEmpty || width <= 0 || height <= 0) return new Raster { Picture = picture, Scale = scale, Source = source };

        bool large = width > KeptScratch || height > KeptScratch;
        SKBitmap bitmap = large ? NewBitmap(width, height) : scratch ??= NewBitmap(KeptScratch, KeptScratch);
        try
        {
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.ClipRect(new SKRect(0, 0, width, height));
                canvas.Clear();
                canvas.Translate(-left, -top);
                canvas.Scale(sx, sy);
                source.Paint(canvas);
            }

            var all = new Pixels(bitmap, width, height);
            if (!all.FindPainted(out int x0, out int y0, out int x1, out int y1))
                return new Raster { Picture = picture, Scale = scale, Source = source };

            int w = x1 - x0, h = y1 - y0;
            float frameWidth = picture.Width * sx, frameHeight = picture.Height * sy;
            // Inside, the quad ends in the middle of the empty texels around the picture and so keeps its smooth rim. At the
            // edge of a tile it ends sharply, and the texels beyond repeat the edge.
            float l = tile && left + x0 == 0 ? 0 : .5f, t = tile && top + y0 == 0 ? 0 : .5f;
            float r = tile && left + x1 >= frameWidth - .01f ? 0 : .5f, b = tile && top + y1 >= frameHeight - .01f ? 0 : .5f;
            var pixels = new NativeBuffer<uint>((w + 2) * (h + 2));
            bool solid = all.Copy(x0, y0, w, h, pixels.Span, l == 0, t == 0, r == 0, b == 0);
            return new Raster
            {
                Picture = picture,
                Scale = scale,
                Source = source,
                Width = w + 2,
                Height = h + 2,
                Pixels = pixels,
                Texels = new Box(1 - l, 1 - t, 1 + w + r, 1 + h + b),
                Frame = new Box((left + x0 - l) / frameWidth, (top + y0 - t) / frameHeight, (left + x1 + r) / frameWidth, (top + y1 + b) / frameHeight),
                Opaque = solid && l + t + r + b == 0,
            };
        }
        finally
        {
            if (large) bitmap.Dispose();
        }
    }

    private static SKBitmap NewBitmap(int width, int height) => new(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));

    /// <summary>The painted corner of a bitmap.</summary>
    private readonly unsafe ref struct Pixels(SKBitmap bitmap, int width, int height)
    {
        private readonly uint* first = (uint*)bitmap.GetPixels();
        private readonly int stride = bitmap.RowBytes / 4;

        private ReadOnlySpan<uint> Row(int y) => new(first + y * stride, width);

        /// <summary>The smallest rectangle that holds all that is not transparent.</summary>
        public bool FindPainted(out int x0, out int y0, out int x1, out int y1)
        {
            x0 = width;
            x1 = y0 = y1 = 0;
            for (int y = 0; y < height; y++)
            {
                ReadOnlySpan<uint> row = Row(y);
                int from = row.IndexOfAnyExcept(0u);
                if (from < 0) continue;
                if (x1 == 0) y0 = y;
                y1 = y + 1;
                x0 = Math.Min(x0, from);
                x1 = Math.Max(x1, row.LastIndexOfAnyExcept(0u) + 1);
            }
            return x1 > 0;
        }

        /// <summary>Copies a rectangle with a texel around it: transparent, or the nearest one where an edge is to be repeated.</summary>
        /// <returns>Whether all of it is opaque.</returns>
        public bool Copy(int x0, int y0, int w, int h, Span<uint> target, bool left, bool top, bool right, bool bottom)
        {
            int line = w + 2;
            bool solid = true;
            for (int y = 0; y < h; y++)
            {
                Span<uint> to = target.Slice((y + 1) * line, line);
                ReadOnlySpan<uint> from = Row(y0 + y).Slice(x0, w);
                from.CopyTo(to[1..]);
                to[0] = left ? from[0] : 0;
                to[^1] = right ? from[^1] : 0;
                if (solid) solid = !from.ContainsAnyInRange(0u, 0xFEFFFFFFu);
            }
            Border(target[..line], target.Slice(line, line), top);
            Border(target.Slice((h + 1) * line, line), target.Slice(h * line, line), bottom);
            return solid;
        }

        private static void Border(Span<uint> border, ReadOnlySpan<uint> neighbour, bool repeat)
        {
            if (repeat) neighbour.CopyTo(border);
            else border.Clear();
        }
    }
}
