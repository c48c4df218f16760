namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Last step of every sound, which uses up its mix: warm top, no rumble, the loudness of its role, a soft ceiling and a clean end.</summary>
internal static class Mastering
{
    public const float InstrumentLoudness = -20;

    /// <summary>Loudness in LUFS: of the loudest 0.1 s for sounds, of the whole for loops.</summary>
    private static readonly Dictionary<string, float> Roles = new(StringComparer.Ordinal)
    {
        ["ui"] = -22, ["soft"] = -20, ["voice"] = -18, ["spell"] = -17, ["impact"] = -16, ["reward"] = -14, ["strong"] = -13,
        ["music"] = -21, ["ambience"] = -35,
        ["instrument"] = InstrumentLoudness, ["drum"] = InstrumentLoudness,
    };

    /// <exception cref="FormatException">There is no such role.</exception>
    public static float LoudnessOf(string role) => Roles.TryGetValue(role, out float lufs) ? lufs : throw new FormatException($"no role: '{role}'");

    /// <param name="gain">Difference to the loudness of the role, in dB.</param>
    public static AudioTake Finish(StereoMix mix, string role, float gain)
    {
        int length = mix.Length;
        if (length == 0) throw new FormatException("there is nothing to hear");
        Span<float> left = mix.Left, right = mix.Right;
        Warm(left, mix.Loops);
        Warm(right, mix.Loops);
        float scale = Decibel.ToGain(LoudnessOf(role) + gain - Loudness.Measure(left, right, mix.Loops));
        if (!mix.Loops)
            while (length > 64 && Math.Max(Math.Abs(left[length - 1]), Math.Abs(right[length - 1])) * scale < .0004f) length--;
        for (int i = 0; i < length; i++)
        {
            float fade = mix.Loops ? scale : scale * Math.Min(1, (length - i) / 400f);
            left[i] = Ceiling(left[i] * fade);
            right[i] = Ceiling(right[i] * fade);
        }
        return new(left[..length], right[..length]);
    }

    /// <summary>Straight up to 0.6, then bending towards 0.95.</summary>
    private static float Ceiling(float x) => Math.Abs(x) <= .6f ? x : MathF.CopySign(.6f + .35f * MathF.Tanh((Math.Abs(x) - .6f) / .35f), x);

    /// <summary>Takes away what lies below 32 Hz and softens what lies above 10 kHz.</summary>
    private static void Warm(Span<float> samples, bool loops)
    {
        float low = 0, top = 0;
        if (loops)                                           // the filters know the end when they come to the beginning
            foreach (float input in samples[^Math.Min(samples.Length, LayerRenderer.Rate / 2)..]) Next(input);
        foreach (ref float sample in samples) sample = Next(sample);

        float Next(float input)
        {
            low += .0045f * (input - low);
            return top += .75f * (input - low - top);
        }
    }
}
