using System.Text.Json;

namespace HammerHatch.Core;

/// <summary>The names in features' records: fields, and rows of tables such as items and gear.</summary>
internal static class SaveNames
{
    /// <summary>Marks a name at which nothing stands.</summary>
    private const string Null = " = null";

    /// <summary>Single things that are owned have longer names, which are no rows.</summary>
    private const int LongestRow = 31;

    private static readonly JsonDocumentOptions Unique = new() { AllowDuplicateProperties = false };
    private static ILookup<int, string> rows = Enumerable.Empty<string>().ToLookup(static name => name.Length);

    /// <summary>All rows of all tables. A name that is one letter off from one of these is a damaged one.</summary>
    public static void Know(IEnumerable<string> names) => rows = names.Where(static name => name.Contains('_')).Distinct().ToLookup(static name => name.Length);

    /// <summary>What stood in the records when they were loaded and is gone since: this version of the game does not know it.</summary>
    public static string[] FindLost(IEnumerable<SavedRecord> before, IEnumerable<SavedRecord> after) =>
        [.. In(before).Except(In(after)).Order(StringComparer.Ordinal)];

    /// <summary>
    /// What is damaged in a record: names of fields that its feature did not take, places at which it cannot stand that nothing is
    /// there, names of rows with a wrong letter, and names that came to stand twice by one.
    /// </summary>
    /// <param name="after">The record as the feature has it.</param>
    public static string[] FindDamaged(SavedRecord before, SavedRecord after)
    {
        // Earlier versions wrote a text within the text.
        if (before.Json.Span[0] == (byte)'"') return [];
        try { JsonDocument.Parse(before.Json, Unique).Dispose(); }
        catch (JsonException exception) { return [exception.Message]; }
        HashSet<string> known = [], names = [], texts = [];
        Read(after, known, []);
        Read(before, names, texts);
        return [.. names.Except(known).Where(static name => !name.Contains('_') || name.EndsWith(Null, StringComparison.Ordinal)), .. texts.Union(names).Where(IsMisspelt)];
    }

    private static bool IsMisspelt(string name) => (name.Length <= LongestRow || name.Contains('_')) && !rows[name.Length].Contains(name) && rows[name.Length].Any(row => DifferInOne(row, name));

    private static bool DifferInOne(string one, string other)
    {
        int differences = 0;
        for (int i = 0; i < one.Length && differences < 2; i++)
            if (one[i] != other[i]) differences++;
        return differences == 1;
    }

    private static HashSet<string> In(IEnumerable<SavedRecord> records)
    {
        HashSet<string> names = new(StringComparer.Ordinal), texts = new(StringComparer.Ordinal);
        foreach (SavedRecord record in records)
            if (record.HasValue) Read(record, names, texts);
        names.UnionWith(texts.Where(static text => text.Contains('_')));
        names.RemoveWhere(static name => name.EndsWith(Null, StringComparison.Ordinal));
        return names;
    }

    private static void Read(SavedRecord record, HashSet<string> names, HashSet<string> texts)
    {
        var reader = new Utf8JsonReader(record.Json.Span);
        string last = "";
        while (reader.Read())
        {
            if (reader.TokenType == JsonTokenType.PropertyName) names.Add(last = reader.GetString()!);
            else if (reader.TokenType == JsonTokenType.Null) names.Add(last + Null);
            else if (reader.TokenType == JsonTokenType.String && (reader.ValueSpan.Length <= LongestRow || reader.ValueSpan.Contains((byte)'_'))) texts.Add(reader.GetString()!);
        }
    }
}
