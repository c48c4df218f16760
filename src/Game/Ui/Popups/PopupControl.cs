namespace HammerHatch.Ui;

public static class EventNamePopup
{
    /// <summary>Open a popup.</summary>
    public const string EVENT_POPUP_UI = "OnPopupUI";

    /// <summary>Close the popup of a name.</summary>
    public const string EVENT_CLOSE_POPUP_UI = "OnClosePopupUI";

    public const string EVENT_CLOSE_ALL_POPUP_UI = "OnCloseAllPopupUI";
}

/// <summary>The game's door to popups. Main thread only.</summary>
public static class PopupControl
{
    private static readonly List<Func<PopupArgs, bool>> playerPopupBlockers = [];
    private static Func<bool>? activePopupQuery;

    /// <summary>Raised when a popup has closed, or an opening came to nothing and nothing else shows.</summary>
    public static event Action? PopupClosed;

    /// <summary>Whether a popup shows or is on its way.</summary>
    public static bool HasActivePopup => activePopupQuery?.Invoke() ?? false;

    /// <summary>Opens a popup. The request's own callback tells when it is over.</summary>
    public static void OpenInternal(PopupArgs args) => EventManager.TriggerEvent(EventNamePopup.EVENT_POPUP_UI, args);

    /// <summary>
    /// Opens a popup and waits until it has closed. False when it never opened. Cancelling closes the popup of that name and ends
    /// the wait with an <see cref="OperationCanceledException"/>.
    /// </summary>
    public static async Task<bool> OpenInternalAsync(PopupArgs? args, CancellationToken cancellationToken = default)
    {
        if (string.IsNullOrEmpty(args?.popupName) || activePopupQuery == null) return false;
        if (args.IsUsed)
        {
            // Reports it; there is nothing to wait for.
            OpenInternal(args);
            return false;
        }
        var completion = new TaskCompletionSource<bool>();
        bool cancelled = false;
        Action? callback = args.callback;
        args.callback = () =>
        {
            try { callback?.Invoke(); }
            finally { completion.TrySetResult(!cancelled && args.WasOpened); }
        };
        using CancellationTokenRegistration registration = cancellationToken.Register(() =>
        {
            cancelled = true;
            Close(args.popupName);
            completion.TrySetResult(false);
        });
        if (!cancelled)
        {
            OpenInternal(args);
            bool opened = await completion.Task;
            if (!cancelled) return opened;
        }
        throw new OperationCanceledException(cancellationToken);
    }

    /// <summary>
    /// Opens a popup that the game shows of its own accord, not in answer to a touch: only when no other one shows and nobody
    /// objects. Answers whether it was asked for.
    /// </summary>
    public static bool TryOnPlayerPopup(PopupArgs? args)
    {
        if (string.IsNullOrEmpty(args?.popupName) || HasActivePopup) return false;
        foreach (Func<PopupArgs, bool> blocks in playerPopupBlockers)
            if (blocks(args)) return false;
        OpenInternal(args);
        return true;
    }

    public static void Close(string? popupName)
    {
        if (!string.IsNullOrEmpty(popupName)) EventManager.TriggerEvent(EventNamePopup.EVENT_CLOSE_POPUP_UI, new PopupArgs(popupName));
    }

    public static void CloseAll() => EventManager.TriggerEvent(EventNamePopup.EVENT_CLOSE_ALL_POPUP_UI, new PopupArgs());

    /// <summary>Adds somebody who may object to popups of the game's own accord, by answering true.</summary>
    public static void RegisterPlayerPopupBlocker(Func<PopupArgs, bool>? blocker)
    {
        if (blocker != null && !playerPopupBlockers.Contains(blocker)) playerPopupBlockers.Add(blocker);
    }

    public static void UnregisterPlayerPopupBlocker(Func<PopupArgs, bool>? blocker)
    {
        if (blocker != null) playerPopupBlockers.Remove(blocker);
    }

    public static void RegisterActivePopupQuery(Func<bool> query) => activePopupQuery = query;

    public static void UnregisterActivePopupQuery(Func<bool> query)
    {
        if (activePopupQuery == query) activePopupQuery = null;
    }

    public static void NotifyPopupClosed() => PopupClosed?.Invoke();

    public static void ResetRuntimeState()
    {
        playerPopupBlockers.Clear();
        activePopupQuery = null;
        PopupClosed = null;
    }
}
