namespace HammerHatch.Tests;

/// <summary>Measures what steady work leaves for the garbage collector.</summary>
public static class Garbage
{
    private const int Rounds = 6;

    /// <summary>
    /// The bytes that the calling thread takes in the best of a few rounds. Work that allocates does so in each of them;
    /// a collection that another thread begins, or code that the runtime compiles anew, is charged to single ones.
    /// </summary>
    public static long Of(Action round)
    {
        long least = long.MaxValue;
        for (int i = 0; i < Rounds && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            round();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
