namespace HammerHatch.Mounts;

/// <summary>What owned mounts add to damage and health, as a share. In single precision, in steps of a tenth of a percent.</summary>
public static class MountPassiveFormula
{
    public const float DisplayStepRate = 0.001f;

    /// <summary>Holds where the table has nothing for a rarity.</summary>
    internal static MountPassiveRarityDefault CreateDefault(Rarity rarity) => rarity switch
    {
        Rarity.Common => new(rarity, 0.001f, 0.0010f),
        Rarity.Uncommon => new(rarity, 0.011f, 0.0011f),
        Rarity.Rare => new(rarity, 0.033f, 0.0012f),
        Rarity.Epic => new(rarity, 0.069f, 0.0013f),
        Rarity.Legendary => new(rarity, 0.121f, 0.0014f),
        Rarity.Mythic => new(rarity, 0.205f, 0.0015f),
        Rarity.Arcane => new(rarity, 0.325f, 0.0016f),
        _ => new(rarity, 0, 0),
    };

    /// <summary>The nearest whole step, halves to the even one; 0 for less than nothing.</summary>
    public static float QuantizeRate(float rate)
    {
        float steps = MathF.Max(rate, 0) / DisplayStepRate, whole = MathF.Floor(steps);
        if (steps - whole == 0.5f) whole += whole % 2;
        else whole = MathF.Floor(steps + 0.5f);
        return whole * DisplayStepRate;
    }

    public static float GetBaseRate(Rarity rarity) => QuantizeRate(DefaultOf(rarity).baseBonusRate);

    public static float GetRatePerLevel(Rarity rarity) => MathF.Max(0, DefaultOf(rarity).bonusRatePerLevel);

    public static float GetRatePerLevel(BattleMountData? data) =>
        data == null ? 0 : data.overrideBonusRatePerLevel ? MathF.Max(0, data.bonusRatePerLevel) : GetRatePerLevel(data.rarity);

    /// <summary>What a mount adds at a level.</summary>
    public static float ResolveBonusRate(BattleMountData? data, int level) => data == null ? 0 : Resolve(data.rarity, GetRatePerLevel(data), level);

    /// <summary>What mounts of a rarity add at a level.</summary>
    public static float ResolveBonusRate(Rarity rarity, int level) => Resolve(rarity, GetRatePerLevel(rarity), level);

    private static float Resolve(Rarity rarity, float ratePerLevel, int level)
    {
        int steps = Math.Max(Math.Min(level, BattleMountData.GetMaxLevel(rarity)) - 1, 0);
        return QuantizeRate(GetBaseRate(rarity) + ratePerLevel * steps);
    }

    private static MountPassiveRarityDefault DefaultOf(Rarity rarity) =>
        AllBattleMount.TryGetPassiveDefault(rarity, out MountPassiveRarityDefault? data) ? data : CreateDefault(rarity);
}

/// <summary>Parts that a mount needs for its next level.</summary>
public static class MountProgressionFormula
{
    public static int BaseShardCost => StableBalance.Current.partsPerLevel;

    public static int ShardCostIncreasePerLevel => StableBalance.Current.partsGrowthPerLevel;

    /// <summary>0 where there is no next level.</summary>
    public static int GetRequiredExperience(BattleMountData? data, int currentLevel) => data == null || data.IsMaxLevel(currentLevel) ? 0 : GetUpgradeShardCost(currentLevel);

    /// <summary>The same number more with each level, whatever the highest level is.</summary>
    public static int GetUpgradeShardCost(int currentLevel) => (int)Math.Min(int.MaxValue, BaseShardCost + (long)ShardCostIncreasePerLevel * (Math.Max(1, currentLevel) - 1));

    /// <summary>1 where nothing is required.</summary>
    public static float GetProgress01(int experience, int requiredExperience) =>
        requiredExperience < 1 ? 1 : Math.Clamp((float)Math.Max(experience, 0) / requiredExperience, 0, 1);
}
