namespace HammerHatch.Stats;

/// <summary>Limits of attributes, which of them random affixes may have, and how they are written.</summary>
public static class AttributeUtility
{
    public const float MaximumCriticalRate = 0.75f;
    public const float MaximumDodgeRate = 0.5f;
    public const string MaxValueDisplayKey = "attribute:max_value";

    /// <summary>The largest value that has an effect; false for attributes without a limit.</summary>
    public static bool TryGetMaximumValue(AttributeType type, out float max)
    {
        max = type switch { AttributeType.CritRate => MaximumCriticalRate, AttributeType.Dodge => MaximumDodgeRate, _ => 0 };
        return max > 0;
    }

    public static float ClampToEffectiveRange(AttributeType type, float value) =>
        TryGetMaximumValue(type, out float max) ? Math.Clamp(value, 0, max) : value;

    public static bool IsAtMaximum(AttributeType type, float value) => TryGetMaximumValue(type, out float max) && value >= max;

    /// <summary>Bonuses that stand outside of the gear: they multiply what the hero has.</summary>
    public static bool IsMetaBonus(AttributeType type) => type is AttributeType.HealthPercent or AttributeType.DamagePercent;

    /// <summary>What random affixes of gear and mounts may raise.</summary>
    public static bool IsGearAffix(AttributeType type) => type is AttributeType.CritRate or AttributeType.Dodge or AttributeType.Lifesteal
        or AttributeType.CritDamage or AttributeType.SkillDamage or AttributeType.SkillCooldown or AttributeType.PetDamage
        or AttributeType.MeleeDamage or AttributeType.ThrowingDamage or AttributeType.StaffDamage;

    /// <summary>Text key of the shown name, or nothing.</summary>
    public static string GetDisplayKey(AttributeData? data) => string.IsNullOrWhiteSpace(data?.displayName) ? "" : data.displayName;

    /// <summary>The shown name, or nothing.</summary>
    public static string GetLocalizedDisplayName(AttributeData? data)
    {
        string key = GetDisplayKey(data);
        return key.Length == 0 ? "" : LocalizationResolver.GetLocalization(key);
    }

    /// <summary>A value as the player reads it, in the chosen language.</summary>
    public static string FormatValue(AttributeData? data, float value) => FormatValue(data, value, LocalizationResolver.GetLocalization);

    /// <summary>A value as the player reads it: held in its effective range, in percent where it is a fraction, marked at its limit.</summary>
    /// <param name="data">The attribute; without one the bare number is written.</param>
    /// <param name="value">Its value.</param>
    /// <param name="localize">Gives the text of a key with its parameters.</param>
    public static string FormatValue(AttributeData? data, float value, Func<string, string[], string> localize)
    {
        if (data == null) return UtilityNumberFormatter.FormatAbility(value);
        float effective = ClampToEffectiveRange(data.attributeType, value);
        string text = data.isPercentValue
            ? LocalForm.Percent(effective * 100)
            : UtilityNumberFormatter.FormatAbility(effective);
        if (!IsAtMaximum(data.attributeType, value)) return text;
        string marked = localize(MaxValueDisplayKey, [text]);
        return string.IsNullOrWhiteSpace(marked) ? text + " (Max)" : marked;
    }
}
