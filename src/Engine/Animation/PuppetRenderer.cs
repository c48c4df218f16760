using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Animation;

/// <summary>
/// Shows a figure made of parts, its ground point at the object's place. Every figure looks to the right, however it was drawn;
/// mirror the object to turn it round. An <see cref="Animator"/> moves it.
/// </summary>
public sealed class PuppetRenderer : WorldRenderer, IPoser, ITinted
{
    /// <summary>The usual way from one clip to the next, in seconds.</summary>
    private const float UsualBlend = 0.07f;

    private readonly List<Follower> followers = [];
    private PuppetFigure? figure;
    private PuppetPose? pose;
    private AnimationClip? lastClip, lastOverlay;
    private float lastProgress;

    private readonly record struct Follower(string Part, SceneObject Object, Vector2 Offset);

    /// <summary>Who is shown. A new one starts in the pose of the clip that plays.</summary>
    public PuppetFigure? Figure
    {
        get => figure;
        set
        {
            if (figure == value) return;
            figure = value;
            pose = value == null ? null : new PuppetPose(value);
            if (lastClip != null) ((IPoser)this).Show(lastClip, lastProgress, lastOverlay, 0);
        }
    }

    /// <summary>World units that a drawing unit takes.</summary>
    public float Unit { get; set; } = 0.005f;

    /// <summary>World units a second at which it walks: steps and wheels follow it.</summary>
    public float WalkSpeed { get; set; } = 1.2f;

    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>The mount's part in front of the rider is drawn by this one instead.</summary>
    public PuppetForeground? Foreground { get; set; }

    private float WorldUnit => MathF.Max(1e-6f, Unit * MathF.Abs(Transform.LossyScale.Y));

    /// <summary>Lets a child of this object stand on a part, and turn with it, from the next pose on.</summary>
    /// <param name="part">Name of the part or socket.</param>
    /// <param name="child">Its local place is written after each pose.</param>
    /// <param name="offset">Added in local units, before the part's turn.</param>
    public void Attach(string part, SceneObject child, Vector2 offset = default)
    {
        Detach(child);
        followers.Add(new Follower(part, child, offset));
        Follow(followers[^1]);
    }

    public void Detach(SceneObject child) => followers.RemoveAll(follower => follower.Object == child);

    /// <summary>Where a part's pivot is now, in local units of the object, and its turn in degrees; false without such a part.</summary>
    public bool TryGetPlace(string part, out Vector2 place, out float turn)
    {
        (place, turn) = (default, 0);
        if (figure == null || pose == null || figure[part] is not (>= 0 and int at)) return false;
        Matrix3x2 matrix = pose.Places[at];
        Vector2 point = Vector2.Transform(figure.Parts[at].Pivot, matrix) - figure.Ground;
        float side = figure.LooksLeft ? -1 : 1;
        place = new Vector2(point.X * side, -point.Y) * Unit;
        turn = -side * MathF.Atan2(matrix.M12, matrix.M11) * (180 / MathF.PI);
        return true;
    }

    float IPoser.RateOf(AnimationClip clip) => pose != null && clip.Travels ? pose.Stride(clip, Pace).Rate : 1;

    void IPoser.Begin(float? blendSeconds) => pose?.Blend(blendSeconds ?? UsualBlend);

    void IPoser.Show(AnimationClip clip, float progress, AnimationClip? overlay, float seconds)
    {
        (lastClip, lastProgress, lastOverlay) = (clip, progress, overlay);
        if (pose == null) return;
        float distance = clip.Travels ? pose.Stride(clip, Pace).Distance : 0;
        if (clip.Travels) pose.Rolled += Pace * seconds;
        pose.Show(clip, progress, overlay, distance, seconds, Transform.Position.Y / WorldUnit);
        foreach (Follower follower in followers) Follow(follower);
    }

    /// <summary>Drawing units of ground a second.</summary>
    private float Pace => WalkSpeed / WorldUnit;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        pose?.Restart();
    }

    protected internal override void Draw(WorldView view)
    {
        if (figure == null) return;
        int socket = Foreground is { IsActiveAndEnabled: true } ? figure["rider_socket"] : -1;
        Draw(view, 0, socket < 0 ? figure.Parts.Length : socket);
    }

    internal void DrawForeground(WorldView view)
    {
        if (figure != null && figure["rider_socket"] is >= 0 and int socket) Draw(view, socket, figure.Parts.Length);
    }

    protected internal override void DrawGlow(WorldView view)
    {
        if (figure == null || pose == null || Effect is not { } effect) return;
        Matrix3x2 place = PlaceOn(view);
        for (int i = 1; i < figure.Parts.Length; i++)
        {
            if (figure.Parts[i] is not { Art: { } art, Up: >= 0 } part || !pose.IsShown(i)) continue;
            Ink ink = Ink.Silhouette(effect.Glow.WithAlpha(effect.Glow.A * pose.AlphaOf(i) * Color.A));
            view.Add(art.Halo.Id, part.Fixed * pose.Places[i] * place, 0, 0, art.Width, art.Height, ink);
        }
    }

    private Matrix3x2 PlaceOn(WorldView view) =>
        Matrix3x2.CreateTranslation(-figure!.Ground) * view.Place(Transform.WorldMatrix, figure.LooksLeft ? -Unit : Unit, Unit);

    private void Draw(WorldView view, int from, int end)
    {
        if (figure == null || pose == null || Color.A <= 0) return;
        Matrix3x2 place = PlaceOn(view);
        Ink plain = InkOf(1);
        if (!pose.IsLayered)
        {
            for (int i = from; i < end; i++) Part(i);
            return;
        }
        // Arms that wind up go between body and head, others over everything.
        int head = figure.Head < 0 ? 0 : figure.Head;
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
            view.Add(art.Id, part.Fixed * pose.Places[i] * place, 0, 0, art.Width, art.Height, alpha >= 0.995f ? plain : InkOf(alpha));
        }
    }

    private Ink InkOf(float alpha)
    {
        Rgba tint = Color.WithAlpha(Color.A * alpha);
        return Effect is { } effect ? effect.Apply(tint, light: false) : Ink.Tint(tint);
    }

    private void Follow(in Follower follower)
    {
        if (!follower.Object.Exists() || !TryGetPlace(follower.Part, out Vector2 place, out float turn)) return;
        Vector2 offset = follower.Offset == default ? default : Vector2.Transform(follower.Offset, Matrix3x2.CreateRotation(turn * MathF.PI / 180));
        Transform child = follower.Object.Transform;
        child.LocalPosition = new Vector3(place + offset, child.LocalPosition.Z);
        child.LocalRotation = turn;
    }
}

/// <summary>Draws what of a mount lies before its rider: the near wall of a tub, a saddle's flap. Sort it in front of him.</summary>
public sealed class PuppetForeground : WorldRenderer
{
    private PuppetRenderer? puppet;

    public PuppetRenderer? Puppet
    {
        get => puppet;
        set
        {
            if (puppet != null) puppet.Foreground = null;
            puppet = value;
            if (value != null) value.Foreground = this;
        }
    }

    protected internal override void Draw(WorldView view)
    {
        if (puppet is { IsActiveAndEnabled: true }) puppet.DrawForeground(view);
    }
}
