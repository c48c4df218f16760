namespace HammerHatch.Ui;

/// <summary>A bar that is filled by the anchors of its fill: from the left, or flipped from the right.</summary>
public sealed class SlicedBar : Component
{
    private Routine? animation;

    /// <summary>The fill; its anchors are shares of the track.</summary>
    public required RectTransform rectBar { get; init; }

    /// <summary>Sets the right end at once; a running animation goes on.</summary>
    public void OnSetFill(float progress) => rectBar.AnchorMax = rectBar.AnchorMax with { X = Math.Clamp(progress, 0, 1) };

    /// <summary>Fills over scaled time, in place of an animation that runs.</summary>
    /// <param name="progress">0 to 1.</param>
    /// <param name="duration">Seconds.</param>
    /// <param name="reset">Starts from empty instead of from where it stands.</param>
    /// <param name="onComplete">Called at the end; not when another filling takes over.</param>
    /// <param name="flipped">Fills from the right.</param>
    public void OnSetFill(float progress, float duration, bool reset = false, Action? onComplete = null, bool flipped = false)
    {
        animation?.Stop();
        progress = Math.Clamp(progress, 0, 1);
        float pinned = flipped ? 1 : 0;
        if (reset) (rectBar.AnchorMin, rectBar.AnchorMax) = (rectBar.AnchorMin with { X = pinned }, rectBar.AnchorMax with { X = pinned });
        if (flipped) rectBar.AnchorMax = rectBar.AnchorMax with { X = 1 };
        else rectBar.AnchorMin = rectBar.AnchorMin with { X = 0 };
        animation = StartRoutine(flipped
            ? AnimateAnchorMin(rectBar.AnchorMin with { X = 1 - progress }, duration, onComplete)
            : AnimateAnchorMax(rectBar.AnchorMax with { X = progress }, duration, onComplete));
    }

    private IEnumerator<RoutineWait> AnimateAnchorMin(Vector2 target, float duration, Action? onComplete) =>
        Animate(rectBar.AnchorMin, target, duration, anchor => rectBar.AnchorMin = anchor, onComplete);

    private IEnumerator<RoutineWait> AnimateAnchorMax(Vector2 target, float duration, Action? onComplete) =>
        Animate(rectBar.AnchorMax, target, duration, anchor => rectBar.AnchorMax = anchor, onComplete);

    private static IEnumerator<RoutineWait> Animate(Vector2 start, Vector2 target, float duration, Action<Vector2> set, Action? onComplete)
    {
        for (float elapsed = 0; elapsed < duration;)
        {
            elapsed += Time.Delta;
            set(Vector2.Lerp(start, target, Math.Clamp(elapsed / duration, 0, 1)));
            yield return RoutineWait.NextFrame;
        }
        set(target);
        onComplete?.Invoke();
    }
}
