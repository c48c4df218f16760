/*
 * Runs the shop, the fund, the offers and the passes against a store that holds a paid purchase
 * open until the test calls Answer. The constructor puts the systems on one scene object, then
 * starts promo and shop. Between a purchase and its answer a test can touch again, let time pass
 * or refresh, which is where double payment or lost goods would show. Results are read from the
 * purse and from the static user records.
 */
using HammerHatch.Game.Tests.Pets;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Platform;
using HammerHatch.Shop;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Shop;

/// <summary>All that sells, with the shipped tables and a store that answers when the test says so.</summary>
public sealed class SellingTests : CompanionGame
{
    private readonly SlowStore store;
    private readonly ShopSystem shop;
    private readonly FundSystem fund;
    private readonly PromoSystem promo;
    private readonly PrivilegeSystem passes;

    public SellingTests()
    {
        StandBefore(9, 1);
        SceneObject systems = Scenes.Create("sellers");
        store = systems.Add<SlowStore>();
        systems.Add<GearSystem>();
        fund = systems.Add<FundSystem>();
        promo = systems.Add<PromoSystem>();
        shop = systems.Add<ShopSystem>();
        passes = systems.Add<PrivilegeSystem>();
        promo.Init();
        shop.Begin();
        // The fund is made to open by level, whatever condition the shipped table gives.
        AllFeature.Find("fund")!.unlockConditionType = FeatureUnlockConditionType.Level;
        TakeLog();
    }

    private static int Gems => ItemControl.GetItemNum(Gem);

    private static int Coins => ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);

    /// <summary>
    /// A product outside the shipped tables that gives a hundred coins. A limit of 0 sets no cap,
    /// while with 1 it is sold out after one purchase.
    /// </summary>
    private static ShopData Product(CostType cost, TimeResetType reset = TimeResetType.None, int limit = 0) => new()
    {
        Name = "made_up", costType = cost, costItemName = Gem, costItemNum = 5, timeResetType = reset, limit = limit, productID = "iap_shop_gem_1",
        listRewardData = [new ShopRewardData { itemData = AllItem.dictData![ItemConstant.CURRENCY_COIN], num = 100 }],
    };

    [Fact]
    public void Each_price_is_taken_once()
    {
        // The purse is set to seven gems whatever it held, so the first purchase leaves two and
        // the second, at five, is refused.
        ItemControl.GainItem(Gem, 7 - Gems);
        (CostType Cost, string Text, int Coins, int GemsLeft)[] cases =
        [
            (CostType.Item, "5", 100, 2),
            (CostType.Item, "5", 0, 2),
            (CostType.Free, "Free", 100, 2),
            (CostType.AD, "", 0, 2),
        ];
        foreach ((CostType cost, string text, int coins, int gemsLeft) in cases)
        {
            int before = Coins;
            shop.Purchase(Product(cost));
            Assert.Equal((text, coins, gemsLeft), (shop.GetPriceText(Product(cost)), Coins - before, Gems));
        }
    }

    /// <summary>The store thinks: a second touch buys nothing, and the button can show that it thinks.</summary>
    [Fact]
    public void One_product_is_bought_once_at_a_time()
    {
        ShopData pack = AllShop.Of(ShopType.Basic)["shop_gem_1"];
        int before = Gems;
        shop.Purchase(pack);
        // This comes while the first still waits: one answer must bring one pack and a count of 1.
        shop.Purchase(pack);
        Assert.True(shop.IsPurchasing(pack));
        store.Answer(true);
        Assert.Equal((before + pack.PrimaryReward!.num, 1, false), (Gems, shop.GetBuyCount(pack), shop.IsPurchasing(pack)));
        shop.Purchase(pack);
        store.Answer(false);
        Assert.Equal((before + pack.PrimaryReward.num, 1, false), (Gems, shop.GetBuyCount(pack), shop.IsPurchasing(pack)));
    }

    /// <summary>Whoever cannot hold the goods is not asked to pay; where that only shows afterwards, an item's price comes back.</summary>
    [Fact]
    public void Nothing_is_paid_for_what_cannot_be_held()
    {
        // The purse holds the largest int, so one more gem would overflow it. The shop has to see
        // that before it asks the store.
        ItemControl.GainItem(Gem, int.MaxValue - Gems);
        shop.Purchase(AllShop.Of(ShopType.Basic)["shop_gem_1"]);
        Assert.Equal(0, store.Asked);

        // Room is left for exactly the hundred coins of the product, so nothing stands against the
        // purchase when it begins.
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, int.MaxValue - ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN) - 100);
        // A coin comes in between.
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, args =>
        {
            // The count is int.MaxValue - 5 just after the price is taken. One coin then leaves
            // room for 99, and the hundred no longer fit. When the price comes back the count
            // differs, so no second coin is added.
            if (args.itemName == Gem && Gems == int.MaxValue - 5) ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 1);
        });
        shop.Purchase(Product(CostType.Item));
        Assert.Equal((int.MaxValue, int.MaxValue - 99, 0),
            (Gems, Coins, shop.GetBuyCount(Product(CostType.Item))));
    }

    /// <summary>
    /// 0.6 days later it is 22:24 on the same day, 0.7 days later 00:48 on the next. The first
    /// three pairs so lie on both sides of a midnight in UTC: Saturday's, Monday's and that of 1
    /// February.
    /// </summary>
    [Theory]
    // 2027-01-15 08:00, a Friday: to the next day, Monday, the first of the month.
    [InlineData(TimeResetType.Daily, 0.6, 0.7)]
    [InlineData(TimeResetType.Weekly, 2.6, 2.7)]
    [InlineData(TimeResetType.Monthly, 16.6, 16.7)]
    [InlineData(TimeResetType.None, 400, 0)]
    public void Purchases_are_forgotten_when_their_time_is_over(TimeResetType reset, double keptDays, double forgottenDays)
    {
        ShopData product = Product(CostType.Free, reset, limit: 1);
        shop.Purchase(product);
        Assert.True(shop.IsSoldOut(product));
        ShopDays.BringTo(ShopSystem.userdata, DayCalendar.GetUtcDayStart(Now + (long)(keptDays * 86400)));
        Assert.True(shop.IsSoldOut(product));
        // A product without a reset stays sold out even after 400 days; 0 marks that nothing is
        // left to check.
        if (forgottenDays == 0) return;
        Assert.True(ShopDays.BringTo(ShopSystem.userdata, DayCalendar.GetUtcDayStart(Now + (long)(forgottenDays * 86400))));
        Assert.False(shop.IsSoldOut(product));
    }

    [Fact]
    public void The_fund_counts_stages_that_are_won_and_pays_each_gift_once()
    {
        FundData road = AllFund.dictData![FundSystem.DefaultFundId];
        UserFundData record = new();
        (int Won, bool IsCleared, float Progress)[] cases = [(5, false, 0), (6, false, 0.2f), (9, false, 0.8f), (10, true, 1), (40, true, 1)];
        // The node asked for runs from 5 to 10 won stages: 6 gives (6 - 5) / 5 = 0.2, and 40 is
        // held at 1.
        foreach ((int won, bool isCleared, float progress) in cases)
        {
            Assert.True(FundRules.TryGetState(road, record, 1, won, out FundNodeStateSnapshot state));
            Assert.Equal((won, isCleared, progress), (won, state.isCleared, state.progress));
        }

        StandBefore(2, 1);
        string first = road.rewardNodes![0]!.nodeId, ahead = road.rewardNodes[2]!.nodeId;
        int before = Gems;
        Assert.True(FundSystem.CanClaimAnyReward(road.fundId));
        // A node further on and the unpaid track are refused first, and these refusals must leave
        // the free gift claimable.
        Assert.False(fund.TryClaimReward(road.fundId, ahead, FundRewardTrack.Free));
        Assert.False(fund.TryClaimReward(road.fundId, first, FundRewardTrack.Paid));
        Assert.True(fund.TryClaimReward(road.fundId, first, FundRewardTrack.Free));
        Assert.False(fund.TryClaimReward(road.fundId, first, FundRewardTrack.Free));
        Assert.Equal(before + 5, Gems);

        List<bool> answers = [];
        Assert.True(fund.PurchasePaidTrack(road.fundId, answers.Add));
        // The second request meets one still open and is told false before the store answers the
        // first, so false stands before true.
        Assert.False(fund.PurchasePaidTrack(road.fundId, answers.Add));
        store.Answer(true);
        Assert.Equal([false, true], answers);
        Assert.True(fund.TryClaimReward(road.fundId, first, FundRewardTrack.Paid));
        // Five of the 30 gems are the free gift; the other 25 came with the paid track and its
        // first gift.
        Assert.Equal(before + 30, Gems);
    }

    [Fact]
    public void Stages_of_the_fund_are_named_after_the_road()
    {
        foreach (FundRewardNodeData? node in AllFund.dictData![FundSystem.DefaultFundId].rewardNodes!)
        {
            string name = node!.nodeId;
            // Claims are saved by node id, so an id that came out differently here would no longer
            // match what players have claimed.
            node.RefreshNodeId(FundSystem.DefaultFundId);
            Assert.Equal(name, node.nodeId);
        }
        Assert.Equal("1-5  |  fund_main_001_05", AllFund.dictData[FundSystem.DefaultFundId].rewardNodes![0]!.InspectorLabel);
    }

    /// <summary>Things on offer keep to what chance could have brought.</summary>
    [Theory]
    [InlineData("", "attribute_crit_rate 6")]
    [InlineData("Uncommon 的装备最多配置1条词条。", "attribute_crit_rate 6", "attribute_dodge 4")]
    [InlineData("词条[1]的属性无效。", "attribute_none 6")]
    [InlineData("词条 attribute_crit_rate 的数值必须在", "attribute_crit_rate 90")]
    public void Affixes_on_offer_are_checked(string fault, params string[] affixes)
    {
        List<PromoAffixValue> values = [];
        // A name that the table lacks, such as attribute_none, becomes null and stands for a
        // missing attribute.
        foreach (string[] affix in affixes.Select(static text => text.Split(' ')))
            values.Add(new PromoAffixValue { attributeData = AllAttribute.dictByName!.GetValueOrDefault(affix[0]), percent = int.Parse(affix[1]) });
        Assert.StartsWith(fault, PromoAffixUtility.FindFault(values, AffixOwnerKind.Gear, Rarity.Uncommon) ?? "");
        bool isKnown = values[0].attributeData != null;
        PromoAttributeValue[] same =
            [.. values.Select(static value => new PromoAttributeValue { attributeData = value.attributeData, value = value.Value })];
        // This check asks less than FindFault: two affixes on one piece or a value of 90 percent
        // pass, and just the missing attribute is a fault.
        Assert.Equal((isKnown, isKnown ? "" : "词条[1]的属性或数值无效。"),
            (PromoAttributeUtility.TryValidate(same, gearOnly: true, requireRegistered: true, out string error), error));
    }

    [Fact]
    public void A_damaged_fund_record_keeps_what_is_sound()
    {
        // Null, empty and repeated ids go and the first order stays. The fund under a blank name
        // is dropped, and a missing list becomes an empty one.
        UserFundData damaged = new() { claimedFreeNodeIds = ["a", "", null, "b", "a"], claimedPaidNodeIds = null };
        FundSystem.SetUserData(new UserFund { dictFund = new() { [" "] = new(), ["fund_main"] = damaged } });
        Assert.Equal(["a", "b"], Assert.Single(FundSystem.userdata.dictFund!).Value!.claimedFreeNodeIds!);
        Assert.Empty(FundSystem.userdata.GetOrCreate("fund_main").claimedPaidNodeIds!);
    }

    [Fact]
    public void An_offer_lasts_its_hours_and_never_comes_back()
    {
        string[] Open() => [.. promo.GetActiveSeries().Select(static series => series.seriesId)];
        Assert.Equal(["promo_gear_001", "promo_mount_001", "promo_pet_001"], Open());
        UserPromoSeriesState gear = PromoSystem.userdata.Find("promo_gear_001")!;
        // The offers opened in the constructor, so the end lies 72 x 3600 = 259,200 seconds after
        // Now. The second before it still counts, the end itself does not.
        Assert.Equal((Now, Now + 72 * 3600), (gear.activatedAt, gear.endTimestamp));
        Assert.True(PromoRules.IsActive(AllPromo.dictData["promo_gear_001"], gear, gear.endTimestamp - 1));
        Assert.False(PromoRules.IsActive(AllPromo.dictData["promo_gear_001"], gear, gear.endTimestamp));

        // A mount that he has put together himself is of no use to him.
        Mounts.CommitPreparedMountRewards([new UserMountInstance { instanceId = "own", mountId = "mount_004", level = 1 }]);
        Assert.Equal(["promo_gear_001", "promo_pet_001"], Open());

        Pass(72 * 3600);
        Assert.Empty(Open());
        // The state taken earlier is the live record, so it shows the expiry. Asking once more
        // must not open the offer again.
        Assert.True(gear.isExpired);
        Assert.Empty(Open());
    }

    [Fact]
    public void A_bought_offer_opens_the_next_one()
    {
        List<PromoPurchaseResult?> answers = [];
        promo.PurchaseCurrentReward("promo_gear_001", answers.Add);
        // This second request is answered with null at once, while the first has no answer yet, so
        // the list holds a single null.
        promo.PurchaseCurrentReward("promo_gear_001", answers.Add);
        Assert.Equal([null], answers);
        // Its time is over before the store answers: what is paid is handed over.
        Pass(72 * 3600);
        promo.RefreshForLobby();
        store.Answer(true);
        // Single also shows that the piece came once, although two requests were made.
        UserGearArgs piece = Assert.Single(GearSystem.userdata.storage.Entries.Values, static piece => piece!.rarity == Rarity.Uncommon)!;
        Assert.Equal(("battle_gear_weapon_b_0001", 100), (piece.gearName, (int)piece.qualityPercent));
        Assert.True(PromoSystem.userdata.Find("promo_gear_001")!.isCompleted);
        Assert.True(PromoSystem.TryGetActive("promo_gear_002", out _, out _));
    }

    [Fact]
    public void A_damaged_record_of_offers_keeps_the_later_of_two()
    {
        var record = new UserPromo
        {
            dataVersion = 1,
            seriesStates =
            [
                new() { seriesId = "a", activatedAt = 1 },
                null,
                new() { seriesId = " " },
                new() { seriesId = "a", activatedAt = -5 },
                new() { seriesId = "b", activatedAt = 9, endTimestamp = 4 },
            ],
        };
        // Of the two records named a the one from 1 loses to the one from -5, which is raised to
        // 0. An end before its start is raised to the start, so for b 4 becomes 9. Null and blank
        // entries go.
        record.EnsureValid();
        Assert.Equal([("a", 0, 0), ("b", 9, 9)], record.seriesStates.Select(static one => (one!.seriesId, one.activatedAt, one.endTimestamp)));
        Assert.Equal(3, record.dataVersion);
    }

    [Fact]
    public void A_pass_is_paid_once_and_its_gifts_come_back_with_the_next_purchase()
    {
        PrivilegeData pass = AllPrivilege.dictData["privilege_normal"];
        int before = Gems;
        // A claim without a pass must pay nothing, or the sum after the purchase would be above
        // 300.
        passes.OnClaim(pass);
        passes.OnPurchase(pass);
        store.Answer(true);
        Assert.Equal(before + 300, Gems);
        passes.OnPurchase(pass);
        Assert.Equal(1, store.Asked);
        Assert.True(PrivilegeSystem.CheckIsOwnPrivilege(PrivilegeType.InterstitalAdFree));
        // Of two claims in a row one pays: 300 + 100 = 400.
        passes.OnClaim(pass);
        passes.OnClaim(pass);
        Assert.Equal(before + 400, Gems);

        // After 31 days the pass is over and the claim pays nothing. A new purchase and claim
        // bring 300 + 100 again, which makes 800.
        Pass(31 * 86400);
        passes.OnClaim(pass);
        passes.Init();
        Assert.False(PrivilegeSystem.CheckIsOwnPrivilege(PrivilegeType.InterstitalAdFree));
        passes.OnPurchase(pass);
        store.Answer(true);
        passes.OnClaim(pass);
        Assert.Equal(before + 800, Gems);
    }

    /// <summary>
    /// The base class keeps the callbacks handed to TryBeginPurchase, so Answer needs no arguments
    /// to end the purchase that is open.
    /// </summary>
    private sealed class SlowStore : IAPControl
    {
        /// <summary>
        /// Counts the requests that TryBeginPurchase took on, not those it turned away.
        /// </summary>
        public int Asked { get; private set; }

        public void Answer(bool agrees)
        {
            if (agrees) OnPurchaseConsumableSucceed();
            else OnPurchaseConsumableFailed();
        }

        public override void OnPurchaseConsumable(string sku, string productID, Action? success, Action? failure)
        {
            // A request turned away has to hear of its failure here, since a later Answer belongs
            // to the purchase already open.
            if (TryBeginPurchase(sku, productID, success, failure)) Asked++;
            else failure?.Invoke();
        }

        public override string GetLocalPriceString(string? productID) => "$";
    }
}
