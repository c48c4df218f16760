using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>An attribute that a weapon sets instead of adding to it: the seconds between its attacks.</summary>
public sealed class BattleGearFixedAttributeValue
{
    /// <summary>The attribute; only AttackSpeed counts.</summary>
    public AttributeData? attributeData { get; set; }

    /// <summary>Seconds between two attacks; acts as the nearest of the three tempos.</summary>
    public float value { get; set; } = 1.5f;

    public BattleGearAttackSpeed AttackSpeed
    {
        get => BattleGearAttackSpeedUtility.FromAttackInterval(value);
        set => this.value = BattleGearAttackSpeedUtility.GetAttackInterval(value);
    }

    /// <summary>Exactly 2.5, 1.5 or 1 second.</summary>
    public float ResolvedAttackInterval => BattleGearAttackSpeedUtility.GetAttackInterval(AttackSpeed);
}

/// <summary>The attribute that a piece of gear raises.</summary>
public sealed class BattleGearMainAttribute
{
    /// <summary>Damage for weapons, Health for all else.</summary>
    public AttributeData? specifiedAttribute { get; set; }

    /// <summary>Its value at Common level 1.</summary>
    public float baseValue { get; set; } = 1;

    /// <summary>Weight of the growth with level and rarity.</summary>
    public float growthRate { get; set; } = 1;

    public float ResolvedGrowthRate => UtilityNumberRule.QuantizeGrowthWeight(growthRate);

    public bool HasValidConfiguration => specifiedAttribute != null;
}
