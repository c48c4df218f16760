/*
 * Fades an object's ITinted colour: Begin takes the colour now showing as the start, and each
 * OnUpdate writes a blend through value.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Changes the colour of what its object shows.</summary>
public sealed class TweenColor : UITweener
{
    private ITinted? target;

    public Rgba from { get; set; } = Rgba.White;

    public Rgba to { get; set; } = Rgba.White;

    /// <summary>The colour that shows; white where the object shows nothing.</summary>
    public Rgba value
    {
        get => Target?.Color ?? Rgba.White;
        set
        {
            if (Target is { } shown) shown.Color = value;
        }
    }

    /// <summary>
    /// Looked up at first use and kept; while nothing is found, each access looks again.
    /// </summary>
    private ITinted? Target => target ??= Object.Get<ITinted>();

    public static TweenColor Begin(SceneObject target, float duration, Rgba color, float delay = 0, Curve? curve = null)
    {
        TweenColor tween = Begin<TweenColor>(target, duration, delay, curve);
        tween.from = tween.value;
        tween.to = color;
        tween.EndIfInstant();
        return tween;
    }

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    /// <summary>
    /// Clamped, so a factor outside 0 to 1, such as 1.1 from a curve that overshoots, gives to
    /// itself.
    /// </summary>
    protected override void OnUpdate(float factor, bool isFinished) => value = Rgba.Lerp(from, to, Math.Clamp(factor, 0, 1));
}
