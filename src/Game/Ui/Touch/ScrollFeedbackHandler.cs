/*
 * Turns scrolling into tick sounds. While enabled it handles the view's ValueChanged, adds up how
 * far the content moved and plays the clip once a full stretch is gathered. OnCreate must find the
 * view first, since OnEnable and OnDisable subscribe and unsubscribe through it.
 */
using HammerHatch.Assets;

namespace HammerHatch.Ui;

/// <summary>Lets the scroll view on the same object tick for each stretch that its content travels.</summary>
public sealed class ScrollFeedbackHandler : Component
{
    private ScrollView? scrollRect;
    private Vector2 lastContentPosition;
    private float accumulatedDistance;

    /// <summary>Pixels from one tick to the next.</summary>
    public float tickDistance { get; init; } = 50;

    public AudioData? sfxTick { get; init; }

    public float volume { get; init; } = 1;

    public void OnScrollValueChanged(Vector2 value)
    {
        if (scrollRect?.Content is not { } content) return;
        Vector2 way = content.AnchoredPosition - lastContentPosition;
        lastContentPosition = content.AnchoredPosition;
        // Length has no sign, so scrolling back and forth adds up instead of cancelling out.
        accumulatedDistance += new Vector2(scrollRect.Horizontal ? way.X : 0, scrollRect.Vertical ? way.Y : 0).Length();
        if (accumulatedDistance < tickDistance) return;
        // Keeps the remainder: a jump of 130 with 50 to a tick sounds once and leaves 30.
        accumulatedDistance %= tickDistance;
        if (sfxTick != null) AudioManager.PlayEffect(sfxTick.GetClipKey(), AudioSFXChannel.UI, volume);
    }

    protected override void OnCreate() => scrollRect = Object.Get<ScrollView>();

    protected override void OnEnable()
    {
        accumulatedDistance = 0;
        // Otherwise movement made while disabled would count at the first event.
        if (scrollRect?.Content is { } content) lastContentPosition = content.AnchoredPosition;
        if (scrollRect != null) scrollRect.ValueChanged += OnScrollValueChanged;
    }

    protected override void OnDisable()
    {
        if (scrollRect != null) scrollRect.ValueChanged -= OnScrollValueChanged;
    }
}
