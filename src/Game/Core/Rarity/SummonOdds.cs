namespace HammerHatch.Core;

/// <summary>
/// How likely rarities are as summoning gains levels. Each newer rarity takes its share from all before it: little when it turns up, more
/// from level to level. Towards the highest level the chances approach final ones.
/// </summary>
public readonly struct SummonOdds
{
    private const float LastPart = 0.8f, Smallest = 0.000001f, Largest = 0.999999f;

    public required int MaxLevel { get; init; }

    /// <summary>The level from which each rarity turns up, the commonest first.</summary>
    public required int[] UnlockLevels { get; init; }

    /// <summary>Chance of a rarity when it turns up.</summary>
    public required float InitialRate { get; init; }

    /// <summary>Chance towards which it grows.</summary>
    public required float TargetRate { get; init; }

    /// <summary>Share of its levels in which it grows there.</summary>
    public required float PhaseRatio { get; init; }

    /// <summary>Chances at the highest level.</summary>
    public required float[] FinalRates { get; init; }

    /// <summary>The rarest that turns up at a level; -1 for none.</summary>
    public int GetNewest(int level)
    {
        int count = 0;
        while (count < UnlockLevels.Length && UnlockLevels[count] > 0 && UnlockLevels[count] <= level) count++;
        return count - 1;
    }

    /// <summary>Chance of a rarity at a level, from 0 to 1; together they are 1.</summary>
    public float GetWeight(int level, int index)
    {
        level = Math.Clamp(level, 1, MaxLevel);
        int newest = GetNewest(level);
        if (index < 0 || index > newest) return 0;
        if (newest == 0) return 1;

        float initial = Math.Clamp(InitialRate, Smallest, Largest), target = MathF.Min(MathF.Max(TargetRate, initial), Largest), phase = Math.Clamp(PhaseRatio, 0.01f, 0.99f);
        Span<float> weights = stackalloc float[UnlockLevels.Length];
        weights.Clear();
        weights[0] = 1;
        for (int i = 1; i <= newest; i++)
        {
            float band = i < newest ? 1 : GetBandPosition(level, i), share = initial + (target - initial) * SmoothStep01(band / phase);
            for (int k = 0; k < i; k++) weights[k] *= 1 - share;
            weights[i] = share;
            float blend = (band - LastPart) / (1 - LastPart);
            if (i < weights.Length - 1 || i < newest || blend <= 0) continue;
            blend = SmoothStep01(MathF.Min(blend, 1));
            for (int k = 0; k < weights.Length; k++) weights[k] += (FinalRates[k] - weights[k]) * blend;
        }
        return Math.Clamp(weights[index], 0, 1);
    }

    /// <summary>Rises from 0 to 1, slowly at both ends.</summary>
    public static float SmoothStep01(float x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <summary>Where a level lies between the first of a rarity and the last before the next one.</summary>
    private float GetBandPosition(int level, int index)
    {
        int first = UnlockLevels[index], last = index + 1 < UnlockLevels.Length ? Math.Min(MaxLevel, UnlockLevels[index + 1] - 1) : MaxLevel;
        return last <= first ? 1 : Math.Clamp((float)(level - first) / (last - first), 0, 1);
    }
}
