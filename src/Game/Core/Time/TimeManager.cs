namespace HammerHatch.Core;

public static class EventNameTime
{
    /// <summary>Once a second.</summary>
    public const string EVENT_TIME_TICK = "EVENT_TIME_TICK";
}

/// <summary>A second of the game clock.</summary>
public sealed class TimeArgs : EventArgs
{
    /// <summary>Ticks since the clock was created, this one included.</summary>
    public int secPassedSinceStart;
}

/// <summary>
/// The game clock: UTC in seconds, started from a trusted time and moved by the frames, whatever the device's clock does. It never
/// goes back. Timestamps are whole Unix seconds.
/// </summary>
public sealed class TimeManager : Singleton<TimeManager>, IFrameUpdate
{
    private int secPassedInGame;
    private double m_CurrentVirtualTime;
    private long m_BackendTimestamp, m_LastAuthoritativeTimestamp;
    private IRuntimeTimeProvider? m_TimeProvider;
    private bool m_IsRefreshingFrontendTime;
    private float m_OneSecondTimer;

    /// <summary>Seconds between the last save and the start of this run.</summary>
    public long secAFK;

    /// <summary>Seconds that the program lay in the background before it came back last.</summary>
    public long secTempAFK;

    /// <summary>When this run began.</summary>
    public long loginTimestamp { get; private set; }

    public void Init(IRuntimeTimeProvider provider, long initialTimestamp)
    {
        ArgumentNullException.ThrowIfNull(provider);
        if (initialTimestamp <= 0)
            throw new ArgumentOutOfRangeException(nameof(initialTimestamp), "Initial runtime timestamp must be greater than zero");
        m_TimeProvider = provider;
        loginTimestamp = m_BackendTimestamp = m_LastAuthoritativeTimestamp = initialTimestamp;
        m_CurrentVirtualTime = initialTimestamp;
        secAFK = GetAFKSeconds(initialTimestamp);
    }

    public long GetCurrentTimeStamp() => (long)m_CurrentVirtualTime;

    public DateTime GetCurrentUtcTime() => ToUtcDateTime(GetCurrentTimeStamp());

    public static DateTime ToUtcDateTime(long timestamp) => UtilityTime.ConvertTimespanToDateTime(timestamp);

    /// <summary>Seconds since the last save; 0 without one.</summary>
    public static int GetAFKSeconds(long timestamp)
    {
        long saved = GameData.userData?.userAccount?.saveTimestamp ?? 0;
        return saved == 0 ? 0 : (int)Math.Clamp(timestamp - saved, 0, int.MaxValue);
    }

    public void FrameUpdate()
    {
        float passed = Engine.Runtime.Time.UnscaledDelta;
        m_CurrentVirtualTime += passed;
        // Seconds lost in a long frame are never ticked afterwards.
        if (passed > 1)
        {
            m_OneSecondTimer = 0;
            return;
        }
        m_OneSecondTimer += passed;
        if (m_OneSecondTimer < 1) return;
        m_OneSecondTimer -= 1;
        EventManager.TriggerEvent(EventNameTime.EVENT_TIME_TICK, new TimeArgs { secPassedSinceStart = ++secPassedInGame });
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        RuntimeTimeStartupState.MoveOn(GetCurrentTimeStamp() - ((m_TimeProvider as SteadyTime)?.Lead ?? 0));
    }

    /// <summary>Whether this run began on a later day than the one before it.</summary>
    public bool CheckIsNewDay() =>
        DayCalendar.GetUtcDayStart(loginTimestamp) > DayCalendar.GetUtcDayStart(GameData.userData?.userAccount?.loginTimestamp ?? 0);

    /// <summary>Notes in the save when this run began.</summary>
    public void UpdateLoginTime() => GameData.userData?.userAccount?.SetUserLoginTime(loginTimestamp);

    /// <summary>The program goes to the background.</summary>
    public void OnBackend() => m_BackendTimestamp = GetCurrentTimeStamp();

    /// <summary>The program comes back: asks for the true time and moves the clock on to it.</summary>
    /// <returns>Whether the answer was good; without one the clock runs on as it was.</returns>
    public async Task<bool> OnFrontendAsync()
    {
        if (m_IsRefreshingFrontendTime || m_TimeProvider == null) return false;
        m_IsRefreshingFrontendTime = true;
        try
        {
            long now = await m_TimeProvider.GetUtcTimestampAsync();
            if (now <= 0 || now < m_LastAuthoritativeTimestamp) return false;
            secTempAFK = Math.Max(0, now - m_BackendTimestamp);
            m_CurrentVirtualTime = Math.Max(m_CurrentVirtualTime, now);
            m_BackendTimestamp = GetCurrentTimeStamp();
            m_LastAuthoritativeTimestamp = now;
            if (DebugToolRuntime.IsEnabled) Notices.Current?.Say($"AFK {secTempAFK} seconds");
            return true;
        }
        catch (Exception)
        {
            return false;
        }
        finally
        {
            m_IsRefreshingFrontendTime = false;
        }
    }

    /// <summary>Seconds since midnight UTC.</summary>
    public int GetTimeSinceStartOfTheDay() => (int)(GetCurrentTimeStamp() - DayCalendar.GetUtcDayStart(GetCurrentTimeStamp()));

    public int GetSecondUntilNextDay() => DayCalendar.SecondsPerDay - GetTimeSinceStartOfTheDay();

    /// <summary>Seconds until Monday 00:00 UTC; on a Monday, until the next one.</summary>
    public int GetSecondsUntilNextWeek() => SecondsUntil(GetWeekStartUtcDate(GetCurrentTimeStamp()).AddDays(7));

    /// <summary>Seconds until the first day of the next month, 00:00 UTC.</summary>
    public int GetSecondUntilNextMonth()
    {
        DateTime today = GetCurrentUtcTime();
        return SecondsUntil(new DateTime(today.Year, today.Month, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(1));
    }

    /// <summary>The Monday of a moment's week, in UTC.</summary>
    public static DateTime GetWeekStartUtcDate(long timestamp)
    {
        DateTime date = ToUtcDateTime(timestamp).Date;
        return date.AddDays(-(((int)date.DayOfWeek + 6) % 7));
    }

    private int SecondsUntil(DateTime moment) => (int)(UtilityTime.ConvertDateTimeToTimespan(moment) - GetCurrentTimeStamp());
}
