/*
 * Turns a recipe file into a SoundRecipe or MusicRecipe and reports malformed content as a
 * FormatException with its line. Sound and Music both go through Read, which hands the bytes to
 * the serializer with the metadata of RecipeJson. The serializer calls the converters below for
 * texts, curves and groups; those for curves and groups share Numbers, which reads a flat list. A
 * converter signals bad input with a JsonException, to which the serializer adds the place and
 * which Read then translates.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Reads recipes from JSON, in which curves may be single numbers and small groups are plain lists.</summary>
internal static class RecipeReader
{
    /// <summary>
    /// Members the recipe types don't have are refused, so a misspelled name is an error instead of
    /// a silent default. Each group's count must cover the indexes its lambda uses; counts of
    /// voices and grains lose their fraction, so 3.7 becomes 3.
    /// </summary>
    private static readonly RecipeJson Json = new(new JsonSerializerOptions
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters =
        {
            new TextConverter(), new CurveConverter(),
            new GroupConverter<Echo>(2, v => new(v[0], v[1])),
            new GroupConverter<Room>(2, v => new(v[0], v[1])),
            new GroupConverter<Vibrato>(3, v => new(v[0], v[1], v[2])),
            new GroupConverter<Tremolo>(2, v => new(v[0], v[1])),
            new GroupConverter<Modulation>(3, v => new(v[0], v[1], v[2])),
            new GroupConverter<Unison>(2, v => new((int)v[0], v[1])),
            new GroupConverter<Scatter>(2, v => new((int)v[0], v[1])),
        },
    });

    /// <exception cref="FormatException">Names the place in the file.</exception>
    public static SoundRecipe Sound(string path) => Read(path, Json.SoundRecipe);

    /// <inheritdoc cref="Sound"/>
    public static MusicRecipe Music(string path) => Read(path, Json.MusicRecipe);

    private static T Read<T>(string path, JsonTypeInfo<T> type)
    {
        // Deserialize returns null for a file that holds only the literal null; one without any
        // bytes ends in the catch below. Errors in opening the file pass through unchanged.
        try { return JsonSerializer.Deserialize(File.ReadAllBytes(path), type) ?? throw new FormatException("the file is empty"); }
        catch (JsonException e) { throw new FormatException($"line {e.LineNumber + 1}: {e.Message}", e); }
    }

    /// <summary>
    /// Starts on the opening bracket and stops on the closing one, where the serializer expects a
    /// converter to leave the reader.
    /// </summary>
    private static float[] Numbers(ref Utf8JsonReader reader)
    {
        if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException("expected a list of numbers");
        var values = new List<float>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) values.Add(reader.GetSingle());
        return [.. values];
    }

    /// <summary>Texts may be numbers (pitches) or lists (long lines of music, joined as bars).</summary>
    private sealed class TextConverter : JsonConverter<string>
    {
        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            // The invariant culture keeps the point in 460.5, which Pitch.Hz parses by the same
            // culture.
            if (reader.TokenType == JsonTokenType.Number) return reader.GetDouble().ToString(CultureInfo.InvariantCulture);
            if (reader.TokenType != JsonTokenType.StartArray) return reader.GetString()!;
            var lines = new List<string>();
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) lines.Add(reader.GetString()!);
            // ["c4 d4", "e4 f4"] becomes "c4 d4 | e4 f4".
            return string.Join(" | ", lines);
        }

        /// <summary>
        /// Keys of dictionaries, such as the players in Band, come through here instead of Read.
        /// </summary>
        public override string ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString()!;
        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }

    /// <summary>[ms, value, ms, value ...], or one number that stays.</summary>
    private sealed class CurveConverter : JsonConverter<Curve>
    {
        public override Curve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            // A single pair is enough: Curve.At gives its value before, at and after time 0.
            if (reader.TokenType == JsonTokenType.Number) return new Curve([0, reader.GetSingle()]);
            float[] points = Numbers(ref reader);
            // Curve.At reads points[1] without a check and steps by two, so an empty or odd list
            // has to stop here.
            return points.Length > 0 && points.Length % 2 == 0 ? new Curve(points) : throw new JsonException("a curve takes pairs of ms and value");
        }

        public override void Write(Utf8JsonWriter writer, Curve value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    /// <summary>
    /// Reads a list of exactly count numbers whose meaning lies in their order alone.
    /// </summary>
    private sealed class GroupConverter<T>(int count, Func<float[], T> make) : JsonConverter<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            float[] values = Numbers(ref reader);
            // The length is checked before make runs, since make indexes the values directly; a
            // list that is too long is refused as well.
            return values.Length == count ? make(values) : throw new JsonException($"{typeof(T).Name} takes {count} numbers");
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}

/// <summary>Generated at build time: looking the types over at run time would delay the first click.</summary>
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
[JsonSerializable(typeof(SoundRecipe))]
[JsonSerializable(typeof(MusicRecipe))]
internal sealed partial class RecipeJson : JsonSerializerContext;
