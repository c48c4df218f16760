namespace HammerHatch.Ui;

/// <summary>
/// Something that can lie over the pages and has an answer to the keys: a message, a tooltip, a popup, a lock. While it wants them,
/// nothing below it hears of any. It makes itself known by <see cref="UIScreen.AddKeys"/>.
/// </summary>
public interface IKeyReader
{
    /// <summary>It is on the screen at this moment.</summary>
    bool WantsKeys { get; }

    /// <summary>Escape: away with it, if it can be left without an answer.</summary>
    void OnBack() { }

    /// <summary>Enter or space: its main button.</summary>
    void OnConfirm() { }
}

/// <summary>Hands the keys of each frame to whatever lies on top.</summary>
public sealed class UIKeys : Component, IFrameUpdate
{
    public void FrameUpdate()
    {
        if (UiSystem.KeysTaken) return;
        InputKeys keys = EngineRuntime.Current.Input.Keys;
        if ((keys & InputKeys.Escape) != 0) UIScreen.Back();
        else if ((keys & (InputKeys.Enter | InputKeys.Space)) != 0) UIScreen.Confirm();
    }
}
