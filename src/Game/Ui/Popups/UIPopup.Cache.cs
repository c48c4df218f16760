namespace HammerHatch.Ui;

/// <summary>What the layer remembers of its popups: those to be used again, and whose header content is on show.</summary>
public sealed partial class UIPopup
{
    private readonly RecentlyUsed<PopupBase> dictCachedPopup = new();
    private readonly Dictionary<PopupBase, string> dictHeaderScopeByPopup = [];
    private ulong nextHeaderScopeId;

    /// <summary>How many popups it keeps beyond those that are open.</summary>
    public int maxCacheCount { get; init; } = 5;

    private PopupBase? FindCached(string name)
    {
        if (!dictCachedPopup.TryGet(name, out PopupBase? popup)) return null;
        if (popup.Exists()) return popup;
        dictCachedPopup.Remove(name);
        return null;
    }

    private bool IsKept(string name, PopupBase popup) => dictCachedPopup.TryGet(name, out PopupBase? kept) && kept == popup;

    private void Touch(string name) => dictCachedPopup.Touch(name);

    private void Keep(string name, PopupBase popup)
    {
        // One that opened another of its name while it was opening: the other is destroyed when it closes, or now if it has closed.
        if (FindCached(name) is { Object.ActiveInHierarchy: false } other && other != popup) other.Object.Destroy();
        dictCachedPopup.Set(name, popup);
        // Open ones count as just used and are never victims, so that there may be too many for a while.
        for (int rounds = dictCachedPopup.Count; rounds >= 0 && dictCachedPopup.Count > Math.Max(0, maxCacheCount); rounds--)
        {
            (string oldest, PopupBase candidate) = dictCachedPopup.Oldest;
            if (candidate.Exists() && candidate.Object.ActiveInHierarchy) dictCachedPopup.Touch(oldest);
            else
            {
                dictCachedPopup.Remove(oldest);
                candidate.Object.Destroy();
            }
        }
    }

    private void Forget(string name, PopupBase popup)
    {
        if (IsKept(name, popup)) dictCachedPopup.Remove(name);
    }

    private void EnterHeaderScope(PopupBase popup, PopupArgs args)
    {
        ExitHeaderScope(popup);
        if (args.headerName == null) return;
        string pageId = $"popup:{++nextHeaderScopeId}:{args.popupName}";
        if (HeaderControl.EnterPage(pageId, args.headerName, args.headerShowMode)) dictHeaderScopeByPopup[popup] = pageId;
    }

    private void ExitHeaderScope(PopupBase popup)
    {
        if (dictHeaderScopeByPopup.Remove(popup, out string? pageId)) HeaderControl.ExitPage(pageId);
    }

    private void ClearHeaderScopes()
    {
        string[] pageIds = [.. dictHeaderScopeByPopup.Values];
        dictHeaderScopeByPopup.Clear();
        for (int i = pageIds.Length - 1; i >= 0; i--) HeaderControl.ExitPage(pageIds[i]);
    }
}
