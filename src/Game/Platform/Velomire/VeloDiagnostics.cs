namespace HammerHatch.Platform;

/// <summary>Tells the makers how starts go. It works on phones alone, so nothing is told from here.</summary>
public static partial class VeloDiagnostics
{
    public static void SetStartupStage(string stage)
    {
    }

    public static void MarkStartupCompleted()
    {
    }

    public static void ReportStartupFailure(string stage, Exception exception)
    {
    }
}
