/*
 * Drives a TimeManager with hand-made frames and a time provider whose answer the test sets. The
 * constructor starts the clock at a fixed second and collects its ticks; the tests then compare
 * ticks, the current timestamp and the time away. Others look at calendar arithmetic, at the
 * static start state that outlives a clock, and at idle time since the last save.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class ClockTests : TestGame
{
    private sealed class Provider : IRuntimeTimeProvider
    {
        public long Answer;

        /// <summary>
        /// A negative answer throws at the call itself, before there is a task, so the caller must
        /// cope with that as well.
        /// </summary>
        public Task<long> GetUtcTimestampAsync() => Answer < 0 ? throw new InvalidOperationException() : Task.FromResult(Answer);
    }

    private const long Start = 1_000_000_000;
    private readonly Provider provider = new();
    private readonly TimeManager clock;
    private readonly List<int> ticks = [];

    public ClockTests()
    {
        clock = Scenes.Create("clock").Add<TimeManager>();
        clock.Init(provider, Start);
        Frames(1, 0);
        EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, args => ticks.Add(args.secPassedSinceStart));
    }

    [Fact]
    public void ItTicksOnceASecondAndNeverCatchesUp()
    {
        Frames(4, 0.5f);
        Assert.Equal([1, 2], ticks);
        // One frame of 3 seconds moves the time from 2 to 5 without a tick; the next tick needs
        // another full second and comes at 6.
        Frames(1, 3);
        Assert.Equal(Start + 5, clock.GetCurrentTimeStamp());
        Frames(1, 0.5f);
        Assert.Equal(2, ticks.Count);
        Frames(1, 0.5f);
        Assert.Equal(3, ticks.Count);
        Assert.Equal(Start + 6, ServerTime.CurrentTimestamp);
    }

    /// <summary>
    /// The clock stands at Start + 10 when the game leaves and at Start + 20 when it returns. An
    /// answer of Start + 500 gives 490 seconds away. Start + 5 is accepted but would turn time
    /// back, so the clock stays. An answer before Start, zero or an exception is refused.
    /// </summary>
    [Theory]
    [InlineData(Start + 500, true, Start + 500, 490)]
    [InlineData(Start + 5, true, Start + 20, 0)]
    [InlineData(Start - 1, false, Start + 20, 0)]
    [InlineData(0, false, Start + 20, 0)]
    [InlineData(-1, false, Start + 20, 0)]
    public void ComingBackMovesItOnButNeverBack(long answer, bool accepted, long now, long away)
    {
        Frames(10, 1);
        clock.OnBackend();
        Frames(10, 1);
        provider.Answer = answer;
        Assert.Equal(accepted, Complete(clock.OnFrontendAsync()));
        Assert.Equal((now, away), (clock.GetCurrentTimeStamp(), clock.secTempAFK));
    }

    [Fact]
    public void ItKnowsWhenDaysWeeksAndMonthsEnd()
    {
        static TimeManager At(string utc)
        {
            TimeManager manager = new();
            manager.Init(new Provider(), DateTimeOffset.Parse(utc + "Z").ToUnixTimeSeconds());
            return manager;
        }

        // The week ends with Sunday, 1 March 2026. At the very start of Monday a full week
        // remains, not zero.
        Assert.Equal(3600, At("2026-03-01 23:00").GetSecondsUntilNextWeek());
        Assert.Equal(604800, At("2026-03-02 00:00").GetSecondsUntilNextWeek());
        Assert.Equal(3600, At("2026-03-02 23:00").GetSecondUntilNextDay());
        Assert.Equal(86400, At("2028-02-29 00:00").GetSecondUntilNextMonth());
        Assert.Throws<ArgumentOutOfRangeException>(() => new TimeManager().Init(provider, 0));
    }

    [Fact]
    public void TheStartKnowsWhetherTheTimeIsGood()
    {
        // A timestamp of zero counts as a failed provider; a later good one clears the failure.
        RuntimeTimeStartupState.SetReady(provider, 0);
        Assert.Equal((false, true, "TIME_PROVIDER_INVALID"), (RuntimeTimeStartupState.IsReady, RuntimeTimeStartupState.HasFailed, RuntimeTimeStartupState.ErrorCode));
        RuntimeTimeStartupState.SetReady(provider, 5);
        Assert.True(RuntimeTimeStartupState.IsReady);
    }

    [Fact]
    public void TheClockAfterARestartGoesOn()
    {
        RuntimeTimeStartupState.SetReady(provider, Start);
        Frames(30, 1);
        clock.Object.Destroy();
        Frames(1, 0);
        Assert.Equal(Start + 30, RuntimeTimeStartupState.InitialTimestamp);
    }

    [Fact]
    public void IdleTimeCountsFromTheLastSave()
    {
        GameData.Init();
        // Without a save time the answer is 0, not the whole timestamp; a clock behind the save
        // gives 0 too.
        Assert.Equal(0, TimeManager.GetAFKSeconds(Start));
        GameData.userData!.userAccount!.saveTimestamp = Start - 100;
        Assert.Equal(100, TimeManager.GetAFKSeconds(Start));
        Assert.Equal(0, TimeManager.GetAFKSeconds(Start - 200));
    }
}
