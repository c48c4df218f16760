/*
 * Forwards item questions and changes from pages and features to the code that answers them.
 * Counting, gaining, paying and history go to the ItemSystem singleton, while expiry questions go
 * to ItemExpiryService, which reads the static inventory and saved record. Members that use
 * TryGetInstance answer false or 0 when there is no system; the others go through
 * ItemSystem.Instance. Nothing is stored here.
 */
using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Core;

/// <summary>The door to the player's items for pages and features. Members named Try and the questions about history also work without an item system.</summary>
public static class ItemControl
{
    public static int GetItemNum(string itemName) => ItemSystem.Instance.GetItemNum(itemName);

    /// <summary>
    /// True means only that the question could be asked: a name that is not in the table gives true
    /// with a count of 0.
    /// </summary>
    public static bool TryGetItemNum(string? itemName, out int count)
    {
        count = 0;
        if (string.IsNullOrWhiteSpace(itemName) || AllItem.dictData == null || !ItemSystem.TryGetInstance(out ItemSystem? system)) return false;
        count = system.GetItemNum(itemName);
        return true;
    }

    public static ItemData? GetItemData(string itemName) => ItemSystem.Instance.GetItemData(itemName);

    public static void GainItem(string itemName, int num) => ItemSystem.Instance.GainItem(itemName, num);

    /// <summary>
    /// The change is set only on success. A num below 1, an unknown item or a sum beyond the
    /// largest integer gives false.
    /// </summary>
    public static bool TryGainItem(string itemName, int num, [NotNullWhen(true)] out ItemBalanceChange? change)
    {
        change = null;
        return ItemSystem.TryGetInstance(out ItemSystem? system) && system.TryGainItem(itemName, num, out change);
    }

    /// <inheritdoc cref="ItemSystem.UseItem"/>
    public static void UseItem(string itemName, int num, Action? onSuccess = null, Action? onFailure = null) =>
        ItemSystem.Instance.UseItem(itemName, num, onSuccess, onFailure);

    /// <summary>Pays a price, or says what is missing. Whether it was paid; never without an item system.</summary>
    public static bool TryPay(string itemName, int num)
    {
        bool isPaid = false;
        // The callback runs inside UseItem, before it returns, so isPaid is final on the next
        // line. A num below 1 is not paid and brings no notice.
        if (ItemSystem.TryGetInstance(out ItemSystem? system)) system.UseItem(itemName, num, () => isPaid = true);
        return isPaid;
    }

    /// <summary>What the player has of an item; 0 without an item system.</summary>
    public static int CountOwned(string? itemName) => TryGetItemNum(itemName, out int count) ? count : 0;

    /// <inheritdoc cref="ItemSystem.UseItemBatch"/>
    public static void UseItemBatch(IReadOnlyList<ItemUsageArgs>? costs, Action? onSuccess = null, Action? onFailure = null) =>
        ItemSystem.Instance.UseItemBatch(costs, onSuccess, onFailure);

    /// <inheritdoc cref="ItemSystem.OnCheckItemEnough"/>
    public static bool OnCheckItemEnough(string itemName, int cost, bool showTip = false) =>
        ItemSystem.Instance.OnCheckItemEnough(itemName, cost, showTip);

    public static int GetHighestOwnedItemCount(string itemName) =>
        ItemSystem.TryGetInstance(out ItemSystem? system) ? system.GetHighestOwnedItemCount(itemName) : 0;

    /// <summary>
    /// An amount below 1 is true even without an item system, as it is checked first.
    /// </summary>
    public static bool HasEverOwnedAtLeast(string itemName, int amount) => amount < 1 || GetHighestOwnedItemCount(itemName) >= amount;

    /// <summary>
    /// Raises only the history, not the count the player has now.
    /// </summary>
    public static bool EnsureHistoricalOwnedCount(string itemName, int minimum) =>
        ItemSystem.TryGetInstance(out ItemSystem? system) && system.EnsureHistoricalOwnedCount(itemName, minimum);

    public static bool CheckItemVisibleInInventory(string itemName) => ItemSystem.Instance.CheckItemVisibleInInventory(itemName);

    public static List<string> GetOwnedInventoryItemNameList() => ItemSystem.Instance.GetOwnedInventoryItemNameList();

    public static void EmptyItem(string itemName) => ItemSystem.Instance.EmptyItem(itemName);

    public static void ShowNotEnoughItemToast(string itemName, int missing) => ItemSystem.Instance.ShowNotEnoughItemToast(itemName, missing);

    public static bool TryOpenItemInfoPopup(string itemName)
    {
        // False also when the item is unknown or no notices are set up.
        if (ItemSystem.TryGetInstance(out ItemSystem? system)) return system.TryOpenItemInfoPopup(itemName);
        GLog.LogError("=== ItemControl: ItemSystem 未初始化，无法打开物品详情 item=" + itemName + " ===");
        return false;
    }

    public static bool OnItemInfoPopup(string itemName) => TryOpenItemInfoPopup(itemName);

    public static int TopUpDevelopmentResources(int target) => ItemSystem.Instance.TopUpDevelopmentResources(target);

    /// <summary>
    /// True as well for an unknown item or one that is not owned, so it does not prove that
    /// something ran out.
    /// </summary>
    public static bool CheckIsItemExpired(string itemName) => ItemExpiryService.CheckIsItemExpired(itemName);

    public static void SettleExpiredItems() => ItemExpiryService.SettleExpiredItems();

    /// <summary>
    /// Counts to the end of the stack that ends first, not of all; 0 where no stack lasts.
    /// </summary>
    public static int GetRemainingExpirySeconds(string itemName) => ItemExpiryService.GetRemainingExpirySeconds(itemName);

    /// <summary>
    /// Rounds up the remaining seconds: one day and one second gives 2.
    /// </summary>
    public static int GetRemainingExpiryDays(string itemName) => ItemExpiryService.GetRemainingExpiryDays(itemName);

    /// <summary>A new day has begun.</summary>
    public static void OnResetDaily() => SettleExpiredItems();
}
