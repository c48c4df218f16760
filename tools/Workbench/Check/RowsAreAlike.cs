/*
 * Learns from the table files what is usual, then reports the odd one out. Find parses the raw
 * JSON and hands the rows to Look, which walks down through nested objects and lists and counts
 * them in kinds under a dotted path such as "ShopData.listRewardData". Only when all files are
 * counted does Unlike compare the counts of each Kind with those of its fields. The raw JSON is
 * needed because it shows which fields were written; the loaded rows serve to find the file and
 * line of a fault.
 */
using System.Text.Json;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// A row that lacks what all others of its kind have, names itself otherwise than they do, or names a thing twice as none of them does:
/// somebody has forgotten or copied it. Whoever means it writes it down: what a field begins with, it may also say.
/// </summary>
public sealed class RowsAreAlike : IContentCheck
{
    /// <summary>Fewer rows do not tell what is usual.</summary>
    private const int Enough = 3;

    /// <summary>The same enemies may come twice.</summary>
    private const string Waves = "WavePatternData";

    private static readonly JsonDocumentOptions Reading = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// By dotted path. Entries of a list share the path of their field, without an index, so those
    /// of all rows are compared with one another.
    /// </summary>
    private readonly Dictionary<string, Kind> kinds = new(StringComparer.Ordinal);

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        // One instance may be asked again, as SpoilCommand does for each mistake; old counts would
        // make every row look usual or odd wrongly.
        kinds.Clear();
        List<JsonDocument> files = [];
        foreach (ContentFile file in content.Files("tables", ".json"))
        {
            try { files.Add(JsonDocument.Parse(file.ReadBytes(), Reading)); }
            catch (JsonException) { continue; } // JsonFilesParse tells it
            foreach (JsonProperty table in files[^1].RootElement.EnumerateObject())
                if (table.Value.ValueKind == JsonValueKind.Array)
                    foreach (JsonElement row in table.Value.EnumerateArray()) Look(row, table.Name, (table.Name, NameOf(row)));
        }

        // The place of a fault is table name and row name, so the lookup works where a table is
        // called after the class of its rows. A fault whose row did not load is dropped.
        Dictionary<(string, string), DataAsset> rows = CheckedGame.Of(content).Tables.All.ToDictionary(static row => (row.GetType().Name, row.Name));
        List<DataProblem> problems = [];
        foreach (((string, string) place, string fault) in kinds.Values.SelectMany(static kind => kind.Unlike()))
            if (rows.TryGetValue(place, out DataAsset? row)) problems.Add(row.Problem(fault));
        foreach (JsonDocument file in files) file.Dispose();
        return problems;
    }

    /// <summary>
    /// Counts one object and what stands in it. The row stays that of the table however deep the
    /// walk goes, since faults are told at rows; whatever is no object ends the walk.
    /// </summary>
    private void Look(JsonElement thing, string where, (string, string) row)
    {
        if (thing.ValueKind != JsonValueKind.Object) return;
        if (!kinds.TryGetValue(where, out Kind? kind)) kinds[where] = kind = new Kind(where);
        kind.Rows.Add(row);
        foreach (JsonProperty field in thing.EnumerateObject())
        {
            Field known = kind.FieldOf(field.Name);
            known.Rows.Add(row);
            // Strings are sorted by whether they repeat the row's name, so that Unlike can find
            // the one that breaks such a habit.
            if (field.Value.ValueKind == JsonValueKind.String && field.Name != nameof(DataAsset.Name)) (field.Value.ValueEquals(row.Item2) ? known.Named : known.Unnamed).Add(row);
            if (field.Value.ValueKind != JsonValueKind.Array) Look(field.Value, where + '.' + field.Name, row);
            else
            {
                List<JsonElement> entries = [.. field.Value.EnumerateArray()];
                // Entries are compared as they are written, so two equal objects with different
                // spacing count as different. One number in a list exempts the whole list: [5, 5]
                // is fine, ["a", "a"] is not.
                if (!where.StartsWith(Waves, StringComparison.Ordinal) && entries.TrueForAll(static entry => entry.ValueKind != JsonValueKind.Number)
                    && entries.DistinctBy(static entry => entry.GetRawText()).Count() < entries.Count) known.Twice.Add(row);
                foreach (JsonElement entry in entries) Look(entry, where + '.' + field.Name, row);
            }
        }
    }

    private static string NameOf(JsonElement row) =>
        row.ValueKind == JsonValueKind.Object && row.TryGetProperty(nameof(DataAsset.Name), out JsonElement name) ? name.ToString() : "";

    /// <summary>Objects of one kind: rows, or what stands in a field of theirs.</summary>
    private sealed class Kind(string where)
    {
        private readonly Dictionary<string, Field> fields = new(StringComparer.Ordinal);

        public List<(string, string)> Rows { get; } = [];

        public Field FieldOf(string name) => fields.TryGetValue(name, out Field? field) ? field : fields[name] = new Field();

        public IEnumerable<((string, string) Row, string Fault)> Unlike()
        {
            foreach ((string name, Field field) in fields)
            {
                // Cuts off the table, which the problem's row implies:
                // "ShopData.listRewardData.num" becomes "listRewardData.num".
                string at = (where + '.' + name)[(where.Split('.')[0].Length + 1)..];
                // One object lacks the field and at least three have it, so a kind needs four
                // objects before this speaks.
                if (field.Rows.Count == Rows.Count - 1 && field.Rows.Count >= Enough) yield return (Missing(Rows, field.Rows), $"has no {at}, as all others have");
                if (field.Unnamed.Count == 1 && field.Named.Count >= Enough) yield return (field.Unnamed[0], $"has a {at} other than its name, unlike all others");
                if (field.Twice.Count == 1) yield return (field.Twice[0], $"names the same twice in {at}, unlike all others");
            }
        }

        /// <summary>
        /// A row stands in the lists once for each of its objects, so one entry is removed per
        /// find, not all equal ones: of A, A, B, C without A, B, C there remains A. The caller
        /// makes sure that one is left over.
        /// </summary>
        private static (string, string) Missing(List<(string, string)> all, List<(string, string)> have)
        {
            List<(string, string)> rest = [.. all];
            foreach ((string, string) row in have) rest.Remove(row);
            return rest[0];
        }
    }

    private sealed class Field
    {
        public List<(string, string)> Rows { get; } = [];

        public List<(string, string)> Named { get; } = [];

        public List<(string, string)> Unnamed { get; } = [];

        public List<(string, string)> Twice { get; } = [];
    }
}
