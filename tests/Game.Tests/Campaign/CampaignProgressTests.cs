/*
 * Checks the rules that read and change a player's campaign record: level numbers, repair of
 * loaded data, daily limits and coin shares. The first two tests go through the static
 * CampaignSystem, which the game fixture sets up. The daily tests build their own UserCampaign and
 * pass the time in as a timestamp, so they do not depend on the real clock. Daily counts change in
 * two steps: a snapshot is taken when a battle starts, and a commit succeeds while the record
 * still matches it.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Campaign;

public sealed class CampaignProgressTests : IDisposable
{
    /// <summary>
    /// Both are whole multiples of 86400 seconds, so each is the start of a day in UTC.
    /// </summary>
    private const long Day = 1_767_225_600, Tomorrow = Day + 86400;
    private readonly CampaignGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheLevelThatComesNextCountsAsReached()
    {
        Assert.Equal((1, 0, true, false), (CampaignSystem.GetCurrentLevelNumber(), CampaignSystem.GetCurrentCycleStartLevelIndex(),
            CampaignSystem.HasReachedCampaignLevel(1, 1), CampaignSystem.HasReachedCampaignLevel(1, 2)));
        // 29 levels are complete, so the next is number 30, and its group of ten starts at index
        // 20.
        game.StandBefore(3, 10);
        Assert.Equal((30, 20, true, false), (CampaignSystem.GetCurrentLevelNumber(), CampaignSystem.GetCurrentCycleStartLevelIndex(),
            CampaignSystem.HasReachedCampaignLevel(3, 10), CampaignSystem.HasReachedCampaignLevel(4, 1)));
        // There is no level 1001: the number stays at 1000, and the cycle start stays at 990
        // instead of moving on to 1000.
        CampaignSystem.userdata.completedLevelCount = 1000;
        Assert.Equal((1000, 990), (CampaignSystem.GetCurrentLevelNumber(), CampaignSystem.GetCurrentCycleStartLevelIndex()));
        // Chapters run from 1 to 100 and levels from 1 to 10. Anything outside is refused with
        // index -1, not carried into the next chapter.
        foreach ((int chapter, int level) in new[] { (101, 1), (1, 11), (0, 5) })
        {
            Assert.False(CampaignSystem.TryGetLogicalCampaignLevelIndex(chapter, level, out int index));
            Assert.Equal(-1, index);
        }
    }

    [Fact]
    public void ALoadedRecordIsBroughtIntoOrder()
    {
        var record = new UserCampaign
        {
            completedLevelCount = -3,
            settledIds = [.. Enumerable.Range(0, 40).Select(i => i % 2 == 0 ? "same" : "id" + i), ""],
            lastSettlementReceipt = new CampaignSettlementReceipt
            {
                settlementId = "last", previousCompletedLevelCount = 15, rewards = [null, new RewardArgs("item", 1, Rarity.Uncommon)],
            },
        };
        CampaignSystem.SetUserData(record);
        Assert.Equal(0, record.completedLevelCount);
        // The oldest ids fall away, here id1 to id7, and the many "same" entries shrink to one.
        // The id of the receipt is added at the end, so the last battle stays known as settled.
        Assert.Equal(["id9", "same", "id11"], record.settledIds!.Take(3));
        Assert.Equal(("last", 18), (record.settledIds![^1], record.settledIds.Count));
        // 15 completed levels before the battle make it number 16, which is chapter 2, level 6.
        // The null reward does not disturb the place of the one after it.
        Assert.Equal((16, "campaign:002:06", Rarity.Rare),
            (record.lastSettlementReceipt!.logicalLevelNumber, record.lastSettlementReceipt.logicalLevelId, record.lastSettlementReceipt.rewards![1]!.rarity));
        // A further check must leave the rarity at Rare; raising it again on every load would
        // falsify the receipt.
        record.EnsureValid();
        Assert.Equal(Rarity.Rare, record.lastSettlementReceipt.rewards[1]!.rarity);
    }

    [Fact]
    public void AnEveningUnderAClockThatWasAYearAheadCostsOnlyThatDay()
    {
        const long Ahead = Day + 365 * 86400;
        var user = new UserCampaign
        {
            completedLevelCount = 12, hammerDropDayStartTimestamp = Ahead, hammerDroppedToday = 50, dailyChallengeDayStartTimestamp = Ahead, dailyChallengeCount = 60,
        };
        // The call order matters. Reading the record on Day keeps both counts but ties them to
        // that day, so Tomorrow starts afresh; if the far date stayed, the limits would hold for a
        // year.
        Assert.Equal((0, 61), (CampaignHammerDropService.CreateQuotaSnapshot(user, Day).Remaining, user.CreateNextFatigueSnapshot(Day).challengeOrdinal));
        Assert.Equal((50, 1), (CampaignHammerDropService.CreateQuotaSnapshot(user, Tomorrow).Remaining, user.CreateNextFatigueSnapshot(Tomorrow).challengeOrdinal));
    }

    [Fact]
    public void OnlyOneOfTwoOverlappingBattlesCounts()
    {
        var user = new UserCampaign { completedLevelCount = 10, hammerDropDayStartTimestamp = Day, hammerDroppedToday = 48 };
        CampaignFatigueSnapshot first = user.CreateNextFatigueSnapshot(Day), second = user.CreateNextFatigueSnapshot(Day);
        CampaignHammerDropQuotaSnapshot hammers = CampaignHammerDropService.CreateQuotaSnapshot(user, Day), again = CampaignHammerDropService.CreateQuotaSnapshot(user, Day);
        Assert.Equal(2, hammers.Remaining);
        Assert.True(user.TryCommitFatigueSnapshot(first, Day));
        Assert.False(user.TryCommitFatigueSnapshot(second, Day));
        // Five hammers are offered but two are left of the daily 50, so the commit succeeds and
        // the count stops at 50.
        Assert.True(CampaignHammerDropService.TryCommit(user, hammers, 5, Day));
        Assert.False(CampaignHammerDropService.TryCommit(user, again, 1, Day));
        Assert.Equal((1, 50), (user.dailyChallengeCount, user.hammerDroppedToday));

        // A battle from before midnight leaves the new day alone; a clock that is set back keeps it.
        CampaignFatigueSnapshot late = user.CreateNextFatigueSnapshot(Day);
        // The late commit is refused, yet it moves the record to the new day with a count of 0.
        Assert.False(user.TryCommitFatigueSnapshot(late, Tomorrow));
        Assert.Equal((Tomorrow, 0), (user.dailyChallengeDayStartTimestamp, user.dailyChallengeCount));
        // One day back keeps the later day start, unlike the jump of a year above, so setting the
        // clock back does not bring a fresh allowance.
        Assert.Equal(Tomorrow, user.CreateNextFatigueSnapshot(Day).dayStartTimestamp);
        // The daily hammer limit applies from ten completed levels on; with nine there is none.
        user.completedLevelCount = 9;
        Assert.Equal(int.MaxValue, CampaignHammerDropService.CreateQuotaSnapshot(user, Tomorrow).Remaining);
    }

    [Theory]
    [InlineData(299, CampaignFatigueState.Normal, 7)]
    [InlineData(300, CampaignFatigueState.Fatigued, 3)]
    [InlineData(499, CampaignFatigueState.Fatigued, 3)]
    [InlineData(500, CampaignFatigueState.Exhausted, 0)]
    public void ALongDayBringsLess(int battle, CampaignFatigueState state, int ofSeven)
    {
        Assert.Equal(state, CampaignFatigueRules.ResolveState(battle));
        // Half of seven is rounded down to three.
        Assert.Equal(ofSeven, CampaignFatigueRules.ScaleOrdinaryItemCount(7, state));
    }

    [Fact]
    public void CoinsAreSharedWithoutLoss()
    {
        var level = new HammerHatch.Battle.LevelData { levelName = "level" };
        for (int seed = 0; seed < 200; seed++)
        {
            var random = new Random(seed);
            int coins = CampaignDropRule.RollCoinAmount(level, random);
            Assert.InRange(coins, 17, 23);
            int carriers = CampaignDropRule.RollCoinCarrierCount(coins, 10, random);
            int[] shares = CampaignDropRule.SplitCoinAmount(coins, carriers, random);
            Assert.Equal((coins, carriers), (shares.Sum(), shares.Length));
            Assert.All(shares, share => Assert.InRange(share, 1, 3));
        }
        // A share is at least one coin, so five coins give five shares although ten carriers were
        // asked for.
        Assert.Equal([1, 1, 1, 1, 1], CampaignDropRule.SplitCoinAmount(5, 10, new Random(1)));
        // Two shares of at most three hold only six coins. The sum still has to be nine, so the
        // total goes before the usual size of a share.
        Assert.Equal(9, CampaignDropRule.SplitCoinAmount(9, 2, new Random(1)).Sum());
        // The battle id decides the sequence, so the drops of one battle can be worked out again
        // with the same result.
        Assert.Equal(CampaignDropRule.CreateDeterministicRandom("a", level).Next(), CampaignDropRule.CreateDeterministicRandom("a", level).Next());
        Assert.NotEqual(CampaignDropRule.CreateDeterministicRandom("a", level).Next(), CampaignDropRule.CreateDeterministicRandom("b", level).Next());
        Assert.Equal((1, 1), (CampaignHammerDropService.RollAmount(EnemyRank.Boss, null), CampaignHammerDropService.RollAmount(EnemyRank.Elite, null)));
    }
}
