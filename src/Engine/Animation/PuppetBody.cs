using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Animation;

/// <summary>A figure in its present pose and what is attached to it: the common part of figures in the world and on pages.</summary>
internal sealed class PuppetBody
{
    /// <summary>The usual way from one clip to the next, in seconds.</summary>
    private const float UsualBlend = 0.07f;

    private readonly List<Follower> followers = [];
    private PuppetFigure? figure;
    private PuppetPose? pose;
    private AnimationClip? clip, overlay;
    private string mood = "";
    private float progress, pace, carried, unit = 1;

    private readonly record struct Follower(string Part, SceneObject Object, Vector2 Offset);

    /// <summary>Who is shown. A new one takes over the moment of the clip that plays.</summary>
    public PuppetFigure? Figure
    {
        get => figure;
        set
        {
            if (figure == value) return;
            figure = value;
            pose = value == null ? null : new PuppetPose(value) { Mood = mood };
            if (clip != null) Show(clip, progress, overlay, 0, pace, carried, unit);
            else Stand();
        }
    }

    /// <summary>"happy", "sleep": the face in clips that ask for none; "" for the usual one. Seen from the next pose on.</summary>
    public string Mood
    {
        get => mood;
        set
        {
            mood = value;
            if (pose != null) pose.Mood = value;
        }
    }

    public void Restart() => pose?.Restart();

    public void Blend(float? seconds) => pose?.Blend(seconds ?? UsualBlend);

    /// <param name="clip">The clip that plays.</param>
    /// <param name="pace">Drawing units of ground a second.</param>
    public float RateOf(AnimationClip clip, float pace) => pose != null && clip.Travels ? pose.Stride(clip, pace).Rate : 1;

    /// <param name="clip">The clip that plays.</param>
    /// <param name="progress">0 to 1.</param>
    /// <param name="overlay">A pose laid over it, or null.</param>
    /// <param name="seconds">Time that passed.</param>
    /// <param name="pace">Drawing units of ground a second.</param>
    /// <param name="carried">Height at which the ground point is, in drawing units.</param>
    /// <param name="unit">Local units of the object that a drawing unit takes.</param>
    public void Show(AnimationClip clip, float progress, AnimationClip? overlay, float seconds, float pace, float carried, float unit)
    {
        (this.clip, this.progress, this.overlay) = (clip, progress, overlay);
        (this.pace, this.carried, this.unit) = (pace, carried, unit);
        if (pose == null) return;
        float distance = clip.Travels ? pose.Stride(clip, pace).Distance : 0;
        if (clip.Travels) pose.Rolled += pace * seconds;
        pose.Show(clip, progress, overlay, distance, seconds, carried);
        foreach (Follower follower in followers) Follow(follower, unit);
    }

    /// <summary>Forgets the clip and stands as it is drawn.</summary>
    /// <param name="over">A clip whose first pose is laid over that, or null.</param>
    public void Rest(AnimationClip? over)
    {
        (clip, overlay) = (null, over);
        Stand();
    }

    public void Attach(string part, SceneObject child, Vector2 offset, float unit)
    {
        this.unit = unit;
        followers.RemoveAll(follower => follower.Object == child);
        followers.Add(new Follower(part, child, offset));
        Follow(followers[^1], unit);
    }

    /// <summary>Where a part's pivot is, from the ground point in lengths of <paramref name="unit"/> a drawing unit, y up, and its turn in degrees.</summary>
    private bool TryGetPlace(string part, float unit, out Vector2 place, out float turn)
    {
        (place, turn) = (default, 0);
        if (figure == null || pose == null || figure[part] is not (>= 0 and int at)) return false;
        Matrix3x2 matrix = pose.Places[at];
        Vector2 point = Vector2.Transform(figure.Parts[at].Pivot, matrix) - figure.Ground;
        float side = figure.LooksLeft ? -1 : 1;
        place = new Vector2(point.X * side, -point.Y) * unit;
        turn = -side * MathF.Atan2(matrix.M12, matrix.M11) * (180 / MathF.PI);
        return true;
    }

    /// <summary>Draws the parts from one index to before another.</summary>
    /// <param name="list">Receives the quads.</param>
    /// <param name="place">Takes drawing units around the ground point (y down, looking right) to the picture.</param>
    public void Draw(DrawList list, Matrix3x2 place, int from, int end, Rgba color, RendererEffect? effect)
    {
        if (figure == null || pose == null || color.A <= 0) return;
        place = FromFrame(place);
        Ink plain = InkOf(color, effect);
        if (!pose.IsLayered)
        {
            for (int i = from; i < end; i++) Part(i);
            return;
        }
        // Arms that wind up go between body and head, others over everything.
        int head = Math.Max(0, figure.Head);
        for (int i = from; i < Math.Min(head, end); i++)
            if (pose.DepthOf(i) == 0) Part(i);
        for (int i = from; i < end; i++)
            if (pose.DepthOf(i) < 0) Part(i);
        for (int i = Math.Max(head, from); i < end; i++)
            if (pose.DepthOf(i) == 0) Part(i);
        for (int i = from; i < end; i++)
            if (pose.DepthOf(i) > 0) Part(i);

        void Part(int i)
        {
            PuppetPart part = figure.Parts[i];
            if (part.Art is not { } art || !pose.IsShown(i)) return;
            float alpha = pose.AlphaOf(i);
            if (alpha <= 0.002f) return;
            Ink ink = alpha >= 0.995f ? plain : InkOf(color.WithAlpha(color.A * alpha), effect);
            list.Add(art.Id, part.Fixed * pose.Places[i] * place, 0, 0, art.Width, art.Height, ink);
        }
    }

    /// <summary>The rectangle around what is seen of one drawing, of a helmet say; empty where nothing is.</summary>
    /// <param name="drawing">The figure's own, or that of something that it wears or holds.</param>
    /// <param name="place">Takes drawing units around the ground point (y down, looking right) to where it is measured.</param>
    public Box Around(ArtFile drawing, Matrix3x2 place)
    {
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        if (figure == null || pose == null) return default;
        place = FromFrame(place);
        for (int i = 0; i < figure.Parts.Length; i++)
        {
            PuppetPart part = figure.Parts[i];
            if (part.Art?.Drawing != drawing || !pose.IsShown(i)) continue;
            Matrix3x2 to = part.Fixed * pose.Places[i] * place;
            Box box = part.Painted;
            foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[new(box.Left, box.Top), new(box.Right, box.Top), new(box.Right, box.Bottom), new(box.Left, box.Bottom)])
            {
                Vector2 point = Vector2.Transform(corner, to);
                low = Vector2.Min(low, point);
                high = Vector2.Max(high, point);
            }
        }
        return high.X < low.X ? default : new Box(low.X, low.Y, high.X, high.Y);
    }

    public void DrawGlow(DrawList list, Matrix3x2 place, Rgba glow)
    {
        if (figure == null || pose == null) return;
        place = FromFrame(place);
        for (int i = 1; i < figure.Parts.Length; i++)
        {
            if (figure.Parts[i] is not { Art: { } art, Up: >= 0 } part || !pose.IsShown(i)) continue;
            list.Add(art.Halo.Id, part.Fixed * pose.Places[i] * place, 0, 0, art.Width, art.Height, Ink.Silhouette(glow.WithAlpha(glow.A * pose.AlphaOf(i))));
        }
    }

    private void Stand()
    {
        if (pose == null) return;
        pose.Rest(overlay, carried);
        foreach (Follower follower in followers) Follow(follower, unit);
    }

    private Matrix3x2 FromFrame(in Matrix3x2 place) =>
        Matrix3x2.CreateTranslation(-figure!.Ground) * (figure.LooksLeft ? Matrix3x2.CreateScale(-1, 1) : Matrix3x2.Identity) * place;

    private static Ink InkOf(Rgba tint, RendererEffect? effect) => effect is { } change ? change.Apply(tint, light: false) : Ink.Tint(tint);

    private void Follow(in Follower follower, float unit)
    {
        if (!follower.Object.Exists() || !TryGetPlace(follower.Part, unit, out Vector2 place, out float turn)) return;
        Vector2 offset = follower.Offset == default ? default : Vector2.Transform(follower.Offset, Matrix3x2.CreateRotation(turn * MathF.PI / 180));
        Transform child = follower.Object.Transform;
        child.LocalPosition = new Vector3(place + offset, child.LocalPosition.Z);
        child.LocalRotation = turn;
    }
}
