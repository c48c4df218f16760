using System.Text.Json;

namespace HammerHatch.Engine.Animation;

/// <summary>
/// What a track drives. Values are written for a figure that looks right; ways are percent of its height, turns are degrees forward.
/// </summary>
public enum PoseChannel : byte
{
    Turn, X, Y, Stretch, Scale, ScaleX, ScaleY, Alpha, Visible,

    /// <summary>-1 draws the part between body and head, 1 over all.</summary>
    Depth,

    /// <summary>Place of a foot along the ground, in lengths of the way that one round covers.</summary>
    Step,

    /// <summary>Height of a foot above the ground.</summary>
    Lift,

    /// <summary>How far both legs come under the middle.</summary>
    Pull,

    /// <summary>Share of the part's own idle turn.</summary>
    Idle,

    /// <summary>Share of the part's own turn at the blow.</summary>
    Strike,
}

/// <summary>One value over a clip: keys in shares of its length, each with the way that leads to it.</summary>
internal sealed class Track
{
    private static readonly string[] Ways = ["", "lin", "in", "out", "back", "hold"];
    private readonly Key[] keys;

    private readonly record struct Key(float Time, float Value, float Slope, byte Way);

    public Track(JsonElement written, bool loops)
    {
        if (written.ValueKind == JsonValueKind.Number)
        {
            keys = [new Key(0, written.GetSingle(), 0, 0)];
            return;
        }

        keys = new Key[written.GetArrayLength()];
        int n = 0;
        foreach (JsonElement key in written.EnumerateArray())
        {
            int way = key.GetArrayLength() > 2 ? Array.IndexOf(Ways, key[2].GetString()) : 0;
            if (way < 0) throw new JsonException($"'{key[2].GetString()}' is no way to a key: write lin, in, out, back or hold.");
            keys[n++] = new Key(key[0].GetSingle() / 100, key[1].GetSingle(), 0, (byte)way);
        }

        // Slopes that never pass a key's value. Over the seam of a loop, the last key but one comes before the first.
        bool seam = loops && n > 2 && keys[0].Time == 0 && keys[^1].Time == 1 && keys[0].Value == keys[^1].Value;
        for (int i = 0; i < n; i++)
        {
            if (!seam && (i == 0 || i == n - 1)) continue;
            Key before = keys[i == 0 ? n - 2 : i - 1], after = keys[i == n - 1 ? 1 : i + 1], key = keys[i];
            float h0 = i == 0 ? 1 - before.Time : key.Time - before.Time, h1 = i == n - 1 ? after.Time : after.Time - key.Time;
            float d0 = (key.Value - before.Value) / h0, d1 = (after.Value - key.Value) / h1;
            if (d0 * d1 > 0) keys[i] = key with { Slope = 3 * (h0 + h1) / ((2 * h1 + h0) / d0 + (h1 + 2 * h0) / d1) };
        }
    }

    /// <summary>The value at a share of the clip, held outside the keys.</summary>
    public float At(float progress)
    {
        if (progress <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            ref readonly Key b = ref keys[i];
            if (progress >= b.Time) continue;
            ref readonly Key a = ref keys[i - 1];
            float span = b.Time - a.Time, u = (progress - a.Time) / span;
            switch (b.Way)
            {
                case 0:
                    float u2 = u * u, u3 = u2 * u;
                    return a.Value * (2 * u3 - 3 * u2 + 1) + b.Value * (3 * u2 - 2 * u3) + span * (a.Slope * (u3 - 2 * u2 + u) + b.Slope * (u3 - u2));
                case 2:
                    u = u * u * u;
                    break;
                case 3:
                    u = 1 - (1 - u) * (1 - u) * (1 - u);
                    break;
                case 4:
                    u -= 1;
                    u = 1 + u * u * (2.7f * u + 1.7f);
                    break;
                case 5:
                    return a.Value;
            }
            return a.Value + (b.Value - a.Value) * u;
        }
        return keys[^1].Value;
    }
}
