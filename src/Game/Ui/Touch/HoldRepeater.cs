namespace HammerHatch.Ui;

/// <summary>Does one step for a click of the button on the same object, and one after the other while it is held and the pointer stays on it.</summary>
public sealed class HoldRepeater : Component, IPointerPress, IPointerHover, IFrameUpdate
{
    /// <summary>Seconds of real time until it repeats, and between two steps.</summary>
    private const float Patience = 0.45f, Interval = 0.09f;

    private bool isHeld, hasRepeated;
    private float untilNext;

    /// <summary>Answers whether another one can follow; if not, holding on does nothing more.</summary>
    public required Func<bool> Step { get; init; }

    public void OnPointerDown(PointerEvent e)
    {
        isHeld = true;
        hasRepeated = false;
        untilNext = Patience;
    }

    public void OnPointerUp(PointerEvent e) => isHeld = false;

    public void OnPointerEnter(PointerEvent e) { }

    public void OnPointerExit(PointerEvent e) => isHeld = false;

    /// <summary>The click at the end of a long press is not another step.</summary>
    public void OnClick()
    {
        if (!hasRepeated) Step();
        hasRepeated = false;
    }

    public void FrameUpdate()
    {
        // The button may be locked meanwhile, or the popup around it.
        isHeld = isHeld && Object.Get<Button>() is { CanInteract: true };
        if (!isHeld || (untilNext -= Time.UnscaledDelta) > 0) return;
        untilNext = Interval;
        hasRepeated = true;
        isHeld = Step();
    }

    protected override void OnDisable() => isHeld = hasRepeated = false;
}
