using HarfBuzzSharp;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>Finds for each character the first font that has it: the Latin one, the language's own ones, then the system's.</summary>
internal sealed class FontChain
{
    private readonly FontBook book;
    private readonly FontFile[] files;
    private readonly string systemLanguage;
    private readonly Dictionary<int, FontFace> byCharacter = [];
    private readonly List<FontFace> fromSystem = [];

    public FontChain(FontBook book, string language)
    {
        this.book = book;
        files = FontFiles.Of(language);
        Language = new Language(language switch { "zhs" => "zh-Hans", "zht" => "zh-Hant", FontFiles.CodeScript => "en", _ => language });
        IsEastAsian = language is "zhs" or "zht" or "ja";
        LeastLineHeight = language == "th" ? 1.35f : 0;
        // Asked for scripts instead of countries, some systems answer with an ill-suited font.
        systemLanguage = language switch { "zhs" => "zh-CN", "zht" => "zh-TW", FontFiles.CodeScript => "en", _ => language };
    }

    /// <summary>Chooses between forms of a letter that differ by language.</summary>
    public Language Language { get; }

    /// <summary>Whether dots, dashes and quotation marks have the width of an ideograph.</summary>
    public bool IsEastAsian { get; }

    /// <summary>Distance in ems below which marks of neighbouring lines would touch: Thai piles them above and below its letters.</summary>
    public float LeastLineHeight { get; }

    /// <summary>The font for a character; where none has it, one that shows a box.</summary>
    public FontFace For(int codepoint)
    {
        if (!byCharacter.TryGetValue(codepoint, out FontFace? face)) byCharacter[codepoint] = face = Find(codepoint);
        return face;
    }

    private FontFace Find(int codepoint)
    {
        foreach (FontFile file in files)
            if (book.Open(file) is { } face && face.Has(codepoint)) return face;
        foreach (FontFace face in fromSystem)
            if (face.Has(codepoint)) return face;

        SKTypeface? typeface = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [systemLanguage], codepoint);
        book.ReportMissing(codepoint, typeface?.FamilyName);
        if (typeface != null)
        {
            var face = new FontFace(typeface);
            fromSystem.Add(face);
            return face;
        }
        return book.Open(FontFiles.Latin) ?? (fromSystem.Count > 0 ? fromSystem[0] : new FontFace(SKTypeface.Default));
    }
}
