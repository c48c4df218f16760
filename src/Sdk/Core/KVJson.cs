/*
 * Turns JSON into records and back with one set of options. Read parses the text into a document,
 * turns away anything but a JSON object, and deserializes it through the converters in Options,
 * which put an empty or zero value in place of many unfit ones. RowsConverter hands the same
 * options to its rows, so the rules also hold inside lists. Write uses these options too, while
 * IsValid only parses.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace HammerHatch.Sdk;

/// <summary>
/// Reads and writes records by the names of their public fields. Much of what comes in was written elsewhere, so reading forgives:
/// quoted numbers and flags, numbers for texts, rows that are none. What is no document at all gives null, never an error.
/// </summary>
public static class KVJson
{
    /// <summary>
    /// IncludeFields is needed because the serializer skips public fields by default, and the
    /// relaxed encoder leaves letters such as é unescaped. Each number converter pairs a rule for
    /// numbers with one for texts. Read as int, 3000000000 and 1.5 both give 0, since TryGetInt32
    /// refuses them; as long, the first is kept. A bool takes a number as false.
    /// </summary>
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters =
        {
            new TextConverter(), new RowsConverter(),
            new NumberConverter<int>(static number => number.TryGetInt32(out int value) ? value : 0, static text => KVUtil.ParseInt(text), static (writer, value) => writer.WriteNumberValue(value)),
            new NumberConverter<long>(static number => number.TryGetInt64(out long value) ? value : 0,
                static text => long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : 0, static (writer, value) => writer.WriteNumberValue(value)),
            new NumberConverter<float>(static number => (float)Finite(number.GetDouble()), static text => (float)Finite((float)KVUtil.ParseDouble(text)), static (writer, value) => writer.WriteNumberValue((float)Finite(value))),
            new NumberConverter<double>(static number => Finite(number.GetDouble()), KVUtil.ParseDouble, static (writer, value) => writer.WriteNumberValue(Finite(value))),
            new NumberConverter<bool>(static _ => false, static text => text.Equals(KVDText.Yes, StringComparison.OrdinalIgnoreCase), static (writer, value) => writer.WriteBooleanValue(value)),
        },
    };

    /// <param name="text">A JSON object.</param>
    /// <param name="isDocument">Whether its keys are those of such a document; null for any object.</param>
    public static T? Read<T>(string? text, Func<JsonElement, bool>? isDocument = null) where T : class
    {
        if (string.IsNullOrWhiteSpace(text)) return null;
        try
        {
            using JsonDocument document = JsonDocument.Parse(text);
            // The root is known to be an object before isDocument is asked, so that may look up
            // keys. Without isDocument the test is null == false, which does not hold, and any
            // object passes. The text [1] gives null, {} a record with its defaults.
            if (document.RootElement.ValueKind != JsonValueKind.Object || isDocument?.Invoke(document.RootElement) == false) return null;
            return document.RootElement.Deserialize<T>(Options);
        }
        // Half a character is no JSON either, but is told in other words.
        catch (Exception exception) when (exception is JsonException or ArgumentException or InvalidOperationException or FormatException or OverflowException) { return null; }
    }

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    /// <summary>
    /// Accepts any JSON value, so 5 and [1] are valid here although Read gives null for them.
    /// </summary>
    public static bool IsValid(string text)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(text);
            return true;
        }
        catch (Exception exception) when (exception is JsonException or ArgumentException) { return false; }
    }

    /// <summary>
    /// JSON has no NaN or infinity and the writer throws on them, so they become 0.
    /// </summary>
    private static double Finite(double value) => double.IsFinite(value) ? value : 0;

    /// <summary>Texts also take numbers and flags as they are written. Missing ones are empty.</summary>
    private sealed class TextConverter : JsonConverter<string>
    {
        /// <summary>
        /// Without this the serializer would deal with null itself, and neither Read nor Write
        /// could turn it into an empty text.
        /// </summary>
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.String) return reader.GetString()!;
            if (reader.TokenType == JsonTokenType.Null) return "";
            using JsonDocument value = JsonDocument.ParseValue(ref reader);
            // The raw text keeps the spelling of the source: 1.50 becomes "1.50" and true becomes
            // "true".
            return value.RootElement.GetRawText();
        }

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value ?? "");
    }

    private sealed class NumberConverter<T>(Func<JsonElement, T> fromNumber, Func<string, T> fromText, Action<Utf8JsonWriter, T> write) : JsonConverter<T> where T : struct
    {
        /// <summary>
        /// ParseValue takes the whole value, even an object or array, so the reader stops where the
        /// serializer expects it. False, null, objects and arrays give the default; True goes
        /// through fromText as the yes text, which makes a bool true.
        /// </summary>
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using JsonDocument value = JsonDocument.ParseValue(ref reader);
            return value.RootElement.ValueKind switch
            {
                JsonValueKind.Number => fromNumber(value.RootElement),
                JsonValueKind.String => fromText(value.RootElement.GetString()!),
                JsonValueKind.True => fromText(KVDText.Yes),
                _ => default,
            };
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => write(writer, value);
    }

    /// <summary>Lists of records drop what is none; a missing list is empty.</summary>
    private sealed class RowsConverter : JsonConverterFactory
    {
        /// <summary>
        /// Matches List&lt;&gt; itself; arrays and dictionaries keep the serializer's own
        /// converters.
        /// </summary>
        public override bool CanConvert(Type typeToConvert) => typeToConvert.IsGenericType && typeToConvert.GetGenericTypeDefinition() == typeof(List<>);

        /// <summary>
        /// The element type is known only at run time, so the converter is built by reflection:
        /// List&lt;int&gt; gets a Rows&lt;int&gt;.
        /// </summary>
        public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(Rows<>).MakeGenericType(typeToConvert.GetGenericArguments()[0]))!;

        private sealed class Rows<T> : JsonConverter<List<T>>
        {
            /// <summary>
            /// A string is a class too, but must not count as a record, or text rows would be
            /// dropped for not being objects.
            /// </summary>
            private static readonly bool IsRecord = typeof(T).IsClass && typeof(T) != typeof(string);

            public override bool HandleNull => true;

            public override List<T> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
            {
                var rows = new List<T>();
                using JsonDocument value = JsonDocument.ParseValue(ref reader);
                // Tested after the value was taken from the reader, so null or a number gives an
                // empty list and reading goes on behind it.
                if (value.RootElement.ValueKind != JsonValueKind.Array) return rows;
                // In a list of records, [{}, 5, null] keeps only the first row.
                foreach (JsonElement row in value.RootElement.EnumerateArray())
                    if ((!IsRecord || row.ValueKind == JsonValueKind.Object) && row.Deserialize<T>(options) is { } read) rows.Add(read);
                return rows;
            }

            public override void Write(Utf8JsonWriter writer, List<T> value, JsonSerializerOptions options)
            {
                writer.WriteStartArray();
                // A null list is written as [], which reads back as an empty list.
                foreach (T row in value ?? []) JsonSerializer.Serialize(writer, row, options);
                writer.WriteEndArray();
            }
        }
    }
}
