/*
 * Turns drags on the world into sideways steps of the camera, each measured from the pointer's
 * last place.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.DevTools;

/// <summary>Walks along the road: the land follows the finger, sideways only.</summary>
public sealed class LevelEditorInput : Component
{
    private Vector2 lastPointerPosition;

    public Camera? targetCamera { get; private set; }

    public float dragSpeed { get; set; } = 1;

    public void Init(Camera camera)
    {
        targetCamera = camera;
        Object.Add(new WorldPointer { Pressed = place => lastPointerPosition = place, Dragged = Follow });
    }

    private void Follow(Vector2 place)
    {
        MoveCameraByScreenDelta(place - lastPointerPosition);
        lastPointerPosition = place;
    }

    private void MoveCameraByScreenDelta(Vector2 delta)
    {
        if (!targetCamera.Exists()) return;
        Transform eye = targetCamera.Transform;
        // The screen's height shows twice the orthographic size in world units. At size 8.5 and a
        // height of 1920, a drag of 192 pixels gives 1.7 units; subtracting it moves the camera
        // against the finger.
        float way = delta.X * 2 * targetCamera.OrthographicSize / Screen.Height * dragSpeed;
        eye.Position = eye.Position with { X = eye.Position.X - way };
    }
}
