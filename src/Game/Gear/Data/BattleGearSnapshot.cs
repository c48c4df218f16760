using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>What equipped gear adds to and sets of the attributes, for the hero and for the second loadout.</summary>
public sealed class BattleGearAttributeSnapshot
{
    private readonly Dictionary<AttributeType, float> unitValues = [];
    private readonly Dictionary<AttributeType, float> wallValues = [];
    private readonly Dictionary<AttributeType, float> unitOverrideValues = [];
    private readonly Dictionary<AttributeType, float> wallOverrideValues = [];

    /// <summary>Sums of what the hero's gear adds.</summary>
    public IReadOnlyDictionary<AttributeType, float> UnitValues => unitValues;

    public IReadOnlyDictionary<AttributeType, float> WallValues => wallValues;

    /// <summary>What the hero's gear sets; they apply after the sums.</summary>
    public IReadOnlyDictionary<AttributeType, float> UnitOverrideValues => unitOverrideValues;

    public IReadOnlyDictionary<AttributeType, float> WallOverrideValues => wallOverrideValues;

    public void AddUnitValue(AttributeType type, float value) => unitValues[type] = GetUnitValue(type) + value;

    public void AddWallValue(AttributeType type, float value) => wallValues[type] = GetWallValue(type) + value;

    public void SetUnitValue(AttributeType type, float value) => unitOverrideValues[type] = value;

    public void SetWallValue(AttributeType type, float value) => wallOverrideValues[type] = value;

    public float GetUnitValue(AttributeType type) => unitValues.GetValueOrDefault(type);

    public float GetWallValue(AttributeType type) => wallValues.GetValueOrDefault(type);
}

/// <summary>The gear in the places of one loadout.</summary>
public sealed class BattleGearLoadoutSnapshot
{
    private readonly Dictionary<BattleGearType, string> gearNames = [];

    public IReadOnlyDictionary<BattleGearType, string> GearNames => gearNames;

    /// <summary>An empty name leaves the place as it is.</summary>
    public void SetGear(BattleGearType gearType, string? gearName)
    {
        if (!string.IsNullOrEmpty(gearName)) gearNames[gearType] = gearName;
    }

    public bool TryGetGearName(BattleGearType gearType, out string gearName)
    {
        gearName = GetGearName(gearType);
        return gearName.Length > 0;
    }

    public string GetGearName(BattleGearType gearType) => gearNames.GetValueOrDefault(gearType, "");
}

/// <summary>What the hero carries into a battle; the battle reads this and never the gear that changes meanwhile.</summary>
public sealed class BattleGearRuntimeSnapshot
{
    public BattleGearAttributeSnapshot attributes { get; } = new();

    public BattleGearLoadoutSnapshot unitLoadout { get; } = new();

    public BattleGearLoadoutSnapshot wallLoadout { get; } = new();

    /// <summary>The ridden mount, or nothing.</summary>
    public string mountId { get; set; } = "";

    /// <summary>What both sets of a record hold and change.</summary>
    /// <param name="tried">What the hero tries on; null for what he wears.</param>
    public static BattleGearRuntimeSnapshot Of(UserGear record, GearTable table, UserGearLoadout? tried = null)
    {
        var snapshot = new BattleGearRuntimeSnapshot();
        BattleGearAttributeSnapshot attributes = snapshot.attributes;
        Fill(record, table, tried ?? record.GetLoadout(GearTab.Unit), snapshot.unitLoadout, attributes.AddUnitValue, attributes.SetUnitValue);
        Fill(record, table, record.GetLoadout(GearTab.Wall), snapshot.wallLoadout, attributes.AddWallValue, attributes.SetWallValue);
        return snapshot;
    }

    /// <summary>Puts a piece on the hero; false, and nothing happens, where the tables do not allow it.</summary>
    public bool TryPutOn(BattleGearData data, UserGearArgs piece)
    {
        if (!TryApply(data, piece, attributes.AddUnitValue, attributes.SetUnitValue)) return false;
        unitLoadout.SetGear(data.gearType, data.Name);
        return true;
    }

    private static void Fill(UserGear record, GearTable table, UserGearLoadout dressed, BattleGearLoadoutSnapshot loadout, Action<AttributeType, float> add, Action<AttributeType, float> set)
    {
        foreach ((BattleGearType type, string id) in dressed.equippedInstanceIds)
        {
            if (GearRules.Find(record, table, id) is not { } worn || worn.gearData.gearType != type) continue;
            loadout.SetGear(type, worn.gearData.Name);
            TryApply(worn.gearData, worn.userGear, add, set);
        }
    }

    private static bool TryApply(BattleGearData data, UserGearArgs piece, Action<AttributeType, float> add, Action<AttributeType, float> set)
    {
        List<AttributeModifierEntry> modifiers = [];
        if (!GearFormula.TryCreateModifiers(data, piece, modifiers)) return false;
        foreach (AttributeModifierEntry modifier in modifiers)
        {
            if (modifier.attributeData is not { } attribute) continue;
            if (modifier.op == AttributeModifierOp.Add) add(attribute.attributeType, modifier.modifierValue);
            else if (modifier.op == AttributeModifierOp.Set) set(attribute.attributeType, modifier.modifierValue);
        }
        return true;
    }
}
