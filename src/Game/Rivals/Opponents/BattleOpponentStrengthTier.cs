namespace HammerHatch.Rivals;

/// <summary>How an opponent compares with the player.</summary>
public enum BattleOpponentStrengthTier
{
    Weak = 0,
    Equal = 1,
    Strong = 2,
}

/// <summary>Where a strong opponent is ahead of the player by one rarity.</summary>
public enum BattleOpponentAdvantageSlot
{
    None = 0,
    Pet = 1,
    Spell = 2,
    Mount = 3,
}
