using System.Globalization;

namespace HammerHatch.Sdk;

/// <summary>
/// Calendar on the true time of a zone. Results are seconds of the same zone. Hours beyond 23 mean the following day, so that "24"
/// can close a window at midnight.
/// </summary>
public sealed class KVUNetworkTime : KVSingleton<KVUNetworkTime>
{
    private const long Day = 86400, Week = 7 * Day;

    public static int GetHour(long seconds) => KVUTime.DateOf(seconds).Hour;

    /// <summary>Monday is 1, Sunday 7.</summary>
    public static int GetWeek(long seconds) => WeekdayOf(KVUTime.DateOf(seconds));

    /// <summary>Weeks begin on Monday; the first one holds the first of January.</summary>
    public static int GetOnWeekOfYear(long seconds) =>
        CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(KVUTime.DateOf(seconds), CalendarWeekRule.FirstDay, DayOfWeek.Monday);

    public static long GetTimeStampByHour(bool isLocal, int hour, int minute) =>
        hour > 23 ? At(Today(isLocal).AddDays(1), 0, minute) : At(Today(isLocal), hour, minute);

    /// <param name="last">What ended last: on the same day, the next one is tomorrow's.</param>
    public static long GetTimeStampByTomorrow(bool isLocal, long last, int hour, int minute)
    {
        long now = KVUTime.Instance.GetStrategyTime(isLocal);
        DateTime day = Today(isLocal);
        if (now - last <= Day && KVUTime.DateOf(last).Day == day.Day) day = day.AddDays(1);
        return hour > 23 ? At(day.AddDays(1), 0, minute) : At(day, hour, minute);
    }

    public static long GetTimeStampByDay(bool isLocal, int day, int hour) => AtHour(Today(isLocal).AddDays(Math.Clamp(day, 0, 100000)), hour);

    /// <param name="weekday">Monday is 1, Sunday 7.</param>
    public static long GetTimeStampByWeekAndHour(bool isLocal, int weekday, int hour) => AtHour(Monday(isLocal).AddDays(weekday - 1), hour);

    public static long GetTimeStampByNextWeek(bool isLocal, long last, int weekday, int hour)
    {
        long monday = KVUTime.SecondsOf(Monday(isLocal));
        return GetTimeStampByWeekAndHour(isLocal, weekday, hour) + (last >= monday && last < monday + Week ? Week : 0);
    }

    public static long GetTimeStampByMonth(bool isLocal, int day, int hour) => InMonth(Today(isLocal), day, hour);

    /// <summary>The end of the month's last day.</summary>
    public static long GetTimeStampByEndMonth(bool isLocal) => KVUTime.SecondsOf(FirstOfMonth(isLocal).AddMonths(1));

    public static long GetTimeStampByNextMonth(bool isLocal, int day, int hour) => InMonth(FirstOfMonth(isLocal).AddMonths(1), day, hour);

    public static long GetTimeStampByNextEndMonth(bool isLocal) => KVUTime.SecondsOf(FirstOfMonth(isLocal).AddMonths(2));

    /// <param name="date">Such as 20300131.</param>
    /// <exception cref="FormatException">There is no such date.</exception>
    public static long GetTimeStampByDate(bool isLocal, int date, int hour) =>
        KVUTime.TryDate(date, out DateTime day) ? AtHour(day, hour) : throw new FormatException($"{date} is no date");

    private static DateTime Today(bool isLocal) => KVUTime.DateOf(KVUTime.Instance.GetStrategyTime(isLocal)).Date;

    private static DateTime Monday(bool isLocal) => Today(isLocal) is var today ? today.AddDays(1 - WeekdayOf(today)) : default;

    private static DateTime FirstOfMonth(bool isLocal) => Today(isLocal) is var today ? today.AddDays(1 - today.Day) : default;

    private static int WeekdayOf(DateTime day) => day.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)day.DayOfWeek;

    private static long InMonth(DateTime month, int day, int hour) =>
        AtHour(new DateTime(month.Year, month.Month, Math.Clamp(day, 1, DateTime.DaysInMonth(month.Year, month.Month))), Math.Max(0, hour));

    private static long AtHour(DateTime day, int hour) => hour > 23 ? At(day.AddDays(1), 0, 0) : At(day, hour, 0);

    private static long At(DateTime day, int hour, int minute) => KVUTime.SecondsOf(day.Date.AddHours(hour).AddMinutes(minute));
}
