namespace HammerHatch.Ui;

/// <summary>
/// Keeps what the header shows in step with the open pages: each enters with its own content and leaves again, in any order.
/// Main thread only; the header has changed when these return.
/// </summary>
public static partial class HeaderControl
{
    private static readonly HeaderStateStack stateStack = new();

    /// <summary>Once a start, when items and tables are there. May be called again.</summary>
    public static void Init()
    {
        stateStack.Clear();
        currentPower = 0;
        RebuildAllHeaderHubItems();
        EventManager.StopListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
    }

    /// <summary>Lets a page say what the header shows. A header that the table lacks gives an empty bar.</summary>
    /// <param name="pageId">Whoever leaves names the same.</param>
    /// <param name="headerName">Entry of the header table; "" for an empty bar.</param>
    /// <returns>Whether the page was taken in.</returns>
    public static bool EnterPage(string? pageId, string? headerName, HeaderShowMode showMode)
    {
        if (string.IsNullOrEmpty(pageId)) return false;
        HeaderPolicy policy = new() { showMode = showMode };
        if (AllHeader.TryGet(headerName, out HeaderData? header))
        {
            policy.visibleItems = CollectHeaderItems(header);
            policy.isShowProfile = header.isShowProfile;
        }
        EnterPageInternal(pageId, policy);
        return true;
    }

    /// <summary>Takes a page's content away.</summary>
    public static void ExitPage(string? pageId)
    {
        if (stateStack.Pop(pageId)) ApplyCurrentState();
    }

    /// <summary>Shows the bar until the next page comes or goes.</summary>
    public static void OnShow() => EventManager.TriggerEvent(EventNameHeader.EVENT_HEADER_SHOW_UI, new UIHeaderArgs());

    /// <summary>Hides the bar until the next page comes or goes.</summary>
    public static void OnHide() => EventManager.TriggerEvent(EventNameHeader.EVENT_HEADER_HIDE_UI, new UIHeaderArgs());

    /// <summary>Forgets pages and table of an earlier run.</summary>
    public static void ResetRuntimeState()
    {
        AllHeader.Initialize(null);
        Init();
    }

    private static void EnterPageInternal(string pageId, HeaderPolicy policy)
    {
        stateStack.Push(new HeaderState
        {
            pageId = pageId,
            headerVariant = policy.headerVariant,
            isHeaderVisible = policy.showHeader,
            showMode = policy.showMode,
            priority = policy.priority,
            isShowProfile = policy.isShowProfile,
            visibleItems = policy.visibleItems,
        });
        ApplyCurrentState();
    }

    private static void ApplyCurrentState()
    {
        HeaderState state = stateStack.ResolveCurrentState();
        EventManager.TriggerEvent(EventNameHeader.EVENT_HEADER_APPLY_VISIBLE_ITEM_HUB_UI,
            new UIHeaderVisibleItemHubArgs { itemNames = state.visibleItems == null ? null : [.. state.visibleItems], isShowProfile = state.isShowProfile });
        foreach (string itemName in state.visibleItems ?? [])
            if (ItemControl.TryGetItemNum(itemName, out int count)) RefreshNumber(itemName, count, false);
        if (state.isHeaderVisible) OnShow();
        else OnHide();
    }
}
