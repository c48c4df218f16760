namespace HammerHatch.Ui;

public static class EventNamePopup
{
    public const string EVENT_POPUP_UI = "OnPopupUI";
    public const string EVENT_CLOSE_POPUP_UI = "OnClosePopupUI";
    public const string EVENT_CLOSE_ALL_POPUP_UI = "OnCloseAllPopupUI";
}

/// <summary>What becomes of a popup that closes.</summary>
public enum PopupCloseMode
{
    Destroy = 0,

    /// <summary>It stays for the next time.</summary>
    Cache = 1,
}

public enum PopupDisplayLayer
{
    BelowHeader = 0,
    AboveHeader = 1,
}

/// <summary>A request for a popup; each popup adds its own data.</summary>
public class PopupArgs : EventArgs
{
    /// <summary>Address of the popup's template.</summary>
    public string popupName = "";

    /// <summary>Instead of the popup's own.</summary>
    public PopupCloseMode? closeMode;

    /// <summary>Instead of the popup's own.</summary>
    public PopupDisplayLayer? displayLayer;

    /// <summary>The header entry that shows with the popup: none for no change, an empty one for a header without counters.</summary>
    public string? headerName;

    public HeaderShowMode headerShowMode = HeaderShowMode.OverlayOverride;

    /// <summary>Called when the popup has opened.</summary>
    public Action? onOpened;

    /// <summary>Called once when the request is over: closed, cancelled or failed.</summary>
    public Action? callback;

    public bool WasOpened { get; private set; }

    public bool IsCompleted { get; private set; }

    public bool HasHeaderScope => headerName != null;

    public void MarkOpened() => WasOpened = true;

    public void Complete()
    {
        if (IsCompleted) return;
        IsCompleted = true;
        callback?.Invoke();
    }
}
