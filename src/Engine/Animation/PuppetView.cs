using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Ui;

namespace HammerHatch.Engine.Animation;

/// <summary>
/// A figure on a page: its ground point stands at the rectangle's pivot. An <see cref="Animator"/> moves it; without one it shows
/// no pose and therefore nothing.
/// </summary>
public sealed class PuppetView : Graphic, IPoser
{
    private readonly PuppetBody body = new();
    private float unit = 1;

    /// <summary>Who is shown. A new one takes over the moment of the clip that plays.</summary>
    public PuppetFigure? Figure
    {
        get => body.Figure;
        set
        {
            body.Figure = value;
            Refresh();
        }
    }

    /// <summary>The face in clips that ask for none ("happy", "sleep"), or ""; a figure without it keeps its own.</summary>
    public string Mood { get => body.Mood; set => body.Mood = value; }

    /// <summary>Pixels that a drawing unit takes.</summary>
    public float Unit { get => unit; set => Set(ref unit, value); }

    /// <summary>Pixels a second at which it walks.</summary>
    public float WalkSpeed { get; set; } = 200;

    /// <summary>Whether its shadow lies under it: off for whoever sits on an edge.</summary>
    public bool HasShadow { get; init; } = true;

    private float Pace => WalkSpeed / MathF.Max(1e-6f, unit);

    float IPoser.RateOf(AnimationClip clip) => body.RateOf(clip, Pace);

    void IPoser.Begin(float? blendSeconds) => body.Blend(blendSeconds);

    void IPoser.Show(AnimationClip clip, float progress, AnimationClip? overlay, float seconds)
    {
        body.Show(clip, progress, overlay, seconds, Pace, 0, unit);
        Refresh();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        body.Restart();
    }

    protected override void Fill(DrawList list, in Matrix3x2 place, Vector2 size, float alpha)
    {
        if (Figure == null) return;
        Vector2 pivot = Rect.Pivot;
        var ground = new Matrix3x2(unit, 0, 0, unit, pivot.X * size.X, (1 - pivot.Y) * size.Y);
        World.RendererEffect? flash = FlashAmount > 0 ? new World.RendererEffect(FlashAmount, Flash, default) : null;
        // The shadow is the first part after the root.
        body.Draw(list, ground * place, HasShadow ? 0 : Figure["shadow"] + 1, Figure.Parts.Length, Color.WithAlpha(Color.A * alpha), flash);
    }
}
