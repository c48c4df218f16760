using System.Text.Json;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>A text that players read, and where it stands.</summary>
/// <param name="File">Name in the content folder.</param>
/// <param name="Line">From 1.</param>
internal sealed record TextEntry(string Key, string Text, string File, int Line);

/// <summary>All texts of one language with their places.</summary>
internal sealed class TextTable
{
    public Dictionary<string, TextEntry> Entries { get; } = new(StringComparer.Ordinal);

    /// <summary>What is wrong with the files themselves: a key that stands twice, a value that is no text.</summary>
    public List<DataProblem> Problems { get; } = [];

    public TextTable(ContentFolder content, string language)
    {
        foreach (ContentFile file in content.Files("text/" + language, ".json"))
        {
            try { Read(file); }
            catch (JsonException) { } // JsonFilesParse tells it
        }
    }

    private void Read(ContentFile file)
    {
        byte[] json = file.ReadBytes();
        var reader = new Utf8JsonReader(json);
        int line = 1, counted = 0;
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            int at = (int)reader.TokenStartIndex;
            line += json.AsSpan(counted, at - counted).Count((byte)'\n');
            counted = at;
            string key = reader.GetString()!;
            reader.Read();
            if (reader.TokenType != JsonTokenType.String)
            {
                Problems.Add(new DataProblem(file.Name, line, $"'{key}' is no text"));
                reader.Skip();
                continue;
            }
            if (!Entries.TryAdd(key, new TextEntry(key, reader.GetString()!, file.Name, line)))
                Problems.Add(new DataProblem(file.Name, line, $"'{key}' stands in {Entries[key].File}:{Entries[key].Line} already"));
        }
    }
}
