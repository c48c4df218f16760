namespace HammerHatch.Ui;

/// <summary>What all open pages want the header to show, the oldest at the bottom, and what comes of it.</summary>
public sealed class HeaderStateStack
{
    private readonly List<string> stackOrder = [];
    private readonly Dictionary<string, HeaderState> statesByPage = new(StringComparer.Ordinal);

    /// <summary>Puts a page on top, also one that was in the stack before.</summary>
    public void Push(HeaderState? state)
    {
        if (string.IsNullOrEmpty(state?.pageId)) return;
        stackOrder.Remove(state.pageId);
        stackOrder.Add(state.pageId);
        statesByPage[state.pageId] = state.Clone();
    }

    /// <summary>Takes a page out, wherever it stands; false if it is not there.</summary>
    public bool Pop(string? pageId)
    {
        if (string.IsNullOrEmpty(pageId) || !statesByPage.Remove(pageId)) return false;
        stackOrder.Remove(pageId);
        return true;
    }

    public void Clear()
    {
        stackOrder.Clear();
        statesByPage.Clear();
    }

    /// <summary>Copies of all states, the bottom first.</summary>
    public List<HeaderState> GetOrderedStates() => [.. stackOrder.Select(pageId => statesByPage[pageId].Clone())];

    /// <summary>What the header shows now: a bar without content when no page is open.</summary>
    public HeaderState ResolveCurrentState()
    {
        HeaderState? current = null;
        foreach (HeaderState state in GetOrderedStates())
            current = current != null && state.showMode == HeaderShowMode.OverlayInherit ? MergeInherit(current, state) : state;
        return current ?? new HeaderState();
    }

    /// <summary>Only a missing item list is inherited; an empty one stays empty.</summary>
    private static HeaderState MergeInherit(HeaderState below, HeaderState overlay)
    {
        HeaderState merged = overlay.Clone();
        merged.visibleItems ??= below.visibleItems;
        return merged;
    }
}
