namespace HammerHatch.Ui;

/// <summary>The counters: one hub for each item that any header shows, and the player's power.</summary>
public static partial class HeaderControl
{
    /// <summary>Seconds in which a counter runs to another value.</summary>
    public const float CountDuration = 0.5f;

    private static readonly List<string> allHubItemNames = [];
    private static readonly Dictionary<string, int> dictHubItemOrder = new(StringComparer.Ordinal);
    private static long currentPower;

    /// <summary>Reads the table again and announces all hubs, so that a view that came later gets them too.</summary>
    public static void RebuildAllHeaderHubItems()
    {
        allHubItemNames.Clear();
        dictHubItemOrder.Clear();
        foreach (HeaderData header in AllHeader.All)
            foreach (string itemName in header.GetItemNames()) AddHubItemName(allHubItemNames, itemName);
        for (int i = 0; i < allHubItemNames.Count; i++) dictHubItemOrder[allHubItemNames[i]] = i;
        EventManager.TriggerEvent(EventNameHeader.EVENT_HEADER_BUILD_HUBS_UI, new UIHeaderBuildHubsArgs { itemNames = GetAllHeaderHubItemNames() });
    }

    public static List<string> GetAllHeaderHubItemNames() => [.. allHubItemNames];

    /// <summary>Place of an item among all hubs; the largest number for an item without one.</summary>
    public static int GetHubOrderIndex(string? itemName) =>
        !string.IsNullOrEmpty(itemName) && dictHubItemOrder.TryGetValue(itemName, out int index) ? index : int.MaxValue;

    /// <summary>Sets a counter.</summary>
    /// <param name="isPlayAnimation">It counts up or down to the value.</param>
    /// <param name="animationDuration">Seconds of game time.</param>
    public static void RefreshNumber(string numberId, int value, bool isPlayAnimation, float animationDuration = CountDuration, float animationDelay = 0) =>
        EventManager.TriggerEvent(EventNameHeader.EVENT_HEADER_REFRESH_NUMBER_UI, new UIHeaderNumberArgs
        {
            numberId = numberId,
            targetValue = value,
            isPlayAnimation = isPlayAnimation,
            animationDuration = animationDuration,
            animationDelay = animationDelay,
        });

    public static long GetPower() => currentPower;

    /// <summary>Shows the player's power; below 0 counts as 0.</summary>
    public static void RefreshPower(long value)
    {
        value = Math.Max(0, value);
        if (value == currentPower) return;
        currentPower = value;
        EventManager.TriggerEvent(EventNameHeader.EVENT_HEADER_REFRESH_POWER_UI, new UIHeaderPowerArgs { targetValue = value });
    }

    /// <summary>Lifts a counter above popups for a moment, while goods fly to it.</summary>
    public static void RaiseHubSortingOrderTemporarily(string? itemName)
    {
        if (GetHubOrderIndex(itemName) != int.MaxValue)
            EventManager.TriggerEvent(EventNameHeader.EVENT_HEADER_RAISE_HUB_SORTING_ORDER_UI, new UIHeaderHubSortingOrderArgs { itemName = itemName! });
    }

    internal static List<string> CollectHeaderItems(HeaderData header)
    {
        List<string> names = [];
        foreach (string itemName in header.GetItemNames()) AddHubItemName(names, itemName);
        return names;
    }

    private static void AddHubItemName(List<string> names, string itemName)
    {
        itemName = NormalizeItemName(itemName);
        if (!string.IsNullOrEmpty(itemName) && !names.Contains(itemName)) names.Add(itemName);
    }

    /// <summary>Hammers were called scrap once.</summary>
    private static string NormalizeItemName(string itemName) => itemName == AllItem.LegacyScrapName ? ItemConstant.CURRENCY_HAMMER : itemName;

    /// <summary>What is spent counts down at once. What is gained waits for the icons that fly to the counter.</summary>
    private static void OnItemChanged(ItemChangeArgs args)
    {
        if (args.changeValue < 0 && GetHubOrderIndex(args.itemName) != int.MaxValue && ItemControl.TryGetItemNum(args.itemName, out int count))
            RefreshNumber(args.itemName, count, true);
    }
}
