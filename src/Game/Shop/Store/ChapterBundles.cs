using System.Globalization;
using HammerHatch.Campaign;

namespace HammerHatch.Shop;

/// <summary>Parcels for chapters: each can be bought once its chapter is finished.</summary>
public static class ChapterBundles
{
    /// <summary>All parcels along the road.</summary>
    public static List<ShopData> List() =>
        [.. AllShop.Of(ShopType.Bundle).Values
            .Where(static row => TryGetUnlockState(row, out _))
            .OrderBy(static row => row.chapterID)
            .ThenBy(static row => row.shopName, StringComparer.Ordinal)];

    /// <summary>False for a row whose chapter the road does not have.</summary>
    /// <param name="isUnlocked">Whether its chapter is finished.</param>
    public static bool TryGetUnlockState(ShopData? row, out bool isUnlocked)
    {
        isUnlocked = false;
        if (row == null) return false;
        if (row.chapterID is < 1 or > CampaignSystem.CampaignChapterCount)
        {
            GLog.LogError(row.chapterID < 1 ? "=== UIShop: 章节礼包未配置有效章节 ID shop=" + row.shopName + " ==="
                : string.Create(CultureInfo.InvariantCulture, $"=== UIShop: 章节礼包找不到章节关卡 shop={row.shopName}, chapter={row.chapterID} ==="));
            return false;
        }
        isUnlocked = CampaignSystem.GetCompletedLevelCount() >= row.chapterID * CampaignSystem.CampaignLevelsPerChapter;
        return true;
    }

    public static bool IsUnlocked(ShopData row) => TryGetUnlockState(row, out bool isUnlocked) && isUnlocked;

    /// <summary>Which one is shown first: the next that can be bought, else the last that could.</summary>
    public static int FindDefault(IReadOnlyList<ShopData> bundles, Func<ShopData, bool> isSoldOut)
    {
        int last = 0;
        for (int i = 0; i < bundles.Count; i++)
        {
            if (!IsUnlocked(bundles[i])) continue;
            if (!isSoldOut(bundles[i])) return i;
            last = i;
        }
        return last;
    }
}
