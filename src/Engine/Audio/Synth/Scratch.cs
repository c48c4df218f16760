using System.Runtime.InteropServices;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>
/// Buffers that one render uses again and again: a piece of music has hundreds of notes, and fresh memory for each would
/// cost more time than their sound. They lie outside of the managed heap and go with the render: a hundred megabytes would
/// else wait for a collection, and the game hardly ever has one.
/// </summary>
internal sealed class Scratch : IDisposable
{
    /// <summary>In samples. From this size on the system takes memory back at once; what of it is not used costs nothing.</summary>
    private const int SmallestBuffer = 65536;

    private readonly List<ScratchBuffer> free = [], all = [];

    /// <summary>A buffer of at least this length; what it holds is left over from others.</summary>
    public ScratchBuffer Rent(int length)
    {
        int best = -1;
        for (int i = 0; i < free.Count; i++)
            if (free[i].Length >= length && (best < 0 || free[i].Length < free[best].Length)) best = i;
        if (best < 0)
        {
            all.Add(new ScratchBuffer(Math.Max(SmallestBuffer, length)));
            return all[^1];
        }
        ScratchBuffer buffer = free[best];
        free[best] = free[^1];
        free.RemoveAt(free.Count - 1);
        return buffer;
    }

    public void Return(ScratchBuffer buffer)
    {
        if (buffer.Length > 0) free.Add(buffer);
    }

    /// <summary>Ends all buffers, also those that were not returned.</summary>
    public void Dispose()
    {
        foreach (ScratchBuffer buffer in all) buffer.Free();
        all.Clear();
        free.Clear();
    }
}

/// <summary>Samples that live as long as the scratch that they come from. The default has none.</summary>
internal readonly unsafe struct ScratchBuffer(int length)
{
    private readonly float* first = (float*)NativeMemory.Alloc((nuint)length, sizeof(float));

    public int Length { get; } = length;

    public Span<float> Span => new(first, Length);

    public void Free() => NativeMemory.Free(first);
}
