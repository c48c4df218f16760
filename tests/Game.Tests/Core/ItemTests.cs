/*
 * Checks the inventory: gaining, paying, expiry, daily top-ups, repair of old records and the item
 * page. The constructor loads the item table, starts a new record and a clock at midnight, then
 * adds the ItemSystem and listens for changes. Tests act through ItemSystem, ItemControl or the
 * static Inventory, and compare counts as well as events, which TakeHeard returns and clears. Time
 * moves by frames, so the order of gains and jumps decides which stack expires first.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Core;

public sealed class ItemTests : TestGame
{
    private const string Coin = ItemConstant.CURRENCY_COIN, Gem = ItemConstant.CURRENCY_GEM, Key = ItemConstant.KEY_DUNGEON_001, Pass = "item_pass_day";
    /// <summary>
    /// Integer division cuts the time down to a day boundary, 1799971200, so a test can step to the
    /// exact second where a day or a stack ends.
    /// </summary>
    private const long Midnight = 1_800_000_000 / 86400 * 86400;
    private readonly List<string> heard = [];
    private readonly ItemSystem items;

    public ItemTests()
    {
        AllItem.Initialize(new ItemDataCollection
        {
            listItemData =
            [
                new ItemData { itemName = Coin, itemType = ItemType.Currency },
                new ItemData { itemName = Gem, itemType = ItemType.Currency },
                new ItemData { itemName = Key, itemType = ItemType.Key, dailyRefreshPolicy = ItemDailyRefreshPolicy.TopUpTo, dailyTopUpTarget = 2 },
                new ItemData { itemName = Pass, itemType = ItemType.Pass, expiryPolicy = ItemExpiryPolicy.ExpireAfterDays, expiryDays = 1 },
                new ItemData { itemName = ItemConstant.TOKEN_TICKET_AD },
            ],
        });
        GameData.Init();
        Scenes.Create("clock").Add<TimeManager>().Init(new DevelopmentRuntimeTimeProvider(), Midnight);
        items = Scenes.Create("items").Add<ItemSystem>();
        Frames(1, 0);
        // An entry reads as name without its first five characters, signed change, then count
        // before and after, as in \"pass_day -2 2>0\".
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, e => heard.Add($"{e.itemName[5..]} {e.changeValue:+0;-0} {e.previousValue}>{e.currentValue}"));
    }

    private string[] TakeHeard()
    {
        string[] taken = [.. heard];
        heard.Clear();
        return taken;
    }

    /// <summary>
    /// One long frame moves the clock but brings no tick of its own, as the clock does not catch
    /// up; tests that need the daily check run some one-second frames afterwards.
    /// </summary>
    private void Later(int seconds) => Frames(1, seconds);

    [Fact]
    public void CountsNeverPassTheLargestInteger()
    {
        items.GainItem(Coin, 2147483600);
        // 2147483600 + 48 is one more than an int can hold. The gain is refused whole, not cut to
        // what fits, and the next line gains the 47 that do.
        Assert.False(items.TryGainItem(Coin, 48, out _));
        Assert.True(items.TryGainItem(Coin, 47, out ItemBalanceChange? change));
        Assert.Equal(int.MaxValue, change!.Value.CurrentValue);
        Assert.False(items.TryGainItem("item_unknown", 1, out _));
        Assert.False(items.TryGainItem(Coin, -5, out _));
        Assert.Equal(int.MaxValue, items.GetItemNum(Coin));
    }

    [Fact]
    public void UsingTakesAllOrNothing()
    {
        var calls = new List<string>();
        void Use(string item, int count) => items.UseItem(item, count, () => calls.Add("paid"), () => calls.Add("short"));
        items.GainItem(Coin, 5);
        items.GainItem(Gem, 1);
        TakeHeard();
        Use(Coin, 6);
        Use(Coin, 0);
        Use("item_unknown", 1);
        Use(Coin, 5);
        Assert.Equal(["short", "short", "short", "paid"], calls);
        Assert.Equal(["currency_coin -5 5>0"], TakeHeard());
        // An item used up leaves the dictionary; it does not stay with a count of zero.
        Assert.False(ItemSystem.userdata.userItemDict.ContainsKey(Coin));

        items.GainItem(Coin, 5);
        TakeHeard();
        calls.Clear();
        void Pay(params (string Item, int Count)[] costs) =>
            items.UseItemBatch([.. costs.Select(c => new ItemUsageArgs { itemName = c.Item, costNum = c.Count })], () => calls.Add("paid"), () => calls.Add("short"));
        // Costs of the same item are added up: 3 + 3 is more than the 5 coins, although each line
        // alone could be paid.
        Pay((Coin, 3), (Gem, 1), (Coin, 3));
        // In 32 bits this sum would wrap around to 2, which 5 coins could pay, so the total needs
        // a wider type or a check.
        Pay((Coin, int.MaxValue), (Coin, int.MaxValue), (Coin, 4));
        Pay((Coin, 1), (Gem, 0));
        Assert.Empty(TakeHeard());
        // Both coin lines are taken as one, with a single event of -5. The empty list after it
        // counts as paid.
        Pay((Coin, 3), (Gem, 1), (Coin, 2));
        Pay();
        Assert.Equal(["short", "short", "short", "paid", "paid"], calls);
        Assert.Equal(["currency_coin -5 5>0", "currency_gem -1 1>0"], TakeHeard());
        // Ten coins were gained in all, but never more than five held at once; paying does not
        // lower that record.
        Assert.True(items.HasEverOwnedAtLeast(Coin, 5));
        Assert.False(items.HasEverOwnedAtLeast(Coin, 6));
    }

    [Fact]
    public void WhatExpiresIsUsedFromTheOldest()
    {
        items.GainItem(Pass, 5);
        Later(3600);
        items.GainItem(Pass, 3);
        items.UseItem(Pass, 6);
        // The six come out of the older stack of 5 first and then take 1 from the stack of 3,
        // leaving 2 that expire an hour later than the first would have.
        ItemExpiryStack left = Assert.Single(ItemSystem.userdata.dictItemExpiryStacks[Pass]);
        Assert.Equal((2, Midnight + 3600 + 86400), (left.count, left.expireAtTimestamp));
        Assert.Equal(1, ItemControl.GetRemainingExpiryDays(Pass));
        TakeHeard();

        // Goes to one second before the expiry: the stack still counts there, and is expired at
        // the exact second.
        Later(86399);
        items.OnCheckItemEnough(Coin, 1);
        Assert.False(ItemControl.CheckIsItemExpired(Pass));
        Assert.Empty(TakeHeard());
        Later(1);
        Assert.True(ItemControl.CheckIsItemExpired(Pass));
        items.OnCheckItemEnough(Coin, 1);
        Assert.Equal(["pass_day -2 2>0"], TakeHeard());
        Assert.Empty(ItemSystem.userdata.dictItemExpiryStacks);
    }

    [Fact]
    public void AListenerMayGainWhileThingsExpire()
    {
        items.GainItem(Pass, 2);
        Later(86400);
        bool answered = false;
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, e =>
        {
            // Answers only the first loss; without these checks the listener would react to its
            // own gain as well.
            if (e.changeValue > 0 || answered) return;
            answered = true;
            items.GainItem(Pass, 4);
        });
        ItemControl.OnResetDaily();
        // The second reset must leave the 4 new passes alone, as they were gained during the first
        // and last another day.
        ItemControl.OnResetDaily();
        Assert.Equal(4, items.GetItemNum(Pass));
    }

    [Fact]
    public void AClockThatWasWrongNeitherGivesKeysTwiceNorKeepsThemBack()
    {
        const long Day = 86400;
        items.Init(0, 0, 0);
        // Day 0 has had its keys from Init, so days -1 and 0 give none, even though the keys were
        // used up. Day 365 gives 2, going back to day 0 gives none again, and day 1 gives 2.
        // Comparing only with the latest day would keep day 1 waiting for a year; merely asking
        // for a different day would pay day 0 twice.
        Assert.Equal([0, 0, 2, 0, 2], new[] { -1, 0, 365, 0, 1 }.Select(days =>
        {
            if (items.GetItemNum(Key) > 0) items.UseItem(Key, items.GetItemNum(Key));
            ItemSystem.Inventory.TopUpDaily(Midnight + days * Day);
            return items.GetItemNum(Key);
        }));
    }

    [Fact]
    public void ANewDayFillsUpOnce()
    {
        items.Init(100, 5, 0);
        Assert.Equal((100, 5, 2), (items.GetItemNum(Coin), items.GetItemNum(Gem), items.GetItemNum(Key)));
        items.UseItem(Key, 1);
        Frames(3, 1);
        // The ticks of the same day do not replace the key that was used.
        Assert.Equal(1, items.GetItemNum(Key));
        Later(86400);
        Frames(3, 1);
        Assert.Equal(2, items.GetItemNum(Key));
        items.GainItem(Key, 5);
        Later(86400);
        Frames(3, 1);
        // The top-up fills to 2 and takes nothing away: 2 + 5 = 7 stays 7.
        Assert.Equal(7, items.GetItemNum(Key));
        // A second Init must not hand out the starting items again.
        items.Init(100, 5, 0);
        Assert.Equal(100, items.GetItemNum(Coin));
    }

    [Fact]
    public void AnOldRecordIsBroughtIntoOrder()
    {
        UserItem old = new()
        {
            starterVersion = -3,
            userItemDict = { ["item_key_dungeon_1"] = 3, [Key] = 2, ["item_gone"] = 4, [Gem] = -1, [ItemConstant.TOKEN_TICKET_AD] = 6, [Pass] = 5, [Coin] = 8 },
            highestOwnedItemCountByItem = { ["item_key_dungeon_1"] = 9, ["item_gone"] = 4 },
            dictItemExpiryStacks = { [Pass] = [new() { count = 2, expireAtTimestamp = 50 }, new() { count = 1, expireAtTimestamp = 40 }, null!, new()], [Coin] = [new()] },
        };
        // The old key name is merged into the new one, 3 + 2 = 5, and its highest count of 9 moves
        // along. Items without a row and negative counts go. The pass drops from 5 to the 3 its
        // stacks cover; empty stacks and those of items that do not expire are removed, and the
        // rest is sorted by expiry.
        old.ValidateOwnedItems(AllItem.dictData);
        Assert.Equal(
            [(Key, 5), (ItemConstant.TOKEN_TICKET_AD, 6), (Pass, 3), (Coin, 8)],
            old.userItemDict.Select(entry => (entry.Key, entry.Value)));
        Assert.Equal((9, 8), (old.highestOwnedItemCountByItem[Key], old.highestOwnedItemCountByItem[Coin]));
        Assert.Equal([40L, 50L], Assert.Single(old.dictItemExpiryStacks).Value.Select(stack => stack.expireAtTimestamp));

        // Now the count is below the stacks' total of 3, so the stacks shrink from the oldest: the
        // one ending at 40 goes and the one ending at 50 remains.
        old.userItemDict[Pass] = 1;
        old.ValidateOwnedItems(AllItem.dictData);
        Assert.Equal(50, Assert.Single(old.dictItemExpiryStacks[Pass]).expireAtTimestamp);
        // Without stacks no pass is covered, so its count falls to zero and the entry goes; a
        // missing dictionary must not throw.
        old.dictItemExpiryStacks = null!;
        old.ValidateOwnedItems(AllItem.dictData);
        Assert.False(old.userItemDict.ContainsKey(Pass));
    }

    [Fact]
    public void TheInfoPageOpensUnlessSomethingIsInTheWay()
    {
        PopupArgs? asked = null;
        EventManager.StartListening<PopupArgs>(EventNamePopup.EVENT_POPUP_UI, args => asked = args);
        Assert.False(ItemControl.TryOpenItemInfoPopup("item_unknown"));
        PopupControl.RegisterPlayerPopupBlocker(_ => true);
        Assert.False(ItemControl.TryOpenItemInfoPopup(Coin));
        Assert.Null(asked);
        // Removes the blocker too, as the same request succeeds right after.
        PopupControl.ResetRuntimeState();
        Assert.True(ItemControl.TryOpenItemInfoPopup(Coin));
        Assert.Equal(Coin, Assert.IsType<PopupItemInfoArgs>(asked).itemName);
    }

    [Fact]
    public void OldTablesStillCallHammersScrap()
    {
        AllItem.Initialize(new ItemDataCollection
        {
            listItemData = [new ItemData { itemName = AllItem.LegacyScrapName, infoKey = AllItem.LegacyScrapLocalizationKey }, new ItemData { itemName = ItemConstant.CURRENCY_HAMMER }],
        });
        // Two rows end as one entry with the hammer's text key, although the first row brings the
        // old one.
        Assert.Equal(AllItem.HammerLocalizationKey, Assert.Single(AllItem.dictData!).Value.infoKey);
    }
}
