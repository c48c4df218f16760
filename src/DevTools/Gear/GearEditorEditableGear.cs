using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Freezes the pieces on the hero while a clip plays.</summary>
public static class GearEditorEditLock
{
    public static bool IsLocked { get; private set; }

    public static void SetLocked(bool locked) => IsLocked = locked;
}

/// <summary>A piece that the hero wears, to be dragged until it sits. It can be grabbed where something of it is drawn.</summary>
public sealed class GearEditorEditableGear : WorldPointer
{
    private GearEditorController controller = null!;
    private Vector2 dragOffset;
    private bool dragging;

    public GearSlot Slot { get; private set; }

    /// <summary>Name of the piece that it shows; empty until there is one.</summary>
    public string VisualId { get; private set; } = "";

    public bool IsEditable { get; private set; }

    public void Setup(GearEditorController owner, GearSlot slot, string visualId)
    {
        (controller, Slot, VisualId) = (owner, slot, visualId);
        Init(Camera.Main);
    }

    public void SetEditable(bool editable) => IsEditable = editable;

    protected override bool OnPress(Vector2 place)
    {
        Vector2 point = ToWorld(place);
        if (GearEditorEditLock.IsLocked || !IsEditable || !controller.AreaOf(this).Contains(point)) return false;
        controller.Select(this);
        Vector3 at = Transform.Position;
        dragOffset = new Vector2(at.X, at.Y) - point;
        return dragging = controller.SelectedGear == this;
    }

    protected override void OnMove(Vector2 from, Vector2 to)
    {
        if (GearEditorEditLock.IsLocked) dragging = false;
        if (!dragging || controller.SelectedGear != this) return;
        Transform.Position = new Vector3(ToWorld(to) + dragOffset, Transform.Position.Z);
        controller.OnMoved(this);
    }
}
