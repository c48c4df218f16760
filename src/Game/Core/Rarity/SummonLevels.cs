namespace HammerHatch.Core;

/// <summary>The levels that summoning climbs: each needs more than the one before, and the difference itself grows.</summary>
public static class SummonLevels
{
    /// <summary>What leads from a level to the next, without any limit.</summary>
    /// <param name="first">What the first level needs.</param>
    /// <param name="growth">How much more each further one needs.</param>
    /// <param name="divisor">The larger, the later the need grows faster.</param>
    public static long GetNeed(int level, int first, int growth, int divisor)
    {
        long e = level - 1;
        return first + growth * (e + e * e / divisor);
    }

    /// <summary>Takes all levels that were paid for. What remains at the highest one is lost.</summary>
    /// <param name="need">What leads from a level to the next, by the numbers of the subject.</param>
    /// <returns>False where a level needs nothing, or where more remains than can be counted.</returns>
    public static bool TryClimb<T>(T numbers, Func<int, T, int> need, int maxLevel, ref int level, long pool, out int rest)
    {
        rest = 0;
        while (level < maxLevel)
        {
            int step = need(level, numbers);
            if (step < 1) return false;
            if (pool < step) break;
            pool -= step;
            level++;
        }
        if (level >= maxLevel) return true;
        if (pool > int.MaxValue) return false;
        rest = (int)pool;
        return true;
    }
}
