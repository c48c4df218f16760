namespace HammerHatch.Engine.Runtime;

/// <summary>The three clocks of the frame loop, in seconds. Moved once a frame.</summary>
public sealed class FrameClock
{
    /// <summary>A longer frame moves the scaled time by no more than this.</summary>
    public const float LongestScaledDelta = 0.1f;

    private float scale = 1;

    /// <summary>Speed of the scaled time: 0 pauses it. Holds from the next frame on.</summary>
    public float Scale
    {
        get => scale;
        set => scale = float.IsFinite(value) && value > 0 ? value : 0;
    }

    /// <summary>Scaled length of this frame, capped.</summary>
    public float Delta { get; private set; }

    /// <summary>Real length of this frame, never capped.</summary>
    public float UnscaledDelta { get; private set; }

    /// <summary>Sum of all scaled deltas.</summary>
    public double Now { get; private set; }

    /// <summary>Sum of all unscaled deltas.</summary>
    public double UnscaledNow { get; private set; }

    /// <summary>Seconds since the start without those in which the program was minimised; goes on within a frame.</summary>
    public double RealNow => RealSource?.Invoke() ?? UnscaledNow;

    /// <summary>Number of the current frame, from 1.</summary>
    public int Frame { get; private set; }

    /// <summary>Where real time comes from; without a source it follows the frames, as in tests.</summary>
    public Func<double>? RealSource { get; set; }

    internal void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = MathF.Max(0, seconds);
        Delta = MathF.Min(UnscaledDelta * scale, LongestScaledDelta);
        Now += Delta;
        UnscaledNow += UnscaledDelta;
    }
}

/// <summary>The clocks of the running program.</summary>
public static class Time
{
    private static FrameClock Clock => EngineRuntime.Current.Clock;

    /// <inheritdoc cref="FrameClock.Delta"/>
    public static float Delta => Clock.Delta;

    /// <inheritdoc cref="FrameClock.UnscaledDelta"/>
    public static float UnscaledDelta => Clock.UnscaledDelta;

    /// <inheritdoc cref="FrameClock.Now"/>
    public static double Now => Clock.Now;

    /// <inheritdoc cref="FrameClock.UnscaledNow"/>
    public static double UnscaledNow => Clock.UnscaledNow;

    /// <inheritdoc cref="FrameClock.RealNow"/>
    public static double RealNow => Clock.RealNow;

    /// <inheritdoc cref="FrameClock.Frame"/>
    public static int Frame => Clock.Frame;

    /// <inheritdoc cref="FrameClock.Scale"/>
    public static float Scale
    {
        get => Clock.Scale;
        set => Clock.Scale = value;
    }
}
