namespace HammerHatch.Gear;

/// <summary>The hero's gear, and a second set that fights elsewhere.</summary>
public enum GearTab
{
    Unit = 0,
    Wall = 1,
}

/// <summary>One piece with its row in the table, as pages see it.</summary>
public sealed class GearStorageEntry
{
    public required BattleGearData gearData { get; init; }

    /// <summary>The owned piece, or the one on offer.</summary>
    public required UserGearArgs userGear { get; init; }

    /// <summary>It was taken from what is worn.</summary>
    public bool isEquipped { get; init; }
}
