using HammerHatch.Battle.Units;

namespace HammerHatch.Battle.Weapons;

/// <summary>The hero of another player, as one meets him in a duel.</summary>
public sealed class BattlePlunderHeroSnapshot(
    BattleGearRuntimeSnapshot? gearSnapshot, int growthDamage, int growthHealth, float damageMultiplier, float healthMultiplier)
{
    public BattleGearRuntimeSnapshot GearSnapshot { get; } = gearSnapshot ?? new();

    /// <summary>Whole percent that practice has added to his damage.</summary>
    public int GrowthDamage { get; } = Math.Max(0, growthDamage);

    /// <summary>The same for his health.</summary>
    public int GrowthHealth { get; } = Math.Max(0, growthHealth);

    public float DamageMultiplier { get; } = MathF.Max(0.01f, damageMultiplier);

    public float HealthMultiplier { get; } = MathF.Max(0.01f, healthMultiplier);
}
