using System.Runtime.InteropServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Unicode;

namespace HammerHatch.Core;

/// <summary>How saved records stand in JSON: members in their order, enumerations as numbers, letters of all scripts as they are.</summary>
public static class SaveJson
{
    private static readonly byte[] Mark = [0xEF, 0xBB, 0xBF];

    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        // One number that went wrong must not keep the whole game from being saved.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    /// <summary>
    /// The document as it is now, in the shortest form: the main thread's share of a save. What is made of it later no longer
    /// looks at the document.
    /// </summary>
    public static byte[] Snapshot(UserData data) => JsonSerializer.SerializeToUtf8Bytes(data, Options);

    /// <summary>The content of the save file: indented, with a byte-order mark.</summary>
    public static byte[] LayOut(byte[] snapshot)
    {
        var file = new MemoryStream(snapshot.Length * 2);
        file.Write(Mark);
        using (JsonDocument document = JsonDocument.Parse(snapshot))
        using (var writer = new Utf8JsonWriter(file, new JsonWriterOptions { Indented = true, NewLine = "\n", Encoder = Options.Encoder }))
            document.WriteTo(writer);
        return file.ToArray();
    }

    /// <summary>
    /// Maps the content of a save file. Null with a reason where it is damaged: not UTF-8, not JSON, or not a save.
    /// </summary>
    public static UserData? Read(ReadOnlySpan<byte> file, out string fault)
    {
        if (file.StartsWith(Mark)) file = file[Mark.Length..];
        fault = "";
        if (!Utf8.IsValid(file)) fault = "not UTF-8";
        else
        {
            try
            {
                if (JsonSerializer.Deserialize<UserData>(file, Options) is { } data) return data;
                fault = "empty";
            }
            catch (Exception exception) { fault = exception.Message; }
        }
        return null;
    }
}

/// <summary>Features' records pass through as they are, the unknown ones too.</summary>
internal sealed class ModuleDataConverter : JsonConverter<OrderedDictionary<string, JsonElement>>
{
    public override OrderedDictionary<string, JsonElement> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException("moduleData is no object");
        OrderedDictionary<string, JsonElement> modules = new(StringComparer.Ordinal);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string key = reader.GetString()!;
            reader.Read();
            modules[key] = JsonElement.ParseValue(ref reader);
        }
        return modules;
    }

    public override void Write(Utf8JsonWriter writer, OrderedDictionary<string, JsonElement> value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        foreach ((string key, JsonElement record) in value)
        {
            writer.WritePropertyName(key);
            if (record.ValueKind == JsonValueKind.Undefined) writer.WriteNullValue();
            else writer.WriteRawValue(JsonMarshal.GetRawUtf8Value(record), skipInputValidation: true);
        }
        writer.WriteEndObject();
    }
}
