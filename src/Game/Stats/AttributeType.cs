namespace HammerHatch.Stats;

/// <summary>What a unit, a piece of gear or an effect can have a value of. The numbers index the attribute table of a unit; 4 and 6 are free.</summary>
public enum AttributeType
{
    /// <summary>Attack value; grows with the unit's level.</summary>
    Damage = 0,

    /// <summary>Maximum health; grows with the unit's level.</summary>
    Health = 1,
    Defense = 2,

    /// <summary>Chance of a critical hit, effective up to 0.75.</summary>
    CritRate = 3,

    /// <summary>Seconds between two attacks: smaller is faster.</summary>
    AttackSpeed = 5,

    /// <summary>Chance to avoid a hit, effective up to 0.5.</summary>
    Dodge = 7,

    /// <summary>Share of the dealt damage that heals the attacker.</summary>
    Lifesteal = 8,

    /// <summary>Added to the factor 1.5 of critical hits.</summary>
    CritDamage = 9,
    Armor = 10,
    MoveSpeed = 11,

    /// <summary>Range of ranged units.</summary>
    AttackRange = 12,

    /// <summary>More damage dealt, as a fraction.</summary>
    DamagePercent = 13,

    /// <summary>More damage of skills, as a fraction.</summary>
    SkillDamage = 14,

    /// <summary>Divides cooldowns by one plus itself.</summary>
    SkillCooldown = 15,

    /// <summary>More damage of pets, as a fraction.</summary>
    PetDamage = 16,

    /// <summary>More health, as a fraction.</summary>
    HealthPercent = 17,

    /// <summary>More damage of melee weapons, as a fraction.</summary>
    MeleeDamage = 18,

    /// <summary>More damage of throwing weapons, as a fraction.</summary>
    ThrowingDamage = 19,

    /// <summary>More damage of staffs, as a fraction.</summary>
    StaffDamage = 20,
}

/// <summary>How a modifier changes an attribute.</summary>
public enum AttributeModifierOp
{
    Add = 0,

    /// <summary>Adds a fraction of the base value.</summary>
    AddPercent = 1,
    Multiply = 2,

    /// <summary>Replaces the base value and drops the modifiers before it.</summary>
    Set = 3,
}
