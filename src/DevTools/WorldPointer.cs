using HammerHatch.Engine.World;

namespace HammerHatch.DevTools;

/// <summary>Tells of presses that meet no page and so mean the world behind, and follows them until the pointer is let go.</summary>
internal sealed class WorldPointer : Component, IFrameUpdate
{
    private bool isDown;
    private Vector2 last;

    /// <summary>Hears where on the screen the pointer went down, in pixels, y up.</summary>
    public required Action<Vector2> Pressed { get; init; }

    /// <summary>Hears where it is now, whenever it has moved.</summary>
    public required Action<Vector2> Dragged { get; init; }

    public Action? Released { get; init; }

    /// <summary>The point of the world that the main camera shows at a point of the screen.</summary>
    public static Vector2 ToWorld(Vector2 screen)
    {
        Vector3 point = Camera.Main?.ScreenToWorld(new Vector3(screen, 0)) ?? default;
        return new Vector2(point.X, point.Y);
    }

    public void FrameUpdate()
    {
        Vector2 place = UiSystem.PointerPosition;
        if (UiSystem.PointerPressed && !UiSystem.IsPointerOverUi)
        {
            isDown = true;
            last = place;
            Pressed(place);
        }
        if (!isDown) return;
        if (place != last) Dragged(last = place);
        if (UiSystem.PointerHeld) return;
        isDown = false;
        Released?.Invoke();
    }
}
