using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Ui;

/// <summary>Something that reacts to the pointer and can be locked.</summary>
public abstract class Control : Component, IPointerPress, IPointerHover
{
    private bool interactable = true;

    /// <summary>Its own switch. Locked, it still keeps touches from what lies behind.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            if (!value) IsPressed = false;
            OnLookChanged();
        }
    }

    /// <summary>Whether it reacts now: it and the groups around it are unlocked.</summary>
    public bool CanInteract => interactable && IsActiveAndEnabled && CanvasGroup.AllowsInput(Object);

    /// <summary>Held down right now.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>A mouse hovers over it.</summary>
    public bool IsHovered { get; private set; }

    /// <summary>Raised when it is pressed, released, hovered, left, locked or unlocked; for what changes its look.</summary>
    public event Action? LookChanged;

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (!CanInteract) return;
        IsPressed = true;
        OnLookChanged();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        if (!IsPressed) return;
        IsPressed = false;
        OnLookChanged();
    }

    public void OnPointerEnter(PointerEvent e)
    {
        IsHovered = true;
        OnLookChanged();
    }

    public void OnPointerExit(PointerEvent e)
    {
        IsHovered = false;
        OnLookChanged();
    }

    protected internal override void OnDisable()
    {
        if (!IsPressed && !IsHovered) return;
        IsPressed = IsHovered = false;
        OnLookChanged();
    }

    private protected void OnLookChanged() => LookChanged?.Invoke();
}

/// <summary>Calls its handlers when it is clicked. It needs a graphic on its object or below it that catches touches.</summary>
public sealed class Button : Control, IPointerClick
{
    /// <summary>Handlers in the order in which they were added. One that throws is logged, and the next is called.</summary>
    public event Action? Clicked;

    /// <summary>What a click does instead of calling the handlers, while the button can be pressed to no use; null while it is of use.</summary>
    public Action? Refusal { get; set; }

    /// <summary>Takes all handlers off.</summary>
    public void ClearHandlers() => Clicked = null;

    /// <summary>Does what a click does, unless it is locked.</summary>
    public void Click()
    {
        if (!CanInteract) return;
        if (Refusal != null)
        {
            Call(Refusal);
            return;
        }
        if (Clicked == null) return;
        foreach (Delegate handler in Clicked.GetInvocationList()) Call((Action)handler);
    }

    private void Call(Action handler)
    {
        try { handler(); }
        catch (Exception exception) { Log.Exception(exception, Object); }
    }

    void IPointerClick.OnPointerClick(PointerEvent e) => Click();
}
