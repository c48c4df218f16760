namespace HammerHatch.Ui;

/// <summary>What happens to a popup's object when it closes.</summary>
public enum PopupCloseMode
{
    Destroy = 0,

    /// <summary>It stays for the next opening.</summary>
    Cache = 1,
}

public enum PopupDisplayLayer
{
    BelowHeader = 0,
    AboveHeader = 1,
}

/// <summary>
/// One request for a popup. Popups with data of their own derive theirs, which names the popup, so that callers only fill in the data.
/// A request serves one opening and completes exactly once.
/// </summary>
public class PopupArgs : EventArgs
{
    private bool isTaken, isCompleted, wasOpened;

    public PopupArgs()
    {
    }

    public PopupArgs(string popupName) => this.popupName = popupName;

    /// <summary>Address of the template, and name of the popup's object.</summary>
    public string popupName = "";

    /// <summary>Null for the popup's own.</summary>
    public PopupCloseMode? closeMode;

    /// <summary>Null for the popup's own.</summary>
    public PopupDisplayLayer? displayLayer;

    /// <summary>What the header shows meanwhile; "" for a header without counters, null to leave it as it is.</summary>
    public string? headerName;

    public HeaderShowMode headerShowMode = HeaderShowMode.OverlayOverride;

    /// <summary>Called once, right after the popup has opened.</summary>
    public Action? onOpened;

    /// <summary>Called once, when the request is over: the popup closed, or it never opened.</summary>
    public Action? callback;

    /// <summary>The popup was shown for this request.</summary>
    public bool WasOpened => wasOpened;

    public bool IsCompleted => isCompleted;

    public bool HasHeaderScope => headerName != null;

    /// <summary>It has had its opening, or will never have one.</summary>
    internal bool IsUsed => isTaken || isCompleted;

    /// <summary>The layer of popups takes it for its opening.</summary>
    internal void Take() => isTaken = true;

    public void MarkOpened() => wasOpened = true;

    public void Complete()
    {
        if (isCompleted) return;
        isCompleted = true;
        callback?.Invoke();
    }
}
