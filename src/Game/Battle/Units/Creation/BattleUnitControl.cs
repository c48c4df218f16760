namespace HammerHatch.Battle.Units;

/// <summary>Makes the units of a battle and knows the hero.</summary>
public static partial class BattleUnitControl
{
    /// <summary>Name of the hero's template and of his row.</summary>
    public const string PlayerPrefabName = "player";

    /// <summary>The hero's hair; a helmet takes its place.</summary>
    public const string PlayerHairRootName = "hair";

    /// <summary>The player's hero in the battle world.</summary>
    public static UnitBase? PlayerUnit { get; set; }
}
