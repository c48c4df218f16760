/*
 * Checks how triggered action names turn into events by way of the action table. The constructor
 * loads a small table and listens to the action event; the tests then trigger names and compare
 * what was heard or logged. Loading already writes a message about the repeated row, so the log is
 * not empty when a test begins.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class ActionTests : TestGame
{
    private readonly List<ActionArgs> heard = [];

    public ActionTests()
    {
        AllAction.Initialize(new ActionDataCollection
        {
            listActionData =
            [
                new ActionData { actionName = "action_quiet", isHighPrioritySave = true },
                new ActionData { actionName = "action_urgent", isSave = true, isHighPrioritySave = true },
                null,
                new ActionData { actionName = "action_quiet", isSave = true },
            ],
        });
        EventManager.StartListening<ActionArgs>(EventNameAction.EVENT_ON_ACTION, heard.Add);
    }

    [Fact]
    public void OfTwoRowsOfANameTheFirstCounts()
    {
        Assert.Equal(["=== AllAction: duplicate actionName - action_quiet ==="], TakeLog());
        Assert.False(ActionControl.GetActionData("action_quiet")!.ShouldSave);
    }

    [Fact]
    public void ARowDecidesHowItSaves()
    {
        ActionControl.OnTriggerAction("action_quiet", "here", this);
        ActionControl.OnTriggerAction("action_urgent");
        // An empty name is still raised, with both save flags false, unlike a filled name that has
        // no row.
        ActionControl.OnTriggerAction("", "there");
        Assert.Equal(
            [("action_quiet", "here", false, false), ("action_urgent", "", true, true), ("", "there", false, false)],
            heard.Select(a => (a.actionName, a.target!, a.isSave, a.isHighPrioritySave)));
        Assert.Same(this, heard[0].context);
    }

    [Fact]
    public void AnUnknownNameIsToldAndNotRaised()
    {
        // Drops the message about the repeated row, so the two lines counted below come from the
        // two calls.
        TakeLog();
        ActionControl.OnTriggerAction("action_lost");
        BattleActionControl.OnTriggerAction("action_lost");
        Assert.Empty(heard);
        Assert.Equal(2, TakeLog().Length);
    }
}
