namespace HammerHatch.Workbench.Sim;

/// <summary>Silences the log but for its errors: they are counted, and the first of them printed.</summary>
internal sealed class LogFaults : IDisposable
{
    private readonly int mostShown;

    public LogFaults(int mostShown = 10)
    {
        this.mostShown = mostShown;
        Log.ToConsole = false;
        Log.Written += Hear;
    }

    public int Count { get; private set; }

    /// <summary>Errors are meant now: they neither count nor show.</summary>
    public bool AreMeant { get; set; }

    public void Dispose() => Log.Written -= Hear;

    private void Hear(string message, string trace, LogKind kind)
    {
        if (kind >= LogKind.Error && !AreMeant && Count++ < mostShown) Console.WriteLine(kind == LogKind.Exception ? trace : message);
    }
}
