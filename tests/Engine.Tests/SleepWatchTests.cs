/*
 * Checks that SleepWatch compares how far two clocks moved between calls, and reports sleep only
 * when the calendar gets far ahead of the running time.
 */
using HammerHatch.Engine.Desktop.Window;

namespace HammerHatch.Engine.Tests;

public sealed class SleepWatchTests
{
    [Fact]
    public void Only_a_calendar_that_runs_away_from_the_frames_means_sleep()
    {
        var watch = new SleepWatch();
        var start = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        bool At(double running, double calendar) => watch.HasSlept(running, start.AddSeconds(calendar));
        // The third call is 2 seconds ahead after a minute, which is tolerated. The fourth is 7938
        // calendar seconds against 0.02 running ones, so it means sleep. The last sets the
        // calendar back by 1000 seconds, which doesn't.
        Assert.Equal([false, false, false, true, false, false], [At(100, 0), At(100.02, 0.02), At(160, 62), At(160.02, 8000), At(160.04, 8000.02), At(160.06, 7000)]);
    }
}
