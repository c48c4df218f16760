using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>
/// What one feels of the button on the same object: it gives way while it is held, clicks, and can stay locked for a moment
/// afterwards. In real time, so that it works in a pause.
/// </summary>
public sealed class ButtonFeedbackHandler : Component, IPointerPress
{
    /// <summary>How every page and popup sounds that comes or goes without a sound of its own.</summary>
    public const string OpenSound = "sfx_ui_shared_btn_page_open", CloseSound = "sfx_ui_shared_btn_page_close";

    public enum UIButtonSFXType { None = 0, Generic = 1, OpenUI = 2, CloseUI = 3, Custom = 4 }

    public enum UIButtonHapticType { Off = 0, On = 1 }

    public enum UIButtonThrottleType
    {
        /// <summary>Locked for <see cref="ThrottleDuration"/> after a click.</summary>
        Timer = 0,

        /// <summary>Locked after a click until it is shown anew.</summary>
        TillEnable = 1,
        None = 3,
    }

    /// <summary>Seconds of real time.</summary>
    public const float ThrottleDuration = 0.35f;

    private static readonly GameButtonConfig DefaultMotion = new() { scaleEndX = new(0.92f, 1, 1), scaleEndY = new(1, 0.92f, 1) };

    private Button? button;
    private bool isThrottled, isPressed;
    private Vector2 defaultScale;
    private Vector2 restPosition, shownPosition = new(float.NaN);
    private Tween? scaleTween, positionTween, reenableWait;

    public bool useScale { get; set; } = true;

    public bool useOffset { get; set; } = true;

    /// <summary>Moves like all buttons, if that is configured.</summary>
    public bool useGlobalConfig { get; set; } = true;

    /// <summary>How it moves otherwise.</summary>
    public GameButtonConfig localConfig { get; set; } = DefaultMotion;

    public UIButtonSFXType sfxType { get; set; } = UIButtonSFXType.Generic;

    /// <summary>Sound of the type Custom.</summary>
    public AudioData? customSFXData { get; set; }

    public UIButtonHapticType hapticType { get; set; }

    public UIButtonThrottleType throttleType { get; set; } = UIButtonThrottleType.None;

    private GameButtonConfig Motion => useGlobalConfig && GameButtonConfig.Instance is { } shared ? shared : localConfig;

    public void OnPointerDown(PointerEvent e)
    {
        if (button is not { CanInteract: true }) return;
        isPressed = true;
        PlayScaleCurve(true);
        PlayPositionCurve(true);
        if (hapticType == UIButtonHapticType.On) UtilityHaptic.OnHapticButton();
    }

    public void OnPointerUp(PointerEvent e)
    {
        // One that was locked while it was held must come up again too.
        if (!isPressed) return;
        isPressed = false;
        PlayScaleCurve(false);
        PlayPositionCurve(false);
    }

    public void OnClick()
    {
        if (isThrottled) return;
        AudioManager.PlayEffect(SoundOf(), AudioSFXChannel.UI);
        if (throttleType == UIButtonThrottleType.None || !IsActiveAndEnabled || button == null) return;
        isThrottled = true;
        button.Interactable = false;
        if (throttleType == UIButtonThrottleType.Timer) reenableWait = Tween.Call(ThrottleDuration, Unlock).Unscaled().WithTarget(this);
    }

    public static float GetCurveDuration(Curve curve) => curve.Duration;

    protected override void OnCreate()
    {
        button = Object.Get<Button>();
        defaultScale = Transform.LocalScale;
    }

    protected override void OnEnable()
    {
        if (button == null) return;
        button.Clicked -= OnClick;
        button.Clicked += OnClick;
    }

    protected override void OnDisable() => ResetState();

    private string? SoundOf()
    {
        switch (sfxType)
        {
            case UIButtonSFXType.Generic: return "sfx_ui_shared_btn_generic";
            case UIButtonSFXType.OpenUI: return OpenSound;
            case UIButtonSFXType.CloseUI: return CloseSound;
            case UIButtonSFXType.Custom when customSFXData != null: return customSFXData.Name;
            case UIButtonSFXType.Custom:
                Log.Warning("ButtonFeedbackHandler on '" + Object.Name + "' is using Custom SFX without AudioData.", Object);
                return null;
            default: return null;
        }
    }

    private void PlayScaleCurve(bool isPress)
    {
        if (!useScale) return;
        GameButtonConfig motion = Motion;
        scaleTween?.Kill();
        scaleTween = Play(isPress, MathF.Max(motion.scaleCurveX.Duration, motion.scaleCurveY.Duration), time =>
        {
            Vector3 scale = Factor(motion.scaleCurveX, motion.scaleStartX, motion.scaleEndX, time) * Factor(motion.scaleCurveY, motion.scaleStartY, motion.scaleEndY, time);
            Transform.LocalScale = defaultScale * new Vector2(scale.X, scale.Y);
        });
    }

    private void PlayPositionCurve(bool isPress)
    {
        if (!useOffset) return;
        positionTween?.Kill();
        GameButtonConfig motion = Motion;
        var offset = new Vector2(motion.positionOffsetY.X, motion.positionOffsetY.Y);
        positionTween = Play(isPress, motion.positionCurveY.Duration, time => MoveBy(offset * motion.positionCurveY.Evaluate(time)));
    }

    /// <summary>Shows it beside its place. Along an axis where it is not where the last call has left it, its page has put it anew: that is its place from then on.</summary>
    private void MoveBy(Vector2 offset)
    {
        Vector2 now = Object.Rect.AnchoredPosition;
        if (now.X != shownPosition.X) restPosition.X = now.X;
        if (now.Y != shownPosition.Y) restPosition.Y = now.Y;
        Object.Rect.AnchoredPosition = shownPosition = restPosition + offset;
    }

    /// <summary>Runs through half of a curve, in the time of the whole one.</summary>
    private Tween? Play(bool isPress, float duration, Action<float> apply)
    {
        float from = isPress ? 0 : duration / 2, to = isPress ? duration / 2 : duration;
        apply(from);
        return duration <= 0 ? null : Tween.Value(from, to, duration, apply).WithEase(Ease.Linear).Unscaled().WithTarget(this);
    }

    private static Vector3 Factor(Curve curve, Vector3 start, Vector3 end, float time) =>
        curve.Count == 0 ? Vector3.One : Vector3.Lerp(start, end, Math.Clamp(curve.Evaluate(time), 0, 1));

    private void Unlock()
    {
        isThrottled = false;
        if (button != null) button.Interactable = true;
    }

    private void ResetState()
    {
        scaleTween?.Kill();
        positionTween?.Kill();
        reenableWait?.Kill();
        scaleTween = positionTween = reenableWait = null;
        isPressed = false;
        Transform.LocalScale = defaultScale;
        MoveBy(Vector2.Zero);
        if (button != null) button.Clicked -= OnClick;
        if (isThrottled) Unlock();
    }
}

/// <summary>Lights the picture of the button on the same object up under the mouse, and darkens it while it is held.</summary>
public sealed class ButtonShade : Component
{
    private const float Hovered = 0.05f, Pressed = 0.08f;

    private Button? button;

    protected override void OnCreate()
    {
        button = Object.Get<Button>();
        if (button != null) button.LookChanged += Refresh;
    }

    protected override void OnDestroy()
    {
        if (button != null) button.LookChanged -= Refresh;
    }

    private void Refresh()
    {
        if (Object.Get<Image>() is not { } face) return;
        bool lit = button is { IsHovered: true, IsPressed: false, Interactable: true };
        face.Flash = lit ? Engine.Drawing.Rgba.White : Ui.KitColors.Deep;
        face.FlashAmount = button!.IsPressed ? Pressed : lit ? Hovered : 0;
    }
}
