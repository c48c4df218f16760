/*
 * Cuts a paragraph into runs of one font, shapes each with HarfBuzz and joins the results into one
 * line measured in ems. Shape asks the memory of the font chain first; on a miss ShapeNew lets
 * RunAt find the end of a run and ShapeRun append its glyphs and cells, and hands the pen position
 * on to the next run. The buffer and both lists are shared, so calls must not overlap.
 */
using System.Globalization;
using System.Text;
using HammerHatch.Engine.Runtime;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>Turns characters into placed glyphs and remembers what was asked lately: numbers and labels repeat.</summary>
internal sealed class Shaper
{
    /// <summary>Paragraphs in one generation of the memory.</summary>
    private const int Remembered = 1024;

    private readonly Buffer buffer = new();
    private readonly List<ShapedGlyph> glyphs = [];
    private readonly List<ShapedCell> cells = [];
    private readonly Dictionary<FontChain, RecentMemory<string, ShapedLine>> memories = [];

    /// <summary>Shapes one paragraph, which holds no line feed.</summary>
    public ShapedLine Shape(ReadOnlySpan<char> text, FontChain fonts)
    {
        if (!memories.TryGetValue(fonts, out RecentMemory<string, ShapedLine>? memory)) memories[fonts] = memory = new(Remembered, StringComparer.Ordinal);
        if (memory.TryGetBy(text, out ShapedLine? line)) return line;
        line = ShapeNew(text, fonts);
        memory.Add(text.ToString(), line);
        return line;
    }

    public void Forget() => memories.Clear();

    private ShapedLine ShapeNew(ReadOnlySpan<char> text, FontChain fonts)
    {
        glyphs.Clear();
        cells.Clear();
        float x = 0;
        for (int start = 0; start < text.Length;)
        {
            FontFace face = RunAt(text, start, fonts, out int end);
            x = ShapeRun(text, start, end, face, fonts.Language, x);
            start = end;
        }
        // The closing cell gives the last letter its end, in x and in glyphs. An empty paragraph
        // has this cell alone and so a width of 0.
        cells.Add(new ShapedCell(text.Length, glyphs.Count, x, false, false, false));
        return new ShapedLine([.. glyphs], [.. cells]);
    }

    private float ShapeRun(ReadOnlySpan<char> text, int start, int end, FontFace face, Language language, float x)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text, start, end - start);
        // Clearing resets the direction, and the guess fills only what is still unset, so it must
        // be set in between.
        buffer.Direction = Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        buffer.Language = language;
        face.Shape(buffer);

        ReadOnlySpan<GlyphInfo> infos = buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> positions = buffer.GetGlyphPositionSpan();
        int character = -1;
        for (int i = 0; i < infos.Length; i++)
        {
            int cluster = (int)infos[i].Cluster;
            // Clusters are indexes into the whole paragraph, and glyphs that share one share a
            // cell: if "ffi" becomes a single glyph at 0, the next cluster is 3 and opens the
            // second cell.
            if (cluster != character)
            {
                character = cluster;
                // Compared with 0, not with start: a line may also break where the font changes.
                bool inside = cluster > 0;
                cells.Add(new ShapedCell(cluster, glyphs.Count, x, LineBreaker.IsSpace(text[cluster]),
                    inside && LineBreaker.MayBreak(text, cluster), inside && LineBreaker.MayCut(text, cluster)));
            }
            GlyphPosition at = positions[i];
            // HarfBuzz counts y upwards, the line downwards. Offsets shift only this glyph; the
            // advance alone moves the pen.
            glyphs.Add(new ShapedGlyph(face, (ushort)infos[i].Codepoint, x + at.XOffset * face.Unit, -at.YOffset * face.Unit, cells.Count - 1));
            x += at.XAdvance * face.Unit;
        }
        return x;
    }

    /// <summary>The longest stretch that one font can set. What leans on the character before it is never parted from it.</summary>
    private static FontFace RunAt(ReadOnlySpan<char> text, int start, FontChain fonts, out int end)
    {
        FontFace? face = null;
        for (end = start; end < text.Length;)
        {
            Rune.DecodeFromUtf16(text[end..], out Rune rune, out int length);
            if (!Leans(rune, fonts, face) && fonts.For(rune.Value) is var own && own != face)
            {
                // The first character never returns here, as face is still null, so a run is never
                // empty and ShapeNew moves on.
                if (face != null) return face;
                face = own;
            }
            end += length;
        }
        // A text of spaces alone gets here without a face.
        return face ?? fonts.For(' ');
    }

    private static bool Leans(Rune rune, FontChain fonts, FontFace? face)
    {
        // A leading space waits for the font of what follows.
        if (rune.Value == ' ') return face == null || face.Has(' ');
        if (rune.Value == '\u200B') return true;
        // Dashes, dots and quotation marks are as wide as an ideograph beside one, and narrow beside a Latin letter.
        if (fonts.IsEastAsian && face != null && rune.Value is '—' or '…' or '‘' or '’' or '“' or '”' or '·') return face!.Has(rune.Value);
        return Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or
            UnicodeCategory.SpacingCombiningMark or UnicodeCategory.Format;
    }
}
