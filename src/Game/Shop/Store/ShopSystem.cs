using System.Globalization;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Rewards;

namespace HammerHatch.Shop;

/// <summary>The shop: gems, parcels for finished chapters, and three bundles that are new every day.</summary>
public sealed class ShopSystem : GameSystem<ShopSystem>
{
    public const string FeatureName = "shop", UIName = "shop", UserDataKey = "Shop";
    private const string SaveActionDailyOffers = "shop_daily_offers";

    private static readonly HomeTab Tab = new(UIName, FeatureName);

    /// <summary>What is being bought at this moment.</summary>
    private readonly HashSet<string> purchasingShopNames = new(StringComparer.Ordinal);

    private List<ShopData> dailyOffers = [];

    internal static readonly GameRecord<UserShop> Saved = new GameRecord<UserShop>(UserDataKey, static record => record.EnsureInitialized())
        .TakeBack(static (record, before, now) => ShopDays.TakeBack(record, before, DayCalendar.GetUtcDayStart(now)));

    public static UserShop userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserShop? value) => Saved.Set(value);

    /// <summary>Opens the shop and makes its page.</summary>
    public Task Init()
    {
        Begin();
        return Tab.Init(Open);
    }

    /// <summary>Opens for the day, and from now on with every new one.</summary>
    public void Begin()
    {
        EnsureDailyOffers();
        Listen<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);
    }

    public void Open()
    {
        if (!Tab.Open()) return;
        EnsureDailyOffers();
        RefreshUI();
    }

    public void Close() => Tab.Close();

    public void RefreshUI() => EventManager.TriggerEvent(EventNameShop.EVENT_SHOP_REFRESH_UI, new ShopRefreshArgs());

    /// <summary>Today's bundles; none where the table has no three that differ. It may draw and save: ask once a refresh.</summary>
    public IReadOnlyList<ShopData> GetDailyOffers()
    {
        EnsureDailyOffers();
        return dailyOffers;
    }

    /// <summary>Begins the day and draws its bundles, unless that is done. Answers whether anything is new.</summary>
    public bool EnsureDailyOffers()
    {
        if (!TimeManager.TryGetInstance(out TimeManager? clock)) return false;
        userdata.EnsureInitialized();
        long stored = userdata.dailyOfferUtcDay;
        bool isNewDay = ShopDays.BringTo(userdata, DayCalendar.GetUtcDayStart(clock.GetCurrentTimeStamp()));
        IReadOnlyDictionary<string, ShopData> rows = AllShop.Of(ShopType.DailyBundle);
        if (DailyOffers.Restore(userdata.dailyOfferShopNames, rows) is { } restored)
        {
            dailyOffers = restored;
            // A day that was only mended has to reach the next start too, or it would be mended there again and never end.
            if (userdata.dailyOfferUtcDay != stored) SaveDailyOffers();
            return false;
        }
        List<ShopData>? drawn = DailyOffers.Draw(rows, GameRandom.Source, out string fault);
        if (drawn == null) GLog.LogError("=== ShopSystem: " + fault + " ===");
        dailyOffers = drawn ?? [];
        userdata.dailyOfferShopNames = [.. dailyOffers.Select(static offer => offer.shopName)];
        bool isNew = isNewDay || drawn != null;
        if (isNew) SaveDailyOffers();
        return isNew;
    }

    public int GetBuyCount(ShopData? product) => userdata.GetBuyCount(product?.shopName);

    public bool IsSoldOut(ShopData? product) => product is { limit: >= 1 } && GetBuyCount(product) >= product.limit;

    /// <summary>Whether the store thinks about a purchase of it.</summary>
    public bool IsPurchasing(ShopData? product) => product != null && purchasingShopNames.Contains(product.shopName);

    /// <summary>The price as it is read; of items the number alone. "" while it is not known.</summary>
    public string GetPriceText(ShopData? product) => product?.costType switch
    {
        CostType.Item => product.costItemNum.ToString(CultureInfo.InvariantCulture),
        CostType.Free => LocalizationResolver.GetForm("button:free", "Free"),
        CostType.IAP => StorePrice.Read(product.productID),
        _ => "",
    };

    /// <summary>Sells a product and shows what it held.</summary>
    /// <param name="onSuccess">Called when it has been looked at; never where nothing was sold.</param>
    public void Purchase(ShopData? product, Action? onSuccess = null)
    {
        if (string.IsNullOrEmpty(product?.shopName) || IsPurchasing(product) || IsSoldOut(product)) return;
        if (PriceOf(product) is { } price) Sell(product, price, () => !IsSoldOut(product), onSuccess);
    }

    /// <summary>Hands over what was paid already, whatever its limit says by now.</summary>
    public void Deliver(string shopName, PaidPrice paid)
    {
        if (AllShop.Find(shopName) is { } product) Sell(product, paid, static () => true, null);
    }

    private void Sell(ShopData product, Price price, Func<bool> isStillOpen, Action? onSuccess)
    {
        List<RewardArgs> goods = product.BuildRewards();
        if (goods.Count == 0)
        {
            GLog.LogError("=== ShopSystem: 商品奖励为空 shop=" + product.shopName + " ===");
            return;
        }
        var sale = new Sale { Price = price, Items = goods, IsStillOpen = isStillOpen, Mark = () => userdata.RecordPurchase(product) };
        sale.Run(product.shopName, purchasingShopNames, sold =>
        {
            if (sold == null) return;
            RewardSystem.Instance.NotifyGrant(sold, triggerSaveAction: true);
            RefreshUI();
            RewardSystem.Instance.ShowGrantedRewards(sold, onSuccess);
        });
    }

    private static void SaveDailyOffers()
    {
        if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync(SaveActionDailyOffers).Forget();
    }

    /// <summary>Null for what cannot be paid.</summary>
    private static Price? PriceOf(ShopData product)
    {
        if (product.costType == CostType.Free) return new NoPrice();
        if (product.costType == CostType.Item)
            return product is { costItemName.Length: > 0, costItemNum: >= 1 } ? new ItemPrice(product.costItemName, product.costItemNum) : null;
        if (product.costType != CostType.IAP) return null;
        StorePrice? price = StorePrice.Of(product.productID, UserDataKey, product.shopName, OperationsStoreNode.Store);
        if (price == null) GLog.LogError("=== ShopSystem: IAP 配置无效 shop=" + product.shopName + ", product=" + product.productID + " ===");
        return price;
    }

    /// <summary>The game clock knows midnight also after the program was minimised, or the device's clock was set.</summary>
    private void OnTick(TimeArgs? args)
    {
        if (ServerTime.CurrentUtcDayStartTimestamp > userdata.dailyOfferUtcDay && EnsureDailyOffers()) RefreshUI();
    }
}
