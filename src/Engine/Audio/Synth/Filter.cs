using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Audio.Synth;

internal enum FilterKind { LowPass, BandPass, HighPass }

/// <param name="Width">Inverse of the sharpness.</param>
internal readonly record struct FilterSetting(float Hz, float Width, float Level = 1);

/// <summary>State-variable filter, which stays calm while its frequency moves.</summary>
internal static class Filter
{
    /// <summary>Filters the samples in place.</summary>
    /// <param name="settingAt">The filter's setting at a time in ms.</param>
    public static void Apply(Span<float> samples, FilterKind kind, Func<float, FilterSetting> settingAt) =>
        Run(samples, samples, kind, 0, settingAt);

    /// <summary>Adds a band of the source to the samples.</summary>
    public static void AddBand(ReadOnlySpan<float> source, Span<float> samples, Func<float, FilterSetting> settingAt) =>
        Run(source, samples, FilterKind.BandPass, 1, settingAt);

    /// <param name="keep">Share of what the samples hold already.</param>
    [MethodImpl(LayerRenderer.Hot)]
    private static void Run(ReadOnlySpan<float> source, Span<float> samples, FilterKind kind, float keep, Func<float, FilterSetting> settingAt)
    {
        float band = 0, low = 0;
        for (int i = 0; i < samples.Length; i += LayerRenderer.Step)
        {
            var (hz, width, level) = settingAt(i / LayerRenderer.PerMs);
            float g = MathF.Tan(MathF.PI * Math.Clamp(hz, 20, 18000) / LayerRenderer.Rate);
            float a1 = 1 / (1 + g * (g + width)), a2 = 2 * g * a1, a3 = g * a2;

            // Each output is a sum of the input and of both states halfway through their step.
            var (ofInput, ofBand, ofLow) = kind switch
            {
                FilterKind.LowPass => (0f, 0f, .5f),
                FilterKind.BandPass => (0f, .5f * width * level, 0f),
                _ => (1f, -.5f * width, -.5f),
            };
            for (int end = Math.Min(i + LayerRenderer.Step, samples.Length), j = i; j < end; j++)
            {
                // Written out so that a sample waits for the last one as little as can be.
                float input = source[j];
                float nextBand = (2 * a1 - 1) * band + (a2 * input - a2 * low), nextLow = a2 * band + (a3 * input + (1 - a3) * low);
                samples[j] = keep * samples[j] + ofInput * input + ofBand * (band + nextBand) + ofLow * (low + nextLow);
                (band, low) = (nextBand, nextLow);
            }
        }
    }
}
