using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace HammerHatch.Engine.Audio;

/// <summary>One sound that the mixer plays. Audio thread only.</summary>
internal struct Voice
{
    private SoundStart sound;
    private double position;
    private SmoothGain gain;

    public readonly bool IsFree => sound.Take == null;
    public readonly AudioSource Source => sound.Source;
    private readonly int Frames => sound.Take.Frames;

    /// <summary>Seconds until it ends by itself.</summary>
    public readonly double Left => sound.Loop ? double.PositiveInfinity : (Frames - position) / (sound.Rate * sound.Source.Pitch);

    public void Begin(in SoundStart start)
    {
        (sound, position) = (start, 0);
        // A sound that ends has a clean start with a bite that must not be lost; a loop may begin in the midst of a wave.
        gain = new(start.Loop ? 0 : start.Volume * start.Source.Volume);
    }

    public void End()
    {
        sound.Source.Ended(sound.Stops);
        sound = default;
    }

    /// <summary>Lets time pass unheard.</summary>
    public void Skip(double seconds)
    {
        if (!sound.Source.Wants(sound.Stops, sound.ClipPlay)) End();
        else Move(position + seconds * sound.Rate * sound.Source.Pitch);
    }

    /// <summary>Adds the sound to a block of left and right samples, and ends it when it is over.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void AddTo(Span<float> block)
    {
        var source = sound.Source;
        bool wanted = source.Wants(sound.Stops, sound.ClipPlay);
        var (level, levelStep) = gain.Towards(wanted ? sound.Volume * source.Volume : 0, block.Length / 2);
        if (!wanted && gain.IsSilent)
        {
            End();
            return;
        }

        (level, levelStep) = (level * sound.Take.Unit, levelStep * sound.Take.Unit);
        double at = position, step = (double)sound.Rate / Mixer.Rate * source.Pitch;
        int before = (int)at - 1, last = (int)(at + block.Length / 2 * step) + 2;
        Span<short> samples = stackalloc short[2 * (last - before + 1)];
        sound.Take.Read(before, samples, sound.Loop);
        ref short first = ref MemoryMarshal.GetReference(samples);
        for (int i = 0; i < block.Length; i += 2)
        {
            int frame = (int)at;
            var weighted = Four(Vector128.LoadUnsafe(ref first, (nuint)(frame - 1 - before) * 2)) * Weights((float)(at - frame));
            var pairs = weighted.GetLower() + weighted.GetUpper();
            block[i] += (pairs[0] + pairs[2]) * level;
            block[i + 1] += (pairs[1] + pairs[3]) * level;
            level += levelStep;
            at += step;
        }
        Move(at);
    }

    private void Move(double to)
    {
        if (to < Frames) position = to;
        else if (sound.Loop) position = to % Frames;
        else End();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> Four(Vector128<short> frames) => Vector256.ConvertToSingle(Vector256.WidenLower(frames.ToVector256Unsafe()));

    /// <summary>Shares of four neighbouring frames in the curve between the middle two (cubic, by Catmull and Rom).</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> Weights(float part)
    {
        var x = Vector256.Create(part);
        return ((Vector256.Create(-.5f, -.5f, 1.5f, 1.5f, -1.5f, -1.5f, .5f, .5f) * x
            + Vector256.Create(1f, 1, -2.5f, -2.5f, 2, 2, -.5f, -.5f)) * x
            + Vector256.Create(-.5f, -.5f, 0, 0, .5f, .5f, 0, 0)) * x
            + Vector256.Create(0f, 0, 1, 1, 0, 0, 0, 0);
    }
}
