namespace HammerHatch.Ui;

/// <summary>A request to the user interface.</summary>
public class UIBaseArgs : EventArgs
{
    /// <summary>Called when what was asked for closes.</summary>
    public Action? callbackClose;
}
