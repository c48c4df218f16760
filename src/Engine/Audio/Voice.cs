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

        ReadOnlySpan<short> samples = sound.Take.Samples;
        ref short first = ref MemoryMarshal.GetReference(samples);
        (level, levelStep) = (level * sound.Take.Unit, levelStep * sound.Take.Unit);
        int frames = Frames;
        double at = position, step = (double)sound.Rate / Mixer.Rate * source.Pitch;
        for (int i = 0; i < block.Length; i += 2)
        {
            int frame = (int)at;
            if (frame >= frames)
            {
                if (!sound.Loop) break;
                at -= frames;
                frame = (int)at;
            }
            var four = frame > 0 && frame < frames - 2 ? Four(Vector128.LoadUnsafe(ref first, (nuint)(frame - 1) * 2)) : AtEdge(samples, frame, sound.Loop);
            var weighted = four * Weights((float)(at - frame));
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

    /// <summary>The four frames around a place where some lie beyond an end: on the other side, or silent.</summary>
    private static Vector256<float> AtEdge(ReadOnlySpan<short> samples, int frame, bool loop)
    {
        int frames = samples.Length / 2;
        var four = Vector256<float>.Zero;
        for (int k = 0; k < 4; k++)
        {
            int from = frame + k - 1;
            if (loop) from = (from + frames) % frames;
            if (from >= 0 && from < frames) four = four.WithElement(2 * k, samples[2 * from]).WithElement(2 * k + 1, samples[2 * from + 1]);
        }
        return four;
    }
}
