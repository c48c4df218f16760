using HammerHatch.Engine.Tweens;

namespace HammerHatch.Growth;

/// <summary>What practice adds to an attribute altogether. It counts up to what is new.</summary>
public sealed class GrowTotal : Component
{
    private const float Seconds = 0.45f;

    private int shown, goal;
    private Tween? counting;

    public required Label Text { get; init; }

    public void Set(int percent)
    {
        counting?.Kill();
        goal = percent;
        Write(percent);
    }

    /// <param name="delay">Seconds until what is new arrives.</param>
    public void CountTo(int percent, float delay)
    {
        counting?.Kill();
        // What was on its way before is not held up.
        if (percent != goal) Write(goal);
        goal = percent;
        if (shown == goal) return;
        counting = Tween.Value(this, shown, goal, Seconds, static (total, value) => total.Write((int)MathF.Round(value))).WithEase(Ease.OutCubic).WithDelay(delay).Unscaled().OnStart(Swell);
    }

    protected override void OnDisable() => Set(goal);

    private void Swell()
    {
        Tween.KillAll(Text.Transform, complete: true);
        _ = Text.Transform.TweenScale(1.18f, Seconds / 2).WithEase(Ease.OutQuad).WithLoops(2, LoopStyle.BackAndForth).Unscaled();
    }

    private void Write(int percent)
    {
        shown = percent;
        Text.Text = "+" + LocalForm.Percent(percent);
    }
}
