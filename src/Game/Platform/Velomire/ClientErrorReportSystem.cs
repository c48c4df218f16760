/*
 * Turns logged errors and troubled starts into reports, stores them in a spool and uploads them
 * one at a time. Install creates the instance, subscribes to the log and then looks at the startup
 * state on disk, which tells whether the last start was completed. Log entries may arrive on other
 * threads and wait in a queue until FrameUpdate hands them to Report. Report shortens them, drops
 * repeats and enforces the limit for the run. SetStartupStage and MarkStartupCompleted rewrite the
 * startup state, so that the next start can tell where this one stopped.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace HammerHatch.Platform;

/// <summary>
/// Reports errors, starts that fail, hang or never end. A run makes at most twenty reports; a repeated error makes one a minute.
/// </summary>
public sealed partial class ClientErrorReportSystem : Component, IFrameUpdate, IProgramEvents
{
    private const string ReportDirectoryName = "client_error_reports", StartupStateFileName = "startup_state.state", InternalLogPrefix = "=== ClientErrorReportSystem:";
    private const float StartupTimeoutSeconds = 45, RepeatSeconds = 60;
    private const int MaxLocalReports = 20, MaxSessionReports = 20, MaxMessageLength = 2000, MaxStackTraceLength = 32000;

    private static ClientErrorReportSystem? instance;

    /// <summary>
    /// Time of the last accepted report for each fingerprint. Entries are added only below the
    /// report limit, so it holds at most twenty.
    /// </summary>
    private readonly Dictionary<string, double> recentFingerprints = new(StringComparer.Ordinal);
    private readonly VeloSpool spool;
    private readonly VeloSender sender;
    private readonly VeloState startupState;
    private readonly string installId = VelomireRuntime.InstallId();
    /// <summary>
    /// The 45 seconds count from the creation of this object, not from the start of the program.
    /// </summary>
    private readonly double startupStartedAt = Time.RealNow;
    private string startupStage = "reporter.install";
    private bool startupCompleted, startupTimeoutReported;
    private int sessionReportCount;

    private ClientErrorReportSystem(VelomireConfig config)
    {
        spool = new VeloSpool(ReportDirectoryName, "error_", MaxLocalReports, Complain);
        sender = new VeloSender(config.DiagnosticsErrorEndpoint, config.WriteKey, 400, 404, 413, 422);
        // Lies in the spool's directory, so the spool comes first. The constructor must not write
        // to it, as it still holds the last run's state.
        startupState = new VeloState(spool.PathOf(StartupStateFileName), Complain);
    }

    public static bool IsInstalled => instance.Exists();

    internal static ClientErrorReportSystem? Installed => IsInstalled ? instance : null;

    /// <summary>Once a run, and only where there is somebody to report to.</summary>
    public static void Install(VelomireConfig? config)
    {
        // A null config or missing diagnostics section fails the pattern too, so config is not
        // null in the tests after it.
        if (IsInstalled || config?.diagnostics is not { enabled: true } || config.DiagnosticsErrorEndpoint.Length == 0 || config.WriteKey.Length == 0) return;
        var thing = new SceneObject("[VelomireDiagnostics]");
        Scenes.KeepAcrossLoads(thing);
        instance = thing.Add(new ClientErrorReportSystem(config));
        // Subscribing clears older log entries and breadcrumbs, so it must come before anything
        // worth keeping is logged.
        Subscribe();
        instance.BeginStartupTracking();
    }

    /// <summary>
    /// Each call goes to disk at once, since the program may die in the very next step. A stage set
    /// after completion is stored with completed still true, so the next start does not take it for
    /// an unfinished one.
    /// </summary>
    public void SetStartupStage(string stage)
    {
        if (string.IsNullOrWhiteSpace(stage)) return;
        startupStage = stage;
        WriteStartupState();
        if (VelomireRuntime.IsSandbox) GLog.Log("=== ClientStartup: stage=" + stage + " ===");
    }

    public void MarkStartupCompleted()
    {
        // Ends the watch for the timeout and makes later logged errors carry the stage "runtime".
        startupCompleted = true;
        startupStage = "done";
        WriteStartupState();
        if (VelomireRuntime.IsSandbox) GLog.Log("=== ClientStartup: completed ===");
    }

    /// <summary>
    /// Does not close the start: unless MarkStartupCompleted follows, the timeout can still be
    /// reported, and the next start reports this one as incomplete.
    /// </summary>
    public void ReportStartupFailure(string stage, Exception? exception) =>
        Report(stage, exception?.GetType().Name ?? "Exception", exception?.Message ?? "Startup failed", exception?.ToString() ?? "");

    /// <summary>
    /// Handles the queued errors in a frame, because Report and its dictionary have no lock of
    /// their own. An error gets the stage current at this moment, which may be later than the one
    /// in which it was logged.
    /// </summary>
    public void FrameUpdate()
    {
        while (TryTakeLog(out PendingLog log)) Report(startupCompleted ? "runtime" : startupStage, log.ErrorType, log.Message, log.StackTrace);
        if (!startupCompleted && !startupTimeoutReported && Time.RealNow - startupStartedAt >= StartupTimeoutSeconds)
        {
            // Set before reporting and never taken back, so a hanging start is reported once and
            // not in each frame.
            startupTimeoutReported = true;
            Report(startupStage, "StartupTimeout", string.Create(CultureInfo.InvariantCulture, $"启动超过 {StartupTimeoutSeconds:0} 秒仍未完成，当前阶段：{startupStage}"), "");
        }
        if (spool.Count > 0 && sender.IsDue) UploadAsync().Forget();
    }

    void IProgramEvents.ProgramPaused(bool paused)
    {
        if (!paused) sender.Wake();
    }

    protected override void OnDestroy()
    {
        // An older instance must not silence the log for a newer one.
        if (instance != this) return;
        Unsubscribe();
        instance = null;
    }

    internal static void ResetRuntimeState()
    {
        // The log handler is static and would outlive the instance, so it is removed here as well.
        Unsubscribe();
        instance = null;
    }

    /// <summary>A start that died left its last stage on disk.</summary>
    private void BeginStartupTracking()
    {
        // Read before WriteStartupState below overwrites it. Without a stored state, or after a
        // completed start, there is nothing to report.
        if (startupState.Read<StartupState>() is { completed: false } last && !string.IsNullOrWhiteSpace(last.stage)) Report(last.stage, "StartupIncomplete", "上次启动未完成，最后阶段：" + last.stage, "");
        startupStage = "reporter.installed";
        WriteStartupState();
        if (!VelomireRuntime.IsSandbox) return;
        GLog.Log($"=== ClientStartup: stage={startupStage}, version={VelomireRuntime.AppVersion}, build={VelomireRuntime.BuildNumber}, device={VelomireRuntime.DeviceModel} ===");
    }

    private void WriteStartupState() => startupState.Write(VelomireRuntime.Write(new StartupState { completed = startupCompleted, stage = startupStage, updatedAt = VelomireRuntime.Stamp() }));

    /// <summary>
    /// The one way into the spool, for logged errors as well as startup trouble. Texts are cut
    /// first, so fingerprint and report rest on the same shortened text.
    /// </summary>
    private void Report(string stage, string errorType, string message, string stackTrace)
    {
        message = VelomireRuntime.Cut(message, MaxMessageLength);
        stackTrace = VelomireRuntime.Cut(stackTrace, MaxStackTraceLength);
        // Only the first line of the stack trace counts: the same error at the same place is a
        // repeat even if the callers further down differ.
        string fingerprint = string.Join('|', stage, errorType, message, stackTrace.Split('\n', 2)[0]);
        // A repeat after 59 s is dropped, one after 60 s goes through. A dropped repeat does not
        // renew the time; otherwise an error that comes in each frame would be reported only once.
        if (sessionReportCount >= MaxSessionReports || (recentFingerprints.TryGetValue(fingerprint, out double last) && Time.UnscaledNow - last < RepeatSeconds)) return;
        recentFingerprints[fingerprint] = Time.UnscaledNow;
        // Counts reports made, whether or not the spool keeps them.
        sessionReportCount++;
        var report = new ClientErrorReport
        {
            installId = installId, stage = string.IsNullOrWhiteSpace(stage) ? "unknown" : stage, errorType = string.IsNullOrWhiteSpace(errorType) ? "Error" : errorType,
            message = message, stackTrace = stackTrace, breadcrumbs = CopyBreadcrumbs(),
        };
        spool.Add(report.eventId, VelomireRuntime.Write(report));
    }

    private async Task UploadAsync()
    {
        // Matches exactly one entry, so an empty spool ends here.
        if (spool.Oldest(1) is not [var (path, bytes)]) return;
        (VeloAnswer answer, int status) = await sender.SendAsync(bytes);
        if (answer == VeloAnswer.Failed)
        {
            GLog.LogWarning(string.Create(CultureInfo.InvariantCulture, $"{InternalLogPrefix} 上传失败 code={status}, retry={sender.RetryDelay:0}s ==="));
            return;
        }
        // A rejected report is removed like an accepted one, or it would remain the oldest and
        // block the others. After a failure it stays for the next try.
        spool.Remove([path]);
        if (answer == VeloAnswer.Rejected) GLog.LogWarning(string.Create(CultureInfo.InvariantCulture, $"{InternalLogPrefix} 丢弃服务器拒绝的报告 code={status} ==="));
    }

    private static void Complain(string what, Exception exception) => GLog.LogWarning(InternalLogPrefix + " " + what + " ===\n" + exception.Message);

    private sealed class StartupState
    {
        /// <summary>
        /// False until MarkStartupCompleted; finding it still false at the next start is the sign
        /// of a start that did not finish.
        /// </summary>
        public bool completed;
        public string stage = "", updatedAt = "";
    }

    // Fields are the keys, in the order in which the service expects them.
    private sealed class ClientErrorReport
    {
        /// <summary>
        /// The id is made with the object, and Report uses the same one to name the spool entry.
        /// </summary>
        public string eventId = VelomireRuntime.NewId(), installId = "", playerId = "", appVersion = VelomireRuntime.AppVersion, buildNumber = VelomireRuntime.BuildNumber;
        public string environment = VelomireRuntime.ResolveEnvironment(), platform = VelomireRuntime.ResolvePlatform();
        public string deviceModel = VelomireRuntime.DeviceModel, operatingSystem = VelomireRuntime.OperatingSystem, cpu = RuntimeInformation.ProcessArchitecture.ToString();
        /// <summary>
        /// Pointer size of the running process: 8 bytes give "64-bit". A 32-bit process on a 64-bit
        /// system says "32-bit".
        /// </summary>
        public string architecture = string.Create(CultureInfo.InvariantCulture, $"{IntPtr.Size * 8}-bit"), gpu = Device.Graphics, graphicsApi = Device.GraphicsInterface;
        public string stage = "", errorType = "", message = "", stackTrace = "";
        public string[] breadcrumbs = [];
        /// <summary>
        /// Time at which the report is built. For an incomplete start that is the start which found
        /// it, not the one that died.
        /// </summary>
        public string occurredAt = VelomireRuntime.Stamp();
    }
}
