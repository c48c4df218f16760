using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>Draws a band along a line of points; what lines and trails have in common.</summary>
internal static class Ribbon
{
    /// <summary>One point of the band, on the picture.</summary>
    /// <param name="At">Its middle.</param>
    /// <param name="Half">Half of its width in pixels.</param>
    /// <param name="Along">How far along the band the texture is there; whole numbers are its ends.</param>
    /// <param name="Ink">Colours there; a piece takes those of its first point.</param>
    public readonly record struct Knot(Vector2 At, float Half, float Along, Ink Ink);

    public static void Draw(WorldView view, int picture, ReadOnlySpan<Knot> knots)
    {
        if (knots.Length < 2) return;
        Vector2 side = SideOf(knots, 0);
        for (int i = 1; i < knots.Length; i++)
        {
            Vector2 next = SideOf(knots, i);
            Piece(view, picture, knots[i - 1], side, knots[i], next);
            side = next;
        }
    }

    /// <summary>A piece over the end of the texture is cut there, since a texture cannot repeat.</summary>
    private static void Piece(WorldView view, int picture, in Knot a, Vector2 sideA, in Knot b, Vector2 sideB)
    {
        float from = a.Along, span = b.Along - from;
        if (MathF.Abs(span) < 1e-6f)
        {
            Add(view, picture, a, sideA, b, sideB, 0, 1, 0.5f, 0.5f);
            return;
        }
        float low = MathF.Min(from, b.Along), high = MathF.Max(from, b.Along);
        int first = (int)MathF.Floor(low + 1e-5f), last = Math.Max(first + 1, (int)MathF.Ceiling(high - 1e-5f));
        for (int tile = first; tile < last && tile < first + 64; tile++)
        {
            float u0 = MathF.Max(low, tile), u1 = MathF.Min(high, tile + 1);
            Add(view, picture, a, sideA, b, sideB, (u0 - from) / span, (u1 - from) / span, u0 - tile, u1 - tile);
        }
    }

    private static void Add(WorldView view, int picture, in Knot a, Vector2 sideA, in Knot b, Vector2 sideB, float t0, float t1, float u0, float u1)
    {
        Vector2 from = Vector2.Lerp(a.At, b.At, t0), to = Vector2.Lerp(a.At, b.At, t1);
        Vector2 wide = Vector2.Lerp(sideA * a.Half, sideB * b.Half, t0), end = Vector2.Lerp(sideA * a.Half, sideB * b.Half, t1);
        view.Add(picture, from - wide, to - end, to + end, from + wide, a.Ink, u0, 0, u1, 1);
    }

    /// <summary>Across the band at a point: the mean of the two pieces that meet there.</summary>
    private static Vector2 SideOf(ReadOnlySpan<Knot> knots, int i)
    {
        Vector2 way = knots[Math.Min(i + 1, knots.Length - 1)].At - knots[Math.Max(i - 1, 0)].At;
        float length = way.Length();
        return length < 1e-6f ? Vector2.UnitY : new Vector2(-way.Y, way.X) / length;
    }
}
