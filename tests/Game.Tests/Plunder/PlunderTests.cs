/*
 * Plays the reward boxes of plunder battles through wins, defeats, waiting, full purses and
 * restarts. Settle hands a battle's id and result to the system, which pays once for each id and
 * uses up a box for a paid win. Reading Left refreshes the box state first, so time that has
 * passed counts at once. Restart replaces the system in the field, so what it knows afterwards
 * comes from what was saved.
 */
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Pets;
using HammerHatch.Plunder;
using HammerHatch.Rivals;

namespace HammerHatch.Game.Tests.Plunder;

/// <summary>The boxes of friendly theft: won one by one, back all at once.</summary>
public sealed class PlunderTests : CompanionGame
{
    private const string Coin = ItemConstant.CURRENCY_COIN;
    private const int HalfHour = 1800;
    private PlunderSystem plunder;

    public PlunderTests()
    {
        // The saver is made once and outlives Restart, which renews only the plunder system.
        Scenes.Create("saver").Add<GameSaver>().Init();
        plunder = Scenes.Create("plunder").Add<PlunderSystem>();
        plunder.Init();
        TakeLog();
    }

    private static int Left => PlunderSystem.RefreshRewardChestState().AvailableCount;

    private static int Coins => ItemControl.GetItemNum(Coin);

    private PlunderSettlement Settle(string id, BattleEndResultType result = BattleEndResultType.CloseCallVictory) => Complete(plunder.SettleAsync(id, result));

    [Fact]
    public void Five_wins_bring_five_boxes_and_half_an_hour_brings_them_back()
    {
        int coins = Coins;
        // A defeat gives nothing and costs no box.
        Assert.Equal((0, 5), (Settle("lost", BattleEndResultType.Defeat).rewards.Count, Left));
        // The rarities come in a fixed order as the boxes are used up, so these five wins must be
        // settled in turn.
        Assert.Equal([0, 0, 1, 0, 2], Enumerable.Range(1, 5).Select(i => Settle("won" + i).rewardChestRarity));
        Assert.Equal((0, coins + 4000), (Left, Coins));
        // With no box left a win is still a win, but it pays nothing.
        PlunderSettlement thanks = Settle("late");
        Assert.Equal((true, false, 0), (thanks.isVictory, thanks.didConsumeRewardChest, thanks.rewards.Count));

        Pass(HalfHour - 1);
        // One second short of the half hour there are still 0 of 5 boxes, and 1 second is left to
        // wait.
        Assert.Equal(new PlunderRewardChestState(0, 5, 1), PlunderSystem.RefreshRewardChestState());
        Pass(1);
        // A full set cannot be restored by an advertisement; after one more win it can.
        Assert.Equal((5, false), (Left, PlunderSystem.TryRestoreAllAttemptsByAd()));
        Settle("again");
        Assert.Equal((true, 5), (PlunderSystem.TryRestoreAllAttemptsByAd(), Left));
    }

    [Fact]
    public void A_battle_is_paid_once_also_over_a_restart()
    {
        PlunderSettlement won = Settle("won");
        int coins = Coins;
        // Within one run, the same id gives back the very same settlement.
        Assert.Same(won, Settle("won"));
        Restart();
        // After a restart the settlement is rebuilt from the save, with the same rewards in the
        // same order.
        PlunderSettlement restored = Settle("won");
        Assert.Equal((true, true, 400), (restored.isSaved, restored.didConsumeRewardChest, restored.rewards.Find(reward => reward.itemName == Coin)!.num));
        Assert.Equal(won.rewards.Select(reward => (reward.itemName, reward.num)), restored.rewards.Select(reward => (reward.itemName, reward.num)));
        // Once another battle has been settled, a restart no longer brings back what "won" paid.
        // It is still known as paid: it counts as saved, with no rewards, and neither coins nor
        // boxes change.
        Settle("lost", BattleEndResultType.Defeat);
        Restart();
        Assert.Equal((true, 0), (Settle("won").isSaved, Settle("won").rewards.Count));
        Assert.Equal((coins, 4), (Coins, Left));
    }

    /// <summary>A purse that holds no more costs no box, and keeps nobody on the result's page.</summary>
    [Fact]
    public void A_refused_reward_waits_until_it_can_be_had()
    {
        // Fills the purse to the largest int, so that any further coin would overflow. The
        // settlement is then not saved, and all five boxes stay.
        ItemControl.GainItem(Coin, int.MaxValue - Coins);
        Assert.Equal((false, 5), (Settle("full").isSaved, Left));
        // Makes room for 1000 coins. The box pays 400 of them, which leaves the purse 600 short of
        // the top.
        ItemControl.UseItem(Coin, 1000);
        var page = new EndArgs { settlementId = "full" };
        Assert.True(Complete(new PlunderBattle().EnsureSavedAsync(page)));
        Assert.Equal((4, int.MaxValue - 600, 400), (Left, Coins, page.listPostReturnChestRewards?.Find(reward => reward.itemName == Coin)?.num));

        ItemControl.GainItem(Coin, 600);
        Settle("again");
        // The purse is full again, so "again" cannot be paid. The answer is true all the same, so
        // the player may leave the page, and the count stays at 4.
        Assert.True(Complete(plunder.EnsureSettlementSavedAsync("again")));
        Assert.Equal(4, Left);
    }

    [Fact]
    public void What_lies_in_a_box_follows_from_the_battle_and_from_how_far_one_has_come()
    {
        // Gathers what 60 battle ids yield together, as one box holds only some of the items. With
        // no progress given, three kinds appear; with everything reached, seven.
        string[] Items(Func<int, int, bool>? hasReached) => [.. Enumerable.Range(0, 60).SelectMany(i =>
        {
            Assert.True(PlunderConfig.Current!.TryBuildRewardChestRewards(PlunderRewardChestTier.Superior, $"battle{i}", hasReached, out List<RewardArgs> rewards, out _));
            return rewards.Select(reward => reward.itemName);
        }).Distinct().Order(StringComparer.Ordinal)];
        Assert.Equal([Coin, ItemConstant.MAT_PET_FOOD, ItemConstant.TOKEN_MOUNT], Items(null));
        Assert.DoesNotContain(ItemConstant.TOKEN_SPELL, Items((chapter, level) => (chapter, level) == (1, 1)));
        Assert.Equal(7, Items((_, _) => true).Length);
    }

    /// <summary>A clock that was once a year ahead.</summary>
    [Fact]
    public void Nobody_waits_longer_than_the_wait_is()
    {
        // The saved time lies a year ahead, but the wait shown is cut to the full half hour.
        PlunderSystem.SetUserData(new UserPlunder { hasInitializedRewardChests = true, nextRewardChestTimestamp = ServerTime.CurrentTimestamp + 365 * 86400 });
        Assert.Equal(HalfHour, PlunderSystem.RefreshRewardChestState().SecondsUntilNextRecovery);
    }

    /// <summary>What was saved comes back, and nothing else is remembered.</summary>
    private void Restart()
    {
        // The old system goes before its successor is made, so the two do not answer side by side.
        plunder.Object.Destroy();
        Frames(1, 0);
        plunder = Scenes.Create("plunder").Add<PlunderSystem>();
        plunder.Init();
    }
}
