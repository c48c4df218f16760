namespace HammerHatch.Spells;

/// <summary>What a tune does.</summary>
public enum SpellEffectType
{
    SelfHeal = 0,
    SingleTargetDamage = 1,
    TargetAreaDamage = 2,
    SelfAura = 3,
    AllTargetDamage = 4,
    RepeatedRandomTargetDamage = 5,
    RepeatedTargetAreaDamage = 6,
    PiercingLineDamage = 7,
    ProjectileRainDamage = 8,
    ProjectileDamageControlSecondaryDamage = 9,
}

/// <summary>When a tune that is ready begins.</summary>
public enum BattleSpellTriggerPolicy
{
    /// <summary>Once there is somebody to act on.</summary>
    WhenExecutable = 0,
    AlwaysWhenReady = 1,
}

/// <summary>Which opponents a tune may reach.</summary>
public enum SpellEnemyTargetScope
{
    CasterSearchRange = 0,
    ActiveBattlefield = 1,
    Global = 2,
}

/// <summary>Whom of them it picks.</summary>
public enum SpellEnemySelectionMode
{
    Nearest = 0,
    Random = 1,
}

/// <summary>How the value of a healing tune is meant.</summary>
public enum SpellHealValueMode
{
    Fixed = 0,

    /// <summary>As a share of full health.</summary>
    MaxHealthPercent = 1,
}

/// <summary>What a projectile does to whom it holds.</summary>
public enum SpellControlType
{
    Stun = 0,
}
