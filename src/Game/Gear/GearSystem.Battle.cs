/*
 * Builds the gear snapshot that a battle starts from. The same loop runs once for the hero's set
 * and once for the wall's, and writes piece names into the loadout and modifier values into the
 * shared attributes through the delegates it is given.
 */
using HammerHatch.Stats;

namespace HammerHatch.Gear;

// What a battle takes over.
public sealed partial class GearSystem
{
    /// <summary>What both sets hold and change at this moment. The battle adds the mount.</summary>
    public BattleGearRuntimeSnapshot BuildBattleGearRuntimeSnapshot()
    {
        EnsureUserDataReady();
        var snapshot = new BattleGearRuntimeSnapshot();
        BattleGearAttributeSnapshot attributes = snapshot.attributes;
        Fill(GearTab.Unit, snapshot.unitLoadout, attributes.AddUnitValue, attributes.SetUnitValue);
        Fill(GearTab.Wall, snapshot.wallLoadout, attributes.AddWallValue, attributes.SetWallValue);
        return snapshot;
    }

    private static void Fill(GearTab tab, BattleGearLoadoutSnapshot loadout, Action<AttributeType, float> add, Action<AttributeType, float> set)
    {
        List<AttributeModifierEntry> modifiers = [];
        foreach ((BattleGearType type, string id) in userdata.GetLoadout(tab).equippedInstanceIds)
        {
            // An id that leads to no piece, or to a piece of another type than its place, is
            // passed over without failing the snapshot.
            if (FindEntry(id, isEquipped: true) is not { } entry || entry.gearData.gearType != type) continue;
            loadout.SetGear(type, entry.gearData.Name);
            modifiers.Clear();
            // The name is already in the loadout here, so a piece without modifiers still counts
            // as worn.
            if (!GearFormula.TryCreateModifiers(entry.gearData, entry.userGear, modifiers)) continue;
            foreach (AttributeModifierEntry modifier in modifiers)
            {
                if (modifier.attributeData is not { } attribute) continue;
                if (modifier.op == AttributeModifierOp.Add) add(attribute.attributeType, modifier.modifierValue);
                else if (modifier.op == AttributeModifierOp.Set) set(attribute.attributeType, modifier.modifierValue);
            }
        }
    }
}
