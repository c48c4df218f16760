using HammerHatch.Battle.Units;
using HammerHatch.Core;

namespace HammerHatch.Gear;

/// <summary>This part: what a battle takes over. Nothing can be forged yet, so every hero wears what he began with.</summary>
public sealed partial class GearSystem
{
    /// <summary>Changes whenever something is put on or taken off.</summary>
    public int LoadoutVersion => 0;

    public BattleGearRuntimeSnapshot BuildBattleGearRuntimeSnapshot()
    {
        var snapshot = new BattleGearRuntimeSnapshot();
        var modifiers = new List<AttributeModifierEntry>();
        foreach (BattleGearData gear in DefaultUserConfig.Current?.GetStarterGear() ?? [])
        {
            snapshot.unitLoadout.SetGear(gear.gearType, gear.Name);
            modifiers.Clear();
            if (!GearFormula.TryCreateModifiers(gear, new UserGearArgs { gearName = gear.Name }, modifiers)) continue;
            foreach (AttributeModifierEntry modifier in modifiers)
            {
                if (modifier.attributeData is not { } attribute) continue;
                if (modifier.op == AttributeModifierOp.Add) snapshot.attributes.AddUnitValue(attribute.attributeType, modifier.modifierValue);
                else if (modifier.op == AttributeModifierOp.Set) snapshot.attributes.SetUnitValue(attribute.attributeType, modifier.modifierValue);
            }
        }
        return snapshot;
    }
}
