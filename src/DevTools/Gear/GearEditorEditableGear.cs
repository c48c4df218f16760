using HammerHatch.Gear;

namespace HammerHatch.DevTools;

/// <summary>Freezes the pieces on the hero while a clip plays.</summary>
public static class GearEditorEditLock
{
    public static bool IsLocked { get; private set; }

    public static void SetLocked(bool locked) => IsLocked = locked;
}

/// <summary>A piece that the hero wears, to be dragged until it sits. It can be grabbed where something of it is drawn.</summary>
public sealed class GearEditorEditableGear : Component
{
    private GearEditorController controller = null!;
    private Vector2 dragOffset;
    private bool dragging;

    public GearSlot Slot { get; private set; }

    /// <summary>Name of the piece that it shows; empty until there is one.</summary>
    public string VisualId { get; private set; } = "";

    public bool IsEditable { get; private set; }

    public void Setup(GearEditorController owner, GearSlot slot, string visualId) => (controller, Slot, VisualId) = (owner, slot, visualId);

    public void SetEditable(bool editable) => IsEditable = editable;

    /// <param name="point">Where the pointer is in the world.</param>
    public void OnPointerDown(Vector2 point)
    {
        dragging = false;
        if (GearEditorEditLock.IsLocked || !IsEditable || !controller.AreaOf(this).Contains(point)) return;
        controller.Select(this);
        if (controller.SelectedGear != this) return;
        dragging = true;
        Vector3 place = Transform.Position;
        dragOffset = new Vector2(place.X, place.Y) - point;
    }

    /// <inheritdoc cref="OnPointerDown"/>
    public void OnPointerDrag(Vector2 point)
    {
        if (GearEditorEditLock.IsLocked) dragging = false;
        if (!dragging || controller.SelectedGear != this) return;
        Transform.Position = new Vector3(point + dragOffset, Transform.Position.Z);
        controller.OnMoved(this);
    }

    public void OnPointerUp() => dragging = false;
}
