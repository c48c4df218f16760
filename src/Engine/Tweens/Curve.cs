using System.Text.Json;
using System.Text.Json.Serialization;

namespace HammerHatch.Engine.Tweens;

/// <summary>A point of a <see cref="Curve"/>. Tangents are slopes, value per unit of time; an infinite one makes the curve jump.</summary>
public record struct CurveKey(float Time, float Value, float InTangent = 0, float OutTangent = 0);

/// <summary>
/// A value over time, cubic between its keys (Hermite) and held outside them. It may be empty and may be changed at any time.
/// In tables it is a list of keys: [[time, value, in tangent, out tangent], ...]; left out, tangents are 0.
/// </summary>
[JsonConverter(typeof(Converter))]
public sealed class Curve
{
    private readonly List<CurveKey> keys = [];

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        foreach (CurveKey key in keys) Add(key);
    }

    /// <summary>Straight from one point to another.</summary>
    public static Curve Linear(float fromTime, float from, float toTime, float to)
    {
        float slope = toTime == fromTime ? 0 : (to - from) / (toTime - fromTime);
        return new Curve(new CurveKey(fromTime, from, slope, slope), new CurveKey(toTime, to, slope, slope));
    }

    /// <summary>From one point to another, level at both.</summary>
    public static Curve EaseInOut(float fromTime, float from, float toTime, float to) =>
        new(new CurveKey(fromTime, from), new CurveKey(toTime, to));

    /// <summary>Keys in the order of their times.</summary>
    public IReadOnlyList<CurveKey> Keys => keys;

    public int Count => keys.Count;

    /// <summary>Time of the last key; 0 without keys.</summary>
    public float Duration => keys.Count == 0 ? 0 : keys[^1].Time;

    /// <summary>Adds a key at its place in time and answers its index; behind others of the same time.</summary>
    public int Add(CurveKey key)
    {
        int at = keys.Count;
        while (at > 0 && keys[at - 1].Time > key.Time) at--;
        keys.Insert(at, key);
        return at;
    }

    /// <summary>Puts another key in the place of one; it moves where its time belongs.</summary>
    public int Replace(int index, CurveKey key)
    {
        keys.RemoveAt(index);
        return Add(key);
    }

    /// <summary>The value at a time; 0 without keys.</summary>
    public float Evaluate(float time)
    {
        int count = keys.Count;
        if (count == 0) return 0;
        if (!(time > keys[0].Time)) return keys[0].Value;
        for (int i = 1; i < count; i++)
        {
            CurveKey b = keys[i];
            if (time >= b.Time) continue;
            CurveKey a = keys[i - 1];
            if (float.IsInfinity(a.OutTangent) || float.IsInfinity(b.InTangent)) return a.Value;
            float span = b.Time - a.Time, u = (time - a.Time) / span, u2 = u * u, u3 = u2 * u;
            return a.Value * (2 * u3 - 3 * u2 + 1) + b.Value * (3 * u2 - 2 * u3)
                + span * (a.OutTangent * (u3 - 2 * u2 + u) + b.InTangent * (u3 - u2));
        }
        return keys[count - 1].Value;
    }

    private sealed class Converter : JsonConverter<Curve>
    {
        public override Curve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var curve = new Curve();
            foreach (float[] key in JsonSerializer.Deserialize<float[][]>(ref reader, options) ?? [])
            {
                if (key.Length is not (2 or 4)) throw new JsonException("Write a key as [time, value] or [time, value, in tangent, out tangent].");
                curve.Add(key.Length == 2 ? new CurveKey(key[0], key[1]) : new CurveKey(key[0], key[1], key[2], key[3]));
            }
            return curve;
        }

        public override void Write(Utf8JsonWriter writer, Curve value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value.keys.Select(k => new[] { k.Time, k.Value, k.InTangent, k.OutTangent }), options);
    }
}
