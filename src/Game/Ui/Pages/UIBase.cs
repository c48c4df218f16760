namespace HammerHatch.Ui;

/// <summary>Base of the component on the root of every page.</summary>
public abstract class UIBase : Component
{
    /// <summary>Called once when the page closes; pages take it from the arguments that they are opened with.</summary>
    public Action? callbackClose;

    /// <summary>Takes the page off the screen. It stays alive and is shown again by the next opening.</summary>
    public void CloseUI()
    {
        Action? callback = callbackClose;
        callbackClose = null;
        try { callback?.Invoke(); }
        finally
        {
            if (UIMain.TryGetInstance(out UIMain? main)) main.CloseUI(Object);
        }
    }
}
