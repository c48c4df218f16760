using System.Numerics;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Audio;

/// <summary>
/// One take of a sound, in 16 bits. They span just its own range, so that what is rounded away lies 96 dB below its loudest moment, which
/// nobody hears. Neighbours are alike: so only what a simple forecast misses is kept, in as few bits as a short block of it needs. That
/// takes little more than half the memory, and loses nothing.
/// </summary>
public sealed unsafe class AudioTake
{
    /// <summary>Frames that are packed together: short, since whoever wants one frame unpacks all of them.</summary>
    private const int Block = 64;

    /// <summary>At most three values before count for a forecast; a side of a block begins with a byte and as many of them as they are.</summary>
    private const int MostOrder = 3, LargestBlock = 2 * (1 + 2 * MostOrder + 2 * Block);

    /// <summary>Bits are read eight bytes at a time, also the last.</summary>
    private const int Spare = 8;

    // Never disposed: a source may still play what everybody else has dropped.
    private readonly NativeBuffer<byte> packed;
    private readonly NativeBuffer<int> places;

    /// <param name="left">At least one sample, from -1 to 1.</param>
    /// <param name="right">As many as on the left.</param>
    public AudioTake(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        ArgumentOutOfRangeException.ThrowIfZero(left.Length);
        ArgumentOutOfRangeException.ThrowIfNotEqual(right.Length, left.Length);
        float peak = 1e-6f;
        for (int i = 0; i < left.Length; i++) peak = Math.Max(peak, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        (Unit, Frames) = (peak / short.MaxValue, left.Length);

        int blocks = (Frames + Block - 1) / Block, end = 0;
        places = new(blocks);
        using var room = new NativeBuffer<byte>(blocks * LargestBlock + Spare);
        Span<short> one = stackalloc short[Block], other = stackalloc short[Block];
        for (int block = 0; block < blocks; block++)
        {
            for (int i = 0; i < Block; i++)
            {
                int frame = Math.Min(block * Block + i, Frames - 1);
                one[i] = (short)MathF.Round(left[frame] / Unit);
                // Both sides are mostly alike too. What leaves the range comes back on its other side, here and when it is unpacked.
                other[i] = (short)((short)MathF.Round(right[frame] / Unit) - one[i]);
            }
            places.Span[block] = end;
            end += Pack(one, room.Span[end..]);
            end += Pack(other, room.Span[end..]);
        }
        packed = new(end + Spare);
        room.Span[..(end + Spare)].CopyTo(packed.Span);
    }

    /// <summary>What a sample of 1 stands for.</summary>
    public float Unit { get; }

    public int Frames { get; }

    /// <summary>Copies samples for left and right in turn, in <see cref="Unit"/>s. To be called only while somebody holds the take.</summary>
    /// <param name="first">The first frame; it may lie before the beginning.</param>
    /// <param name="samples">Two for each frame. Beyond the ends there is silence.</param>
    /// <param name="loop">Beyond an end lies the other one.</param>
    public void Read(int first, Span<short> samples, bool loop)
    {
        short* both = stackalloc short[2 * Block];
        while (samples.Length > 0)
        {
            int at = loop ? (first % Frames + Frames) % Frames : first, count = samples.Length / 2;
            if (at < 0 || at >= Frames)
            {
                if (at < 0) count = Math.Min(count, -at);
                samples[..(2 * count)].Clear();
            }
            else
            {
                int from = at % Block;
                count = Math.Min(count, Math.Min(Block - from, Frames - at));
                Unpack(at / Block, both);
                new Span<short>(both + 2 * from, 2 * count).CopyTo(samples);
            }
            first += count;
            samples = samples[(2 * count)..];
        }
    }

    /// <returns>Bytes that it took.</returns>
    private static int Pack(ReadOnlySpan<short> values, Span<byte> to)
    {
        int order = 0, width = 0, least = int.MaxValue;
        for (int tried = 1; tried <= MostOrder; tried++)
        {
            uint all = 0;
            for (int i = tried; i < Block; i++) all |= Missed(values, i, tried);
            int needed = 32 - BitOperations.LeadingZeroCount(all), bits = 16 * tried + (Block - tried) * needed;
            if (bits < least) (order, width, least) = (tried, needed, bits);
        }
        to[0] = (byte)(order << 5 | width);
        int at = 1;
        for (int i = 0; i < order; i++, at += 2) BitConverter.TryWriteBytes(to[at..], values[i]);
        ulong waiting = 0;
        int count = 0;
        for (int i = order; i < Block; i++)
        {
            waiting |= (ulong)Missed(values, i, order) << count;
            for (count += width; count >= 8; count -= 8, waiting >>= 8) to[at++] = (byte)waiting;
        }
        if (count > 0) to[at++] = (byte)waiting;
        return at;
    }

    /// <summary>What the forecast from some values before misses, with its sign in the lowest bit.</summary>
    private static uint Missed(ReadOnlySpan<short> values, int i, int order)
    {
        short missed = (short)(values[i] - order switch
        {
            1 => values[i - 1],
            2 => 2 * values[i - 1] - values[i - 2],
            _ => 3 * (values[i - 1] - values[i - 2]) + values[i - 3],
        });
        return (ushort)(missed << 1 ^ missed >> 15);
    }

    private void Unpack(int block, short* both)
    {
        fixed (byte* start = packed.Span)
        {
            byte* from = start + places.Span[block];
            from = Unpack(from, both);
            Unpack(from, both + 1);
        }
        for (int i = 0; i < 2 * Block; i += 2) both[i + 1] += both[i];
    }

    /// <returns>Where the next side begins.</returns>
    private static byte* Unpack(byte* from, short* to)
    {
        int order = *from >> 5, width = *from & 31;
        from++;
        for (int i = 0; i < order; i++, from += 2) to[2 * i] = *(short*)from;
        // The forecasts of all three orders, as shares of the last three values.
        (int a, int b, int c) = order switch { 1 => (1, 0, 0), 2 => (2, -1, 0), _ => (3, -3, 1) };
        int last = to[2 * (order - 1)], second = order > 1 ? to[2 * (order - 2)] : 0, third = order > 2 ? to[0] : 0, bit = 0;
        uint mask = (1u << width) - 1;
        for (int i = order; i < Block; i++, bit += width)
        {
            int missed = (int)((uint)(*(ulong*)(from + (bit >> 3)) >> (bit & 7)) & mask);
            short value = (short)((missed >> 1 ^ -(missed & 1)) + a * last + b * second + c * third);
            (third, second, last) = (second, last, value);
            to[2 * i] = value;
        }
        return from + (bit + 7 >> 3);
    }
}
