/*
 * Connects the item rules to the saved record, the item table, the clock and the game's events.
 * Gains and payments go through the static Inventory, which changes the record and reports each
 * change through a callback that raises EVENT_ON_ITEM_CHANGED. Init needs the save and the tables;
 * it grants the starter currencies, settles expired items, fills up counts and then listens to the
 * time tick, which repeats the daily top-up. Failed payments end in a notice through
 * Notices.Current where an item is short.
 */
namespace HammerHatch.Core;

public static class EventNameItem
{
    /// <summary>
    /// Raised for gains, payments and expiry, but not by EmptyItem.
    /// </summary>
    public const string EVENT_ON_ITEM_CHANGED = "OnEventItemChanged";
}

/// <summary>A count has changed.</summary>
public sealed class ItemChangeArgs : EventArgs
{
    public string itemName = "";
    /// <summary>
    /// Signed: going from 5 to 3 gives -2.
    /// </summary>
    public int changeValue;
    public int previousValue;
    public int currentValue;
}

/// <summary>
/// What the player owns: the saved record, its start, the daily items, and the notices about missing ones. What may be gained and
/// used is decided by <see cref="ItemInventory"/>.
/// </summary>
public sealed class ItemSystem : Singleton<ItemSystem>
{
    public const int CurrentStarterVersion = 1;
    public const string POPUP_ITEM_INFO = "popup_item_info";
    public const string ToastItemMissingAddress = "toast_item_missing";
    public const string SaveActionDailyItemTopUp = "daily_item_top_up";
    private const string ModuleKey = "Item";

    public static readonly GameRecord<UserItem> Saved = new GameRecord<UserItem>(ModuleKey, static record => record.CreateMissingMaps())
        .TakeBack(TakeBackDay);

    public static UserItem userdata => Saved.Value;

    /// <summary>
    /// Record, table and clock are passed as functions and read at each use, so a load that
    /// replaces the record or a table that comes up later is seen without building the inventory
    /// anew.
    /// </summary>
    public static readonly ItemInventory Inventory = new(
        static () => userdata, static () => AllItem.dictData, static () => ServerTime.CurrentTimestamp,
        static change => EventManager.TriggerEvent(EventNameItem.EVENT_ON_ITEM_CHANGED, new ItemChangeArgs
        {
            itemName = change.ItemName, changeValue = change.Delta, previousValue = change.PreviousValue, currentValue = change.CurrentValue,
        }));

    public static void RegisterModuleData() => Saved.Register();

    /// <summary>Once a start, when save and tables are there.</summary>
    /// <param name="developmentCount">The count up to which everything is raised while building the game; 0 for none.</param>
    public void Init(int starterCoins, int starterGems, int developmentCount)
    {
        userdata.ValidateOwnedItems(AllItem.dictData);
        GrantStarterCurrencies(starterCoins, starterGems);
        // Must come before the top-ups, which measure what is missing by the current count. With
        // 10 owned, 4 of them expired, and a target of 10, nothing would seem to be missing.
        Inventory.SettleExpired();
        TopUpDevelopmentResources(developmentCount);
        // Without a save at once; only the tick asks for one.
        EnsureDailyItemTopUps(false);
        // Removed first so that a second Init does not leave the handler registered twice.
        EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
        EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
    }

    protected override void OnDestroy()
    {
        EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
        base.OnDestroy();
    }

    public int GetItemNum(string itemName) => Inventory.Count(itemName);

    public ItemData? GetItemData(string itemName)
    {
        ItemData? data = Inventory.Find(itemName);
        if (data == null) GLog.LogError("=== ItemSystem GetItemData: item key:" + itemName + " not exist ===");
        return data;
    }

    public void GainItem(string itemName, int num) => TryGainItem(itemName, num, out _);

    public bool TryGainItem(string itemName, int num, out ItemBalanceChange? change) => Inventory.TryGain(itemName, num, out change);

    /// <summary>Uses items, or calls the failure and says how many are missing.</summary>
    public void UseItem(string itemName, int num, Action? onSuccess = null, Action? onFailure = null)
    {
        // Checked here so that an unknown item gets its own log line; the failure is called, but
        // no notice is shown.
        if (Inventory.Find(itemName) == null)
        {
            onFailure?.Invoke();
            GLog.LogError("=== ItemSystem UseItem: item key:" + itemName + " not exist ===");
            return;
        }
        Use([new ItemUsageArgs { itemName = itemName, costNum = num }], onSuccess, onFailure, toastFirst: false);
    }

    /// <summary>Pays several costs together, or none of them.</summary>
    public void UseItemBatch(IReadOnlyList<ItemUsageArgs>? costs, Action? onSuccess = null, Action? onFailure = null)
    {
        // No costs count as paid, so success is called at once.
        if (costs is not { Count: > 0 }) onSuccess?.Invoke();
        else Use(costs, onSuccess, onFailure, toastFirst: true);
    }

    /// <summary>Whether a price can be paid, optionally with a notice where it cannot.</summary>
    public bool OnCheckItemEnough(string itemName, int cost, bool showTip = false)
    {
        // A price below 1 can be paid with any name, even an unknown one.
        if (cost < 1) return true;
        // Expired items must not count towards the price. This may change counts and raise events,
        // although the method only asks.
        Inventory.SettleExpired();
        int owned = Inventory.Count(itemName);
        if (owned >= cost) return true;
        if (showTip) ShowNotEnoughItemToast(itemName, cost - owned);
        return false;
    }

    /// <summary>The most that was ever owned at a time.</summary>
    public int GetHighestOwnedItemCount(string itemName) =>
        Inventory.Find(itemName) == null ? 0 : Math.Max(0, userdata.highestOwnedItemCountByItem.GetValueOrDefault(itemName));

    public bool HasEverOwnedAtLeast(string itemName, int amount) => amount < 1 || GetHighestOwnedItemCount(itemName) >= amount;

    /// <summary>Lets an item count as owned once; whether that is new.</summary>
    public bool EnsureHistoricalOwnedCount(string itemName, int minimum) => Inventory.Find(itemName) != null && userdata.RaiseHighest(itemName, minimum);

    public bool CheckItemVisibleInInventory(string itemName) => ItemUtility.CheckShowInInventory(Inventory.Find(itemName));

    /// <summary>What the bag lists, in the order in which it came.</summary>
    public List<string> GetOwnedInventoryItemNameList() =>
        [.. userdata.userItemDict.Where(item => item.Value >= 1 && CheckItemVisibleInInventory(item.Key)).Select(item => item.Key)];

    /// <summary>Takes an item away altogether, without an event.</summary>
    public void EmptyItem(string itemName)
    {
        // Count and stacks go together, since the count must equal the sum of the stacks. The
        // highest count and the day of the last top-up stay, so a daily item is not filled again
        // on the same day.
        userdata.userItemDict.Remove(itemName);
        userdata.dictItemExpiryStacks.Remove(itemName);
    }

    public void ShowNotEnoughItemToast(string itemName, int missing) => Notices.Current?.SayMissing(itemName, missing);

    public bool TryOpenItemInfoPopup(string itemName)
    {
        // Without notices the result is null, which the comparison turns into false.
        if (Inventory.Find(itemName) != null) return Notices.Current?.TryOpenItemInfo(itemName) == true;
        GLog.LogError("=== ItemSystem: 无法打开物品详情，ItemData 不存在 item=" + itemName + " ===");
        return false;
    }

    /// <summary>Raises everything that is spent up to a count; gives the number of items raised.</summary>
    public int TopUpDevelopmentResources(int target)
    {
        if (target < 1 || AllItem.dictData == null) return 0;
        int raised = 0;
        foreach (ItemData data in AllItem.dictData.Values)
        {
            // Generic, Battle, Card, Pass, Live and Module items are left as they are.
            if (data.itemType is not (ItemType.Currency or ItemType.Mat or ItemType.Key or ItemType.Token or ItemType.Point or ItemType.Shard)) continue;
            // A target of 500 with 120 owned gains 380; counts above the target are not lowered.
            int missing = target - GetItemNum(data.itemName);
            if (missing > 0 && TryGainItem(data.itemName, missing, out _)) raised++;
        }
        return raised;
    }

    private void Use(IReadOnlyList<ItemUsageArgs> costs, Action? onSuccess, Action? onFailure, bool toastFirst)
    {
        // On success all costs are already taken and their events raised before onSuccess runs.
        if (Inventory.TryUse(costs, out (string Name, int Count)? missing))
        {
            onSuccess?.Invoke();
            return;
        }
        // A single use calls the failure before the notice, a batch after it.
        if (!toastFirst) onFailure?.Invoke();
        // Missing is null when an item is unknown or a cost is below 1; then the failure comes
        // without a notice.
        if (missing is { } item) ShowNotEnoughItemToast(item.Name, item.Count);
        if (toastFirst) onFailure?.Invoke();
    }

    private void GrantStarterCurrencies(int coins, int gems)
    {
        // Zero marks a record whose start has not been settled yet.
        if (userdata.starterVersion != 0) return;
        if (coins < 0 || gems < 0)
        {
            GLog.LogError("=== ItemSystem: 初始金币和宝石数量不能小于 0 ===");
            return;
        }
        // Both returns leave starterVersion at 0, so the next Init tries again. The check covers
        // both items before either is granted, so a missing row cannot leave half a start.
        if (AllItem.dictData == null || Lacks(ItemConstant.CURRENCY_COIN, coins) || Lacks(ItemConstant.CURRENCY_GEM, gems))
        {
            GLog.LogError("=== ItemSystem: 初始货币配置缺少金币或宝石 ItemData ===");
            return;
        }
        // Only a first game receives the currencies; other records are just marked below, so they
        // do not get them later.
        if (GameData.userData?.userProgress?.isFirstGame == true)
        {
            GainItem(ItemConstant.CURRENCY_COIN, coins);
            GainItem(ItemConstant.CURRENCY_GEM, gems);
        }
        userdata.starterVersion = CurrentStarterVersion;

        // A count of 0 needs no row, as nothing would be granted.
        static bool Lacks(string itemName, int count) => count > 0 && Inventory.Find(itemName) == null;
    }

    /// <summary>
    /// Turns the moment into the start of its UTC day, the unit in which top-up days are stored.
    /// </summary>
    private static void TakeBackDay(UserItem record, UserItem before, long now) => Inventory.TakeBackDay(before, DayCalendar.GetUtcDayStart(now));

    private void OnTimeTick(TimeArgs args) => EnsureDailyItemTopUps(true);

    private static void EnsureDailyItemTopUps(bool saveNow)
    {
        // TopUpDaily stands first because it does the work; saveNow decides only about saving. It
        // is true for a new day even if no count was raised, so the stored day is saved too. Later
        // ticks of that day give false and do not save.
        if (Inventory.TopUpDaily(ServerTime.CurrentUtcDayStartTimestamp) && saveNow && GameSaver.TryGetInstance(out GameSaver? saver))
            saver.SaveNowAsync(SaveActionDailyItemTopUp).Forget();
    }
}
