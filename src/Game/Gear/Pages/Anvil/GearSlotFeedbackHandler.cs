/*
 * Shrinks its target and lets it spring back when a comparison closes with a replacement of its
 * own gear type. It listens only while enabled and keeps one sequence at a time, and whoever stops
 * that sequence midway also puts back the scale noted on enabling.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Gear;

/// <summary>Gives a little when something new was put into its place.</summary>
public sealed class GearSlotFeedbackHandler : Component
{
    private Vector2 originalScale = Vector2.One;
    private Sequence? feedbackSequence;

    public BattleGearType gearType { get; init; }

    /// <summary>What moves; the object itself unless it is set.</summary>
    public Transform? animationTarget { get; set; }

    public float shrinkScale { get; init; } = 0.82f;

    /// <summary>Seconds of real time.</summary>
    public float shrinkDuration { get; init; } = 0.09f;

    /// <inheritdoc cref="shrinkDuration"/>
    public float recoverDuration { get; init; } = 0.2f;

    protected override void OnCreate()
    {
        animationTarget ??= Transform;
        originalScale = animationTarget.LocalScale;
    }

    protected override void OnEnable()
    {
        // Relies on OnCreate having filled animationTarget. The resting scale is read again here,
        // so a scale set while the component was disabled becomes the one it returns to.
        originalScale = animationTarget!.LocalScale;
        EventManager.StartListening<GearComparisonReplacedAndClosedArgs>(EventNameGear.EVENT_GEAR_COMPARISON_REPLACED_AND_CLOSED, OnReplaced);
    }

    protected override void OnDisable()
    {
        EventManager.StopListening<GearComparisonReplacedAndClosedArgs>(EventNameGear.EVENT_GEAR_COMPARISON_REPLACED_AND_CLOSED, OnReplaced);
        Stop();
    }

    private void OnReplaced(GearComparisonReplacedAndClosedArgs args)
    {
        if (args.gearType != gearType) return;
        // Must come before the new sequence, so that a second replacement within the 0.29 seconds
        // starts from the resting scale.
        Stop();
        // Both ends derive from originalScale: from 1 it goes to 0.82 and back to 1, and repeats
        // do not add up.
        feedbackSequence = Tween.Sequence().WithTarget(this).Unscaled()
            .Append(animationTarget!.TweenScale(originalScale * shrinkScale, shrinkDuration).WithEase(Ease.InQuad))
            .Append(animationTarget!.TweenScale(originalScale, recoverDuration).WithEase(Ease.OutBack));
        feedbackSequence.OnComplete(() => feedbackSequence = null);
    }

    private void Stop()
    {
        if (feedbackSequence is not { IsAlive: true }) return;
        feedbackSequence.Kill();
        feedbackSequence = null;
        animationTarget!.LocalScale = originalScale;
    }
}
