using System.Numerics;

namespace HammerHatch.Engine.Drawing;

/// <summary>
/// Lets a picture vanish in small squares, in an order that looks random and is always the same. A line of light runs ahead of the
/// gaps. Made of plain quads, so that it needs no way of drawing of its own.
/// </summary>
public static class Dissolve
{
    private const int Cells = 16;

    /// <summary>Adds what is left of a picture.</summary>
    /// <param name="list">The list that is drawn.</param>
    /// <param name="picture">The picture's number.</param>
    /// <param name="place">Places the frame on the screen.</param>
    /// <param name="frame">The frame in local units, y down.</param>
    /// <param name="ink">Colours of what is left.</param>
    /// <param name="amount">0 shows all of it, 1 nothing.</param>
    /// <param name="edge">Colours of the squares that go next.</param>
    /// <param name="edgeWidth">Share of all squares that are among them.</param>
    public static void Add(DrawList list, int picture, in Matrix3x2 place, in Box frame, in Ink ink, float amount, in Ink edge, float edgeWidth = 0)
    {
        if (amount >= 1) return;
        if (amount <= 0)
        {
            list.Add(picture, place, frame.Left, frame.Top, frame.Right, frame.Bottom, ink);
            return;
        }
        for (int row = 0; row < Cells; row++)
        {
            // Squares of a row that look alike and lie side by side are one quad.
            int from = 0, kind = KindOf(0, row, amount, edgeWidth);
            for (int column = 1; column <= Cells; column++)
            {
                int next = column == Cells ? -1 : KindOf(column, row, amount, edgeWidth);
                if (next == kind) continue;
                if (kind > 0)
                {
                    float u0 = (float)from / Cells, u1 = (float)column / Cells, v0 = (float)row / Cells, v1 = (float)(row + 1) / Cells;
                    list.Add(picture, place, frame.Left + frame.Width * u0, frame.Top + frame.Height * v0,
                        frame.Left + frame.Width * u1, frame.Top + frame.Height * v1, kind == 2 ? edge : ink, u0, v0, u1, v1);
                }
                (from, kind) = (column, next);
            }
        }
    }

    /// <summary>0 is gone, 1 is there, 2 goes next.</summary>
    private static int KindOf(int column, int row, float amount, float edgeWidth)
    {
        uint hash = (uint)(column * 73856093 ^ row * 19349663) * 2654435761;
        float goesAt = (hash >> 8) / (float)(1 << 24);
        return goesAt < amount ? 0 : goesAt < amount + edgeWidth ? 2 : 1;
    }
}
