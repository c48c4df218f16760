namespace HammerHatch.Engine.Desktop.Text;

/// <summary>A glyph where shaping puts it. Lengths are ems, y down from the base line.</summary>
internal readonly record struct ShapedGlyph(FontFace Face, ushort Id, float X, float Y, int Cell);

/// <summary>What may not be torn apart: a letter with its marks, or a ligature.</summary>
/// <param name="Char">Index of its first character.</param>
/// <param name="Glyph">Index of its first glyph.</param>
/// <param name="X">Where it begins, in ems.</param>
internal readonly record struct ShapedCell(int Char, int Glyph, float X, bool IsSpace, bool MayBreakBefore, bool MayCutBefore);

/// <summary>One paragraph, shaped but not yet broken into lines; the same for every size, colour and width.</summary>
/// <param name="Cells">In reading order; one more stands at the end.</param>
internal sealed record ShapedLine(ShapedGlyph[] Glyphs, ShapedCell[] Cells)
{
    public int CellCount => Cells.Length - 1;

    /// <summary>
    /// Finds the end of the line that begins at a cell. A word that is longer than the line is cut between cells.
    /// </summary>
    /// <param name="first">First cell of the line.</param>
    /// <param name="wrap">Room in ems.</param>
    /// <param name="next">First cell of the following line.</param>
    /// <returns>End of what is shown: spaces before a break are left out.</returns>
    public int EndOfLine(int first, float wrap, out int next)
    {
        next = CellCount;
        float limit = Cells[first].X + wrap + 0.001f;
        if (Cells[next].X <= limit) return next;

        int lastBreak = first, lastCut = first, at = first;
        for (; at < CellCount; at++)
        {
            if (at > first && Cells[at].MayBreakBefore) lastBreak = at;
            if (at > first && Cells[at].MayCutBefore) lastCut = at;
            if (!Cells[at].IsSpace && Cells[at + 1].X > limit) break;
        }
        if (at == CellCount) return WithoutSpaces(first, next);

        next = lastBreak > first ? lastBreak : lastCut > first ? lastCut : Math.Max(at, first + 1);
        return WithoutSpaces(first, next);
    }

    private int WithoutSpaces(int first, int end)
    {
        while (end > first && Cells[end - 1].IsSpace) end--;
        return end;
    }
}
