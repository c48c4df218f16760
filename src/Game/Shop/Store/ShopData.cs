using HammerHatch.Engine.Assets;
using HammerHatch.Platform;

namespace HammerHatch.Shop;

public enum ShopType
{
    Basic = 0,

    /// <summary>A parcel for a finished chapter.</summary>
    Bundle = 1,

    DailyBundle = 2,
}

/// <summary>Kinds of daily bundles. No day offers two of one kind.</summary>
public enum ShopDailyCategory
{
    /// <summary>Never offered.</summary>
    None = 0,
    Skill = 1,
    Coin = 2,
    Mount = 3,
    Dungeon = 4,
    Pet = 5,
}

public enum CostType
{
    Item = 0,

    /// <summary>Money.</summary>
    IAP = 1,
    Free = 2,

    /// <summary>A film. The shop sells nothing for films.</summary>
    AD = 3,
}

/// <summary>When purchases are forgotten.</summary>
public enum TimeResetType
{
    None = 0,
    Daily = 1,
    Weekly = 2,
    Monthly = 3,
}

/// <summary>So many of an item, as a part of a product.</summary>
public sealed class ShopRewardData
{
    public ItemData? itemData { get; set; }

    public int num { get; set; } = 1;

    public bool IsValid => itemData is { itemName.Length: > 0 } && num >= 1;
}

/// <summary>Something that the shop sells.</summary>
public sealed class ShopData : DataAsset, IValidatedRow
{
    /// <summary>Its key in saves, whatever its type: the row's name.</summary>
    public string shopName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Text key of its title. That of a parcel takes the chapter.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    public ShopType shopType { get; set; }

    /// <summary>The chapter that has to be finished for a parcel.</summary>
    public int chapterID { get; set; }

    public ShopDailyCategory dailyCategory { get; set; }

    public CostType costType { get; set; }

    /// <summary>For money: the product in the table of purchases.</summary>
    [RowName(typeof(IAPData))]
    public string productID { get; set; } = "";

    /// <summary>For items: what is paid, and how many of it.</summary>
    [RowName(typeof(ItemData))]
    public string costItemName { get; set; } = "";

    /// <inheritdoc cref="costItemName"/>
    public int costItemNum { get; set; }

    public TimeResetType timeResetType { get; set; }

    /// <summary>The most purchases until they are forgotten; below 1 for any number.</summary>
    public int limit { get; set; }

    /// <summary>What it holds, in the order in which it is shown.</summary>
    public List<ShopRewardData?>? listRewardData { get; set; } = [];

    public ShopRewardData? PrimaryReward => listRewardData?.FirstOrDefault();

    /// <summary>What can be granted of it.</summary>
    public IEnumerable<ShopRewardData> ValidRewards => (listRewardData ?? []).OfType<ShopRewardData>().Where(static reward => reward.IsValid);

    /// <summary>False with what a player would pay for in vain, or could not pay.</summary>
    public bool TryValidate(out string error)
    {
        error = listRewardData is not { Count: > 0 } || listRewardData.Exists(static reward => reward?.IsValid != true) ? "needs an item and a number above 0 for each of its listRewardData"
            : listRewardData.DistinctBy(static reward => reward!.itemData).Count() < listRewardData.Count ? "holds the same item twice"
            : costType == CostType.IAP && productID.Length == 0 ? "costs money, so it needs a productID"
            : costType == CostType.Item && (costItemName.Length == 0 || costItemNum < 1) ? "needs a costItemName and a costItemNum above 0"
            : shopType == ShopType.Bundle && chapterID < 1 ? "is a parcel, so it needs the chapterID that it waits for"
            : shopType == ShopType.DailyBundle && dailyCategory == ShopDailyCategory.None ? "is a daily bundle, so it needs a dailyCategory"
            : "";
        return error.Length == 0;
    }

    public List<RewardArgs> BuildRewards() => [.. ValidRewards.Select(static reward => new RewardArgs(reward.itemData!.itemName, reward.num))];
}

/// <summary>The table of all products.</summary>
public sealed class ShopDataCollection : GameDataCollectionBase
{
    /// <summary>All rows.</summary>
    [AllRows]
    public List<ShopData?>? listShopData { get; set; }

    public override void InitializeRuntime() => AllShop.Initialize(this);
}

/// <summary>The products by type and name.</summary>
public static class AllShop
{
    private static readonly Dictionary<string, ShopData> None = [];

    public static Dictionary<ShopType, Dictionary<string, ShopData>> dictData { get; private set; } = [];

    public static IReadOnlyDictionary<string, ShopData> Of(ShopType type) => dictData.GetValueOrDefault(type) ?? None;

    /// <summary>A product by its name alone.</summary>
    public static ShopData? Find(string shopName) => dictData.Values.Select(rows => rows.GetValueOrDefault(shopName)).FirstOrDefault(static product => product != null);

    public static void Initialize(ShopDataCollection? collection)
    {
        dictData = [];
        foreach (ShopData? product in collection?.listShopData ?? [])
        {
            if (string.IsNullOrEmpty(product?.shopName)) continue;
            if (!dictData.TryGetValue(product.shopType, out Dictionary<string, ShopData>? rows))
                dictData[product.shopType] = rows = new(StringComparer.Ordinal);
            if (!rows.TryAdd(product.shopName, product))
                Report(product, "=== AllShop: duplicate shopName - type=" + product.shopType + ", name=" + product.shopName + " ===");
        }
    }
}
