using System.Text.Json;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>The texts that stand in a file as values, with their lines.</summary>
internal static class JsonTexts
{
    /// <summary>Those of all files of some subjects.</summary>
    public static IEnumerable<string> Of(ContentFolder content, params string[] subjects) =>
        subjects.SelectMany(subject => content.Files(subject, ".json")).SelectMany(static file => In(file.ReadBytes())).Select(static text => text.Text);

    /// <param name="json">The file.</param>
    /// <param name="except">A field that is left out.</param>
    public static List<(string Text, int Line)> In(byte[] json, string? except = null)
    {
        var found = new List<(string, int)>();
        var reader = new Utf8JsonReader(json, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        int line = 1, counted = 0;
        try
        {
            while (reader.Read())
            {
                if (except != null && reader.TokenType == JsonTokenType.PropertyName && reader.ValueTextEquals(except))
                {
                    reader.Skip();
                    continue;
                }
                if (reader.TokenType != JsonTokenType.String) continue;
                int at = (int)reader.TokenStartIndex;
                line += json.AsSpan(counted, at - counted).Count((byte)'\n');
                counted = at;
                found.Add((reader.GetString()!, line));
            }
        }
        catch (JsonException) { } // TablesAreSound tells it
        return found;
    }
}
