namespace HammerHatch.Core;

/// <summary>Which mode launched a battle.</summary>
public enum BattleEntrySource
{
    Unknown = 0,
    Campaign = 1,
    Dungeon = 2,
    Plunder = 3,
    Development = 4,
    Arena = 5,
}

public static class BattleEntrySources
{
    /// <summary>Whether the hero fights another player's instead of waves of enemies.</summary>
    public static bool IsDuel(this BattleEntrySource source) => source is BattleEntrySource.Plunder or BattleEntrySource.Arena;
}
