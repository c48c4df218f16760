namespace HammerHatch.Gear;

/// <summary>The hero's gear, and a second set that fights elsewhere.</summary>
public enum GearTab
{
    Unit = 0,
    Wall = 1,
}

public static class EventNameGear
{
    /// <summary>Something was put on or taken off. Carries <see cref="GearLoadoutChangedArgs"/>.</summary>
    public const string EVENT_GEAR_LOADOUT_CHANGED = "EVENT_GEAR_LOADOUT_CHANGED";
}

public sealed class GearLoadoutChangedArgs : Core.EventArgs
{
    public GearTab tab;
    public BattleGearType gearType;

    /// <summary>What was put on; empty where a place was emptied or several changed.</summary>
    public string instanceId = "";
    public IReadOnlyList<BattleGearType> changedGearTypes = [];

    /// <summary>The hero looks different now.</summary>
    public bool affectsUnitVisual;
}
