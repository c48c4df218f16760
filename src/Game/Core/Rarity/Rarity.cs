namespace HammerHatch.Core;

/// <summary>The one scale of worth for gear, mounts, pets, eggs, spells and items. Saves store the numbers.</summary>
public enum Rarity
{
    /// <summary>No rarity at all.</summary>
    None = 0,
    Common = 1,
    Uncommon = 2,
    Rare = 3,
    Epic = 4,
    Legendary = 5,
    Mythic = 6,
    Arcane = 7,
}
