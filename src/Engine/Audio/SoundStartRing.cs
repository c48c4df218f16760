namespace HammerHatch.Engine.Audio;

/// <summary>Hands sounds from the main thread to the audio thread without a lock.</summary>
internal sealed class SoundStartRing
{
    private const int Size = 256;

    private readonly SoundStart[] starts = new SoundStart[Size];
    private uint written, read;

    /// <summary>Main thread. False when the ring is full.</summary>
    public bool TryAdd(in SoundStart start)
    {
        if (written - Volatile.Read(ref read) == Size) return false;
        starts[written % Size] = start;
        Volatile.Write(ref written, written + 1);
        return true;
    }

    /// <summary>Audio thread.</summary>
    public bool TryTake(out SoundStart start)
    {
        start = default;
        if (read == Volatile.Read(ref written)) return false;
        start = starts[read % Size];
        starts[read % Size] = default;                       // else it would keep a dropped clip in memory
        Volatile.Write(ref read, read + 1);
        return true;
    }
}
