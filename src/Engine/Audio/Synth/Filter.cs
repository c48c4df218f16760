using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Audio.Synth;

enum FilterKind { LowPass, BandPass, HighPass }

/// <param name="Width">Inverse of the sharpness.</param>
readonly record struct FilterSetting(float Hz, float Width, float Level = 1);

/// <summary>State-variable filter, which stays calm while its frequency moves.</summary>
static class Filter
{
    /// <summary>Writes the filtered source to the samples; both may be the same.</summary>
    /// <param name="settingAt">The filter's setting at a time in ms.</param>
    public static void Apply(float[] source, float[] samples, FilterKind kind, Func<float, FilterSetting> settingAt) =>
        Run(source, samples, kind, false, settingAt);

    /// <summary>Adds a band of the source to the samples.</summary>
    public static void AddBand(float[] source, float[] samples, Func<float, FilterSetting> settingAt) =>
        Run(source, samples, FilterKind.BandPass, true, settingAt);

    [MethodImpl(LayerRenderer.Hot)]
    static void Run(float[] source, float[] samples, FilterKind kind, bool add, Func<float, FilterSetting> settingAt)
    {
        float s1 = 0, s2 = 0;
        for (int i = 0; i < samples.Length; i += LayerRenderer.Step)
        {
            var (hz, width, level) = settingAt(i / LayerRenderer.PerMs);
            float g = MathF.Tan(MathF.PI * Math.Clamp(hz, 20, 18000) / LayerRenderer.Rate);
            float a1 = 1 / (1 + g * (g + width)), a2 = g * a1, a3 = g * a2;
            for (int end = Math.Min(i + LayerRenderer.Step, samples.Length), j = i; j < end; j++)
            {
                float input = source[j], v3 = input - s2, band = a1 * s1 + a2 * v3, low = s2 + a2 * s1 + a3 * v3;
                s1 = 2 * band - s1;
                s2 = 2 * low - s2;
                float output = kind switch
                {
                    FilterKind.LowPass => low,
                    FilterKind.BandPass => width * band,
                    _ => input - width * band - low,
                };
                samples[j] = add ? samples[j] + level * output : output;
            }
        }
    }
}
