namespace HammerHatch.Sdk;

/// <summary>
/// The times in which offers open and close: "now", "day-9-30", "week-1-9", "month-1-9", "month-end", "date-20270101-9",
/// "dayoffset-1-9", or seconds since 1970. All results are seconds of the zone; 0 is no time.
/// </summary>
internal static class ActivityTimes
{
    /// <summary>The occurrence of today, this week or this month.</summary>
    public static long Current(bool isLocal, string text)
    {
        if (text.Length == 0) return 0;
        if (text == KVDText.Now) return KVUTime.Instance.GetStrategyTime(isLocal);
        if (Parts(text, KVDText.DayOffset) is { } offset) return KVUNetworkTime.GetTimeStampByDay(isLocal, offset.First, Math.Max(0, offset.Second));
        if (Parts(text, KVDText.Clock) is { } clock) return KVUNetworkTime.GetTimeStampByHour(isLocal, clock.First, clock.Second);
        if (Parts(text, KVDText.Week) is { } week) return KVUNetworkTime.GetTimeStampByWeekAndHour(isLocal, week.First, week.Second);
        if (text == KVDText.MonthEnd) return KVUNetworkTime.GetTimeStampByEndMonth(isLocal);
        if (Parts(text, KVDText.Month) is { } month) return KVUNetworkTime.GetTimeStampByMonth(isLocal, month.First, month.Second);
        if (Parts(text, KVDText.Date) is { } date) return OnDate(isLocal, text, date);
        return KVUtil.ParseInt(text);
    }

    /// <summary>The occurrence after a window that has ended.</summary>
    public static long Next(bool isLocal, long last, string text)
    {
        if (text.Length == 0 || text == KVDText.Now) return 0;
        if (text.StartsWith(KVDText.DayOffset, StringComparison.Ordinal)) return Current(isLocal, text);
        if (Parts(text, KVDText.Clock) is { } clock) return KVUNetworkTime.GetTimeStampByTomorrow(isLocal, last, clock.First, clock.Second);
        if (Parts(text, KVDText.Week) is { } week) return KVUNetworkTime.GetTimeStampByNextWeek(isLocal, last, week.First, week.Second);
        if (text == KVDText.MonthEnd) return KVUNetworkTime.GetTimeStampByNextEndMonth(isLocal);
        if (Parts(text, KVDText.Month) is { } month) return KVUNetworkTime.GetTimeStampByNextMonth(isLocal, month.First, month.Second);
        return Current(isLocal, text);
    }

    /// <summary>The two numbers behind a prefix; a missing one counts as 0. Null where the prefix is another.</summary>
    private static (int First, int Second)? Parts(string text, string prefix)
    {
        if (!text.StartsWith(prefix, StringComparison.Ordinal)) return null;
        string[] parts = text[prefix.Length..].Split('-');
        return (KVUtil.ParseInt(parts[0]), parts.Length > 1 ? KVUtil.ParseInt(parts[1]) : 0);
    }

    private static long OnDate(bool isLocal, string text, (int Date, int Hour) date)
    {
        if (KVUTime.TryDate(date.Date, out _)) return KVUNetworkTime.GetTimeStampByDate(isLocal, date.Date, Math.Max(0, date.Hour));
        KVLog.Log_Warning("no date: ", text);
        return 0;
    }
}
