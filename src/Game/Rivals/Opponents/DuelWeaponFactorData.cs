using HammerHatch.Gear;

namespace HammerHatch.Rivals;

/// <summary>
/// What makes a duel between two kinds of weapon even: strength counts a shooter's damage for the neighbours that he hits too, and a
/// duel has few. One row for the player's weapon, one number for each of the opponent's.
/// </summary>
public sealed class DuelWeaponFactorData
{
    public BattleWeaponCategory playerWeapon { get; set; }

    /// <summary>Against this kind, as all below.</summary>
    public float lightBlade { get; set; } = 1;

    /// <inheritdoc cref="lightBlade"/>
    public float heavy { get; set; } = 1;

    /// <inheritdoc cref="lightBlade"/>
    public float throwing { get; set; } = 1;

    /// <inheritdoc cref="lightBlade"/>
    public float bow { get; set; } = 1;

    /// <inheritdoc cref="lightBlade"/>
    public float crossbow { get; set; } = 1;

    /// <inheritdoc cref="lightBlade"/>
    public float staff { get; set; } = 1;

    /// <summary>What damage and health of an opponent with that weapon are multiplied with.</summary>
    public float Against(BattleWeaponCategory opponentWeapon) => opponentWeapon switch
    {
        BattleWeaponCategory.LightBlade => lightBlade,
        BattleWeaponCategory.Heavy => heavy,
        BattleWeaponCategory.Throwing => throwing,
        BattleWeaponCategory.Bow => bow,
        BattleWeaponCategory.Crossbow => crossbow,
        BattleWeaponCategory.Staff => staff,
        _ => 1,
    };
}
