/*
 * Feeds window events into an InputQueue and checks the InputFrame that each Take returns. Events
 * gather in one frame as long as their order can still be told from it, and what doesn't fit waits
 * for a later Take. Short-lived parts such as Pressed, Released, Keys and Typed are gone from the
 * next frame, while the position of the mouse and a held button last.
 */
using HammerHatch.Engine.Desktop.Window;

namespace HammerHatch.Engine.Tests;

public sealed class InputQueueTests
{
    private readonly InputQueue queue = new();

    [Fact]
    public void A_quick_pull_begins_where_the_button_went_down()
    {
        queue.Move(new Vector2(1, 1), true);
        queue.Move(new Vector2(10, 10), true);
        queue.Press();
        // The two moves before the press merge, but this one must not: the first frame has to show
        // the press at (10, 10), so the move waits with the release for the second frame.
        queue.Move(new Vector2(200, 10), true);
        queue.Release();
        Assert.Equal(new InputFrame(new Vector2(10, 10), Pressed: true, Held: true), queue.Take());
        Assert.Equal(new InputFrame(new Vector2(200, 10), Released: true), queue.Take());
        Assert.Equal(new InputFrame(new Vector2(200, 10)), queue.Take());
    }

    [Fact]
    public void Letters_keys_and_clicks_keep_their_order()
    {
        queue.Type("名");
        queue.Type("前!");
        queue.Key(InputKeys.Backspace);
        // The repeat finds a Backspace still waiting and gets no frame of its own.
        queue.Key(InputKeys.Backspace, isRepeat: true);
        queue.Type("x");
        queue.Press();
        queue.Release();
        queue.Key(InputKeys.Enter);
        Assert.Equal(InputFrame.None with { Typed = "名前!" }, queue.Take());
        // Letters may share a frame with a key that came before them, but a key after letters
        // starts a new frame. Within one frame the key thus comes first, then the text.
        Assert.Equal(InputFrame.None with { Keys = InputKeys.Backspace, Typed = "x" }, queue.Take());
        Assert.Equal(InputFrame.None with { Pressed = true, Released = true, Keys = InputKeys.Enter }, queue.Take());
        Assert.Equal(InputFrame.None, queue.Take());
    }

    [Fact]
    public void Keys_belong_to_an_input_method_while_it_composes()
    {
        queue.Compose("ni");
        queue.Key(InputKeys.Enter);
        // The Enter is missing from Keys: it went to the input method, not to the game.
        Assert.Equal(InputFrame.None with { Composing = "ni" }, queue.Take());
        // Empty text ends the composing, after which the chosen letter arrives as typed text.
        queue.Compose("");
        queue.Type("你");
        Assert.Equal(InputFrame.None with { Typed = "你" }, queue.Take());
    }

    [Fact]
    public void A_finger_is_nowhere_once_it_is_lifted()
    {
        queue.Move(new Vector2(5, 5), false);
        queue.Press();
        queue.Release();
        Assert.Equal(new InputFrame(new Vector2(5, 5), Pressed: true, Released: true, HasMouse: false), queue.Take());
        Assert.False(queue.Take().HasMouse);
    }

    [Fact]
    public void A_program_that_clicks_without_end_is_soon_done_with()
    {
        for (int i = 0; i < 1000; i++)
        {
            queue.Press();
            queue.Release();
        }
        int clicks = 0;
        // Counts frames with a whole click in them and stops at the first without a press. Of 1000
        // clicks between 10 and 60 come out, so the queue is bounded and drops the rest.
        for (InputFrame frame = queue.Take(); frame.Pressed; frame = queue.Take()) clicks += frame.Released ? 1 : 0;
        Assert.InRange(clicks, 10, 60);
        // Dropping clicks must not lose the last release, or the button would seem held for ever.
        // A new press still has to get through.
        Assert.False(queue.Take().Held);
        queue.Press();
        Assert.True(queue.Take().Held);
    }
}
