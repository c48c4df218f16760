namespace HammerHatch.Ui;

public static class EventNameHeader
{
    public const string EVENT_HEADER_BUILD_HUBS_UI = "EVENT_HEADER_BUILD_HUBS_UI";
    public const string EVENT_HEADER_APPLY_VISIBLE_ITEM_HUB_UI = "EVENT_HEADER_APPLY_VISIBLE_ITEMS_UI";
    public const string EVENT_HEADER_REFRESH_NUMBER_UI = "EVENT_HEADER_REFRESH_NUMBER_UI";
    public const string EVENT_HEADER_REFRESH_POWER_UI = "EVENT_HEADER_REFRESH_POWER_UI";
    public const string EVENT_HEADER_RAISE_HUB_SORTING_ORDER_UI = "EVENT_HEADER_RAISE_HUB_SORTING_ORDER_UI";
    public const string EVENT_HEADER_SHOW_UI = "EVENT_HEADER_SHOW_UI";
    public const string EVENT_HEADER_HIDE_UI = "EVENT_HEADER_HIDE_UI";
}

/// <summary>The bar as a whole is shown or hidden.</summary>
public sealed class UIHeaderArgs : EventArgs;

/// <summary>Every item that can have a counter, in the order of the counters.</summary>
public sealed class UIHeaderBuildHubsArgs : EventArgs
{
    public List<string>? itemNames;
}

/// <summary>What the bar holds from now on.</summary>
public sealed class UIHeaderVisibleItemHubArgs : EventArgs
{
    /// <summary>Items with a counter, in their order; null for none.</summary>
    public List<string>? itemNames;

    public bool isShowProfile;
}

/// <summary>A counter has another value.</summary>
public sealed class UIHeaderNumberArgs : EventArgs
{
    /// <summary>Name of the item.</summary>
    public string numberId = "";

    public int targetValue;

    /// <summary>Whether it counts from <see cref="startValue"/> instead of from what it shows.</summary>
    public bool hasStartValue;

    public int startValue;
    public bool isPlayAnimation;

    /// <summary>Seconds of game time.</summary>
    public float animationDuration, animationDelay;

    public UIHeaderNumberArgs Clone() => (UIHeaderNumberArgs)MemberwiseClone();
}

public sealed class UIHeaderPowerArgs : EventArgs
{
    public long targetValue;
}

/// <summary>A counter is lifted above everything for a moment.</summary>
public sealed class UIHeaderHubSortingOrderArgs : EventArgs
{
    public string itemName = "";
}
