/*
 * Checks how a single gear record keeps its affixes: the old pair of fields is carried into the
 * list, and the first entry of that list is what TryGetAffix reports.
 */
using HammerHatch.Game.Tests.Battle;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Gear;

public class UserGearArgsTests
{
    [Fact]
    public void AnOlderSingleAffixBecomesTheFirst()
    {
        // The old attribute name is translated on the way, in the new list and in the old field
        // alike. The second call finds nothing to change and answers false.
        UserGearArgs gear = new() { affixAttributeName = "attribute_magic_damage", affixValue = 0.05f, attributes = null };
        Assert.True(gear.EnsureAttributeValues());
        Assert.Equal(("attribute_staff_damage", 0.05f), (Assert.Single(gear.attributes!)!.attributeName, gear.attributes![0]!.value));
        Assert.Equal("attribute_staff_damage", gear.affixAttributeName);
        Assert.False(gear.EnsureAttributeValues());
    }

    [Fact]
    public void TheFirstAffixIsToldWhenTheTableKnowsIt()
    {
        TestAttributes.Install();
        UserGearArgs gear = new() { attributes = [new(TestAttributes.Of(AttributeType.Dodge), 0.05f), new(TestAttributes.Of(AttributeType.CritRate), 0.1f)] };
        Assert.True(gear.TryGetAffix(out AttributeData? data, out float value));
        Assert.Equal((AttributeType.Dodge, 0.05f), (data!.attributeType, value));

        // Health is not known to the installed table, so no affix is reported, although the list
        // has an entry.
        gear.attributes = [new(TestAttributes.Of(AttributeType.Health), 5)];
        Assert.False(gear.TryGetAffix(out data, out _));
        Assert.Null(data);
    }
}
