namespace HammerHatch.Core;

/// <summary>The game's "now" and its days. Timestamps are whole Unix seconds.</summary>
public static class ServerTime
{
    private static readonly DayCalendar LocalDays = new(TimeZoneInfo.Local);

    /// <summary>The first cycle of everything that repeats began here: 2026-01-01 00:00 UTC.</summary>
    public const long TemporaryOpenTimestamp = 1767225600;

    public static long OpenTimestamp { get; private set; } = TemporaryOpenTimestamp;

    /// <summary>The game clock, or the device's while there is none.</summary>
    public static long CurrentTimestamp =>
        TimeManager.TryGetInstance(out TimeManager? clock) ? clock.GetCurrentTimeStamp() : DevelopmentRuntimeTimeProvider.DeviceTimestamp;

    public static long CurrentUtcDayStartTimestamp => GetUtcDayStartTimestamp(CurrentTimestamp);

    public static long NextUtcDayStartTimestamp => GetNextUtcDayStartTimestamp(CurrentTimestamp);

    /// <summary>Whether natural days follow the device's calendar: only while building the game.</summary>
    public static bool UseDeviceLocalDay => GameConfig.main?.productMode == ProductMode.DevOffline;

    private static DayCalendar NaturalDays => UseDeviceLocalDay ? LocalDays : DayCalendar.Utc;

    public static void ResetRuntimeState() => OpenTimestamp = TemporaryOpenTimestamp;

    /// <summary>Lets all cycles count from another moment; 0 and less change nothing.</summary>
    public static void SetOpenTimestamp(long timestamp)
    {
        if (timestamp > 0) OpenTimestamp = timestamp;
    }

    public static long GetUtcDayStartTimestamp(long timestamp) => DayCalendar.GetUtcDayStart(timestamp);

    public static long GetNextUtcDayStartTimestamp(long timestamp) => DayCalendar.GetUtcDayStart(timestamp) + DayCalendar.SecondsPerDay;

    public static long GetNaturalDayStartTimestamp(long timestamp) => NaturalDays.GetDayStart(timestamp);

    public static long AddNaturalDays(long dayStartTimestamp, int days) => NaturalDays.AddDays(dayStartTimestamp, days);

    /// <summary>Seconds until the running cycle of that length ends, counted from the opening.</summary>
    public static int GetSecondsUntilCycleEnd(long cycleDurationSeconds) =>
        DayCalendar.CalculateSecondsUntilCycleEnd(CurrentTimestamp, OpenTimestamp, cycleDurationSeconds);
}
