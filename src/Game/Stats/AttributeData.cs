using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>How one attribute is named and shown.</summary>
public sealed class AttributeData : DataAsset
{
    /// <summary>The name by which saves refer to the attribute; it never changes once it has landed.</summary>
    public string attributeName { get; set; } = "";

    /// <summary>Which attribute this is.</summary>
    public AttributeType attributeType { get; set; }

    /// <summary>Text key of the shown name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayName { get; set; } = "";

    /// <summary>Whether the value is put into the text of <see cref="dynamicValueKey"/>.</summary>
    public bool useDynamicValueFormat { get; set; }

    /// <summary>Text key with the value as {0}.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string dynamicValueKey { get; set; } = "";

    /// <summary>Text key of the description.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string desc { get; set; } = "";

    /// <summary>Address of the icon.</summary>
    public AssetReference icon { get; set; }

    /// <summary>Whether the value is a fraction that is shown in percent.</summary>
    public bool isPercentValue { get; set; }

    /// <summary>Whether the value of a unit grows with its level.</summary>
    public bool growsWithUnitLevel { get; set; }
}

/// <summary>The attribute table.</summary>
public sealed class AttributeDataCollection : GameDataCollectionBase
{
    /// <summary>All attributes.</summary>
    [AllRows]
    public List<AttributeData?>? listAttributeData { get; set; }

    public override void InitializeRuntime() => AllAttribute.Initialize(this);
}
