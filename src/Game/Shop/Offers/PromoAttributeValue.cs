using HammerHatch.Stats;

namespace HammerHatch.Shop;

/// <summary>An attribute of a thing on offer by its value, not by its share of what chance brings. No kind of offer uses it yet.</summary>
public sealed class PromoAttributeValue
{
    public AttributeData? attributeData { get; set; }

    public float value { get; set; }
}
