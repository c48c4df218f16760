namespace HammerHatch.Core;

/// <summary>What pages ask about items that expire. The rules stand in <see cref="ItemExpiry"/>.</summary>
public static class ItemExpiryService
{
    public const int SECONDS_PER_DAY = DayCalendar.SecondsPerDay;

    public static bool CheckHasExpiry(ItemData? data) => ItemExpiry.HasExpiry(data);

    /// <summary>Takes out what has expired, with an event for each item.</summary>
    public static void SettleExpiredItems() => ItemSystem.Inventory.SettleExpired();

    /// <summary>True also for what is no item or not owned.</summary>
    public static bool CheckIsItemExpired(string itemName)
    {
        ItemData? data = ItemSystem.Inventory.Find(itemName);
        return data == null || ItemSystem.Inventory.Count(itemName) < 1 || (ItemExpiry.HasExpiry(data) && GetValidExpiryStackCount(itemName) < 1);
    }

    public static int GetValidExpiryStackCount(string itemName) => ItemExpiry.CountValid(Stacks(itemName), ServerTime.CurrentTimestamp);

    /// <summary>When the next of them are lost, in Unix seconds; 0 where none are.</summary>
    public static long GetNearestExpiryTimestamp(string itemName) => ItemExpiry.NearestEnd(Stacks(itemName), ServerTime.CurrentTimestamp);

    public static int GetRemainingExpirySeconds(string itemName)
    {
        long nearest = GetNearestExpiryTimestamp(itemName);
        return nearest == 0 ? 0 : (int)Math.Clamp(nearest - ServerTime.CurrentTimestamp, 0, int.MaxValue);
    }

    /// <summary>Days that have begun: 1 for a single second.</summary>
    public static int GetRemainingExpiryDays(string itemName) => (int)MathF.Ceiling(GetRemainingExpirySeconds(itemName) / (float)SECONDS_PER_DAY);

    private static List<ItemExpiryStack>? Stacks(string itemName) =>
        string.IsNullOrEmpty(itemName) ? null : ItemSystem.userdata.dictItemExpiryStacks.GetValueOrDefault(itemName);
}
