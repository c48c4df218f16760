namespace HammerHatch.Core;

/// <summary>How much of what one day allows was used.</summary>
/// <param name="Day">Its beginning, in Unix seconds.</param>
public readonly record struct DayShare(long Day, int Used)
{
    /// <summary>
    /// After a day that never was, because the clock was ahead: what was used on it counts for today as well, and what is more than a day
    /// allows for tomorrow.
    /// </summary>
    /// <param name="wrong">What was used on that day.</param>
    /// <param name="allowed">By one day.</param>
    public DayShare With(DayShare wrong, int allowed, long today)
    {
        if (wrong.Day <= today) return wrong;
        long used = Day < today ? wrong.Used : (long)Used + wrong.Used;
        return used <= allowed ? new DayShare(today, (int)used) : new DayShare(today + DayCalendar.SecondsPerDay, (int)Math.Min(allowed, used - allowed));
    }
}
