namespace HammerHatch.Platform;

// Listens to the log, which may speak on any thread: it only takes notes there, everything else happens in a frame.
public sealed partial class ClientErrorReportSystem
{
    private const int MaxBreadcrumbs = 30, MaxBreadcrumbLength = 500;

    /// <summary>Its own errors would never end, and a failed start is reported by who knows more of it.</summary>
    private static readonly string[] NotReported = [InternalLogPrefix, "=== InitManager: 初始化失败"];

    private static readonly Lock ThreadLock = new();
    private static readonly Queue<PendingLog> ThreadLogs = new();
    private static readonly Queue<string> Breadcrumbs = new();

    private readonly record struct PendingLog(string ErrorType, string Message, string StackTrace);

    private static void Subscribe()
    {
        Unsubscribe();
        Log.Written += Hear;
    }

    private static void Unsubscribe()
    {
        Log.Written -= Hear;
        lock (ThreadLock)
        {
            ThreadLogs.Clear();
            Breadcrumbs.Clear();
        }
    }

    private static void Hear(string message, string stackTrace, LogKind kind)
    {
        if (message.Length == 0) return;
        lock (ThreadLock)
        {
            if (kind < LogKind.Error)
            {
                while (Breadcrumbs.Count >= MaxBreadcrumbs) Breadcrumbs.Dequeue();
                Breadcrumbs.Enqueue(VelomireRuntime.Stamp() + " " + VelomireRuntime.Cut(message, MaxBreadcrumbLength));
            }
            else if (!Array.Exists(NotReported, start => message.StartsWith(start, StringComparison.Ordinal))) ThreadLogs.Enqueue(new PendingLog(kind.ToString(), message, stackTrace));
        }
    }

    private static bool TryTakeLog(out PendingLog log)
    {
        lock (ThreadLock) return ThreadLogs.TryDequeue(out log);
    }

    private static string[] CopyBreadcrumbs()
    {
        lock (ThreadLock) return [.. Breadcrumbs];
    }
}
