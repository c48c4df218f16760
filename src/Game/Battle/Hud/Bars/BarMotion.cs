namespace HammerHatch.Battle;

/// <summary>A number on its way to another, slower towards the end. A value: starting one costs nothing.</summary>
internal struct BarMotion
{
    private float from, to, elapsed, duration;

    public bool IsRunning { get; private set; }

    /// <param name="seconds">How long it takes once the delay is over.</param>
    public static BarMotion Start(float from, float to, float seconds, float delay = 0) =>
        new() { from = from, to = to, duration = seconds, elapsed = -delay, IsRunning = true };

    /// <summary>The number after some more time.</summary>
    public float Advance(float seconds)
    {
        elapsed += seconds;
        if (elapsed <= 0) return from;
        if (elapsed >= duration)
        {
            IsRunning = false;
            return to;
        }
        float left = 1 - elapsed / duration;
        return to + (from - to) * left * left;
    }
}
