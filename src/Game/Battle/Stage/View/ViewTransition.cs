using HammerHatch.Engine.Tweens;

namespace HammerHatch.Battle;

/// <summary>A change of the view over some seconds, soft at both ends.</summary>
/// <param name="seconds">0 or less for a change that needs no time: it never runs.</param>
internal struct ViewTransition(Vector3 start, Vector3 target, float seconds)
{
    private float elapsed;

    public bool IsRunning { get; private set; } = seconds > 0;

    /// <summary>The value after some more time; the present one while nothing runs.</summary>
    public Vector3 Advance(Vector3 current, float delta)
    {
        if (!IsRunning) return current;
        elapsed += delta;
        float t = Math.Clamp(elapsed / seconds, 0, 1);
        IsRunning = t < 1;
        return IsRunning ? start + (target - start) * EaseCurves.SmoothStep(t) : target;
    }
}
