/*
 * Polls the Escape key each frame and calls Close unless typing, blocked input, a message, a popup
 * or an acted scene has precedence.
 */
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>Lets the Escape key close its page, if nothing lies over it.</summary>
public sealed class EscapeCloses : Component, IFrameUpdate
{
    public required Action Close { get; init; }

    public void FrameUpdate()
    {
        if ((EngineRuntime.Current.Input.Keys & InputKeys.Escape) == 0 || UiSystem.KeysTaken || UIInputBlocker.IsInputSuppressed || UIMessage.IsShowing || PopupControl.HasActivePopup) return;
        if (ActingSystem.TryGetInstance(out ActingSystem? acting) && acting.IsActing) return;
        // Only the last sibling carrying a UIBase may close; siblings without one are ignored.
        if (Object.Parent is { } group && group.Children.LastOrDefault(page => page.Exists() && page.Get<UIBase>() != null) == Object) Close();
    }
}
