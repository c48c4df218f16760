/*
 * Asks FontCoverage, for each text of each language, which letters its fonts lack, and yields one
 * problem per text that names them all. Languages with a font missing on this machine are only
 * mentioned on the console.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Desktop.Text;

namespace HammerHatch.Workbench.Check;

/// <summary>Each letter of each text is in a font of its language, so that none shows as a box or in a strange hand.</summary>
public sealed class LettersAreInTheFonts : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        var fonts = new FontCoverage();
        // The key is the missing font, or empty if none is missing, so languages that lack the
        // same font share one console line.
        foreach (IGrouping<string, string> languages in Enum.GetNames<LanguageType>().GroupBy(language => fonts.MissingFont(language) ?? ""))
        {
            if (languages.Key.Length > 0)
            {
                Console.WriteLine($"check: the font '{languages.Key}' is not on this machine; letters not compared: {string.Join(' ', languages)}");
                continue;
            }
            foreach (string language in languages)
                foreach (TextEntry text in new TextTable(content, language).Entries.Values)
                    if (fonts.MissingLetters(language, text.Text) is { Length: > 0 } missing)
                        yield return new DataProblem(text.File, text.Line, $"'{text.Key}' has letters that are in no font of the game: {Describe(missing)}");
        }
    }

    /// <summary>
    /// Runes keep a letter outside the basic plane whole, where chars would split it in two. 'é' is
    /// shown as 'é (U+00E9)'.
    /// </summary>
    private static string Describe(string letters) => string.Join(", ", letters.EnumerateRunes().Distinct().Select(rune => $"{rune} (U+{rune.Value:X4})"));
}
