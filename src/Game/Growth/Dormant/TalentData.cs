using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Growth;

/// <summary>What a talent is for.</summary>
public enum TalentEffectType
{
    Attribute = 0,
    StartingFunds = 1,
    BonusCoin = 2,
    BonusXP = 3,
}

/// <summary>What one level of a talent costs.</summary>
public sealed class TalentUpgradeCost
{
    /// <summary>The level, from 1.</summary>
    public int level { get; set; } = 1;

    /// <summary>Coins.</summary>
    public int cost { get; set; }
}

/// <summary>One talent. None has any effect yet.</summary>
public sealed class TalentData : DataAsset
{
    /// <summary>Its key; the row's name where it is empty.</summary>
    public string talentName { get; set; } = "";

    /// <summary>Key of its name.</summary>
    public string displayName { get; set; } = "";

    /// <summary>Key of what it does.</summary>
    public string description { get; set; } = "";

    public TalentEffectType effectType { get; set; }

    /// <summary>What it changes, if it changes an attribute.</summary>
    public AttributeData? attributeData { get; set; }

    public AttributeModifierOp attributeModifierOp { get; set; } = AttributeModifierOp.AddPercent;

    public float valueAtLevelOne { get; set; }

    public float valuePerAdditionalLevel { get; set; }

    public int maxLevel { get; set; }

    /// <summary>Coins for the first level.</summary>
    public int baseUpgradeCost { get; set; }

    /// <summary>How much more each further level costs.</summary>
    public int upgradeCostStep { get; set; }

    /// <summary>Prices of single levels.</summary>
    public List<TalentUpgradeCost> listUpgradeCost { get; set; } = [];

    /// <summary>Its place among the others.</summary>
    public int sortOrder { get; set; }

    public float GetValue(int level) => 0;

    public int GetUpgradeCost(int currentLevel) => 0;

    public bool TryCreateAttributeModifier(int level, out AttributeModifierEntry? modifier)
    {
        modifier = null;
        return false;
    }

    /// <summary>For tools: names it like its row.</summary>
    public void InitData() => talentName = Name;
}

/// <summary>The table of talents. It has no rows yet.</summary>
public sealed class TalentDataCollection : GameDataCollectionBase
{
    /// <summary>The talents.</summary>
    public List<TalentData?>? listTalentData { get; set; }

    public override void InitializeRuntime() => AllTalentData.Initialize(this);
}

/// <summary>Talents by name, by effect and by attribute. Of two with one key the first counts.</summary>
public static class AllTalentData
{
    public static Dictionary<string, TalentData>? dictData { get; private set; } = new(StringComparer.Ordinal);

    public static Dictionary<TalentEffectType, TalentData>? dictByEffectType { get; private set; } = [];

    public static Dictionary<AttributeType, TalentData>? dictByAttributeType { get; private set; } = [];

    /// <summary>In the order in which they are shown.</summary>
    public static List<TalentData>? listData { get; private set; } = [];

    public static void Initialize(TalentDataCollection? collection)
    {
        (dictData, dictByEffectType, dictByAttributeType, listData) = (null, null, null, null);
        EnsureLoaded();
        foreach (TalentData? row in collection?.listTalentData ?? [])
        {
            if (row == null) continue;
            string key = string.IsNullOrEmpty(row.talentName) ? row.Name : row.talentName;
            if (string.IsNullOrEmpty(key)) continue;
            if (!dictData!.TryAdd(key, row))
            {
                Report(row, "=== AllTalentData: duplicate talentName - " + key + " ===");
                continue;
            }
            listData!.Add(row);
            if (row is { effectType: TalentEffectType.Attribute, attributeData: { } attribute })
            {
                if (!dictByAttributeType!.TryAdd(attribute.attributeType, row)) Report(row, $"=== AllTalentData: duplicate attribute talent - {attribute.attributeType} ===");
            }
            else if (!dictByEffectType!.TryAdd(row.effectType, row)) Report(row, $"=== AllTalentData: duplicate effect talent - {row.effectType} ===");
        }
        listData = [.. listData!.OrderBy(static row => row.sortOrder).ThenBy(static row => row.talentName, StringComparer.Ordinal)];
    }

    public static void EnsureLoaded()
    {
        dictData ??= new(StringComparer.Ordinal);
        dictByEffectType ??= [];
        dictByAttributeType ??= [];
        listData ??= [];
    }

    public static TalentData? Get(string? talentName)
    {
        EnsureLoaded();
        return string.IsNullOrEmpty(talentName) ? null : dictData!.GetValueOrDefault(talentName);
    }

    public static TalentData? GetEffect(TalentEffectType effectType)
    {
        EnsureLoaded();
        return dictByEffectType!.GetValueOrDefault(effectType);
    }

    public static TalentData? GetAttribute(AttributeType attributeType)
    {
        EnsureLoaded();
        return dictByAttributeType!.GetValueOrDefault(attributeType);
    }
}
