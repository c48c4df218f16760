/*
 * Plays a customer's visits to the shop, each in a freshly started game on one shared folder, so
 * that everything he keeps between visits must come back from the saves. Run makes two plays from
 * the same seed in different product modes and wants the same final state from both, then hands
 * the first instance to ShopTrouble, which reports its findings through Expect. Within a visit the
 * offers are checked first, then the purchase counts, then things are bought and fund gifts
 * claimed. A second bookkeeping, kept here by product and day, says what the game should have
 * counted. Faults from both plays and errors in the log decide the exit code.
 */
using System.Globalization;
using HammerHatch.Campaign;
using HammerHatch.Platform;
using HammerHatch.Shop;

namespace HammerHatch.Workbench.Sim.Shop;

/// <summary>
/// Somebody who looks into the shop three times a day and buys wherever he can, from a store that agrees or not. Once by UTC days and once
/// by the device's, which must make no difference; then what may go wrong.
/// </summary>
internal sealed class ShopSim(int seed)
{
    /// <summary>
    /// A start on a Thursday puts the first change of week at day index 4. February begins at index
    /// 31 and March at 59, so the default 60 days cross two ends of months.
    /// </summary>
    public const long FirstDay = 1_767_225_600; // 2026-01-01 00:00 UTC, a Thursday
    public const int Day = 86400;
    /// <summary>
    /// Hours 0 and 23 lie at the two edges of the UTC day, where a date reckoned with another
    /// offset is most easily a different one.
    /// </summary>
    private static readonly int[] VisitHours = [0, 13, 23];

    /// <summary>Ways to pay and to forget that the shipped products do not use.</summary>
    private static readonly (string Name, CostType Cost, TimeResetType Reset, int Limit)[] Extra =
    [
        ("sim_weekly", CostType.Free, TimeResetType.Weekly, 2),
        ("sim_monthly", CostType.Item, TimeResetType.Monthly, 3),
        ("sim_once", CostType.Free, TimeResetType.None, 1),
    ];

    /// <summary>
    /// Serves the store's answers and the choice of offer. Two instances with the same seed draw
    /// the same numbers only as long as both games ask in the same order, so an extra draw in one
    /// mode shifts all that follow.
    /// </summary>
    private readonly Random random = new(seed);

    /// <summary>What the counts should be, by product, with the day of the last purchase.</summary>
    private readonly Dictionary<string, (int Count, DateTime Day)> expected = new(StringComparer.Ordinal);

    /// <summary>
    /// Raised by Expect alone, also for what ShopTrouble finds, so Run adds it up only after the
    /// trouble is over.
    /// </summary>
    public int Faults { get; private set; }

    public static int Run(string[] args)
    {
        using var log = new LogFaults();
        int days = Arguments.Number(args, "--days", 60), seed = Arguments.Number(args, "--seed", 7);
        var utc = new ShopSim(seed);
        string first = utc.Play(days, ProductMode.Sandbox, isShown: true);
        var local = new ShopSim(seed);
        string second = local.Play(days, ProductMode.DevOffline, isShown: false);
        utc.Expect("the days of the device change nothing", first, second);
        var trouble = new ShopTrouble(utc, log, seed);
        trouble.Run();
        int faults = utc.Faults + local.Faults;
        Console.WriteLine($"{faults} faults, {log.Count} errors in the log");
        return faults + log.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Reads the item table, which must be loaded by then; callers therefore hand over the method
    /// and not its result. Each call makes new rows. The price of 5 gems stands in the free rows
    /// too, but Buy takes it off only where the cost type is Item.
    /// </summary>
    public static List<ShopData> ExtraProducts() => [.. Extra.Select(static row => new ShopData
    {
        Name = row.Name, costType = row.Cost, timeResetType = row.Reset, limit = row.Limit, costItemName = ItemConstant.CURRENCY_GEM, costItemNum = 5,
        listRewardData = [new ShopRewardData { itemData = AllItem.dictData![ItemConstant.CURRENCY_COIN], num = 111 }],
    })];

    /// <summary>
    /// Compares by the default equality of T, which for arrays and dictionaries means the same
    /// object. Callers therefore pass numbers, tuples or joined text.
    /// </summary>
    public void Expect<T>(string what, T wanted, T found)
    {
        if (EqualityComparer<T>.Default.Equals(wanted, found)) return;
        Faults++;
        Console.WriteLine($"  {what}: {found} instead of {wanted}");
    }

    /// <summary>Answers the state at the end.</summary>
    private string Play(int days, ProductMode mode, bool isShown)
    {
        // The folder outlives the single games and is the only thing handed from one visit to the
        // next on disk; the finally block removes it even when a visit throws.
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        string end = "";
        try
        {
            for (int day = 0; day < days; day++)
            {
                // Emptied for each new day, so that offers are compared only between visits of one
                // day.
                string[] offers = [];
                int bought = 0;
                string counts = "";
                foreach (int hour in VisitHours)
                {
                    // One level further with each visit, then faster, so that all stages of fund and offers come by.
                    int levels = day * (3 + day / 4) + 8;
                    // The seed differs for each visit but not between the two plays: with seed 7,
                    // day 0 at 23 hours gives 30 and day 1 at 0 hours gives 31.
                    GameRandom.Seed(seed + day * 24 + hour);
                    // Disposed at the end of each visit, before the next game opens the same
                    // folder. The cast keeps the product of day and seconds out of int, which
                    // would overflow from day 24856 on.
                    using var game = new ShopGame(folder, FirstDay + (long)day * Day + hour * 3600, ExtraProducts);
                    GameConfig.main!.productMode = mode;
                    // Depends on the day only, so the three visits of a day see the same progress:
                    // 8 levels on day 0, 24 on day 4, 1011 on day 59.
                    CampaignSystem.userdata.completedLevelCount = levels;
                    // The store agrees three times in four, so refusals are tested along with
                    // sales.
                    game.Store.Agrees = () => random.Next(4) > 0;
                    string[] now = [.. game.Shop.GetDailyOffers().Select(static offer => offer.shopName)];
                    CheckOffers(game.Shop, offers, now);
                    offers = now;
                    // Passes the start of the day and not the hour of the visit, because the
                    // expected counts compare whole days.
                    bought += Visit(game, FirstDay + (long)day * Day);
                    game.Core.Play(60);
                    (end, counts) = (ShopGame.State(), Counts());
                }
                if (!isShown) continue;
                string names = string.Join(" ", offers.Select(static name => $"{name["shop_daily_".Length..],-10}"));
                int gifts = FundSystem.userdata.GetOrCreate(FundSystem.DefaultFundId).claimedFreeNodeIds!.Count;
                Console.WriteLine($"day {day + 1,3}  {names} bought {bought,2}  fund {gifts,2}  {counts}");
            }
        }
        finally { Directory.Delete(folder, recursive: true); }
        return end;
    }

    private void CheckOffers(ShopSystem shop, string[] before, string[] now)
    {
        Expect("offers", DailyOffers.Count, now.Length);
        ShopData[] rows = [.. shop.GetDailyOffers()];
        Expect("kinds", rows.Length, rows.Select(static row => row.dailyCategory).Distinct().Count());
        Expect("prices", rows.Length, rows.Select(static row => AllIap.dictData![row.productID].sku!.priceUSD).Distinct().Count());
        // The array is empty at the first visit of a day, when there is nothing to compare with.
        // Later visits must find the same offers in the same order.
        if (before.Length > 0) Expect("offers after a restart", string.Join(' ', before), string.Join(' ', now));
    }

    private int Visit(ShopGame game, long today)
    {
        DateTime day = TimeManager.ToUtcDateTime(today);
        int bought = 0;
        IReadOnlyList<ShopData> offers = game.Shop.GetDailyOffers();
        // Gives null when no parcel is both unlocked and still for sale; the loop that buys passes
        // over it.
        ShopData? parcel = ChapterBundles.List().Find(row => ChapterBundles.IsUnlocked(row) && !game.Shop.IsSoldOut(row));
        IReadOnlyDictionary<string, ShopData> basic = AllShop.Of(ShopType.Basic);
        ShopData?[] wanted = [offers[random.Next(offers.Count)], basic["shop_gem_1"], parcel, .. Extra.Select(extra => basic[extra.Name])];
        // Runs before anything is bought and covers products never bought as well, so a count that
        // was not reset, or one raised for the wrong product, shows here.
        foreach (ShopData row in AllShop.dictData.Values.SelectMany(static rows => rows.Values)) CheckCount(game.Shop, row, day);
        foreach (ShopData? row in wanted)
            if (row != null && Buy(game, row, day)) bought++;
        Collect(game);
        // A null result means no purchase. The callback adds to the local count, so only answers
        // that come before the return are in the printed number.
        foreach (PromoData offer in game.Promo.GetActiveSeries())
            game.Promo.PurchaseCurrentReward(offer.seriesId, result => bought += result == null ? 0 : 1);
        return bought;
    }

    /// <summary>What was bought is the sum of its row, to the last coin.</summary>
    private bool Buy(ShopGame game, ShopData row, DateTime day)
    {
        Dictionary<string, long> before = ShopGame.Count();
        int paid = game.Store.Paid, count = game.Shop.GetBuyCount(row);
        // Must be asked before the purchase, since a successful one may itself use up the limit.
        bool wasSoldOut = game.Shop.IsSoldOut(row);
        game.Shop.Purchase(row);
        // Success is read from the count, which must rise by exactly one; the purchase call itself
        // is not asked.
        bool isBought = game.Shop.GetBuyCount(row) == count + 1;
        if (isBought)
        {
            // Adds up, so that a row giving the same item twice is counted twice.
            foreach (RewardArgs reward in row.BuildRewards()) before[reward.itemName] = before.GetValueOrDefault(reward.itemName) + reward.num;
            if (row.costType == CostType.Item) before[row.costItemName] -= row.costItemNum;
            // ExpectedCount needs the old entry and its day, so it is read before the entry is
            // replaced. A weekly product bought on Thursday and Friday stands at 2; bought again
            // on Monday, it starts over at 1.
            expected[row.shopName] = (ExpectedCount(row, day) + 1, day);
        }
        if (row.costType == CostType.IAP) Expect("paid for " + row.shopName, isBought, game.Store.Paid == paid + 1);
        if (wasSoldOut) Expect("sold though sold out: " + row.shopName, false, isBought);
        // Also checked when nothing was bought: the goods must then be exactly what they were.
        Expect("goods of " + row.shopName, Text(before), Text(ShopGame.Count()));
        return isBought;
    }

    private void Collect(ShopGame game)
    {
        FundData fund = AllFund.dictData![FundSystem.DefaultFundId];
        // Tried again at each visit until the store agrees once.
        if (!FundSystem.IsPaidTrackPurchased(fund.fundId))
        {
            int paid = game.Store.Paid;
            game.Fund.PurchasePaidTrack(fund.fundId, joined => Expect("joined", joined, game.Store.Paid == paid + 1));
        }
        // Goes through nodes not yet reached and gifts already taken too, because a claim that is
        // not due must be refused and must change nothing.
        foreach (FundRewardNodeData? node in fund.rewardNodes!)
            foreach (FundRewardTrack track in Enum.GetValues<FundRewardTrack>())
            {
                Dictionary<string, long> before = ShopGame.Count();
                // Counts ten levels to a chapter: a node at chapter 3, level 5 needs 2 * 10 + 5 =
                // 25 completed levels. This must be settled before the claim, which changes what
                // isDue reads.
                bool isWon = (node!.requiredChapterId - 1) * 10 + node.requiredLevelId <= CampaignSystem.GetCompletedLevelCount();
                bool isDue = isWon && !FundSystem.IsNodeClaimed(fund.fundId, node.nodeId, track)
                    && (track == FundRewardTrack.Free || FundSystem.IsPaidTrackPurchased(fund.fundId));
                Expect("gift of " + node.nodeId, isDue, game.Fund.TryClaimReward(fund.fundId, node.nodeId, track));
                foreach (ItemDataSlot? slot in isDue ? node.RewardsOf(track)! : [])
                    before[slot!.itemData!.itemName] = before.GetValueOrDefault(slot.itemData.itemName) + slot.num;
                Expect("goods of " + node.nodeId, Text(before), Text(ShopGame.Count()));
            }
    }

    private void CheckCount(ShopSystem shop, ShopData row, DateTime day)
    {
        string date = day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        Expect("count of " + row.shopName + " on " + date, ExpectedCount(row, day), shop.GetBuyCount(row));
    }

    /// <summary>
    /// Works out the count from the last purchase alone: it holds while today lies in the same day,
    /// week or month, and is 0 afterwards or without a purchase. Other reset types keep it for
    /// good.
    /// </summary>
    private int ExpectedCount(ShopData row, DateTime day)
    {
        if (!expected.TryGetValue(row.shopName, out var last)) return 0;
        bool isKept = row.timeResetType switch
        {
            TimeResetType.Daily => last.Day == day,
            TimeResetType.Weekly => WeekOf(last.Day) == WeekOf(day),
            TimeResetType.Monthly => (last.Day.Year, last.Day.Month) == (day.Year, day.Month),
            _ => true,
        };
        return isKept ? last.Count : 0;
    }

    /// <summary>
    /// Pairs the week with its ISO year and not the calendar year, so a week across New Year stays
    /// whole: 2026-12-31 and 2027-01-01 both fall in week 53 of 2026.
    /// </summary>
    private static (int Year, int Week) WeekOf(DateTime day) => (ISOWeek.GetYear(day), ISOWeek.GetWeekOfYear(day));

    private static string Counts() =>
        string.Join("  ", new[] { ItemConstant.CURRENCY_GEM, ItemConstant.CURRENCY_COIN }
            .Select(static item => $"{item["item_currency_".Length..]} {ItemControl.CountOwned(item)}"));

    /// <summary>
    /// Leaves out zeros and sorts by key, so that an item held zero times equals one that is
    /// missing, and the order of insertion does not matter.
    /// </summary>
    private static string Text(Dictionary<string, long> counts) =>
        string.Join(' ', counts
            .Where(static entry => entry.Value != 0)
            .OrderBy(static entry => entry.Key, StringComparer.Ordinal)
            .Select(static entry => $"{entry.Key}:{entry.Value}"));
}
