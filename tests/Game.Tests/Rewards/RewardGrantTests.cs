/*
 * Checks how the reward system hands out batches of items: equal names are merged, a batch is
 * refused or undone as a whole, and a reward can be written as one string. The fields build the
 * game and the reward system, then the constructor loads the tables and starts the item system.
 * Each test then grants a batch and reads the counts back through ItemControl.
 */
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Rewards;

namespace HammerHatch.Game.Tests.Rewards;

public sealed class RewardGrantTests : IDisposable
{
    /// <summary>
    /// Constants, because a listener below matches on Coin in a pattern, which takes no ordinary
    /// field.
    /// </summary>
    private const string Coin = ItemConstant.CURRENCY_COIN, Gem = ItemConstant.CURRENCY_GEM;
    private readonly CampaignGame game = new();
    private readonly RewardSystem rewards = Scenes.Create("rewards").Add<RewardSystem>();

    public RewardGrantTests()
    {
        GameData.Init();
        Scenes.Create("items").Add<ItemSystem>().Init(0, 0, 0);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void ItemsOfOneNameAreOneGain()
    {
        Assert.True(rewards.TryGrantBatch([new(Gem, 3, Rarity.Common), new(Coin, 1, Rarity.Common), new(Gem, 4, Rarity.Epic)], null, out RewardGrantResult? result));
        // Gem comes to 3 + 4 = 7 although the rarities differ, and stands first because it was
        // named first.
        Assert.Equal([(Gem, 7), (Coin, 1)], result.GrantedItemChanges.Select(change => (change.ItemName, change.Delta)));
        Assert.True(rewards.TryGrantBatch(null, null, out result));
        Assert.False(result.HasRewards);
    }

    /// <summary>One bad entry, and nothing of the batch is granted.</summary>
    [Fact]
    public void ABatchIsGrantedWholeOrNotAtAll()
    {
        ItemControl.GainItem(Gem, 10);
        RewardArgs good = new(Coin, 5, Rarity.Common);
        (string Name, RewardArgs?[] Batch)[] cases =
        [
            ("nothing", [good, null]),
            ("no name", [good, new("", 1, Rarity.Common)]),
            ("no count", [good, new(Gem, 0, Rarity.Common)]),
            ("unknown", [good, new("item_none", 1, Rarity.Common)]),
            ("too many together", [good, new(Coin, 2_000_000_000, Rarity.Common), new(Coin, 2_000_000_000, Rarity.Common)]),
            ("too many with what is owned", [good, new(Gem, int.MaxValue - 9, Rarity.Common)]),
        ];
        foreach ((string name, RewardArgs?[] batch) in cases)
        {
            // The name is compared along with the result so that a failure tells which case it
            // was.
            Assert.Equal((name, false), (name, rewards.TryGrantBatch(batch, null, out _)));
            Assert.Equal((name, 0, 10), (name, ItemControl.GetItemNum(Coin), ItemControl.GetItemNum(Gem)));
        }
        // 10 + (int.MaxValue - 10) just fits, so the limit itself can be reached.
        Assert.True(rewards.TryGrantBatch([new(Gem, int.MaxValue - 10, Rarity.Common)], [], out _));
    }

    /// <summary>Who hears of the first item may fill the purse for the second one.</summary>
    [Fact]
    public void WhatCannotBeGrantedWholeIsTakenBack()
    {
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, args =>
        {
            // Only a gain counts, so a loss of coins cannot set this off again.
            if (args is { itemName: Coin, changeValue: > 0 }) ItemControl.GainItem(Gem, int.MaxValue);
        });
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 1);
        Assert.False(rewards.TryGrantBatch([new(ItemConstant.CURRENCY_HAMMER, 2), new(Coin, 5), new(Gem, 3)], null, out _));
        // Hammers return to 1 and coins to 0, but the gems stay full, since the listener gave them
        // and not the batch.
        Assert.Equal((1, 0, int.MaxValue), (ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER), ItemControl.GetItemNum(Coin), ItemControl.GetItemNum(Gem)));
    }

    [Fact]
    public void ARewardStandsInOneText()
    {
        Assert.Equal("item_currency_gem^250", UtilityReward.GetRewardString(Gem, 250));
        Assert.Equal((Gem, 250), UtilityReward.GetRewardString("item_currency_gem^250"));
        Assert.Throws<FormatException>(() => UtilityReward.GetRewardString(Gem));
    }
}
