namespace HammerHatch.Gear;

/// <summary>Kinds of gear. Saves store the numbers; 3 is free.</summary>
public enum BattleGearType
{
    Weapon = 0,
    Helmet = 1,
    Armor = 2,
    Necklace = 4,
    Ring = 5,
    Mount = 6,
}

/// <summary>Places on the hero. Saves store the numbers; 4 is free.</summary>
public enum GearSlot
{
    Helmet = 0,
    Clothes = 1,
    Weapon = 2,
    Mount = 3,
    Necklace = 5,
    Ring = 6,
}

public enum BattleWeaponCategory
{
    Throwing = 0,
    Bow = 1,
    Crossbow = 2,
    Staff = 3,
    Heavy = 4,
    LightBlade = 5,
}
