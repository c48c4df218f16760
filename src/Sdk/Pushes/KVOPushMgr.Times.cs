/*
 * Turns the time text of a notification into seconds until it first comes and seconds between
 * repetitions. GetFirstDelaySeconds tries a plain number first, then each prefix, and passes the
 * parsed numbers to the method for that form; GetRepeatSeconds reads the same text for the
 * interval. The flag isLocal chooses the clock by which the text is meant.
 */
using System.Globalization;

namespace HammerHatch.Sdk;

// When a notification comes: after seconds, "day-21-30", "days-2-9-0", "week-7-12", "date-202701010900". A second is added, so that it never comes early.
public sealed partial class KVOPushMgr
{
    private const int Day = 86400, Week = 7 * Day;

    /// <returns>Seconds from now; below 1 for never. A text that is no time gives 0 and is told.</returns>
    public static long GetFirstDelaySeconds(bool isLocal, string text)
    {
        if (text.Length == 0) return 0;
        if (KVUtil.ParseInt(text) is > 0 and var seconds) return seconds;
        // Parts fills missing numbers with -1, which IsTime refuses: "day-21" becomes 21 and -1
        // and gives 0.
        if (Parts(text, KVDText.PushClock, 2) is { } clock) return IsTime(text, clock[0], clock[1]) ? SecondsToTimeOfDay(isLocal, clock[0], clock[1]) : 0;
        if (Parts(text, KVDText.PushDays, 3) is { } days) return IsTime(text, days[1], days[2]) ? SecondsToDayOffsetTime(isLocal, days[0], days[1], days[2]) : 0;
        if (Parts(text, KVDText.PushWeek, 2) is { } week) return IsTime(text, week[1], 0) ? GetRemainingSecondsToWeekDay(isLocal, week[0], week[1]) : 0;
        return text.StartsWith(KVDText.PushDate, StringComparison.Ordinal) ? SecondsFromNow(isLocal, text[KVDText.PushDate.Length..]) : 0;
    }

    /// <returns>Seconds between repetitions; 0 for once.</returns>
    public static long GetRepeatSeconds(string text)
    {
        if (KVUtil.ParseInt(text) is > 0 and var seconds) return seconds;
        if (text.StartsWith(KVDText.PushClock, StringComparison.Ordinal)) return Day;
        // Widened before multiplying, as 30000 days are 2592000000 seconds, more than an int
        // holds. "days-2-9-0" gives 172800.
        if (Parts(text, KVDText.PushDays, 1) is { } days) return (long)days[0] * Day;
        return text.StartsWith(KVDText.PushWeek, StringComparison.Ordinal) ? Week : 0;
    }

    /// <summary>
    /// A time already reached, even this very moment, means tomorrow. For 21:30 it gives 1801 at
    /// 21:00 and 86401 at 21:30 sharp.
    /// </summary>
    public static long SecondsToTimeOfDay(bool isLocal, int hour, int minute)
    {
        DateTime now = Now(isLocal), target = now.Date.AddHours(hour).AddMinutes(minute);
        return Until(now, now >= target ? target.AddDays(1) : target);
    }

    /// <summary>
    /// Does not move on to another day: at 10:00, zero days and 9:00 give -3599, which means never.
    /// The clamp keeps the date within what DateTime can hold.
    /// </summary>
    public static long SecondsToDayOffsetTime(bool isLocal, int days, int hour, int minute) =>
        Now(isLocal) is var now ? Until(now, now.Date.AddDays(Math.Clamp(days, 0, 100000)).AddHours(hour).AddMinutes(minute)) : 0;

    /// <param name="weekday">Monday is 1, Sunday 7.</param>
    public static long GetRemainingSecondsToWeekDay(bool isLocal, int weekday, int hour)
    {
        // DayOfWeek counts Sunday as 0, hence the change from 7. On Wednesday at 13:00, Monday at
        // 12 first lands two days back; a week is added, which gives 428401.
        DateTime now = Now(isLocal), target = now.Date.AddDays((weekday == 7 ? 0 : weekday) - (int)now.DayOfWeek).AddHours(hour);
        return Until(now, target <= now ? target.AddDays(7) : target);
    }

    public static long SecondsFromNow(bool isLocal, string text)
    {
        if (!DateTime.TryParseExact(text, KVDText.PushDateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime date))
        {
            KVLog.Log_Push("no date: ", text);
            return 0;
        }
        // Unlike Until, a past date gives 0 and not a negative number. 90.4 seconds ahead give 91.
        long seconds = (long)(date - Now(isLocal)).TotalSeconds;
        return seconds < 1 ? 0 : seconds + 1;
    }

    /// <summary>
    /// Subtracting dates ignores their kind, so now and target must both be meant in the same
    /// clock.
    /// </summary>
    private static DateTime Now(bool isLocal) => isLocal ? KVUTime.LocalNow : KVHost.Clock.UtcNow;

    private static long Until(DateTime now, DateTime target) => (long)(target - now).TotalSeconds + 1;

    private static bool IsTime(string text, int hour, int minute)
    {
        if (hour is >= 0 and < 24 && minute is >= 0 and < 60) return true;
        KVLog.Log_Push("no time of day: ", text);
        return false;
    }

    /// <summary>The numbers behind a prefix, if there are so many.</summary>
    private static int[]? Parts(string text, string prefix, int count)
    {
        if (!text.StartsWith(prefix, StringComparison.Ordinal)) return null;
        int[] parts = [.. text[prefix.Length..].Split('-').Select(KVUtil.ParseInt)];
        if (parts.Length >= count) return parts;
        KVLog.Log_Push("the time is not whole: ", text);
        return [.. parts, .. Enumerable.Repeat(-1, count - parts.Length)];
    }
}
