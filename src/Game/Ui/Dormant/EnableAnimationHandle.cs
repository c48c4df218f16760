/*
 * Starts one of eight motions, picked by animationType, whenever the object is shown. OnCreate
 * remembers the position and the canvas group, OnEnable sets the starting pose and starts the
 * tween, and OnDisable ends what moves the transform. Tweens of alpha belong to the canvas group
 * or the image instead, so OnDisable leaves them alone and they are ended at the next start or in
 * OnDestroy.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

public enum EnableAnimationType { Scale = 0, ScaleSine = 1, Fade = 2, Rotate = 3, Jump = 4, Breath = 5, Flash = 6, SlideIn = 7 }

/// <summary>Plays a small motion each time when its object is shown: a way of coming in, or one of being there.</summary>
public sealed class EnableAnimationHandle : Component
{
    private Vector3 originPosition;
    /// <summary>
    /// Height where the present jump began; null while there is no jump to undo.
    /// </summary>
    private float? jumpsFrom;
    private CanvasGroup? canvasGroup;

    public EnableAnimationType animationType { get; init; }

    /// <summary>Seconds before a scaling.</summary>
    public float delay { get; init; }

    /// <summary>Also moves in a pause.</summary>
    public bool ignoreTimeScale { get; init; }

    protected override void OnCreate()
    {
        originPosition = Transform.LocalPosition;
        canvasGroup = Object.Get<CanvasGroup>();
    }

    protected override void OnEnable()
    {
        // Both fade through the canvas group, so without one nothing starts, and SlideIn leaves
        // the position alone too.
        if (animationType is EnableAnimationType.Fade or EnableAnimationType.SlideIn && canvasGroup == null) return;
        Tween.KillAll(Transform);
        switch (animationType)
        {
            case EnableAnimationType.Scale:
                Transform.LocalScale = Vector2.Zero;
                Start(Transform.TweenScale(1, 0.25f), Ease.OutBack).WithDelay(delay);
                break;
            case EnableAnimationType.ScaleSine:
                Transform.LocalScale = Vector2.Zero;
                Start(Transform.TweenScale(1, 0.16f), Ease.OutSine).WithDelay(delay);
                break;
            case EnableAnimationType.Fade:
                FadeIn(0.3f);
                break;
            case EnableAnimationType.Rotate:
                Transform.Rotation = 0;
                // Each loop adds another 360 degrees in 12 seconds, an even 30 degrees a second
                // without a jump back to 0.
                Start(Transform.TweenRotationBy(360, 12), Ease.Linear).WithLoops(-1, LoopStyle.Incremental);
                break;
            case EnableAnimationType.Jump:
                // Read anew at each show: from 40 it swings to 65 and back, two seconds in all.
                jumpsFrom = Transform.LocalPosition.Y;
                Start(Transform.TweenLocalY(jumpsFrom.Value + 25, 1), Ease.InOutSine).WithLoops(-1, LoopStyle.BackAndForth);
                break;
            case EnableAnimationType.Breath:
                Transform.LocalScale = new Vector2(1.05f, 0.95f);
                Start(Transform.TweenScale(new Vector2(0.95f, 1.05f), 2), Ease.InOutSine).WithLoops(-1, LoopStyle.BackAndForth);
                break;
            case EnableAnimationType.Flash when Object.Get<Image>() is { } image:
                // A loop that was left half transparent must not become the brightest that the next one reaches.
                if (Tween.KillAll(image) > 0) image.Color = image.Color.WithAlpha(1);
                Start(image.TweenAlpha(0, 0.5f), Ease.Linear).WithLoops(-1, LoopStyle.BackAndForth);
                break;
            case EnableAnimationType.SlideIn:
                FadeIn(0.15f);
                // The start is a fixed local height of -200, not an offset from originPosition;
                // with a resting height of 50 it travels 250.
                Transform.LocalPosition = new Vector3(0, -200, 0);
                Start(Transform.TweenLocalY(originPosition.Y, 0.3f), Ease.OutBack);
                break;
        }
    }

    protected override void OnDisable()
    {
        Tween.KillAll(Transform);
        // Back to the ground, or it would stand a little higher each time when it is shown.
        if (jumpsFrom is { } ground) Transform.LocalPosition = Transform.LocalPosition with { Y = ground };
        jumpsFrom = null;
    }

    protected override void OnDestroy()
    {
        // OnDisable ends only what targets the transform, so the endless flash and an unfinished
        // fade have to be ended here.
        if (animationType == EnableAnimationType.Flash && Object.Get<Image>() is { } image) Tween.KillAll(image);
        if (canvasGroup != null) Tween.KillAll(canvasGroup);
    }

    private void FadeIn(float seconds)
    {
        Tween.KillAll(canvasGroup!);
        canvasGroup!.Alpha = 0;
        Start(canvasGroup.TweenAlpha(1, seconds), Ease.OutSine);
    }

    private Tween Start(Tween tween, Ease ease) => tween.WithEase(ease).Unscaled(ignoreTimeScale);
}
