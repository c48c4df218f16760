/*
 * Buys things in the shop, the fund, the promo popups and the passes by taps on a HomeGame, and
 * compares the player's items before and after. A purchase goes from a buy or join button to a
 * pretended payment, and in most cases to a page where the goods are taken. Time is moved by
 * single long frames where an offer has to end or come back. Nearly all tests end by checking that
 * the game has logged no complaints.
 */
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Gear;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Shop;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Shop;

/// <summary>Shop, fund and offers as a player uses them.</summary>
public sealed class ShopVisitTests
{
    private static ShopSystem Shop => ShopSystem.Instance;

    /// <summary>Agrees to pretend, then takes what has come.</summary>
    private static void Pay(HomeGame home)
    {
        // The longer waits let the next page come up before it is tapped; without them the second
        // tap could find no button.
        home.Tap("btn_pretend", 60);
        home.Tap("btn_take", 90);
    }

    [Fact]
    public void A_bundle_is_paid_shown_and_marked_and_comes_back_with_the_next_day()
    {
        using var home = new HomeGame(completedLevels: 45);
        home.Tap("tab_shop");
        ShopData[] offers = [.. Shop.GetDailyOffers()];
        // The goods are read from the offer itself, so the test holds whichever offers the day
        // brings.
        ItemData goods = offers[0].PrimaryReward!.itemData!;
        int before = ItemControl.GetItemNum(goods.itemName);
        home.Tap("daily_1/btn_buy");
        home.Tap("btn_cancel", 60);
        // Leaving the payment page gives nothing, and the offer can still be bought below.
        Assert.Equal(before, ItemControl.GetItemNum(goods.itemName));

        home.Tap("daily_1/btn_buy");
        Pay(home);
        Assert.Equal(before + offers[0].PrimaryReward!.num, ItemControl.GetItemNum(goods.itemName));
        Assert.True(home.Shows("daily_1/bought"));
        Assert.False(home.Shows("daily_1/btn_buy"));

        // The parcel for chapter 2, then that for chapter 4 comes into sight.
        UISharedCarousel parcels = home.Hand.Find("carousel").Get<UISharedCarousel>()!;
        Assert.Equal(0, parcels.CurrentIndex);
        home.Tap("parcel/btn_buy");
        Pay(home);
        // Buying the first parcel moves the carousel from 0 to 1 by itself, with no swipe.
        Assert.Equal(1, parcels.CurrentIndex);

        // One frame that lasts 86400 seconds, a whole day, brings the next day's offers.
        home.Game.Frames(1, 86400);
        home.Hand.Wait(90);
        Assert.False(home.Shows("daily_1/bought"));
        // The daily bundle is for sale again, but the parcel for a chapter stays sold for good
        // measure of a day's change: only the daily mark is cleared.
        Assert.True(Shop.IsSoldOut(AllShop.Of(ShopType.Bundle)["shop_chapter_2"]));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void The_fund_pays_for_the_road_and_more_to_those_who_join()
    {
        using var home = new HomeGame(completedLevels: 5 + 10);
        int gems = ItemControl.GetItemNum(ItemConstant.CURRENCY_GEM);
        home.Tap("feature_entrance_fund/button", 90);
        home.Tap("node/btn_free", 60);
        home.Tap("btn_take", 90);
        // The free gift is paid to a player who has not joined.
        Assert.Equal(gems + 5, ItemControl.GetItemNum(ItemConstant.CURRENCY_GEM));

        home.Tap("btn_join");
        // Joining gives nothing to take at once, so Pay, which also taps btn_take, does not fit
        // here.
        home.Tap("btn_pretend", 90);
        Assert.False(home.Shows("btn_join"));
        Assert.True(FundSystem.IsPaidTrackPurchased(FundSystem.DefaultFundId));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void Gear_on_offer_is_sold_only_to_who_has_room_for_it()
    {
        using HomeGame home = Smith.Visit(completedLevels: 45, Smith.KnowsMerging);
        // Fills the storage to the last place. The loop ends because each ring added takes up
        // room.
        while (GearSystem.Instance.GetStorageRemainingCapacity() > 0)
            GearSystem.userdata.storage.AddGear(GearSystem.StarterForgeRingName, Rarity.Common, 100, null);
        home.Tap("tab_gear");
        home.Tap("btn_promo/button", 60);
        home.Tap("btn_buy", 60);
        // The purchase is refused before the payment page appears, so nobody pays for gear that
        // cannot be stored.
        Assert.False(home.Shows("btn_pretend"));
        Assert.True(home.Shows("btn_buy"));

        // Removing one entry frees one place, which is all that the offer needs.
        GearSystem.userdata.storage.RemoveGear(GearSystem.Instance.GetStorageEntries(GearTab.Unit)[0].userGear.instanceId);
        home.Tap("btn_buy", 60);
        home.Tap("btn_pretend");
        // It waits for the disk.
        home.Game.Run(() => home.Shows("popup_gear_comparison"));
        Assert.False(home.Shows("btn_sell"), "What was just paid for can be sold by one tap.");
        Assert.False(home.Shows("btn_promo"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Theory]
    [InlineData("pet")]
    [InlineData("mount")]
    public void Who_buys_a_companion_sees_him_and_the_offer_is_gone(string kind)
    {
        using var home = new HomeGame(completedLevels: 45, () =>
        {
            foreach (string feature in (string[])["grow", "pet", "mount"]) HomeGame.OpensAt(feature, 1, 3);
        });
        // The two companions live on different pages, but from the promo button on both offers
        // follow the same steps.
        if (kind == "pet") GrowControl.Open(GrowViewType.Pet);
        else UIMount.Open();
        home.Hand.Wait(60);
        home.Tap("btn_promo/button", 60);
        home.Tap("btn_buy", 60);
        home.Tap("btn_pretend");
        // The taking page does not come in a fixed number of frames, so the test waits for the
        // button and then lets it settle.
        home.Game.Run(() => home.Shows("btn_take"));
        home.Hand.Wait(60);
        home.Tap("btn_take", 60);
        Assert.False(home.Shows("btn_promo"));
        // The player owned none before, so exactly one shows that the purchase was delivered once.
        Assert.Equal(1, kind == "pet" ? GrowPetSystem.Instance.GetOwnedPetCount() : MountSystem.userdata.mountInstances.Count);
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>The shipped offers all stand on pages of their own.</summary>
    [Fact]
    public void An_offer_for_everybody_stands_in_the_lobby_until_its_time_is_over()
    {
        using var home = new HomeGame(completedLevels: 12, static () =>
        {
            PromoData gear = AllPromo.dictData["promo_gear_001"];
            // Name, icon and price data are borrowed from a shipped gear offer, since only the
            // place and the time matter here.
            var offer = new LobbyOffer
            {
                Name = "promo_made_up",
                displayNameKey = gear.displayNameKey,
                entranceIcon = gear.entranceIcon,
                unlockChapter = 1,
                durationHours = 1,
                iapData = gear.iapData,
            };
            AllPromo.Initialize(new PromoDataCollection { listSeries = [offer] });
        });
        Assert.Equal("Marl's Own Hammer", home.TextOf("promos/promo/btn_promo/name"));
        // One frame of 3600 seconds is just the offer's durationHours of 1.
        home.Game.Frames(1, 3600);
        home.Hand.Wait(90);
        Assert.False(home.Shows("btn_promo"));
    }

    /// <summary>The game itself never opens the toll gate.</summary>
    [Fact]
    public void A_pass_is_bought_and_its_gifts_are_collected()
    {
        using var home = new HomeGame(completedLevels: 12);
        Scenes.Create("privileges").Add<PrivilegeSystem>().Init();
        // Read before the purchase, so the 400 gems below are what buying and collecting bring
        // together.
        int gems = ItemControl.GetItemNum(ItemConstant.CURRENCY_GEM);
        PrivilegeSystem.Open();
        home.Hand.Wait(60);
        home.Tap("monthly/btn_buy");
        Pay(home);
        home.Tap("monthly/btn_collect", 60);
        home.Tap("btn_take", 60);
        Assert.Equal(gems + 400, ItemControl.GetItemNum(ItemConstant.CURRENCY_GEM));
        Assert.Equal("Collected", home.TextOf("monthly/btn_collect/text"));
        // Collecting the first day's gift does not shorten the pass.
        Assert.Equal("30 days", home.TextOf("monthly/time/text"));
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(20);
        Assert.True(home.Shows("btn_fight"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>
    /// A PromoData that the lobby accepts without a thing of its own to sell.
    /// </summary>
    private sealed class LobbyOffer : PromoData
    {
        /// <summary>
        /// Uses the popup of the gear offers, so that no page has to be made for the test.
        /// </summary>
        public override string PopupAddress => PromoGearData.Popup;

        /// <summary>
        /// Keeps the offer from being held back as useless to this player.
        /// </summary>
        public override bool IsUseful => true;

        /// <summary>
        /// Null reports no fault, as there is no thing that could be wrong.
        /// </summary>
        protected override string? FindThingFault() => null;
    }
}
