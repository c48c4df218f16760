using System.Globalization;
using System.Text;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>Tells which letters of a text the game's own fonts lack. One thread at a time.</summary>
/// <param name="fontFolder">Where the fetched font packages lie; otherwise the folder ".fonts" beside or above the program.</param>
public sealed class FontCoverage(string? fontFolder = null)
{
    private readonly string? folder = fontFolder ?? FontFiles.FindFolder();
    private readonly Dictionary<FontFile, FontFace?> opened = [];

    /// <summary>The first font of a language that this machine lacks, or null; without it nothing can be said about the language.</summary>
    public string? MissingFont(string language) => Array.Find(FontFiles.Of(language), file => Open(file) == null)?.Name;

    /// <summary>The characters of a text for which a font of the system, or a box, would have to stand in.</summary>
    public string MissingLetters(string language, string text)
    {
        FontFile[] fonts = FontFiles.Of(language);
        var missing = new StringBuilder();
        foreach (Rune rune in text.EnumerateRunes())
        {
            if (Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format) continue;
            if (!Array.Exists(fonts, file => Open(file)?.Has(rune.Value) == true)) missing.Append(rune);
        }
        return missing.ToString();
    }

    /// <summary>The very file: what the system has under a like name may have other letters.</summary>
    private FontFace? Open(FontFile file)
    {
        if (opened.TryGetValue(file, out FontFace? face)) return face;
        string path = Path.Combine(folder ?? "", file.File);
        return opened[file] = File.Exists(path) && SkiaSharp.SKTypeface.FromFile(path, file.Index) is { } typeface ? new FontFace(typeface) : null;
    }
}
