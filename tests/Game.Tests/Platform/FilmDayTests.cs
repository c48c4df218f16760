using HammerHatch.Platform;

namespace HammerHatch.Game.Tests.Platform;

public sealed class FilmDayTests
{
    /// <summary>Three films were seen on day 10. Days follow each other as the clock says.</summary>
    [Theory]
    [InlineData("10", 3)]
    [InlineData("11", 0)]
    [InlineData("9 10", 3)] // a day behind, and right again
    [InlineData("400", 0)]
    public void ADaysFilmsAreNotSeenTwice(string days, int counted)
    {
        var record = new UserAd { adCountUtcDay = 10 * DayCalendar.SecondsPerDay, dictAdCount = new() { ["film"] = 3 } };
        foreach (string day in days.Split(' ')) record.BringTo(int.Parse(day) * DayCalendar.SecondsPerDay);
        Assert.Equal(counted, record.dictAdCount!.GetValueOrDefault("film"));
    }
}
