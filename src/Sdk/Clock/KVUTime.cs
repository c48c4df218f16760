using System.Globalization;

namespace HammerHatch.Sdk;

/// <summary>
/// The time that players cannot set: a server's answer, counted on with the monotonic clock. What the device believes is told
/// apart: it decides on dates, not on offers. All in whole seconds since 1970.
/// </summary>
public sealed class KVUTime : KVSingleton<KVUTime>
{
    /// <summary>One question at a time, and not more often than this: where somebody waits for the answer, and where nobody does.</summary>
    private const long AskAgainMilliseconds = 2000, AskOnMilliseconds = 10_000;

    /// <summary>Calendars are corrected by a second or two now and then; more means that the machine slept.</summary>
    private const long ShortestSleepMilliseconds = 10_000;

    private const int SecondsPerDay = 86400;

    private long received, receivedTick, askedTick = -AskOnMilliseconds;
    private int question;
    private bool isAsking, isDoubtful, hasComplained;

    /// <summary>How far the device's calendar is ahead of the monotonic clock. A sleep makes it larger.</summary>
    private long lead;

    /// <summary>Raised when a server has answered and it was not known before what the true time is.</summary>
    public event Action? Answered;

    /// <summary>The last answer of a server; "" until one arrived.</summary>
    public string m_TimeResult { get; private set; } = "";

    /// <summary>The received time in the device's zone; 0 forgets it.</summary>
    public long m_LocalTime
    {
        get => received == 0 ? 0 : received + OffsetSeconds;
        set => (received, receivedTick, lead, isDoubtful) = (value == 0 ? 0 : value - OffsetSeconds, Clock.Ticks, Lead, false);
    }

    /// <summary>The record's switch that makes the device's time count as true.</summary>
    public bool m_IsDebug
    {
        set => KVDUserData.GetInstance().m_Bool_TimeDebug = value;
    }

    private static ISdkClock Clock => KVHost.Clock;

    private static long OffsetSeconds => (long)Clock.OffsetAt(Clock.UtcNow).TotalSeconds;

    /// <summary>Whether the device's time counts as the true one: only while the game is being debugged.</summary>
    public static bool IsTest() => KVDUserData.GetInstance().m_Bool_TimeDebug && Korvo.KorvoSDK.UTGetGameDebug();

    /// <summary>True universal time as far as it is known; 0 while no server has answered, and then one is asked.</summary>
    public long GetUTCTime()
    {
        if (IsTest()) return GetTimestampToUTC();
        if (received > 0) return received + (Clock.Ticks - receivedTick) / 1000;
        Ask(AskOnMilliseconds);
        return 0;
    }

    /// <summary>
    /// The same for whoever sets a clock by it: 0 also when the device may have slept since the last answer, since its monotonic clock
    /// then stood still. A server is asked anew.
    /// </summary>
    public long GetSureUTCTime()
    {
        if (IsTest()) return GetTimestampToUTC();
        if (received > 0 && Lead - lead > ShortestSleepMilliseconds) Doubt();
        if (received > 0 && !isDoubtful) return GetUTCTime();
        Ask(AskAgainMilliseconds);
        return 0;
    }

    /// <summary>
    /// The time for somebody who plays without any server: the device's, but never before a true time that was known, and at most a day
    /// after it. So a clock that was set ahead gives nothing that the true time would give a second time.
    /// </summary>
    public static long GetOfflineTime()
    {
        long device = GetTimestampToUTC(), known = KVDUserData.GetInstance().m_Long_TrueTime;
        return known == 0 ? device : Math.Clamp(device, known, known + SecondsPerDay);
    }

    /// <summary>The program is back from the background, perhaps after a night. What was asked before that no longer counts.</summary>
    public void OnResume()
    {
        Doubt();
        Ask();
    }

    /// <summary>Asks on, now and then, until the true time is known.</summary>
    public void Tick()
    {
        if (received == 0 || isDoubtful) Ask(AskOnMilliseconds);
    }

    /// <summary>Keeps the true time in the record, for a start without a network.</summary>
    public void Remember()
    {
        if (received > 0 && !isDoubtful && !IsTest()) KVDUserData.GetInstance().m_Long_TrueTime = GetUTCTime();
    }

    /// <summary>The same in the device's zone.</summary>
    public long GetLocalTime() => GetUTCTime() is > 0 and var now ? now + OffsetSeconds : 0;

    public long GetStrategyTime(bool isLocal) => isLocal ? GetLocalTime() : GetUTCTime();

    /// <summary>The device's universal time.</summary>
    public static long GetTimestampToUTC() => SecondsOf(Clock.UtcNow);

    /// <summary>The device's own time.</summary>
    public static long GetTimestampToLocal() => GetTimestampToUTC() + OffsetSeconds;

    /// <summary>The device's own time some seconds from now.</summary>
    public static long GetLocalTimestamp(long seconds = 0) => GetTimestampToLocal() + seconds;

    /// <summary>Milliseconds that only ever go on.</summary>
    public static long GetSystemTime() => Clock.Ticks;

    /// <summary>The device's date as 20300131.</summary>
    public static int GetCurrentDate() => DateNumber(LocalNow);

    /// <summary>Days since a date: none within the first, then those begun but for one.</summary>
    public static int GetDistanceDay(int date) => TryDate(date, out DateTime day) && (LocalNow - day).TotalDays is >= 1 and var days ? (int)Math.Ceiling(days) - 1 : 0;

    /// <summary>Days between two dates.</summary>
    public static int GetGapDay(int start, int end) => TryDate(start, out DateTime first) && TryDate(end, out DateTime last) && (last - first).TotalDays is >= 1 and var days ? (int)Math.Ceiling(days) : 0;

    public static int GetHourByTimeStamp(long seconds) => DateOf(seconds).Hour;

    public static string TimestampToDateString(long seconds) => DateOf(seconds).ToString(KVDText.DateFormat, CultureInfo.InvariantCulture);

    /// <summary>The same time of day two days on.</summary>
    public static long SetNextDay(long seconds) => SecondsOf(DateOf(seconds).AddDays(2));

    /// <summary>The device's date and time.</summary>
    internal static DateTime LocalNow => Clock.UtcNow + Clock.OffsetAt(Clock.UtcNow);

    internal static int DateNumber(DateTime day) => day.Year * 10000 + day.Month * 100 + day.Day;

    internal static bool TryDate(int date, out DateTime day) => DateTime.TryParseExact(KVUtil.Text(date), "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out day);

    internal static DateTime DateOf(long seconds) => DateTime.UnixEpoch.AddSeconds(Math.Clamp(seconds, 0, 253402300799));

    internal static long SecondsOf(DateTime time) => (long)Math.Floor((time - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>Asks the servers now.</summary>
    public void Ask() => Ask(AskAgainMilliseconds);

    private static long Lead => (Clock.UtcNow - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond - Clock.Ticks;

    private void Doubt()
    {
        (isDoubtful, isAsking) = (true, false);
        question++;
        lead = Lead;
        askedTick = Clock.Ticks - AskOnMilliseconds;
    }

    private void Ask(long pause)
    {
        if (isAsking || Clock.Ticks - askedTick < pause) return;
        KVTimeServers servers = KVHost.Settings.timeServers;
        if (servers.https.Count + servers.sntp.Count == 0)
        {
            if (hasComplained || IsTest()) return;
            hasComplained = true;
            KVLog.Log_Error("nobody can be asked for the true time: the settings name no time servers");
            return;
        }
        (isAsking, askedTick) = (true, Clock.Ticks);
        int asked = ++question;
        AskAsync(servers, asked).Forget(exception =>
        {
            if (asked == question) isAsking = false;
            KVLog.Log_Error("asking for the time broke off: ", exception.Message);
        });
    }

    private async Task AskAsync(KVTimeServers servers, int asked)
    {
        long answer = await TimeRace.AskAsync(servers);
        if (asked != question) return;
        isAsking = false;
        if (answer == 0) return;
        bool isNews = received == 0 || isDoubtful;
        (received, receivedTick, lead, isDoubtful) = (answer, Clock.Ticks, Lead, false);
        m_TimeResult = TimestampToDateString(answer);
        KVLog.Write(KVLog.LogChannel.Time, "a server says ", m_TimeResult);
        Remember();
        if (isNews) Answered?.Invoke();
    }
}
