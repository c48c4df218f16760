namespace HammerHatch.Ui;

/// <summary>
/// Turns requests for messages into events for the layer that shows them. The loading cover stays as long as anybody holds it.
/// </summary>
public sealed class MessageManager : Singleton<MessageManager>
{
    private int loadingRefCount;
    private bool isLoadingVisible;
    private MsgArgs? loading;

    public void Init()
    {
        loadingRefCount = 0;
        isLoadingVisible = false;
    }

    /// <summary>Takes a hold on the loading cover; each needs its <see cref="HideLoading"/>.</summary>
    public void ShowLoading()
    {
        loadingRefCount++;
        if (isLoadingVisible) return;
        isLoadingVisible = true;
        TriggerMessage(loading = new MsgArgs { msgName = "msg_loading" });
    }

    public void HideLoading()
    {
        loadingRefCount = Math.Max(0, loadingRefCount - 1);
        if (loadingRefCount > 0 || !isLoadingVisible) return;
        isLoadingVisible = false;
        EventManager.TriggerEvent<EventArgs>(EventNameMsg.EVENT_MESSAGE_CLOSE_LOADING_UI, null);
    }

    public void ShowGenericMessage(string? content) => TriggerMessage(new MsgArgs { msgName = "msg_generic", content = content });

    public void ShowRestart(string? content) => TriggerMessage(new MsgArgs { msgName = "msg_restart", content = content });

    public void ShowConfirm(string? content, Action? onConfirm) =>
        TriggerMessage(new MsgArgs { msgName = "msg_confirm", content = content, onConfirm = onConfirm });

    public void ShowTimeout(Action? goOn) => TriggerMessage(new MsgArgs { msgName = "msg_timeout", onConfirm = goOn });

    public void Show(MsgArgs args) => TriggerMessage(args);

    public void TriggerMessage(MsgArgs args) => EventManager.TriggerEvent(EventNameMsg.EVENT_MESSAGE_UI, args);

    /// <summary>
    /// Whether a loading cover that has just been made is still wanted: it may have been released, or asked for anew, while its
    /// template was loading.
    /// </summary>
    internal bool IsLoadingWanted(MsgArgs? args) => isLoadingVisible && args == loading;
}

/// <summary>The game's door to messages that stand above everything else.</summary>
public static class MessageControl
{
    /// <inheritdoc cref="MessageManager.ShowLoading"/>
    public static void OnLoading() => MessageManager.Instance.ShowLoading();

    public static void CloseLoading() => MessageManager.Instance.HideLoading();

    public static void OnGenericMessage(string? content) => MessageManager.Instance.ShowGenericMessage(content);

    public static void OnRestart(string? content) => MessageManager.Instance.ShowRestart(content);

    /// <summary>Asks a question; the action runs only if the player agrees.</summary>
    public static void OnConfirm(string? content, Action? onConfirm) => MessageManager.Instance.ShowConfirm(content, onConfirm);

    /// <summary>The clock did not answer.</summary>
    /// <param name="goOn">What a player does who will not wait for it.</param>
    public static void OnTimeout(Action? goOn = null) => MessageManager.Instance.ShowTimeout(goOn);

    /// <summary>The game runs in another window; this one can only end.</summary>
    public static void OnOpenAlready() => OnShowMessage(new MsgArgs
    {
        msgName = "msg_open_already", content = LocalizationResolver.GetLocalization("message:open_already"), onConfirm = EngineRuntime.Current.RequestEnd,
    });

    /// <summary>Shows any template that carries a <see cref="MsgBase"/>.</summary>
    public static void OnShowMessage<T>(T args) where T : MsgArgs => MessageManager.Instance.Show(args);
}
