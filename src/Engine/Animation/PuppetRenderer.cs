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
    private readonly PuppetBody body = new();

    /// <summary>Who is shown. A new one takes over the moment of the clip that plays.</summary>
    public PuppetFigure? Figure { get => body.Figure; set => body.Figure = value; }

    /// <summary>The face in clips that ask for none ("happy", "sleep"), or ""; a figure without it keeps its own.</summary>
    public string Mood { get => body.Mood; set => body.Mood = value; }

    /// <summary>World units that a drawing unit takes.</summary>
    public float Unit { get; set; } = 0.005f;

    /// <summary>World units a second at which it walks: steps and wheels follow it.</summary>
    public float WalkSpeed { get; set; } = 1.2f;

    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>While this is on, it draws the part of a mount that lies before the rider.</summary>
    public PuppetForeground? Foreground { get; internal set; }

    /// <summary>Draws the shadow by itself, on or off; null while the figure brings its own.</summary>
    public PuppetShadow? Shadow { get; internal set; }

    public override (IEnumerable<Picture> Pictures, float Unit) Palette => Figure == null ? base.Palette : (Figure.Parts.Select(part => part.Art).OfType<Picture>(), Unit);

    private float WorldUnit => MathF.Max(1e-6f, Unit * MathF.Abs(Transform.LossyScale.Y));

    /// <summary>Drawing units of ground a second.</summary>
    private float Pace => WalkSpeed / WorldUnit;

    /// <summary>Lets a child of this object stand on a part, and turn with it, in every pose.</summary>
    /// <param name="part">Name of the part or socket.</param>
    /// <param name="child">Its local place is written after each pose.</param>
    /// <param name="offset">Added in local units; it turns with the part.</param>
    public void Attach(string part, SceneObject child, Vector2 offset = default) => body.Attach(part, child, offset, Unit);

    /// <summary>Forgets the clip and stands as it is drawn, until another one plays.</summary>
    /// <param name="overlay">A clip whose first pose is laid over that: of a rider, say.</param>
    public void Rest(AnimationClip? overlay = null) => body.Rest(overlay);

    /// <summary>The rectangle of the world around what is seen of one drawing: the figure's own, or of a thing that it wears or holds.</summary>
    public Area BoundsOf(ArtFile drawing)
    {
        Box around = body.Around(drawing, new Matrix3x2(Unit, 0, 0, -Unit, 0, 0) * Transform.WorldMatrix);
        return new Area(around.Left, around.Top, around.Width, around.Height);
    }

    float IPoser.RateOf(AnimationClip clip) => body.RateOf(clip, Pace);

    void IPoser.Begin(float? blendSeconds) => body.Blend(blendSeconds);

    void IPoser.Show(AnimationClip clip, float progress, AnimationClip? overlay, float seconds) =>
        body.Show(clip, progress, overlay, seconds, Pace, Transform.Position.Y / WorldUnit, Unit);

    protected internal override void OnEnable()
    {
        base.OnEnable();
        body.Restart();
    }

    protected internal override void Draw(WorldView view)
    {
        if (Figure == null) return;
        int socket = Foreground is { IsActiveAndEnabled: true } ? Figure["rider_socket"] : -1;
        // The shadow is the first part after the root.
        Draw(view, Shadow == null ? 0 : Figure["shadow"] + 1, socket < 0 ? Figure.Parts.Length : socket, Effect);
    }

    internal void DrawShadow(WorldView view)
    {
        if (Figure != null && Figure["shadow"] is >= 0 and int shadow) Draw(view, shadow, shadow + 1, null);
    }

    internal void DrawForeground(WorldView view)
    {
        if (Figure != null && Figure["rider_socket"] is >= 0 and int socket) Draw(view, socket, Figure.Parts.Length, Effect);
    }

    protected internal override void DrawGlow(WorldView view)
    {
        if (Effect is { } effect) body.DrawGlow(view.List, view.Place(Transform.WorldMatrix, Unit, Unit), effect.Glow.WithAlpha(effect.Glow.A * Color.A));
    }

    private void Draw(WorldView view, int from, int end, RendererEffect? effect)
    {
        Matrix3x2 place = view.Place(Transform.WorldMatrix, Unit, Unit);
        // Limbs and weapons reach beyond the drawing's frame.
        float width = Figure!.Drawing.Width, height = Figure.Drawing.Height;
        if (view.Sees(place, new Box(-width * 1.5f, -height * 1.5f, width * 1.5f, height * 0.5f))) body.Draw(view.List, place, from, end, Color, effect);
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

/// <summary>Draws a figure's shadow by itself, so that it can be switched off, and takes no part in flashes and glows.</summary>
public sealed class PuppetShadow : WorldRenderer
{
    private PuppetRenderer? puppet;

    public PuppetRenderer? Puppet
    {
        get => puppet;
        set
        {
            if (puppet != null) puppet.Shadow = null;
            puppet = value;
            if (value != null) value.Shadow = this;
        }
    }

    protected internal override void Draw(WorldView view)
    {
        if (puppet is { IsActiveAndEnabled: true }) puppet.DrawShadow(view);
    }
}
