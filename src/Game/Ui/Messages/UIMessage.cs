/*
 * Listens for message requests, loads the template each one names, instantiates it under this
 * object and passes the request to its MsgBase. Keys are wanted only while an active message
 * exists, and go to the last one found. Loading is asynchronous, so IsShowing can still be false
 * just after a request.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>The layer on which messages are made, each on top of the others.</summary>
public sealed class UIMessage : Component, IKeyReader
{
    private static UIMessage? layer;

    /// <summary>Whether a message holds the screen.</summary>
    public static bool IsShowing => layer.Exists() && layer.Top != null;

    bool IKeyReader.WantsKeys => Top != null;

    private MsgBase? Top => Object.FindAll<MsgBase>(includeInactive: false).LastOrDefault();

    void IKeyReader.OnBack() => Top?.OnEscape();

    /// <summary>
    /// Calling MsgBase.OnConfirm here would close a MsgRestart without restarting.
    /// </summary>
    void IKeyReader.OnConfirm() => Top?.Object.PressMain();

    protected override void OnStart()
    {
        layer = this;
        UIScreen.AddKeys(this, UiRoot.MessageOrder);
        EventManager.StartListening<MsgArgs>(EventNameMsg.EVENT_MESSAGE_UI, OnMessageUI);
    }

    protected override void OnDestroy()
    {
        // A newer layer may already have taken the field.
        if (layer == this) layer = null;
        UIScreen.RemoveKeys(this);
        EventManager.StopListening<MsgArgs>(EventNameMsg.EVENT_MESSAGE_UI, OnMessageUI);
    }

    private void OnMessageUI(MsgArgs args) => OnAsyncCreateMessageUI(args).Forget();

    private async Task OnAsyncCreateMessageUI(MsgArgs args)
    {
        try
        {
            Template? template = await GameAsset.GetPrefabAsync(args.msgName);
            // The layer can be destroyed during the await.
            if (!this.Exists()) return;
            if (template == null) throw new InvalidOperationException($"There is no message '{args.msgName}'.");
            SceneObject view = template.Instantiate(Object);
            try { (view.Get<MsgBase>() ?? throw new InvalidOperationException($"'{args.msgName}' is no message.")).Init(args); }
            catch
            {
                // A view whose Init failed must not stay as the top message.
                view.Destroy();
                throw;
            }
        }
        catch (Exception exception)
        {
            // The task is forgotten, so the requester never learns of a failure.
            GLog.LogError("Error creating message UI: " + exception.Message);
        }
    }
}
