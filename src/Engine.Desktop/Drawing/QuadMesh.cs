using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>A corner as the shader reads it: 24 bytes.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Vertex
{
    public Vector2 Position, Uv;

    /// <summary>Colour = texture x Mul + texture alpha x Add, all premultiplied.</summary>
    public uint Mul, Add;
}

/// <summary>Quads from one texture, drawn by one call.</summary>
internal readonly record struct MeshRun(int Texture, int FirstQuad);

/// <summary>
/// A frame's quads as corners in textures: trimmed to what is painted, cut off at their clip rectangles, and grouped where
/// neighbours share a texture. Refilled each frame; allocates nothing once it has grown.
/// </summary>
internal sealed class QuadMesh(PictureAtlas atlas)
{
    private Vertex[] vertices = GC.AllocateUninitializedArray<Vertex>(4 * 4096, pinned: true);
    private MeshRun[] runs = new MeshRun[64];
    private int runCount;
    private int texture;
    private float white;

    public int QuadCount { get; private set; }

    /// <summary>Four corners a quad, around it.</summary>
    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, QuadCount * 4);

    public ReadOnlySpan<MeshRun> Runs => runs.AsSpan(0, runCount);

    /// <summary>The first quad after a run.</summary>
    public int EndOfRun(int run) => run + 1 < runCount ? runs[run + 1].FirstQuad : QuadCount;

    /// <param name="scale">Window pixels per virtual pixel.</param>
    public void Build(DrawList list, float scale)
    {
        QuadCount = runCount = texture = 0;
        white = 0;
        ReadOnlySpan<Quad> quads = list.Quads;
        for (int i = FirstVisible(list); i < quads.Length; i++)
        {
            ref readonly Quad quad = ref quads[i];
            if ((quad.Mul | quad.Add) == 0) continue;
            Box clip = list.Clips[quad.Clip];
            if (quad.Picture == 0) AddWhite(quad, clip);
            else AddPicture(quad, clip, scale);
        }
    }

    /// <summary>As <see cref="Build"/>, but waits until every picture is there in its final size.</summary>
    public void BuildComplete(DrawList list, float scale)
    {
        // What is asked for may show that something else is needed: a tile that hides nothing, a size that only now is known.
        for (int round = 0; round < 4; round++)
        {
            Build(list, scale);
            atlas.EndFrame(still: true);
            if (atlas.IsComplete) return;
            atlas.Complete();
        }
        Build(list, scale);
        atlas.EndFrame();
    }

    /// <summary>The last quad that hides everything before it, else the first: a full page saves drawing the world behind it.</summary>
    private int FirstVisible(DrawList list)
    {
        ReadOnlySpan<Quad> quads = list.Quads;
        Box all = list.Bounds;
        for (int i = quads.Length - 1; i > 0; i--)
        {
            ref readonly Quad q = ref quads[i];
            if (q.Mul >> 24 != 255 || q.A.X > all.Left || q.A.Y > all.Top || q.C.X < all.Right || q.C.Y < all.Bottom) continue;
            if (q.A.Y != q.B.Y || q.B.X != q.C.X || q.C.Y != q.D.Y || q.D.X != q.A.X || list.Clips[q.Clip] != all) continue;
            if (q.Picture == 0 || atlas.Peek(q.Picture).Opaque) return i;
        }
        return 0;
    }

    private void AddWhite(in Quad quad, in Box clip)
    {
        if (IsOutside(quad, clip, 0)) return;
        if (white == 0) UseTexture(atlas.FirstPage);
        var texel = new Vector2(white);
        Span<Vertex> corners = Next();
        corners[0].Position = quad.A;
        corners[1].Position = quad.B;
        corners[2].Position = quad.C;
        corners[3].Position = quad.D;
        foreach (ref Vertex corner in corners) corner.Uv = texel;
        Finish(corners, quad, clip);
    }

    private void AddPicture(in Quad quad, in Box clip, float scale)
    {
        Vector2 across = quad.B - quad.A, down = quad.D - quad.A;
        // A glow and an outline reach beyond the frame.
        if (IsOutside(quad, clip, (across.Length() + down.Length()) * .1f)) return;
        float du = quad.U1 - quad.U0, dv = quad.V1 - quad.V0;
        if (du == 0 || dv == 0) return;

        ref readonly Region region = ref atlas.Peek(quad.Picture);
        float sx = MathF.Abs(across.Length() * scale * region.UnitX / du), sy = MathF.Abs(down.Length() * scale * region.UnitY / dv);
        region = ref atlas.Use(quad.Picture, quad.WantedScale(sx, sy));
        if (region.Texture == 0) return;

        // Cut the painted area out of the frame. At the frame's own edges, all that reaches beyond belongs to the quad.
        Box painted = region.Frame;
        if (!Cut(quad.U0, quad.U1, painted.Left, painted.Right, out float u0, out float u1)) return;
        if (!Cut(quad.V0, quad.V1, painted.Top, painted.Bottom, out float v0, out float v1)) return;
        float s0 = (u0 - quad.U0) / du, s1 = (u1 - quad.U0) / du, t0 = (v0 - quad.V0) / dv, t1 = (v1 - quad.V0) / dv;
        Box uv = region.Uv;
        float ku = uv.Width / painted.Width, kv = uv.Height / painted.Height;
        float left = uv.Left + (u0 - painted.Left) * ku, right = uv.Left + (u1 - painted.Left) * ku;
        float top = uv.Top + (v0 - painted.Top) * kv, bottom = uv.Top + (v1 - painted.Top) * kv;

        if (region.Texture != texture) UseTexture(region.Texture);
        Vector2 other = quad.C - quad.D, shift = default;
        if (region.Exact && across.Y == 0 && down.X == 0 && MathF.Abs(sx - region.Scale) < .01f * sx)
            shift = (Round(quad.A * scale) - quad.A * scale) / scale;
        Span<Vertex> corners = Next();
        corners[0].Position = Vector2.Lerp(quad.A + across * s0, quad.D + other * s0, t0) + shift;
        corners[1].Position = Vector2.Lerp(quad.A + across * s1, quad.D + other * s1, t0) + shift;
        corners[2].Position = Vector2.Lerp(quad.A + across * s1, quad.D + other * s1, t1) + shift;
        corners[3].Position = Vector2.Lerp(quad.A + across * s0, quad.D + other * s0, t1) + shift;
        corners[0].Uv = new Vector2(left, top);
        corners[1].Uv = new Vector2(right, top);
        corners[2].Uv = new Vector2(right, bottom);
        corners[3].Uv = new Vector2(left, bottom);
        Finish(corners, quad, clip);
    }

    private static bool Cut(float from, float to, float paintedFrom, float paintedTo, out float start, out float end)
    {
        float low = MathF.Min(from, to), high = MathF.Max(from, to);
        low = low <= 0 ? paintedFrom : MathF.Max(low, paintedFrom);
        high = high >= 1 ? paintedTo : MathF.Min(high, paintedTo);
        (start, end) = from < to ? (low, high) : (high, low);
        return low < high;
    }

    private static Vector2 Round(Vector2 v) => new(MathF.Floor(v.X + .5f), MathF.Floor(v.Y + .5f));

    private static bool IsOutside(in Quad q, in Box clip, float margin)
    {
        Vector2 low = Vector2.Min(Vector2.Min(q.A, q.B), Vector2.Min(q.C, q.D)), high = Vector2.Max(Vector2.Max(q.A, q.B), Vector2.Max(q.C, q.D));
        // Written so that a quad with a NaN is outside too.
        return !(low.X - margin < clip.Right && low.Y - margin < clip.Bottom && high.X + margin > clip.Left && high.Y + margin > clip.Top);
    }

    private void UseTexture(int next)
    {
        texture = next;
        white = atlas.WhiteTexel(next);
        if (runCount == runs.Length) Array.Resize(ref runs, runCount * 2);
        runs[runCount++] = new MeshRun(next, QuadCount);
    }

    /// <summary>Room for one quad; it counts only after <see cref="Finish"/>.</summary>
    private Span<Vertex> Next()
    {
        if ((QuadCount + 4) * 4 > vertices.Length)
        {
            Vertex[] larger = GC.AllocateUninitializedArray<Vertex>(vertices.Length * 2, pinned: true);
            vertices.AsSpan(0, QuadCount * 4).CopyTo(larger);
            vertices = larger;
        }
        return vertices.AsSpan(QuadCount * 4, 4);
    }

    private void Finish(Span<Vertex> corners, in Quad quad, in Box clip)
    {
        foreach (ref Vertex corner in corners)
        {
            corner.Mul = quad.Mul;
            corner.Add = quad.Add;
        }
        if (quad.Clip == 0 || IsInside(corners, clip)) QuadCount++;
        else QuadCount += Clipper.Clip(vertices.AsSpan(QuadCount * 4, 16), clip);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool IsInside(ReadOnlySpan<Vertex> corners, in Box clip)
    {
        foreach (ref readonly Vertex c in corners)
            if (c.Position.X < clip.Left || c.Position.X > clip.Right || c.Position.Y < clip.Top || c.Position.Y > clip.Bottom) return false;
        return true;
    }
}
