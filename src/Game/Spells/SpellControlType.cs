namespace HammerHatch.Spells;

/// <summary>What a projectile does to whom it holds.</summary>
public enum SpellControlType
{
    Stun = 0,
}
