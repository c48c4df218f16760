using System.Text.Json.Serialization;
using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>One owned piece of gear, as the save file holds it; the names of the stored members are its keys there.</summary>
public sealed class UserGearArgs
{
    public const int DefaultQualityPercent = 100;
    public const int MaxSupportedQualityPercent = 1000;
    public const string LegacyMagicDamageAffixName = "attribute_magic_damage";
    public const string StaffDamageAffixName = "attribute_staff_damage";

    /// <summary>Its id, the key under which it is stored.</summary>
    public string? instanceId { get; set; }

    /// <summary>Name of its row in the gear table.</summary>
    public string? gearName { get; set; }

    public Rarity rarity { get; set; } = Rarity.Common;

    public int level { get; set; } = 1;

    public int xp { get; set; }

    /// <summary>Whether the player keeps it from merging and dismantling.</summary>
    public bool isLocked { get; set; }

    /// <summary>The first affix once more: older versions knew only one.</summary>
    public string? affixAttributeName { get; set; }

    /// <summary>Value of the first affix.</summary>
    public float affixValue { get; set; }

    /// <summary>The affixes, at most two.</summary>
    public List<UserAttributeValue?>? attributes { get; set; } = [];

    /// <summary>Quality as stored; 0 in records that never had one.</summary>
    public int qualityPercent { get; set; }

    [JsonIgnore]
    public int ResolvedQualityPercent => NormalizeStoredQualityPercent(qualityPercent);

    [JsonIgnore]
    public float ResolvedQualityMultiplier => ResolvedQualityPercent * 0.01f;

    public static int NormalizeStoredQualityPercent(int value) => value < 1 ? DefaultQualityPercent : Math.Min(value, MaxSupportedQualityPercent);

    /// <summary>The present name of an affix whose attribute was renamed.</summary>
    public static string? NormalizeAffixAttributeName(string? value) => value == LegacyMagicDamageAffixName ? StaffDamageAffixName : value;

    public static List<UserAttributeValue> CopyAttributes(IReadOnlyList<UserAttributeValue?>? source) =>
        UserAttributeValue.CopyList(source, UserAttributeValue.MaxConfiguredCount);

    /// <summary>Brings what was read from a file into its limits.</summary>
    public void NormalizeStoredValues()
    {
        level = Math.Clamp(level, 1, AllBattleGear.GearMaxLevel);
        xp = Math.Max(0, xp);
        qualityPercent = NormalizeStoredQualityPercent(qualityPercent);
        if (!float.IsFinite(affixValue) || affixValue < 0) affixValue = 0;
        affixAttributeName = NormalizeAffixAttributeName(affixAttributeName);
        EnsureAttributeValues();
    }

    /// <summary>Cleans the affixes and keeps the older single one equal to the first. True when anything changed.</summary>
    public bool EnsureAttributeValues()
    {
        bool changed = false;
        attributes ??= [];
        if (attributes.Count == 0 && !string.IsNullOrWhiteSpace(affixAttributeName) && float.IsFinite(affixValue) && affixValue > 0)
        {
            attributes.Add(new UserAttributeValue { attributeName = NormalizeAffixAttributeName(affixAttributeName), value = affixValue });
            changed = true;
        }
        changed |= UserAttributeValue.Normalize(attributes, UserAttributeValue.MaxConfiguredCount);

        UserAttributeValue? first = attributes.Count > 0 ? attributes[0] : null;
        string name = NormalizeAffixAttributeName(first?.attributeName) ?? "";
        float value = first?.value ?? 0;
        if (affixAttributeName == name && UtilityNumberRule.IsNearly(affixValue, value)) return changed;
        affixAttributeName = name;
        affixValue = value;
        return true;
    }

    public IReadOnlyList<UserAttributeValue> GetAttributeValues()
    {
        EnsureAttributeValues();
        return attributes!;
    }

    /// <summary>The first affix that the attribute table knows.</summary>
    public bool TryGetAffix(out AttributeData? attributeData, out float value)
    {
        EnsureAttributeValues();
        if (attributes!.Count > 0 && attributes[0]!.TryResolve(out attributeData, out value) && AttributeUtility.IsGearAffix(attributeData!.attributeType)) return true;

        attributeData = null;
        value = MathF.Max(0, affixValue);
        if (value <= 0 || string.IsNullOrWhiteSpace(affixAttributeName)
            || AllAttribute.dictByName?.TryGetValue(affixAttributeName, out AttributeData? data) != true
            || !AttributeUtility.IsGearAffix(data!.attributeType)) return false;
        attributeData = data;
        return true;
    }
}
