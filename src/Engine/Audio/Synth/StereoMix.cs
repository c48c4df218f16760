/*
 * Sums sounds into left, right and reverb-send channels that share one length. The public Add
 * overloads feed one private Add, which grows an open mix or wraps round a circle, then lets a
 * vector loop do the summing. The buffers are rented from a Scratch and can be swapped by Grow, so
 * spans taken from Left, Right or Send must be fetched again after it.
 */
using System.Numerics;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>
/// Two growing channels and what goes to the reverb. With a fixed length it is a circle: what runs over the end sounds
/// on at the beginning.
/// </summary>
internal sealed class StereoMix : IDisposable
{
    private readonly Scratch scratch;
    private NativeBuffer<float> left = Scratch.Nothing, right = Scratch.Nothing, send = Scratch.Nothing;

    /// <param name="circle">The fixed length in samples, or 0.</param>
    public StereoMix(Scratch scratch, int circle = 0)
    {
        this.scratch = scratch;
        Grow(circle);
        Loops = circle > 0;
    }

    public int Length { get; private set; }
    public bool Loops { get; }

    public Span<float> Left => left.Span[..Length];
    public Span<float> Right => right.Span[..Length];
    public Span<float> Send => send.Span[..Length];

    /// <summary>Gives the memory back; the mix is then empty.</summary>
    public void Dispose()
    {
        scratch.Return(left);
        scratch.Return(right);
        scratch.Return(send);
        // Return ignores Nothing, so a second Dispose cannot put the same buffers on the free list
        // twice.
        left = right = send = Scratch.Nothing;
        Length = 0;
    }

    public void Add(ReadOnlySpan<float> sound, int at, float leftGain, float rightGain, float sendGain) =>
        Add(sound, sound, sound, at, leftGain, rightGain, sendGain);

    public void Add(StereoMix sound, int at, float leftGain, float rightGain, float sendGain) =>
        Add(sound.Left, sound.Right, sound.Send, at, leftGain, rightGain, sendGain);

    private void Add(ReadOnlySpan<float> toLeft, ReadOnlySpan<float> toRight, ReadOnlySpan<float> toSend, int at, float leftGain, float rightGain, float sendGain)
    {
        int length = toLeft.Length;
        if (!Loops) Grow(at + length);
        // An open mix needs one round. In a circle of 1000, 250 samples at 900 go in as 100 at 900
        // and 150 at 0.
        for (int from = 0, count; from < length; from += count)
        {
            int to = Loops ? (at + from) % Length : at + from;
            count = Math.Min(length - from, Length - to);
            Add(Left.Slice(to, count), toLeft.Slice(from, count), leftGain);
            Add(Right.Slice(to, count), toRight.Slice(from, count), rightGain);
            Add(Send.Slice(to, count), toSend.Slice(from, count), sendGain);
        }
    }

    private static void Add(Span<float> target, ReadOnlySpan<float> source, float gain)
    {
        if (gain == 0) return;
        int i = 0, width = Vector<float>.Count;
        for (; i <= source.Length - width; i += width)
            (new Vector<float>(target[i..]) + new Vector<float>(source[i..]) * gain).CopyTo(target[i..]);
        for (; i < source.Length; i++) target[i] += source[i] * gain;
    }

    /// <summary>Makes the mix at least so long, with silence at its end.</summary>
    public void Grow(int length)
    {
        if (length <= Length) return;
        Grow(ref left, length);
        Grow(ref right, length);
        Grow(ref send, length);
        // Set last, because the channel helper still needs the old length to know what to copy and
        // where silence begins.
        Length = length;
    }

    private void Grow(ref NativeBuffer<float> channel, int length)
    {
        if (length > channel.Length)
        {
            // Half as much again in reserve keeps many small additions from copying the channel
            // each time.
            NativeBuffer<float> larger = scratch.Rent(Math.Max(length, channel.Length * 3 / 2));
            channel.Span[..Length].CopyTo(larger.Span);
            scratch.Return(channel);
            channel = larger;
        }
        // Rented memory holds leftovers, and Add sums onto what is there.
        channel.Span[Length..length].Clear();
    }

    public void Apply(Echo echo)
    {
        int delay = (int)(echo.DelayMs * LayerRenderer.PerMs);
        // Room until the repeats fall to a hundredth, at most 8 delays: a strength of .5 takes
        // about 6.6.
        if (!Loops) Grow(Length + (int)(delay * Math.Min(8, Math.Log(.01) / Math.Log(echo.Strength))));
        Span<float> left = Left, right = Right, send = Send;
        // Reads samples that already carry echo, so one pass forward makes all repeats. At .5, a
        // click on the left returns at .5 on the right, then .25 on the left.
        for (int i = delay; i < Length; i++)
        {
            (left[i], right[i]) = (left[i] + echo.Strength * right[i - delay], right[i] + echo.Strength * left[i - delay]);
            send[i] += echo.Strength * send[i - delay];
        }
    }
}
