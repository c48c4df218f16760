/*
 * Starts the game twice on one day and once on the next, and checks that the daily counts begin
 * anew while the total runs on.
 */
using HammerHatch.Platform;
using HammerHatch.Play.Tests.Start;

namespace HammerHatch.Play.Tests.Platform;

public sealed class NewDayTests
{
    [Fact]
    public void TheFirstLoginOfADayBeginsItsCountsAnew()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        Assert.Equal((1, 1, 1), Logins());
        game.CloseAndStart();
        Assert.Equal((1, 2, 2), Logins());
        // Set by hand, so that the reset to 0 on the next day can be seen.
        AnalyticsControl.userdata.adRewardedCountDaily = 4;
        game.Now += DayCalendar.SecondsPerDay;
        game.CloseAndStart();
        Assert.Equal((2, 1, 3), Logins());
        Assert.Equal(0, AnalyticsControl.userdata.adRewardedCountDaily);
    }

    /// <summary>Days, logins of this day, and logins altogether.</summary>
    private static (int, int, int) Logins() => (AnalyticsControl.userdata.loginDay, AnalyticsControl.userdata.loginCountDaily, AnalyticsControl.userdata.loginCount);
}
