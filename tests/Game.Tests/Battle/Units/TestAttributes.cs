/*
 * Provides attribute rows computed from the enum alone, so that tests can run without the game's
 * tables. Install hands all rows to AllAttribute, and Of gives a test a single one.
 */
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>One plain row for each attribute, for tests that need no table file.</summary>
internal static class TestAttributes
{
    /// <summary>
    /// A new attribute type gets its row by itself; only Damage and Health grow with the level.
    /// </summary>
    private static readonly Dictionary<AttributeType, AttributeData> Rows = Enum.GetValues<AttributeType>().ToDictionary(type => type, type => new AttributeData
    {
        Name = "attribute_" + type,
        attributeName = type.ToString(),
        attributeType = type,
        isPercentValue = AttributeUtility.IsGearAffix(type),
        growsWithUnitLevel = type is AttributeType.Damage or AttributeType.Health,
    });

    public static AttributeData Of(AttributeType type) => Rows[type];

    public static void Install() => AllAttribute.Initialize(new AttributeDataCollection { listAttributeData = [.. Rows.Values] });
}
