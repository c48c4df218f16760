/*
 * Plays touches with the pointer helper of UiTest and checks who hears of them. Listener and
 * Puller stand in for widgets and note the events they receive; Catcher puts a Listener on an
 * image and writes "name event" into the shared log. From there the tests follow the choice of the
 * object under the pointer, the way up to a handler, the switch from press to drag, and the
 * groups, locks and masks that stop a touch. Expected orders hold only for a log that starts empty
 * or is cleared in between.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Tests.Ui;

public sealed class PointerTests : UiTest
{
    private readonly List<string> log = [];

    private sealed class Listener : Component, IPointerPress, IPointerClick, IPointerHover
    {
        public required Action<string> Say { get; init; }

        public void OnPointerDown(PointerEvent e) => Say("down");
        public void OnPointerUp(PointerEvent e) => Say("up");
        public void OnPointerClick(PointerEvent e) => Say("click");
        public void OnPointerEnter(PointerEvent e) => Say("enter");
        public void OnPointerExit(PointerEvent e) => Say("exit");
    }

    /// <summary>
    /// Handles drags but neither presses nor clicks, and keeps its own log so that the order of
    /// drag events can be checked apart from the button's lines.
    /// </summary>
    private sealed class Puller : Component, IPointerDrag
    {
        public List<string> Log { get; } = [];

        public void OnPrepareDrag(PointerEvent e) => Log.Add("prepare");
        public void OnBeginDrag(PointerEvent e) => Log.Add("begin");
        public void OnDrag(PointerEvent e) => Log.Add("drag");
        public void OnEndDrag(PointerEvent e) => Log.Add("end");
    }

    private Image Catcher(string name, float left, float top, float width, float height, SceneObject? parent = null)
    {
        Image image = Put<Image>(name, left, top, width, height, parent);
        image.Object.Add(new Listener { Say = what => log.Add($"{name} {what}") });
        return image;
    }

    [Fact]
    public void The_last_drawn_object_gets_the_touch_and_an_invisible_one_still_catches_it()
    {
        Catcher("below", 0, 0, 200, 200);
        Image above = Catcher("above", 0, 0, 100, 100);
        // Fully transparent, yet it still takes the touch; only CatchesTouches lets the touch pass
        // to what lies below.
        above.Color = Rgba.Clear;
        Hand.Click(At(50, 50));
        Assert.Contains("above click", log);
        Assert.DoesNotContain("below click", log);

        log.Clear();
        above.CatchesTouches = false;
        Hand.Click(At(50, 50));
        Assert.Contains("below click", log);

        // A canvas of a higher order lies above what comes later in the tree.
        above.CatchesTouches = true;
        above.Object.SiblingIndex = 0;
        var canvas = above.Object.Add<Canvas>();
        // The order alone changes nothing: until OverrideSorting is set, "below" is on top as the
        // later sibling.
        canvas.SortingOrder = 5;
        Assert.Equal("below", UiSystem.ObjectAt(At(50, 50))?.Name);
        canvas.OverrideSorting = true;
        Assert.Equal("above", UiSystem.ObjectAt(At(50, 50))?.Name);
    }

    [Fact]
    public void A_click_goes_to_the_nearest_ancestor_that_handles_it_and_to_all_components_there()
    {
        Image card = Catcher("card", 0, 0, 400, 400);
        Button button = Put<Button>("button", 0, 0, 200, 200, card.Object);
        button.Clicked += () => log.Add("clicked");
        button.Object.Add(new Listener { Say = what => log.Add("feedback " + what) });
        Put<Image>("face", 0, 0, 200, 200, button.Object);
        Hand.Click("face");
        // Hovering reaches the card as well as the button inside it. Sorting the two lines leaves
        // their order open.
        Assert.Equal(["card enter", "feedback enter"], log.Take(2).Order());
        // The face has no handler, so press and click go up to the button and stop there; the card
        // hears neither. The Button was added before the Listener, so "clicked" comes before
        // "feedback click".
        Assert.Equal(["feedback down", "feedback up", "clicked", "feedback click"], log.Skip(2));
    }

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_object()
    {
        Catcher("a", 0, 0, 100, 100);
        Catcher("b", 100, 0, 100, 100);
        Hand.Press(At(50, 50));
        Hand.Move(At(150, 50));
        Hand.Release();
        // The release happens over b, but the object that was pressed is the one told.
        Assert.Contains("a up", log);
        Assert.DoesNotContain(log, line => line.EndsWith("click"));
    }

    [Fact]
    public void A_drag_takes_the_press_away_from_a_button_and_stays_with_its_object()
    {
        Image list = Put<Image>("list", 0, 0, 400, 400);
        Puller puller = list.Object.Add<Puller>();
        Catcher("button", 0, 0, 100, 100, list.Object);
        Hand.Press(At(50, 50));
        Hand.Move(At(55, 50));
        // Five units are too few for a drag. The list is only prepared, even though the finger
        // went down on the button inside it.
        Assert.Equal(["prepare"], puller.Log);
        Hand.Move(At(50, 90));
        Assert.Contains("button up", log);
        Hand.Move(At(900, 900));
        Hand.Move(At(50, 50));
        Hand.Release();
        // The move to (50, 90) gives both "begin" and the first "drag"; the move far outside the
        // list and the one back give the other two. Letting go over the button is then no click.
        Assert.Equal(["prepare", "begin", "drag", "drag", "drag", "end"], puller.Log);
        Assert.DoesNotContain("button click", log);

        Hand.Click("button");
        Assert.Contains("button click", log);
    }

    [Fact]
    public void Groups_and_locks_stop_clicks_without_letting_them_through()
    {
        Catcher("behind", 0, 0, 100, 100);
        Image face = Put<Image>("face", 0, 0, 100, 100);
        Button button = face.Object.Add<Button>();
        CanvasGroup group = Page.Add<CanvasGroup>();
        int clicks = 0;
        button.Clicked += () => clicks++;

        // The expected number is the running total, not the clicks of this call. Each call also
        // checks that a locked button still catches the touch and keeps it from "behind".
        void Click(int expected, string because)
        {
            Hand.Click(At(50, 50));
            Assert.True(clicks == expected, because);
            Assert.DoesNotContain("behind click", log);
        }
        Click(1, "a free button clicks");
        button.Interactable = false;
        Click(1, "a locked button does not");
        button.Interactable = true;
        group.Interactable = false;
        Click(1, "nor one in a locked group");
        // The page's group is still locked here; the button's own group cuts it off from that.
        button.Object.Add<CanvasGroup>().IgnoreParents = true;
        Click(2, "unless its own group ignores those above");

        button.Object.Get<CanvasGroup>()!.BlocksInput = false;
        Hand.Click(At(50, 50));
        Assert.Contains("behind click", log);
    }

    [Fact]
    public void A_mask_cuts_off_touches_and_pictures()
    {
        Image window = Put<Image>("window", 100, 100, 100, 100);
        window.Object.Add<RectMask>();
        Catcher("inside", 50, 50, 300, 300, window.Object);
        Image outside = Catcher("outside", 500, 0, 100, 100, window.Object);
        Step();
        Assert.Equal(2, Quads.Length);
        // Only the window and "inside" are drawn, as "outside" lies wholly beyond the mask. The
        // second quad carries the window's rectangle as its clip.
        Assert.Equal(new Box(100, 100, 200, 200), Runtime.Picture.Clips[Quads[1].Clip]);
        Assert.Equal("inside", UiSystem.ObjectAt(At(190, 190))?.Name);
        // This point lies on "inside" but beyond the window, so the mask must hide it from touches
        // too.
        Assert.Null(UiSystem.ObjectAt(At(250, 250)));
        Assert.Null(UiSystem.ObjectAt(new Vector2(outside.Rect.Position.X, outside.Rect.Position.Y)));
    }
}
