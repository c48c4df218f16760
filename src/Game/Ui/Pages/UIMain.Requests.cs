namespace HammerHatch.Ui;

/// <summary>
/// Who wants a page, and where. Each opening, closing or cancelling takes a new version; a request whose version is no longer the
/// last one of its page has been overtaken.
/// </summary>
public sealed partial class UIMain
{
    private readonly Dictionary<string, int> pageRequestVersions = new(StringComparer.Ordinal);
    private readonly Dictionary<string, PageOpenIntent> pageOpenIntents = new(StringComparer.Ordinal);
    private int nextPageRequestVersion;

    /// <summary>An opening whose page has not been placed yet.</summary>
    private readonly record struct PageOpenIntent(int Version, SceneObject Parent);

    /// <summary>Lets no page appear that is still loading for a group. What is on screen or being prepared stays.</summary>
    public void CancelPendingUI(UIPageType pageType)
    {
        if (GetGroup(pageType) is not { } group || pageOpenIntents.Count == 0) return;
        foreach (string address in pageOpenIntents.Where(entry => entry.Value.Parent == group).Select(entry => entry.Key).ToArray())
            InvalidatePageRequest(address);
    }

    private int BeginPageRequest(string address, SceneObject parent)
    {
        pageRequestVersions[address] = ++nextPageRequestVersion;
        pageOpenIntents[address] = new PageOpenIntent(nextPageRequestVersion, parent);
        return nextPageRequestVersion;
    }

    private void InvalidatePageRequest(string address)
    {
        if (string.IsNullOrEmpty(address)) return;
        pageRequestVersions[address] = ++nextPageRequestVersion;
        pageOpenIntents.Remove(address);
    }

    private bool IsCurrentPageRequest(string address, int version) => pageRequestVersions.TryGetValue(address, out int last) && last == version;

    private bool TryGetActivePageIntent(string address, out PageOpenIntent intent)
    {
        if (pageOpenIntents.TryGetValue(address, out intent) && IsCurrentPageRequest(address, intent.Version) && intent.Parent.Exists()) return true;
        pageOpenIntents.Remove(address);
        intent = default;
        return false;
    }

    private void CompletePageIntent(string address, int version)
    {
        if (pageOpenIntents.TryGetValue(address, out PageOpenIntent intent) && intent.Version == version) pageOpenIntents.Remove(address);
    }
}
