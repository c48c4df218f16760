using System.Collections.Frozen;
using System.Text.Json;

namespace HammerHatch.Core;

/// <summary>The names in features' records: fields, and rows of tables such as items and gear.</summary>
internal static class SaveNames
{
    /// <summary>Marks a name at which nothing stands.</summary>
    private const string Null = " = null";

    private static FrozenSet<string> rows = [];

    /// <summary>All rows of all tables. A name that is one letter off from one of these is a damaged one.</summary>
    public static void Know(IEnumerable<string> names) => rows = names.Where(IsRow).ToFrozenSet(StringComparer.Ordinal);

    /// <summary>What stood in the records when they were loaded and is gone since: this version of the game does not know it.</summary>
    public static string[] FindLost(IEnumerable<SavedRecord> before, IEnumerable<SavedRecord> after) =>
        [.. In(before).Except(In(after)).Order(StringComparer.Ordinal)];

    /// <summary>
    /// What is damaged in a record: names of fields that its feature did not take, places at which it cannot stand that nothing is
    /// there, and names of rows with a wrong letter.
    /// </summary>
    /// <param name="after">The record as the feature has it.</param>
    public static string[] FindDamaged(SavedRecord before, SavedRecord after)
    {
        // Earlier versions wrote a text within the text.
        if (before.Json.Span[0] == (byte)'"') return [];
        HashSet<string> names = In([before], withNull: true), known = In([after], withNull: true);
        return [.. names.Where(name => IsRow(name) && !name.EndsWith(Null, StringComparison.Ordinal) ? IsMisspelt(name) : !known.Contains(name)).Order(StringComparer.Ordinal)];
    }

    private static bool IsRow(string name) => name.Contains('_');

    private static bool IsMisspelt(string name) => !rows.Contains(name) && rows.Any(row => row.Length == name.Length && DifferInOne(row, name));

    private static bool DifferInOne(string one, string other)
    {
        int differences = 0;
        for (int i = 0; i < one.Length && differences < 2; i++)
            if (one[i] != other[i]) differences++;
        return differences == 1;
    }

    private static HashSet<string> In(IEnumerable<SavedRecord> records, bool withNull = false)
    {
        HashSet<string> names = new(StringComparer.Ordinal);
        foreach (SavedRecord record in records)
        {
            if (!record.HasValue) continue;
            var reader = new Utf8JsonReader(record.Json.Span);
            string last = "";
            while (reader.Read())
            {
                if (reader.TokenType == JsonTokenType.PropertyName) names.Add(last = reader.GetString()!);
                else if (reader.TokenType == JsonTokenType.String && reader.ValueSpan.Contains((byte)'_')) names.Add(reader.GetString()!);
                else if (withNull && reader.TokenType == JsonTokenType.Null) names.Add(last + Null);
            }
        }
        return names;
    }
}
