using System.Text.RegularExpressions;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// No text lies about that nobody reads and eighteen languages carry. The program or a table names it as it stands, or the program puts its
/// key together: of a beginning ("feature:"), the name of a row or of an enumeration's value, or a number, and maybe an end (".description").
/// </summary>
public sealed partial class TextsAreNamed : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        IEnumerable<string> names = typeof(GameTables).Assembly.GetTypes().Where(static type => type.IsEnum).SelectMany(Enum.GetNames)
            .Concat(CheckedGame.Of(content).Tables.All.Select(static row => row.Name));
        var keys = new Keys(ProgramTexts.OfAll(), JsonTexts.Of(content, "tables", "config"), names);
        foreach (TextEntry text in new TextTable(content, nameof(LanguageType.en)).Entries.Values)
            if (!keys.Has(text.Key)) yield return new DataProblem(text.File, text.Line, $"'{text.Key}' is a text that nothing asks for");
    }

    private sealed class Keys
    {
        private readonly HashSet<string> written, names;
        private readonly string[] beginnings, ends;

        public Keys(IReadOnlyList<string> program, IEnumerable<string> tables, IEnumerable<string> names)
        {
            written = [.. program, .. tables];
            this.names = new(names, StringComparer.OrdinalIgnoreCase);
            beginnings = [.. program.Where(static text => Beginning().IsMatch(text)).Distinct()];
            ends = [.. program.Where(static text => End().IsMatch(text)).Distinct()];
        }

        public bool Has(string key) =>
            written.Contains(key) || IsDerived(key)
            || Array.Exists(beginnings, beginning => key.StartsWith(beginning, StringComparison.Ordinal) && Completes(key[beginning.Length..]));

        /// <summary>Whether the program finds it from another key, by an end that it adds or changes: ".name" into ".description".</summary>
        private bool IsDerived(string key) =>
            WithoutEnds(key).Any(stem => written.Contains(stem) || Array.Exists(ends, end => written.Contains(stem + end)));

        private bool Completes(string rest) => WithoutEnds(rest).Prepend(rest).Any(name => names.Contains(name) || name.All(char.IsAsciiDigit));

        private IEnumerable<string> WithoutEnds(string text) =>
            ends.Where(end => text.EndsWith(end, StringComparison.Ordinal)).Select(end => text[..^end.Length]);
    }

    [GeneratedRegex("^[a-z][a-z0-9_]*[:/]([A-Za-z0-9_.:/-]*[.:/_])?$")]
    private static partial Regex Beginning();

    [GeneratedRegex("^[.:][a-z][a-z0-9_.]*$")]
    private static partial Regex End();
}
