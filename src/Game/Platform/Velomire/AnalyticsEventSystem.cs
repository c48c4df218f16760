/*
 * Collects login and level events in a spool on disk and uploads them from there in batches.
 * Install builds the session system first and then this one on the same scene object, because
 * events carry the session's id. Login sets the user whom level events need, begins the session,
 * stores the login event and settles a level left over from an earlier run. FrameUpdate starts an
 * upload when the spool holds something and the sender is due, and entries leave the spool only
 * once the server has answered for them.
 */
using System.Globalization;
using System.Text;

namespace HammerHatch.Platform;

/// <summary>Keeps the events of the makers' analytics on disk and delivers them in batches.</summary>
public sealed partial class AnalyticsEventSystem : Component, IFrameUpdate, IProgramEvents
{
    private const string EventDirectoryName = "analytics_events", ActiveLevelFileName = "active_campaign_level.state", InternalLogPrefix = "=== VeloAnalytics:";
    private const int MaxLocalEvents = 500, MaxUploadBatch = 20;

    private static AnalyticsEventSystem? instance;

    private readonly VelomireConfig config;
    private readonly VeloSpool spool;
    private readonly VeloSender sender;
    private readonly VeloState levelState;
    private readonly AnalyticsSessionSystem sessions;
    private readonly string installId = VelomireRuntime.InstallId();
    /// <summary>
    /// Empty until Login; as long as it is, level starts are refused.
    /// </summary>
    private string currentUserId = "";
    private bool loginReported;

    private AnalyticsEventSystem(VelomireConfig config, AnalyticsSessionSystem sessions)
    {
        (this.config, this.sessions) = (config, sessions);
        spool = new VeloSpool(EventDirectoryName, "", MaxLocalEvents, Complain);
        sender = new VeloSender(config.AnalyticsEventEndpoint, config.WriteKey, 400, 404, 413, 422);
        // The level's state lies in the spool's directory, so the spool must be made first.
        levelState = new VeloState(spool.PathOf(ActiveLevelFileName), Complain);
        recoveredLevel = levelState.Read<ActiveLevel>();
        // A whole attempt is held back until Login, when the user is known. Anything else is
        // deleted, so that it is not read again at each start.
        if (recoveredLevel?.IsWhole == true) return;
        recoveredLevel = null;
        levelState.Delete();
    }

    public static bool IsInstalled => instance.Exists();

    internal static AnalyticsEventSystem? Installed => IsInstalled ? instance : null;

    /// <summary>Once a run, and only where there is somebody to report to.</summary>
    public static void Install(VelomireConfig? config)
    {
        // The pattern also fails for a null config or missing analytics section, so the later
        // tests can use config without a null check.
        if (IsInstalled || config?.analytics is not { enabled: true } || config.AnalyticsEventEndpoint.Length == 0 || config.WriteKey.Length == 0) return;
        var thing = new SceneObject("[VeloAnalytics]");
        Scenes.KeepAcrossLoads(thing);
        AnalyticsSessionSystem sessions = thing.Add(new AnalyticsSessionSystem(config));
        instance = thing.Add(new AnalyticsEventSystem(config, sessions));
    }

    /// <summary>
    /// The first valid call reports the login. Later ones only change the user: levels started
    /// afterwards go under the new id, but in the session already running.
    /// </summary>
    public void Login(string userId, bool isNewUser, string loginMethod)
    {
        if (string.IsNullOrWhiteSpace(userId))
        {
            GLog.LogError(InternalLogPrefix + " login_success 缺少 userId，已拒绝上报 ===");
            return;
        }
        currentUserId = VelomireRuntime.Cut(userId.Trim(), 128);
        if (loginReported) return;
        loginReported = true;
        // The session begins before the event is written, since the event carries its id.
        string session = sessions.Begin(currentUserId), id = VelomireRuntime.NewId();
        string method = string.IsNullOrWhiteSpace(loginMethod) ? "unknown" : VelomireRuntime.Cut(loginMethod.Trim().ToLowerInvariant(), 64);
        spool.Add(id, VelomireRuntime.Write(new LoginSuccessEvent
        {
            eventId = id, userId = currentUserId, isNewUser = isNewUser, loginMethod = method, anonymousId = installId, sessionId = session, channel = config.ResolveDistribution(),
        }));
        // Comes last, because it compares with currentUserId and records under the session just
        // begun.
        RecoverInterruptedLevel();
    }

    public void FrameUpdate()
    {
        // Runs each frame; sender.IsDue is the only thing here that holds back another upload.
        if (spool.Count > 0 && sender.IsDue) UploadAsync().Forget();
    }

    void IProgramEvents.ProgramPaused(bool paused)
    {
        if (!paused) sender.Wake();
    }

    protected override void OnDestroy()
    {
        // A newer instance may already be in place, and it must not be cleared by the end of an
        // older one.
        if (instance == this) instance = null;
    }

    internal static void ResetRuntimeState() => instance = null;

    private async Task UploadAsync()
    {
        // Only reads the entries. If the program ends before Remove, they are still stored and go
        // out again, with the same event ids.
        List<(string Path, byte[] Bytes)> batch = spool.Oldest(MaxUploadBatch);
        if (batch.Count == 0) return;
        // Each entry is already a finished text, so two entries A and B are simply joined to
        // [A,B].
        string body = "[" + string.Join(",", batch.Select(entry => VeloSpool.TextOf(entry.Bytes))) + "]";
        (VeloAnswer answer, int status) = await sender.SendAsync(Encoding.UTF8.GetBytes(body));
        if (answer == VeloAnswer.Failed)
        {
            GLog.LogWarning(string.Create(CultureInfo.InvariantCulture, $"{InternalLogPrefix} 上传失败 code={status}, retry={sender.RetryDelay:0}s ==="));
            return;
        }
        // Reached for accepted and rejected batches alike. A rejected batch that stayed would
        // remain the oldest and block the events behind it.
        spool.Remove(batch.Select(entry => entry.Path));
        if (answer == VeloAnswer.Rejected) GLog.LogWarning(string.Create(CultureInfo.InvariantCulture, $"{InternalLogPrefix} 丢弃服务器拒绝的事件批次 code={status}, count={batch.Count} ==="));
    }

    private static void Complain(string what, Exception exception) => GLog.LogWarning(InternalLogPrefix + " " + what + " ===\n" + exception.Message);
}
