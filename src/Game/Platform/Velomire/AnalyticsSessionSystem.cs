/*
 * Keeps one running session, adds up its active time frame by frame and saves it to a state file,
 * so that a crash loses little. Begin first closes a session recovered from that file and then
 * starts a new one if none runs. While it runs, FrameUpdate sends pulses; End turns the session
 * into a summary in the spool and deletes the state file. Summaries and pulses share one sender,
 * and waiting summaries go first. Pausing saves the session, and returning either resumes it or,
 * after a long absence, replaces it.
 */
using System.Text;

namespace HammerHatch.Platform;

/// <summary>
/// Measures how long players play: a sign of life now and then, and a summary when a session ends. What the program did not live to
/// tell is told at the next start.
/// </summary>
public sealed class AnalyticsSessionSystem : Component, IFrameUpdate, IProgramEvents
{
    private const string SessionDirectoryName = "analytics_sessions", ActiveSessionFileName = "active_session.state", InternalLogPrefix = "=== VeloAnalytics Session:";
    /// <summary>
    /// The first pulse comes after 30 s, later ones about every 300 s, give or take 20. A
    /// checkpoint every 15 s limits what a crash can take from the active time.
    /// </summary>
    private const float FirstPulseDelaySeconds = 30, PulseIntervalSeconds = 300, PulseJitterSeconds = 20, LocalCheckpointSeconds = 15;
    /// <summary>
    /// Time away after which a return counts as a new session: 15 minutes.
    /// </summary>
    private const double SessionTimeoutSeconds = 900;
    private const int MaxPendingSummaries = 100;

    private readonly VeloSpool summaries;
    private readonly VeloSender sender;
    private readonly VeloState state;
    private readonly string environment = VelomireRuntime.ResolveEnvironment(), channel;
    private readonly Random random = new();
    private ActiveSession? activeSession, recoveredSession;
    private bool isPaused, isQuitting;
    /// <summary>
    /// Both are points on the Time.UnscaledNow clock, not durations.
    /// </summary>
    private double nextPulseTime, nextCheckpointTime;

    internal AnalyticsSessionSystem(VelomireConfig config)
    {
        channel = config.ResolveDistribution();
        summaries = new VeloSpool(SessionDirectoryName, "", MaxPendingSummaries, Complain);
        sender = new VeloSender(config.AnalyticsSessionEndpoint, config.WriteKey, 400, 401, 404, 413, 422);
        state = new VeloState(summaries.PathOf(ActiveSessionFileName), Complain);
        recoveredSession = state.Read<ActiveSession>();
        // A whole session waits for Begin to report it; a damaged one is deleted.
        if (recoveredSession?.IsWhole == true) return;
        recoveredSession = null;
        state.Delete();
    }

    /// <summary>Empty without a session.</summary>
    public string SessionId => activeSession?.SessionId ?? "";

    /// <returns>The session's id.</returns>
    public string Begin(string userId)
    {
        // Must happen before Start: End deletes the state file, which would otherwise be the new
        // session's.
        if (recoveredSession is { } lost)
        {
            recoveredSession = null;
            End(lost, "recovered_interrupted");
        }
        // A running session is kept as it is, even if userId differs from the one it began with.
        if (activeSession == null) Start(userId);
        return SessionId;
    }

    /// <summary>The player has done something that was reported: the next sign of life can wait.</summary>
    public void BusinessActivity()
    {
        if (activeSession == null || isPaused) return;
        activeSession.LastActiveAtUtc = VelomireRuntime.Stamp();
        SchedulePulse(PulseIntervalSeconds);
    }

    public void FrameUpdate()
    {
        if (activeSession is { } session && !isPaused)
        {
            // Adds whole milliseconds, so a frame of 0.0167 s adds 16. A negative delta adds
            // nothing, and the sum stops at int.MaxValue.
            session.ActiveDurationMs = Math.Min(int.MaxValue, session.ActiveDurationMs + Math.Max(0, (long)(Time.UnscaledDelta * 1000)));
            if (Time.UnscaledNow >= nextCheckpointTime) Checkpoint();
        }
        // Summaries need no running session to be sent. A pulse that is due while summaries wait
        // is not lost: nextPulseTime stays in the past until its turn comes.
        bool isPulseDue = activeSession != null && !isPaused && Time.UnscaledNow >= nextPulseTime;
        if ((summaries.Count == 0 && !isPulseDue) || !sender.IsDue) return;
        if (summaries.Count > 0)
        {
            UploadSummaryAsync().Forget();
            return;
        }
        // Not null here: with no summaries waiting, only a due pulse gets this far, and that
        // requires a session.
        activeSession!.LastActiveAtUtc = VelomireRuntime.Stamp();
        // Moved on before sending, so a pulse that fails is not repeated but followed by the next
        // one.
        SchedulePulse(PulseIntervalSeconds);
        SendAsync(Describe(activeSession, "active", "")).Forget();
    }

    void IProgramEvents.ProgramPaused(bool paused)
    {
        if (activeSession is not { } session) return;
        if (paused) Leave(session);
        else Return(session);
    }

    void IProgramEvents.ProgramQuitting()
    {
        isQuitting = true;
        // End clears activeSession, and isQuitting is set as well, so OnDestroy does not end the
        // session a second time.
        if (activeSession is { } session) End(session, "quit");
    }

    protected override void OnDestroy()
    {
        // Destroyed without a quit, for instance when its scene object is removed: the session
        // still gets its summary.
        if (!isQuitting && activeSession is { } session) End(session, "app_interrupted");
    }

    private void Start(string userId)
    {
        string now = VelomireRuntime.Stamp();
        activeSession = new ActiveSession { UserId = VelomireRuntime.Cut(userId, 128), SessionId = VelomireRuntime.NewId(), StartedAtUtc = now, LastActiveAtUtc = now };
        isPaused = false;
        SchedulePulse(FirstPulseDelaySeconds);
        // Saves at once, so that a session which dies within its first seconds can be recovered
        // too.
        Checkpoint();
    }

    private void Leave(ActiveSession session)
    {
        isPaused = true;
        session.PausedAtUtc = session.LastActiveAtUtc = VelomireRuntime.Stamp();
        // Saved before sending, because the program may be ended while it is in the background.
        // The pulse below is a single try and is not stored.
        Save(session);
        if (!sender.IsBusy && VelomireRuntime.IsOnline()) SendAsync(Describe(session, "background", "background")).Forget();
    }

    private void Return(ActiveSession session)
    {
        isPaused = false;
        sender.Wake();
        // Away from 10:00:00 to 10:14:59 goes on with the session; back at 10:15:00 ends it.
        // LastActiveAtUtc has not been touched yet, so the summary shows the moment of leaving,
        // not of the return.
        if (VelomireRuntime.TryReadStamp(session.PausedAtUtc, out DateTime left) && (VelomireRuntime.UtcNow() - left).TotalSeconds >= SessionTimeoutSeconds)
        {
            End(session, "background_timeout");
            Start(session.UserId);
            return;
        }
        session.PausedAtUtc = "";
        session.LastActiveAtUtc = VelomireRuntime.Stamp();
        Save(session);
        // Makes a pulse due at once, to tell that the player is back.
        nextPulseTime = 0;
    }

    /// <summary>
    /// Takes the running session or a recovered one. LastActiveAtUtc is stamped only if blank, so a
    /// recovered session ends at its last saved sign of activity and not at the present start.
    /// </summary>
    private void End(ActiveSession session, string reason)
    {
        if (string.IsNullOrWhiteSpace(session.LastActiveAtUtc)) session.LastActiveAtUtc = VelomireRuntime.Stamp();
        // Stored before the state file is deleted: if the program dies in between, the session is
        // found again and reported under the same id.
        summaries.Add(session.SessionId, VelomireRuntime.Write(Describe(session, "ended", reason)));
        if (session == activeSession) activeSession = null;
        state.Delete();
    }

    /// <summary>Players of one moment must not all report in one moment.</summary>
    private void SchedulePulse(float seconds)
    {
        // Only full intervals are spread. A random 0.25 gives -10 s, so 300 becomes 290; the first
        // 30 s stay exact.
        float jitter = seconds >= PulseIntervalSeconds ? (random.NextSingle() * 2 - 1) * PulseJitterSeconds : 0;
        nextPulseTime = Time.UnscaledNow + Math.Max(1, seconds + jitter);
    }

    /// <summary>
    /// Needs a running session; both callers see to that.
    /// </summary>
    private void Checkpoint()
    {
        activeSession!.LastActiveAtUtc = VelomireRuntime.Stamp();
        Save(activeSession);
        nextCheckpointTime = Time.UnscaledNow + LocalCheckpointSeconds;
    }

    private void Save(ActiveSession session) => state.Write(VelomireRuntime.Write(session));

    private async Task UploadSummaryAsync()
    {
        if (summaries.Oldest(1) is not [var (path, bytes)]) return;
        // A summary that cannot be read would stay the oldest for ever and hold up the rest as
        // well as the pulses, so it is removed unsent. A failed one stays for another try; a
        // rejected one goes like an accepted one.
        if (VelomireRuntime.Read<SessionPulse>(VeloSpool.TextOf(bytes)) is not { } pulse) summaries.Remove([path]);
        else if (await SendAsync(pulse) != VeloAnswer.Failed) summaries.Remove([path]);
    }

    private async Task<VeloAnswer> SendAsync(SessionPulse pulse) => (await sender.SendAsync(Encoding.UTF8.GetBytes(VelomireRuntime.Write(pulse)))).Answer;

    /// <summary>
    /// Takes observedAt from LastActiveAtUtc, so callers that report the present must stamp it
    /// first.
    /// </summary>
    private SessionPulse Describe(ActiveSession session, string kind, string reason) => new()
    {
        sessionId = session.SessionId, userId = session.UserId, startedAt = session.StartedAtUtc, observedAt = session.LastActiveAtUtc, activeDurationMs = session.ActiveDurationMs,
        state = kind, endReason = reason, appVersion = VelomireRuntime.AppVersion, environment = environment, platform = VelomireRuntime.ResolvePlatform(), channel = channel,
    };

    private static void Complain(string what, Exception exception) => GLog.LogWarning(InternalLogPrefix + " " + what + " ===\n" + exception.Message);

    /// <summary>The session that runs, as it lies on disk.</summary>
    private sealed class ActiveSession
    {
        public string UserId = "", SessionId = "", StartedAtUtc = "", LastActiveAtUtc = "", PausedAtUtc = "";
        public long ActiveDurationMs;

        /// <summary>
        /// LastActiveAtUtc may be missing, since End fills it in.
        /// </summary>
        public bool IsWhole => !string.IsNullOrWhiteSpace(UserId) && !string.IsNullOrWhiteSpace(SessionId) && !string.IsNullOrWhiteSpace(StartedAtUtc);
    }

    // Fields are the keys, in the order in which the service expects them.
    private sealed class SessionPulse
    {
        public string sessionId = "", userId = "", startedAt = "", observedAt = "";
        public long activeDurationMs;
        public string state = "", endReason = "", appVersion = "", environment = "", platform = "", channel = "";
    }
}
