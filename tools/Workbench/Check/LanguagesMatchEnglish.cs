/*
 * Compares the text table of each language with the English one, key by key in both directions.
 * Find loads English once and hands it to Compare, which runs for the languages in parallel and
 * only reads that shared table. FaultOf then judges each pair of texts and gives the first fault
 * it meets, so a text has at most one at a time.
 */
using System.Text;
using System.Text.RegularExpressions;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>Every language has each English text, with the same places for numbers and names.</summary>
public sealed partial class LanguagesMatchEnglish : IContentCheck
{
    /// <summary>Thai writes without spaces: a run of letters as long as this would never break into lines.</summary>
    private const int LongestThaiWord = 22;

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        var english = new TextTable(content, nameof(LanguageType.en));
        if (english.Entries.Count == 0) return [new DataProblem("text/en", 0, "there are no English texts")];
        // The English table's own problems are added here once, which is why Compare starts
        // English with an empty list. The order in which the languages come out is not fixed.
        return english.Problems.Concat(Enum.GetNames<LanguageType>().AsParallel().SelectMany(language => Compare(content, language, english)));
    }

    private static List<DataProblem> Compare(ContentFolder content, string language, TextTable english)
    {
        TextTable own = language == nameof(LanguageType.en) ? english : new TextTable(content, language);
        List<DataProblem> problems = own == english ? [] : own.Problems;
        foreach (TextEntry source in english.Entries.Values)
        {
            if (!own.Entries.TryGetValue(source.Key, out TextEntry? text))
            {
                // A missing text has no line of its own, so the problem points at the English one.
                problems.Add(new DataProblem(source.File, source.Line, $"'{source.Key}' has no text in '{language}'"));
                continue;
            }
            if (FaultOf(text, source, language) is { } fault) problems.Add(new DataProblem(text.File, text.Line, $"'{text.Key}' {fault}"));
        }
        foreach (TextEntry text in own.Entries.Values)
            if (!english.Entries.ContainsKey(text.Key)) problems.Add(new DataProblem(text.File, text.Line, $"'{text.Key}' has no English text"));
        return problems;
    }

    private static string? FaultOf(TextEntry text, TextEntry source, string language)
    {
        if (string.IsNullOrWhiteSpace(text.Text)) return "is empty";
        string[] wanted = PlacesIn(source.Text), found = PlacesIn(text.Text);
        if (!wanted.SequenceEqual(found)) return $"must have the places [{string.Join(' ', wanted)}] like English, but has [{string.Join(' ', found)}]";
        // Equal places do not prove that the text can be formatted. '{0} }' has the place {0} but
        // does not parse, and '{{0}}' seems to have it but parses as plain text with no argument.
        if (wanted.Length > 0 && !CanBeFilled(text.Text)) return "has a brace too many or too few";
        // A failed match has length 0, so the pattern turns it down as well. The limit stands
        // twice, as 22 here and as 23 in ThaiRun, and both must change together.
        if (language == nameof(LanguageType.th) && ThaiRun().Match(text.Text) is { Length: > LongestThaiWord } run)
            return $"needs zero-width spaces (U+200B) between the words of '{run.Value}'";
        return null;
    }

    /// <summary>
    /// Sorted and without repeats, so a translation may reorder or repeat places: '{1}: {0}, {0}'
    /// matches '{0} of {1}'. The format belongs to the place, so '{0:N0}' does not match '{0}'.
    /// </summary>
    private static string[] PlacesIn(string text) => [.. Place().Matches(text).Select(place => place.Value).Distinct().Order(StringComparer.Ordinal)];

    private static bool CanBeFilled(string text)
    {
        try { return CompositeFormat.Parse(text).MinimumArgumentCount > 0; }
        catch (FormatException) { return false; }
    }

    [GeneratedRegex(@"\{\d+[^{}]*\}")]
    private static partial Regex Place();

    [GeneratedRegex(@"[\u0E00-\u0E7F]{23,}")]
    private static partial Regex ThaiRun();
}
