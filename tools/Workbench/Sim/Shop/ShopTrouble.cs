/*
 * Puts the shop into awkward states and checks through ShopSim.Expect that goods, money and counts
 * come out whole. The first three plays each get a new folder and a game with 80 completed levels.
 * The clock play reopens one folder on different dates. The last play copies the save folder in
 * the middle of a sale and starts a second game from the copy. Faults are gathered in the ShopSim
 * handed in, so its caller must read them after Run.
 */
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Shop;

namespace HammerHatch.Workbench.Sim.Shop;

/// <summary>Whatever may go wrong in a shop costs the player nothing.</summary>
internal sealed class ShopTrouble(ShopSim sim, LogFaults log, int seed)
{
    /// <summary>
    /// The upper bound of Random.Next is exclusive, so moments run from 0 to 13. Twenty ends over
    /// four sellers give each seller five.
    /// </summary>
    private const int Ends = 20, MostMoments = 14;

    public void Run()
    {
        With("a full bag", FullBag);
        With("a balance near the largest number", FullPurse);
        With("two kinds of bundles", TwoKinds);
        ClockAheadAndBack();
        EndProgram();
    }

    /// <summary>
    /// The game is disposed when the inner function returns, before InFolder deletes the folder
    /// under it.
    /// </summary>
    private static void With(string what, Action<ShopGame> play)
    {
        Console.WriteLine(what);
        InFolder(folder =>
        {
            using var game = new ShopGame(folder, ShopSim.FirstDay, ShopSim.ExtraProducts);
            CampaignSystem.userdata.completedLevelCount = 80;
            play(game);
        });
    }

    private void FullBag(ShopGame game)
    {
        // Ends only because each added ring takes up room; what is added here must count against
        // the capacity.
        while (game.Gear.GetStorageRemainingCapacity() > 0)
            GearSystem.userdata.storage.AddGear(GearSystem.StarterForgeRingName, Rarity.Common, 100, null);
        PromoData offer = game.Promo.GetActiveSeries().Find(static series => series is PromoGearData)!;
        Buy(game, offer, isSold: false);
        // Frees exactly one place, so the same offer that was just refused must now go through.
        GearSystem.userdata.storage.RemoveGear(game.Gear.GetStorageEntries(GearTab.Unit)[0].userGear.instanceId);
        Buy(game, offer, isSold: true);
    }

    /// <summary>
    /// Null answers count 1 and the others 10, so one sum tells number and kind: 10 is a single
    /// sale, 1 a single refusal, 11 both, 20 two sales, 0 silence. Price and gear are compared as
    /// differences from before the purchase.
    /// </summary>
    private void Buy(ShopGame game, PromoData offer, bool isSold)
    {
        int answers = 0, paid = game.Store.Paid, gear = game.Gear.GetStorageCount();
        game.Promo.PurchaseCurrentReward(offer.seriesId, result => answers += result == null ? 1 : 10);
        // The answer waits for the save.
        game.Core.Complete(game.Core.Saver.WaitForActiveSaveAsync());
        // Steps of no length let waiting answers arrive without moving the game's time.
        for (int i = 0; i < 5; i++) game.Core.Runtime.Step(0, draw: false);
        sim.Expect("answer, price, gear", isSold ? (10, 1, 1) : (1, 0, 0), (answers, game.Store.Paid - paid, game.Gear.GetStorageCount() - gear));
    }

    private void FullPurse(ShopGame game)
    {
        // Leaves room for 5 more, at 2147483642. The 111 coins of the extra products would go past
        // the largest int, so the purchase must be refused before anything is taken, the 5 gems of
        // sim_monthly included.
        ItemControl.GainItem(ItemConstant.CURRENCY_GEM, int.MaxValue - ItemControl.GetItemNum(ItemConstant.CURRENCY_GEM) - 5);
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, int.MaxValue - ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN) - 5);
        string before = ShopGame.State();
        foreach (string product in new[] { "shop_gem_1", "sim_monthly", "sim_once" }) game.Shop.Purchase(AllShop.Of(ShopType.Basic)[product]);
        sim.Expect("nothing is sold", (before, 0), (ShopGame.State(), game.Store.Paid));
    }

    private void TwoKinds(ShopGame game)
    {
        ShopData[] rows = [.. AllShop.Of(ShopType.DailyBundle).Values];
        // Bought while the table is still whole, so that the change of day has a purchase behind
        // it when the kept counts are looked at.
        game.Shop.Purchase(game.Shop.GetDailyOffers()[0]);
        ShopData[] two = Array.FindAll(rows, static row => row.dailyCategory is ShopDailyCategory.Coin or ShopDailyCategory.Pet);
        AllShop.Initialize(new ShopDataCollection { listShopData = [.. two] });
        // True only for the step that turns the day and the check after it. Left on, it would also
        // hold for the plays that follow with the same log.
        log.AreMeant = true;
        game.Core.Runtime.Step(ShopSim.Day, draw: false);
        // Two kinds do not fill a day's offers, so none at all are wanted, not two, and no kept
        // counts either.
        sim.Expect("offers and kept counts", (0, 0), (game.Shop.GetDailyOffers().Count, ShopSystem.userdata.dictShopSlot!.Count));
        log.AreMeant = false;
    }

    /// <summary>A clock that was a year ahead for one visit leaves everything as it was, and the next day begins in time.</summary>
    private void ClockAheadAndBack()
    {
        Console.WriteLine("a clock that was a year ahead");
        InFolder(folder =>
        {
            Dictionary<string, long> before = [];
            // The first visit must be one that buys: it fills the goods which the visits without a
            // purchase compare with.
            foreach ((long day, bool buys) in new[] { (0L, true), (365, false), (0, false), (1, true) })
            {
                GameRandom.Seed(seed);
                using var game = new ShopGame(folder, ShopSim.FirstDay + day * ShopSim.Day + 3600);
                sim.Expect("offers", DailyOffers.Count, game.Shop.GetDailyOffers().Count);
                // Had the shop kept the day from the visit a year ahead, day 1 would count as past
                // and bring no new offers.
                if (day == 1) sim.Expect("the day of the shop", ShopSim.FirstDay + ShopSim.Day, ShopSystem.userdata.dailyOfferUtcDay);
                if (!buys) sim.Expect("gems", before[ItemConstant.CURRENCY_GEM], ShopGame.Count()[ItemConstant.CURRENCY_GEM]);
                ShopData offer = game.Shop.GetDailyOffers()[0];
                // Asked only on buying days. Day 1 is the telling one, since an offer was already
                // bought on day 0.
                sim.Expect("can be bought", true, !buys || !game.Shop.IsSoldOut(offer));
                if (buys) game.Shop.Purchase(offer);
                before = ShopGame.Count();
                game.Core.Play(2);
            }
        });
    }

    /// <summary>
    /// Ends the program at a moment between the store's answer and the save, or a little later: the next start finds everything as before
    /// the purchase or as after it, and nothing between.
    /// </summary>
    private void EndProgram()
    {
        var random = new Random(seed);
        int old = 0;
        for (int i = 0; i < Ends; i++)
        {
            int moment = random.Next(MostMoments), seller = i % 4;
            // The outer folder belongs to the running game, the inner one takes the copy. Both are
            // removed after each end.
            InFolder(folder => InFolder(found =>
            {
                string before, after;
                using (var game = new ShopGame(folder, ShopSim.FirstDay))
                {
                    CampaignSystem.userdata.completedLevelCount = 80;
                    game.Promo.RefreshAvailability(persistChanges: true);
                    // Brings the state before the sale to disk, so that even a copy made at moment
                    // 0 holds a complete save to return to.
                    game.Core.Complete(game.Core.Saver.SaveNowAsync("sim"));
                    before = ShopGame.State();
                    int passed = 0;
                    // Copies once, when the running number equals the chosen moment: with moment 3
                    // the fourth pass makes the copy. The listeners are added after the first
                    // save, so preparing the game uses up no moments.
                    void Pass()
                    {
                        if (passed++ == moment) Copy(folder, found);
                    }
                    EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, _ => Pass());
                    EventManager.StartListening<ShopRefreshArgs>(EventNameShop.EVENT_SHOP_REFRESH_UI, _ => Pass());
                    EventManager.StartListening<FundChangedArgs>(EventNameFund.EVENT_FUND_CHANGED, _ => Pass());
                    ActionControl.ActionTriggered += _ => Pass();
                    Sell(game, seller);
                    // Taken straight after the sale and before any further step, so the sale must
                    // have its full effect in memory by then.
                    after = ShopGame.State();
                    // A sale may raise fewer events than the chosen moment needs. Each step then
                    // counts as a moment too, so the copy is made in any case, and yielding gives
                    // work on other threads a chance to get further between steps.
                    while (passed <= moment)
                    {
                        game.Core.Runtime.Step(0.01f, draw: false);
                        Thread.Yield();
                        Pass();
                    }
                }
                using var next = new ShopGame(found, ShopSim.FirstDay);
                string state = ShopGame.State();
                // The old state is accepted at any moment and only counted; whatever is neither
                // old nor new is a fault.
                if (state == before) old++;
                else sim.Expect($"end {i + 1}, at moment {moment}", after, state);
            }));
        }
        Console.WriteLine($"{Ends} ends of the program: {old} starts found the state before the purchase, the others that after it");
    }

    /// <summary>
    /// Sellers 2 and 3 take the first and second active series, so at least two must be active.
    /// </summary>
    private static void Sell(ShopGame game, int seller)
    {
        if (seller == 0) game.Shop.Purchase(game.Shop.GetDailyOffers()[0]);
        else if (seller == 1) game.Fund.PurchasePaidTrack(FundSystem.DefaultFundId);
        else game.Promo.PurchaseCurrentReward(game.Promo.GetActiveSeries()[seller - 2].seriesId, static _ => { });
    }

    /// <summary>As the disk is at this moment, without the file that is just being written.</summary>
    private static void Copy(string from, string to)
    {
        // Keeps the relative paths, so the copy can be opened as a save folder. A file that cannot
        // be read just now is left out and the rest still copied.
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            try { File.Copy(file, copy, overwrite: true); }
            catch (IOException) { }
        }
    }

    /// <summary>
    /// Everything that play opens in the folder must be closed before it returns, since the folder
    /// is deleted at once, also after an exception.
    /// </summary>
    private static void InFolder(Action<string> play)
    {
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        try { play(folder); }
        finally { Directory.Delete(folder, recursive: true); }
    }
}
