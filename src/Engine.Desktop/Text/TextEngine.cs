using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>
/// Lays texts out with the game's fonts. May be made and first used on a worker, as long as one thread uses it at a time:
/// opening the fonts takes some 20 ms.
/// </summary>
public sealed class TextEngine : ITextEngine
{
    /// <summary>
    /// Distance of the base line from the middle of a line, in ems: half a capital letter, so that capitals and numbers stand
    /// in the middle of a button.
    /// </summary>
    private const float BaseLine = 0.352f;

    /// <summary>Looks of letters (a font in one size with one outline) in one generation of the memory; a language takes about a hundred.</summary>
    private const int RememberedSheets = 128;

    /// <summary>Centred texts of so many rows are balanced; longer ones are for reading.</summary>
    private const int MostBalanced = 4;

    private readonly FontBook book;
    private readonly Shaper shaper = new();
    private readonly RichText rich = new();
    private readonly RecentMemory<(FontFace Face, int Size, int Outline), GlyphSheet> sheets = new(RememberedSheets);
    private readonly LayoutMemory layouts = new();
    private readonly List<Row> rows = [];
    private readonly List<PlacedGlyph> placed = [];
    private readonly List<Rgba> colors = [];

    /// <param name="report">Takes a line about each script that the game's own fonts lack here.</param>
    /// <param name="fontFolder">Where the fetched font packages lie; otherwise the folder ".fonts" beside or above the program.</param>
    public TextEngine(Action<string> report, string? fontFolder = null) => book = new FontBook(fontFolder ?? FontFiles.FindFolder(), report);

    public TextLayout Layout(string text, in TextStyle style, float wrapWidth = float.PositiveInfinity, bool rich = true)
    {
        if (!(style.Size > 0)) throw new ArgumentOutOfRangeException(nameof(style), style.Size, "A text needs a size.");
        if (layouts.Find(text, style, wrapWidth, rich) is { } known) return known;
        this.rich.Read(text, rich);
        FontChain fonts = book.Chain(style.Font, style.Language);
        float wrap = wrapWidth / style.Size, width = BreakRows(fonts, wrap);
        if (style.Align == TextAlign.Center && rows.Count is > 1 and <= MostBalanced && width <= wrap) width = Balance(fonts, width);
        width *= style.Size;
        float distance = Math.Max(style.LineHeight, fonts.LeastLineHeight) * style.Size;
        int letters = Place(style, float.IsFinite(wrapWidth) ? wrapWidth : width, distance, out float scale);
        var layout = new GlyphLayout(width, style.LineHeight * style.Size + (rows.Count - 1) * distance, rows.Count, letters,
            [.. placed], [.. colors], scale, style.Outline) { CutsWord = CutsWord() };
        layouts.Keep(text, style, wrapWidth, rich, layout);
        return layout;
    }

    /// <summary>Only the shaped texts go: many letters look the same in the next language, and the others fall away as newer ones come.</summary>
    public void ClearGlyphs()
    {
        shaper.Forget();
        layouts.Clear();
    }

    /// <summary>Breaks the text into rows and gives the width of the widest, in ems.</summary>
    private float BreakRows(FontChain fonts, float wrap)
    {
        rows.Clear();
        ReadOnlySpan<char> text = rich.Plain;
        float widest = 0;
        for (int start = 0; start <= text.Length;)
        {
            int length = text[start..].IndexOf('\n');
            if (length < 0) length = text.Length - start;
            ShapedLine line = shaper.Shape(text.Slice(start, length), fonts);
            int first = 0;
            do
            {
                int end = line.EndOfLine(first, wrap, out int next);
                var row = new Row(line, start, first, end);
                rows.Add(row);
                widest = Math.Max(widest, row.Width);
                first = next;
            } while (first < line.CellCount);
            start += length + 1;
        }
        return widest;
    }

    /// <summary>
    /// Breaks the text into as many rows again, as narrow as they can be: in the middle of a page nothing looks as lost as a last word
    /// in a row of its own.
    /// </summary>
    private float Balance(FontChain fonts, float widest)
    {
        int count = rows.Count;
        float tooNarrow = widest / 2, enough = widest;
        for (int i = 0; i < 5; i++)
        {
            float middle = (tooNarrow + enough) / 2;
            float width = BreakRows(fonts, middle);
            if (rows.Count == count && width <= middle + 0.001f && !CutsWord()) enough = middle;
            else tooNarrow = middle;
        }
        return BreakRows(fonts, enough);
    }

    private bool CutsWord() => rows.Exists(static row => row.First > 0 && !row.Line.Cells[row.First].MayBreakBefore);

    /// <summary>Places all glyphs and gives the number of letters.</summary>
    private int Place(in TextStyle style, float room, float distance, out float scale)
    {
        // Pictures exist for whole sizes; others show the nearest one, slightly scaled.
        int size = Math.Max(1, (int)MathF.Round(style.Size));
        scale = style.Size / size;
        int outline = style.Outline > 0 ? Math.Max(1, (int)MathF.Round(style.Outline / scale * 4)) : 0;
        (float originX, float originY) = GlyphPicture.Origin(size);

        placed.Clear();
        colors.Clear();
        int letters = 0, span = 0, color = -1;
        FontFace? face = null;
        GlyphSheet? sheet = null;
        for (int i = 0; i < rows.Count; i++)
        {
            Row row = rows[i];
            float left = style.Align switch
            {
                TextAlign.Center => (room - row.Width * style.Size) / 2,
                TextAlign.Right => room - row.Width * style.Size,
                _ => 0,
            } - row.Line.Cells[row.First].X * style.Size;
            float baseLine = MathF.Round(i * distance + (style.LineHeight / 2 + BaseLine) * style.Size);

            for (int cell = row.First; cell < row.End; cell++)
            {
                for (; span < rich.Spans.Count && rich.Spans[span].Start <= row.Start + row.Line.Cells[cell].Char; span++)
                    color = ColorIndex(rich.Spans[span].Color);
                bool visible = false;
                for (int g = row.Line.Cells[cell].Glyph; g < row.Line.Cells[cell + 1].Glyph; g++)
                {
                    ShapedGlyph glyph = row.Line.Glyphs[g];
                    if (glyph.Face != face) sheet = SheetOf(face = glyph.Face, size, outline);
                    if (sheet![glyph.Id] is not { } picture) continue;
                    placed.Add(new PlacedGlyph(picture,
                        left + glyph.X * style.Size - originX * scale, baseLine + glyph.Y * style.Size - originY * scale, letters, color));
                    visible = true;
                }
                if (visible) letters++;
            }
        }
        return letters;
    }

    private int ColorIndex(Rgba? color)
    {
        if (color == null) return -1;
        int index = colors.IndexOf(color.Value);
        if (index >= 0) return index;
        colors.Add(color.Value);
        return colors.Count - 1;
    }

    /// <param name="outline">In quarters of a pixel.</param>
    private GlyphSheet SheetOf(FontFace face, int size, int outline)
    {
        if (sheets.TryGet((face, size, outline), out GlyphSheet? sheet)) return sheet;
        sheet = new GlyphSheet(face, size, outline / 4f, outline == 0 ? null : SheetOf(face, size, 0));
        sheets.Add((face, size, outline), sheet);
        return sheet;
    }

    /// <summary>Some cells of a paragraph that stand in one line.</summary>
    /// <param name="Start">Where the paragraph begins in the whole text.</param>
    private readonly record struct Row(ShapedLine Line, int Start, int First, int End)
    {
        /// <summary>In ems.</summary>
        public float Width => Line.Cells[End].X - Line.Cells[First].X;
    }
}
