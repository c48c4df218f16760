using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Makes the samples of one layer for one note: source, filters, envelope.</summary>
internal static class LayerRenderer
{
    /// <summary>Samples a second of everything that is synthesised.</summary>
    public const int Rate = 44100;
    public const float PerMs = Rate / 1000f;

    /// <summary>Pitch and filters move in steps of so many samples, 0.7 ms.</summary>
    public const int Step = 32;

    /// <summary>
    /// The inner loops are compiled at full strength at their first call: they run millions of times in it, and the
    /// game waits for the first sounds.
    /// </summary>
    public const MethodImplOptions Hot = MethodImplOptions.AggressiveOptimization;

    private const float DefaultReleaseMs = 150;

    /// <summary>How many samples a note of the layer takes.</summary>
    public static int Length(SoundLayer layer, double gateMs) => Math.Max(64, (int)(Milliseconds(layer, gateMs) * PerMs));

    /// <param name="samples">Filled with the note; as long as <see cref="Length"/> says.</param>
    /// <param name="shift">
    /// How far the note lies from the sound's own pitch, as a factor; the filters of noise follow all of it, others half.
    /// </param>
    /// <param name="gateMs">How long the key is down.</param>
    public static void Render(Span<float> samples, SoundLayer layer, double hz, double shift, double gateMs, Dice dice)
    {
        var body = StruckBody.Find(layer.Osc);
        bool pluck = layer.Osc == "pluck", noise = layer.Osc is "noise" or "pink";
        samples.Clear();

        if (pluck) PluckedString.Add(samples, layer, hz, dice);
        else if (body != null) body.Add(samples, layer.Decay, hz, dice);
        else if (noise) Noise(samples, layer.Osc == "pink", dice);
        else Oscillator.Add(samples, layer, hz, dice);

        if (layer.Drive > 0)
            for (int i = 0; i < samples.Length; i++) samples[i] = MathF.Tanh(samples[i] * (1 + layer.Drive));
        if (layer.Vowel != null) Throat.Speak(samples, layer.Vowel, layer.Size, (float)hz);

        float track = (float)(noise ? shift : Math.Sqrt(shift)), width = 1 / layer.Q;
        if (layer.Hp is { } hp) Filter.Apply(samples, FilterKind.HighPass, ms => new(hp.At(ms) * track, width));
        if (layer.Bp is { } bp) Filter.Apply(samples, FilterKind.BandPass, ms => new(bp.At(ms) * track, width));
        if (layer.Lp is { } lp) Filter.Apply(samples, FilterKind.LowPass, ms => new(lp.At(ms) * track, width));

        Envelope(samples, layer, gateMs, rings: pluck || body != null);
        if (layer.Tremolo is { } tremolo) Tremble(samples, tremolo);
        for (int tail = Math.Min(samples.Length, 200), i = 0; i < tail; i++) samples[^(i + 1)] *= i / 200f;
    }

    private static double Milliseconds(SoundLayer layer, double gateMs)
    {
        if (layer.Sustain > 0) return gateMs + (layer.Release >= 0 ? layer.Release : DefaultReleaseMs);
        double whole = layer.Attack + layer.Hold + layer.Decay;
        return layer.Release >= 0 ? Math.Min(whole, gateMs + layer.Release) : whole;
    }

    private static void Noise(Span<float> samples, bool pink, Dice dice)
    {
        float a = 0, b = 0, c = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float white = samples[i] = dice.Both();
            if (!pink) continue;
            (a, b, c) = (.99765f * a + white * .099f, .963f * b + white * .2965f, .57f * c + white * 1.0527f);
            samples[i] = (a + b + c + white * .1848f) * .3f;
        }
    }

    /// <param name="rings">Struck and plucked sources fall by themselves: only their attack and release are shaped.</param>
    [MethodImpl(Hot)]
    private static void Envelope(Span<float> samples, SoundLayer layer, double gateMs, bool rings)
    {
        int attack = (int)(layer.Attack * PerMs), hold = rings ? int.MaxValue : attack + (int)(layer.Hold * PerMs);
        int released = layer.Sustain > 0 || layer.Release >= 0 ? (int)(gateMs * PerMs) : int.MaxValue;
        float fall = 1, fallStep = PerSample(layer.Decay);
        float level = 1, levelStep = PerSample(layer.Release >= 0 ? layer.Release : DefaultReleaseMs);
        for (int i = 0; i < samples.Length; i++)
        {
            float gain = level;
            if (i < attack)
            {
                float rise = (float)i / attack;
                gain *= rise * rise * (3 - 2 * rise);
            }
            else if (i >= hold)
            {
                fall *= fallStep;
                gain *= layer.Sustain + (1 - layer.Sustain) * fall;
            }
            if (i >= released) level *= levelStep;
            samples[i] *= gain;
        }

        static float PerSample(float ms) => MathF.Pow(.001f, 1 / Math.Max(1, ms * PerMs));
    }

    private static void Tremble(Span<float> samples, Tremolo tremolo)
    {
        for (int i = 0; i < samples.Length; i++)
            samples[i] *= 1 - tremolo.Depth * (.5f + .5f * Oscillator.SlowSine(i / PerMs, tremolo.Hz));
    }
}
