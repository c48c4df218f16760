/*
 * Exercises the rules for rolling random affixes: validation of the settings, the weighted pick,
 * and the complete roll for gear and mounts. Settings builds a small valid configuration, and the
 * tests either spoil it through a callback or pass it on to AffixRollUtility. The utility keeps
 * its settings in static state, so SetSettings has to run before TryRoll.
 */
using HammerHatch.Game.Tests.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Stats;

public class AffixTests
{
    private static AffixPoolEntry Entry(AttributeType type, float weight = 1) => new() { attributeData = TestAttributes.Of(type), weight = weight };

    private static AffixRollSettings Settings(Action<AffixRollSettings>? change = null)
    {
        // The counts run 0, 1, 2, 2, 2, 2, 2 over the seven rarities, because Math.Min caps i - 1
        // at 2. The mount count keeps its default.
        AffixRollSettings settings = new()
        {
            pool = [Entry(AttributeType.CritRate), Entry(AttributeType.Dodge, 3)],
            rarityCounts = [.. Enumerable.Range(1, 7).Select(i => new AffixRarityCount { rarity = (Rarity)i, gearCount = Math.Min(2, i - 1) })],
        };
        change?.Invoke(settings);
        return settings;
    }

    /// <summary>
    /// Every change is applied to a fresh Settings result. The valid pool has two entries, so an
    /// added one is reported as the third; blacklisting one leaves a single type where gear may ask
    /// for two.
    /// </summary>
    public static TheoryData<string, Action<AffixRollSettings>> Faults => new()
    {
        { "词条配置版本必须升级到2。", settings => settings.configurationVersion = 1 },
        { "词条池不能为空。", settings => settings.pool = [] },
        { "词条池第3项为空、重复或不属于词条白名单。", settings => settings.pool!.Add(Entry(AttributeType.Health)) },
        { "词条池第3项为空、重复或不属于词条白名单。", settings => settings.pool!.Add(Entry(AttributeType.Dodge)) },
        { "启用词条 Dodge 的权重必须大于0。", settings => settings.pool![1]!.weight = 0 },
        { "词条 Dodge 的数值范围必须为正整数，且最小值不能大于最大值。", settings => settings.pool![1]!.maxPercent = 4 },
        { "装备和坐骑必须完整配置七档稀有度词条数量。", settings => settings.rarityCounts!.RemoveAt(0) },
        { "稀有度词条数量包含缺失、重复或超出0～2的配置。", settings => settings.rarityCounts![0]!.mountCount = 3 },
        { "稀有度词条数量包含缺失、重复或超出0～2的配置。", settings => settings.rarityCounts![0]!.rarity = Rarity.Rare },
        { "有效词条只有1种，无法满足最多2条的不重复抽取。", settings => settings.pool![0]!.blacklisted = true },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void SettingsAreChecked(string expected, Action<AffixRollSettings> change)
    {
        Assert.False(Settings(change).TryValidate(out string error));
        Assert.Equal(expected, error);
    }

    /// <summary>
    /// Replaces the random draw with a known number, so the chosen index can be worked out by hand.
    /// </summary>
    private sealed class FixedRandom(double value) : Random
    {
        public override double NextDouble() => value;
    }

    /// <summary>
    /// The weights are 1 and 3, together 4. A draw of 0.3 lands at 1.2, past the first entry's
    /// share of 1, while 0.2 lands at 0.8 and stays inside it.
    /// </summary>
    [Theory]
    [InlineData(0.3, 1)]
    [InlineData(0.2, 0)]
    public void WeightsDecide(double draw, int expected) =>
        Assert.Equal(expected, AffixRollUtility.RollWeightedIndex(Settings().pool!, new FixedRandom(draw)));

    [Fact]
    public void NoAttributeComesTwice()
    {
        AffixRollUtility.SetSettings(Settings());
        for (int seed = 0; seed < 20; seed++)
        {
            Assert.True(AffixRollUtility.TryRoll(AffixOwnerKind.Gear, Rarity.Arcane, new Random(seed), out List<UserAttributeValue> affixes));
            // Two affixes from a pool of two must give both types. The names are sorted because
            // the seed decides which comes first.
            Assert.Equal(["CritRate", "Dodge"], affixes.Select(affix => affix.attributeName).Order());
            // The limits are 5% and 10%, widened by 0.0001 for float rounding.
            Assert.All(affixes, affix => Assert.InRange(affix.value, 0.0499f, 0.1001f));
        }
        // Rolling nothing is a success with an empty list, whereas a rarity outside the configured
        // seven makes the roll fail.
        Assert.True(AffixRollUtility.TryRoll(AffixOwnerKind.Mount, Rarity.Arcane, null, out List<UserAttributeValue> none));
        Assert.Empty(none);
        Assert.False(AffixRollUtility.TryRoll(AffixOwnerKind.Gear, Rarity.None, null, out _));
    }
}
