using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Writes plain lines with the system's own fonts, letter by letter, without anything that the game brings along.</summary>
internal sealed class PlainTextPainter(PlainText text) : IPaintable
{
    public SKRect Bounds { get; } = new(0, 0, text.Width, text.Height);

    public bool ExactScale => true;

    public void Paint(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using SKTypeface main = SKTypeface.FromFamilyName("monospace") ?? SKTypeface.Default;
        var others = new Dictionary<int, SKTypeface?>();
        float y = 0;
        foreach (PlainLine line in text.Lines)
        {
            paint.Color = line.Color.ToSkia();
            using var font = new SKFont(main, line.Size);
            y += line.Size;
            float x = 0;
            foreach (string word in Words(line.Text))
            {
                // A word goes on as one, unless it is longer than a line.
                float room = word.TrimEnd(' ').EnumerateRunes().Sum(letter => Measure(letter, font));
                if (x > 0 && x + room > text.Width && room <= text.Width) (x, y) = (0, y + text.LineHeight);
                foreach (System.Text.Rune letter in word.EnumerateRunes())
                {
                    float width = Measure(letter, font);
                    if (x > 0 && x + width > text.Width) (x, y) = (0, y + text.LineHeight);
                    canvas.DrawText(letter.ToString(), x, y, SKTextAlign.Left, font, paint);
                    x += width;
                }
            }
            y += text.LineHeight - line.Size;
        }
        foreach (SKTypeface? face in others.Values) face?.Dispose();

        // Leaves the font with the face that has the letter.
        float Measure(System.Text.Rune letter, SKFont font)
        {
            font.Typeface = main;
            if (!font.ContainsGlyph(letter.Value)) font.Typeface = Other(letter.Value) ?? main;
            return font.MeasureText(letter.ToString());
        }

        SKTypeface? Other(int letter)
        {
            if (!others.TryGetValue(letter, out SKTypeface? face)) others[letter] = face = SKFontManager.Default.MatchCharacter(letter);
            return face;
        }
    }

    /// <summary>The words of a line, each with the spaces behind it.</summary>
    private static IEnumerable<string> Words(string line)
    {
        for (int from = 0, to; from < line.Length; from = to)
        {
            to = line.IndexOf(' ', from);
            while (to >= 0 && to < line.Length && line[to] == ' ') to++;
            if (to < 0) to = line.Length;
            yield return line[from..to];
        }
    }
}
