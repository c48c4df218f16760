namespace HammerHatch.Ui;

/// <summary>Remembers the colour of a button while it is grey, and why it is.</summary>
public sealed class ButtonFace : Component
{
    /// <summary>Its colour while it is of use; null for what has a face of its own, such as tabs and round buttons.</summary>
    public ButtonLook? Look { get; set; }

    public bool IsUsable { get; internal set; } = true;

    internal Words? Reason { get; set; }

    internal Action TellReason { get; }

    public ButtonFace() => TellReason = () =>
    {
        if (Reason is { } words && ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.Show(words.Read());
    };
}
