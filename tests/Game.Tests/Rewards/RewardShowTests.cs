/*
 * Checks when the one who asked for a reward is called back. The reward system announces popups as
 * events; the constructor collects them in a list, and a test plays the part of the page by
 * running a popup's callback itself. Comparing the number of popups and of callbacks before and
 * after that shows who waited and who did not.
 */
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Rewards;

public sealed class RewardShowTests : IDisposable
{
    private readonly CampaignGame game = new();
    private readonly RewardSystem rewards = Scenes.Create("rewards").Add<RewardSystem>();
    private readonly List<PopupRewardArgs> popups = [];
    private int ended;

    public RewardShowTests()
    {
        GameData.Init();
        Scenes.Create("items").Add<ItemSystem>().Init(0, 0, 0);
        // The cast throws on a popup of another kind, so a test also fails if one is announced.
        EventManager.StartListening<PopupArgs>(EventNamePopup.EVENT_POPUP_UI, args => popups.Add((PopupRewardArgs)args));
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Whoever waits for a reward goes on once, when it has been seen; a refused one never says so. Here no page can open, so that the
    /// chest is over at once.
    /// </summary>
    [Theory]
    [InlineData(RewardViewType.Overlay, 5, 1, 0)]
    [InlineData(RewardViewType.Chest, 5, 0, 1)]
    [InlineData(RewardViewType.Flyer, 5, 0, 1)]
    [InlineData(RewardViewType.None, 5, 0, 1)]
    [InlineData(RewardViewType.Overlay, 0, 0, 0)]
    public void EachViewEndsInItsOwnTime(RewardViewType view, int count, int shown, int endedAtOnce)
    {
        rewards.OnReward([new(ItemConstant.CURRENCY_COIN, count, Rarity.Common)], view, () => ended++);
        Assert.Equal((count, shown, endedAtOnce), (ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN), popups.Count, ended));
        foreach (PopupRewardArgs popup in popups)
        {
            // Runs only for Overlay with 5 coins, as the other rows leave the list empty.
            Assert.Equal((ItemConstant.CURRENCY_COIN, 5), (popup.displayRewards.Single().sourceId, popup.displayRewards[0].quantity));
            popup.callback!();
        }
        // By now each accepted reward has called back exactly once, whether at once or through its
        // popup, and the one with a count of 0 not at all.
        Assert.Equal(count > 0 ? 1 : 0, ended);
    }

    [Fact]
    public void WhatHasNoPictureIsNotShown()
    {
        var coin = new RewardDisplayData("a", new("icon_item_currency_coin"), Rarity.Common, 1, true, false);
        rewards.Show([coin, new RewardDisplayData(), null], RewardViewType.Overlay, 0, () => ended++);
        Assert.Equal((1, 0), (popups.Single().displayRewards.Count, ended));
        rewards.Show([new RewardDisplayData()], RewardViewType.Overlay, 0, () => ended++);
        // With nothing left to show no second popup comes, and the callback runs at once instead
        // of waiting for one.
        Assert.Equal((1, 1), (popups.Count, ended));
    }
}
