using System.Globalization;
using HammerHatch.Platform;

namespace HammerHatch.Shop;

/// <summary>The bundles of a day: three of different kinds at different prices.</summary>
public static class DailyOffers
{
    public const int Count = 3;

    /// <summary>Whether a row may be offered at all.</summary>
    public static bool IsCandidate(ShopData? row) =>
        row is { shopType: ShopType.DailyBundle, dailyCategory: not ShopDailyCategory.None, shopName.Length: > 0 }
        && row is { costType: CostType.IAP, timeResetType: TimeResetType.Daily, limit: 1 }
        && TryGetPriceKey(row, out _) && row.ValidRewards.Any();

    /// <summary>A price in cents, by which prices are compared.</summary>
    public static bool TryGetPriceKey(ShopData? row, out int key)
    {
        key = 0;
        if (!AllIap.TryGet(row?.productID, out _, out SKUData? sku) || !(sku.priceUSD > 0) || !float.IsFinite(sku.priceUSD)) return false;
        key = (int)Math.Min(int.MaxValue, Math.Round((double)(sku.priceUSD * 100), MidpointRounding.ToEven));
        return key > 0;
    }

    /// <summary>The bundles that were drawn before, in their order; null where they cannot be offered any more.</summary>
    public static List<ShopData>? Restore(IReadOnlyList<string?>? names, IReadOnlyDictionary<string, ShopData> rows)
    {
        if (names?.Count != Count) return null;
        List<ShopData> offers = [];
        foreach (string? name in names)
        {
            if (string.IsNullOrEmpty(name) || !rows.TryGetValue(name, out ShopData? row) || !IsCandidate(row) || !DiffersFrom(offers, row))
                return null;
            offers.Add(row);
        }
        return offers;
    }

    /// <summary>Draws new ones; null with the reason where the table has no three that differ.</summary>
    public static List<ShopData>? Draw(IReadOnlyDictionary<string, ShopData> rows, Random random, out string fault)
    {
        List<ShopData> candidates = [.. rows.Values.Where(IsCandidate).OrderBy(static row => row.shopName, StringComparer.Ordinal)];
        int categories = candidates.Select(static row => row.dailyCategory).Distinct().Count();
        int prices = candidates.Select(PriceOf).Distinct().Count();
        fault = "";
        if (categories < Count || prices < Count)
        {
            fault = string.Create(CultureInfo.InvariantCulture, $"每日礼包无法组成 {Count} 个不同分类且不同价格的礼包，categories={categories}, prices={prices}");
            return null;
        }
        for (int i = candidates.Count - 1; i > 0; i--)
        {
            int j = random.Next(i + 1);
            (candidates[i], candidates[j]) = (candidates[j], candidates[i]);
        }
        List<ShopData> offers = [];
        if (Select(candidates, 0, offers)) return offers;
        fault = string.Create(CultureInfo.InvariantCulture, $"每日礼包配置中不存在 {Count} 个分类不同且价格不同的有效组合");
        return null;
    }

    /// <summary>Finds the first three that go together.</summary>
    private static bool Select(List<ShopData> candidates, int start, List<ShopData> offers)
    {
        if (offers.Count == Count) return true;
        for (int i = start; i < candidates.Count; i++)
        {
            if (!DiffersFrom(offers, candidates[i])) continue;
            offers.Add(candidates[i]);
            if (Select(candidates, i + 1, offers)) return true;
            offers.RemoveAt(offers.Count - 1);
        }
        return false;
    }

    private static bool DiffersFrom(List<ShopData> offers, ShopData row) =>
        !offers.Exists(other => other.dailyCategory == row.dailyCategory || PriceOf(other) == PriceOf(row));

    private static int PriceOf(ShopData row) => TryGetPriceKey(row, out int key) ? key : 0;
}
