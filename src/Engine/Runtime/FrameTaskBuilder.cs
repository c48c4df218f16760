using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace HammerHatch.Engine.Runtime;

/// <summary>
/// Builds the tasks of async methods that run again and again on the frame loop, such as the flows of a fight: what a call needs while
/// it waits is used by the next one, so steady work leaves no garbage however many wait at once. Mark the method with
/// <c>[AsyncMethodBuilder(typeof(FrameTaskBuilder&lt;&gt;))]</c>, call it on the main thread and await its result once.
/// </summary>
public struct FrameTaskBuilder<T>
{
    private FrameFlow<T>? flow;
    private ExceptionDispatchInfo? fault;
    private T result;

    /// <summary>What the caller gets: the result itself where nothing had to be waited for.</summary>
    public readonly ValueTask<T> Task => flow?.Task ?? (fault == null ? new(result) : ValueTask.FromException<T>(fault.SourceException));

    public static FrameTaskBuilder<T> Create() => default;

    public readonly void Start<TMethod>(ref TMethod method) where TMethod : IAsyncStateMachine => method.MoveNext();

    public readonly void SetStateMachine(IAsyncStateMachine method)
    {
    }

    public void SetResult(T value)
    {
        if (flow == null) result = value;
        else flow.Set(value);
    }

    public void SetException(Exception exception)
    {
        if (flow == null) fault = ExceptionDispatchInfo.Capture(exception);
        else flow.SetException(exception);
    }

    public void AwaitOnCompleted<TAwaiter, TMethod>(ref TAwaiter awaiter, ref TMethod method)
        where TAwaiter : INotifyCompletion where TMethod : IAsyncStateMachine => awaiter.OnCompleted(Keep(ref method));

    public void AwaitUnsafeOnCompleted<TAwaiter, TMethod>(ref TAwaiter awaiter, ref TMethod method)
        where TAwaiter : ICriticalNotifyCompletion where TMethod : IAsyncStateMachine => awaiter.UnsafeOnCompleted(Keep(ref method));

    /// <summary>Moves the method off the stack at its first wait.</summary>
    private Action Keep<TMethod>(ref TMethod method) where TMethod : IAsyncStateMachine
    {
        if (flow != null) return flow.Resume;
        FrameFlow<T, TMethod> taken = FrameFlow<T, TMethod>.Take();
        // This builder is a part of the method, so it must know the flow before it is copied there.
        flow = taken;
        taken.Method = method;
        return taken.Resume;
    }
}

/// <summary>A method that waits, and the answer that its caller awaits.</summary>
internal abstract class FrameFlow<T> : FrameSignal<T>
{
    protected FrameFlow() => Resume = MoveNext;

    /// <summary>Goes on with the method.</summary>
    public Action Resume { get; }

    protected abstract void MoveNext();
}

internal sealed class FrameFlow<T, TMethod> : FrameFlow<T> where TMethod : IAsyncStateMachine
{
    private static readonly Stack<FrameFlow<T, TMethod>> Free = new();

    public TMethod? Method;

    public static FrameFlow<T, TMethod> Take() => Free.TryPop(out FrameFlow<T, TMethod>? free) ? free : new FrameFlow<T, TMethod>();

    protected override void MoveNext() => Method!.MoveNext();

    protected override void OnTaken()
    {
        Reset();
        Method = default;
        Free.Push(this);
    }
}
