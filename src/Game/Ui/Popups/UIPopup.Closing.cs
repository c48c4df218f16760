namespace HammerHatch.Ui;

/// <summary>How popups leave: by the keys, by their name, all at once.</summary>
public sealed partial class UIPopup
{
    /// <summary>One that still loads keeps them from the page already.</summary>
    bool IKeyReader.WantsKeys => HasActivePopup();

    void IKeyReader.OnBack()
    {
        if (TopPopup() is { ClosesByEscape: true } popup) popup.OnEscape();
    }

    void IKeyReader.OnConfirm() => TopPopup()?.Object.PressMain();

    private void CloseByName(PopupArgs? args)
    {
        if (string.IsNullOrEmpty(args?.popupName)) return;
        foreach (PopupArgs pending in pendingOpenArgs.Where(pending => pending.popupName == args.popupName).ToArray()) pending.Complete();
        (OpenPopupIn(AboveHeaderRoot, args.popupName) ?? OpenPopupIn(ActiveRoot, args.popupName))?.OnClose();
    }

    /// <summary>The first open popup of a name; one that is closing already does not hide another one.</summary>
    private static PopupBase? OpenPopupIn(SceneObject root, string name)
    {
        foreach (SceneObject child in root.Children)
            if (child.Name == name && child.Get<PopupBase>() is { IsClosing: false } popup && popup.Exists()) return popup;
        return null;
    }

    private void CloseAllPopup(PopupArgs? args)
    {
        CancelPendingOpens();
        CloseAllIn(AboveHeaderRoot);
        if (ActiveRoot != AboveHeaderRoot) CloseAllIn(ActiveRoot);
        if (!HasActivePopup()) PopupControl.NotifyPopupClosed();
    }

    private static void CloseAllIn(SceneObject root)
    {
        // From a copy: what closes at once leaves the list, and callbacks may open others.
        foreach (SceneObject child in root.Children.Reverse().ToArray())
            if (child.Get<PopupBase>() is { } popup && popup.Exists()) popup.OnClose();
    }

    private void CancelPendingOpens()
    {
        openGeneration++;
        foreach (PopupArgs args in pendingOpenArgs.ToArray()) args.Complete();
    }
}
