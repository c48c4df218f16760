using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Stats;

namespace HammerHatch.Rivals;

/// <summary>What a hero is worth in a gear, as far as his strength counts it.</summary>
internal sealed record HeroCombatStats(float Damage, float Health, float Defense, float AttackInterval, UnitAttackType AttackType)
{
    private const float ShortestAttackInterval = 0.01f, SmallestMultiplier = 0.01f;

    /// <summary>Damage a second.</summary>
    public float Dps => AttackInterval > 0 ? Damage / AttackInterval : 0;

    /// <summary>Null before the tables are up.</summary>
    /// <param name="growthDamage">What he has learned, in percent.</param>
    /// <param name="growthHealth">The same for his health.</param>
    public static HeroCombatStats? Of(BattleGearRuntimeSnapshot? gear, int growthDamage, int growthHealth)
    {
        if (gear == null || AllUnit.dictData?.GetValueOrDefault(PlunderOpponentGenerator.PlayerUnitId) is not { } hero) return null;
        BattleGearAttributeSnapshot worn = gear.attributes;
        float Sum(AttributeType type) => worn.UnitOverrideValues.TryGetValue(type, out float set) ? set : hero.GetBaseAttribute(type) + worn.GetUnitValue(type);

        BattleGearData? weapon = AllBattleGear.dictData?.GetValueOrDefault(gear.unitLoadout.GetGearName(BattleGearType.Weapon));
        return new(
            MathF.Max(0, Sum(AttributeType.Damage) * GrowSystem.CalculateAttributeMultiplier(growthDamage)),
            MathF.Max(1, Sum(AttributeType.Health) * GrowSystem.CalculateAttributeMultiplier(growthHealth)),
            MathF.Max(0, Sum(AttributeType.Defense)),
            MathF.Max(ShortestAttackInterval, Sum(AttributeType.AttackSpeed)),
            weapon?.ResolvedWeaponAttackType ?? hero.ResolvedAttackType);
    }

    public long GetPower(float damageMultiplier, float healthMultiplier) => PowerFormula.Calculate(
        Health * MathF.Max(healthMultiplier, SmallestMultiplier), Damage * MathF.Max(damageMultiplier, SmallestMultiplier), Defense, AttackInterval, AttackType);
}
