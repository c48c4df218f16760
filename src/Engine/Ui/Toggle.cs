/*
 * Holds an on/off state flipped by clicks or code; both go through SetWithoutNotify, which updates
 * the mark, and the property then raises the event.
 */
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>A switch that turns with each click.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool isOn;
    private SceneObject? mark;

    /// <summary>Setting another state calls <see cref="ValueChanged"/>.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            // Ends the call when a listener writes the same state back, which would otherwise
            // recurse.
            if (isOn == value) return;
            SetWithoutNotify(value);
            ValueChanged?.Invoke(value);
        }
    }

    /// <summary>Shown while it is on.</summary>
    public SceneObject? Mark
    {
        get => mark;
        set
        {
            mark = value;
            // A mark assigned later takes on the current state; the replaced one stays as it was.
            if (mark != null) mark.Active = isOn;
        }
    }

    public event Action<bool>? ValueChanged;

    public void SetWithoutNotify(bool on)
    {
        isOn = on;
        if (mark != null) mark.Active = on;
        OnLookChanged();
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (CanInteract) IsOn = !isOn;
    }
}
