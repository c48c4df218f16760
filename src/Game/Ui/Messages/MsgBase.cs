namespace HammerHatch.Ui;

/// <summary>Base of the component on the root of every message.</summary>
public abstract class MsgBase : Component
{
    private Action? onConfirm;

    /// <summary>Called once, when the message has been made.</summary>
    public virtual void Init(MsgArgs? args) => onConfirm = args?.onConfirm;

    /// <summary>The player agrees: does what was asked for, then closes.</summary>
    public virtual void OnConfirm()
    {
        Action? action = onConfirm;
        onConfirm = null;
        try { action?.Invoke(); }
        finally { OnClose(); }
    }

    /// <summary>Closes without doing anything.</summary>
    public void OnClose()
    {
        if (Object.Exists()) Object.Destroy();
    }

    /// <summary>The Escape key. Most messages need an answer and stay.</summary>
    public virtual void OnEscape() { }
}
