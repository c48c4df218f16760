using System.Reflection;
using System.Text.RegularExpressions;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// Every text that a table or the program asks for exists in English. Keys are known by their form: "subject:name", or
/// "subject/name" for subjects that write theirs so; a field that is marked as a key holds one whatever its form.
/// </summary>
public sealed partial class TextKeysExist : IContentCheck
{
    /// <summary>Names in the program that have the form of a key but are none: pages and their places, and a key that is replaced when it is read.</summary>
    private static readonly string[] NoKeys = ["ui:", "overlay:", "popup:", "item:currency.scrap"];

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        var texts = new TextTable(content, nameof(LanguageType.en));
        HashSet<string> slashed = [.. texts.Entries.Keys.Where(key => !key.Contains(':')).Select(SubjectOf)];
        bool IsKey(string text) => KeyForm().IsMatch(text) && (text.Contains(':') || slashed.Contains(SubjectOf(text)));

        foreach (ContentFile file in content.Files("tables", ".json").Concat(content.Files("config", ".json")))
            foreach ((string text, int line) in JsonTexts.In(file.ReadBytes()))
                if (IsKey(text) && !texts.Entries.ContainsKey(text)) yield return new DataProblem(file.Name, line, $"the text '{text}' does not exist");

        foreach (DataAsset row in CheckedGame.Of(content).Tables.All)
            foreach (string text in MarkedKeys(row))
                if (!IsKey(text) && !texts.Entries.ContainsKey(text)) yield return row.Problem($"asks for the text '{text}', which does not exist");

        foreach (string text in ProgramTexts.OfGame())
        {
            if (!IsKey(text) || texts.Entries.ContainsKey(text) || NoKeys.Any(beginning => text.StartsWith(beginning, StringComparison.Ordinal))) continue;
            // The program completes such a beginning with a name.
            if (text[^1] is '.' or '_' or '/' && texts.Entries.Keys.Any(key => key.StartsWith(text, StringComparison.Ordinal))) continue;
            yield return new DataProblem("text/en", 0, $"the program asks for the text '{text}', which does not exist");
        }

        foreach (DataProblem problem in NamesWithoutDescription(texts)) yield return problem;
    }

    /// <summary>The program derives the key of a description from that of the name: a subject describes all that it names, or nothing.</summary>
    private static IEnumerable<DataProblem> NamesWithoutDescription(TextTable texts)
    {
        const string Name = ".name", Description = ".description";
        HashSet<string> describing = [.. texts.Entries.Keys.Where(key => key.EndsWith(Description, StringComparison.Ordinal)).Select(SubjectOf)];
        foreach (TextEntry text in texts.Entries.Values)
            if (text.Key.EndsWith(Name, StringComparison.Ordinal) && describing.Contains(SubjectOf(text.Key)) && !texts.Entries.ContainsKey(text.Key[..^Name.Length] + Description))
                yield return new DataProblem(text.File, text.Line, $"'{text.Key}' has no description beside it, as the others have");
    }

    /// <summary>What stands in the fields that are marked as keys, those of the lines within a row included.</summary>
    private static IEnumerable<string> MarkedKeys(object row)
    {
        foreach (PropertyInfo field in row.GetType().GetProperties().Where(field => field.CanWrite))
        {
            object? value = field.GetValue(row);
            if (value is string { Length: > 0 } text && field.IsDefined(typeof(LocalizationKeyAttribute))) yield return text;
            if (value is not IEnumerable<object> lines) continue;
            foreach (string key in lines.Where(line => line is not (null or string or DataAsset)).SelectMany(MarkedKeys)) yield return key;
        }
    }

    private static string SubjectOf(string key) => key[..key.AsSpan().IndexOfAny(':', '/')];

    [GeneratedRegex("^[a-z][a-z0-9_]*[:/][a-z0-9][A-Za-z0-9_.:/-]*$")]
    private static partial Regex KeyForm();
}
