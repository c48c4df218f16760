/*
 * Exercises MessageControl against a manager and two templates set up in the constructor. Hold and
 * Release stall and finish a template's load, so a test can open and close the cover while it
 * loads. Views counts the messages that still exist under the "message" node.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class MessageTests : UiGame
{
    public MessageTests()
    {
        Scenes.Create("managers").Add<MessageManager>().Init();
        PutUi("msg_loading", () => new MsgLoading());
        Put("msg_confirm", new Template("msg_confirm", () =>
        {
            SceneObject root = SceneObject.Ui("msg_confirm");
            root.Add(new MsgConfirm { textContent = root.AddChild("text").Add(new Label { Text = "template" }) });
            return root;
        }));
    }

    private int Views => Root.At("message")!.Children.Count(view => view.Exists());

    [Fact]
    public void The_loading_cover_stays_as_long_as_anybody_holds_it()
    {
        // A close with no holder must not push the count below zero: from -1 the two openings
        // would reach 1, and the next close would remove the cover too early.
        MessageControl.CloseLoading();
        MessageControl.OnLoading();
        MessageControl.OnLoading();
        MessageControl.CloseLoading();
        Assert.Equal(1, Views);
        MessageControl.CloseLoading();
        MessageControl.CloseLoading();
        Assert.Equal(0, Views);
        MessageControl.OnLoading();
        Assert.Equal(1, Views);
    }

    [Fact]
    public void A_loading_cover_that_was_released_while_it_loaded_closes_at_once()
    {
        int listeners = Bus.ListenerCount;
        Hold("msg_loading");
        MessageControl.OnLoading();
        MessageControl.CloseLoading();
        Release("msg_loading");
        Assert.Equal(0, Views);
        Frames(1);
        // The cover dropped after its load must leave no listener behind on Bus, compared with the
        // count taken before it was asked for.
        Assert.Equal(listeners, Bus.ListenerCount);
    }

    [Fact]
    public void Of_two_loading_covers_asked_for_while_the_first_loads_one_shows()
    {
        Hold("msg_loading");
        MessageControl.OnLoading();
        MessageControl.CloseLoading();
        MessageControl.OnLoading();
        Release("msg_loading");
        Frames(1);
        Assert.Equal(1, Views);
        MessageControl.CloseLoading();
        Assert.Equal(0, Views);
    }

    [Fact]
    public void Agreeing_does_it_once_and_closes()
    {
        int done = 0;
        MessageControl.OnConfirm(null, () => done++);
        MsgConfirm message = Root.Find<MsgConfirm>()!;
        // A null text replaces the template's own words with an empty string instead of leaving
        // them.
        Assert.Equal("", message.textContent!.Text);
        Assert.True(UIMessage.IsShowing);
        message.OnConfirm();
        // The second call reaches a message that has already been agreed to, so done stays at 1.
        message.OnConfirm();
        Assert.Equal((1, 0), (done, Views));

        MessageControl.OnConfirm("?", () => done++);
        Root.At("message")!.Children[^1].Get<MsgConfirm>()!.OnClose();
        Assert.Equal((1, 0), (done, Views));

        MessageControl.OnShowMessage(new MsgArgs { msgName = "msg_nowhere" });
        Assert.Contains(TakeLog(), line => line.StartsWith("Error creating message UI: ", StringComparison.Ordinal));
    }
}
