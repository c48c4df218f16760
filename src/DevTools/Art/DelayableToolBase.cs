using HammerHatch.Engine.Tweens;

namespace HammerHatch.DevTools;

/// <summary>Does one thing at once and another after a while. Asked again meanwhile, it begins anew.</summary>
public abstract class DelayableToolBase : Component
{
    private Tween? tween;

    /// <summary>Seconds.</summary>
    public float delay { get; init; }

    /// <summary>Counts real time, also in a pause.</summary>
    public bool ignoreTimeScale { get; init; }

    public void Execute()
    {
        Kill();
        BeforeDelayDo();
        tween = Tween.Call(delay, () =>
        {
            tween = null;
            DelayedCallDo();
        }).Unscaled(ignoreTimeScale).WithTarget(this);
    }

    /// <summary>What was to follow does not.</summary>
    public void Kill()
    {
        tween?.Kill();
        tween = null;
    }

    protected abstract void BeforeDelayDo();

    protected abstract void DelayedCallDo();
}

/// <summary>Hides something for a while.</summary>
public sealed class DelayActive : DelayableToolBase
{
    public required SceneObject target { get; init; }

    protected override void BeforeDelayDo() => target.Active = false;

    protected override void DelayedCallDo() => target.Active = true;
}
