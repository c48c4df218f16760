/*
 * Adds a pitched source to a note by stepping a phase through a table with one cycle of its wave.
 * Add gets the table from Table, which has Build make it at first need, then runs the voices one
 * after another over the whole note, with Read filling in between entries. Bend, vibrato and
 * modulation depth are worked out once per LayerRenderer.Step samples. Values are added to what
 * the samples hold, so the caller clears them first.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Waves read from tables of one cycle, with bend, vibrato, frequency modulation and several voices.</summary>
internal static class Oscillator
{
    private const int TableBits = 11, TableSize = 1 << TableBits;

    /// <summary>A phase is the upper bits of a whole turn of 2^32; what lies below them is the way to the next entry.</summary>
    private const int FractionBits = 32 - TableBits;
    private const double Turn = 4294967296.0;
    private const float PerRadian = (float)(Turn / Math.Tau), PerFraction = 1f / (1 << FractionBits);

    /// <summary>
    /// The one entry past the cycle lets Read look at entry + 1 even from the last entry, 2047.
    /// </summary>
    private static readonly float[] Sine = [.. Enumerable.Range(0, TableSize + 1).Select(i => MathF.Sin(i * MathF.Tau / TableSize))];
    /// <summary>
    /// Layers with the same WaveName and octave share a table, so the name has to stand for one set
    /// of harmonics.
    /// </summary>
    private static readonly ConcurrentDictionary<(string Wave, int Octave), float[]> Tables = new();

    /// <summary>A sine for slow movements.</summary>
    public static float SlowSine(float ms, float hz) => Sine[(int)(ms * hz * (TableSize / 1000f)) & TableSize - 1];

    [MethodImpl(LayerRenderer.Hot)]
    public static void Add(Span<float> samples, SoundLayer layer, double hz, Dice dice)
    {
        float[] table = Table(layer, hz);
        int voices = layer.Unison?.Voices ?? 1;
        float level = 1 / MathF.Sqrt(voices);
        for (int voice = 0; voice < voices; voice++)
        {
            // Spreads the voices evenly over Cents: 3 voices over 20 cents lie at -10, 0 and +10.
            // A single voice is kept out, as it would divide by zero.
            double tuned = voices == 1 ? hz : hz * Math.Pow(2, layer.Unison!.Cents / 1200 * (voice / (voices - 1.0) - .5));
            uint phase = voices == 1 ? 0 : (uint)(dice.Unit() * 4294967295f), modulator = 0;
            for (int i = 0; i < samples.Length; i += LayerRenderer.Step)
            {
                float ms = i / LayerRenderer.PerMs, bend = layer.Bend?.At(ms) ?? 0;
                if (layer.Vibrato is { } vibrato && ms > vibrato.DelayMs)
                    bend += vibrato.Semitones * Math.Min(1, (ms - vibrato.DelayMs) / 250) * SlowSine(ms, vibrato.Hz);
                // At 441 Hz a step is a hundredth of 2^32, so a cycle takes 100 samples; the
                // overflow of uint is the wrap into the next cycle.
                uint step = (uint)(tuned * Math.Pow(2, bend / 12) * (Turn / LayerRenderer.Rate));
                int end = Math.Min(i + LayerRenderer.Step, samples.Length);

                if (layer.Fm is not { } fm)
                {
                    for (int j = i; j < end; j++, phase += step) samples[j] += level * Read(table, phase);
                    continue;
                }
                // Falls to about a thousandth at DecayMs.
                float index = fm.Index * MathF.Exp(-6.9f * ms / fm.DecayMs) * PerRadian;
                uint modulatorStep = (uint)(step * (double)fm.Ratio);
                // The shift goes through long because a negative one must wrap round the turn,
                // which a direct cast from float to uint does not promise.
                for (int j = i; j < end; j++, phase += step, modulator += modulatorStep)
                    samples[j] += level * Read(table, phase + (uint)(long)(index * Sine[modulator >> FractionBits]));
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Read(float[] table, uint phase)
    {
        uint entry = phase >> FractionBits;
        float value = table[entry];
        return value + (table[entry + 1] - value) * (phase & (1 << FractionBits) - 1) * PerFraction;
    }

    /// <summary>One cycle of the layer's wave with just the harmonics that fit below 20 kHz: a table for each octave.</summary>
    private static float[] Table(SoundLayer layer, double hz)
    {
        if (layer.WaveName == "sine") return Sine;
        // 440 Hz falls in octave 4, from 320 to 640 Hz, and gets 500 >> 4 = 31 harmonics, the
        // highest at 19840 Hz at most.
        int octave = Math.Clamp((int)Math.Log2(hz / 20), 0, 9);
        return Tables.GetOrAdd((layer.WaveName, octave), static (key, layer) => Build(layer, Math.Max(1, 500 >> key.Octave)), layer);
    }

    private static float[] Build(SoundLayer layer, int harmonics)
    {
        var table = new float[TableSize + 1];
        for (int k = 1; k <= harmonics; k++)
        {
            float level = layer.Harmonics is { } own ? own.ElementAtOrDefault(k - 1) : layer.Osc switch
            {
                "saw" => 1f / k,
                "square" => k % 2 / (float)k,
                "tri" => k % 2 * (2 - k % 4) / (float)(k * k),
                "throat" => 1 / MathF.Pow(k, 1.3f),
                _ => throw new FormatException($"no source: '{layer.Osc}'"),
            };
            if (level == 0) continue;
            // The mask wraps harmonic k round the sine k times, and makes the extra last entry
            // equal to the first.
            for (int i = 0; i <= TableSize; i++) table[i] += level * Sine[k * i & TableSize - 1];
        }
        float peak = table.Max(MathF.Abs);
        for (int i = 0; i < table.Length; i++) table[i] /= peak;
        return table;
    }
}
