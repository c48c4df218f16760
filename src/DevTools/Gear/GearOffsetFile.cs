using System.Globalization;
using System.Text;
using System.Text.Json;
using HammerHatch.Engine.Content;
using HammerHatch.Gear;

namespace HammerHatch.DevTools;

/// <summary>
/// Writes where gear sits on the hero back into the tables that it was read from. Only that field of rows that have changed is touched:
/// order, comments and line ends stay as their authors left them.
/// </summary>
public static class GearOffsetFile
{
    private const string Field = nameof(BattleGearData.playerVisualOffset);

    private static readonly JsonReaderOptions Reading = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly record struct Edit(int Start, int End, string Text);

    /// <summary>Writes the places of all gear; false where a file cannot be written.</summary>
    public static bool Write(ContentFolder files)
    {
        IEnumerable<BattleGearData> gear = AllBattleGear.dictData?.Values.Where(static row => row.SupportsPlayerVisualOffset && row.Origin.Length > 0) ?? [];
        try
        {
            // An origin is a file and a line.
            foreach (IGrouping<string, BattleGearData> table in gear.GroupBy(static row => row.Origin[..row.Origin.LastIndexOf(':')]))
            {
                string path = files.PathOf(table.Key);
                byte[] before = File.ReadAllBytes(path);
                byte[] after = Change(before, table.ToDictionary(static row => row.Name, static row => row.playerVisualOffset, StringComparer.Ordinal));
                if (!after.AsSpan().SequenceEqual(before)) AtomicFile.Write(path, after);
            }
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            GLog.LogError("=== GearOffsetFile: " + exception.Message + " ===");
            return false;
        }
    }

    /// <summary>A table with other places in it.</summary>
    /// <param name="json">The table's text.</param>
    /// <param name="places">The place of each piece by its name; rows of others stay as they are.</param>
    public static byte[] Change(byte[] json, IReadOnlyDictionary<string, Vector2> places)
    {
        var edits = new List<Edit>();
        var reader = new Utf8JsonReader(json, Reading);
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool isGear = reader.ValueTextEquals(nameof(BattleGearData));
            reader.Read();
            if (!isGear || reader.TokenType != JsonTokenType.StartArray)
            {
                reader.Skip();
                continue;
            }
            while (reader.Read() && reader.TokenType == JsonTokenType.StartObject)
                if (ChangeRow(json, ref reader, places) is { } edit) edits.Add(edit);
        }

        var text = new MemoryStream(json.Length + 256);
        int copied = 0;
        foreach (Edit edit in edits)
        {
            text.Write(json, copied, edit.Start - copied);
            text.Write(Encoding.UTF8.GetBytes(edit.Text));
            copied = edit.End;
        }
        text.Write(json, copied, json.Length - copied);
        return text.ToArray();
    }

    /// <summary>Reads a row to its end.</summary>
    private static Edit? ChangeRow(byte[] json, ref Utf8JsonReader reader, IReadOnlyDictionary<string, Vector2> places)
    {
        string name = "";
        (int Name, int Value, int End)? field = null;
        int lastName = 0, lastEnd = 0;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            lastName = (int)reader.TokenStartIndex;
            bool isName = reader.ValueTextEquals("Name"), isPlace = reader.ValueTextEquals(Field);
            reader.Read();
            int value = (int)reader.TokenStartIndex;
            if (isName && reader.TokenType == JsonTokenType.String) name = reader.GetString()!;
            reader.Skip();
            lastEnd = (int)reader.BytesConsumed;
            if (isPlace) field = (lastName, value, lastEnd);
        }
        if (!places.TryGetValue(name, out Vector2 place)) return null;

        (string x, string y) = (Number(place.X), Number(place.Y));
        bool isUsual = x == "0" && y == "0";
        if (field is not { } known)
        {
            if (isUsual) return null;
            // The new field is set off from the one before as that is from its own neighbour.
            int gap = lastName;
            while (IsSpace(json[gap - 1])) gap--;
            return new Edit(lastEnd, lastEnd, $",{Encoding.UTF8.GetString(json, gap, lastName - gap)}\"{Field}\": [{x}, {y}]");
        }
        if (ReadPlace(json, known.Value, known.End) == (x, y)) return null;
        return isUsual && Removal(json, known.Name, known.End) is { } removal ? removal : new Edit(known.Value, known.End, $"[{x}, {y}]");
    }

    /// <summary>Takes a field out together with the comma that parts it from the next one, or from the one before; null where comments stand between.</summary>
    private static Edit? Removal(byte[] json, int start, int end)
    {
        int next = end;
        while (IsSpace(json[next])) next++;
        if (json[next] == ',')
        {
            next++;
            while (IsSpace(json[next])) next++;
            // A trailing comma belongs to the row's end, with the space before the brace.
            if (json[next] != '}') return new Edit(start, next, "");
        }
        int before = start;
        while (IsSpace(json[before - 1])) before--;
        return json[before - 1] == ',' ? new Edit(before - 1, end, "") : null;
    }

    private static (string X, string Y)? ReadPlace(byte[] json, int start, int end)
    {
        using JsonDocument value = JsonDocument.Parse(json.AsMemory(start, end - start), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        return value.RootElement is { ValueKind: JsonValueKind.Array } list && list.GetArrayLength() == 2
            ? (Number(list[0].GetSingle()), Number(list[1].GetSingle()))
            : null;
    }

    /// <summary>Thousandths of a world unit are less than a pixel.</summary>
    private static string Number(float value) => (Math.Round((double)value, 3) + 0.0).ToString("0.###", CultureInfo.InvariantCulture);

    private static bool IsSpace(byte letter) => letter is (byte)' ' or (byte)'\t' or (byte)'\r' or (byte)'\n';
}
