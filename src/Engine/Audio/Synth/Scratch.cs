using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>
/// Buffers that one render uses again and again: a piece of music has hundreds of notes, and fresh memory for each would
/// cost more time than their sound. They end with the scratch.
/// </summary>
internal sealed class Scratch : IDisposable
{
    /// <summary>In samples. From this size on the system takes memory back at once; what of it is not used costs nothing.</summary>
    private const int SmallestBuffer = 65536;

    /// <summary>Stands where nothing was rented yet.</summary>
    public static readonly NativeBuffer<float> Nothing = new(0);

    private readonly List<NativeBuffer<float>> free = [], all = [];

    /// <summary>A buffer of at least this length; what it holds is left over from others.</summary>
    public NativeBuffer<float> Rent(int length)
    {
        int best = -1;
        for (int i = 0; i < free.Count; i++)
            if (free[i].Length >= length && (best < 0 || free[i].Length < free[best].Length)) best = i;
        if (best < 0)
        {
            all.Add(new(Math.Max(SmallestBuffer, length)));
            return all[^1];
        }
        NativeBuffer<float> buffer = free[best];
        free[best] = free[^1];
        free.RemoveAt(free.Count - 1);
        return buffer;
    }

    public void Return(NativeBuffer<float> buffer)
    {
        if (buffer != Nothing) free.Add(buffer);
    }

    /// <summary>Ends all buffers, also those that were not returned.</summary>
    public void Dispose()
    {
        foreach (NativeBuffer<float> buffer in all) buffer.Dispose();
        all.Clear();
        free.Clear();
    }
}
