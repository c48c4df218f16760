using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>What pets need, weigh and give back. Counts stop at the largest integer; what cannot be counted gives 0 or false, never an error.</summary>
public static partial class GrowPetFormula
{
    /// <summary>Food for letting a Common pet go, beside what it was fed. Each rarity doubles it.</summary>
    public static int CommonPetReleaseFood => NestBalance.Current.releaseFood;

    private const float ShortestAttackInterval = 0.01f;

    /// <summary>Food from a level to the next.</summary>
    public static int GetPetExperienceRequired(int currentLevel, GrowPetConfig? config)
    {
        if (config is not { petExperiencePerLevel: >= 1 }) return 0;
        return Saturate(config.petExperiencePerLevel + (long)Math.Max(0, config.petExperienceGrowthPerLevel) * (Math.Max(1, currentLevel) - 1));
    }

    /// <summary>Food that is still missing; never 0 for a pet that can grow.</summary>
    public static int GetPetFoodToNextLevel(int currentLevel, int currentExperience, GrowPetConfig? config)
    {
        int need = GetPetExperienceRequired(currentLevel, config);
        return need < 1 ? 0 : need - Math.Min(need - 1, Math.Max(0, currentExperience));
    }

    /// <summary>All food that a pet was given.</summary>
    public static bool TryGetInvestedPetFood(int currentLevel, int currentExperience, out int food, GrowPetConfig? config)
    {
        food = 0;
        if (config is not { petExperiencePerLevel: >= 1 }) return false;
        long steps = Math.Max(1, currentLevel) - 1, growth = Math.Max(0, config.petExperienceGrowthPerLevel);
        long basis = config.petExperiencePerLevel * steps, triangle = steps * (steps - 1) / 2;
        if (basis > int.MaxValue || (growth > 0 && triangle > (int.MaxValue - basis) / growth)) return false;
        return Fits(basis + growth * triangle + Math.Max(0, currentExperience), out food);
    }

    /// <summary>Food for letting a pet go.</summary>
    public static bool TryGetPetReleaseFood(Rarity rarity, int currentLevel, int currentExperience, out int food, GrowPetConfig? config)
    {
        food = 0;
        return TryGetInvestedPetFood(currentLevel, currentExperience, out int invested, config) && TryGetRarityReleaseFood(rarity, out int own) && Fits((long)invested + own, out food);
    }

    public static bool TryGetRarityReleaseFood(Rarity rarity, out int food)
    {
        food = RarityUtility.IsDefined(rarity) ? CommonPetReleaseFood << RarityUtility.GetGearIndex(rarity) : 0;
        return food > 0;
    }

    /// <summary>Half of what its pet would bring.</summary>
    public static bool TryGetEggReleaseFood(Rarity rarity, out int food)
    {
        bool known = TryGetRarityReleaseFood(rarity, out food);
        food /= 2;
        return known;
    }

    /// <summary>Level and experience after a meal, several levels at once.</summary>
    public static bool TryCalculatePetLevelResult(int currentLevel, int currentExperience, int additionalExperience, out int targetLevel, out int targetExperience, GrowPetConfig? config)
    {
        targetLevel = Math.Max(1, currentLevel);
        targetExperience = Math.Max(0, currentExperience);
        if (config is not { petExperiencePerLevel: >= 1 } || additionalExperience < 0) return false;
        long pool = (long)targetExperience + additionalExperience;
        if (config.petExperienceGrowthPerLevel <= 0)
        {
            if (pool / config.petExperiencePerLevel > int.MaxValue - targetLevel) return false;
            targetLevel += (int)(pool / config.petExperiencePerLevel);
            targetExperience = (int)(pool % config.petExperiencePerLevel);
            return true;
        }
        int level = targetLevel;
        for (int need = GetPetExperienceRequired(level, config); pool >= need; need = GetPetExperienceRequired(level, config))
        {
            if (need < 1 || level == int.MaxValue) return false;
            pool -= need;
            level++;
        }
        targetLevel = level;
        targetExperience = (int)pool;
        return true;
    }

    /// <summary>
    /// An attribute of a pet. All pets begin as strong as one of two wakelings; their own row says how fast they grow from there, and
    /// rarity multiplies it.
    /// </summary>
    public static int CalculatePetAttribute(UnitData? unitData, AttributeType attributeType, int level, Rarity rarity, GrowPetConfig? config)
    {
        if (unitData == null) return 0;
        float value = UnitFormula.CalculateAttribute(GetPetTemplateBaseAttribute(unitData, attributeType, config), unitData.ResolvedGrowthRate, level);
        if (attributeType is AttributeType.Damage or AttributeType.Health) value *= config?.GetPetAttributeRarityMultiplier(rarity) ?? 1;
        return UtilityNumberRule.RoundFinalAttribute(value);
    }

    public static float GetPetTemplateBaseAttribute(UnitData? unitData, AttributeType attributeType, GrowPetConfig? config) =>
        MathF.Max(0, ResolvePetBaseUnit(unitData, config)?.GetBaseAttribute(attributeType) ?? 0);

    /// <summary>The wakeling whose strength a pet has.</summary>
    public static UnitData? ResolvePetBaseUnit(UnitData? unitData, GrowPetConfig? config)
    {
        if (unitData == null) return null;
        bool isRanged = unitData.ResolvedAttackType == UnitAttackType.Ranged;
        return config?.GetPetBaseUnit(unitData.ResolvedAttackType)
            ?? AllUnit.dictData?.GetValueOrDefault(isRanged ? GrowPetConfig.RangedBaseUnitName : GrowPetConfig.MeleeBaseUnitName) ?? unitData;
    }

    /// <summary>Seconds between two attacks.</summary>
    public static float CalculatePetAttackInterval(UnitData? unitData, GrowPetConfig? config) =>
        MathF.Max(ShortestAttackInterval, GetPetTemplateBaseAttribute(unitData, AttributeType.AttackSpeed, config));

    private static int Saturate(long value) => (int)Math.Min(int.MaxValue, value);

    private static bool Fits(long value, out int result)
    {
        result = value <= int.MaxValue ? (int)value : 0;
        return value <= int.MaxValue;
    }
}
