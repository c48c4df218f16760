using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>
/// Shakes a rectangle of a page. Its curves say how: from 0 to 1 and back, as often as one likes. It always comes back exactly to where
/// it was.
/// </summary>
public sealed class CameraShake : Component
{
    private Vector2 rest;

    /// <summary>Pixels up when a call gives none.</summary>
    public float Y_Power_Self { get; init; }

    /// <summary>Pixels aside when a call gives none.</summary>
    public float X_Power_Self { get; init; }

    /// <summary>How it shakes aside.</summary>
    public Curve? UpAndDownCurve { get; init; }

    /// <summary>How it shakes up and down.</summary>
    public Curve? LeftAndRightCurve { get; init; }

    /// <summary>Seconds when a call gives none.</summary>
    public float ShakeTime { get; init; }

    /// <summary>The one that was shown last, for those who do not say which.</summary>
    public static CameraShake? CurrentCameraShake { get; set; }

    public Tween? ShakeTween { get; private set; }

    /// <summary>Shakes up and down.</summary>
    /// <param name="Time_Get">Seconds; 0 for its own.</param>
    /// <param name="Y_Power_Get">Pixels; 0 for its own.</param>
    public void UpAndDown(float Time_Get, float Y_Power_Get) => Shake(Time_Get, new Vector2(0, Y_Power_Get == 0 ? Y_Power_Self : Y_Power_Get), LeftAndRightCurve);

    /// <summary>Shakes from side to side.</summary>
    /// <inheritdoc cref="UpAndDown"/>
    public void LeftAndRight(float Time_Get, float X_Power_Get)
    {
        Log.Info("transform开开心心" + Transform.Position);
        Shake(Time_Get, new Vector2(X_Power_Get == 0 ? X_Power_Self : X_Power_Get, 0), UpAndDownCurve);
    }

    public void SuperShakeUD() => Play(ShakePowerType.Super, upright: true);

    public void HugeShakeUD() => Play(ShakePowerType.Huge, upright: true);

    public void NormalShakeUD() => Play(ShakePowerType.Normal, upright: true);

    public void SmallShakeUD() => Play(ShakePowerType.Small, upright: true);

    public void LittleShakeUD() => Play(ShakePowerType.Little, upright: true);

    public void SuperShakeLR() => Play(ShakePowerType.Super, upright: false);

    public void HugeShakeLR() => Play(ShakePowerType.Huge, upright: false);

    public void NormalShakeLR() => Play(ShakePowerType.Normal, upright: false);

    public void SmallShakeLR() => Play(ShakePowerType.Small, upright: false);

    public void LittleShakeLR() => Play(ShakePowerType.Little, upright: false);

    public void StopShakeTween() => ShakeTween?.Complete();

    /// <summary>One of five strengths; another one does nothing.</summary>
    internal void Play(ShakePowerType power, bool upright)
    {
        (float seconds, float strength) = power switch
        {
            ShakePowerType.Super => (0.2f, 70),
            ShakePowerType.Huge => (0.15f, 30),
            ShakePowerType.Normal => (0.1f, 30),
            ShakePowerType.Small => (0.08f, 15),
            ShakePowerType.Little => (0.06f, 10),
            _ => (0f, 0f),
        };
        if (strength == 0) return;
        if (upright) UpAndDown(seconds, strength);
        else LeftAndRight(seconds, strength);
    }

    protected override void OnEnable() => CurrentCameraShake = this;

    protected override void OnDestroy()
    {
        StopShakeTween();
        if (CurrentCameraShake == this) CurrentCameraShake = null;
    }

    private void Shake(float seconds, Vector2 way, Curve? curve)
    {
        // Back to rest first, or the rest would wander.
        StopShakeTween();
        rest = Rect.AnchoredPosition;
        ShakeTween = Rect.TweenAnchored(rest + way, seconds == 0 ? ShakeTime : seconds).WithEase(curve).OnComplete(() => Rect.AnchoredPosition = rest);
    }
}

public enum ShakeDirectionType { LeftAndRight = 0, UpAndDown = 1 }

public enum ShakePowerType { Super = 0, Huge = 1, Normal = 2, Small = 3, Little = 4 }

/// <summary>Shakes a page when its object is shown.</summary>
public sealed class CameraShakeCallTool : Component
{
    private const string RoutineName = nameof(DelayCallShake);

    /// <summary>What shakes; the one shown last unless it is set.</summary>
    public CameraShake? CameraShake { get; init; }

    /// <summary>Named after the axis that stays still.</summary>
    public ShakeDirectionType ShakeDirection { get; init; }

    public ShakePowerType ShakePower { get; init; }

    /// <summary>Seconds of game time.</summary>
    public float DelayTime { get; init; }

    public CameraShake? m_ControlCameraShake => CameraShake ?? Ui.CameraShake.CurrentCameraShake;

    public void CallShake()
    {
        if (ShakeDirection is ShakeDirectionType.LeftAndRight or ShakeDirectionType.UpAndDown)
            m_ControlCameraShake?.Play(ShakePower, upright: ShakeDirection == ShakeDirectionType.LeftAndRight);
    }

    public IEnumerator<RoutineWait> DelayCallShake()
    {
        if (DelayTime > 0) yield return RoutineWait.ForSeconds(DelayTime);
        CallShake();
    }

    protected override void OnEnable() => StartRoutine(DelayCallShake(), RoutineName);

    protected override void OnDisable()
    {
        StopRoutines(RoutineName);
        m_ControlCameraShake?.StopShakeTween();
    }
}
