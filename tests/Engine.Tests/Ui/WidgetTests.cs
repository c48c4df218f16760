/*
 * Exercises scroll views, sliders, toggles, text fields and graphic effects through simulated
 * fingers, wheel and keys, and checks both their state and the events they raise. List builds the
 * scroll view that several tests share; what it scrolls is 2000 high in a window of 400, so
 * positions run from 0 to 1600. Calls to SetWithoutNotify are checked to change the state without
 * adding to the heard events. The final test repeats scrolling, moving and pressing to show that
 * these frames allocate nothing.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Tests.Ui;

public sealed class WidgetTests : UiTest
{
    /// <summary>A window of 400 x 400 on a list of 20 rows, 100 high each.</summary>
    private ScrollView List(out List<string> clicks)
    {
        // A lambda cannot capture an out parameter, so the click handlers use this local, which
        // refers to the same list.
        var said = clicks = [];
        Image window = Put<Image>("list", 0, 0, 400, 400);
        window.Object.Add<RectMask>();
        ScrollView view = window.Object.Add<ScrollView>();
        VerticalLayout rows = Put<VerticalLayout>("content", 0, 0, 400, 10, window.Object);
        rows.Rect.Pivot = new Vector2(0, 1);
        // Placed again because the pivot has changed. With the pivot in its upper left corner the
        // content grows downwards from the window's top, and AnchoredPosition.Y is the distance
        // scrolled.
        rows.Rect.Place(0, 0, 400, 10);
        rows.Object.Add(new ContentFitter { FitHeight = true });
        view.Content = rows.Rect;
        for (int i = 0; i < 20; i++)
        {
            Button row = Put<Image>("row" + i, 0, 0, 400, 100, rows.Object).Object.Add<Button>();
            row.Clicked += () => said.Add(row.Object.Name);
        }
        // Lays out the rows, so that callers get the content at its full height and not at 10.
        Step();
        return view;
    }

    [Fact]
    public void A_list_scrolls_under_the_finger_and_clicks_only_without_a_drag()
    {
        ScrollView view = List(out List<string> clicks);
        Assert.Equal(1, view.VerticalPosition);
        Hand.Drag(At(200, 350), At(200, 150));
        Assert.Empty(clicks);
        float dragged = view.Content!.AnchoredPosition.Y;
        // What the finger moved until it counted as a drag is not made up for.
        Assert.InRange(dragged, 180, 205);
        Step(20);
        Assert.True(view.Content.AnchoredPosition.Y > dragged + 50, "it glides on");
        Step(400);
        float rest = view.Content.AnchoredPosition.Y;
        Step(10);
        Assert.Equal(rest, view.Content.AnchoredPosition.Y);

        view.VerticalPosition = 0.5f;
        // VerticalPosition is 1 at the top and 0 at the end, so 0.5 is half of 2000 - 400. The
        // click 150 below the window's top then hits 950 in the content, which is row9.
        Assert.Equal(800, view.Content.AnchoredPosition.Y, 1);
        Hand.Click(At(200, 150));
        Assert.Equal(["row9"], clicks);
    }

    [Fact]
    public void A_list_resists_beyond_its_end_and_springs_back()
    {
        ScrollView view = List(out _);
        int changes = 0;
        view.ValueChanged += _ => changes++;
        Hand.Press(At(200, 100));
        for (int y = 100; y <= 300; y += 20) Hand.Move(At(200, y));
        // Pulling down past the top makes the position negative. The finger went 200, but the
        // content follows only part of the way.
        float pulled = -view.Content!.AnchoredPosition.Y;
        Assert.InRange(pulled, 40, 120);
        Hand.Release();
        Step(120);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
        Assert.True(changes > 10);

        view.Elastic = false;
        Hand.Drag(At(200, 100), At(200, 300));
        Step();
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
    }

    [Fact]
    public void The_wheel_scrolls_and_stops_at_the_ends()
    {
        ScrollView view = List(out _);
        Hand.Move(At(200, 200));
        Hand.Wheel(-1);
        Hand.Wait(60);
        Assert.Equal(view.WheelStep, view.Content!.AnchoredPosition.Y, 0);
        // Far more than the way back to the top, to show that the wheel does not carry the list
        // beyond it.
        Hand.Wheel(50);
        Hand.Wait(60);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
        view.Velocity = new Vector2(0, 1000);
        // Without this the velocity just set would carry the list away from the top in the next
        // frames.
        view.StopMovement();
        Step(5);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
    }

    [Fact]
    public void A_short_list_rests_at_the_top()
    {
        ScrollView view = List(out _);
        view.VerticalPosition = 0;
        // Two rows of 100 are left in a window of 400. The list was at its end and has to come
        // back to 0, and with nothing to scroll it reports the top.
        for (int i = 2; i < 20; i++) view.Content!.Object.Children[i].Active = false;
        Step(120);
        Assert.Equal(0, view.Content!.AnchoredPosition.Y, 1);
        Assert.Equal(1, view.VerticalPosition);
    }

    [Theory]
    [InlineData(SliderDirection.LeftToRight, 75, 10, 15)]
    [InlineData(SliderDirection.RightToLeft, 25, 10, 15)]
    [InlineData(SliderDirection.BottomToTop, 10, 25, 15)]
    [InlineData(SliderDirection.TopToBottom, 10, 75, 15)]
    public void A_slider_follows_the_pointer_in_its_direction(SliderDirection direction, float x, float y, float expected)
    {
        Slider slider = Put<Image>("slider", 0, 0, 100, 100).Object.Add(new Slider { Max = 20, WholeNumbers = true, Direction = direction });
        Image fill = Put<Image>("fill", 0, 0, 100, 100, slider.Object);
        slider.Fill = fill.Rect;
        slider.Handle = Put<Image>("handle", 0, 0, 10, 10, slider.Object).Rect;
        List<float> heard = [];
        slider.ValueChanged += heard.Add;
        Hand.Press(At(50, 50));
        Hand.Move(At(x, y));
        Hand.Release();
        // The press in the middle gives 10 of 20 in each direction, the move to three quarters of
        // the way gives 15, and the release adds nothing. From right to left, x = 25 is those
        // three quarters.
        Assert.Equal([10, expected], heard);
        Assert.Equal(expected / 20, fill.FillAmount, 3);
        slider.SetWithoutNotify(99);
        // Clamped to Max, and not heard.
        Assert.Equal(20, slider.Value);
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void A_toggle_turns_with_each_click()
    {
        Toggle toggle = Put<Image>("toggle", 0, 0, 100, 100).Object.Add<Toggle>();
        toggle.Mark = Put<Image>("mark", 0, 0, 50, 50, toggle.Object).Object;
        List<bool> heard = [];
        toggle.ValueChanged += heard.Add;
        Hand.Click("toggle");
        Assert.True(toggle.Mark.Active);
        Hand.Click("toggle");
        toggle.SetWithoutNotify(true);
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void A_text_field_takes_letters_until_it_is_left()
    {
        Image plate = Put<Image>("name", 0, 0, 400, 100);
        Label label = Put<Label>("text", 0, 0, 400, 100, plate.Object, l => (l.Size, l.Align) = (40, TextAlign.Left));
        TextField field = plate.Object.Add(new TextField { Label = label, CharacterLimit = 6 });
        List<string> changes = [], ends = [];
        field.ValueChanged += changes.Add;
        field.EditEnded += ends.Add;

        Hand.Type("x");
        Assert.Empty(changes);
        Hand.Click("name");
        Assert.True(UiSystem.KeysTaken);
        Hand.Type("a");
        Hand.Type("bcd");
        // One event for each batch of typed letters, not one for each letter.
        Assert.Equal(["a", "abcd"], changes);

        // Each letter of the stand-in font is 20 wide.
        Hand.Click(At(41, 50));
        // 41 lies just past the second letter's end at 40, so the caret stands between b and c;
        // Backspace then takes the b and Delete the c.
        Assert.Equal(2, field.CaretPosition);
        Hand.Type("", InputKeys.Backspace);
        Hand.Type("", InputKeys.Delete);
        Assert.Equal("ad", field.Text);
        Hand.Press(At(1, 50));
        Hand.Move(At(39, 50));
        Hand.Release();
        Assert.Equal((0, 2), field.Selection);
        // Replaces the selected two letters. The family emoji alone is 8 UTF-16 units, more than
        // the limit of 6, so the test asks only for the first letter and the length.
        Hand.Type("é👨‍👩‍👧longer");
        Assert.Equal("é", field.Text[..1]);
        Assert.True(field.Text.Length <= 6);

        field.SetWithoutNotify("quiet");
        Assert.Equal("quiet", label.Text);
        Assert.NotEqual("quiet", changes[^1]);
        // Home has to act before Backspace: at the front there is nothing to delete, and the text
        // stays whole.
        Hand.Type("", InputKeys.Home | InputKeys.Backspace);
        Assert.Equal("quiet", field.Text);
        Hand.Type("", InputKeys.Enter);
        Assert.False(field.IsFocused);
        Assert.Equal(["quiet"], ends);

        field.Activate();
        Runtime.Step(1 / 60f, InputFrame.None with { Composing = "ni" });
        // Text still being composed shows in the label at the caret, here in front, but does not
        // belong to Text yet.
        Assert.Equal(("niquiet", "quiet"), (label.Text, field.Text));
        Hand.Type("!");
        Assert.Equal("!quiet", label.Text);
        // Escape brings back the text from before this round of editing, so the "!" is gone.
        Hand.Type("", InputKeys.Escape);
        Assert.Equal("quiet", field.Text);
        field.Activate();
        Hand.Click(At(900, 900));
        // Enter, Escape and the click elsewhere have ended one edit each.
        Assert.Equal(3, ends.Count);
    }

    [Fact]
    public void An_effect_can_take_the_place_of_what_a_graphic_shows()
    {
        Image area = Put<Image>("radar", 100, 100, 100, 100);
        Triangle triangle = area.Object.Add<Triangle>();
        Step();
        Assert.Equal([new Vector2(150, 110), new Vector2(190, 190), new Vector2(110, 190)], [Quads[0].A, Quads[0].B, Quads[0].C]);
        triangle.Size = 20;
        // Size is a plain property that tells nobody of its change, so the picture has to be asked
        // for anew.
        triangle.Refresh();
        Step();
        Assert.Equal(new Vector2(150, 130), Quads[0].A);
        triangle.Enabled = false;
        Step();
        Assert.Equal(new Vector2(100, 100), Quads[0].A);
    }

    private sealed class Triangle : GraphicEffect
    {
        public float Size { get; set; } = 40;

        public override void Change(DrawList list, in Matrix3x2 place, float alpha)
        {
            // Throws out the quads the image has put there, which is how the effect takes its
            // place. Once it is disabled, the image's own corner at (100, 100) is back.
            list.Clear();
            // The ref matters: the corners are written into the quad inside the list, where a copy
            // would be lost.
            ref Quad quad = ref list.Add(0, Ink.Tint(Rgba.White.WithAlpha(alpha)));
            quad.A = Vector2.Transform(new Vector2(0, Size), place);
            quad.B = Vector2.Transform(new Vector2(Size, -Size), place);
            // Two corners share one point, which makes a triangle of the quad. In local space y
            // grows upwards, so -Size is the lower edge.
            quad.C = quad.D = Vector2.Transform(new Vector2(-Size, -Size), place);
        }
    }

    [Fact]
    public void Scrolling_and_moving_allocate_nothing()
    {
        ScrollView view = List(out _);
        // The handlers from List add a name to a list with each click, and that list would
        // allocate as it grows.
        foreach (SceneObject row in view.Content!.Object.Children) row.Get<Button>()!.ClearHandlers();
        Image moving = Put<Image>("moving", 0, 500, 100, 100);
        Put<Label>("text", 0, 0, 100, 100, moving.Object, l => l.Text = "moving");
        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                view.VerticalPosition = i % 100 / 100f;
                moving.Rect.AnchoredPosition += new Vector2(i % 2 == 0 ? 3 : -3, 0);
                // A cycle of seven frames: pressed at 3, held from 3 to 6, released at the next 0.
                // Frames(300) ends while held, and the release comes with the first frame of the
                // following run.
                Runtime.Step(1 / 60f, new InputFrame(At(200, 200), Held: i % 7 > 2, Pressed: i % 7 == 3, Released: i % 7 == 0));
            }
        }
        Frames(300);
        Assert.Equal(0, Garbage.Of(() => Frames(300)));
    }
}
