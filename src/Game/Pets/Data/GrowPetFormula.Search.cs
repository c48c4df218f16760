namespace HammerHatch.Pets;

/// <summary>How far the search for eggs has come.</summary>
/// <param name="level">From 1.</param>
/// <param name="experience">What was gathered towards the next level.</param>
/// <param name="requiredExperience">What the next level needs; 0 at the highest.</param>
/// <param name="progress01">The share of it; 1 at the highest level.</param>
/// <param name="isMaxLevel">There is no next level.</param>
public readonly record struct GachaProgressResult(int level, int experience, int requiredExperience, float progress01, bool isMaxLevel);

// The search for eggs: its levels, and how likely each rarity is.
public static partial class GrowPetFormula
{
    public static int GetGachaRequiredDrawCount(int level, GrowPetConfig? config) => CanCount(level, config) ? Saturate(CalculateGachaRequiredDrawCount(Clamp(level, config!), config!)) : 0;

    public static int GetGachaRequiredExperience(int level, GrowPetConfig? config) =>
        CanCount(level, config) ? Saturate(config!.gachaExperiencePerDraw * CalculateGachaRequiredDrawCount(Clamp(level, config), config)) : 0;

    /// <summary>Draws from a level to the next, without any limit.</summary>
    public static long CalculateGachaRequiredDrawCount(int normalizedLevel, GrowPetConfig config)
    {
        long e = normalizedLevel - 1;
        return config.gachaRequiredDrawCountGrowth * (e * e / config.gachaRequiredDrawCountAccelerationDivisor + e) + config.gachaBaseRequiredDrawCount;
    }

    public static bool TryCalculateGachaProgress(int currentLevel, int currentExperience, int additionalExperience, out GachaProgressResult result, GrowPetConfig? config)
    {
        result = default;
        if (config is not { gachaMaxLevel: >= 1 } || additionalExperience < 0) return false;
        int level = Clamp(currentLevel, config);
        long pool = (long)Math.Max(0, currentExperience) + additionalExperience;
        while (level < config.gachaMaxLevel)
        {
            int need = GetGachaRequiredExperience(level, config);
            if (need < 1) return false;
            if (pool < need) break;
            pool -= need;
            level++;
        }
        bool isMax = level >= config.gachaMaxLevel;
        if (isMax) pool = 0;
        if (pool > int.MaxValue) return false;
        int required = GetGachaRequiredExperience(level, config);
        result = new GachaProgressResult(level, (int)pool, required, isMax ? 1 : required < 1 ? 0 : Math.Clamp((float)pool / required, 0, 1), isMax);
        return true;
    }

    /// <summary>
    /// How likely a rarity is at a level, from 0 to 1. Each newer rarity takes its share from all before it: little when it turns up,
    /// more from level to level. Towards the highest level the chances approach those of the table.
    /// </summary>
    public static float GetGachaRarityWeight(int level, Rarity rarity, GrowPetConfig? config)
    {
        int index = GetGachaRarityIndex(rarity);
        if (config is not { gachaMaxLevel: >= 1 } || index < 0) return 0;
        level = Clamp(level, config);
        int newest = GetHighestUnlockedGachaRarityIndex(level, config);
        if (index > newest) return 0;
        if (newest == 0) return 1;

        float initial = Math.Clamp(config.gachaNewRarityInitialRate, 0.000001f, 0.999999f);
        float target = MathF.Min(MathF.Max(config.gachaRarityGrowthTargetRate, initial), 0.999999f);
        float phase = Math.Clamp(config.gachaRarityGrowthPhaseRatio, 0.01f, 0.99f);
        Span<float> weights = stackalloc float[EggCategoryUtility.SupportedRarities.Count];
        weights.Clear();
        weights[0] = 1;
        for (int i = 1; i <= newest; i++)
        {
            float band = i < newest ? 1 : GetBandPosition(level, i, config);
            float share = initial + (target - initial) * SmoothStep01(band / phase);
            for (int k = 0; k < i; k++) weights[k] *= 1 - share;
            weights[i] = share;
            float blend = (band - 0.8f) / (1 - 0.8f);
            if (i < weights.Length - 1 || i < newest || blend <= 0) continue;
            blend = SmoothStep01(MathF.Min(blend, 1));
            for (int k = 0; k < weights.Length; k++) weights[k] += (config.GetGachaMaxLevelRarityRate(EggCategoryUtility.SupportedRarities[k]) - weights[k]) * blend;
        }
        return Math.Clamp(weights[index], 0, 1);
    }

    /// <summary>0 for Common to 5 for Mythic; -1 for what eggs do not have.</summary>
    public static int GetGachaRarityIndex(Rarity rarity) => EggCategoryUtility.IsSupportedRarity(rarity) ? (int)rarity - 1 : -1;

    /// <summary>The rarest eggs that turn up at a level; -1 for none.</summary>
    public static int GetHighestUnlockedGachaRarityIndex(int level, GrowPetConfig config)
    {
        int count = 0;
        while (count < EggCategoryUtility.SupportedRarities.Count && config.GetGachaRarityUnlockLevel(EggCategoryUtility.SupportedRarities[count]) is int needed && needed > 0 && needed <= level) count++;
        return count - 1;
    }

    /// <summary>Rises from 0 to 1, slowly at both ends.</summary>
    public static float SmoothStep01(float x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <summary>Where a level lies between the first of a rarity and the last before the next one.</summary>
    private static float GetBandPosition(int level, int rarityIndex, GrowPetConfig config)
    {
        int[] levels = config.gachaRarityUnlockLevels!;
        int first = levels[rarityIndex], last = rarityIndex + 1 < levels.Length ? Math.Min(config.gachaMaxLevel, levels[rarityIndex + 1] - 1) : config.gachaMaxLevel;
        return last <= first ? 1 : Math.Clamp((float)(level - first) / (last - first), 0, 1);
    }

    private static int Clamp(int level, GrowPetConfig config) => Math.Clamp(level, 1, config.gachaMaxLevel);

    private static bool CanCount(int level, GrowPetConfig? config) =>
        config is { gachaMaxLevel: >= 1, gachaExperiencePerDraw: >= 1, gachaBaseRequiredDrawCount: >= 1, gachaRequiredDrawCountAccelerationDivisor: >= 1, gachaRequiredDrawCountGrowth: >= 0 }
        && level < config.gachaMaxLevel;
}
