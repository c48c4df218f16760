using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Hands what a pointer does on a card to the carousel around it, and clicks when that was no drag.</summary>
public sealed class UISharedCarouselEventForwarder : Component, IPointerPress, IPointerDrag, IPointerClick
{
    private Vector2 defaultScale, pressedAt;
    private bool wasDragged;
    private Tween? scaleTween;

    /// <summary>The nearest one above unless it is set.</summary>
    public UISharedCarousel? carousel { get; set; }

    /// <summary>What gives way; the object itself unless it is set.</summary>
    public Transform? pressTarget { get; set; }

    /// <summary>Pixels after which a press is a drag.</summary>
    public float clickThreshold { get; init; } = 20;

    public float pressedScale { get; init; } = 0.96f;

    public float pressDuration { get; init; } = 0.08f;

    public float releaseDuration { get; init; } = 0.12f;

    public event Action? OnClick;

    public void OnPointerDown(PointerEvent e) => ScaleTo(pressedScale, pressDuration);

    public void OnPrepareDrag(PointerEvent e)
    {
        wasDragged = false;
        pressedAt = e.Position;
        carousel?.OnPointerDown(e);
    }

    public void OnEndDrag(PointerEvent e) => carousel?.OnPointerUp(e);

    public void OnDrag(PointerEvent e)
    {
        if (!wasDragged && Vector2.Distance(e.Position, pressedAt) >= clickThreshold)
        {
            wasDragged = true;
            ScaleTo(1, releaseDuration);
        }
        carousel?.OnDrag(e);
    }

    public void OnPointerUp(PointerEvent e)
    {
        ScaleTo(1, releaseDuration);
        carousel?.OnPointerUp(e);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!wasDragged) OnClick?.Invoke();
    }

    protected override void OnCreate()
    {
        carousel ??= Object.FindAbove<UISharedCarousel>();
        pressTarget ??= Transform;
        defaultScale = pressTarget.LocalScale;
    }

    protected override void OnDisable()
    {
        scaleTween?.Kill();
        pressTarget!.LocalScale = defaultScale;
    }

    private void ScaleTo(float share, float seconds)
    {
        scaleTween?.Kill();
        scaleTween = pressTarget!.TweenScale(defaultScale * share, seconds).WithEase(Ease.OutQuad);
    }
}
