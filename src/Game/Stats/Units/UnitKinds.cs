namespace HammerHatch.Stats;

/// <summary>What a unit row may be used for.</summary>
public enum UnitUsage
{
    EnemyOnly = 0,
    PetOnly = 1,
    Both = 2,
    Player = 3,
}

public enum EnemyRank
{
    Normal = 0,
    Elite = 1,
    Boss = 2,
}

public enum UnitAttackType
{
    Melee = 0,
    Ranged = 1,
}

public enum UnitCamp
{
    Ally = 0,
    Enemy = 1,
}

public enum UnitRole
{
    Monster = 0,
    Hero = 1,
    Pet = 2,
}

/// <summary>The outline of light around strong units.</summary>
public enum UnitGlowTier
{
    None = 0,
    Gold = 1,
    Purple = 2,
    Red = 3,
}
