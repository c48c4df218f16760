namespace HammerHatch.Ui;

public static class EventNameHeader
{
    public const string EVENT_HEADER_APPLY_VISIBLE_ITEM_HUB_UI = "EVENT_HEADER_APPLY_VISIBLE_ITEMS_UI";
    public const string EVENT_HEADER_SHOW_UI = "EVENT_HEADER_SHOW_UI";
    public const string EVENT_HEADER_HIDE_UI = "EVENT_HEADER_HIDE_UI";
}

/// <summary>The bar as a whole is shown or hidden.</summary>
public sealed class UIHeaderArgs : EventArgs;

/// <summary>What the bar holds from now on.</summary>
public sealed class UIHeaderVisibleItemHubArgs : EventArgs
{
    /// <summary>Items with a counter, in their order; null for none.</summary>
    public List<string>? itemNames;

    public bool isShowProfile;
}
