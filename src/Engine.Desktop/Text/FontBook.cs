using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>Opens the game's fonts, each once and when it is first needed, and knows which ones stand behind a font's address.</summary>
/// <param name="folder">Where the fetched font packages lie; null where there are none.</param>
/// <param name="report">Takes a line about each script that the game's own fonts lack here.</param>
internal sealed class FontBook(string? folder, Action<string> report)
{
    private readonly Dictionary<FontFile, FontFace?> opened = [];
    private readonly Dictionary<(string Address, string Language), FontChain> chains = [];
    private readonly Dictionary<string, FontChain> byLanguage = new(StringComparer.Ordinal);
    private readonly HashSet<uint> reported = [];

    /// <summary>
    /// The fonts of an address, in the order in which a language uses them. An address that does not serve the language is
    /// meant for a text in another one, such as a foreign player's name: then the address decides.
    /// </summary>
    public FontChain Chain(string address, string language)
    {
        if (chains.TryGetValue((address, language), out FontChain? chain)) return chain;
        string script = address switch
        {
            "font_code" => FontFiles.CodeScript,
            "font_th" => "th",
            "font_zh" => language is "zht" or "ja" or "ko" ? language : "zhs",
            _ => language,
        };
        if (!byLanguage.TryGetValue(script, out chain)) byLanguage[script] = chain = new FontChain(this, script);
        return chains[(address, language)] = chain;
    }

    /// <summary>The opened font, or null where this machine lacks it.</summary>
    public FontFace? Open(FontFile file)
    {
        if (opened.TryGetValue(file, out FontFace? face)) return face;
        SKTypeface? typeface = FontFiles.Open(file, folder);
        if (typeface != null && Array.Exists(file.Families, family => family != file.Families[0] && typeface.FamilyName.StartsWith(family, StringComparison.OrdinalIgnoreCase)))
            report($"The font '{file.Name}' is missing: '{typeface.FamilyName}' of this system takes its place.");
        return opened[file] = typeface == null ? null : new FontFace(typeface, file.Fatten, file.IsCode);
    }

    /// <summary>Says once for each script that a system font, or nothing, stands in.</summary>
    public void ReportMissing(int codepoint, string? standIn)
    {
        Script script = UnicodeFunctions.Default.GetScript((uint)codepoint);
        if (!reported.Add(script)) return;
        report($"The game's fonts have no '{new Rune(codepoint)}' ({script}): " +
            (standIn == null ? "such letters show as boxes." : $"'{standIn}' of this system takes their place."));
    }
}
