namespace HammerHatch.Shop;

/// <summary>How often a product was bought since purchases of its kind were forgotten. The member names are the names in the save file.</summary>
public sealed class UserShopSlotData
{
    public int buyCount { get; set; }

    /// <summary>The <see cref="TimeResetType"/> that the product had then.</summary>
    public int resetType { get; set; }
}

/// <summary>What the shop remembers. The member names are the names in the save file.</summary>
public sealed class UserShop
{
    /// <summary>By product.</summary>
    public Dictionary<string, UserShopSlotData?>? dictShopSlot { get; set; } = new(StringComparer.Ordinal);

    /// <summary>Midnight UTC at the beginning of the day that the shop has reached, in Unix seconds.</summary>
    public long dailyOfferUtcDay { get; set; }

    /// <summary>The bundles of that day.</summary>
    public List<string?>? dailyOfferShopNames { get; set; } = [];

    public void EnsureInitialized()
    {
        dictShopSlot ??= new(StringComparer.Ordinal);
        dailyOfferShopNames ??= [];
    }

    public int GetBuyCount(string? shopName) => string.IsNullOrEmpty(shopName) ? 0 : dictShopSlot?.GetValueOrDefault(shopName)?.buyCount ?? 0;

    public void RecordPurchase(ShopData? product)
    {
        if (string.IsNullOrEmpty(product?.shopName)) return;
        EnsureInitialized();
        if (dictShopSlot!.GetValueOrDefault(product.shopName) is not { } slot) dictShopSlot![product.shopName] = slot = new UserShopSlotData();
        if (slot.buyCount < int.MaxValue) slot.buyCount++;
        slot.resetType = (int)product.timeResetType;
    }

    public void OnResetDaily() => RemoveByResetType(TimeResetType.Daily);

    public void OnResetWeekly() => RemoveByResetType(TimeResetType.Weekly);

    public void OnResetMonthly() => RemoveByResetType(TimeResetType.Monthly);

    private void RemoveByResetType(TimeResetType type)
    {
        foreach ((string name, UserShopSlotData? slot) in dictShopSlot ?? [])
            if (slot?.resetType == (int)type) dictShopSlot!.Remove(name);
    }
}
