/*
 * Supplies the serializer options that DataValues falls back on for values it does not read
 * itself, including faulty ones, whose exceptions DataFileReader turns into problems. The
 * converters here handle row references, colours and vectors; they throw JsonException with a text
 * that tells the writer of the table what to put there. Row references are looked up in the
 * DataSet given to Options, so the rows must have been created before any value is read.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Assets;

/// <summary>How values stand in table files: rows by name, enumerations by name, colours as "RRGGBB", vectors as [x, y].</summary>
internal static class DataJson
{
    /// <summary>
    /// Names that an object lacks throw instead of being ignored. Public fields count as members,
    /// and a float may be written as "NaN" or "Infinity".
    /// </summary>
    public static JsonSerializerOptions Options(DataSet set) => new()
    {
        IncludeFields = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new RowByName(set), new JsonStringEnumConverter(), new RgbaAsText(), new Vector2AsList(), new Vector3AsList() },
    };

    private sealed class RowByName(DataSet set) : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsSubclassOf(typeof(DataAsset));

        /// <summary>
        /// The converter must be of the exact row type, known only at run time, so Reference is
        /// closed over it here and handed the set.
        /// </summary>
        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(Reference<>).MakeGenericType(type), set)!;
    }

    private sealed class Reference<T>(DataSet set) : JsonConverter<T> where T : DataAsset
    {
        /// <summary>
        /// Gives back the instance that the set holds, never a new one, since rows are compared by
        /// identity. An empty name means no row and gives null; an unknown one throws.
        /// </summary>
        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.String) throw new JsonException($"Write the name of a {type.Name}.");
            string name = reader.GetString()!;
            if (name.Length == 0) return null;
            return (T?)set.Find(type, name) ?? throw new JsonException($"There is no {type.Name} '{name}'.");
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(value.Name);
    }

    private sealed class RgbaAsText : JsonConverter<Rgba>
    {
        public override Rgba Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Rgba.TryParse(reader.GetString(), out Rgba color) ? color : throw new JsonException("Write a colour as RRGGBB or RRGGBBAA.");

        public override void Write(Utf8JsonWriter writer, Rgba value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
    }

    /// <summary>
    /// Expects the reader on the opening bracket and leaves it on the closing one, as the
    /// serializer demands of a converter. With a count of 2, [1, 2] passes, while [1, 2, 3] throws
    /// because the 3 stands where the list should end.
    /// </summary>
    private static float[] Floats(ref Utf8JsonReader reader, int count)
    {
        var values = new float[count];
        if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException($"Write a list of {count.ToString(CultureInfo.InvariantCulture)} numbers.");
        for (int i = 0; i < count; i++)
        {
            reader.Read();
            values[i] = reader.GetSingle();
        }
        if (!reader.Read() || reader.TokenType != JsonTokenType.EndArray) throw new JsonException($"Write a list of {count.ToString(CultureInfo.InvariantCulture)} numbers.");
        return values;
    }

    private sealed class Vector2AsList : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            float[] v = Floats(ref reader, 2);
            return new Vector2(v[0], v[1]);
        }

        /// <summary>
        /// Writes X before Y, the order in which Read takes them, so a written vector reads back
        /// the same.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            writer.WriteNumberValue(value.X);
            writer.WriteNumberValue(value.Y);
            writer.WriteEndArray();
        }
    }

    private sealed class Vector3AsList : JsonConverter<Vector3>
    {
        public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            float[] v = Floats(ref reader, 3);
            return new Vector3(v[0], v[1], v[2]);
        }

        public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            writer.WriteNumberValue(value.X);
            writer.WriteNumberValue(value.Y);
            writer.WriteNumberValue(value.Z);
            writer.WriteEndArray();
        }
    }
}
