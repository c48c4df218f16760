using System.Runtime.CompilerServices;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Tweens;

/// <summary>What a repeated tween does after each round.</summary>
public enum LoopStyle : byte
{
    /// <summary>Starts over.</summary>
    Restart,

    /// <summary>Every second round runs backwards.</summary>
    BackAndForth,

    /// <summary>Goes on from where the last round ended.</summary>
    Incremental,
}

/// <summary>
/// A change over time. It runs by itself from the frame in which it was made, on scaled time unless told otherwise, and is over
/// when it has ended or was killed; a handle of one that is over is harmless. It ends silently when its target is destroyed.
/// Await it to wait for its end, however it comes. Make one with the functions of this class or of <see cref="TweenShortcuts"/>.
/// </summary>
public abstract partial class Tween
{
    private const double Tolerance = 1e-5;
    private const double NotPlaced = double.NaN;

    private double elapsed;
    private double lastPlace = NotPlaced;
    private int round;
    private bool started, done;
    private Action? waiters;

    private protected Tween(object? target)
    {
        Target = target;
        EngineRuntime.Current.Tweens.Add(this);
    }

    /// <summary>What it changes: it is found by it and ends with it.</summary>
    public object? Target { get; internal set; }

    /// <summary>Seconds of one round.</summary>
    public float Duration { get; private protected set; }

    /// <summary>It has neither ended nor been killed.</summary>
    public bool IsAlive { get; private set; } = true;

    internal float Delay { get; set; }

    internal int Rounds { get; set; } = 1;

    internal LoopStyle Style { get; set; }

    internal bool IsUnscaled { get; set; }

    internal Ease Ease { get; set; } = Ease.OutQuad;

    internal Curve? EaseCurve { get; set; }

    /// <summary>A sequence moves it, not the frame loop.</summary>
    internal bool IsNested { get; set; }

    internal double TotalLength => Rounds < 0 ? double.PositiveInfinity : Delay + (double)Duration * Rounds;

    internal Action? Starting, Updated, Completed, Killed;

    /// <summary>Ends it where it is, or at its end with all that would have happened on the way. An endless one has no end to go to.</summary>
    public void Kill(bool complete = false)
    {
        if (!IsAlive) return;
        if (complete && Rounds >= 0) Place(TotalLength);
        End();
    }

    /// <summary>Jumps to the end.</summary>
    public void Complete() => Kill(complete: true);

    public TweenAwaiter GetAwaiter() => new(this);

    /// <summary>The same as a task, to be combined with others.</summary>
    public async Task WaitAsync() => await this;

    internal void WhenOver(Action resume) => waiters += resume;

    /// <summary>Moves a tween of the frame loop; false when it is over.</summary>
    internal bool Advance(float seconds)
    {
        if (!IsAlive || IsNested) return false;
        if (IsGone(Target))
        {
            End();
            return false;
        }
        elapsed += seconds;
        try { Place(elapsed); }
        catch (Exception exception)
        {
            // It would fail again in every frame.
            Log.Exception(exception);
            End();
        }
        if (done) End();
        return IsAlive;
    }

    /// <summary>Shows the state at a time since its making. Steps in between are not skipped; backwards none are raised.</summary>
    internal void Place(double time)
    {
        if (!IsAlive || time == lastPlace || IsNested && IsGone(Target)) return;
        lastPlace = time;
        if (time < Delay)
        {
            if (!started) return;
            round = 0;
            done = false;
            Show(0, 0);
            return;
        }

        if (!started)
        {
            started = true;
            Starting?.Invoke();
            if (!IsAlive) return;
            Begin();
        }

        double local = time - Delay + Tolerance;
        int reached = Duration > 0 ? (int)Math.Min(int.MaxValue, local / Duration) : int.MaxValue;
        // Without a length even an endless one has nothing more to show.
        bool ends = Duration <= 0 || Rounds >= 0 && reached >= Rounds;
        if (ends) reached = Math.Max(1, Rounds);
        while (round < reached)
        {
            Show(round, 1);
            round++;
            if (!IsAlive) return;
            if (round != Rounds && Style != LoopStyle.BackAndForth) Rewind();
        }
        round = reached;
        if (!ends) Show(round, (float)Math.Clamp((local - Tolerance) / Duration - round, 0, 1));
        if (IsAlive) Updated?.Invoke();
        if (!IsAlive) return;
        bool before = done;
        done = ends;
        if (ends && !before) Completed?.Invoke();
    }

    /// <summary>Goes back before its first moment, so that it can run once more in the next round of a sequence.</summary>
    internal void Reset()
    {
        round = 0;
        done = false;
        lastPlace = NotPlaced;
        if (started) Show(0, 0);
    }

    /// <summary>Called when the delay is over, before anything is changed: start values are read here.</summary>
    private protected virtual void Begin() { }

    /// <summary>Between two rounds that both run forwards.</summary>
    private protected virtual void Rewind() { }

    /// <summary>Shows a progress from 0 to 1, not eased, counted in the direction of the round.</summary>
    private protected abstract void Apply(float progress, int roundsBefore);

    private protected float Eased(float progress) => EaseCurve is { Count: > 0 } curve ? curve.Evaluate(progress) : Ease.Evaluate(progress);

    private protected virtual void Over() { }

    private void Show(int atRound, float progress)
    {
        if (Style == LoopStyle.BackAndForth && (atRound & 1) == 1) progress = 1 - progress;
        Apply(progress, Style == LoopStyle.Incremental ? atRound : 0);
    }

    internal void End()
    {
        if (!IsAlive) return;
        IsAlive = false;
        Over();
        Raise(Killed);
        Action? resume = waiters;
        waiters = null;
        Raise(resume);
    }

    private static void Raise(Action? action)
    {
        if (action == null) return;
        try { action(); }
        catch (Exception exception) { Log.Exception(exception); }
    }

    private static bool IsGone(object? target) => target switch
    {
        SceneObject thing => !thing.Exists(),
        Component component => !component.Exists(),
        Transform transform => !transform.Object.Exists(),
        _ => false,
    };
}

/// <summary>Waits for the end of a tween.</summary>
public readonly struct TweenAwaiter(Tween tween) : ICriticalNotifyCompletion
{
    public bool IsCompleted => !tween.IsAlive;

    public void GetResult() { }

    public void OnCompleted(Action continuation) => tween.WhenOver(continuation);

    public void UnsafeOnCompleted(Action continuation) => tween.WhenOver(continuation);
}
