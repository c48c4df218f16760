using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>A number on a page that counts to its new value, so that one sees that it has changed.</summary>
public sealed class CountingNumber : Component
{
    private const float Seconds = 0.35f;

    private Tween? counting;

    public required Label Label { get; init; }

    /// <summary>How a value reads.</summary>
    public required Func<double, string> Format { get; init; }

    public double Value { get; private set; }

    /// <summary>Shows a value at once.</summary>
    public void Set(double value)
    {
        counting?.Kill();
        Write(value);
    }

    public void CountTo(double value)
    {
        counting?.Kill();
        double from = Value;
        if (from == value) Write(value);
        else counting = Tween.Value(0, 1, Seconds, share => Write(share >= 1 ? value : from + (value - from) * share)).WithEase(Ease.OutCubic).WithTarget(this).Unscaled();
    }

    protected override void OnDisable() => counting?.Kill(complete: true);

    private void Write(double value)
    {
        Value = value;
        Label.Text = Format(value);
    }
}
