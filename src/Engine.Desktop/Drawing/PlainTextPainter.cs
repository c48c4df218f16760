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
            foreach (System.Text.Rune letter in line.Text.EnumerateRunes())
            {
                string one = letter.ToString();
                font.Typeface = main;
                if (!font.ContainsGlyph(letter.Value)) font.Typeface = Other(letter.Value) ?? main;
                float width = font.MeasureText(one);
                if (x + width > text.Width && x > 0)
                {
                    x = 0;
                    y += text.LineHeight;
                }
                canvas.DrawText(one, x, y, SKTextAlign.Left, font, paint);
                x += width;
            }
            y += text.LineHeight - line.Size;
        }
        foreach (SKTypeface? face in others.Values) face?.Dispose();

        SKTypeface? Other(int letter)
        {
            if (!others.TryGetValue(letter, out SKTypeface? face)) others[letter] = face = SKFontManager.Default.MatchCharacter(letter);
            return face;
        }
    }
}
