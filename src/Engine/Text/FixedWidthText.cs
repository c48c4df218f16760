/*
 * Lays text out by arithmetic alone, without font data. Layout strips tags, splits at line breaks,
 * wraps each paragraph by letter count and hands the finished lines to a Blocks, which measures
 * them once and can draw them repeatedly. Both take a letter as half the style's size, so
 * wrapping, width and drawing must change together.
 */
using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Text;

/// <summary>
/// Stands in where no fonts are loaded: each letter is half as wide as its em square and drawn as a small block. Layout is
/// exact and quick, so tests can count on it.
/// </summary>
public sealed class FixedWidthText : ITextEngine
{
    public TextLayout Layout(string text, in TextStyle style, float wrapWidth = float.PositiveInfinity, bool rich = true)
    {
        string plain = rich ? WithoutTags(text) : text;
        float letter = style.Size / 2;
        // The small addition keeps rounding from losing a letter that just fits; at size 20 a
        // width of 100 gives 10. The minimum of 1 lets the loop below end.
        int perLine = float.IsFinite(wrapWidth) ? Math.Max(1, (int)(wrapWidth / letter + 0.001f)) : int.MaxValue;
        bool cutsWord = false;
        var lines = new List<string>();
        foreach (string paragraph in plain.Split('\n'))
        {
            string rest = paragraph;
            while (rest.Length > perLine)
            {
                // The search includes the index just past the line, so a word that fills it stays
                // whole: at 4 per line, "abcd ef" gives "abcd" and "ef". A space at 0 would leave
                // an empty line, so it counts as none.
                int space = rest.LastIndexOf(' ', perLine);
                cutsWord |= space <= 0;
                lines.Add(space > 0 ? rest[..space] : rest[..perLine]);
                rest = space > 0 ? rest[(space + 1)..] : rest[perLine..];
            }
            lines.Add(rest);
        }
        return new Blocks(lines, style, wrapWidth) { CutsWord = cutsWord };
    }

    public void ClearGlyphs() { }

    private static string WithoutTags(string text)
    {
        // Whatever stands between angle brackets goes; a "<" that is never closed stays. Removal
        // pulls the following text to the same index, so the search resumes there.
        for (int start = text.IndexOf('<'); start >= 0; start = text.IndexOf('<', start))
        {
            int end = text.IndexOf('>', start);
            if (end < 0) break;
            text = text.Remove(start, end - start + 1);
        }
        return text;
    }

    private sealed class Blocks : TextLayout
    {
        private readonly List<string> lines;
        private readonly TextStyle style;
        private readonly float room;

        public Blocks(List<string> lines, in TextStyle style, float wrapWidth)
        {
            (this.lines, this.style) = (lines, style);
            Width = lines.Max(line => line.Length) * style.Size / 2;
            Height = lines.Count * style.Size * style.LineHeight;
            LineCount = lines.Count;
            GlyphCount = lines.Sum(line => line.Length);
            // Without a finite wrap width, lines align within the widest one.
            room = float.IsFinite(wrapWidth) ? wrapWidth : Width;
        }

        public override void Draw(DrawList list, in Matrix3x2 place, Rgba fill, Rgba outline, Vector2 shadow = default, int letters = int.MaxValue)
        {
            Ink ink = Ink.Tint(fill);
            float letter = style.Size / 2, height = style.Size * style.LineHeight;
            for (int i = 0; i < lines.Count; i++)
            {
                float free = room - lines[i].Length * letter;
                float left = style.Align switch { TextAlign.Left => 0, TextAlign.Center => free / 2, _ => free };
                // Centres the em square in its line: size 20 at line height 1.2 leaves 2 above.
                float top = i * height + (height - style.Size) / 2;
                for (int k = 0; k < lines[i].Length; k++, left += letter)
                {
                    if (letters-- <= 0) return;
                    if (lines[i][k] == ' ') continue;
                    list.Add(0, place, left + letter * 0.1f, top + style.Size * 0.2f, left + letter * 0.9f, top + style.Size * 0.8f, ink);
                }
            }
        }
    }
}
