namespace HammerHatch.Ui;

/// <summary>Covers the screen until nobody holds the loading cover any more.</summary>
public sealed class MsgLoading : MsgBase
{
    public override void Init(MsgArgs? args)
    {
        base.Init(args);
        EventManager.StartListening<EventArgs>(EventNameMsg.EVENT_MESSAGE_CLOSE_LOADING_UI, OnEventClose);
        // It may have been released while its template was loading: then nobody will tell it to go.
        if (MessageManager.TryGetInstance(out MessageManager? manager) && !manager.IsLoadingWanted(args)) OnClose();
    }

    public void OnEventClose(EventArgs? args) => OnClose();

    protected override void OnDestroy() => EventManager.StopListening<EventArgs>(EventNameMsg.EVENT_MESSAGE_CLOSE_LOADING_UI, OnEventClose);
}
