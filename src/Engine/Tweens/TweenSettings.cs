namespace HammerHatch.Engine.Tweens;

/// <summary>Settings of a tween, to be written one after the other. Set them before it runs.</summary>
public static class TweenSettings
{
    /// <summary>How it goes from start to end; quadratic out unless set.</summary>
    public static T WithEase<T>(this T tween, Ease ease) where T : Tween
    {
        tween.Ease = ease;
        tween.EaseCurve = null;
        return tween;
    }

    /// <summary>A curve over 0 to 1 as ease; an empty one changes nothing.</summary>
    public static T WithEase<T>(this T tween, Curve? curve) where T : Tween
    {
        tween.EaseCurve = curve;
        return tween;
    }

    /// <summary>Seconds before the first round.</summary>
    public static T WithDelay<T>(this T tween, float seconds) where T : Tween
    {
        tween.Delay = MathF.Max(0, seconds);
        return tween;
    }

    /// <summary>Number of rounds; negative for endless.</summary>
    public static T WithLoops<T>(this T tween, int rounds, LoopStyle style = LoopStyle.Restart) where T : Tween
    {
        tween.Rounds = rounds < 0 ? -1 : Math.Max(1, rounds);
        tween.Style = style;
        return tween;
    }

    /// <summary>Runs on unscaled time: also in a pause, and never faster.</summary>
    public static T Unscaled<T>(this T tween, bool unscaled = true) where T : Tween
    {
        tween.IsUnscaled = unscaled;
        return tween;
    }

    /// <summary>Lets it be found by an object and end with it.</summary>
    public static T WithTarget<T>(this T tween, object? target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Once, after the delay and before start values are read.</summary>
    public static T OnStart<T>(this T tween, Action action) where T : Tween
    {
        tween.Starting += action;
        return tween;
    }

    /// <summary>After each step.</summary>
    public static T OnUpdate<T>(this T tween, Action action) where T : Tween
    {
        tween.Updated += action;
        return tween;
    }

    /// <summary>When it reached its end; not when it is killed before.</summary>
    public static T OnComplete<T>(this T tween, Action action) where T : Tween
    {
        tween.Completed += action;
        return tween;
    }

    /// <summary>When it is over for whatever reason, after <see cref="OnComplete{T}"/>.</summary>
    public static T OnKill<T>(this T tween, Action action) where T : Tween
    {
        tween.Killed += action;
        return tween;
    }
}
