using System.Text.Json;
using System.Text.Json.Serialization;

namespace HammerHatch.Core;

/// <summary>Whole numbers from the first to the last; [1, 3] in tables. Tables may hold them the wrong way round.</summary>
[JsonConverter(typeof(Converter))]
public readonly record struct IntRange(int First, int Last)
{
    public int Least => Math.Min(First, Last);

    public int Most => Math.Max(First, Last);

    /// <summary>Whether it begins nowhere below the floor and does not run backwards.</summary>
    public bool IsFrom(int floor) => First >= floor && Last >= First;

    private sealed class Converter : JsonConverter<IntRange>
    {
        public override IntRange Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<int[]>(ref reader, options) is [int first, int last] ? new(first, last) : throw new JsonException("A range is [first, last].");

        public override void Write(Utf8JsonWriter writer, IntRange value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, (int[])[value.First, value.Last], options);
    }
}
