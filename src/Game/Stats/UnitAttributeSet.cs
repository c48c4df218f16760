namespace HammerHatch.Stats;

/// <summary>The attributes of one battle unit. An attribute counts once it has been set or modified; one that never was reads 0.</summary>
public sealed class UnitAttributeSet
{
    /// <summary>One more than the largest attribute number.</summary>
    public static readonly int AttributeCapacity = 1 + (int)Enum.GetValues<AttributeType>().Max();

    private readonly AttributeProperty[] values = new AttributeProperty[AttributeCapacity];
    private readonly bool[] defined = new bool[AttributeCapacity];

    public UnitAttributeSet() => Array.Fill(values, new AttributeProperty(0, -1, false));

    public UnitAttributeSet(IEnumerable<UnitAttributeValue?>? baseEntries) : this() => SetBaseValues(baseEntries);

    public void SetBaseValues(IEnumerable<UnitAttributeValue?>? baseEntries)
    {
        foreach (UnitAttributeValue? entry in baseEntries ?? [])
        {
            if (entry?.attributeData != null) SetBase(entry.AttributeType, entry.baseValue);
        }
    }

    public void SetBaseValues(IEnumerable<UnitAdvancedAttributeValue?>? baseEntries)
    {
        foreach (UnitAdvancedAttributeValue? entry in baseEntries ?? [])
        {
            if (entry?.attributeData != null) SetBase(entry.AttributeType, entry.ResolvedValue);
        }
    }

    public static bool TryGetIndex(AttributeType type, out int index)
    {
        index = (int)type;
        return index >= 0 && index < AttributeCapacity;
    }

    public bool Has(AttributeType type) => TryGetIndex(type, out int index) && defined[index];

    /// <summary>The current value.</summary>
    public float Get(AttributeType type) => Has(type) ? values[(int)type].cachedValue : 0;

    public float GetBase(AttributeType type) => Has(type) ? values[(int)type].baseValue : 0;

    /// <summary>Sets the base, at least 0, and drops the modifiers.</summary>
    public void SetBase(AttributeType type, float value)
    {
        if (!TryGetIndex(type, out int index)) return;
        values[index] = new AttributeProperty(MathF.Max(0, value), -1, false);
        defined[index] = true;
    }

    /// <summary>Multiplies the base and keeps the modifiers.</summary>
    public void ScaleBase(AttributeType type, float multiplier)
    {
        if (Has(type)) values[(int)type].OverrideBaseValue(MathF.Max(0, values[(int)type].baseValue * multiplier));
    }

    public void Modify(AttributeType type, float modifier, AttributeModifierOp op)
    {
        if (!TryGetIndex(type, out int index)) return;
        defined[index] = true;
        values[index].ModifyValue(modifier, op);
    }

    /// <summary>False when the entry names no attribute.</summary>
    public bool Apply(AttributeModifierEntry? entry)
    {
        if (entry?.attributeData == null) return false;
        Modify(entry.attributeData.attributeType, entry.modifierValue, entry.op);
        return true;
    }
}
