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
    public static long CalculateGachaRequiredDrawCount(int normalizedLevel, GrowPetConfig config) =>
        SummonLevels.GetNeed(normalizedLevel, config.gachaBaseRequiredDrawCount, config.gachaRequiredDrawCountGrowth, config.gachaRequiredDrawCountAccelerationDivisor);

    public static bool TryCalculateGachaProgress(int currentLevel, int currentExperience, int additionalExperience, out GachaProgressResult result, GrowPetConfig? config)
    {
        result = default;
        if (config is not { gachaMaxLevel: >= 1 } || additionalExperience < 0) return false;
        int level = Clamp(currentLevel, config);
        if (!SummonLevels.TryClimb(config, static (level, config) => GetGachaRequiredExperience(level, config), config.gachaMaxLevel, ref level, (long)Math.Max(0, currentExperience) + additionalExperience, out int rest))
            return false;
        bool isMax = level >= config.gachaMaxLevel;
        int required = GetGachaRequiredExperience(level, config);
        result = new GachaProgressResult(level, rest, required, isMax ? 1 : required < 1 ? 0 : Math.Clamp((float)rest / required, 0, 1), isMax);
        return true;
    }

    /// <summary>How likely a rarity is at a level, from 0 to 1.</summary>
    public static float GetGachaRarityWeight(int level, Rarity rarity, GrowPetConfig? config) =>
        config is { gachaMaxLevel: >= 1 } ? OddsOf(config).GetWeight(level, GetGachaRarityIndex(rarity)) : 0;

    /// <summary>0 for Common to 5 for Mythic; -1 for what eggs do not have.</summary>
    public static int GetGachaRarityIndex(Rarity rarity) => EggCategoryUtility.IsSupportedRarity(rarity) ? (int)rarity - 1 : -1;

    /// <summary>The rarest eggs that turn up at a level; -1 for none.</summary>
    public static int GetHighestUnlockedGachaRarityIndex(int level, GrowPetConfig config) => OddsOf(config).GetNewest(level);

    public static float SmoothStep01(float x) => SummonOdds.SmoothStep01(x);

    private static SummonOdds OddsOf(GrowPetConfig config) => new()
    {
        MaxLevel = config.gachaMaxLevel, UnlockLevels = config.gachaRarityUnlockLevels ?? [], InitialRate = config.gachaNewRarityInitialRate,
        TargetRate = config.gachaRarityGrowthTargetRate, PhaseRatio = config.gachaRarityGrowthPhaseRatio, FinalRates = config.gachaMaxLevelRarityRates ?? [],
    };

    private static int Clamp(int level, GrowPetConfig config) => Math.Clamp(level, 1, config.gachaMaxLevel);

    private static bool CanCount(int level, GrowPetConfig? config) =>
        config is { gachaMaxLevel: >= 1, gachaExperiencePerDraw: >= 1, gachaBaseRequiredDrawCount: >= 1, gachaRequiredDrawCountAccelerationDivisor: >= 1, gachaRequiredDrawCountGrowth: >= 0 }
        && level < config.gachaMaxLevel;
}
