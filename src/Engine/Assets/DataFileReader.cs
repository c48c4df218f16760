/*
 * Turns one JSON file into rows of the shared DataSet in two passes over the same bytes.
 * CreateRows walks the tables, makes an instance for each named row and keeps the row's byte span;
 * FillRows parses each span again and sets the fields through DataMember and DataValues.
 * DataSet.Read finishes the first pass for all files before it begins the second, because a field
 * can only refer to a row that the set already holds. Faults become DataProblems in the set, and
 * reading goes on where it can.
 */
using System.Text.Json;

namespace HammerHatch.Engine.Assets;

/// <summary>
/// Reads the rows of one file: first their names, so that all rows of all files exist, then their fields. It walks the text
/// itself, so that every fault can be told with its line.
/// </summary>
/// <param name="values">The same for all files: what it has learned about a kind of value is its own.</param>
internal sealed class DataFileReader(DataSet set, string file, byte[] json, DataValues values)
{
    /// <summary>
    /// Byte offsets into the file, End exclusive. Only rows that the set accepted are here, so a
    /// duplicate is reported but never filled.
    /// </summary>
    private readonly List<(DataAsset Row, int Start, int End)> found = [];

    public void CreateRows()
    {
        try { WalkTables(); }
        catch (JsonException exception)
        {
            // Broken JSON ends the walk of this file only; rows completed before it stay and are
            // filled. LineNumber counts from 0, hence the 1 added.
            set.Report(new DataProblem(file, (int)(exception.LineNumber ?? 0) + 1, exception.Message));
        }
    }

    public void FillRows()
    {
        foreach ((DataAsset row, int start, int end) in found) Fill(row, start, end);
    }

    private static JsonReaderOptions Reading => new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private void WalkTables()
    {
        var reader = new Utf8JsonReader(json, Reading);
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string name = reader.GetString()!;
            Type? type = set.TypeOf(name);
            if (type == null) Report(reader.TokenStartIndex, $"There is no kind of row '{name}'.");
            reader.Read();
            if (type == null || reader.TokenType != JsonTokenType.StartArray)
            {
                if (type != null) Report(reader.TokenStartIndex, $"'{name}' must be a list of rows.");
                reader.Skip();
                continue;
            }
            while (reader.Read() && reader.TokenType == JsonTokenType.StartObject) Create(type, ref reader);
        }
    }

    private void Create(Type type, ref Utf8JsonReader reader)
    {
        int start = (int)reader.TokenStartIndex;
        string? name = null;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool isName = reader.ValueTextEquals("Name"u8);
            reader.Read();
            if (isName && reader.TokenType == JsonTokenType.String) name = reader.GetString();
            else reader.Skip();
        }

        if (string.IsNullOrEmpty(name))
        {
            Report(start, $"A row of {type.Name} has no Name.");
            return;
        }
        var row = (DataAsset)Activator.CreateInstance(type)!;
        row.Name = name;
        row.Origin = $"{file}:{LineAt(start)}";
        // The reader stands on the row's closing brace, a single byte: with the brace at byte 57,
        // End is 58.
        if (set.Add(row)) found.Add((row, start, (int)reader.TokenStartIndex + 1));
        else Report(start, $"A second {type.Name} is named '{name}'.");
    }

    private void Fill(DataAsset row, int start, int end)
    {
        Dictionary<string, DataMember> members = DataMember.OfRow(row.GetType());
        var reader = new Utf8JsonReader(json.AsSpan(start, end - start), Reading);
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string name = reader.GetString()!;
            // This reader counts from the row's start, so start is added: a name at 12 in a row
            // that begins at 20 lies at 32 in the file.
            long at = start + reader.TokenStartIndex;
            reader.Read();
            if (!members.TryGetValue(name, out DataMember? member))
            {
                Report(at, $"{row.GetType().Name} has no field '{name}'.");
                reader.Skip();
                continue;
            }

            // The value is read with a copy, while the main reader skips it. However far a failed
            // read got, the loop goes on at the next field.
            Utf8JsonReader value = reader;
            reader.Skip();
            try
            {
                member.Set(row, values.Read(ref value, member));
                foreach (string fault in values.TakeFaults()) Report(at, $"{row.Name}.{fault}");
            }
            catch (JsonException exception) { Report(at, $"{row.Name}.{name}: {Plain(exception)}"); }
        }
    }

    private static string Plain(JsonException exception)
    {
        // The library appends a path and position that do not count from the file's start, so they
        // are cut off; LineAt gives the line instead.
        int tail = exception.Message.IndexOf(" Path: ", StringComparison.Ordinal);
        return tail < 0 ? exception.Message : exception.Message[..tail];
    }

    private void Report(long offset, string text) => set.Report(new DataProblem(file, LineAt(offset), text));

    private int LineAt(long offset) => json.AsSpan(0, (int)offset).Count((byte)'\n') + 1;
}
