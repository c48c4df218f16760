using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>
/// Draws a frame's quads into a bitmap without window and graphics card, with the same formula as the shader. For tests,
/// and for pictures where there is no display. Main thread only.
/// </summary>
public sealed class SoftRenderer : IDisposable
{
    private const int RowsPerBand = 32;

    private readonly MemoryTextures textures = new();
    private readonly PictureAtlas atlas;
    private readonly QuadMesh mesh;

    public SoftRenderer()
    {
        atlas = new PictureAtlas(textures) { Fault = fault => throw fault };
        mesh = new QuadMesh(atlas);
    }

    /// <summary>Draws everything in its final sharpness, on black.</summary>
    /// <param name="width">Width of the bitmap; its height follows from the list's shape.</param>
    /// <exception cref="FormatException">A drawing cannot be painted.</exception>
    public SKBitmap Draw(DrawList list, int width)
    {
        float scale = width / list.Bounds.Width;
        int height = (int)MathF.Round(list.Bounds.Height * scale);
        mesh.BuildComplete(list, scale);

        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Black);
        nint pixels = bitmap.GetPixels();
        Parallel.For(0, (height + RowsPerBand - 1) / RowsPerBand, band =>
            new Band(pixels, width, band * RowsPerBand, Math.Min(height, (band + 1) * RowsPerBand), scale, list.Bounds).Draw(mesh, textures));
        return bitmap;
    }

    public void Dispose() => atlas.Dispose();

    /// <summary>A few rows of the bitmap, which one thread fills.</summary>
    private readonly unsafe struct Band(nint pixels, int width, int top, int bottom, float scale, Box area)
    {
        public void Draw(QuadMesh mesh, MemoryTextures textures)
        {
            ReadOnlySpan<Vertex> vertices = mesh.Vertices;
            ReadOnlySpan<MeshRun> runs = mesh.Runs;
            for (int run = 0; run < runs.Length; run++)
            {
                int end = mesh.EndOfRun(run);
                MemoryTextures.Texture texture = textures[runs[run].Texture];
                fixed (uint* texels = texture.Pixels)
                {
                    var source = new Source(texels, texture.Width, texture.Height);
                    for (int quad = runs[run].FirstQuad; quad < end; quad++)
                    {
                        ReadOnlySpan<Vertex> c = vertices.Slice(quad * 4, 4);
                        Triangle(source, c[0], c[1], c[2]);
                        Triangle(source, c[0], c[2], c[3]);
                    }
                }
            }
        }

        private void Triangle(in Source source, in Vertex va, in Vertex vb, in Vertex vc)
        {
            Vector2 origin = new(area.Left, area.Top), a = (va.Position - origin) * scale, b = (vb.Position - origin) * scale, c = (vc.Position - origin) * scale;
            float low = MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), high = MathF.Max(a.Y, MathF.Max(b.Y, c.Y));
            int from = Math.Max(top, (int)MathF.Ceiling(low - .5f)), to = Math.Min(bottom, (int)MathF.Ceiling(high - .5f));
            float area2 = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            if (from >= to || area2 == 0) return;

            // The texture's place is a linear function of the pixel's.
            var size = new Vector2(source.Width, source.Height);
            Vector2 ub = (vb.Uv - va.Uv) * size, uc = (vc.Uv - va.Uv) * size;
            Vector2 perX = (ub * (c.Y - a.Y) - uc * (b.Y - a.Y)) / area2, perY = (uc * (b.X - a.X) - ub * (c.X - a.X)) / area2;
            Vector2 start = va.Uv * size - new Vector2(.5f);
            var ink = new Blend(va.Mul, va.Add);
            for (int y = from; y < to; y++)
            {
                float middle = y + .5f, left = float.PositiveInfinity, right = float.NegativeInfinity;
                Cross(a, b, middle, ref left, ref right);
                Cross(b, c, middle, ref left, ref right);
                Cross(c, a, middle, ref left, ref right);
                int x0 = (int)MathF.Ceiling(MathF.Max(left, 0) - .5f), x1 = (int)MathF.Ceiling(MathF.Min(right, width) - .5f);
                if (x0 >= x1) continue;
                Vector2 uv = start + perX * (x0 + .5f - a.X) + perY * (middle - a.Y);
                Row((uint*)pixels + y * width + x0, x1 - x0, source, uv, perX, ink);
            }
        }

        /// <summary>Where an edge crosses a row. Both triangles of a quad compute their common edge alike, so no pixel is drawn twice.</summary>
        private static void Cross(Vector2 p, Vector2 q, float y, ref float left, ref float right)
        {
            if (p.Y > q.Y || p.Y == q.Y && p.X > q.X) (p, q) = (q, p);
            if (y < p.Y || y >= q.Y) return;
            float x = p.X + (q.X - p.X) * ((y - p.Y) / (q.Y - p.Y));
            left = MathF.Min(left, x);
            right = MathF.Max(right, x);
        }

        private static void Row(uint* target, int count, in Source source, Vector2 uv, Vector2 step, in Blend ink)
        {
            // 16 bits of fraction; exact enough over the width of a screen.
            long u = (long)(uv.X * 65536.0), v = (long)(uv.Y * 65536.0), du = (long)(step.X * 65536.0), dv = (long)(step.Y * 65536.0);
            for (int i = 0; i < count; i++, u += du, v += dv)
            {
                Vector128<ushort> color = source.At(u, v);
                target[i] = ink.Over(color, target[i]);
            }
        }
    }

    /// <summary>A texture, read with smooth interpolation and held at its edge.</summary>
    private readonly unsafe struct Source(uint* texels, int width, int height)
    {
        public int Width => width;

        public int Height => height;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector128<ushort> At(long u, long v)
        {
            int x = (int)(u >> 16), y = (int)(v >> 16);
            var fx = Vector128.Create((ushort)(u >> 8 & 255));
            var fy = Vector128.Create((ushort)(v >> 8 & 255));
            int x0 = Math.Clamp(x, 0, width - 1), x1 = Math.Clamp(x + 1, 0, width - 1);
            uint* upper = texels + Math.Clamp(y, 0, height - 1) * width, lower = texels + Math.Clamp(y + 1, 0, height - 1) * width;
            if ((upper[x0] | upper[x1] | lower[x0] | lower[x1]) == 0) return default;
            return Mix(Mix(Wide(upper[x0]), Wide(upper[x1]), fx), Mix(Wide(lower[x0]), Wide(lower[x1]), fx), fy);
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector128<ushort> Mix(Vector128<ushort> a, Vector128<ushort> b, Vector128<ushort> share) =>
            (a * (Vector128.Create((ushort)256) - share) + b * share + Vector128.Create((ushort)127)) >>> 8;
    }

    /// <summary>The shader's formula: colour x mul + alpha x add, laid over what is there.</summary>
    private readonly struct Blend(uint mul, uint add)
    {
        private readonly Vector128<ushort> mul = Wide(mul), add = Wide(add);
        private readonly bool plain = mul == ~0u && add == 0;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public uint Over(Vector128<ushort> color, uint below)
        {
            if (!plain) color = Vector128.Min(Share(color * mul) + Share(Vector128.Create(color[3]) * add), Vector128.Create((ushort)255));
            Vector128<ushort> rest = Vector128.Create((ushort)(255 - color[3]));
            Vector128<ushort> sum = Vector128.Min(color + Share(Wide(below) * rest), Vector128.Create((ushort)255));
            return Vector128.Narrow(sum, sum).AsUInt32()[0];
        }

        /// <summary>Divides products of two bytes by 255, rounded.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector128<ushort> Share(Vector128<ushort> product)
        {
            product += Vector128.Create((ushort)128);
            return (product + (product >>> 8)) >>> 8;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Wide(uint color) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(color).AsByte());
}
