namespace HammerHatch.Stats;

/// <summary>
/// One attribute of one unit: multiplier × (bonus + base × (1 + riser)), then the cap, then the rounding. A value type: copies
/// change on their own.
/// </summary>
public struct AttributeProperty
{
    public float baseValue;

    /// <summary>The current value, kept up to date by every change.</summary>
    public float cachedValue;

    /// <summary>Sum of what was added.</summary>
    public float bonus;

    /// <summary>Sum of the fractions of the base that were added.</summary>
    public float riser;

    /// <summary>Product of the factors.</summary>
    public float multiplier;

    /// <summary>The most that the value can be; negative for no limit.</summary>
    public float maxValue;

    /// <summary>Whether the value is a whole number.</summary>
    public bool isInt;

    public AttributeProperty(float value, float max, bool isInt)
    {
        baseValue = cachedValue = value;
        multiplier = 1;
        maxValue = max;
        this.isInt = isInt;
    }

    public static implicit operator float(AttributeProperty property) => property.cachedValue;

    /// <summary>The modifier value that undoes another of the same kind; a replaced base cannot be undone and gives 0.</summary>
    public static float GetReverseModifier(float modifier, AttributeModifierOp op) => op switch
    {
        AttributeModifierOp.Add or AttributeModifierOp.AddPercent => -modifier,
        AttributeModifierOp.Multiply => 1 / modifier,
        _ => 0,
    };

    public void ModifyValue(float modifier, AttributeModifierOp op)
    {
        switch (op)
        {
            case AttributeModifierOp.Add: bonus += modifier; break;
            case AttributeModifierOp.AddPercent: riser += modifier; break;
            case AttributeModifierOp.Multiply: multiplier *= modifier; break;
            case AttributeModifierOp.Set:
                baseValue = modifier;
                ClearModifiers();
                break;
        }
        RecalculateValue();
    }

    /// <summary>Changes the base and keeps the modifiers.</summary>
    public void OverrideBaseValue(float newValue)
    {
        baseValue = newValue;
        RecalculateValue();
    }

    /// <summary>Drops the modifiers.</summary>
    public void Reset()
    {
        ClearModifiers();
        RecalculateValue();
    }

    /// <summary>Makes the current value the base and drops the modifiers.</summary>
    public void RebaseValue()
    {
        baseValue = cachedValue;
        Reset();
    }

    public void RecalculateValue()
    {
        cachedValue = multiplier * (bonus + baseValue * (riser + 1));
        if (maxValue >= 0) cachedValue = MathF.Min(cachedValue, maxValue);
        if (isInt) cachedValue = (float)Math.Round((double)cachedValue, MidpointRounding.ToEven);
    }

    private void ClearModifiers()
    {
        bonus = riser = 0;
        multiplier = 1;
    }
}
