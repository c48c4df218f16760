namespace HammerHatch.Stats;

/// <summary>One attribute of a unit row.</summary>
public sealed class UnitAttributeValue
{
    public UnitAttributeValue()
    {
    }

    public UnitAttributeValue(AttributeData? attributeData, float baseValue)
    {
        this.attributeData = attributeData;
        this.baseValue = baseValue;
    }

    /// <summary>The attribute.</summary>
    public AttributeData? attributeData { get; set; }

    /// <summary>Its value at level 1.</summary>
    public float baseValue { get; set; }

    public AttributeType AttributeType => attributeData?.attributeType ?? AttributeType.Damage;

    public bool GrowsWithUnitLevel => attributeData?.growsWithUnitLevel ?? false;
}

/// <summary>One of the chances and shares of a unit row.</summary>
public sealed class UnitAdvancedAttributeValue
{
    public UnitAdvancedAttributeValue()
    {
    }

    public UnitAdvancedAttributeValue(AttributeData? attributeData, float value)
    {
        this.attributeData = attributeData;
        this.value = value;
    }

    /// <summary>The attribute.</summary>
    public AttributeData? attributeData { get; set; }

    /// <summary>A fraction from 0 to 1.</summary>
    public float value { get; set; }

    public AttributeType AttributeType => attributeData?.attributeType ?? AttributeType.Damage;

    /// <summary>The value at two decimals, from 0 to 1.</summary>
    public float ResolvedValue => UtilityNumberRule.QuantizeNormalizedRatio(value);
}
