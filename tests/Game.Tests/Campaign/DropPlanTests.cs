/*
 * Checks the plan that assigns drops to the enemies of a battle, and the accumulator that adds
 * rewards up. Context supplies the two limits a plan depends on, fatigue and the hammers left for
 * the day.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Campaign;

/// <summary>What the enemies of a real level are to leave.</summary>
public class DropPlanTests : CampaignGame
{
    [Theory]
    [InlineData(CampaignFatigueState.Normal)]
    [InlineData(CampaignFatigueState.Fatigued)]
    [InlineData(CampaignFatigueState.Exhausted)]
    public void TiredHeroesCarryLessButTheirHammersStay(CampaignFatigueState state)
    {
        EnemyRank[] enemies = [EnemyRank.Normal, EnemyRank.Elite, EnemyRank.Boss];
        var plan = DropPlan.Create(enemies, Context(state, quota: 3), "battle", new LevelData());
        int Sum(string item) => plan.Where(entry => entry.Reward.RewardId == item).Sum(entry => entry.Reward.Quantity);
        // The amount is scaled for each enemy before adding. Scaling the sum would differ through
        // rounding: two sevens halved one by one give 6, together 7.
        int Of(Func<EnemyRank, int> amount) => enemies.Sum(rank => CampaignFatigueRules.ScaleOrdinaryItemCount(amount(rank), state));

        Assert.Equal(Of(CampaignDropRule.GetCharacterExperience), Sum("item_generic_xp"));
        Assert.Equal(Of(CampaignDropRule.GetPetFood), Sum("item_mat_pet_food"));
        // The same range holds in all three states, so fatigue does not touch hammers; the quota
        // of three is the upper bound.
        Assert.InRange(Sum("item_currency_hammer"), 2, 3);
        Assert.All(plan, entry => Assert.True(entry.Reward.Quantity > 0));
    }

    [Fact]
    public void TheStrongestGetTheLastHammerOfTheDay()
    {
        var plan = DropPlan.Create([EnemyRank.Normal, EnemyRank.Normal, EnemyRank.Boss], Context(CampaignFatigueState.Normal, quota: 1), "battle", new LevelData());
        // SpawnIndex 2 is the boss, the last in the list.
        Assert.Equal(2, Assert.Single(plan, entry => entry.Reward.RewardId == "item_currency_hammer").SpawnIndex);
    }

    [Fact]
    public void CountsStopAtTheLargestNumber()
    {
        var sum = new BattleDropRewardAccumulator();
        // The second amount reaches the largest int exactly and is accepted. One more is refused
        // and leaves both the sum and the number of entries as they were.
        Assert.True(sum.Add(new RewardArgs("item_generic_xp", 3)) && sum.Add(new RewardArgs("item_generic_xp", int.MaxValue - 3)));
        Assert.False(sum.Add(new RewardArgs("item_generic_xp", 1)));
        Assert.Equal((1, 2, int.MaxValue), (sum.CreateSnapshot().Rewards.Count, sum.SourceEntryCount, sum.CreateSnapshot().GetItemAmount("item_generic_xp")));
    }

    /// <summary>
    /// Searches for the first battle of the day that has the wanted state, so the thresholds are
    /// not repeated here.
    /// </summary>
    private static BattleRunContext Context(CampaignFatigueState state, int quota) => new(new BattleLaunchRequest())
    {
        campaignFatigue = new CampaignFatigueSnapshot(0, Enumerable.Range(1, 10000).First(ordinal => CampaignFatigueRules.ResolveState(ordinal) == state)),
        campaignHammerDropQuota = new CampaignHammerDropQuotaSnapshot(0, 0, quota, isDailyLimitActive: true),
    };
}
