using System.Collections;
using System.Numerics;
using System.Text.Json;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Assets;

/// <summary>
/// Reads the values in table files. For each kind of value the library compiles a reader while the game starts, which takes many
/// times longer than the reading: so what is plain is read here. The rest goes to the library, and so does what is wrong, since it has
/// the words for it.
/// </summary>
internal sealed class DataValues(DataSet set)
{
    private readonly JsonSerializerOptions options = DataJson.Options(set);
    private readonly List<string> faults = [];

    /// <summary>Reads the value of a member, and looks whether it may have that value if the set is to be told.</summary>
    public object? Read(ref Utf8JsonReader reader, DataMember member)
    {
        object? value = Read(ref reader, member.Type);
        if (set.ChecksValues && member.Rule.FaultOf(value, set) is { } fault) faults.Add($"{member.Name}: {fault}");
        return value;
    }

    /// <summary>What was wrong with values since the last call, those within others included.</summary>
    public string[] TakeFaults()
    {
        if (faults.Count == 0) return [];
        string[] taken = [.. faults];
        faults.Clear();
        return taken;
    }

    /// <summary>Reads the value at which the reader stands, and leaves it at that value's end.</summary>
    public object? Read(ref Utf8JsonReader reader, Type type)
    {
        Utf8JsonReader start = reader;
        if (TryRead(ref reader, type, out object? value)) return value;
        reader = start;
        return JsonSerializer.Deserialize(ref reader, type, options);
    }

    private bool TryRead(ref Utf8JsonReader reader, Type type, out object? value)
    {
        value = null;
        Type? inner = Nullable.GetUnderlyingType(type);
        if (reader.TokenType == JsonTokenType.Null) return inner != null || !type.IsValueType;
        type = inner ?? type;
        return reader.TokenType switch
        {
            JsonTokenType.True or JsonTokenType.False when type == typeof(bool) => (value = reader.GetBoolean()) != null,
            JsonTokenType.Number => TryReadNumber(ref reader, type, out value),
            JsonTokenType.String => TryReadText(reader.GetString()!, type, out value),
            JsonTokenType.StartArray => TryReadList(ref reader, type, out value),
            JsonTokenType.StartObject => TryReadObject(ref reader, type, out value),
            _ => false,
        };
    }

    private static bool TryReadNumber(ref Utf8JsonReader reader, Type type, out object? value)
    {
        value = null;
        if (type == typeof(float) && reader.TryGetSingle(out float number)) value = number;
        else if (type == typeof(int) && reader.TryGetInt32(out int whole)) value = whole;
        return value != null;
    }

    private bool TryReadText(string text, Type type, out object? value)
    {
        value = null;
        if (type == typeof(string)) value = text;
        else if (type.IsEnum) return Enum.TryParse(type, text, ignoreCase: true, out value);
        else if (type == typeof(AssetReference)) value = new AssetReference(text);
        else if (type == typeof(Rgba) && Rgba.TryParse(text, out Rgba color)) value = color;
        else if (type.IsSubclassOf(typeof(DataAsset))) return text.Length == 0 || (value = set.Find(type, text)) != null;
        return value != null;
    }

    private bool TryReadList(ref Utf8JsonReader reader, Type type, out object? value)
    {
        value = null;
        if (type == typeof(Vector2) || type == typeof(Vector3)) return TryReadVector(ref reader, type, out value);
        if (!type.IsSZArray && !(type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))) return false;
        Type kind = type.IsSZArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        IList list = type.IsSZArray ? new List<object?>() : (IList)Activator.CreateInstance(type)!;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) list.Add(Read(ref reader, kind));
        if (type.IsSZArray)
        {
            var array = Array.CreateInstance(kind, list.Count);
            for (int i = 0; i < list.Count; i++) array.SetValue(list[i], i);
            list = array;
        }
        value = list;
        return true;
    }

    private static bool TryReadVector(ref Utf8JsonReader reader, Type type, out object? value)
    {
        value = null;
        Span<float> numbers = stackalloc float[type == typeof(Vector2) ? 2 : 3];
        foreach (ref float number in numbers)
            if (!reader.Read() || reader.TokenType != JsonTokenType.Number || !reader.TryGetSingle(out number)) return false;
        value = numbers.Length == 2 ? new Vector2(numbers) : new Vector3(numbers);
        return reader.Read() && reader.TokenType == JsonTokenType.EndArray;
    }

    private bool TryReadObject(ref Utf8JsonReader reader, Type type, out object? value)
    {
        value = null;
        if (DataMember.OfPlain(type) is not { } members) return false;
        value = Activator.CreateInstance(type)!;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            if (!members.TryGetValue(reader.GetString()!, out DataMember? member)) return false;
            reader.Read();
            member.Set(value, Read(ref reader, member));
        }
        return true;
    }
}
