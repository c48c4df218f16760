/*
 * Pins down the numbers behind mounts and the repair of their saved record. The formula tests
 * build a bare BattleMountData from a rarity alone and check rounding, the total cost of all
 * levels and what happens outside the level range. The record test reads JSON through SavedRecord,
 * calls EnsureValid and looks at what is left, since the other code relies on a record that has
 * been through that call.
 */
using System.Text;
using HammerHatch.Mounts;

namespace HammerHatch.Game.Tests.Mounts;

/// <summary>What mounts add and need, and the record that holds them.</summary>
public sealed class MountFormulaTests
{
    /// <summary>
    /// Results are whole thousandths. A half goes to the even neighbour, so half a step gives 0
    /// while one and a half gives 0.002; a negative rate ends at 0.
    /// </summary>
    [Theory]
    [InlineData(0.0005f, 0)]
    [InlineData(0.0015f, 0.002f)]
    [InlineData(0.3266f, 0.327f)]
    [InlineData(-1, 0)]
    public void Shares_go_in_steps(float rate, float step) => Assert.Equal(step, MountPassiveFormula.QuantizeRate(rate), 6);

    [Theory]
    [InlineData(Rarity.Common, 126, 0.010f)]
    [InlineData(Rarity.Uncommon, 551, 0.032f)]
    [InlineData(Rarity.Rare, 1276, 0.068f)]
    [InlineData(Rarity.Epic, 2301, 0.120f)]
    [InlineData(Rarity.Legendary, 5251, 0.204f)]
    [InlineData(Rarity.Mythic, 9401, 0.324f)]
    [InlineData(Rarity.Arcane, 14751, 0.483f)]
    public void From_the_first_level_to_the_last(Rarity rarity, int parts, float rate)
    {
        AllBattleMount.ResetRuntime();
        var mount = new BattleMountData { rarity = rarity };
        Assert.Equal(parts, Enumerable.Range(1, mount.MaxLevel).Sum(level => MountProgressionFormula.GetRequiredExperience(mount, level)));
        // Level 1000 lies far above the top and must give the rate of the top level, so a damaged
        // save cannot raise the bonus.
        Assert.Equal(rate, MountPassiveFormula.ResolveBonusRate(mount, 1000), 5);
        // Level 0 counts as level 1, which carries just the base rate of the rarity.
        Assert.Equal(MountPassiveFormula.GetBaseRate(rarity), MountPassiveFormula.ResolveBonusRate(mount, 0));
        Assert.Equal((1, mount.MaxLevel, true), (mount.ResolveLevel(0), mount.ResolveLevel(1000), mount.IsMaxLevel(mount.MaxLevel)));
        // Nothing gathered of nothing needed counts as full, so no division by zero reaches a
        // progress bar.
        Assert.Equal(1, MountProgressionFormula.GetProgress01(0, 0));
    }

    [Fact]
    public void Old_and_broken_records_are_mended()
    {
        // An older form of the record: mounts are bare ids, the ridden one is named by mount id,
        // and the instance list is null.
        UserMount record = new SavedRecord(Encoding.UTF8.GetBytes("""
            {"mountInstances":null,"unlockedMountIds":["a","b"],"equippedMountId":"b","mountFragmentCounts":{"":3,"a":0,"b":2}}
            """)).To<UserMount>();
        record.EnsureValid();
        Assert.Equal(["a", "b"], record.mountInstances.Select(mount => mount.mountId));
        // The ridden mount id has become the id of the second instance, and the old fields are
        // emptied so they are not converted again.
        Assert.Equal((record.mountInstances[1].instanceId, "", 0), (record.equippedMountInstanceId, record.equippedMountId, record.unlockedMountIds.Count));
        Assert.Equal(["b"], record.mountFragmentCounts.Keys);

        // Two instances share the id "x", one entry is null, one names no mount, and one has level
        // 0.
        record = new SavedRecord(Encoding.UTF8.GetBytes("""
            {"equippedMountInstanceId":"x","mountInstances":[{"instanceId":"x","mountId":"a","level":0},null,{"instanceId":"x","mountId":"b","attributes":[
              {"attributeName":"p","value":1},{"attributeName":"q","value":0},{"attributeName":"r","value":1},{"attributeName":"s","value":1}]},{"mountId":""}]}
            """)).To<UserMount>();
        record.EnsureValid();
        // The later "x" keeps its id and the earlier one gets a new one. Of four attributes the
        // zero is dropped first, then two of the remaining three are kept.
        Assert.Equal(("b", 2, 1), (record.Find("x")!.mountId, record.Find("x")!.attributes.Count, record.mountInstances[0].level));
        Assert.Matches("^[0-9a-f]{32}$", record.mountInstances[0].instanceId);
        // Once no instance answers to the ridden id, it is cleared; no other mount takes its
        // place.
        record.Find("x")!.instanceId = "y";
        record.EnsureValid();
        Assert.Equal("", record.equippedMountInstanceId);
    }
}
