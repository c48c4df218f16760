using System.Numerics;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Ui;

/// <summary>What the pointer does, in virtual pixels, y up. One instance is used again and again: copy what you want to keep.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Steps of the wheel, away from the user positive.</summary>
    public float Wheel { get; internal set; }
}

/// <summary>
/// Hears about presses. Events go to the nearest object upwards with a component that handles them, and there to all that do.
/// </summary>
public interface IPointerPress
{
    void OnPointerDown(PointerEvent e);

    /// <summary>Comes for every press, wherever the pointer is by then; also when a drag is handed to another object.</summary>
    void OnPointerUp(PointerEvent e);
}

/// <summary>Hears of clicks: pressed and released over the same object without a drag that somebody took.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>Hears when a pointer comes over its object or anything below it, and when it leaves.</summary>
public interface IPointerHover
{
    void OnPointerEnter(PointerEvent e);

    void OnPointerExit(PointerEvent e);
}

/// <summary>Takes drags. The object on which a drag begins keeps it until the pointer goes up.</summary>
public interface IPointerDrag
{
    /// <summary>The pointer went down and may start a drag.</summary>
    void OnPrepareDrag(PointerEvent e) { }

    void OnBeginDrag(PointerEvent e) { }

    void OnDrag(PointerEvent e);

    void OnEndDrag(PointerEvent e) { }
}

/// <summary>Takes the mouse wheel.</summary>
public interface IPointerWheel
{
    void OnWheel(PointerEvent e);
}

/// <summary>Can hold the keys; see <see cref="UiSystem.Focus"/>.</summary>
public interface IKeyFocus
{
    /// <summary>Where letters appear, in virtual pixels; the system's input method offers its signs beside it. Null for who takes only keys.</summary>
    Area? WritingPlace => null;

    void OnFocus(bool focused);

    /// <param name="keys">Keys that went down.</param>
    /// <param name="typed">Letters that were typed.</param>
    void OnKeys(InputKeys keys, string typed);
}
