using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Runtime;

internal enum WaitKind : byte { NextFrame, Scaled, Unscaled, Until, AfterLateUpdates, EndOfFrame }

/// <summary>
/// Continuations that wait for a moment of the frame loop. Those that came due are resumed in the order in which their waits
/// were begun. Main thread only; allocates nothing once it has grown.
/// </summary>
internal sealed class FrameWaits(FrameClock clock)
{
    private readonly Queue inFrame = new();
    private readonly Queue afterLate = new();
    private readonly Queue atEnd = new();

    public int Pending => inFrame.Count + afterLate.Count + atEnd.Count;

    public Action? Ended { get; set; }

    public void Add(WaitKind kind, double seconds, Func<bool>? until, CancellationToken token, Action resume)
    {
        var entry = new Entry
        {
            Kind = kind,
            Due = kind switch { WaitKind.Scaled => clock.Now + seconds, WaitKind.Unscaled => clock.UnscaledNow + seconds, _ => 0 },
            Frame = clock.Frame,
            Until = until,
            Token = token,
            Resume = resume,
        };
        (kind switch { WaitKind.AfterLateUpdates => afterLate, WaitKind.EndOfFrame => atEnd, _ => inFrame }).Add(entry);
    }

    public void RunInFrame() => inFrame.Run(clock);

    public void RunAfterLateUpdates() => afterLate.Run(clock);

    public void RunEndOfFrame() => atEnd.Run(clock);

    private struct Entry
    {
        public WaitKind Kind;
        public double Due;
        public int Frame;
        public Func<bool>? Until;
        public CancellationToken Token;
        public Action? Resume;

        public readonly bool IsDue(FrameClock clock) => Token.IsCancellationRequested || Kind switch
        {
            WaitKind.NextFrame => clock.Frame > Frame,
            WaitKind.Scaled => clock.Now >= Due,
            WaitKind.Unscaled => clock.UnscaledNow >= Due,
            WaitKind.Until => Holds(),
            _ => true,
        };

        /// <summary>A condition that throws ends the wait; the waiting method then meets the fault itself.</summary>
        private readonly bool Holds()
        {
            try { return Until!(); }
            catch (Exception exception)
            {
                Log.Exception(exception);
                return true;
            }
        }
    }

    private sealed class Queue
    {
        private Entry[] entries = new Entry[64];

        public int Count { get; private set; }

        public void Add(in Entry entry)
        {
            if (Count == entries.Length) Array.Resize(ref entries, Count * 2);
            entries[Count++] = entry;
        }

        /// <summary>Resumes what is due; what is begun meanwhile waits for the next round.</summary>
        public void Run(FrameClock clock)
        {
            int round = Count;
            for (int i = 0; i < round; i++)
            {
                if (!entries[i].IsDue(clock)) continue;
                Action resume = entries[i].Resume!;
                entries[i].Resume = null;
                try { resume(); }
                catch (Exception exception) { Log.Exception(exception); }
            }

            int kept = 0;
            for (int i = 0; i < Count; i++)
                if (entries[i].Resume != null) entries[kept++] = entries[i];
            Array.Clear(entries, kept, Count - kept);
            Count = kept;
        }
    }
}

/// <summary>An awaitable moment of the frame loop; await it once. Throws <see cref="OperationCanceledException"/> when its token is cancelled.</summary>
public readonly struct FrameWait : ICriticalNotifyCompletion
{
    private readonly WaitKind kind;
    private readonly double seconds;
    private readonly Func<bool>? until;
    private readonly CancellationToken token;

    internal FrameWait(WaitKind kind, double seconds = 0, Func<bool>? until = null, CancellationToken token = default)
    {
        this.kind = kind;
        this.seconds = seconds;
        this.until = until;
        this.token = token;
    }

    public FrameWait GetAwaiter() => this;

    /// <summary>A delay of nothing and a condition that holds already go on at once, inside the call.</summary>
    public bool IsCompleted => token.IsCancellationRequested || kind switch
    {
        WaitKind.Scaled or WaitKind.Unscaled => seconds <= 0,
        WaitKind.Until => until!(),
        _ => false,
    };

    public void GetResult()
    {
        token.ThrowIfCancellationRequested();
        EngineRuntime.Current.Waits.Ended?.Invoke();
    }

    public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

    public void UnsafeOnCompleted(Action continuation) =>
        EngineRuntime.Current.Waits.Add(kind, seconds, until, token, continuation);
}

/// <summary>Moments to await. All resume on the main thread.</summary>
public static class Wait
{
    /// <summary>The next frame, after its updates.</summary>
    public static FrameWait NextFrame(CancellationToken token = default) => new(WaitKind.NextFrame, token: token);

    /// <summary>This frame's point after the late updates, when what was destroyed is gone.</summary>
    public static FrameWait AfterLateUpdates(CancellationToken token = default) => new(WaitKind.AfterLateUpdates, token: token);

    /// <summary>The end of this frame, after drawing.</summary>
    public static FrameWait EndOfFrame(CancellationToken token = default) => new(WaitKind.EndOfFrame, token: token);

    /// <summary>Seconds of scaled time: they stand still in a pause.</summary>
    public static FrameWait Seconds(double seconds, CancellationToken token = default) => new(WaitKind.Scaled, seconds, token: token);

    /// <summary>Seconds of unscaled time.</summary>
    public static FrameWait UnscaledSeconds(double seconds, CancellationToken token = default) => new(WaitKind.Unscaled, seconds, token: token);

    /// <summary>Until a condition holds; it is asked once a frame.</summary>
    public static FrameWait Until(Func<bool> condition, CancellationToken token = default) => new(WaitKind.Until, until: condition, token: token);
}
