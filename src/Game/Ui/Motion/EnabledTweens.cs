using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Moves something of its object for as long as it is enabled; disabled, it leaves it as it was at the motion's start.</summary>
public abstract class EnabledTween : Component
{
    private Tween? running;

    /// <summary>Seconds of one way.</summary>
    public required float duration { get; init; }

    public Ease Ease { get; init; } = Ease.Linear;

    /// <summary>Takes the place of <see cref="Ease"/>.</summary>
    public Curve? animationCurve { get; init; }

    /// <summary>Goes to and fro without end; else once.</summary>
    public bool Swings { get; init; }

    /// <summary>Stops in a pause.</summary>
    public bool useTimeScale { get; init; }

    protected abstract void Show(float factor);

    protected override void OnEnable() => running = Tween.Value(this, 0, 1, duration, static (tween, factor) => tween.Show(factor))
        .WithEase(Ease).WithEase(animationCurve).WithLoops(Swings ? -1 : 1, LoopStyle.BackAndForth).Unscaled(!useTimeScale);

    protected override void OnDisable()
    {
        running?.Kill();
        Show(0);
    }
}

/// <summary>Changes the colour of what its object shows.</summary>
public sealed class TweenColor : EnabledTween
{
    private ITinted shown = null!;

    public required Rgba from { get; init; }

    public required Rgba to { get; init; }

    protected override void OnCreate() => shown = Object.Get<ITinted>()!;

    protected override void Show(float factor) => shown.Color = Rgba.Lerp(from, to, factor);
}

/// <summary>Scales its object.</summary>
public sealed class TweenScale : EnabledTween
{
    public required float to { get; init; }

    protected override void Show(float factor) => Transform.LocalScale = new Vector2(1 + (to - 1) * factor);
}

/// <summary>Moves its object away from where it stands.</summary>
public sealed class TweenOffset : EnabledTween
{
    private Vector2 home;

    public required Vector2 to { get; init; }

    protected override void OnCreate() => home = Rect.AnchoredPosition;

    protected override void Show(float factor) => Rect.AnchoredPosition = home + to * factor;
}
