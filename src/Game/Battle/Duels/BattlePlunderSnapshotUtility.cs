/*
 * Builds a separate gear snapshot by feeding the source's gear names, added values and override
 * values, for unit and wall alike, entry by entry into a new object, so that the copy does not
 * share the source's loadouts.
 */
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Copies what a duel is fought with.</summary>
public static class BattlePlunderSnapshotUtility
{
    public static BattleGearRuntimeSnapshot CloneGearSnapshot(BattleGearRuntimeSnapshot? source)
    {
        var copy = new BattleGearRuntimeSnapshot();
        // Without a source the caller still gets an object, an empty one, and not null.
        if (source == null) return copy;
        foreach ((BattleGearType type, string name) in source.unitLoadout.GearNames) copy.unitLoadout.SetGear(type, name);
        foreach ((BattleGearType type, string name) in source.wallLoadout.GearNames) copy.wallLoadout.SetGear(type, name);
        foreach ((AttributeType type, float value) in source.attributes.UnitValues) copy.attributes.AddUnitValue(type, value);
        foreach ((AttributeType type, float value) in source.attributes.WallValues) copy.attributes.AddWallValue(type, value);
        // Overrides have collections of their own and go in by Set, not by Add.
        foreach ((AttributeType type, float value) in source.attributes.UnitOverrideValues) copy.attributes.SetUnitValue(type, value);
        foreach ((AttributeType type, float value) in source.attributes.WallOverrideValues) copy.attributes.SetWallValue(type, value);
        copy.mountId = source.mountId ?? "";
        return copy;
    }
}
