/*
 * Yields a table file again and again as text, each time with a single mistake in it. Of parses
 * the file once and changes that one tree in place: it makes a mistake, writes the tree out and
 * undoes it before it yields. MistakesIn and Twice only describe mistakes, as pairs of actions to
 * make and undo them, and Worse picks the bad values. SpoilCommand writes each text into its copy
 * of the content and runs the checks on it.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>A mistake in a table, as people make them.</summary>
/// <param name="Where">Kind of row and field: "ShopData.listRewardData.num".</param>
/// <param name="Kind">"missing", "negative", "zero", "mistyped" or "doubled".</param>
/// <param name="Json">The whole file with the mistake in it.</param>
internal sealed record Spoiled(ContentFile File, string Row, string Where, string Kind, string Was, string Json);

/// <summary>Makes one mistake of each kind in each field of each kind of row.</summary>
internal static class Spoiling
{
    private static readonly JsonDocumentOptions Reading = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static IEnumerable<Spoiled> Of(ContentFile file)
    {
        JsonObject tables = JsonNode.Parse(file.ReadText(), documentOptions: Reading)!.AsObject();
        // Each mistake is made once per field of a kind, in the first row that offers it. If num
        // is 0 in the first row and 5 in the second, "negative" comes from the first and "zero"
        // from the second.
        HashSet<string> made = [];
        // The rows are copied to a list first, because doubling a row changes the array during the
        // walk.
        foreach ((string kind, JsonNode? rows) in tables)
            foreach (JsonObject row in rows!.AsArray().Select(static row => row!.AsObject()).ToList())
            {
                string name = row["Name"]?.ToString() ?? "";
                foreach ((string where, string mistake, string was, Action make, Action undo) in MistakesIn(row, kind).Append(Twice(rows.AsArray(), kind, row)))
                {
                    if (!made.Add(where + ' ' + mistake)) continue;
                    make();
                    string json = tables.ToJsonString();
                    undo();
                    yield return new Spoiled(file, name, where, mistake, was, json);
                }
            }
    }

    /// <summary>
    /// The clone is needed because a node can have only one parent. Undoing takes away the last
    /// entry, which is the clone as long as nothing else was added in between.
    /// </summary>
    private static (string, string, string, Action, Action) Twice(JsonArray list, string where, JsonNode one) =>
        (where, "doubled", "", () => list.Add(one.DeepClone()), () => list.RemoveAt(list.Count - 1));

    private static IEnumerable<(string Where, string Mistake, string Was, Action Make, Action Undo)> MistakesIn(JsonObject thing, string where)
    {
        // Walks a copy of the fields, since they are removed and set while the caller holds the
        // enumerator. A removed field comes back at the end of its object, so the order may change
        // but not the content.
        foreach ((string name, JsonNode? value) in thing.ToList())
        {
            string at = where + '.' + name;
            Action undo = () => thing[name] = value;
            yield return (at, "missing", Short(value), () => thing.Remove(name), undo);
            foreach ((string mistake, JsonNode worse) in Worse(value)) yield return (at, mistake, Short(value), () => thing[name] = worse, undo);

            // An object, or the objects in a list, are searched under the path of their field, as
            // RowsAreAlike does it.
            foreach (JsonObject inner in value is JsonObject only ? [only] : value is JsonArray list ? list.OfType<JsonObject>().ToList() : [])
                foreach (var mistake in MistakesIn(inner, at)) yield return mistake;
            if (value is not JsonArray { Count: > 0 } entries) continue;
            // The first entry stands for the whole list. Lists that begin with a number are not
            // doubled, for numbers may repeat.
            if (entries[0] is { } first && first.GetValueKind() != JsonValueKind.Number) yield return Twice(entries, at, first);
            foreach ((string mistake, JsonNode worse) in Worse(entries[0]))
            {
                // Kept before the change, because entries[0] is already the bad value when undo
                // runs.
                JsonNode? entry = entries[0];
                yield return (at, mistake, Short(entry), () => entries[0] = worse, () => entries[0] = entry);
            }
        }
    }

    /// <summary>
    /// Only plain values get worse. "iron" becomes "iiron", while text that is empty or does not
    /// begin with an ASCII letter is left alone. 5 gives 0 and -5, 0 gives only -1, and -2 gives
    /// only 0.
    /// </summary>
    private static IEnumerable<(string Mistake, JsonNode Worse)> Worse(JsonNode? value)
    {
        if (value is not JsonValue) yield break;
        if (value.GetValueKind() == JsonValueKind.String && value.ToString() is { Length: > 0 } text && char.IsAsciiLetter(text[0])) yield return ("mistyped", text[0] + text);
        if (value.GetValueKind() != JsonValueKind.Number) yield break;
        double number = value.GetValue<double>();
        if (number != 0) yield return ("zero", 0);
        if (number >= 0) yield return ("negative", JsonNode.Parse(number == 0 ? "-1" : "-" + value.ToJsonString())!);
    }

    private static string Short(JsonNode? value) => value?.ToJsonString() is not { } text ? "null" : text.Length > 40 ? text[..40] + "…" : text;
}
