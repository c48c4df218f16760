using System.Diagnostics;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// A fixed piece of work, to tell how fast the machine is at the moment. Times are judged against it: a budget of 2 ms is kept where
/// the work takes no longer than two of these.
/// </summary>
internal static class ReferenceLoop
{
    /// <summary>Chosen so that it takes a millisecond on the machine on which the budgets were set.</summary>
    private const int Rounds = 235;

    private static readonly float[] Numbers = [.. Enumerable.Range(0, 4096).Select(i => i * 0.37f)];

    /// <summary>Keeps the compiler from leaving the work out.</summary>
    private static float sink;

    /// <summary>Milliseconds that it takes now.</summary>
    public static double Run()
    {
        long start = Stopwatch.GetTimestamp();
        float sum = 0;
        for (int round = 0; round < Rounds; round++)
            for (int i = 0; i < Numbers.Length; i++)
            {
                float x = Numbers[i * 61 & 4095];
                sum = x > sum ? sum + x * 0.5f : sum * 0.75f;
            }
        sink += sum;
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
