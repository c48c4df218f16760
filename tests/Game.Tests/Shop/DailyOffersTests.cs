/*
 * Checks how DailyOffers picks three bundles that differ in kind and price, and how it takes a
 * saved pick back by name. Rows builds the shop table and also fills the static AllIap table with
 * matching prices, so it has to run before a row's price is asked for. Draw gets seeded chance,
 * Restore gets lists of names.
 */
using HammerHatch.Platform;
using HammerHatch.Shop;

namespace HammerHatch.Game.Tests.Shop;

/// <summary>Which three bundles a day can have.</summary>
public sealed class DailyOffersTests
{
    private const ShopDailyCategory Coins = ShopDailyCategory.Coin, Pets = ShopDailyCategory.Pet, Tunes = ShopDailyCategory.Skill;

    private static readonly ItemData Coin = new() { Name = ItemConstant.CURRENCY_COIN };

    /// <summary>Rows of a kind at a price in dollars; their names are their places.</summary>
    private static Dictionary<string, ShopData> Rows(params (ShopDailyCategory Kind, float Price)[] rows)
    {
        // Place i ties a row to iap_i and sku_i, so two rows can share a price without sharing a
        // product.
        SKUData[] prices = [.. rows.Select(static (row, i) => new SKUData { Name = "sku_" + i, priceUSD = row.Price })];
        AllIap.Initialize(prices.Select(static (price, i) => new IAPData { Name = "iap_" + i, sku = price }));
        return rows.Select(static (row, i) => new ShopData
        {
            Name = i.ToString(),
            shopType = ShopType.DailyBundle,
            dailyCategory = row.Kind,
            costType = CostType.IAP,
            productID = "iap_" + i,
            timeResetType = TimeResetType.Daily,
            limit = 1,
            listRewardData = [new ShopRewardData { itemData = Coin }],
        }).ToDictionary(static row => row.shopName);
    }

    /// <summary>
    /// 0.125 is 12.5 cents and becomes 12, while 0.995 becomes 100. What comes to no cents, or is
    /// not a number, has no key and is no candidate.
    /// </summary>
    [Theory]
    [InlineData(0.125f, 12)]
    [InlineData(0.12f, 12)]
    [InlineData(0.995f, 100)]
    [InlineData(0.005f, 0)]
    [InlineData(-1, 0)]
    [InlineData(float.NaN, 0)]
    public void Prices_are_compared_in_cents(float price, int cents)
    {
        ShopData row = Rows((ShopDailyCategory.Coin, price))["0"];
        Assert.Equal((cents > 0, cents), (DailyOffers.TryGetPriceKey(row, out int key), key));
        Assert.Equal(cents > 0, DailyOffers.IsCandidate(row));
    }

    [Fact]
    public void No_two_are_of_one_kind_or_price_and_a_restart_brings_the_same()
    {
        // Row 4 has a price of its own but no kind, so rows 0, 2 and 3 are left.
        Dictionary<string, ShopData> rows = Rows((Coins, 1), (Coins, 2), (Pets, 2), (Tunes, 3), (ShopDailyCategory.None, 4));
        HashSet<string> seen = [];
        for (int seed = 0; seed < 40; seed++)
        {
            List<ShopData> drawn = DailyOffers.Draw(rows, new Random(seed), out _)!;
            string[] names = [.. drawn.Select(static row => row.shopName)];
            seen.Add(string.Concat(names));
            // Coins for two dollars would cost as much as the pets.
            Assert.Equal(["0", "2", "3"], names.Order());
            Assert.Equal(drawn, DailyOffers.Restore(names, rows));
        }
        // Three names have 3 x 2 x 1 = 6 orders, and forty seeds bring them all.
        Assert.Equal(6, seen.Count);
        // Rows 0 and 1 are both coins.
        Assert.Null(DailyOffers.Restore(["0", "1", "3"], rows));
        Assert.Null(DailyOffers.Restore(["0", "2"], rows));
        Assert.Null(DailyOffers.Restore(["0", "2", "4"], rows));
    }

    [Fact]
    public void A_table_without_three_that_differ_says_why()
    {
        Assert.Null(DailyOffers.Draw(Rows((Coins, 1), (Coins, 2), (Pets, 3)), new Random(1), out string fault));
        Assert.Equal("每日礼包无法组成 3 个不同分类且不同价格的礼包，categories=2, prices=3", fault);
        // Three kinds and three prices pass the count, but pets and tunes both cost one dollar.
        Assert.Null(DailyOffers.Draw(Rows((Coins, 1), (Coins, 2), (Coins, 3), (Pets, 1), (Tunes, 1)), new Random(1), out fault));
        Assert.Equal("每日礼包配置中不存在 3 个分类不同且价格不同的有效组合", fault);
    }
}
