using System.Numerics;

namespace HammerHatch.Engine.Drawing;

/// <summary>
/// One textured quad in virtual screen pixels, origin upper left, y down. The corners run around the picture's frame:
/// upper left, upper right, lower right, lower left. <see cref="U0"/> to <see cref="V1"/> say which share of the frame they cut out.
/// </summary>
public struct Quad
{
    public Vector2 A, B, C, D;
    public float U0, V0, U1, V1;

    /// <summary>Premultiplied factor: the picture's colour is multiplied by it.</summary>
    public uint Mul;

    /// <summary>Premultiplied addition, weighted with the picture's alpha: flashes, silhouettes.</summary>
    public uint Add;

    /// <summary><see cref="Picture.Id"/>.</summary>
    public int Picture;

    /// <summary>Index in <see cref="DrawList.Clips"/>, or 0 for the whole screen.</summary>
    public int Clip;

    /// <summary>
    /// How finely it wants its picture. The stretched middle of a frame with fixed borders says nothing (0), a bar that is stretched
    /// one way little.
    /// </summary>
    /// <param name="sx">Pixels per drawing unit across.</param>
    /// <param name="sy">The same down.</param>
    public readonly float WantedScale(float sx, float sy)
    {
        bool innerX = MathF.Min(U0, U1) > 0 && MathF.Max(U0, U1) < 1;
        bool innerY = MathF.Min(V0, V1) > 0 && MathF.Max(V0, V1) < 1;
        if (innerX && innerY) return 0;
        float less = MathF.Min(sx, sy);
        return innerX || innerY ? less : MathF.Min(MathF.Max(sx, sy), 2 * less);
    }
}

/// <summary>How a quad's colours are computed; see <see cref="Ink"/>.</summary>
/// <param name="Mul">Premultiplied factor.</param>
/// <param name="Add">Premultiplied addition, weighted with the picture's alpha.</param>
public readonly record struct Ink(uint Mul, uint Add)
{
    /// <summary>The picture as it is.</summary>
    public static readonly Ink Plain = new(0xFFFFFFFF, 0);

    /// <summary>The picture multiplied by a colour.</summary>
    public static Ink Tint(Rgba tint) => new(tint.Premultiplied(), 0);

    /// <summary>Tinted, mixed towards a flash colour by an amount from 0 to 1, and added as light instead of covering where asked.</summary>
    public static Ink Of(Rgba tint, Rgba flash, float amount, bool light = false)
    {
        float a = Math.Clamp(tint.A, 0, 1), k = Math.Clamp(amount, 0, 1), keep = (1 - k) * a;
        return new Ink(
            Rgba.Pack(tint.R * keep, tint.G * keep, tint.B * keep, light ? 0 : a),
            Rgba.Pack(flash.R * k * a, flash.G * k * a, flash.B * k * a, 0));
    }

    /// <summary>Only the picture's outline filled with one colour.</summary>
    public static Ink Silhouette(Rgba color) => new(0, color.Premultiplied());
}

/// <summary>An axis-aligned rectangle in virtual screen pixels, y down.</summary>
public readonly record struct Box(float Left, float Top, float Right, float Bottom)
{
    public float Width => Right - Left;
    public float Height => Bottom - Top;

    public Box Intersect(in Box o) => new(
        MathF.Max(Left, o.Left), MathF.Max(Top, o.Top),
        MathF.Max(MathF.Max(Left, o.Left), MathF.Min(Right, o.Right)),
        MathF.Max(MathF.Max(Top, o.Top), MathF.Min(Bottom, o.Bottom)));
}

/// <summary>
/// Everything that a frame shows, as a plain list of quads from back to front. The window layer draws it in as few calls as
/// possible; tests read it or draw it without a GPU. It is refilled each frame and allocates nothing once it has grown.
/// </summary>
public sealed class DrawList
{
    private Quad[] quads = new Quad[1024];
    private readonly List<Box> clips = [];
    private readonly Stack<int> open = new();
    private int clip;

    public DrawList(float width = Screen.Width, float height = Screen.Height)
    {
        Bounds = new Box(0, 0, width, height);
        clips.Add(Bounds);
    }

    /// <summary>The whole drawing area.</summary>
    public Box Bounds { get; }

    public int Count { get; private set; }

    public ReadOnlySpan<Quad> Quads => quads.AsSpan(0, Count);

    /// <summary>The quads, to be changed after they were added.</summary>
    public Span<Quad> Editable => quads.AsSpan(0, Count);

    /// <summary>Rectangles that cut quads off; the first is the whole area.</summary>
    public IReadOnlyList<Box> Clips => clips;

    /// <summary>The rectangle that cuts off what is added now.</summary>
    public Box CurrentClip => clips[clip];

    public void Clear()
    {
        Count = 0;
        clips.RemoveRange(1, clips.Count - 1);
        open.Clear();
        clip = 0;
    }

    /// <summary>Takes the last quads off again.</summary>
    public void Shorten(int count) => Count = Math.Min(Count, count);

    /// <summary>Cuts off all that follows at a rectangle, inside the ones already in force.</summary>
    public void PushClip(in Box box)
    {
        open.Push(clip);
        clips.Add(clips[clip].Intersect(box));
        clip = clips.Count - 1;
    }

    public void PopClip() => clip = open.Pop();

    /// <summary>Adds an empty quad, to be filled in place.</summary>
    public ref Quad Add(int picture, in Ink ink)
    {
        if (Count == quads.Length) Array.Resize(ref quads, Count * 2);
        ref Quad quad = ref quads[Count++];
        quad.Picture = picture;
        quad.Mul = ink.Mul;
        quad.Add = ink.Add;
        quad.Clip = clip;
        quad.U0 = quad.V0 = 0;
        quad.U1 = quad.V1 = 1;
        return ref quad;
    }

    /// <summary>Adds a picture whose frame, a rectangle in local units (y down), is placed by a matrix.</summary>
    public void Add(int picture, in Matrix3x2 place, float left, float top, float right, float bottom, in Ink ink,
        float u0 = 0, float v0 = 0, float u1 = 1, float v1 = 1)
    {
        ref Quad quad = ref Add(picture, ink);
        float ax = place.M11 * left + place.M31, ay = place.M12 * left + place.M32;
        float bx = place.M11 * right + place.M31, by = place.M12 * right + place.M32;
        float tx = place.M21 * top, ty = place.M22 * top, lx = place.M21 * bottom, ly = place.M22 * bottom;
        quad.A = new Vector2(ax + tx, ay + ty);
        quad.B = new Vector2(bx + tx, by + ty);
        quad.C = new Vector2(bx + lx, by + ly);
        quad.D = new Vector2(ax + lx, ay + ly);
        quad.U0 = u0;
        quad.V0 = v0;
        quad.U1 = u1;
        quad.V1 = v1;
    }

    /// <summary>Adds finished quads, cut off at the rectangle in force.</summary>
    public void Add(ReadOnlySpan<Quad> finished)
    {
        if (Count + finished.Length > quads.Length) Array.Resize(ref quads, Math.Max(quads.Length * 2, Count + finished.Length));
        Span<Quad> added = quads.AsSpan(Count, finished.Length);
        finished.CopyTo(added);
        foreach (ref Quad quad in added) quad.Clip = clip;
        Count += finished.Length;
    }

    /// <summary>
    /// Repeats another list inside this one: placed by a matrix, cut off at a rectangle and multiplied by a colour.
    /// So a view of the world stands inside a page.
    /// </summary>
    public void Add(DrawList other, in Matrix3x2 place, in Box frame, Rgba tint)
    {
        PushClip(frame);
        uint factor = tint.Premultiplied();
        foreach (ref readonly Quad source in other.Quads)
        {
            ref Quad quad = ref Add(source.Picture, new Ink(Multiply(source.Mul, factor), Multiply(source.Add, factor)));
            quad.A = Vector2.Transform(source.A, place);
            quad.B = Vector2.Transform(source.B, place);
            quad.C = Vector2.Transform(source.C, place);
            quad.D = Vector2.Transform(source.D, place);
            quad.U0 = source.U0;
            quad.V0 = source.V0;
            quad.U1 = source.U1;
            quad.V1 = source.V1;
        }
        PopClip();
    }

    private static uint Multiply(uint a, uint b)
    {
        if (b == 0xFFFFFFFF) return a;
        uint result = 0;
        for (int shift = 0; shift < 32; shift += 8)
            result |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
        return result;
    }
}
