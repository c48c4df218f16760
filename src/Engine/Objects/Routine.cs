/*
 * Runs an iterator as a chain of waits. Step advances it to its next yield and hands the yielded
 * RoutineWait to the runtime's wait list with a callback that leads back into Step. The chain ends
 * through Stop, whether the iterator finishes, throws or is stopped from elsewhere.
 */
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Objects;

/// <summary>What a routine waits for.</summary>
public readonly struct RoutineWait
{
    internal readonly WaitKind Kind;
    internal readonly double Seconds;
    internal readonly Func<bool>? Condition;

    private RoutineWait(WaitKind kind, double seconds = 0, Func<bool>? condition = null)
    {
        Kind = kind;
        Seconds = seconds;
        Condition = condition;
    }

    public static readonly RoutineWait NextFrame = new(WaitKind.NextFrame);
    public static readonly RoutineWait EndOfFrame = new(WaitKind.EndOfFrame);

    public static RoutineWait ForSeconds(double seconds) => new(WaitKind.Scaled, seconds);

    public static RoutineWait ForUnscaledSeconds(double seconds) => new(WaitKind.Unscaled, seconds);

    /// <summary>Real time, which a long frame or a stopped game does not stretch.</summary>
    public static RoutineWait ForRealSeconds(double seconds)
    {
        // The due time is fixed here, not when the wait is yielded: called at 10 with 2.5 seconds,
        // the condition holds from 12.5 on.
        double due = Time.RealNow + seconds;
        return Until(() => Time.RealNow >= due);
    }

    public static RoutineWait Until(Func<bool> condition) => new(WaitKind.Until, condition: condition);
}

/// <summary>Work spread over frames that belongs to a component: it ends when the object is deactivated or destroyed.</summary>
public sealed class Routine
{
    private readonly Component owner;
    private readonly IEnumerator<RoutineWait> steps;
    private readonly Action resume;

    internal Routine(Component owner, IEnumerator<RoutineWait> steps, string? name)
    {
        this.owner = owner;
        this.steps = steps;
        Name = name;
        // One delegate is kept for all waits, so that a step does not allocate a new one.
        resume = Step;
        IsRunning = true;
    }

    public string? Name { get; }

    public bool IsRunning { get; private set; }

    public void Stop()
    {
        if (!IsRunning) return;
        // A wait already queued is not withdrawn; its callback finds this flag false and returns.
        IsRunning = false;
        owner.Forget(this);
    }

    internal void Step()
    {
        if (!IsRunning) return;
        bool more;
        try { more = steps.MoveNext(); }
        catch (Exception exception)
        {
            Log.Exception(exception, owner.Object);
            more = false;
        }

        // The steps may have called Stop during MoveNext, so IsRunning is checked again before
        // another wait is queued.
        if (!more) Stop();
        else if (IsRunning)
        {
            RoutineWait wait = steps.Current;
            EngineRuntime.Current.Waits.Add(wait.Kind, wait.Seconds, wait.Condition, default, resume);
        }
    }
}
