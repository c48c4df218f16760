using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Audio;

/// <summary>
/// One take of a sound, in 16 bits. They span just its own range, so that what is rounded away lies 96 dB below its loudest moment: nobody
/// hears that, and it takes half the memory.
/// </summary>
public sealed class AudioTake
{
    // Never disposed: a source may still play what everybody else has dropped.
    private readonly NativeBuffer<short> samples;

    /// <param name="left">At least one sample, from -1 to 1.</param>
    /// <param name="right">As many as on the left.</param>
    public AudioTake(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        ArgumentOutOfRangeException.ThrowIfZero(left.Length);
        ArgumentOutOfRangeException.ThrowIfNotEqual(right.Length, left.Length);
        float peak = 1e-6f;
        for (int i = 0; i < left.Length; i++) peak = Math.Max(peak, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        Unit = peak / short.MaxValue;
        samples = new(left.Length * 2);
        Span<short> both = samples.Span;
        for (int i = 0; i < left.Length; i++)
        {
            both[2 * i] = (short)MathF.Round(left[i] / Unit);
            both[2 * i + 1] = (short)MathF.Round(right[i] / Unit);
        }
    }

    /// <summary>For left and right in turn, in <see cref="Unit"/>s. To be read only while somebody holds the take.</summary>
    public ReadOnlySpan<short> Samples => samples.Span;

    /// <summary>What a sample of 1 stands for.</summary>
    public float Unit { get; }

    public int Frames => samples.Length / 2;
}
