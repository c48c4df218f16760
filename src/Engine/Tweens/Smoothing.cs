namespace HammerHatch.Engine.Tweens;

/// <summary>Following a goal that moves, like a heavy thing on a spring that never swings past it.</summary>
public static class Smoothing
{
    /// <summary>
    /// The next value on the way to a goal. The result does not depend on how the time is cut into frames.
    /// </summary>
    /// <param name="value">The present value.</param>
    /// <param name="goal">Where it wants to be.</param>
    /// <param name="velocity">Kept by the caller from step to step; 0 at rest.</param>
    /// <param name="smoothTime">About the seconds by which it lags behind; 0 or less jumps to the goal.</param>
    /// <param name="seconds">Time that passed.</param>
    public static float Follow(float value, float goal, ref float velocity, float smoothTime, float seconds)
    {
        if (smoothTime <= 0)
        {
            velocity = 0;
            return goal;
        }
        if (seconds <= 0) return value;
        float pull = 2 / smoothTime, away = value - goal, drive = velocity + pull * away, left = MathF.Exp(-pull * seconds);
        velocity = (velocity - pull * drive * seconds) * left;
        return goal + (away + drive * seconds) * left;
    }
}
