/*
 * Finds the topmost object under the pointer once per Run and turns the frame's pointer and key
 * state into calls on component interfaces. Hovering comes first, then the press, movement,
 * release, wheel and keys, so a tap that begins and ends within one frame still clicks. Target
 * climbs to the nearest object that handles an interface, and Send calls the active handlers
 * there. Fields carry press, drag, hover and focus from frame to frame.
 */
using System.Numerics;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Ui;

/// <summary>Turns what pointer and keys did in a frame into events for the objects under them.</summary>
internal sealed class PointerInput(DrawOrder order)
{
    /// <summary>A pressed pointer that moved this far drags, in pixels.</summary>
    private const float DragDistance = 16;

    private readonly PointerEvent e = new();
    private readonly List<SceneObject> hovered = [], under = [];
    /// <summary>
    /// Each kind of event climbs on its own, so these can differ: over a button in a list, the
    /// first two may be the button and dragged the list.
    /// </summary>
    private SceneObject? pressed, clicked, dragged;
    private bool isDown, isDragging;

    /// <summary>The topmost object under the pointer that catches touches.</summary>
    public SceneObject? Over { get; private set; }

    /// <summary>Null while there is no pointer.</summary>
    public Vector2? Place { get; private set; }

    public IKeyFocus? Focused { get; private set; }

    public bool KeysTaken { get; private set; }

    public void Run(InputFrame input)
    {
        Vector2 last = Place ?? input.Pointer;
        e.Position = input.Pointer;
        e.Delta = input.Pointer - last;
        e.Wheel = input.Wheel;
        // Released counts too, or a touch lifted in this frame would have no object under it and
        // could not click.
        bool present = input.HasMouse || input.Held || input.Pressed || input.Released;
        if (present && input.Pointer is { X: >= 0, Y: >= 0 }) Place = input.Pointer;
        Over = present ? order.Hit(input.Pointer)?.Object : null;
        Hover();

        // A press still open when another begins, or when the pointer is neither held nor
        // released, ends here without a click.
        if (isDown && (input.Pressed || !input.Held && !input.Released)) Release(false);
        if (input.Pressed) Press();
        if (isDown) Move();
        if (isDown && input.Released) Release(true);
        if (input.Wheel != 0 && Over != null) Send(Target<IPointerWheel>(Over), static (IPointerWheel to, PointerEvent e) => to.OnWheel(e));
        Keys(input);
    }

    public void Focus(IKeyFocus? target)
    {
        if (Focused == target) return;
        IKeyFocus? old = Focused;
        Focused = target;
        old?.OnFocus(false);
        // The old holder may have moved the focus inside its OnFocus; then target no longer holds
        // it and must not be told that it does.
        if (Focused == target) target?.OnFocus(true);
    }

    private void Press()
    {
        isDown = true;
        isDragging = false;
        e.PressPosition = e.Position;
        e.Delta = default;
        pressed = Target<IPointerPress>(Over);
        clicked = Target<IPointerClick>(Over);
        dragged = Target<IPointerDrag>(Over);
        if (Focused is Component focused && Target<IKeyFocus>(Over) != focused.Object) Focus(null);
        Send(pressed, static (IPointerPress to, PointerEvent e) => to.OnPointerDown(e));
        Send(dragged, static (IPointerDrag to, PointerEvent e) => to.OnPrepareDrag(e));
    }

    private void Move()
    {
        if (dragged == null) return;
        if (!isDragging)
        {
            // From 100,100 to 110,112 is about 15.6 pixels and no drag yet; 110,113 is about 16.4
            // and starts one.
            if (Vector2.Distance(e.Position, e.PressPosition) < DragDistance) return;
            isDragging = true;
            clicked = null;
            // A list that starts to scroll lets go of the button on which the finger lies.
            if (pressed != dragged) LetGo();
            Send(dragged, static (IPointerDrag to, PointerEvent e) => to.OnBeginDrag(e));
        }
        if (e.Delta != default) Send(dragged, static (IPointerDrag to, PointerEvent e) => to.OnDrag(e));
    }

    private void Release(bool regular)
    {
        isDown = false;
        // Chosen before the calls below, whose handlers may change the tree; a drag that began has
        // already cleared clicked.
        SceneObject? click = regular && clicked.Exists() && clicked == Target<IPointerClick>(Over) ? clicked : null;
        LetGo();
        if (isDragging) Send(dragged, static (IPointerDrag to, PointerEvent e) => to.OnEndDrag(e));
        isDragging = false;
        dragged = clicked = null;
        Send(click, static (IPointerClick to, PointerEvent e) => to.OnPointerClick(e));
    }

    private void LetGo()
    {
        SceneObject? from = pressed;
        // Cleared before the call, so a press let go at the start of a drag gets no second
        // OnPointerUp on release.
        pressed = null;
        Send(from, static (IPointerPress to, PointerEvent e) => to.OnPointerUp(e));
    }

    private void Hover()
    {
        under.Clear();
        for (SceneObject? up = Over; up != null; up = up.Parent)
            if (Handles<IPointerHover>(up)) under.Add(up);
        // Backwards, because entries are removed on the way. A parent shared by the old and new
        // object is in both lists and hears nothing.
        for (int i = hovered.Count - 1; i >= 0; i--)
        {
            if (under.Contains(hovered[i])) continue;
            SceneObject left = hovered[i];
            hovered.RemoveAt(i);
            Send(left, static (IPointerHover to, PointerEvent e) => to.OnPointerExit(e));
        }
        foreach (SceneObject thing in under)
        {
            if (hovered.Contains(thing)) continue;
            hovered.Add(thing);
            Send(thing, static (IPointerHover to, PointerEvent e) => to.OnPointerEnter(e));
        }
    }

    private void Keys(InputFrame input)
    {
        if (Focused is Component { IsActiveAndEnabled: false }) Focus(null);
        // Taken before OnKeys, so it stays true for this frame even if the handler gives up the
        // focus.
        KeysTaken = Focused != null;
        if (Focused == null || input.Keys == InputKeys.None && input.Typed.Length == 0) return;
        try { Focused.OnKeys(input.Keys, input.Typed); }
        catch (Exception exception) { Log.Exception(exception, (Focused as Component)?.Object); }
    }

    /// <summary>The nearest object from here upwards that handles something.</summary>
    private static SceneObject? Target<T>(SceneObject? from)
    {
        for (SceneObject? up = from; up != null; up = up.Parent)
            if (Handles<T>(up)) return up;
        return null;
    }

    private static bool Handles<T>(SceneObject thing)
    {
        for (int i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is T && thing.Components[i].IsActiveAndEnabled) return true;
        return false;
    }

    private void Send<T>(SceneObject? target, Action<T, PointerEvent> call)
    {
        if (target == null) return;
        for (int i = 0; i < target.Components.Count; i++)
        {
            // Checked anew for each component, since the handler before it may have disabled it or
            // destroyed the target.
            if (target.Components[i] is not T handler || !target.Components[i].IsActiveAndEnabled || !target.Exists()) continue;
            try { call(handler, e); }
            catch (Exception exception) { Log.Exception(exception, target); }
        }
    }
}
