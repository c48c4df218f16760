using System.Collections.Concurrent;

namespace HammerHatch.Engine.Runtime;

/// <summary>
/// Brings the continuations of library calls and of worker threads back to the frame loop. Once the program has ended, what still
/// comes in is dropped: it belongs to objects that are gone.
/// </summary>
internal sealed class MainThread : SynchronizationContext
{
    private readonly SynchronizationContext? before;
    private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> posted = new();
    private readonly int thread = Environment.CurrentManagedThreadId;

    /// <summary>Takes the calling thread over until <see cref="Leave"/>.</summary>
    public MainThread()
    {
        before = Current is MainThread left ? left.before : Current;
        SetSynchronizationContext(this);
    }

    /// <summary>
    /// Gives the thread back as it was. Whoever awaits on it afterwards, such as the host of tests, would else wait for a frame
    /// that never comes.
    /// </summary>
    public void Leave()
    {
        if (Current == this) SetSynchronizationContext(before);
    }

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Environment.CurrentManagedThreadId != thread) throw new NotSupportedException("Post to the main thread instead of waiting for it.");
        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    public void Run()
    {
        while (posted.TryDequeue(out var work))
        {
            try { work.Call(work.State); }
            catch (Exception exception) { Log.Exception(exception); }
        }
    }
}

/// <summary>Starting work without waiting for it.</summary>
public static class TaskExtensions
{
    /// <summary>
    /// Lets a task run on its own. A fault goes to the handler, else to the log; being cancelled is no fault.
    /// </summary>
    public static void Forget(this Task task, Action<Exception>? onError = null)
    {
        if (task.IsCompletedSuccessfully) return;
        _ = Observe(task, onError);
    }

    private static async Task Observe(Task task, Action<Exception>? onError)
    {
        try { await task; }
        catch (OperationCanceledException) { }
        catch (Exception exception)
        {
            if (onError == null)
            {
                Log.Exception(exception);
                return;
            }
            try { onError(exception); }
            catch (Exception second) { Log.Exception(second); }
        }
    }
}
