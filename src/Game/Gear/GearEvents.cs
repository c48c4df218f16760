namespace HammerHatch.Gear;

public static class EventNameGear
{
    /// <summary>A piece came, went or changed. Carries <see cref="GearStorageChangedArgs"/>.</summary>
    public const string EVENT_GEAR_STORAGE_CHANGED = "EVENT_GEAR_STORAGE_CHANGED";

    /// <summary>Something was put on or taken off. Carries <see cref="GearLoadoutChangedArgs"/>.</summary>
    public const string EVENT_GEAR_LOADOUT_CHANGED = "EVENT_GEAR_LOADOUT_CHANGED";

    /// <summary>The bag has more room. Carries <see cref="GearStorageCapacityChangedArgs"/>.</summary>
    public const string EVENT_GEAR_STORAGE_CAPACITY_CHANGED = "EVENT_GEAR_STORAGE_CAPACITY_CHANGED";

    /// <summary>The anvil's level or its waiting changed. Carries <see cref="GearRarityProgressionChangedArgs"/>.</summary>
    public const string EVENT_GEAR_RARITY_PROGRESSION_CHANGED = "EVENT_GEAR_RARITY_PROGRESSION_CHANGED";

    /// <summary>The comparison closed, and the hero wears something new. Carries <see cref="GearComparisonReplacedAndClosedArgs"/>.</summary>
    public const string EVENT_GEAR_COMPARISON_REPLACED_AND_CLOSED = "EVENT_GEAR_COMPARISON_REPLACED_AND_CLOSED";
}

public sealed class GearStorageChangedArgs : Core.EventArgs
{
    public string instanceId = "";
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

public sealed class GearRarityProgressionChangedArgs : Core.EventArgs
{
    public int level;
    public bool isUpgrading;
    public bool isReadyToConfirm;
}

public sealed class GearComparisonReplacedAndClosedArgs : Core.EventArgs
{
    public BattleGearType gearType;
}
