/*
 * Passes startup stages, completion and startup failures on to the installed
 * ClientErrorReportSystem; without one the calls do nothing. Client attempts the installation at
 * its first use on a handheld, unless Initialize was called before. It takes the
 * VelomireRuntime.Config of that moment, so the config has to be there before the first stage is
 * set.
 */
namespace HammerHatch.Platform;

/// <summary>Tells the makers how starts go and what breaks, on phones of builds that have an address for it.</summary>
public static class VeloDiagnostics
{
    private static bool hasAttemptedInitialization;

    public static bool IsSupportedDevice => VelomireRuntime.IsSupportedDevice;

    public static void EnsureInitialized()
    {
        if (!hasAttemptedInitialization && IsSupportedDevice) Initialize(VelomireRuntime.Config);
    }

    public static void Initialize(VelomireConfig? config)
    {
        // Comes before Install, so an attempt that throws is not repeated at each later call.
        hasAttemptedInitialization = true;
        if (IsSupportedDevice) ClientErrorReportSystem.Install(config);
    }

    public static void SetStartupStage(string stage) => Client?.SetStartupStage(stage);

    public static void MarkStartupCompleted() => Client?.MarkStartupCompleted();

    public static void ReportStartupFailure(string stage, Exception? exception) => Client?.ReportStartupFailure(stage, exception);

    private static ClientErrorReportSystem? Client
    {
        get
        {
            EnsureInitialized();
            return IsSupportedDevice ? ClientErrorReportSystem.Installed : null;
        }
    }

    internal static void ResetRuntimeState()
    {
        hasAttemptedInitialization = false;
        ClientErrorReportSystem.ResetRuntimeState();
    }
}
