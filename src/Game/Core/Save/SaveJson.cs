using System.Buffers;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Unicode;

namespace HammerHatch.Core;

/// <summary>How saved records stand in JSON: members in their order, enumerations as numbers, letters of all scripts as they are.</summary>
public static class SaveJson
{
    /// <summary>The byte-order mark at the start of a save file.</summary>
    public static ReadOnlySpan<byte> Mark => [0xEF, 0xBB, 0xBF];

    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        // One number that went wrong must not keep the whole game from being saved.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private static readonly JsonWriterOptions Compact = new() { Encoder = Options.Encoder, SkipValidation = true };

    /// <summary>Writes a value in the shortest form, in the place of what the buffer held.</summary>
    internal static void Write<T>(T value, ArrayBufferWriter<byte> buffer)
    {
        buffer.ResetWrittenCount();
        using var writer = new Utf8JsonWriter(buffer, Compact);
        JsonSerializer.Serialize(writer, value, Options);
    }

    /// <summary>
    /// Maps the content of a save file. Null with a reason where it is damaged: not UTF-8, not JSON, or some other document, which
    /// would read as a player who has nothing.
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
                if (JsonSerializer.Deserialize<UserData>(file, Options) is { } data && (data.userAccount != null || data.moduleData != null)) return data;
                fault = "no save";
            }
            catch (Exception exception) { fault = exception.Message; }
        }
        return null;
    }
}

/// <summary>A feature's record as JSON text, in UTF-8.</summary>
public readonly record struct SavedRecord(ReadOnlyMemory<byte> Json)
{
    /// <summary>Whether there is anything but "null".</summary>
    public bool HasValue => Json.Length > 0 && !Json.Span.SequenceEqual("null"u8);

    public static SavedRecord Of<T>(T record) => new(JsonSerializer.SerializeToUtf8Bytes(record, SaveJson.Options));

    /// <summary>The same in a buffer that is used again: the result holds until the next one is made in it.</summary>
    public static SavedRecord Of<T>(T record, ArrayBufferWriter<byte> buffer)
    {
        SaveJson.Write(record, buffer);
        return new SavedRecord(buffer.WrittenMemory);
    }

    /// <summary>The record that the text describes. A text within the text, from earlier versions, is read like the record itself.</summary>
    public T To<T>() where T : class, new() =>
        (Json.Span[0] == (byte)'"'
            ? JsonSerializer.Deserialize<T>(JsonSerializer.Deserialize<string>(Json.Span)!, SaveJson.Options)
            : JsonSerializer.Deserialize<T>(Json.Span, SaveJson.Options)) ?? new T();

    public override string ToString() => Encoding.UTF8.GetString(Json.Span);
}

/// <summary>Features' records pass through as they are, the unknown ones too.</summary>
internal sealed class ModuleDataConverter : JsonConverter<OrderedDictionary<string, SavedRecord>>
{
    public override OrderedDictionary<string, SavedRecord> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException("moduleData is no object");
        OrderedDictionary<string, SavedRecord> modules = new(StringComparer.Ordinal);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string key = reader.GetString()!;
            reader.Read();
            modules[key] = new SavedRecord(JsonMarshal.GetRawUtf8Value(JsonElement.ParseValue(ref reader)).ToArray());
        }
        return modules;
    }

    public override void Write(Utf8JsonWriter writer, OrderedDictionary<string, SavedRecord> value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        foreach ((string key, SavedRecord record) in value)
        {
            writer.WritePropertyName(key);
            writer.WriteRawValue(record.Json.Length == 0 ? "null"u8 : record.Json.Span, skipInputValidation: true);
        }
        writer.WriteEndObject();
    }
}
