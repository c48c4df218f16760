namespace HammerHatch.Spells;

/// <summary>Where the drawing of tunes stands.</summary>
/// <param name="Level">From 1.</param>
/// <param name="Experience">Draws towards the next level.</param>
/// <param name="RequiredExperience">Draws that the next level needs; 0 at the highest.</param>
public readonly record struct GrowSpellSummonProgressResult(int Level, int Experience, int RequiredExperience);

/// <summary>Levels and chances of drawing tunes. Without numbers nothing is needed and nothing is likely.</summary>
public static class GrowSpellFormula
{
    private static readonly float[] FinalRates = [1 / 3f, 1 / 3f, 1 / 3f];

    /// <summary>What can be drawn. Rarer tunes are never found so.</summary>
    public static IReadOnlyList<Rarity> SupportedSummonRarities { get; } = [Rarity.Common, Rarity.Uncommon, Rarity.Rare];

    /// <summary>Draws from a level to the next; 0 at the highest.</summary>
    public static int GetSummonRequiredExperience(int level, GrowSpellConfig? config)
    {
        if (!CanCount(config) || level >= GrowSpellConfig.SummonMaxLevel) return 0;
        return (int)Math.Min(int.MaxValue, SummonLevels.GetNeed(Math.Max(1, level), config!.summonBaseRequiredExperience, config.summonRequiredExperienceGrowth, config.summonRequiredExperienceAccelerationDivisor));
    }

    /// <summary>Level and draws after some more.</summary>
    public static bool TryCalculateSummonProgress(int currentLevel, int currentExperience, int additionalExperience, GrowSpellConfig? config, out GrowSpellSummonProgressResult result)
    {
        result = default;
        if (!CanCount(config) || additionalExperience < 0) return false;
        int level = Math.Clamp(currentLevel, 1, GrowSpellConfig.SummonMaxLevel);
        long pool = (long)Math.Max(0, currentExperience) + additionalExperience;
        if (!SummonLevels.TryClimb(config!, static (level, config) => GetSummonRequiredExperience(level, config), GrowSpellConfig.SummonMaxLevel, ref level, pool, out int rest)) return false;
        result = new GrowSpellSummonProgressResult(level, rest, GetSummonRequiredExperience(level, config));
        return true;
    }

    /// <summary>How likely a rarity is at a level of drawing, from 0 to 1.</summary>
    public static float GetSummonRarityWeight(int level, Rarity rarity, GrowSpellConfig? config) => config == null ? 0 : OddsOf(config).GetWeight(level, IndexOf(rarity));

    /// <summary>The rarest that turns up at a level: 0 for Common; -1 for none.</summary>
    public static int GetHighestUnlockedRarityIndex(int level, GrowSpellConfig? config) => config == null ? -1 : OddsOf(config).GetNewest(level);

    public static float SmoothStep01(float value) => SummonOdds.SmoothStep01(value);

    private static int IndexOf(Rarity rarity) => rarity is >= Rarity.Common and <= Rarity.Rare ? (int)rarity - 1 : -1;

    private static bool CanCount(GrowSpellConfig? config) =>
        config is { summonBaseRequiredExperience: >= 1, summonRequiredExperienceGrowth: >= 0, summonRequiredExperienceAccelerationDivisor: >= 1 };

    private static SummonOdds OddsOf(GrowSpellConfig config) => new()
    {
        MaxLevel = GrowSpellConfig.SummonMaxLevel, UnlockLevels = config.summonRarityUnlockLevels ?? [], InitialRate = config.summonNewRarityInitialRate,
        TargetRate = config.summonRarityGrowthTargetRate, PhaseRatio = config.summonRarityGrowthPhaseRatio, FinalRates = FinalRates,
    };
}
