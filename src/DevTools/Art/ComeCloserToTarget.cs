using HammerHatch.Engine.Tweens;

namespace HammerHatch.DevTools;

/// <summary>Puts its object back to where it stood at first, and moves it after a while.</summary>
public abstract class ComeCloserToTarget : DelayableToolBase
{
    private Vector3 originalPosition;
    private float originalRotation;
    private Vector2 originalScale;

    /// <summary>The movement that runs.</summary>
    protected Tween? mover { get; set; }

    public SceneObject? target { get; init; }

    /// <summary>Seconds that it moves.</summary>
    public float duration { get; init; }

    /// <summary>How it goes from start to end.</summary>
    public Curve? curve { get; init; }

    private event Action? onComplete;

    /// <summary>Stops it where it is.</summary>
    public void StopMove()
    {
        mover?.Kill();
        mover = null;
    }

    public void OnComplete() => onComplete?.Invoke();

    public void AddOnCompleteListener(Action listener) => onComplete += listener;

    public void RemoveOnCompleteListener(Action listener) => onComplete -= listener;

    protected override void OnCreate() => (originalPosition, originalRotation, originalScale) = (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);

    protected override void BeforeDelayDo()
    {
        StopMove();
        (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = (originalPosition, originalRotation, originalScale);
    }
}

/// <summary>Moves straight onto its target, to where that is when it sets out.</summary>
public sealed class LinearMovementToTarget : ComeCloserToTarget
{
    protected override void DelayedCallDo() => mover = Transform.TweenPosition(target!.Transform.Position, duration).WithEase(curve).OnComplete(OnComplete);
}

/// <summary>Moves along a smooth way. Nobody is told when it arrives.</summary>
public sealed class PathMovementToTarget : ComeCloserToTarget
{
    /// <summary>Places to pass, relative to its parent.</summary>
    public Vector3[] path { get; init; } = [];

    protected override void DelayedCallDo() => mover = Transform.TweenPath(path, duration, local: true).WithEase(curve);
}
