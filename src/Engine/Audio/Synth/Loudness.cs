using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Loudness as ears take it, after ITU-R BS.1770.</summary>
public static class Loudness
{
    private const int Step = LayerRenderer.Rate / 40;

    /// <summary>LUFS of samples at 44.1 kHz.</summary>
    /// <param name="whole">
    /// True for the average (music, ambience); else of the loudest 0.1 s, about the time over which an ear adds up.
    /// </param>
    [MethodImpl(LayerRenderer.Hot)]
    public static float Measure(ReadOnlySpan<float> left, ReadOnlySpan<float> right, bool whole)
    {
        var energy = new double[left.Length / Step + 4];
        AddEnergy(energy, left);
        AddEnergy(energy, right);
        double most = 0;
        if (whole) most = energy.Sum() / left.Length;
        else
            for (int i = 3; i < energy.Length; i++)
                most = Math.Max(most, (energy[i] + energy[i - 1] + energy[i - 2] + energy[i - 3]) / (4 * Step));
        return (float)(10 * Math.Log10(most + 1e-12) - .691);
    }

    /// <summary>Two filters weigh the frequencies: a shelf that lifts the highs, then a high-pass.</summary>
    [MethodImpl(LayerRenderer.Hot)]
    private static void AddEnergy(double[] energy, ReadOnlySpan<float> samples)
    {
        double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double input = samples[i] + 1e-12, shelf = 1.530841 * input + a1, output = shelf + b1;
            a1 = -2.650980 * input + 1.663655 * shelf + a2;
            a2 = 1.169079 * input - .712595 * shelf;
            b1 = -2 * shelf + 1.989170 * output + b2;
            b2 = shelf - .989199 * output;
            energy[i / Step] += output * output;
        }
    }
}
