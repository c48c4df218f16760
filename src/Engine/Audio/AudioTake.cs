using System.Runtime.InteropServices;

namespace HammerHatch.Engine.Audio;

/// <summary>
/// One take of a sound, in 16 bits. They span just its own range, so that what is rounded away lies 96 dB below its loudest moment: nobody
/// hears that, and it takes half the memory. They lie outside of the managed heap, which would keep as much again as gaps between them.
/// </summary>
public sealed unsafe class AudioTake
{
    private readonly short* first;

    /// <param name="left">At least one sample, from -1 to 1.</param>
    /// <param name="right">As many as on the left.</param>
    public AudioTake(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        ArgumentOutOfRangeException.ThrowIfZero(left.Length);
        ArgumentOutOfRangeException.ThrowIfNotEqual(right.Length, left.Length);
        float peak = 1e-6f;
        for (int i = 0; i < left.Length; i++) peak = Math.Max(peak, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        Unit = peak / short.MaxValue;
        Frames = left.Length;
        first = (short*)NativeMemory.Alloc((nuint)Frames * 2, sizeof(short));
        for (int i = 0; i < Frames; i++)
        {
            first[2 * i] = (short)MathF.Round(left[i] / Unit);
            first[2 * i + 1] = (short)MathF.Round(right[i] / Unit);
        }
    }

    ~AudioTake() => NativeMemory.Free(first);

    /// <summary>For left and right in turn, in <see cref="Unit"/>s. To be read only while somebody holds the take.</summary>
    public ReadOnlySpan<short> Samples => new(first, Frames * 2);

    /// <summary>What a sample of 1 stands for.</summary>
    public float Unit { get; }

    public int Frames { get; }
}
