using System.Text.Json;

namespace HammerHatch.Core;

/// <summary>The names in features' records: fields, and rows of tables such as items and gear.</summary>
internal static class SaveNames
{
    /// <summary>What stood in the records when they were loaded and is gone since: this version of the game does not know it.</summary>
    public static string[] FindLost(IEnumerable<SavedRecord> before, IEnumerable<SavedRecord> after) =>
        [.. In(before).Except(In(after)).Order(StringComparer.Ordinal)];

    private static HashSet<string> In(IEnumerable<SavedRecord> records)
    {
        HashSet<string> names = new(StringComparer.Ordinal);
        foreach (SavedRecord record in records)
        {
            if (!record.HasValue) continue;
            var reader = new Utf8JsonReader(record.Json.Span);
            while (reader.Read())
                if (reader.TokenType == JsonTokenType.PropertyName || reader.TokenType == JsonTokenType.String && reader.ValueSpan.Contains((byte)'_'))
                    names.Add(reader.GetString()!);
        }
        return names;
    }
}
