/*
 * Walks through what a player sees of items: counts on slots, icons that load late, buying, the
 * page about an item, and tooltips. Most tests open something through a static control class, use
 * Hand to press, wait and release, and then read the components found under Root. Offer opens the
 * buying popup with prices that a test can change. Waiting is needed after opening and closing,
 * since popups and tooltips take some frames to settle.
 */
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>Items in slots, popups, notices and tooltips.</summary>
public sealed class ItemPageTests : PlayedUi
{
    private const string Coin = ItemConstant.CURRENCY_COIN, Gem = ItemConstant.CURRENCY_GEM;

    /// <summary>
    /// By default one unit is 10 coins for 2 gems, with at most 10 units at once. The 20 frames let
    /// the popup open before it is touched.
    /// </summary>
    private PopupItemBuy Offer(int limit = 10, int cost = 2, int reward = 10, Action<int>? action = null)
    {
        PopupControl.OpenInternal(new PopupItemBuyArgs
        {
            rewardItemName = Coin, rewardItemCount = reward, costItemName = Gem, costItemCount = cost, limitCount = limit, action = action,
        });
        Hand.Wait(20);
        return Root.Find<PopupItemBuy>()!;
    }

    [Fact]
    public void A_slot_shows_a_count_where_it_says_something()
    {
        ItemViewSlot slot = Root.At("active")!.ItemSlot("slot", 0, 0, 128);
        // Tells three states apart: the whole slot hidden, the slot without a number (""), and the
        // number itself.
        string Shown() => !slot.Object.Active ? "hidden" : slot.textNum.Object.Active ? slot.textNum.Text : "";
        slot.Init(Coin, 1);
        Assert.Equal("1", Shown());
        slot.Init(Coin, 0);
        Assert.Equal("", Shown());
        // With a rarity, a count of 1 goes without saying and is left out, while a plain item does
        // show its 1.
        slot.Init(Coin, 1, Rarity.Epic);
        Assert.Equal(("", Rarity.Epic), (Shown(), slot.rarityView!.CurrentRarity));
        slot.Init(Coin, 3, Rarity.Epic);
        Assert.Equal("3", Shown());
        // A random reward shows its lower bound 4 and not the fixed count of 9.
        slot.Init(new ItemDataSlot { itemData = AllItem.dictData![Gem], num = 9, isRandom = true, min = 4, max = 8 });
        Assert.Equal("4", Shown());
        slot.Init("no_item", 1);
        Assert.Equal("hidden", Shown());
    }

    [Fact]
    public void Of_two_icons_the_one_asked_for_last_stays_whichever_arrives_first()
    {
        Image image = Root.At("active")!.AddChild("icon").Add(new Image());
        // Keeps the coin icon from arriving, so that it comes in after the gem icon that is asked
        // for later.
        Hold("icon_item_currency_coin");
        image.ShowIcon(new("icon_item_currency_coin"));
        // The image is off while its icon loads, so no empty box or older picture shows.
        Assert.False(image.Enabled);
        image.ShowIcon(new("icon_item_currency_gem"));
        Release("icon_item_currency_coin");
        Hand.Wait();
        Assert.Equal((true, "icon_item_currency_gem"), (image.Enabled, image.Sprite!.Name));

        // Whatever somebody else has done to the image meanwhile, an icon that is asked for again shows.
        image.Enabled = false;
        // The icon has not changed, yet the call must not stop at that: it has to restore the
        // enabled flag, and below also the sprite.
        image.ShowIcon(new("icon_item_currency_gem"));
        Assert.True(image.Enabled);
        image.Sprite = null;
        image.ShowIcon(new("icon_item_currency_gem"));
        Assert.Equal("icon_item_currency_gem", image.Sprite?.Name);
    }

    [Fact]
    public void Buying_takes_the_price_and_gives_the_goods()
    {
        ItemControl.GainItem(Gem, 9);
        PopupItemBuy popup = Offer(limit: 3);
        // The count starts at 1 and cannot go below it.
        Hand.Click("btn_reduce");
        Assert.Equal(1, popup.BuyCount);
        Hand.Click("btn_add");
        Hand.Click("btn_add");
        // Counts 2 and 3 are allowed; this third press meets the limit of 3 and brings the notice.
        Hand.Click("btn_add");
        Assert.Equal((3, "No more than that at once."), (popup.BuyCount, Root.Find<ToastTextView>()!.text.Text));
        Hand.Click("btn_buy");
        // A second click on the same spot while the popup closes must not buy again. Three units
        // cost 6 of the 9 gems and give 30 coins.
        Hand.Click(Hand.Position);
        Assert.Equal((3, 30), (ItemControl.GetItemNum(Gem), ItemControl.GetItemNum(Coin)));
        Hand.Wait(30);
        Assert.False(PopupControl.HasActivePopup);
    }

    [Fact]
    public void A_seller_that_gives_the_goods_himself_hears_how_many()
    {
        ItemControl.GainItem(Gem, 9);
        int sold = 0;
        // Passing an action leaves handing over the goods to the caller: the popup takes the price
        // and reports the units.
        Offer(action: units => sold += units).OnMax();
        Hand.Click("btn_buy");
        // Ten units cost 20: nothing is taken, and a notice says what is missing.
        Assert.Equal((0, 9), (sold, ItemControl.GetItemNum(Gem)));
        // The price is 20 and 9 are owned, so 11 are lacking.
        Assert.Equal("x11", Root.Find<ToastItemMissingView>()!.textNum.Text);
        Root.Find<PopupItemBuy>()!.OnReduce();
        // With the call before, that is six steps down from 10 to 4. Four units cost 8, which
        // leaves 1 gem, and no coins are added because the action stands in for them.
        for (int i = 0; i < 5; i++) Root.Find<PopupItemBuy>()!.OnReduce();
        Hand.Click("btn_buy");
        Assert.Equal((4, 1, 0), (sold, ItemControl.GetItemNum(Gem), ItemControl.GetItemNum(Coin)));
    }

    [Fact]
    public void Nobody_pays_for_goods_that_he_cannot_take()
    {
        ItemControl.GainItem(Gem, 9);
        // Coins are at the largest int, so ten more would overflow. The purchase has to be refused
        // before the gems are taken.
        ItemControl.GainItem(Coin, int.MaxValue);
        Offer().OnClickConfirm();
        Assert.Equal((9, int.MaxValue), (ItemControl.GetItemNum(Gem), ItemControl.GetItemNum(Coin)));
    }

    [Fact]
    public void Holding_the_plus_goes_on_and_letting_go_adds_nothing()
    {
        PopupItemBuy popup = Offer(limit: 100);
        Vector2 plus = Root.FindObject("btn_add")!.Rect.ToWorld(default);
        Hand.Press(plus);
        Hand.Wait(60);
        int held = popup.BuyCount;
        Hand.Release();
        // One second of holding gives the first step and then repeats; the range leaves room for a
        // few frames of difference.
        Assert.InRange(held, 6, 9);
        // Letting go on the button also counts as a click, which must not add one more after a
        // hold.
        Assert.Equal(held, popup.BuyCount);

        // So does a finger that has slipped off.
        Hand.Press(plus);
        Hand.Wait(60);
        Hand.Move(new Vector2(540, 1500));
        // Read after the finger has left the button, so the next second must add nothing.
        held = popup.BuyCount;
        Hand.Wait(60);
        Hand.Release();
        Assert.Equal(held, popup.BuyCount);
    }

    [Fact]
    public void Holding_the_plus_at_the_limit_is_answered_once()
    {
        int notices = 0;
        EventManager.StartListening<UIToastArgs>(EventNameToast.EVENT_TOAST_SHOW, _ => notices++);
        PopupItemBuy popup = Offer(limit: 3);
        Hand.Press(Root.FindObject("btn_add")!.Rect.ToWorld(default));
        Hand.Wait(90);
        Hand.Release();
        // The count goes from 1 to 3 and stops; the remaining repeats must not bring a notice
        // each.
        Assert.Equal((3, 1), (popup.BuyCount, notices));
    }

    [Fact]
    public void The_item_page_leads_to_places_that_are_open()
    {
        string? opened = null;
        // Three features for three kinds of row: no condition given, open to everyone, and open
        // after level 2-6.
        AllFeature.Initialize(
        [
            new FeatureData { Name = "lobby" },
            new FeatureData { Name = "dungeon_pet", unlockConditionType = FeatureUnlockConditionType.None },
            new FeatureData { Name = "plunder", unlockConditionType = FeatureUnlockConditionType.Level, unlockChapterID = 2, unlockLevelID = 6 },
        ]);
        FeatureUtility.OnAddFeature("dungeon_pet", () => opened = "dungeon_pet");
        ItemControl.TryOpenItemInfoPopup(ItemConstant.MAT_PET_FOOD);
        Hand.Wait(30);
        PopupItemInfo popup = Root.Find<PopupItemInfo>()!;
        PopupItemInfoSlot[] rows = [.. popup.rectGetContent.Children.Select(row => row.Get<PopupItemInfoSlot>()!)];
        // A locked row hides its go button and gives the reason, taken from the unlock condition
        // where there is one.
        Assert.Equal([("Road", false, "Still locked"), ("The Nesting Barn", true, ""), ("Friendly Theft", false, "Reach 2-6 first")], rows.Select(row => (row.textFeatureName.Text, row.objBtnGo.Active, row.textLock.Text)));
        // One row is open, so there is a single visible button to hit. It closes the popup as well
        // as opening the feature.
        Hand.Click("btn_go");
        Assert.Equal("dungeon_pet", opened);
        Hand.Wait(20);
        Assert.False(PopupControl.HasActivePopup);

        // For this item there is no place to list, and the whole section is hidden.
        ItemControl.TryOpenItemInfoPopup(ItemConstant.CURRENCY_ENERGY);
        Assert.False(Root.Find<PopupItemInfo>()!.objGet.Active);
    }

    private static RewardArgs Reward(string item, int count) => new(item, count, Rarity.Common);

    [Fact]
    public void Tooltips_stand_beside_their_thing_inside_the_screen()
    {
        // A replaced tooltip may linger in the list until it is cleaned up, so it is filtered out;
        // Single then also proves that two are not open together.
        SceneObject View() => Root.At("tooltip/container")!.Children.Single(view => view.Exists());
        (float Left, float Right, float Bottom, float Top) Edges()
        {
            Area box = View().Rect.LocalRect;
            Vector2 low = View().Rect.ToWorld(new(box.X, box.Y)), high = View().Rect.ToWorld(new(box.Right, box.Top));
            return (low.X, high.X, low.Y, high.Y);
        }

        TooltipControl.ShowText(["Locked tight.", "Tap to peek."], null, new Vector2(540, 300), Direction.Up);
        Hand.Wait(2);
        // The tooltip keeps 20 from its point: 300 + 20 = 320.
        Assert.Equal(320, Edges().Bottom, 0.5f);
        Assert.Equal(1, View().Get<CanvasGroup>()!.Alpha);
        TooltipControl.ShowText([new string('w', 200)], null, new Vector2(1070, 1900), Direction.Right);
        Hand.Wait(2);
        // The point lies too near the corner, so the tooltip is pushed back to 20 inside the 1080
        // by 1920 screen.
        Assert.Equal((1060, 1900), (MathF.Round(Edges().Right), MathF.Round(Edges().Top)));
        // The text is far too long for one line and stops growing at a width of 700.
        Assert.Equal(700, View().Get<TooltipViewText>()!.textContent!.Rect.Size.X, 0.5f);

        TooltipControl.ShowItemHub([Reward(Coin, 250), Reward("gone", 1), Reward(Gem, 6), Reward(ItemConstant.MAT_PET_FOOD, 2)], new Vector2(10, 10), Direction.Left);
        Hand.Wait(20);
        TooltipViewItemHub items = View().Get<TooltipViewItemHub>()!;
        // The unknown item "gone" is left out, and the columns follow the three that remain.
        Assert.Equal((3, 3), (items.gridLayoutGroup!.Columns, items.container!.Children.Count));
        Assert.Equal((20, 20), (MathF.Round(Edges().Left), MathF.Round(Edges().Bottom)));

        // Beside a thing, and not on it.
        SceneObject thing = Root.At("active")!.Box("thing", 440, 860, 200, 300);
        // Box measures y from the top, so in world terms the thing spans 440 to 640 across and 760
        // (1920 - 860 - 300) to 1060 upwards. The four functions give the free space on the side
        // in question.
        foreach ((Direction side, Func<float> gap) in new (Direction, Func<float>)[]
            { (Direction.Up, () => Edges().Bottom - 1060), (Direction.Down, () => 760 - Edges().Top), (Direction.Left, () => 440 - Edges().Right), (Direction.Right, () => Edges().Left - 640) })
        {
            TooltipControl.ShowText(["Hm."], thing, default, side);
            Hand.Wait(2);
            Assert.Equal(20, gap(), 0.5f);
        }
    }

    [Fact]
    public void The_touch_that_opens_a_tooltip_does_not_close_it_but_the_next_one_does()
    {
        // With game time stopped, the tooltip still has to open and close.
        Time.Scale = 0;
        TooltipControl.ShowText(["a"], null, new Vector2(540, 300), Direction.Up);
        // This click falls in the frame of opening and stands for the touch that caused the
        // tooltip. Five frames later the same click must close it.
        Hand.Click(new Vector2(100, 100));
        Assert.NotEmpty(Root.At("tooltip/container")!.Children);
        Hand.Wait(5);
        Hand.Click(new Vector2(100, 100));
        Hand.Wait();
        Assert.Empty(Root.At("tooltip/container")!.Children);
        // The mask goes with the tooltip; left active, it would stay over the page.
        Assert.False(Root.At("tooltip/mask")!.Active);
    }
}
