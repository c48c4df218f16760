using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>
/// Shows what the player gains: icons fly to the item's counter, which counts up when the first one arrives. Gains of one item follow
/// each other, a crowd of them in one flight; those of different items fly together, and nothing waits for ever.
/// </summary>
public static class UIItemGainPresenter
{
    /// <summary>Seconds of game time after which a counter goes on without its icons.</summary>
    public const float PresentationTimeoutSeconds = 8;

    public const int MaxFlyerCount = 20;
    public const string DefaultDropSfx = "sfx_item_drop_generic", DefaultCollectSfx = "sfx_item_collect_generic";
    private const int Radius = 100;

    /// <summary>Gains of an item that may wait for a flight of their own. Each takes a second: twenty would hold the counter back for long.</summary>
    private const int MostSingleFlights = 2;

    private static readonly Dictionary<string, Queue<ItemBalanceChange>> pendingChangesByItem = new(StringComparer.Ordinal);
    private static readonly HashSet<string> runningItems = new(StringComparer.Ordinal);

    /// <summary>Shows a gain; anything else is ignored.</summary>
    public static void Present(ItemBalanceChange change)
    {
        if (!change.IsGain || string.IsNullOrEmpty(change.ItemName)) return;
        if (!pendingChangesByItem.TryGetValue(change.ItemName, out Queue<ItemBalanceChange>? queue)) pendingChangesByItem[change.ItemName] = queue = new();
        queue.Enqueue(change);
        if (runningItems.Add(change.ItemName)) Run(change.ItemName).Forget();
    }

    public static void Present(IReadOnlyList<ItemBalanceChange>? changes)
    {
        foreach (ItemBalanceChange change in changes ?? []) Present(change);
    }

    /// <summary>Shows gains whose counter is on the screen, and sets the other counters at once.</summary>
    public static void PresentToAvailableTargets(IReadOnlyList<ItemBalanceChange>? changes)
    {
        foreach (ItemBalanceChange change in changes ?? [])
        {
            if (string.IsNullOrEmpty(change.ItemName)) continue;
            if (UIDynamicControl.TryGetDynamicTarget(change.ItemName, out _)) Present(change);
            else SyncImmediately(change);
        }
    }

    /// <summary>Sets a counter to what the player has.</summary>
    public static void SyncImmediately(ItemBalanceChange change)
    {
        if (!string.IsNullOrEmpty(change.ItemName)) HeaderControl.RefreshNumber(change.ItemName, ItemControl.GetItemNum(change.ItemName), false);
    }

    public static void SyncImmediately(IReadOnlyList<ItemBalanceChange>? changes)
    {
        foreach (ItemBalanceChange change in changes ?? []) SyncImmediately(change);
    }

    public static void ResetRuntimeState()
    {
        pendingChangesByItem.Clear();
        runningItems.Clear();
    }

    private static async Task Run(string itemName)
    {
        try
        {
            while (pendingChangesByItem.TryGetValue(itemName, out Queue<ItemBalanceChange>? queue) && queue.Count > 0)
                await PresentOne(itemName, TakeNext(queue));
        }
        finally
        {
            runningItems.Remove(itemName);
            if (pendingChangesByItem.TryGetValue(itemName, out Queue<ItemBalanceChange>? left))
            {
                // One that failed must not keep the others back.
                if (left.Count == 0) pendingChangesByItem.Remove(itemName);
                else if (runningItems.Add(itemName)) Run(itemName).Forget();
            }
        }
    }

    /// <summary>How much the next flight shows.</summary>
    private static int TakeNext(Queue<ItemBalanceChange> queue)
    {
        if (queue.Count <= MostSingleFlights) return queue.Dequeue().Delta;
        long sum = queue.Sum(change => (long)change.Delta);
        queue.Clear();
        return (int)Math.Min(sum, int.MaxValue);
    }

    private static async Task PresentOne(string itemName, int count)
    {
        ItemData? item = ItemControl.GetItemData(itemName);
        var arrived = new TaskCompletionSource();
        HeaderControl.RaiseHubSortingOrderTemporarily(itemName);
        UIFlyerControl.PlayBatchToTarget(itemName, Math.Clamp(count, 1, MaxFlyerCount), Radius,
            string.IsNullOrEmpty(item?.sfxDrop) ? DefaultDropSfx : item.sfxDrop, string.IsNullOrEmpty(item?.sfxCollect) ? DefaultCollectSfx : item.sfxCollect,
            () => arrived.TrySetResult(), () => arrived.TrySetResult());
        Tween limit = Tween.Call(PresentationTimeoutSeconds, () => arrived.TrySetResult());
        await arrived.Task;
        limit.Kill();
        // A restart may have taken the items away meanwhile.
        if (ItemControl.TryGetItemNum(itemName, out int owned)) HeaderControl.RefreshNumber(itemName, owned, true);
    }
}
