using System.Threading.Tasks.Sources;

namespace HammerHatch.Engine.Runtime;

/// <summary>
/// An answer that somebody on the frame loop awaits, used again for the next one. Whoever awaits it goes on inside the call that gives
/// it. Main thread only.
/// </summary>
public class FrameSignal<T> : IValueTaskSource<T>
{
    private ManualResetValueTaskSourceCore<T> answer;

    /// <summary>Await it once.</summary>
    public ValueTask<T> Task => new(this, answer.Version);

    public bool IsSet => answer.GetStatus(answer.Version) != ValueTaskSourceStatus.Pending;

    /// <summary>Forgets an answer that was given.</summary>
    public void Reset() => answer.Reset();

    /// <summary>Gives the answer; the first one counts.</summary>
    public void Set(T value)
    {
        if (!IsSet) answer.SetResult(value);
    }

    public void SetException(Exception exception) => answer.SetException(exception);

    ValueTaskSourceStatus IValueTaskSource<T>.GetStatus(short token) => answer.GetStatus(token);

    // All who await are on the frame loop already, so nothing has to be brought back there.
    void IValueTaskSource<T>.OnCompleted(Action<object?> continuation, object? state, short token, ValueTaskSourceOnCompletedFlags flags) =>
        answer.OnCompleted(continuation, state, token, ValueTaskSourceOnCompletedFlags.None);

    T IValueTaskSource<T>.GetResult(short token)
    {
        try { return answer.GetResult(token); }
        finally { OnTaken(); }
    }

    /// <summary>The answer has been heard.</summary>
    protected virtual void OnTaken()
    {
    }
}
