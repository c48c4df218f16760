using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>The sound of a room: two diffusers, then eight delay lines that feed each other.</summary>
internal sealed class Reverb
{
    private const int LineSize = 4096, DiffuserSize = 1024;

    /// <summary>Delays of the eight lines and the two diffusers in samples, for a room of 1.8 s.</summary>
    private static readonly int[] Delays = [1103, 1289, 1511, 1777, 2003, 2309, 2609, 2953, 241, 577];
    private static readonly Vector256<float> Even = Vector256.Create(1f, 0, 1, 0, 1, 0, 1, 0), Signs = Vector256.Create(1f, 1, -1, -1, 1, 1, -1, -1);

    private readonly int[] delays;
    private readonly float[] lines = new float[8 * LineSize], first = new float[DiffuserSize], second = new float[DiffuserSize];

    private Reverb(float size) => delays = [.. Delays.Select(delay => (int)(delay * size) | 1)];

    public static void Apply(StereoMix mix, Room room) => new Reverb(Math.Clamp(MathF.Sqrt(room.LengthMs / 1800), .3f, 1.15f)).Run(mix, room);

    [MethodImpl(LayerRenderer.Hot)]
    private void Run(StereoMix mix, Room room)
    {
        int tail = (int)(room.LengthMs * LayerRenderer.PerMs);
        if (!mix.Loops) mix.Grow(mix.Length + tail);
        int length = mix.Length;
        Span<float> left = mix.Left, right = mix.Right, send = mix.Send;
        float wet = Decibel.ToGain(room.Db) * .6f, smear = 0, low = 0;
        var loss = Vector256.Create([.. delays[..8].Select(delay => MathF.Pow(.001f, (float)delay / tail))]);
        var soft = Vector256<float>.Zero;

        // A circle is entered a tail before its start, so that its end is still to be heard there.
        for (int i = mix.Loops ? -Math.Min(tail, length) : 0, at = 0; i < length; i++, at++)
        {
            smear += .6f * (send[i < 0 ? i + length : i] - smear);
            low += .035f * (smear - low);                    // nothing below 250 Hz: it would only be mud
            float input = Diffuse(second, at, delays[9], Diffuse(first, at, delays[8], smear - low));
            var heard = Vector256.Create(Line(at, 0), Line(at, 1), Line(at, 2), Line(at, 3), Line(at, 4), Line(at, 5), Line(at, 6), Line(at, 7));
            soft += .55f * (heard * loss - soft);
            (soft - Vector256.Create(.25f * Vector256.Sum(soft)) + Signs * input).CopyTo(lines, (at & LineSize - 1) * 8);
            if (i < 0) continue;
            float even = Vector256.Dot(heard, Even);
            left[i] += wet * even;
            right[i] += wet * (Vector256.Sum(heard) - even);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private float Line(int at, int line) => lines[(at - delays[line] & LineSize - 1) * 8 + line];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Diffuse(float[] line, int at, int delay, float input)
    {
        float old = line[at - delay & DiffuserSize - 1], now = line[at & DiffuserSize - 1] = input + .6f * old;
        return old - .6f * now;
    }
}
