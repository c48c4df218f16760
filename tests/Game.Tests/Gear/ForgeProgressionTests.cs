/*
 * Pins the numbers behind forging: coins and seconds for each anvil level, rarity chances, the
 * keys of the forge counters and the level range that practice gives a piece. The constructor
 * brings up the tables before each case, and the tests then call the static calculators directly,
 * without a scene or a player record.
 */
using HammerHatch.Gear;

namespace HammerHatch.Game.Tests.Gear;

public class ForgeProgressionTests
{
    public ForgeProgressionTests() => GearTables.BringUp();

    [Theory]
    [InlineData(0, 100, 0)]
    [InlineData(1, 100, 0)]
    [InlineData(2, 2000, 1530)]
    [InlineData(49, 783000, 78300)]
    [InlineData(50, 0, 0)]
    public void Levels_cost_coins_and_time(int level, int coins, int seconds)
    {
        Assert.Equal(coins, GearRarityProgression.GetUpgradeCoinCost(level));
        Assert.Equal(seconds, GearRarityProgression.GetUpgradeDurationSeconds(level));
    }

    [Fact]
    public void The_whole_way_costs_what_a_player_earns_in_its_time()
    {
        // The last level has no upgrade of its own, so the range stops one short of it: levels 1
        // to 49 when the last is 50.
        int[] levels = [.. Enumerable.Range(GearRarityProgression.MinLevel, GearRarityProgression.MaxLevel - 1)];
        Assert.Equal(GearRarityProgression.FirstUpgradeCoinCost, GearRarityProgression.GetUpgradeCoinCost(1));
        Assert.InRange(levels.Sum(GearRarityProgression.GetUpgradeCoinCost) / (double)GearRarityProgression.TargetTotalCoinCost, 0.999, 1.001);
        // Level 1 is left out because its upgrade takes 0 seconds and is not held to the minimum.
        Assert.All(levels[1..], level => Assert.InRange(GearRarityProgression.GetUpgradeDurationSeconds(level),
            GearRarityProgression.MinimumUpgradeDurationSeconds, GearRarityProgression.MaximumUpgradeDurationSeconds));
    }

    [Fact]
    public void Shown_chances_add_up_to_a_hundred()
    {
        // Each percentage is turned into whole hundredths before adding, since a float sum such as
        // 4.99 + 26 + 45 + 24 + 0.01 need not be exactly 100.
        for (int level = 1; level <= GearRarityProgression.MaxLevel; level++)
            Assert.Equal(10000, GearRarityProgression.GetDisplayPercentages(level).Sum(percent => (int)MathF.Round(percent * 100)));
        Assert.Equal([0, 0, 4.99f, 26, 45, 24, 0.01f], GearRarityProgression.GetDisplayPercentages(36));
        Assert.Equal([71.95f, 24, 4, 0.05f, 0, 0, 0], GearRarityProgression.GetDisplayPercentages(12));
    }

    [Fact]
    public void Only_possible_rarities_are_drawn()
    {
        var random = new Random(3);
        Assert.Equal([Rarity.Uncommon, Rarity.Rare, Rarity.Epic, Rarity.Legendary],
            Enumerable.Range(0, 5000).Select(_ => GearRarityProgression.RollRarity(20, random)).Distinct().Order());
        // With no positive weight the roll falls back to Common. A list shorter than the seven
        // rarities does the same, even though its second weight is 1.
        Assert.Equal(Rarity.Common, GearRarityProgression.RollRarity([0, -1, 0, 0, 0, 0, 0], random));
        Assert.Equal(Rarity.Common, GearRarityProgression.RollRarity([0, 1], random));
        Assert.Throws<ArgumentException>("destination", () => GearRarityProgression.GetChanceWeights(1, new float[6]));
    }

    [Theory]
    [InlineData("weapon|rare", true)]
    [InlineData("Weapon|Rare|x", false)]
    [InlineData("|Rare", false)]
    [InlineData("Weapon|", false)]
    [InlineData("Weapon|None", false)]
    [InlineData("3|Rare", false)]
    [InlineData(null, false)]
    public void Counters_are_found_by_type_and_rarity(string? key, bool valid)
    {
        Assert.Equal(valid, GearForgeLevelProgression.TryParseProgressKey(key, out BattleGearType type, out Rarity rarity));
        // A refused key still yields Weapon as type, so only the return value or the rarity None
        // tells that parsing failed.
        Assert.Equal((BattleGearType.Weapon, valid ? Rarity.Rare : Rarity.None), (type, rarity));
    }

    [Theory]
    [InlineData(-3, 1, 5, 1)]
    [InlineData(0, 1, 5, 1)]
    [InlineData(2, 7, 11, 3)]
    [InlineData(32, 97, 100, 33)]
    [InlineData(40, 100, 100, 33)]
    public void Practice_lifts_the_next_piece(int completed, int lowest, int highest, int next)
    {
        // The lowest level is 1 + 3 × completed and the highest is 4 above it, both capped at 100:
        // 32 gives 97 and 101, cut to 100. Negative counts are taken as 0, and the count stops at
        // 33, where the lowest level reaches 100.
        GearForgeLevelProgression.GetLevelRange(completed, 100, out int min, out int max);
        Assert.Equal((lowest, highest, next), (min, max, GearForgeLevelProgression.AdvanceCompletedForgeCount(completed, 100)));
    }
}
