using HammerHatch.Engine.World;

namespace HammerHatch.Ui;

/// <summary>
/// Hears of presses and drags in the world, which has no pointer events of its own: those that begin where nothing of the interface
/// lies. Places are those of the screen, y up; <see cref="ToWorld"/> tells what they mean to the camera.
/// </summary>
public abstract class WorldPointer : Component, IFrameUpdate
{
    /// <summary>The eye through which the world is seen.</summary>
    public Camera? targetCamera { get; protected set; }

    /// <summary>Whether what lies over the world keeps presses from it.</summary>
    public bool ignoreDragOverUI { get; set; } = true;

    public bool isDragging { get; private set; }

    public Vector2 lastPointerPosition { get; private set; }

    public void Init(Camera? camera) => targetCamera = camera;

    public void FrameUpdate()
    {
        InputFrame input = EngineRuntime.Current.Input;
        if (!targetCamera.Exists())
        {
            Release();
            return;
        }
        if (input.Pressed)
        {
            Release();
            if (!ShouldIgnorePointer(input.Pointer) && OnPress(input.Pointer))
            {
                isDragging = true;
                lastPointerPosition = input.Pointer;
            }
        }
        if (isDragging && input.Pointer != lastPointerPosition && (input.Held || input.Released))
        {
            Vector2 last = lastPointerPosition;
            lastPointerPosition = input.Pointer;
            OnMove(last, input.Pointer);
        }
        if (!input.Held) Release();
    }

    /// <summary>The point of the world at a place of the screen.</summary>
    protected Vector2 ToWorld(Vector2 place)
    {
        Vector3 world = targetCamera!.ScreenToWorld(new Vector3(place, 0));
        return new Vector2(world.X, world.Y);
    }

    /// <returns>Whether a drag may begin here.</returns>
    protected virtual bool OnPress(Vector2 place) => true;

    protected abstract void OnMove(Vector2 from, Vector2 to);

    /// <summary>The drag that <see cref="OnPress"/> let begin is over.</summary>
    protected virtual void OnRelease() { }

    protected override void OnDisable() => Release();

    private bool ShouldIgnorePointer(Vector2 place) => ignoreDragOverUI && UiSystem.ObjectAt(place) != null;

    private void Release()
    {
        if (!isDragging) return;
        isDragging = false;
        OnRelease();
    }
}
