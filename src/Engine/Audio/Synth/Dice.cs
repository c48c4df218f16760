namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Small, fast random numbers that repeat for the same seed, so that a recipe always gives the same samples.</summary>
internal sealed class Dice(uint seed)
{
    private uint state = seed * 2654435769u | 1;

    /// <summary>0 to 1.</summary>
    public float Unit() => Next() * (1f / 4294967296f);

    /// <summary>-1 to 1.</summary>
    public float Both() => (int)Next() * (1f / 2147483648f);

    private uint Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state;
    }
}
