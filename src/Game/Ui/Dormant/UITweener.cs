using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>
/// Base of components that move one property of their object between two values by themselves, as long as they are enabled. They keep
/// the time; each says what its property is at a factor from 0 to 1.
/// </summary>
public abstract class UITweener : Component, IFrameUpdate
{
    public enum Method { Linear = 0, EaseIn = 1, EaseOut = 2, EaseInOut = 3, BounceIn = 4, BounceOut = 5 }

    public enum Style { Once = 0, Loop = 1, PingPong = 2 }

    /// <summary>Which way waits for the delay.</summary>
    public enum DelayAffects { Forward = 0, Reverse = 1, Both = 2 }

    /// <summary>Change of the factor a second for what has no duration.</summary>
    private const float AtOnce = 1000;

    private bool mStarted;
    private double mStartTime;
    private float mDuration, mAmountPerDelta = AtOnce, mFactor;

    public Method method { get; set; }

    public Style style { get; set; }

    /// <summary>Applied after the method; none for the method alone.</summary>
    public Curve? animationCurve { get; set; } = DefaultCurve();

    /// <summary>Game time; else unscaled time.</summary>
    public bool useTimeScale { get; set; } = true;

    /// <summary>Seconds before the first movement, each time when it is enabled.</summary>
    public float delay { get; set; }

    public DelayAffects delayAffects { get; set; } = DelayAffects.Both;

    /// <summary>Takes a duration from <see cref="durationGroup"/> for each pass.</summary>
    public bool randomDuration { get; set; }

    /// <summary>Seconds of one pass.</summary>
    public float duration { get; set; } = 1;

    public float[]? durationGroup { get; set; }

    /// <summary>Eases more sharply.</summary>
    public bool steeperCurves { get; set; }

    /// <summary><see cref="Begin{T}"/> uses only those of group 0 again.</summary>
    public int tweenGroup { get; set; }

    /// <summary>Speed; 1 is normal.</summary>
    public float timeScale { get; set; } = 1;

    /// <summary>Goes back to its start when it is disabled.</summary>
    public bool resetOnDisable { get; set; }

    public bool started => mStarted;

    /// <summary>Change of the factor a second; negative backwards.</summary>
    public float amountPerDelta
    {
        get
        {
            if (duration == 0) return AtOnce;
            if (mDuration != duration)
            {
                mDuration = duration;
                mAmountPerDelta = MathF.Abs(1 / duration) * (mAmountPerDelta < 0 ? -1 : 1);
            }
            return mAmountPerDelta;
        }
    }

    /// <summary>How far it is, before easing.</summary>
    public float tweenFactor
    {
        get => mFactor;
        set => mFactor = Math.Clamp(value, 0, 1);
    }

    private double Now => useTimeScale ? Time.Now : Time.UnscaledNow;

    public void Play() => Play(true, false);

    public void PlayForward() => Play(true, false);

    public void PlayReverse() => Play(false, false);

    public virtual void Play(bool forward, bool reset)
    {
        mAmountPerDelta = MathF.Abs(amountPerDelta) * (forward ? 1 : -1);
        if (reset) ResetToBeginning();
        if (!Enabled)
        {
            Enabled = true;
            mStarted = false;
        }
        Advance();
    }

    public void ResetToForward() => mAmountPerDelta = MathF.Abs(amountPerDelta);

    public virtual void Replay()
    {
        ResetToBeginning();
        Play(true, false);
    }

    /// <summary>Turns round on its way.</summary>
    public void Toggle()
    {
        mAmountPerDelta = MathF.Abs(amountPerDelta) * (mFactor > 0 ? -1 : 1);
        Enabled = true;
    }

    public virtual void ResetToBeginning()
    {
        mStarted = false;
        mFactor = style != Style.PingPong && amountPerDelta < 0 ? 1 : 0;
        PickDuration();
        Sample(mFactor, false);
    }

    /// <summary>Shows its end.</summary>
    public void Finish()
    {
        if (Enabled) Sample(mAmountPerDelta > 0 ? 1 : 0, true);
    }

    /// <summary>Goes on from where another one is.</summary>
    public void CopyData(UITweener? other)
    {
        if (other == null) return;
        (mStarted, mStartTime, mDuration, mAmountPerDelta, mFactor) = (other.mStarted, other.mStartTime, other.mDuration, other.mAmountPerDelta, other.mFactor);
        Sample(mFactor, false);
    }

    /// <summary>Starts a tween of a kind on an object, with the component that is there or a new one.</summary>
    public static T Begin<T>(SceneObject target, float duration, float delay = 0, Curve? curve = null) where T : UITweener, new()
    {
        T tween = target.Components.OfType<T>().FirstOrDefault(known => known.tweenGroup == 0 && known.Exists()) ?? target.Add<T>();
        tween.mStarted = false;
        tween.mFactor = 0;
        tween.duration = tween.mDuration = duration;
        tween.delay = delay;
        tween.mAmountPerDelta = duration > 0 ? MathF.Abs(1 / duration) : AtOnce;
        tween.style = Style.Once;
        tween.animationCurve = curve ?? DefaultCurve();
        tween.Enabled = true;
        return tween;
    }

    /// <summary>Shows a factor from 0 to 1, eased.</summary>
    public void Sample(float factor, bool isFinished)
    {
        float v = Eased(method, Math.Clamp(factor, 0, 1), steeperCurves);
        OnUpdate(animationCurve?.Evaluate(v) ?? v, isFinished);
    }

    public virtual void SetStartToCurrentValue() { }

    public virtual void SetEndToCurrentValue() { }

    public void FrameUpdate() => Advance();

    protected abstract void OnUpdate(float factor, bool isFinished);

    /// <summary>Ends at once what has no length, as the beginnings of all kinds do.</summary>
    protected void EndIfInstant()
    {
        if (duration > 0) return;
        Sample(1, true);
        Enabled = false;
    }

    protected override void OnStart() => Advance();

    protected override void OnDisable()
    {
        if (resetOnDisable) ResetToBeginning();
        mStarted = false;
    }

    private void Advance()
    {
        float step = useTimeScale ? Time.Delta : Time.UnscaledDelta;
        if (!mStarted)
        {
            step = 0;
            mStarted = true;
            mStartTime = Now;
            PickDuration();
            if (delayAffects == DelayAffects.Both || delayAffects == (amountPerDelta < 0 ? DelayAffects.Reverse : DelayAffects.Forward)) mStartTime += delay;
        }
        if (Now < mStartTime) return;

        mFactor += duration == 0 ? 1 : amountPerDelta * step * timeScale;
        switch (style)
        {
            case Style.Loop when mFactor > 1:
                mFactor -= MathF.Floor(mFactor);
                PickDuration();
                break;
            case Style.PingPong when mFactor > 1:
                mFactor = 1 - (mFactor - MathF.Floor(mFactor));
                mAmountPerDelta = -mAmountPerDelta;
                break;
            case Style.PingPong when mFactor < 0:
                mFactor = -mFactor;
                mFactor -= MathF.Floor(mFactor);
                mAmountPerDelta = -mAmountPerDelta;
                PickDuration();
                break;
        }
        bool isFinished = style == Style.Once && (duration == 0 || mFactor is < 0 or > 1);
        if (isFinished) mFactor = Math.Clamp(mFactor, 0, 1);
        Sample(mFactor, isFinished);
    }

    private void PickDuration()
    {
        if (randomDuration && durationGroup is { Length: > 0 }) duration = durationGroup[GameRandom.Source.Next(durationGroup.Length)];
    }

    private static Curve DefaultCurve() => new(new CurveKey(0, 0, 0, 1), new CurveKey(1, 1, 1, 0));

    private static float Eased(Method method, float v, bool steeper)
    {
        switch (method)
        {
            case Method.EaseIn:
                v = 1 - MathF.Sin(MathF.PI / 2 * (1 - v));
                return steeper ? v * v : v;
            case Method.EaseOut:
                v = MathF.Sin(MathF.PI / 2 * v);
                return steeper ? 1 - (1 - v) * (1 - v) : v;
            case Method.EaseInOut:
                v -= MathF.Sin(v * MathF.Tau) / MathF.Tau;
                if (!steeper) return v;
                float w = 2 * v - 1, away = 1 - MathF.Abs(w);
                return (w < 0 ? -1 : 1) * (1 - away * away) * 0.5f + 0.5f;
            case Method.BounceIn: return Ease.OutBounce.Evaluate(v);
            case Method.BounceOut: return 1 - Ease.OutBounce.Evaluate(1 - v);
            default: return v;
        }
    }
}
