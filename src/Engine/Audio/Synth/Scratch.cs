namespace HammerHatch.Engine.Audio.Synth;

/// <summary>
/// Buffers that one render uses again and again: a piece of music has hundreds of notes, and fresh memory for each would
/// cost more time than their sound. What is never returned is simply collected with the rest.
/// </summary>
internal sealed class Scratch
{
    private readonly List<float[]> free = [];

    /// <summary>A buffer of at least this length; what it holds is left over from others.</summary>
    public float[] Rent(int length)
    {
        int best = -1;
        for (int i = 0; i < free.Count; i++)
            if (free[i].Length >= length && (best < 0 || free[i].Length < free[best].Length)) best = i;
        if (best < 0) return GC.AllocateUninitializedArray<float>(Math.Max(1024, length));
        float[] buffer = free[best];
        free[best] = free[^1];
        free.RemoveAt(free.Count - 1);
        return buffer;
    }

    public void Return(float[] buffer)
    {
        if (buffer.Length > 0) free.Add(buffer);
    }
}
