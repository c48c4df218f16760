/*
 * Follows one attempt at a level from start to end and turns it into a stored event.
 * CampaignLevelStart keeps the attempt in memory and on disk; CampaignLevelEnd works out its
 * length, lets Record put the event into the spool, and then clears both copies. An attempt left
 * on disk by an earlier run waits in recoveredLevel until Login has set the user and begun a
 * session, and RecoverInterruptedLevel then reports or drops it. Login must therefore come before
 * the first level starts. Sending is left to FrameUpdate and UploadAsync, which empty the spool.
 */
namespace HammerHatch.Platform;

// An attempt at a level is reported once, when it ends. One that the program did not survive is found at the next start.
public sealed partial class AnalyticsEventSystem
{
    /// <summary>
    /// Seven days in milliseconds, 604,800,000. That is below int.MaxValue, so the cast of the
    /// clamped length cannot overflow.
    /// </summary>
    private const double LongestInterruption = 7 * 86400 * 1000.0;

    private ActiveLevel? activeLevel, recoveredLevel;

    /// <summary>
    /// Needs a logged-in user, an index from 1 up and an id that is not blank. A start while
    /// another attempt runs replaces that one, in memory and on disk, without reporting it.
    /// </summary>
    public void CampaignLevelStart(string levelId, int levelIndex)
    {
        if (currentUserId.Length == 0)
        {
            GLog.LogError(InternalLogPrefix + " campaign_level_start 缺少登录身份，已拒绝上报 ===");
            return;
        }
        if (levelIndex <= 0 || string.IsNullOrWhiteSpace(levelId))
        {
            GLog.LogError(InternalLogPrefix + " campaign_level_start 缺少合法关卡，已拒绝上报 ===");
            return;
        }
        activeLevel = new ActiveLevel
        {
            UserId = currentUserId, AttemptId = VelomireRuntime.NewId(), LevelId = VelomireRuntime.Cut(levelId.Trim(), 128), LevelIndex = levelIndex,
            StartedAt = Time.RealNow, StartedAtUtc = VelomireRuntime.Stamp(),
        };
        // Written at once, because this copy is what the next start finds if the program dies
        // during the level.
        levelState.Write(VelomireRuntime.Write(activeLevel));
    }

    /// <exception cref="ArgumentOutOfRangeException">There is no such result.</exception>
    public void CampaignLevelEnd(VeloLevelResult result, string failReason)
    {
        if (activeLevel == null)
        {
            GLog.LogError(InternalLogPrefix + " campaign_level_attempt 缺少活动关卡，已拒绝上报 ===");
            return;
        }
        // Chosen before anything is recorded: an unknown result throws and leaves the attempt
        // running.
        string name = result switch
        {
            VeloLevelResult.Complete => "complete",
            VeloLevelResult.Fail => "fail",
            VeloLevelResult.Quit => "quit",
            _ => throw new ArgumentOutOfRangeException(nameof(result)),
        };
        // Seconds become whole milliseconds: 12.5 s gives 12500, and a clock that went backwards
        // gives 0. If the spool does not keep the event, the attempt stays active and on disk, so
        // the end can be reported again.
        if (Record(activeLevel, name, (int)Math.Clamp((Time.RealNow - activeLevel.StartedAt) * 1000, 0, int.MaxValue), failReason)) CancelLevel();
    }

    /// <summary>Forgets the attempt without a word.</summary>
    public void CancelLevel()
    {
        // Both go together, since they share the one state file deleted here.
        activeLevel = recoveredLevel = null;
        levelState.Delete();
    }

    /// <summary>
    /// Called by Login after the session has begun, so the event carries the session of this run
    /// and not the one in which the level was played.
    /// </summary>
    private void RecoverInterruptedLevel()
    {
        if (recoveredLevel is not { } level) return;
        // An attempt of another user is not reported under this login; it is only forgotten.
        if (level.UserId == currentUserId)
        {
            // Wall-clock time from the start of the level until now, including the time the
            // program was closed. Started at 10:00 and found at 10:30 gives 1,800,000 ms; ten days
            // are cut to seven, and an unreadable stamp gives 0.
            double length = VelomireRuntime.TryReadStamp(level.StartedAtUtc, out DateTime start) ? (VelomireRuntime.UtcNow() - start).TotalMilliseconds : 0;
            if (!Record(level, "interrupted", (int)Math.Clamp(length, 0, LongestInterruption), "app_interrupted")) return;
        }
        recoveredLevel = null;
        levelState.Delete();
    }

    private bool Record(ActiveLevel level, string result, int duration, string? failReason)
    {
        // The attempt's own id is the event id, so recording the same attempt twice yields the
        // same id.
        string id = VelomireRuntime.Cut(level.AttemptId, 128);
        bool isKept = spool.Add(id, VelomireRuntime.Write(new LevelEvent
        {
            eventId = id, userId = level.UserId, sessionId = sessions.SessionId, levelId = level.LevelId, levelIndex = level.LevelIndex, result = result, durationMs = duration,
            failReason = VelomireRuntime.Cut(failReason?.Trim().ToLowerInvariant(), 256), channel = config.ResolveDistribution(),
        }));
        // Only a kept event counts as activity and puts off the next sign of life.
        if (isKept) sessions.BusinessActivity();
        return isKept;
    }

    /// <summary>The attempt that runs, as it lies on disk.</summary>
    private sealed class ActiveLevel
    {
        public string UserId = "", AttemptId = "", LevelId = "";
        public int LevelIndex;
        public double StartedAt;
        public string StartedAtUtc = "";

        /// <summary>
        /// Checked when the state is read back, since a damaged file may leave fields at their
        /// defaults. StartedAtUtc is not required: recovery copes without it.
        /// </summary>
        public bool IsWhole => !string.IsNullOrWhiteSpace(UserId) && !string.IsNullOrWhiteSpace(AttemptId) && !string.IsNullOrWhiteSpace(LevelId) && LevelIndex >= 1;
    }

    // Fields are the keys, in the order in which the service expects them.
    private sealed class LoginSuccessEvent
    {
        public string eventId = "", eventName = "login_success";
        public int schemaVersion = 2;
        public string userId = "";
        public bool isNewUser;
        public string loginMethod = "", anonymousId = "", sessionId = "", appVersion = VelomireRuntime.AppVersion, buildNumber = VelomireRuntime.BuildNumber;
        public string environment = VelomireRuntime.ResolveEnvironment(), platform = VelomireRuntime.ResolvePlatform(), channel = "";
        public string deviceModel = VelomireRuntime.DeviceModel, operatingSystem = VelomireRuntime.OperatingSystem, occurredAt = VelomireRuntime.Stamp();
    }

    private sealed class LevelEvent
    {
        public string eventId = "", eventName = "campaign_level_attempt";
        public int schemaVersion = 1;
        public string userId = "", sessionId = "", levelId = "";
        public int levelIndex;
        public string result = "";
        public int durationMs;
        public string failReason = "", appVersion = VelomireRuntime.AppVersion, buildNumber = VelomireRuntime.BuildNumber;
        public string environment = VelomireRuntime.ResolveEnvironment(), platform = VelomireRuntime.ResolvePlatform(), channel = "";
        /// <summary>
        /// Taken when the event is built, not when it is sent. For a recovered attempt that is the
        /// time of the login, not of the interruption.
        /// </summary>
        public string deviceModel = VelomireRuntime.DeviceModel, operatingSystem = VelomireRuntime.OperatingSystem, occurredAt = VelomireRuntime.Stamp();
    }
}
