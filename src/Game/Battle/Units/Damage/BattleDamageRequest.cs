namespace HammerHatch.Battle;

public enum BattleDamageKind
{
    /// <summary>The basic attack of a unit.</summary>
    NormalAttack = 0,

    /// <summary>A skill that can miss, be critical and meets defence.</summary>
    SkillAttack = 1,

    /// <summary>A given amount that always lands; the attacker's factors still count.</summary>
    SkillDirect = 2,

    /// <summary>Damage that one unit takes for another.</summary>
    Transfer = 3,
}

public enum BattleDamageCategory
{
    /// <summary>By the weapon or the attack type of the source.</summary>
    Auto = 0,
    None = 1,
    Melee = 2,
    Throwing = 3,
    Staff = 4,
}

/// <summary>What a unit, a projectile or a spell asks to inflict.</summary>
public readonly struct BattleDamageRequest
{
    public BattleDamageRequest(
        UnitBase? source,
        float rawDamage,
        BattleDamageKind kind = BattleDamageKind.NormalAttack,
        float damageMultiplier = 1,
        float accuracyModifier = 0,
        BattleDamageCategory category = BattleDamageCategory.Auto,
        bool playHitDisplacement = true)
    {
        Source = source;
        RawDamage = MathF.Max(0, rawDamage);
        Kind = kind;
        Category = category;
        DamageMultiplier = MathF.Max(0, damageMultiplier);
        AccuracyModifier = accuracyModifier;
        PlayHitDisplacement = playHitDisplacement;
    }

    /// <summary>The attacker, where there is one.</summary>
    public UnitBase? Source { get; }

    /// <summary>The attack value, or the damage itself for SkillDirect and Transfer.</summary>
    public float RawDamage { get; }

    public BattleDamageKind Kind { get; }

    public BattleDamageCategory Category { get; }

    public float DamageMultiplier { get; }

    /// <summary>Added to the chance to hit.</summary>
    public float AccuracyModifier { get; }

    /// <summary>Whether the hit may push the target.</summary>
    public bool PlayHitDisplacement { get; }

    /// <summary>Whether it can miss, be critical and meets defence.</summary>
    public bool UsesCombatFormula => Kind is BattleDamageKind.NormalAttack or BattleDamageKind.SkillAttack;

    public bool AllowsOutgoingModifiers => Kind != BattleDamageKind.Transfer;

    public bool AllowsRedirect => Kind != BattleDamageKind.Transfer;
}

/// <summary>What a request did to its target.</summary>
public readonly struct BattleDamageApplyResult(bool isHit, bool isCritical, float appliedDamage, bool isLethal)
{
    public static BattleDamageApplyResult None => default;

    public bool IsHit { get; } = isHit;

    public bool IsCritical { get; } = isCritical;

    public float AppliedDamage { get; } = MathF.Max(0, appliedDamage);

    public bool IsLethal { get; } = isLethal;
}
