using HammerHatch.Names;

namespace HammerHatch.Rivals;

/// <summary>
/// Random numbers that remember nothing: each follows from seed, tick, person and purpose alone, so that any of them can be drawn again at
/// any time. All sums wrap around at 64 bits.
/// </summary>
public static class AgentDeterministicRandom
{
    /// <param name="featureSalt">One for each purpose.</param>
    public static ulong BuildKey(int seed, long tickIndex, int agentId, int featureSalt)
    {
        unchecked
        {
            ulong key = (uint)seed * 0x9E3779B185EBCA87 + (ulong)tickIndex;
            key = key * 0xC2B2AE3D27D4EB4F + (uint)agentId;
            return key * 0x165667B19E3779F9 + (uint)featureSalt;
        }
    }

    public static ulong Mix(ulong value)
    {
        unchecked
        {
            value = (value ^ value >> 30) * 0xBF58476D1CE4E5B9;
            value = (value ^ value >> 27) * 0x94D049BB133111EB;
            return value ^ value >> 31;
        }
    }

    /// <summary>From 0 to just below 1.</summary>
    /// <inheritdoc cref="BuildKey"/>
    public static float Value01(int seed, long tickIndex, int agentId, int featureSalt) => (Mix(BuildKey(seed, tickIndex, agentId, featureSalt)) >> 40) * (1f / (1 << 24));

    /// <summary>A whole number of a range; an empty one gives its beginning.</summary>
    /// <inheritdoc cref="BuildKey"/>
    public static int Range(int seed, long tickIndex, int agentId, int featureSalt, int minInclusive, int maxExclusive)
    {
        if (maxExclusive <= minInclusive) return minInclusive;
        uint span = unchecked((uint)(maxExclusive - minInclusive));
        return unchecked(minInclusive + (int)(Mix(BuildKey(seed, tickIndex, agentId, featureSalt)) % span));
    }

    /// <inheritdoc cref="AgentNameGeneratorUtil.StableHash"/>
    public static int StableHash(string? value) => AgentNameGeneratorUtil.StableHash(value);
}
