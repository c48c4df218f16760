/*
 * Checks where days begin in UTC and in zones that change their clocks, how long remains in a
 * repeating cycle, and how durations and dates are converted. Times are Unix seconds, written in
 * the tests as UTC text and converted by At, so the zone of the machine has no influence. The
 * zones are built by hand, except for Berlin, which the system must know.
 */
namespace HammerHatch.Game.Tests.Core;

public class DayCalendarTests
{
    private static readonly TimeZoneInfo Berlin = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");

    // Clocks go from 00:00 to 01:00 here: such a day begins at one.
    private static readonly TimeZoneInfo MidnightChange = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.Zero, null, null, null,
        [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new DateTime(1, 1, 1, 0, 0, 0), 3, 10),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new DateTime(1, 1, 1, 1, 0, 0), 10, 10))]);

    private static long At(string utc) => DateTimeOffset.Parse(utc + "Z").ToUnixTimeSeconds();

    [Fact]
    public void UtcDaysLastTheSameEverywhere()
    {
        Assert.Equal(At("2026-01-01 00:00"), DayCalendar.Utc.GetDayStart(At("2026-01-01 20:00")));
        // One second before 1970 belongs to the last day of 1969; dividing with truncation towards
        // zero would give 1 January 1970.
        Assert.Equal(At("1969-12-31 00:00"), DayCalendar.Utc.GetDayStart(-1));
        Assert.Equal(At("2026-03-30 00:00"), DayCalendar.Utc.AddDays(At("2026-03-29 00:00"), 1));
    }

    [Fact]
    public void LocalDaysFollowTheZone()
    {
        DayCalendar east = new(TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(8), null, null));
        // 20:00 UTC is already 04:00 on the 2nd there, and that day began at 16:00 UTC.
        Assert.Equal(At("2026-01-01 16:00"), east.GetDayStart(At("2026-01-01 20:00")));

        DayCalendar berlin = new(Berlin);
        long spring = berlin.GetDayStart(At("2026-03-29 12:00")), autumn = berlin.GetDayStart(At("2026-10-25 12:00"));
        // The days of the clock change last 23 and 25 hours, so AddDays cannot simply add 86400
        // seconds per day.
        Assert.Equal(23 * 3600, berlin.AddDays(spring, 1) - spring);
        Assert.Equal(25 * 3600, berlin.AddDays(autumn, 1) - autumn);
        Assert.Equal(spring, berlin.AddDays(berlin.AddDays(spring, 3), -3));
    }

    [Fact]
    public void ADayWithoutMidnightBeginsWithItsFirstHour()
    {
        DayCalendar calendar = new(MidnightChange);
        long start = calendar.GetDayStart(At("2026-03-10 12:00"));
        Assert.Equal(At("2026-03-10 00:00"), start);
        // The start of a day must be its own start, even where midnight does not exist.
        Assert.Equal(start, calendar.GetDayStart(start));
        // The day starts at 01:00 local time, which is 00:00 UTC, and the next at 23:00 UTC, hence
        // 23 hours.
        Assert.Equal(23 * 3600, calendar.AddDays(start, 1) - start);
    }

    /// <summary>
    /// Before the opening the wait includes the first cycle: 100 + 259200 = 259300. A duration of
    /// zero gives 0, and a result too large for an int stops at its maximum.
    /// </summary>
    [Theory]
    [InlineData(0, 259200, 259200)]
    [InlineData(259199, 259200, 1)]
    [InlineData(259200, 259200, 259200)] // a new cycle begins exactly at the end of the last
    [InlineData(-100, 259200, 259300)]
    [InlineData(5, 0, 0)]
    [InlineData(0, 5000000000, int.MaxValue)]
    public void CyclesCountFromTheOpening(long elapsed, long duration, int expected) =>
        Assert.Equal(expected, DayCalendar.CalculateSecondsUntilCycleEnd(1767225600 + elapsed, 1767225600, duration));

    /// <summary>
    /// At most two neighbouring units are named, and a second one that is zero is dropped: 86459
    /// seconds are one day, without the 59 seconds.
    /// </summary>
    [Theory]
    [InlineData(90061, "timer:days_hours 1 1")]
    [InlineData(86400 + 59, "timer:days 1")]
    [InlineData(3600, "timer:hours 1")]
    [InlineData(3725, "timer:hours_minutes 1 2")]
    [InlineData(65, "timer:minutes_seconds 1 5")]
    [InlineData(120, "timer:minutes 2")]
    [InlineData(0, "timer:seconds 0")]
    [InlineData(-5, "timer:seconds 0")]
    public void NamesDurations(long seconds, string expected)
    {
        (string key, string[] parameters) = UtilityTime.ResolveTimeFormat(seconds);
        Assert.Equal(expected, key + " " + string.Join(' ', parameters));
    }

    [Fact]
    public void ConvertsDates()
    {
        // 3700 seconds are 61:40; the full hour is left out.
        Assert.Equal("01:40", UtilityTime.GetMinSecTimeFormat(3700));
        Assert.Equal(new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc), UtilityTime.ConvertTimespanToDateTime(1767225600));
        // Milliseconds are cut off, not rounded up.
        Assert.Equal(1767225600, UtilityTime.ConvertDateTimeToTimespan(new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddMilliseconds(999)));
    }
}
