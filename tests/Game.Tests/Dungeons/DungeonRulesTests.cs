/*
 * Checks the arithmetic of dungeon rewards and enemy strength, then what becomes of faulty rules
 * and rows. The first two tests evaluate plain data without a running game. The other two run
 * inside one and mix good entries with bad, to show that a bad entry does not take the good ones
 * with it.
 */
using HammerHatch.Dungeons;
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Dungeons;

public sealed class DungeonRulesTests
{
    /// <summary>
    /// The steps are level plus offset, divided by the levels per step and rounded down: at 2
    /// levels a step, level 3 makes one step and 10 + 5 = 15, level 4 makes two and 20. A level
    /// below 1 counts as 1, a step of 0 levels as 1, and negative steps as none. The amount is held
    /// between 0 and int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 2, 0, 1, 10)]
    [InlineData(10, 5, 2, 0, 3, 15)]
    [InlineData(10, 5, 2, 0, 4, 20)]
    [InlineData(10, 5, 2, 0, -7, 10)] // as at the first level
    [InlineData(10, 5, 0, 0, 3, 25)] // a step every level
    [InlineData(10, 5, 1, -5, 3, 10)] // held back
    [InlineData(10, -9, 1, 0, 3, 0)]
    [InlineData(10, int.MaxValue, 1, 0, 9, int.MaxValue)]
    public void AReward_grows_by_steps(int first, int step, int levels, int offset, int level, int expected) =>
        Assert.Equal(expected, new DungeonRewardRule { baseAmount = first, amountPerStep = step, levelsPerStep = levels, levelOffset = offset }.Evaluate(level));

    /// <summary>
    /// Each difficulty above 1 adds 4% health and 2% damage: 11 gives 1 + 10 * 0.04 = 1.4 and 1.2.
    /// Difficulty 0 counts as 1.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(1, 1, 1)]
    [InlineData(2, 1.04f, 1.02f)]
    [InlineData(11, 1.4f, 1.2f)]
    public void Enemies_grow_with_each_victory_also_without_a_rule(int difficulty, float health, float damage)
    {
        var dungeon = new DungeonData { enemyProgression = null };
        Assert.Equal((health, damage), (dungeon.EvaluateEnemyHealthMultiplier(difficulty), dungeon.EvaluateEnemyDamageMultiplier(difficulty)));
    }

    [Fact]
    public void A_faulty_rule_costs_only_itself_but_forbids_sweeping()
    {
        using var game = new TestGame();
        DungeonRewardRule good = new() { itemName = "coin", baseAmount = 3 }, empty = new() { itemName = "coin" }, unknown = new() { itemName = "moon", baseAmount = 1 };
        Dictionary<string, ItemData> items = new() { ["coin"] = new ItemData { itemName = "coin" } };
        (DungeonRewardRule?[] Rules, int Rewards, bool IsValid)[] cases = [([good], 1, true), ([good, good], 2, true), ([good, empty], 1, false), ([unknown, null, good], 1, false), ([], 0, false)];
        // A rule that is null, has no amount or names an unknown item is left out and makes the
        // whole invalid, while the good ones still pay. Two rules for the same item stay two
        // rewards, and an empty list is invalid too.
        Assert.All(cases, entry =>
        {
            List<RewardArgs> rewards = DungeonRules.BuildRewards(new DungeonData { rewardRules = [.. entry.Rules] }, 1, items, out bool isValid);
            Assert.Equal((entry.Rewards, entry.IsValid), (rewards.Count, isValid));
        });
    }

    [Fact]
    public void The_table_keeps_the_first_of_two_and_finds_by_level_only_what_is_fought_there()
    {
        using var game = new CampaignGame();
        DungeonData first = Row("a", "level_dungeon_001_01"), twin = Row("a", "level_dungeon_002_01"), same = Row("b", "level_dungeon_001_01"), lost = Row("c", "level_arena_001_01");
        AllDungeon.Initialize(new DungeonDataCollection { listDungeonData = [null, first, twin, same, lost] });
        // Only the first row is sound; the null, the repeated name, the repeated level and the
        // arena level account for the four messages.
        Assert.Equal(4, game.TakeLog().Length);
        Assert.True(AllDungeon.TryGet("a", out DungeonData? found) && found == first && AllDungeon.TryGetByLevelName("level_dungeon_001_01", out found) && found == first);
        // The row with the arena level is still found by its name, only not by its level.
        Assert.True(AllDungeon.TryGet("c", out _));
        Assert.False(AllDungeon.TryGetByLevelName("level_arena_001_01", out _) || AllDungeon.TryGet("", out _));

        static DungeonData Row(string name, string level) => new() { dungeonName = name, levelName = level };
    }
}
