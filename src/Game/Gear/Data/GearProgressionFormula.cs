namespace HammerHatch.Gear;

/// <summary>The shape of the growth of gear over its levels and rarities.</summary>
public readonly record struct GearProgressionParameters
{
    public static readonly GearProgressionParameters Default = new(
        GearFormulaSettings.DefaultMaxLevel, GearFormulaSettings.DefaultPromotionBonusLevels, GearFormulaSettings.DefaultRarityGrowthCoefficient);

    public GearProgressionParameters(int maxLevel, int promotionBonusLevels, float rarityGrowthCoefficient)
    {
        this.maxLevel = Math.Max(1, maxLevel);
        this.promotionBonusLevels = Math.Max(1, promotionBonusLevels);
        this.rarityGrowthCoefficient = MathF.Max(1, rarityGrowthCoefficient);
    }

    public int maxLevel { get; }

    /// <summary>How many levels of growth one step up in rarity is worth.</summary>
    public int promotionBonusLevels { get; }

    /// <summary>Growth per level of Uncommon beside Common; each further rarity adds the same again.</summary>
    public float rarityGrowthCoefficient { get; }

    /// <summary>Steps from the first level of a rarity to that of the next, at one step a level.</summary>
    public int TransitionStepCount => Math.Max(1, maxLevel + promotionBonusLevels - 1);
}

/// <summary>
/// Growth steps of gear: each rarity goes on where the one below would stand after some further levels, and climbs a little
/// steeper. All in single precision.
/// </summary>
public static class GearProgressionFormula
{
    /// <summary>Steps per level in a rarity.</summary>
    public static bool TryGetLevelGrowthFactor(in GearProgressionParameters parameters, Rarity rarity, out float growthFactor)
    {
        bool known = RarityUtility.IsDefined(rarity);
        growthFactor = known ? CalculateRarityGrowthMultiplier(RarityUtility.GetGearIndex(rarity), parameters.rarityGrowthCoefficient) : 0;
        return known;
    }

    /// <summary>Steps at level 1 of a rarity.</summary>
    public static bool TryGetRarityBaseGrowthSteps(in GearProgressionParameters parameters, Rarity rarity, out float growthSteps)
    {
        growthSteps = 0;
        if (!RarityUtility.IsDefined(rarity)) return false;
        int i = RarityUtility.GetGearIndex(rarity);
        growthSteps = ((parameters.rarityGrowthCoefficient - 1) * i * (i - 1) * 0.5f + i) * parameters.TransitionStepCount;
        return true;
    }

    /// <summary>Steps at a level of a rarity; false for a level that does not exist.</summary>
    public static bool TryGetAccumulatedGrowthSteps(in GearProgressionParameters parameters, Rarity rarity, int level, out float growthSteps)
    {
        growthSteps = 0;
        if (level < 1 || level > parameters.maxLevel || !TryGetLevelGrowthFactor(parameters, rarity, out float factor)) return false;
        TryGetRarityBaseGrowthSteps(parameters, rarity, out float start);
        growthSteps = start + factor * (level - 1);
        return true;
    }

    public static float CalculateRarityGrowthMultiplier(int rarityIndex, float adjacentRarityCoefficient) =>
        MathF.Max(adjacentRarityCoefficient - 1, 0) * Math.Max(rarityIndex, 0) + 1;

    /// <summary>Whether each rarity continues the curve of the one below.</summary>
    public static bool TryValidateProgression(in GearProgressionParameters parameters, out string error)
    {
        error = "";
        for (Rarity lower = RarityUtility.FirstGearRarity; RarityUtility.TryGetNext(lower, out Rarity higher); lower = higher)
        {
            if (!TryGetAccumulatedGrowthSteps(parameters, lower, parameters.maxLevel, out float end)
                || !TryGetRarityBaseGrowthSteps(parameters, higher, out float start)
                || !TryGetLevelGrowthFactor(parameters, lower, out float factor))
            {
                error = Fault($"无法计算 Gear 成长区间：{lower} → {higher}", $"has no growth from {lower} to {higher}");
                return false;
            }
            float tolerance = MathF.Max(0.001f, 0.00001f * MathF.Max(1, MathF.Max(MathF.Abs(end), MathF.Abs(start))));
            if (MathF.Abs(start - end - factor * parameters.promotionBonusLevels) <= tolerance) continue;
            error = Fault($"Gear 跨档成长不连续：{lower} → {higher}", $"lets gear get weaker from {lower} to {higher}");
            return false;
        }
        return true;
    }
}
