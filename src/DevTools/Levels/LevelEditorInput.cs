using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Walks along the road: the land follows the finger, sideways only.</summary>
public sealed class LevelEditorInput : WorldPointer
{
    public float dragSpeed { get; set; } = 1;

    protected override void OnMove(Vector2 from, Vector2 to) => MoveCameraByScreenDelta(to - from);

    private void MoveCameraByScreenDelta(Vector2 delta)
    {
        if (delta.X == 0) return;
        Transform eye = targetCamera!.Transform;
        float way = delta.X * 2 * targetCamera.OrthographicSize / Screen.Height * dragSpeed;
        eye.Position = eye.Position with { X = eye.Position.X - way };
    }
}
