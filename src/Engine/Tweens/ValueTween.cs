using System.Numerics;

namespace HammerHatch.Engine.Tweens;

/// <summary>Up to four numbers that go from their start to their end: a value, a place, a colour.</summary>
internal sealed class ValueTween : Tween
{
    private readonly Func<object, Vector4>? read;
    private readonly Action<object, Vector4> write;
    private readonly object state;
    private Vector4 from, to;

    /// <param name="target">What is changed, or null.</param>
    /// <param name="state">Passed to the two functions, so that they need no closure.</param>
    /// <param name="read">Reads the start when the tween begins; without it, <paramref name="from"/> is the start.</param>
    /// <param name="write">Shows a value.</param>
    public ValueTween(object? target, object state, Func<object, Vector4>? read, Action<object, Vector4> write,
        Vector4 from, Vector4 to, float seconds) : base(target)
    {
        this.state = state;
        this.read = read;
        this.write = write;
        this.from = from;
        this.to = to;
        Duration = MathF.Max(0, seconds);
    }

    /// <summary>Changes the end once the start is known: for turns that take the shorter way.</summary>
    public Func<Vector4, Vector4, Vector4>? Aim { get; init; }

    private protected override void Begin()
    {
        if (read != null) from = read(state);
        if (Aim != null) to = Aim(from, to);
    }

    private protected override void Apply(float progress, int roundsBefore)
    {
        float eased = Eased(progress);
        // Exact at both ends, so that a finished tween leaves the very value that was asked for.
        Vector4 value = eased == 0 ? from : eased == 1 ? to : from + (to - from) * eased;
        write(state, roundsBefore == 0 ? value : value + (to - from) * roundsBefore);
    }
}

/// <summary>A progress from 0 to 1 that the caller makes use of: texts, counters, paths.</summary>
internal sealed class ProgressTween : Tween
{
    private readonly Action<float> apply;

    public ProgressTween(object? target, float seconds, Action<float> apply) : base(target)
    {
        this.apply = apply;
        Duration = MathF.Max(0, seconds);
    }

    private protected override void Apply(float progress, int roundsBefore) => apply(roundsBefore + Eased(progress));
}

/// <summary>Nothing but the time until something is called.</summary>
internal sealed class DelayTween : Tween
{
    public DelayTween(float seconds) : base(null) => Duration = MathF.Max(0, seconds);

    private protected override void Apply(float progress, int roundsBefore) { }
}
