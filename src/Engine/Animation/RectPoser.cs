using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Animation;

/// <summary>
/// Lets an <see cref="Animator"/> move a piece of the user interface. Clips move "body", this rectangle, and fade "scrim". Ways
/// are percent of the rectangle's height and are added to where it stands; turns and sizes likewise, so that layout and other
/// motions stay in force. Opacity needs something that fades on the object, a canvas group.
/// </summary>
public sealed class RectPoser : Component, IPoser
{
    private Vector2 moved, scaled = Vector2.One;
    private float turned;

    /// <summary>What darkens the things behind, or null.</summary>
    public SceneObject? Scrim { get; set; }

    void IPoser.Begin(float? blendSeconds) { }

    void IPoser.Show(AnimationClip clip, float progress, AnimationClip? overlay, float seconds)
    {
        var way = Vector2.Zero;
        Vector2 size = Vector2.One;
        float turn = 0, alpha = 1, scrim = 1;
        foreach ((string part, PoseChannel channel, Track track) in clip.Tracks)
        {
            float value = track.At(progress);
            if (part == "scrim")
            {
                if (channel == PoseChannel.Alpha) scrim = value;
                continue;
            }
            switch (channel)
            {
                case PoseChannel.X: way.X = value; break;
                case PoseChannel.Y: way.Y = value; break;
                case PoseChannel.Turn: turn = -value; break;
                case PoseChannel.Scale: size *= value; break;
                case PoseChannel.ScaleX: size.X *= value; break;
                case PoseChannel.ScaleY: size.Y *= value; break;
                case PoseChannel.Stretch: size *= new Vector2(1 / (1 + value), 1 + value); break;
                case PoseChannel.Alpha: alpha = value; break;
            }
        }

        if (Transform is RectTransform rect) Move(rect, way * (rect.Size.Y / 100));
        Transform.LocalRotation += turn - turned;
        turned = turn;
        Scale(size);
        if (Object.Get<IFaded>() is { } group) group.Alpha = alpha;
        if (Scrim?.Get<IFaded>() is { } shade) shade.Alpha = scrim;
    }

    private void Move(RectTransform rect, Vector2 way)
    {
        if (way == moved) return;
        rect.AnchoredPosition += way - moved;
        moved = way;
    }

    private void Scale(Vector2 size)
    {
        if (size == scaled) return;
        // From no size nothing can be scaled back, so the smallest one is almost none.
        size = Vector2.Max(size, new Vector2(0.001f));
        Transform.LocalScale *= size / scaled;
        scaled = size;
    }
}
