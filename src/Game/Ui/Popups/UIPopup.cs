using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>
/// The layer that holds all popups: it makes or reuses them, puts them below or above the header, and gives each its own header
/// content while it is open. Requests arrive through <see cref="PopupControl"/>.
/// </summary>
public sealed partial class UIPopup : Component, IKeyReader
{
    private readonly Listeners listeners = new();
    private readonly HashSet<PopupArgs> pendingOpenArgs = [];
    private readonly Func<bool> activePopupQuery;
    private int pendingOpenCount, openGeneration;

    public UIPopup() => activePopupQuery = HasActivePopup;

    /// <summary>Holds open popups below the header.</summary>
    public SceneObject? groupActive { get; init; }

    /// <summary>Holds open popups above the header.</summary>
    public SceneObject? groupAboveHeader { get; init; }

    /// <summary>Holds closed popups that are kept.</summary>
    public SceneObject? groupCache { get; init; }

    private SceneObject ActiveRoot => groupActive ?? Object;

    private SceneObject AboveHeaderRoot => groupAboveHeader ?? ActiveRoot;

    private SceneObject CacheRoot => groupCache ?? Object;

    protected override void OnStart()
    {
        if (groupAboveHeader == null) GLog.LogError("=== UIPopup: groupAboveHeader 未配置，覆盖 Header 的 Popup 将回退到普通层级 ===");
        PopupControl.RegisterActivePopupQuery(activePopupQuery);
        UIScreen.AddKeys(this, UiRoot.AboveHeaderOrder);
        listeners.Add<PopupArgs>(EventNamePopup.EVENT_POPUP_UI, OnPopup);
        listeners.Add<PopupArgs>(EventNamePopup.EVENT_CLOSE_POPUP_UI, CloseByName);
        listeners.Add<PopupArgs>(EventNamePopup.EVENT_CLOSE_ALL_POPUP_UI, CloseAllPopup);
    }

    protected override void OnDestroy()
    {
        CancelPendingOpens();
        ClearHeaderScopes();
        PopupControl.UnregisterActivePopupQuery(activePopupQuery);
        UIScreen.RemoveKeys(this);
        listeners.End();
    }

    /// <summary>Whether a popup shows or is on its way.</summary>
    public bool HasActivePopup()
    {
        foreach (PopupArgs args in pendingOpenArgs)
            if (!args.IsCompleted) return true;
        return TopPopup() != null;
    }

    private PopupBase? TopPopup() => TopIn(AboveHeaderRoot) ?? TopIn(ActiveRoot);

    private static PopupBase? TopIn(SceneObject root)
    {
        for (int i = root.Children.Count - 1; i >= 0; i--)
            if (root.Children[i].Active && root.Children[i].Get<PopupBase>() is { } popup && popup.Exists()) return popup;
        return null;
    }

    private void OnPopup(PopupArgs? args)
    {
        if (args?.IsUsed == true)
        {
            GLog.LogError($"=== UIPopup: request for [{args.popupName}] was used before, each opening needs its own ===");
            return;
        }
        args?.Take();
        OpenTrackedPopupAsync(args, openGeneration).Forget(exception =>
        {
            args?.Complete();
            GLog.LogError("=== UIPopup: unhandled popup open failure [" + args?.popupName + "] ===\n" + exception);
        });
        if (args != null) CoverUntilShown(args).Forget();
    }

    /// <summary>
    /// While a popup loads, what lies beneath is as much out of reach as when it shows: the second touch of a double click must not
    /// ask for another one.
    /// </summary>
    private async Task CoverUntilShown(PopupArgs args)
    {
        while (!args.WasOpened && !args.IsCompleted && this.Exists())
        {
            UIInputBlocker.AbsorbOneFrame(AboveHeaderRoot, Object);
            await Wait.NextFrame();
        }
    }

    private async Task OpenTrackedPopupAsync(PopupArgs? args, int requestGeneration)
    {
        pendingOpenCount++;
        if (args != null) pendingOpenArgs.Add(args);
        try { await OpenPopupAsync(args, requestGeneration); }
        finally
        {
            if (args != null) pendingOpenArgs.Remove(args);
            if (--pendingOpenCount == 0 && this.Exists() && TopPopup() == null) PopupControl.NotifyPopupClosed();
        }
    }

    private async Task OpenPopupAsync(PopupArgs? args, int requestGeneration)
    {
        if (string.IsNullOrEmpty(args?.popupName))
        {
            args?.Complete();
            GLog.LogError("=== UIPopup: popup args or popupName is null ===");
            return;
        }
        if (ReopenCached(args)) return;

        Template? template;
        try { template = await GameAsset.GetPrefabAsync(args.popupName); }
        catch (Exception exception)
        {
            args.Complete();
            GLog.LogError($"=== UIPopup: prefab load failed [{args.popupName}] ===\n{exception}");
            return;
        }
        if (template == null)
        {
            args.Complete();
            GLog.LogError("=== UIPopup: prefab is null [" + args.popupName + "] ===");
            return;
        }
        if (args.IsCompleted) return;
        if (requestGeneration != openGeneration || !this.Exists())
        {
            args.Complete();
            return;
        }
        // Somebody else may have waited for the same one.
        if (ReopenCached(args)) return;
        if (template.Prototype.Get<PopupBase>() is not { } defaults)
        {
            args.Complete();
            GLog.LogError("=== UIPopup: PopupBase not found on " + args.popupName + " ===");
            return;
        }
        OpenNew(template, args, ResolveActiveRoot(args, defaults));
    }

    /// <summary>Shows a popup that was kept, or is still open for an older request; false where there is none.</summary>
    private bool ReopenCached(PopupArgs args)
    {
        if (FindCached(args.popupName) is not { } popup) return false;
        PopupArgs? replaced = null;
        try
        {
            popup.Object.SetParent(ResolveActiveRoot(args, popup));
            replaced = popup.PrepareOpen(args);
            Show(popup, args);
            Touch(args.popupName);
            return true;
        }
        catch (Exception exception)
        {
            GiveUp(popup, args);
            GLog.LogError($"=== UIPopup: cached popup OnOpen failed [{args.popupName}] ===\n{exception}");
            throw;
        }
        finally { replaced?.Complete(); }
    }

    private void OpenNew(Template template, PopupArgs args, SceneObject parent)
    {
        PopupBase? popup = null;
        try
        {
            SceneObject made = template.Instantiate(parent, copy => copy.Name = args.popupName);
            popup = made.Get<PopupBase>()!;
            popup.SetCloseCallBack(() => OnPopupClosed(popup, args.popupName));
            popup.PrepareOpen(args);
            Show(popup, args);
            if (popup.CurrentCloseMode == PopupCloseMode.Cache && popup.Exists()) Keep(args.popupName, popup);
        }
        catch (Exception exception)
        {
            GiveUp(popup, args);
            GLog.LogError($"=== UIPopup: popup init failed [{args.popupName}] ===\n{exception}");
            throw;
        }
    }

    private void Show(PopupBase popup, PopupArgs args)
    {
        // One that has closed itself meanwhile has left its header too, and would never leave it again.
        if (popup.Begin(args)) EnterHeaderScope(popup, args);
        args.MarkOpened();
        args.onOpened?.Invoke();
    }

    private void GiveUp(PopupBase? popup, PopupArgs args)
    {
        if (popup != null)
        {
            ExitHeaderScope(popup);
            Forget(args.popupName, popup);
            popup.Object.Active = false;
            popup.Object.Destroy();
        }
        args.Complete();
    }

    private SceneObject ResolveActiveRoot(PopupArgs args, PopupBase popup) =>
        (args.displayLayer ?? popup.DefaultDisplayLayer) == PopupDisplayLayer.AboveHeader || UIScreen.IsHeaderCovered ? AboveHeaderRoot : ActiveRoot;

    /// <summary>The last step of every closing.</summary>
    private void OnPopupClosed(PopupBase popup, string name)
    {
        UIInputBlocker.AbsorbOneFrame(popup.Object.Parent, Object);
        ExitHeaderScope(popup);
        // Of two with one name only one is kept; the other would never be found again.
        if (popup.Exists() && popup.CurrentCloseMode == PopupCloseMode.Cache && IsKept(name, popup)) popup.Object.SetParent(CacheRoot);
        else
        {
            Forget(name, popup);
            popup.Object.Destroy();
        }
        PopupControl.NotifyPopupClosed();
    }
}
