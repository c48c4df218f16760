/*
 * Keeps one table of languages with their own names, which serves both as the list on offer and as
 * the lookup by code.
 */
namespace HammerHatch.Home;

/// <summary>What each language calls itself; the same in every language of the game.</summary>
public static class LanguageNames
{
    /// <summary>
    /// The order matters twice: List offers it as it stands, and the first entry is the fallback in
    /// Of.
    /// </summary>
    private static readonly (LanguageType Language, string Name)[] All =
    [
        (LanguageType.en, "English"),
        (LanguageType.fr, "Français"),
        (LanguageType.de, "Deutsch"),
        (LanguageType.pt, "Português"),
        (LanguageType.es, "Español"),
        (LanguageType.nl, "Nederlands"),
        (LanguageType.it, "Italiano"),
        (LanguageType.zhs, "简体中文"),
        (LanguageType.zht, "繁體中文"),
        (LanguageType.ja, "日本語"),
        (LanguageType.ko, "한국어"),
        (LanguageType.th, "ไทย"),
        (LanguageType.ru, "Русский"),
        (LanguageType.tr, "Türkçe"),
        (LanguageType.pl, "Polski"),
        (LanguageType.id, "Indonesia"),
        (LanguageType.uk, "Українська"),
        (LanguageType.vi, "Tiếng Việt"),
    ];

    /// <summary>In the order in which they are offered.</summary>
    public static IReadOnlyList<(LanguageType Language, string Name)> List => All;

    /// <summary>
    /// Compares the code with the enum's name, ignoring case, so "ZHS" gives 简体中文. An unknown code
    /// makes Find return a default tuple whose Name is null, and English is returned.
    /// </summary>
    public static string Of(string code) => Array.Find(All, entry => string.Equals(entry.Language.ToString(), code, StringComparison.OrdinalIgnoreCase)).Name ?? All[0].Name;
}
