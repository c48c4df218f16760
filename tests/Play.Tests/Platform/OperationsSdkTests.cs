/*
 * Runs the release build against a publisher's SDK that the test class plays itself. The
 * constructor puts the class into OperationsSdkRuntime before a game starts, each test sets the
 * result of the initialization first, and the game then asks the Create methods for its services.
 * Calls are written to a list, the callback of a film is kept until the test calls it, and the
 * nested store lets a test decide when a purchase is paid. Dispose puts the static device and SDK
 * back.
 */
using HammerHatch.Home;
using HammerHatch.Platform;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Shop;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Platform;

/// <summary>The store's build on a phone, with a stand-in for the publisher's SDK.</summary>
public sealed class OperationsSdkTests : IDisposable, IOperationsSdk, IOperationsSdkInitializer, IRuntimeTimeProvider, IOperationsAdService
{
    private static int Gems => ItemControl.GetItemNum(ItemConstant.CURRENCY_GEM);

    /// <summary>
    /// What the game asked of the SDK, in order: ad nodes under their own name, the rest with a
    /// leading word.
    /// </summary>
    private readonly List<string> calls = [];
    /// <summary>
    /// Belongs to the test and not to the game, so its lists outlive CloseAndStart as a real
    /// store's records would.
    /// </summary>
    private readonly LateStore store = new();
    /// <summary>
    /// Handed to the game by Initialize, so it has to be set before the game is made.
    /// </summary>
    private OperationsSdkInitResult? result;
    /// <summary>
    /// The callback of the last film shown; calling it with true or false ends that film as seen or
    /// broken off.
    /// </summary>
    private Action<bool>? film;

    /// <summary>
    /// Platform and SDK are static and have to stand before a test makes its game.
    /// </summary>
    public OperationsSdkTests()
    {
        Device.Platform = DevicePlatform.Android;
        OperationsSdkRuntime.Sdk = this;
    }

    /// <summary>
    /// Runs after the test method has ended and its game is disposed, so the game never sees the
    /// platform change under it.
    /// </summary>
    public void Dispose()
    {
        Device.Platform = DevicePlatform.Desktop;
        OperationsSdkRuntime.Sdk = null;
    }

    [Fact]
    public void AdvertisementsAndTimeComeFromThePublisher()
    {
        result = OperationsSdkInitResult.Initialized("260");
        using PlayedGame game = new PlayedGame(config => config.productMode = ProductMode.Release).ToHome();
        // The value of GetUtcTimestampAsync, so the login time comes from the publisher and not
        // from the device.
        Assert.Equal(2000000000, TimeManager.Instance.loginTimestamp);
        string answer = "";
        AdControl.Instance.PlayRewardedDirect("ad_rewarded_grow", () => answer += "done", () => answer += "interrupted", null);
        film!(true);
        AdControl.Instance.PlayRewardedDirect("ad_rewarded_grow", () => answer += "done", () => answer += "interrupted", null);
        film!(false);
        // The answers are appended without a space: first the film that was seen, then the one
        // that was not.
        Assert.Equal("doneinterrupted", answer);
        game.Frames(400);
        Assert.Equal(2, calls.Count(call => call == "v_rewardedGrow"));
        Assert.Equal(2, calls.Count(call => call == "load")); // the first load of a run is asked for twice
    }

    /// <summary>
    /// The store says nothing, then much later that it has been paid. The player goes on meanwhile, has no room for the goods at first, and
    /// the program ends between the goods and the store's hearing of them.
    /// </summary>
    [Fact]
    public void WhatIsPaidLateIsHandedOverOnce()
    {
        result = OperationsSdkInitResult.Initialized("260");
        using PlayedGame game = new PlayedGame(config => config.productMode = ProductMode.Release).ToHome();
        ShopData pack = AllShop.Find("shop_gem_1")!;
        // Brings the balance to exactly 5, the base of the sums below.
        ItemControl.GainItem(ItemConstant.CURRENCY_GEM, 5 - Gems);
        ShopSystem.Instance.Purchase(pack);
        game.Run(() => store.Asked.Count == 1);
        Assert.True(ShopSystem.Instance.IsPurchasing(pack));
        // By the end of this wait the unanswered purchase no longer counts as running and holds no
        // message on the screen.
        game.Frames(310, 0.1f);
        Assert.False(ShopSystem.Instance.IsPurchasing(pack) || UIMessage.IsShowing);

        game.CloseAndStart();
        // The balance stands at the largest int, so not one more gem fits when the payment is
        // told.
        ItemControl.GainItem(ItemConstant.CURRENCY_GEM, int.MaxValue - Gems);
        store.Paid.Add(store.Asked[0]);
        game.Frames(100, 0.1f);
        // Without room nothing is handed over, and the store must not be told otherwise: a
        // confirmation now would close a purchase whose goods are still owed.
        Assert.Equal((int.MaxValue, 0), (Gems, store.Confirmed));
        // Leaves 5 gems and so makes room; the game has to try again by itself.
        ItemControl.UseItem(ItemConstant.CURRENCY_GEM, int.MaxValue - 5, static () => { }, null);
        game.Frames(400, 0.1f);
        game.Run(() => store.Confirmed > 0); // it forgets that it heard so
        Assert.Equal(5 + pack.PrimaryReward!.num, Gems);

        // The store still lists the purchase after this restart. The game has to confirm it again
        // without paying out again, so gems, buy count and purchase count stay at one sale.
        game.CloseAndStart();
        int confirmed = store.Confirmed;
        game.Run(() => store.Confirmed > confirmed);
        Assert.Equal((5 + pack.PrimaryReward.num, 1, 1), (Gems, ShopSystem.Instance.GetBuyCount(pack), AnalyticsControl.userdata.iapCount));
    }

    [Fact]
    public void TheSwitchOfRemindersReachesThePublisher()
    {
        result = OperationsSdkInitResult.Initialized("260");
        using PlayedGame game = new PlayedGame(config => config.productMode = ProductMode.Release).ToHome();
        SettingManager.Instance.Set(SettingSwitch.Reminders, false);
        SettingManager.Instance.Set(SettingSwitch.Reminders, true);
        // The list must hold just these two in this order, so a report made already at the start
        // would fail the test too.
        Assert.Equal(["reminders False", "reminders True"], calls.Where(static call => call.StartsWith("reminders", StringComparison.Ordinal)));
    }

    [Fact]
    public void WithoutThePublisherTheStartAsksWhetherToGoOn()
    {
        result = OperationsSdkInitResult.Failed("NO_SDK", "broken", "260");
        using var game = new PlayedGame(config => config.productMode = ProductMode.Release);
        // The failed start stops at a question, with the landing screen gone, instead of going
        // home.
        game.Run(() => UIMessage.IsShowing && !UILanding.IsShowing);
        Assert.Equal("NO_SDK", RuntimeTimeStartupState.ErrorCode);
        Assert.False(AdControl.TryGetInstance(out _));
        game.Frames(30);
        // The player may go on without the publisher; the shop then has an empty price text in
        // place of the store's "$".
        game.Through(() => game.Hand.Click("btn_continue"));
        Assert.False(UIMessage.IsShowing);
        Assert.Equal("", ShopSystem.Instance.GetPriceText(AllShop.Find("shop_gem_1"))); // there is no store
    }

    OperationsSdkInitResult? IOperationsSdkInitializer.Initialize(SceneObject? sdkObject) => result;

    Task<long> IRuntimeTimeProvider.GetUtcTimestampAsync() => Task.FromResult(2000000000L);

    IOperationsSdkInitializer IOperationsSdk.CreateInitializer() => this;

    IRuntimeTimeProvider IOperationsSdk.CreateTimeProvider() => this;

    IOperationsAdService IOperationsSdk.CreateAdService() => this;

    IOperationsIapService IOperationsSdk.CreateIapService() => store;

    IOperationsAnalyticsService IOperationsSdk.CreateAnalyticsService() => new DisabledOperationsAnalyticsService();

    IOperationsAchievementService IOperationsSdk.CreateAchievementService() => new DisabledOperationsAchievementService();

    bool IOperationsSdk.OpenManagementPage() => false;

    bool IOperationsSdk.OpenRatingPage() => false;

    void IOperationsSdk.OpenPrivacyPolicy()
    {
    }

    void IOperationsSdk.OpenSupport(string playerId, string language) => calls.Add($"support {playerId} {language}");

    void IOperationsSdk.SetReminders(bool areWanted) => calls.Add("reminders " + areWanted);

    string IOperationsSdk.GetStrategyVersion() => "1";

    void IOperationsAdService.LoadAds() => calls.Add("load");

    bool IOperationsAdService.IsRewardedReady(string node) => true;

    /// <summary>
    /// Only records the node and keeps the callback, so a film lasts until the test ends it.
    /// </summary>
    void IOperationsAdService.ShowRewarded(string node, Action<bool>? callback)
    {
        calls.Add(node);
        film = callback;
    }

    void IOperationsAdService.ShowInterstitial(string node, Action<bool>? callback) => callback?.Invoke(false);

    void IOperationsAdService.ShowBanner(string node, bool isBottom)
    {
    }

    void IOperationsAdService.HideBanner()
    {
    }

    /// <summary>A store that never answers who asks, and tells afterwards what was paid, again and again.</summary>
    private sealed class LateStore : IOperationsIapService
    {
        /// <summary>
        /// The ids in the order of the requests; a test copies one to Paid when the payment is to
        /// become known.
        /// </summary>
        public List<string> Asked { get; } = [];

        /// <summary>
        /// Nothing takes an entry out, not even a confirmation, so the same purchase is told at
        /// each query and handing it over once is left to the game.
        /// </summary>
        public List<string> Paid { get; } = [];

        /// <summary>
        /// Counts the calls and not the purchases: one purchase confirmed after two starts counts
        /// at least twice.
        /// </summary>
        public int Confirmed { get; private set; }

        public void PurchaseConsumable(OperationsIapProduct? product, Action<OperationsIapPurchaseResult>? callback) => Asked.Add(product!.PurchaseId);

        public string GetLocalizedPrice(OperationsIapProduct? product) => "$";

        public void RestorePurchases(Action<bool>? callback)
        {
        }

        public IReadOnlyList<string> GetPaidPurchases() => Paid;

        public void ConfirmPurchase(string purchaseId) => Confirmed++;
    }
}
