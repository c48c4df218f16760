/*
 * Flies a single combat text from a pool: a sidewise hop with scaling, turning and fading. Play
 * takes a request, picks the normal or the critical shape and poses it at time zero; FrameUpdate
 * then advances the clock and has Apply set the pose, until ReturnToPool hides both shapes and
 * calls the recycle callback. The choice in isCritical decides which label, motion and stored pose
 * are used throughout a flight. OnCreate has to come first, since it records the rest poses from
 * which every movement is measured.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>What a combat text shows.</summary>
/// <param name="anchoredPosition">In the canvas's local space.</param>
/// <param name="impactDirection">Of length 1, or zero.</param>
public readonly record struct DamageTextViewRequest(
    string text, bool showCritIcon, Vector2 anchoredPosition, HUDDamageHitDirection hitDirection, Vector2 impactDirection, HUDDamageTextStyle style);

/// <summary>A combat text in flight. It goes back to its pool by itself; criticals have a shape of their own.</summary>
public sealed partial class HUDTextDamage : Component, IPoolable, IFrameUpdate
{
    /// <summary>
    /// Lower bounds: the duration is a divisor in FrameUpdate, the scale keeps a style of zero or
    /// less from flattening or mirroring the text, and a sidewise impact below the last one counts
    /// as none.
    /// </summary>
    private const float ShortestDuration = 0.05f, SmallestScale = 0.01f, LeastSidewise = 0.001f;

    /// <summary>From the text's left end to the middle of the star.</summary>
    private const float IconGap = 24;

    /// <summary>
    /// Poses recorded in OnCreate, before anything has moved.
    /// </summary>
    private MotionTransformState normalState, criticalState;
    private Vector2 restPosition, restScale, iconRestScale = Vector2.One;
    private Action<HUDTextDamage>? recycleCallback;
    private LabelFont? normalFont, criticalFont;
    /// <summary>
    /// The font last given to both labels; FollowLanguage compares against it to skip needless
    /// work.
    /// </summary>
    private FontAsset? shownFont;
    private bool isPlaying, isCritical, flyLeft;
    private float elapsed;

    public required SceneObject normalRoot { get; init; }

    public required SceneObject criticalRoot { get; init; }

    public required Label normalText { get; init; }

    public required Label criticalText { get; init; }

    /// <summary>What moves.</summary>
    public required RectTransform normalMotionRoot { get; init; }

    /// <inheritdoc cref="normalMotionRoot"/>
    public required RectTransform criticalMotionRoot { get; init; }

    /// <summary>The star of a critical.</summary>
    public required RectTransform criticalIconRoot { get; init; }

    public required CanvasGroup canvasGroup { get; init; }

    public float criticalIconStartScale { get; init; } = 1.47f;

    public float criticalIconEndScale { get; init; } = 0.98f;

    public CurveMotion normalMotion { get; init; } = CurveMotion.CreateNormal();

    public CurveMotion criticalMotion { get; init; } = CurveMotion.CreateCritical();

    /// <param name="recycle">Takes the view back, once.</param>
    public void Play(in DamageTextViewRequest request, Action<HUDTextDamage>? recycle)
    {
        recycleCallback = recycle;
        isPlaying = true;
        // A flight ended by StopPlayback leaves its shape displaced, so each new one starts from
        // the rest pose.
        RestoreMotion();
        canvasGroup.Alpha = 1;
        Rect.AnchoredPosition = request.anchoredPosition;
        Rect.LocalScale = restScale * MathF.Max(request.style.displayScale, SmallestScale);

        isCritical = request.showCritIcon;
        Label label = isCritical ? criticalText : normalText;
        // Has to come before the star is placed below, because the preferred width depends on the
        // font.
        FollowLanguage();
        label.Text = request.text;
        label.Color = request.style.textColor;
        // Moves the star's parent, while Apply scales the star itself. A text 100 wide puts it at
        // -50 - 24 = -74.
        if (isCritical) criticalIconRoot.Object.Parent!.Rect.AnchoredPosition = new Vector2(-label.PreferredWidth / 2 - IconGap, 0);
        normalRoot.Active = !isCritical;
        criticalRoot.Active = isCritical;

        float side = request.impactDirection.X;
        // The sign of the impact decides when it is clear: -0.5 flies left. At 0.0005 the hit
        // direction decides, and Right flies left.
        flyLeft = MathF.Abs(side) >= LeastSidewise ? side < 0 : request.hitDirection == HUDDamageHitDirection.Right;
        elapsed = 0;
        // Sets the first pose at once instead of leaving it to the next FrameUpdate.
        Apply(0);
    }

    public void FrameUpdate()
    {
        if (!isPlaying) return;
        elapsed += Time.Delta;
        float duration = MathF.Max((isCritical ? criticalMotion : normalMotion).duration, ShortestDuration);
        // With a duration of 0.67, an elapsed time of 0.335 gives 0.5. The clamp makes a late last
        // frame end exactly on the final pose.
        Apply(Math.Clamp(elapsed / duration, 0, 1));
        if (elapsed >= duration) ReturnToPool();
    }

    /// <summary>Ends the flight and hands the view back.</summary>
    public void ReturnToPool()
    {
        // Both the clock and AnimationFinished can end a flight; the second call stops here, so
        // the callback runs once.
        if (!isPlaying) return;
        isPlaying = false;
        HideRoots();
        // Taken out and cleared before the call, because the receiver may start this view again at
        // once and the new callback must not be wiped.
        Action<HUDTextDamage>? recycle = recycleCallback;
        recycleCallback = null;
        recycle?.Invoke(this);
    }

    /// <summary>Ends the flight; the view stays with whoever has it.</summary>
    public void StopPlayback() => isPlaying = false;

    /// <summary>For an event of the template's animation.</summary>
    public void AnimationFinished() => ReturnToPool();

    public void OnPoolAcquire() => Rest();

    /// <summary>
    /// Besides resting, undoes the position and scale that Play wrote to the view's own rectangle.
    /// </summary>
    public void OnPoolRelease()
    {
        Rest();
        Rect.AnchoredPosition = restPosition;
        Rect.LocalScale = restScale;
    }

    protected override void OnCreate()
    {
        restPosition = Rect.AnchoredPosition;
        restScale = Rect.LocalScale;
        normalState = new MotionTransformState(normalMotionRoot);
        criticalState = new MotionTransformState(criticalMotionRoot);
        iconRestScale = criticalIconRoot.LocalScale;
        normalFont = new LabelFont(normalText);
        criticalFont = new LabelFont(criticalText);
        HideRoots();
    }

    /// <summary>
    /// Drops the callback without calling it, since here the pool itself is acting on the view.
    /// </summary>
    private void Rest()
    {
        isPlaying = false;
        recycleCallback = null;
        RestoreMotion();
        HideRoots();
    }

    private void RestoreMotion()
    {
        normalState.Restore();
        criticalState.Restore();
        criticalIconRoot.LocalScale = iconRestScale;
    }

    private void HideRoots()
    {
        normalRoot.Active = false;
        criticalRoot.Active = false;
    }

    /// <summary>Listening for another language would cost something at each hit.</summary>
    private void FollowLanguage()
    {
        // Without a font manager or a font, the labels keep what they have.
        if (!FontManager.TryGetInstance(out FontManager? fonts) || fonts.font is not { } font || font == shownFont) return;
        shownFont = font;
        string language = LocalizationControl.GetActiveLanguageCode();
        normalFont!.Use(font, fonts.GetLocalizedMaterial(normalFont.Style), language);
        criticalFont!.Use(font, fonts.GetLocalizedMaterial(criticalFont.Style), language);
    }

    private void Apply(float t)
    {
        CurveMotion motion = isCritical ? criticalMotion : normalMotion;
        // The cubic ease is at 0.875 halfway, so a normal text is then about 77.7 pixels aside and
        // turned by about 11.8 degrees, against the side it flies to.
        float progress = Ease.OutCubic.Evaluate(t), side = flyLeft ? -1 : 1;
        (isCritical ? criticalState : normalState).Move(
            new Vector2(side * progress * motion.horizontalDistance, motion.trajectoryCurve.Evaluate(t) * motion.verticalDistance),
            MathF.Max(motion.scaleCurve.Evaluate(t), 0), -side * progress * motion.rotationDegrees);

        // From a start of 0.625, time 0.8125 is halfway through the fade and gives an alpha of
        // 0.5. A start of 1 or more would make the divisor zero or negative, so such a text stays
        // opaque.
        float fadeStart = MathF.Max(motion.fadeStart, 0);
        canvasGroup.Alpha = fadeStart >= 1 ? 1 : 1 - EaseCurves.SmoothStep((t - fadeStart) / (1 - fadeStart));
        // Shrinks the star from 1.47 to 0.98 of its rest scale by default, passing 1.225 halfway.
        if (isCritical)
            criticalIconRoot.LocalScale = iconRestScale * (criticalIconStartScale + (criticalIconEndScale - criticalIconStartScale) * EaseCurves.SmoothStep(t));
    }

    /// <summary>Where a rectangle stands when it does not move.</summary>
    private readonly struct MotionTransformState(RectTransform rect)
    {
        private readonly Vector2 anchoredPosition = rect.AnchoredPosition, localScale = rect.LocalScale;
        private readonly float localRotation = rect.LocalRotation;

        /// <summary>
        /// Sets the pose from the recorded one, not from the current one, so repeated calls do not
        /// add up.
        /// </summary>
        public void Move(Vector2 way, float scale, float degrees)
        {
            // A default value, as the fields hold before OnCreate, has no rectangle to move.
            if (rect == null) return;
            rect.AnchoredPosition = anchoredPosition + way;
            rect.LocalScale = localScale * scale;
            rect.LocalRotation = localRotation + degrees;
        }

        public void Restore() => Move(Vector2.Zero, 1, 0);
    }
}
