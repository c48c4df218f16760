/*
 * Settles battles through CampaignSystem and checks what the player gets: coins, hammers,
 * completed levels and newly opened features. Each settlement carries an id, and settling the same
 * id again must pay nothing more. The constructor adds the saver, item and reward systems before
 * the campaign stands before level 1, since a settlement grants items. Coins and Hammers read the
 * player's real stock, so the tests compare what was promised with what arrived.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Rewards;

namespace HammerHatch.Game.Tests.Campaign;

public sealed class CampaignSettlementTests : IDisposable
{
    private readonly CampaignGame game = new();

    public CampaignSettlementTests()
    {
        GameData.Init();
        Scenes.Create("saver").Add<GameSaver>().Init();
        Scenes.Create("items").Add<ItemSystem>().Init(0, 0, 0);
        Scenes.Create("rewards").Add<RewardSystem>().Init();
        game.StandBefore(1, 1);
        game.TakeLog();
    }

    public void Dispose() => game.Dispose();

    private static int Coins => ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);

    private static int Hammers => ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER);

    /// <summary>
    /// Level and number default to the current level. Once a victory has moved the player on,
    /// settling an old battle again needs both passed in, or it would describe the next level.
    /// </summary>
    private CampaignSettlement Settle(string id, BattleEndResultType result, LevelData? level = null, int number = 0, BattleDropRewardSnapshot? drops = null, CampaignSystem? system = null) =>
        game.Complete((system ?? game.System).SettleAsync(id, level ?? CampaignSystem.GetCurrentCampaignLevelData(), number > 0 ? number : CampaignSystem.GetCurrentLevelNumber(), result, drops, null, null));

    [Fact]
    public void AVictoryIsPaidOnceHoweverOftenItIsSettled()
    {
        LevelData first = CampaignSystem.GetCurrentCampaignLevelData()!;
        BattleDropRewardAccumulator drops = new();
        drops.Add(new RewardArgs(ItemConstant.CURRENCY_HAMMER, 3, Rarity.Common));
        CampaignSettlement settlement = Settle("a", BattleEndResultType.FlawlessVictory, first, 1, drops.CreateSnapshot());
        Assert.True(settlement is { isFirstClear: true, isProgressAdvanced: true, isSaved: true, CanContinue: true, logicalLevelId: "campaign:001:01" });
        Assert.Equal(("level_campaign_001_02", 1), (settlement.nextLevel!.levelName, CampaignSystem.GetCompletedLevelCount()));
        // The five hammers are the three dropped in battle plus two for the first clear.
        Assert.Equal((100, 5, 1), (Coins, Hammers, CampaignSystem.GetDailyChallengeCount()));
        Assert.Same(settlement, Settle("a", BattleEndResultType.FlawlessVictory, first, 1));

        // After a restart the receipt answers, and for older battles the list of ids.
        CampaignSystem restarted = Restart();
        CampaignSettlement restored = Settle("a", BattleEndResultType.FlawlessVictory, first, 1, system: restarted);
        Assert.Equal((true, 100, 5), (restored.isSaved, restored.rewards[0].num, restored.rewards.Find(reward => reward.itemName == ItemConstant.CURRENCY_HAMMER)!.num));
        // Settling another battle replaces the receipt of "a". From then on only its id is known,
        // so the answer below has no rewards but still blocks a second payment.
        Settle("b", BattleEndResultType.ManualQuit, system: restarted);
        CampaignSettlement old = Settle("a", BattleEndResultType.FlawlessVictory, first, 1, system: Restart());
        Assert.Equal((0, false, 1), (old.rewards.Count, old.isProgressAdvanced, old.currentCompletedLevelCount));
        Assert.Equal((100, 5, 1), (Coins, Hammers, CampaignSystem.GetCompletedLevelCount()));
    }

    [Fact]
    public void OnlyTheFirstDefeatBringsHammers()
    {
        // Quitting does not count as a defeat, so the hammers for the first defeat are still to be
        // had afterwards.
        Settle("quit", BattleEndResultType.ManualQuit);
        Assert.False(CampaignSystem.HasCompletedFirstDefeat());
        CampaignSettlement defeat = Settle("first", BattleEndResultType.Defeat);
        Assert.Equal((5, true, 0), (Hammers, defeat.CanRetry, CampaignSystem.GetCompletedLevelCount()));
        Assert.True(CampaignSystem.HasCompletedFirstDefeat());
        Settle("second", BattleEndResultType.Defeat);
        Assert.Equal((5, 2), (Hammers, CampaignSystem.userdata.defeatCount));
    }

    /// <summary>A reward that cannot be granted changes nothing; it waits until there is room, and never keeps the player on the page.</summary>
    [Fact]
    public void ARefusedRewardCanBeSettledAgainOrLeft()
    {
        // There is room for 50 more coins but the reward holds 100. The whole settlement is
        // refused, hammers and progress too, and the id is not marked as settled, so it can be
        // tried again.
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, int.MaxValue - 50);
        CampaignSettlement refused = Settle("full", BattleEndResultType.StylishVictory);
        Assert.True(refused is { isSaved: false, isProgressAdvanced: false, rewards.Count: 0 });
        Assert.Equal((0, 0, false), (Hammers, CampaignSystem.GetCompletedLevelCount(), CampaignSystem.userdata.HasSettled("full")));

        ItemControl.UseItem(ItemConstant.CURRENCY_COIN, 1000);
        Assert.True(game.Complete(game.System.EnsureSettlementSavedAsync("full")));
        // 1050 below the largest number plus the 100 coins of the reward leaves 950 below it.
        Assert.Equal((2, 1, int.MaxValue - 950), (Hammers, CampaignSystem.GetCompletedLevelCount(), Coins));

        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 950);
        Assert.False(Settle("again", BattleEndResultType.StylishVictory).isSaved);
        // The purse is still full, yet this second attempt returns true and grants nothing: the
        // player may leave, and the level stays uncompleted.
        Assert.True(game.Complete(game.System.EnsureSettlementSavedAsync("again")));
        Assert.Equal((2, 1), (Hammers, CampaignSystem.GetCompletedLevelCount()));
    }

    /// <summary>Only the very level that comes next moves the player on.</summary>
    [Fact]
    public void NoLevelCanBeSkipped()
    {
        // The index counts from 0, so 1 is the second level.
        LevelData second = CampaignSystem.GetCampaignLevelData(1)!;
        Assert.Equal((0, 0), (Settle("skip", BattleEndResultType.FlawlessVictory, second, 2).rewards.Count, CampaignSystem.GetCompletedLevelCount()));
        Assert.Contains("=== CampaignSystem: reject skipped progression, completed=2, expected=1 ===", game.TakeLog());
        // The copy has the contents of the right level but is another object with another name,
        // and it is refused with level number 0.
        LevelData copy = CampaignSystem.GetCurrentCampaignLevelData()!.CreateCopy("copy");
        Assert.Equal((0, 0), (Settle("copy", BattleEndResultType.FlawlessVictory, copy, 1).logicalLevelNumber, CampaignSystem.GetCompletedLevelCount()));
        Assert.Equal((0, 0), (Coins, Hammers));
        Assert.False(Settle("", BattleEndResultType.FlawlessVictory).isSaved);
    }

    /// <summary>What opens is shown at home: first the nearest, each with its story behind it, and none twice.</summary>
    [Fact]
    public void WhatOpensWaitsToBeShown()
    {
        // "late" comes first in the list and must still not be queued, because the victory below
        // reaches level 2 and not level 9.
        AllFeature.Initialize(
        [
            Feature("late", 9, "plot_late"), Feature("b", 2), Feature("a", 2, "plot_a"), new FeatureData { Name = "gear", unlockConditionType = FeatureUnlockConditionType.FirstDefeat, showUnlockPresentation = true },
        ]);
        SequenceTaskSystem queue = Scenes.Create("queue").Add<SequenceTaskSystem>();
        queue.Init();
        Settle("lost", BattleEndResultType.Defeat);
        Assert.Equal((true, 1), (queue.HasPendingFeature("gear"), queue.PendingTaskCount));
        // The second defeat adds no task, so the four at the end are gear, a, its story and b.
        Settle("lost again", BattleEndResultType.Defeat);
        Settle("won", BattleEndResultType.FlawlessVictory);
        Assert.Equal((true, true, true, false, 4),
            (queue.HasPendingFeature("a"), queue.HasPendingPlotSequence("plot_a"), queue.HasPendingFeature("b"), queue.HasPendingFeature("late"), queue.PendingTaskCount));

        static FeatureData Feature(string name, int level, string? story = null) => new()
        {
            Name = name, unlockConditionType = FeatureUnlockConditionType.Level, unlockChapterID = 1, unlockLevelID = level, showUnlockPresentation = true, postUnlockPlotSequenceId = story,
        };
    }

    [Fact]
    public void TheLastLevelCanBeWonAgain()
    {
        game.StandBefore(100, 10);
        CampaignSettlement end = Settle("end", BattleEndResultType.FlawlessVictory);
        Assert.True(end is { isFirstClear: true, isCampaignCompleted: true, nextLevel: null });
        int coins = Coins;
        // All 1000 levels are complete and the number stays at 1000, so the last level is settled
        // once more: it pays 300 coins, without progress.
        CampaignSettlement again = Settle("again", BattleEndResultType.FlawlessVictory);
        Assert.Equal((false, 1000, coins + 300), (again.isProgressAdvanced, CampaignSystem.GetCompletedLevelCount(), Coins));
    }

    /// <summary>
    /// Replaces the system and with it whatever it remembers of past settlements. The static user
    /// data stays, as a loaded record would. A frame passes before the new system is added.
    /// </summary>
    private CampaignSystem Restart()
    {
        game.System.Object.Destroy();
        game.Frames(1);
        return Scenes.Create("systems").Add<CampaignSystem>();
    }
}
