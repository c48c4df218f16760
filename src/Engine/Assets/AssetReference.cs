using System.Text.Json;
using System.Text.Json.Serialization;

namespace HammerHatch.Engine.Assets;

/// <summary>A mention of an asset that is loaded only when it is needed. In tables it is written as the address.</summary>
[JsonConverter(typeof(Converter))]
public readonly record struct AssetReference(string? Address)
{
    /// <summary>Whether it names anything; whether that exists, the catalogue knows.</summary>
    public bool IsValid => !string.IsNullOrEmpty(Address);

    public override string ToString() => Address ?? "";

    private sealed class Converter : JsonConverter<AssetReference>
    {
        public override AssetReference Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => new(reader.GetString());

        public override void Write(Utf8JsonWriter writer, AssetReference value, JsonSerializerOptions options) => writer.WriteStringValue(value.Address);
    }
}
