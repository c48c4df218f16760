namespace HammerHatch.Stats;

/// <summary>A change of one attribute, as gear, spells and effects apply it.</summary>
public sealed class AttributeModifierEntry
{
    public AttributeModifierEntry()
    {
    }

    public AttributeModifierEntry(AttributeData? attributeData, float modifierValue, AttributeModifierOp op)
    {
        this.attributeData = attributeData;
        this.modifierValue = modifierValue;
        this.op = op;
    }

    /// <summary>The attribute that changes.</summary>
    public AttributeData? attributeData { get; set; }

    /// <summary>By how much, or to what.</summary>
    public float modifierValue { get; set; }

    /// <summary>How the value is applied.</summary>
    public AttributeModifierOp op { get; set; }

    public AttributeType GetAttributeType() => attributeData?.attributeType ?? AttributeType.Damage;

    /// <summary>The modifier that undoes this one; a Set cannot be undone and gives 0.</summary>
    public AttributeModifierEntry GetReverseModifier() => new(attributeData, GetReverseModifier(modifierValue, op), op);

    public static float GetReverseModifier(float modifier, AttributeModifierOp op) => AttributeProperty.GetReverseModifier(modifier, op);
}
