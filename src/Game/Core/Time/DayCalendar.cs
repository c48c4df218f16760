namespace HammerHatch.Core;

/// <summary>
/// Where days begin and how they are counted: in Coordinated Universal Time, or by the calendar of a time zone, whose days last
/// 23 or 25 hours when the clocks change. Timestamps are whole seconds since 1970-01-01 00:00 UTC.
/// </summary>
/// <param name="zone">The zone whose local days count; null for days in UTC.</param>
public sealed class DayCalendar(TimeZoneInfo? zone = null)
{
    public const int SecondsPerDay = 86400;

    /// <summary>Days that are the same for all players.</summary>
    public static readonly DayCalendar Utc = new();

    /// <summary>The start of the day that a moment belongs to.</summary>
    public long GetDayStart(long timestamp)
    {
        if (zone == null) return GetUtcDayStart(timestamp);
        DateTimeOffset moment = DateTimeOffset.FromUnixTimeSeconds(timestamp);
        return ToTimestamp(TimeZoneInfo.ConvertTime(moment, zone).Date, zone);
    }

    /// <summary>The start of the day that lies a number of days after the given start of a day.</summary>
    public long AddDays(long dayStart, int days)
    {
        if (zone == null) return dayStart + (long)days * SecondsPerDay;
        DateTimeOffset moment = DateTimeOffset.FromUnixTimeSeconds(dayStart);
        return ToTimestamp(TimeZoneInfo.ConvertTime(moment, zone).Date.AddDays(days), zone);
    }

    public static long GetUtcDayStart(long timestamp) => timestamp - (timestamp % SecondsPerDay + SecondsPerDay) % SecondsPerDay;

    /// <summary>
    /// A stored day as it counts today: one that lies after tomorrow was written under a clock that was wrong, and is today. Without
    /// this, whatever a day brings would wait for that date.
    /// </summary>
    public static long MendStoredDay(long stored, long today) => stored - today > SecondsPerDay * 3 / 2 ? today : stored;

    /// <summary>
    /// Seconds until the running one of equally long cycles ends, the first of which began at <paramref name="open"/>; 0 for a
    /// duration below 1. A new cycle begins exactly at the end of the last.
    /// </summary>
    public static int CalculateSecondsUntilCycleEnd(long current, long open, long duration)
    {
        if (duration < 1) return 0;
        long elapsed = Math.Max(0, current - open);
        long end = open + duration * (elapsed / duration + 1);
        return (int)Math.Clamp(end - current, 0, int.MaxValue);
    }

    // Some zones change their clocks at midnight: the first moment of such a day is the first that its calendar has.
    private static long ToTimestamp(DateTime midnight, TimeZoneInfo zone)
    {
        DateTime local = DateTime.SpecifyKind(midnight, DateTimeKind.Unspecified);
        while (zone.IsInvalidTime(local)) local = local.AddMinutes(15);
        TimeSpan offset = zone.IsAmbiguousTime(local) ? zone.GetAmbiguousTimeOffsets(local).Max() : zone.GetUtcOffset(local);
        return new DateTimeOffset(local, offset).ToUnixTimeSeconds();
    }
}
