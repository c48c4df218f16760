using System.Globalization;

namespace HammerHatch.Core;

/// <summary>Durations as texts, and seconds since 1970 as dates.</summary>
public static class UtilityTime
{
    /// <summary>A duration in seconds as a text in the chosen language.</summary>
    public static string GetTimeFormat(long time)
    {
        (string key, string[] parameters) = ResolveTimeFormat(time);
        return LocalizationResolver.GetLocalization(key, parameters);
    }

    /// <summary>
    /// Which text shows a duration in seconds, and its one or two numbers: the two largest units, the smaller one left out when it
    /// is 0. Negative durations count as 0.
    /// </summary>
    public static (string key, string[] parameters) ResolveTimeFormat(long time)
    {
        time = Math.Max(0, time);
        long days = time / 86400, hours = time / 3600 % 24, minutes = time / 60 % 60, seconds = time % 60;
        if (days > 0) return Choose("timer:days", "timer:days_hours", days, hours);
        if (hours > 0) return Choose("timer:hours", "timer:hours_minutes", hours, minutes);
        if (minutes > 0) return Choose("timer:minutes", "timer:minutes_seconds", minutes, seconds);
        return ("timer:seconds", [Write(seconds)]);
    }

    /// <summary>"05:09": the minutes and seconds of a duration without its hours.</summary>
    public static string GetMinSecTimeFormat(int seconds)
    {
        TimeSpan time = TimeSpan.FromSeconds(seconds);
        return string.Format(CultureInfo.InvariantCulture, "{0:D2}:{1:D2}", time.Minutes, time.Seconds);
    }

    /// <summary>The moment, in UTC, that lies the given seconds after the beginning of 1970.</summary>
    public static DateTime ConvertTimespanToDateTime(long timespan) => DateTime.UnixEpoch.AddSeconds(timespan);

    /// <summary>Whole seconds since the beginning of 1970 UTC, cut off toward zero.</summary>
    public static long ConvertDateTimeToTimespan(DateTime dateTime) => (dateTime.ToUniversalTime() - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;

    private static (string, string[]) Choose(string whole, string mixed, long large, long small) =>
        small > 0 ? (mixed, [Write(large), Write(small)]) : (whole, [Write(large)]);

    private static string Write(long number) => number.ToString(CultureInfo.InvariantCulture);
}
