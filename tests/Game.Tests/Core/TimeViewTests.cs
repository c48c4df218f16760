/*
 * Checks countdowns, duration texts and delayed calls. The constructor sets a clock to 1000 and
 * puts a label on a shared object, to which each test adds the component it looks at. Time moves
 * on by Frames, whose second argument is the length of a frame in seconds.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class TimeViewTests : TestGame
{
    private readonly SceneObject place;
    private readonly Label label;
    private int completed;

    public TimeViewTests()
    {
        Scenes.Create("clock").Add<TimeManager>().Init(new DevelopmentRuntimeTimeProvider(), 1000);
        place = Scenes.Active.Add(SceneObject.Ui("place"));
        label = place.Add<Label>();
        // A frame of no length runs the new objects once and leaves the clock at 1000.
        Frames(1, 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACountdownEndsOnce(bool untilAMoment)
    {
        var view = place.Add(new TimeViewBase { textTime = label });
        view.Completed += () => completed++;
        // The clock stands at 1000, so the moment 1002 is 2 seconds away and both cases run alike.
        if (untilAMoment) view.OnInitUntil(1002, "in ");
        else view.OnInit(2, "in ");
        view.OnSetTimerTick("never seen ");
        Assert.Equal("in " + UtilityTime.GetTimeFormat(2), label.Text);
        Frames(1, 1);
        Assert.Equal((1, 0), (view.RemainingSeconds, completed));
        Frames(3, 1);
        Assert.Equal((0, 1), (view.RemainingSeconds, completed));
        // A countdown from zero does not raise Completed again, so the count stays at 1.
        view.OnInit(0);
        Frames(2, 1);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void OnlyACountdownToAMomentCatchesUp()
    {
        var until = place.Add<TimeViewBase>();
        until.OnInitUntil(1100);
        until.OnSetTimerTick();
        var text = place.Add<TimerTickTextHandler>();
        text.OnCount(100);
        place.Active = false;
        Frames(50, 1);
        place.Active = true;
        Frames(1, 1);
        // The clock has moved 51 seconds, 50 of them while the object was inactive: 1100 - 1051
        // leaves 49. The plain counter saw only the last frame, so 100 - 1 is 99.
        Assert.Equal((49, 99), (until.RemainingSeconds, text.RemainingSeconds));
        until.OnSetTimerTick(isTimerTickIncrease: true);
        Frames(1, 1);
        Assert.Equal(50, until.RemainingSeconds);
    }

    [Fact]
    public void SecondsThatOthersWriteBecomeADuration()
    {
        label.Text = "3600";
        place.Add<TimeAutoConvertHandler>();
        string hour = UtilityTime.GetTimeFormat(3600);
        Assert.Equal(hour, label.Text);
        // Text that is already converted must stay as it is in later frames.
        Frames(2, 1);
        Assert.Equal(hour, label.Text);
        label.Text = "60";
        Frames(1, 1);
        Assert.Equal(UtilityTime.GetTimeFormat(60), label.Text);
    }

    [Fact]
    public void TimersCallBackLater()
    {
        var calls = new List<string>();
        Component owner = place.Add<TimerTickTextHandler>();
        owner.StartRoutine(TimerTick.Start(0.1f, () => calls.Add("once")));
        owner.StartRoutine(TimerTick.Start(0.1f, true, () => calls.Add("again")));
        owner.StartRoutine(TimerTick.StartRealtime(0.15f, () => calls.Add("real")));
        owner.StartRoutine(TimerTick.NextFrame(() => calls.Add("frame")));
        // The frames end at 0.06, 0.12, 0.18 and 0.24 seconds: the 0.1 timers fire in the second,
        // the 0.15 one in the third, and the repeating one again in the fourth.
        Frames(4, 0.06f);
        Assert.Equal(["frame", "once", "again", "real", "again"], calls);
    }
}
