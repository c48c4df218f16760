using HammerHatch.Core;

namespace HammerHatch.Ui;

/// <summary>Requests for popups. The popup layer hears them through the event bus and registers how it is asked what shows.</summary>
public static class PopupControl
{
    private static readonly List<Func<PopupArgs, bool>> playerPopupBlockers = [];
    private static Func<bool>? activePopupQuery;

    /// <summary>A popup has closed, or a request ended while none shows.</summary>
    public static event Action? PopupClosed;

    /// <summary>Whether a popup shows or is about to.</summary>
    public static bool HasActivePopup => activePopupQuery?.Invoke() == true;

    public static void OpenInternal<T>(T args) where T : PopupArgs => EventManager.TriggerEvent<PopupArgs>(EventNamePopup.EVENT_POPUP_UI, args);

    /// <summary>Opens a popup and waits until its request is over.</summary>
    /// <returns>Whether it was open.</returns>
    public static async Task<bool> OpenInternalAsync<T>(T? args, CancellationToken cancellationToken = default) where T : PopupArgs
    {
        if (args == null || string.IsNullOrEmpty(args.popupName) || activePopupQuery == null) return false;
        var completion = new TaskCompletionSource<bool>();
        bool cancelled = false;
        Action? ownCallback = args.callback;
        args.callback = () =>
        {
            try { ownCallback?.Invoke(); }
            finally { completion.TrySetResult(!cancelled && args.WasOpened); }
        };
        using CancellationTokenRegistration registration = cancellationToken.Register(() =>
        {
            cancelled = true;
            Close(args.popupName);
            completion.TrySetResult(false);
        });
        cancellationToken.ThrowIfCancellationRequested();
        OpenInternal(args);
        bool opened = await completion.Task;
        if (cancelled) throw new OperationCanceledException(cancellationToken);
        return opened;
    }

    /// <summary>Opens a popup that the game shows by itself, unless one is open or somebody objects.</summary>
    public static bool TryOnPlayerPopup<T>(T? args) where T : PopupArgs
    {
        if (args == null || string.IsNullOrEmpty(args.popupName) || HasActivePopup) return false;
        foreach (Func<PopupArgs, bool> blocks in playerPopupBlockers)
            if (blocks(args)) return false;
        OpenInternal(args);
        return true;
    }

    public static void Close(string? popupName)
    {
        if (!string.IsNullOrEmpty(popupName)) EventManager.TriggerEvent(EventNamePopup.EVENT_CLOSE_POPUP_UI, new PopupArgs { popupName = popupName });
    }

    public static void CloseAll() => EventManager.TriggerEvent(EventNamePopup.EVENT_CLOSE_ALL_POPUP_UI, new PopupArgs());

    public static void RegisterPlayerPopupBlocker(Func<PopupArgs, bool>? blocker)
    {
        if (blocker != null && !playerPopupBlockers.Contains(blocker)) playerPopupBlockers.Add(blocker);
    }

    public static void UnregisterPlayerPopupBlocker(Func<PopupArgs, bool> blocker) => playerPopupBlockers.Remove(blocker);

    public static void RegisterActivePopupQuery(Func<bool> query) => activePopupQuery = query;

    /// <summary>Forgets the query if it is the one that is registered.</summary>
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
