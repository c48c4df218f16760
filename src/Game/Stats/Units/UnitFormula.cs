/*
 * Computes a unit's damage or health from its base value, growth rate and level.
 * CalculateLevelMultiplier gives the straight growth, CalculateProgressionMultiplier reads the
 * curve with the same level as its stage, and CalculateAttribute multiplies both with the base and
 * rounds once at the end.
 */
namespace HammerHatch.Stats;

/// <summary>Damage and health of a unit at a level: a straight growth weighted by its row, times the curve along the stages.</summary>
public static class UnitFormula
{
    public const int MinLevel = 1;

    private static readonly UnitGrowthSettings Defaults = new();

    public static int NormalizeLevel(int level) => Math.Max(MinLevel, level);

    /// <summary>The given settings, else those of the unit table, else the defaults.</summary>
    public static UnitGrowthSettings ResolveSettings(UnitGrowthSettings? settings) => settings ?? AllUnit.GrowthSettings ?? Defaults;

    public static float CalculateLevelMultiplier(int level, float growthRate, UnitGrowthSettings? settings = null)
    {
        float weight = UtilityNumberRule.QuantizeGrowthWeight(growthRate);
        // Level 1 adds no growth, so the result is 1. With weight 1 and 0.1 per level, level 11
        // gives 0.1 * 10 + 1 = 2.
        return weight * (ResolveSettings(settings).ResolvedUnitGrowthPerLevel * (NormalizeLevel(level) - 1)) + 1;
    }

    public static float CalculateProgressionMultiplier(int level, UnitGrowthSettings? settings = null) =>
        UnitProgressionFormula.Evaluate(NormalizeLevel(level), settings);

    public static float CalculateCombinedMultiplier(int level, float growthRate, UnitGrowthSettings? settings = null) =>
        CalculateLevelMultiplier(level, growthRate, settings) * CalculateProgressionMultiplier(level, settings);

    public static int CalculateAttributeWithoutProgression(float baseValue, float growthRate, int level, UnitGrowthSettings? settings = null) =>
        UtilityNumberRule.RoundFinalAttribute(MathF.Max(0, baseValue) * CalculateLevelMultiplier(level, growthRate, settings));

    public static int CalculateAttribute(float baseValue, float growthRate, int level, UnitGrowthSettings? settings = null) =>
        UtilityNumberRule.RoundFinalAttribute(MathF.Max(0, baseValue) * CalculateCombinedMultiplier(level, growthRate, settings));

    /// <summary>What the next level adds.</summary>
    public static int CalculateCurrentLevelIncrease(float baseValue, float growthRate, int level, UnitGrowthSettings? settings = null)
    {
        // Raised before 1 is added: otherwise level -5 would compare level 1 with itself and show
        // no gain.
        level = NormalizeLevel(level);
        // Subtracting rounded totals keeps the gain equal to the difference between the two
        // levels' results. Unvalidated settings may hold a falling curve, for which this gives 0.
        return Math.Max(0, CalculateAttribute(baseValue, growthRate, level + 1, settings) - CalculateAttribute(baseValue, growthRate, level, settings));
    }
}
