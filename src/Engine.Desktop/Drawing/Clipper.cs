using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Cuts quads off at a rectangle, also turned ones, so that a mask needs no draw call of its own.</summary>
internal static class Clipper
{
    /// <summary>A quad cut at four edges has at most this many corners.</summary>
    private const int MostCorners = 8;

    /// <summary>Replaces the quad in the first four corners by up to three that show the part inside the rectangle.</summary>
    /// <param name="vertices">Room for three quads at least.</param>
    /// <returns>How many quads there are now.</returns>
    public static int Clip(Span<Vertex> vertices, in Box box)
    {
        Span<Vertex> from = stackalloc Vertex[MostCorners + 1], to = stackalloc Vertex[MostCorners + 1];
        vertices[..4].CopyTo(from);
        int count = 4;
        for (int edge = 0; edge < 4 && count > 0; edge++)
        {
            count = CutEdge(from[..count], to, edge, box);
            Span<Vertex> swap = from;
            from = to;
            to = swap;
        }
        if (count < 3) return 0;

        // A fan of quads around the first corner; the last one may be a triangle with a doubled corner.
        int quads = 0;
        for (int i = 1; i + 1 < count; i += 2)
        {
            Span<Vertex> quad = vertices.Slice(4 * quads++, 4);
            quad[0] = from[0];
            quad[1] = from[i];
            quad[2] = from[i + 1];
            quad[3] = from[Math.Min(i + 2, count - 1)];
        }
        return quads;
    }

    private static int CutEdge(ReadOnlySpan<Vertex> from, Span<Vertex> to, int edge, in Box box)
    {
        int count = 0;
        Vertex before = from[^1];
        float wasInside = Inside(before.Position, edge, box);
        foreach (ref readonly Vertex corner in from)
        {
            float inside = Inside(corner.Position, edge, box);
            if (inside > 0 != wasInside > 0 && count < to.Length)
            {
                float share = wasInside / (wasInside - inside);
                Vertex cut = corner;
                cut.Position = Vector2.Lerp(before.Position, corner.Position, share);
                cut.Uv = Vector2.Lerp(before.Uv, corner.Uv, share);
                to[count++] = cut;
            }
            if (inside > 0 && count < to.Length) to[count++] = corner;
            before = corner;
            wasInside = inside;
        }
        return count;
    }

    /// <summary>Distance from an edge, positive on the side that stays.</summary>
    private static float Inside(Vector2 p, int edge, in Box box) => edge switch
    {
        0 => p.X - box.Left,
        1 => box.Right - p.X,
        2 => p.Y - box.Top,
        _ => box.Bottom - p.Y,
    };
}
