using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Some rows of a picture in memory, into which one thread draws a mesh with the same formula as the shader.</summary>
/// <param name="pixels">The picture's upper left corner.</param>
/// <param name="stride">Pixels from one row to the next.</param>
/// <param name="width">Pixels of a row.</param>
/// <param name="top">The first row of this band.</param>
/// <param name="bottom">The first row after it.</param>
/// <param name="scale">Pixels per virtual pixel.</param>
/// <param name="origin">The virtual place of the picture's upper left corner.</param>
internal readonly unsafe struct PixelBand(uint* pixels, int stride, int width, int top, int bottom, float scale, Vector2 origin)
{
    /// <summary>Where textures and pixels are that alike in size, the fraction of a texel is the same for all pixels of a block.</summary>
    private const int Alike = 655, Block = 8;

    /// <summary>Below this many 256ths of a texel a pixel shows just one.</summary>
    private const int Sharp = 4;

    /// <summary>Has the runtime compile what every frame needs, which takes it longer than the first frame's drawing.</summary>
    public static void Warm()
    {
        uint* target = stackalloc uint[2 * Block], texels = stackalloc uint[4 * Block];
        var source = new Source(texels, 2 * Block, 2);
        var ink = new Blend(~0u, 0);
        ink.Fill(target, 1, 1);
        ink.Draw(target, 1, source, 0, 0, 0, 0);
        ink.DrawAlike(target, 1, source, 0, 0, 65536);
    }

    public void Fill(uint color)
    {
        for (int y = top; y < bottom; y++) new Span<uint>(pixels + y * stride, width).Fill(color);
    }

    public void Draw(QuadMesh mesh, MemoryTextures textures)
    {
        ReadOnlySpan<Vertex> vertices = mesh.Vertices;
        ReadOnlySpan<MeshRun> runs = mesh.Runs;
        float above = top / scale + origin.Y, below = bottom / scale + origin.Y;
        for (int run = 0; run < runs.Length; run++)
        {
            int end = mesh.EndOfRun(run);
            MemoryTextures.Texture texture = textures[runs[run].Texture];
            fixed (uint* texels = texture.Pixels.Span)
            {
                var source = new Source(texels, texture.Width, texture.Height);
                for (int quad = runs[run].FirstQuad; quad < end; quad++)
                {
                    ReadOnlySpan<Vertex> c = vertices.Slice(quad * 4, 4);
                    float y0 = c[0].Position.Y, y1 = c[1].Position.Y, y2 = c[2].Position.Y, y3 = c[3].Position.Y;
                    if (MathF.Max(MathF.Max(y0, y1), MathF.Max(y2, y3)) <= above || MathF.Min(MathF.Min(y0, y1), MathF.Min(y2, y3)) >= below) continue;
                    if (IsUpright(c)) Rectangle(source, c[0], c[2]);
                    else
                    {
                        Triangle(source, c[0], c[1], c[2]);
                        Triangle(source, c[0], c[2], c[3]);
                    }
                }
            }
        }
    }

    /// <summary>Whether a quad and its part of the texture are rectangles. What was cut at a clip may begin with another corner.</summary>
    private static bool IsUpright(ReadOnlySpan<Vertex> c)
    {
        Vector4 a = Both(c[0]), b = Both(c[1]), d = Both(c[2]), e = Both(c[3]);
        return a.Y == b.Y && a.W == b.W ? b.X == d.X && b.Z == d.Z && d.Y == e.Y && d.W == e.W && e.X == a.X && e.Z == a.Z
            : a.X == b.X && a.Z == b.Z && b.Y == d.Y && b.W == d.W && d.X == e.X && d.Z == e.Z && e.Y == a.Y && e.W == a.W;

        static Vector4 Both(in Vertex corner) => new(corner.Position, corner.Uv.X, corner.Uv.Y);
    }

    /// <param name="va">A corner.</param>
    /// <param name="vc">The one across.</param>
    private void Rectangle(in Source source, in Vertex va, in Vertex vc)
    {
        Vector2 a = (va.Position - origin) * scale, c = (vc.Position - origin) * scale, low = Vector2.Min(a, c), high = Vector2.Max(a, c), size = c - a;
        int x0 = First(MathF.Max(low.X, 0)), x1 = First(MathF.Min(high.X, width)), y0 = First(MathF.Max(low.Y, top)), y1 = First(MathF.Min(high.Y, bottom));
        if (x0 >= x1 || y0 >= y1) return;
        var ink = new Blend(va.Mul, va.Add);
        if (va.Uv == vc.Uv)
        {
            uint color = ink.Of(source.Nearest(va.Uv));
            for (int y = y0; y < y1; y++) ink.Fill(pixels + y * stride + x0, x1 - x0, color);
            return;
        }
        Vector2 texels = source.Size, step = (vc.Uv - va.Uv) * texels / size;
        Vector2 uv = va.Uv * texels - new Vector2(.5f) + step * (new Vector2(x0 + .5f, y0 + .5f) - a);
        long u = Fixed(uv.X), du = Fixed(step.X);
        for (int y = y0; y < y1; y++, uv.Y += step.Y)
        {
            uint* row = pixels + y * stride + x0;
            long v = Fixed(uv.Y);
            if (Math.Abs(du - 65536) <= Alike) ink.DrawAlike(row, x1 - x0, source, u, v, du);
            else ink.Draw(row, x1 - x0, source, u, v, du, 0);
        }
    }

    private void Triangle(in Source source, in Vertex va, in Vertex vb, in Vertex vc)
    {
        Vector2 a = (va.Position - origin) * scale, b = (vb.Position - origin) * scale, c = (vc.Position - origin) * scale;
        float low = MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), high = MathF.Max(a.Y, MathF.Max(b.Y, c.Y));
        int from = Math.Max(top, First(low)), to = Math.Min(bottom, First(high));
        float area2 = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (from >= to || area2 == 0) return;

        // The texture's place is a linear function of the pixel's.
        Vector2 size = source.Size, ub = (vb.Uv - va.Uv) * size, uc = (vc.Uv - va.Uv) * size;
        Vector2 perX = (ub * (c.Y - a.Y) - uc * (b.Y - a.Y)) / area2, perY = (uc * (b.X - a.X) - ub * (c.X - a.X)) / area2;
        Vector2 start = va.Uv * size - new Vector2(.5f);
        long du = Fixed(perX.X), dv = Fixed(perX.Y);
        var ink = new Blend(va.Mul, va.Add);
        for (int y = from; y < to; y++)
        {
            float middle = y + .5f, left = float.PositiveInfinity, right = float.NegativeInfinity;
            Cross(a, b, middle, ref left, ref right);
            Cross(b, c, middle, ref left, ref right);
            Cross(c, a, middle, ref left, ref right);
            int x0 = First(MathF.Max(left, 0)), x1 = First(MathF.Min(right, width));
            if (x0 >= x1) continue;
            Vector2 uv = start + perX * (x0 + .5f - a.X) + perY * (middle - a.Y);
            ink.Draw(pixels + y * stride + x0, x1 - x0, source, Fixed(uv.X), Fixed(uv.Y), du, dv);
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

    /// <summary>The first pixel whose middle lies beyond an edge.</summary>
    private static int First(float edge) => (int)MathF.Ceiling(edge - .5f);

    /// <summary>With 16 bits of fraction: exact enough over the width of a screen.</summary>
    private static long Fixed(float value) => (long)(value * 65536.0);

    /// <summary>A texture; what lies beyond its edge looks like the edge.</summary>
    private readonly struct Source(uint* texels, int width, int height)
    {
        public readonly uint* Texels = texels;
        public readonly int Width = width, Height = height;

        public Vector2 Size => new(Width, Height);

        public uint Nearest(Vector2 uv) => Texels[Math.Clamp((int)(uv.Y * Height), 0, Height - 1) * Width + Math.Clamp((int)(uv.X * Width), 0, Width - 1)];
    }

    /// <summary>The shader's formula: colour x mul + alpha x add, laid over what is there.</summary>
    private readonly struct Blend(uint mul, uint add)
    {
        private readonly Vector256<ushort> mul = Wide(Turn(mul)), add = Wide(Turn(add));
        private readonly bool plain = mul == ~0u && add == 0;

        /// <summary>What becomes of a colour before it is laid over others.</summary>
        public uint Of(uint color) => Narrow(Ink(Wide(color)))[0];

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void Fill(uint* target, int count, uint color)
        {
            if (color >> 24 == 255) new Span<uint>(target, count).Fill(color);
            if (color == 0 || color >> 24 == 255) return;
            Vector256<ushort> wide = Wide(color), rest = Vector256.Create((ushort)255) - Alpha(wide);
            int i = 0;
            for (; i <= count - 4; i += 4) Narrow(Vector256.Min(wide + Share(Widen(Vector128.Load(target + i)) * rest), Vector256.Create((ushort)255))).Store(target + i);
            for (; i < count; i++) target[i] = Narrow(Vector256.Min(wide + Share(Wide(target[i]) * rest), Vector256.Create((ushort)255)))[0];
        }

        /// <summary>Draws a row whose pixels are as large as the texels and stand in line with them.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void DrawAlike(uint* target, int count, in Source source, long u, long v, long du)
        {
            Place(v, source.Height, out int y, out int lower);
            uint* row = source.Texels + y * source.Width;
            int i = 0;
            for (; i <= count - Block; i += Block)
            {
                long at = u + i * du;
                // Its own fraction of a texel for each block, since sizes may differ a little.
                Place(at + (Block - 1) * (du - 65536) / 2, int.MaxValue, out int x, out int right);
                if (at < -(Sharp << 8) || x + Block >= source.Width)
                {
                    Draw(target + i, Block, source, at, v, du, 0);
                    continue;
                }
                uint* from = row + x;
                Vector256<uint> a = Vector256.Load(from), b = right == 0 ? a : Vector256.Load(from + 1), both = a | b;
                Vector256<uint> c = default, d = default;
                if (lower != 0)
                {
                    c = Vector256.Load(from + source.Width);
                    d = right == 0 ? c : Vector256.Load(from + source.Width + 1);
                    both |= c | d;
                }
                if (both == default) continue;
                if ((right | lower) == 0 && plain && Vector256.GreaterThanOrEqualAll(a, Vector256.Create(0xFF000000u)))
                {
                    a.Store(target + i);
                    continue;
                }
                Vector256<ushort> first = Widen(a.GetLower()), second = Widen(a.GetUpper());
                if (right != 0)
                {
                    first = Mix(first, Widen(b.GetLower()), right);
                    second = Mix(second, Widen(b.GetUpper()), right);
                }
                if (lower != 0)
                {
                    Vector256<ushort> third = Widen(c.GetLower()), fourth = Widen(c.GetUpper());
                    if (right != 0)
                    {
                        third = Mix(third, Widen(d.GetLower()), right);
                        fourth = Mix(fourth, Widen(d.GetUpper()), right);
                    }
                    first = Mix(first, third, lower);
                    second = Mix(second, fourth, lower);
                }
                Over(first, target + i);
                Over(second, target + i + 4);
            }
            if (i < count) Draw(target + i, count - i, source, u + i * du, v, du, 0);
        }

        /// <summary>Draws a row of a picture that is turned or has another size, two pixels at a time.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void Draw(uint* target, int count, in Source source, long u, long v, long du, long dv)
        {
            long mostU = (source.Width - 1 << 16) - 1, mostV = (source.Height - 1 << 16) - 1;
            for (int i = 0; i < count; i += 2, u += 2 * du, v += 2 * dv)
            {
                long u0 = Math.Clamp(u, 0, mostU), v0 = Math.Clamp(v, 0, mostV), u1 = Math.Clamp(u + du, 0, mostU), v1 = Math.Clamp(v + dv, 0, mostV);
                uint* from0 = source.Texels + (int)(v0 >> 16) * source.Width + (int)(u0 >> 16), from1 = source.Texels + (int)(v1 >> 16) * source.Width + (int)(u1 >> 16);
                // Two neighbours at once.
                ulong upper0 = *(ulong*)from0, upper1 = *(ulong*)from1, lower0 = *(ulong*)(from0 + source.Width), lower1 = *(ulong*)(from1 + source.Width);
                if ((upper0 | upper1 | lower0 | lower1) == 0) continue;
                Vector256<ushort> down = Vector256.Create(Vector128.Create((ushort)(v0 >> 8 & 255)), Vector128.Create((ushort)(v1 >> 8 & 255)));
                Vector256<ushort> right = Vector256.Create(Vector128.Create((ushort)(u0 >> 8 & 255)), Vector128.Create((ushort)(u1 >> 8 & 255)));
                Vector256<ushort> pairs = Mix(Widen(Vector128.Create(upper0, upper1).AsUInt32()), Widen(Vector128.Create(lower0, lower1).AsUInt32()), down);
                // The left neighbour counts for what the right one leaves.
                pairs *= Vector256.Create((ulong)0x0100010001000100, 0, 0x0100010001000100, 0).AsUInt16() + (right ^ Left) - Left;
                Vector256<ushort> color = pairs + Vector256.Shuffle(pairs.AsUInt64(), Vector256.Create(1ul, 0, 3, 2)).AsUInt16() + Vector256.Create((ushort)127) >>> 8;

                if (!plain) color = Ink(color);
                uint second = i + 1 < count ? target[i + 1] : 0;
                Vector256<ushort> below = Widen(Vector128.Create(target[i], 0u, second, 0u));
                Vector128<uint> sum = Narrow(Lay(color, below));
                target[i] = sum[0];
                if (i + 1 < count) target[i + 1] = sum[2];
            }
        }

        /// <summary>All bits where the left neighbour's share stands.</summary>
        private static Vector256<ushort> Left => Vector256.Create(~0ul, 0, ~0ul, 0).AsUInt16();

        /// <summary>The texel at a place and the share of the next one in 256ths, none where it could hardly be seen.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static void Place(long at, int texels, out int texel, out int next)
        {
            at += Sharp << 8;
            texel = (int)(at >> 16);
            next = (int)(at >> 8 & 255);
            next = next < 2 * Sharp ? 0 : next - Sharp;
            if (texel >= 0 && texel < texels - 1) return;
            texel = Math.Clamp(texel, 0, texels - 1);
            next = 0;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private void Over(Vector256<ushort> color, uint* target)
        {
            if (!plain) color = Ink(color);
            Narrow(Lay(color, Widen(Vector128.Load(target)))).Store(target);
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private Vector256<ushort> Ink(Vector256<ushort> color) =>
            Vector256.Min(Share(color * mul) + Share(Alpha(color) * add), Vector256.Create((ushort)255));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector256<ushort> Lay(Vector256<ushort> color, Vector256<ushort> below) =>
            Vector256.Min(color + Share(below * (Vector256.Create((ushort)255) - Alpha(color))), Vector256.Create((ushort)255));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector256<ushort> Alpha(Vector256<ushort> colors) =>
            Vector256.Shuffle(colors, Vector256.Create((ushort)3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector256<ushort> Mix(Vector256<ushort> a, Vector256<ushort> b, int share) => Mix(a, b, Vector256.Create((ushort)share));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector256<ushort> Mix(Vector256<ushort> a, Vector256<ushort> b, Vector256<ushort> share) =>
            a * (Vector256.Create((ushort)256) - share) + b * share + Vector256.Create((ushort)127) >>> 8;

        /// <summary>Divides products of two bytes by 255, rounded.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector256<ushort> Share(Vector256<ushort> product)
        {
            product += Vector256.Create((ushort)128);
            return product + (product >>> 8) >>> 8;
        }

        /// <summary>A vertex's colour, which has red first, as textures have it.</summary>
        private static uint Turn(uint color) => color & 0xFF00FF00 | color >> 16 & 0xFF | (color & 0xFF) << 16;

        /// <summary>Four times the same colour.</summary>
        private static Vector256<ushort> Wide(uint color) => Widen(Vector128.Create(color));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector256<ushort> Widen(Vector128<uint> colors) => Vector256.Create(Vector128.WidenLower(colors.AsByte()), Vector128.WidenUpper(colors.AsByte()));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector128<uint> Narrow(Vector256<ushort> colors) => Vector128.Narrow(colors.GetLower(), colors.GetUpper()).AsUInt32();
    }
}
