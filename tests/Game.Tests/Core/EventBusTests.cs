/*
 * Checks the rules by which events reach their listeners: order, repeated registration, changes
 * during a trigger, nesting, exceptions and life without a bus. Listeners write into one list, and
 * Trigger empties it, raises \"note\" and returns what was heard in order. One further test covers
 * Subject, which tells its observers about changed values without the bus.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class EventBusTests : TestGame
{
    private sealed class Note : EventArgs
    {
        public int Depth;
    }

    private sealed class Other : EventArgs;

    private readonly List<string> heard = [];

    private void First(Note note) => heard.Add("first");

    private void Last(Note note) => heard.Add("last");

    private string Trigger()
    {
        heard.Clear();
        EventManager.TriggerEvent("note", new Note());
        return string.Join(' ', heard);
    }

    [Fact]
    public void A_subject_tells_each_observer_of_changes_only()
    {
        var subject = new Subject<int>(3);
        void Hear(int value) => heard.Add(value.ToString());
        subject.Subscribe(Hear);
        // The second subscription adds nothing and one removal ends it. The starting 3, the
        // assigned 3 and the repeated 4 stay silent, which leaves \"4 5\".
        subject.Subscribe(Hear);
        foreach (int value in new[] { 3, 4, 4, 5 }) subject.Value = value;
        subject.Unsubscribe(Hear);
        subject.Value = 6;
        Assert.Equal(("4 5", 6), (string.Join(' ', heard), subject));
    }

    [Fact]
    public void EachTriggerCallsThoseWhoListenedWhenItBegan()
    {
        // Takes Last away and adds First while the trigger runs. That trigger still calls Last and
        // not yet First; the next one shows the change.
        void Changes(Note note)
        {
            heard.Add("changes");
            EventManager.StopListening<Note>("note", Last);
            EventManager.StartListening<Note>("note", First);
        }

        EventManager.StartListening<Note>("note", Changes);
        EventManager.StartListening<Note>("note", Last);
        // Listening twice counts once, otherwise \"last\" would be heard twice.
        EventManager.StartListening<Note>("note", Last);
        Assert.Equal("changes last", Trigger());
        Assert.Equal("changes first", Trigger());

        // Who comes back stands at the end.
        EventManager.StopListening<Note>("note", Changes);
        EventManager.StartListening<Note>("note", Last);
        Assert.Equal("first last", Trigger());

        EventManager.StopAllListening();
        Assert.Equal("", Trigger());
    }

    [Fact]
    public void ATriggerWithinATriggerLeavesTheOuterOneWhole()
    {
        EventManager.StartListening<Note>("note", note =>
        {
            heard.Add("in" + note.Depth);
            // The depth ends the recursion. The inner trigger runs through both listeners before
            // the outer one goes on to Last, so \"last\" comes twice at the end; the inner run
            // must not disturb the outer one's list.
            if (note.Depth == 0) EventManager.TriggerEvent("note", new Note { Depth = 1 });
        });
        EventManager.StartListening<Note>("note", Last);
        Assert.Equal("in0 in1 last last", Trigger());
    }

    [Fact]
    public void AFaultReachesTheCallerAndTheNextTriggerIsWhole()
    {
        bool fails = true;
        EventManager.StartListening<Note>("note", First);
        EventManager.StartListening<Note>("note", _ =>
        {
            if (fails) throw new InvalidOperationException();
        });
        EventManager.StartListening<Note>("note", Last);
        Assert.Throws<InvalidOperationException>(() => Trigger());
        // The exception stops the run, so Last is not reached; the list still shows who was called
        // before it.
        Assert.Equal("first", string.Join(' ', heard));
        // An argument of another type under the same name fails with a cast exception, as the
        // listeners expect a Note.
        Assert.Throws<InvalidCastException>(() => EventManager.TriggerEvent("note", new Other()));
        fails = false;
        Assert.Equal("first last", Trigger());
    }

    [Fact]
    public void ATriggerAllocatesNothing()
    {
        EventManager.StartListening<Note>("note", _ => { });
        var note = new Note();
        // Runs once before measuring, so what only the first trigger allocates is not counted. The
        // same note is reused for the same reason.
        EventManager.TriggerEvent("note", note);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++) EventManager.TriggerEvent("note", note);
        }));
    }

    [Fact]
    public void WithoutABusNothingHappens()
    {
        Bus.Object.Destroy();
        // With the bus gone, listening and triggering do nothing and do not throw.
        EventManager.StartListening<Note>("note", First);
        Assert.Equal("", Trigger());
        Scenes.Create("new bus").Add<EventManager>();
        EventManager.StartListening<Note>("note", First);
        Assert.Equal("first", Trigger());
    }
}
