/*
 * Plays presses on one real button and watches its feedback: the give in scale and position, the
 * vibration and the lock after a click. The constructor builds the button, resets the shared
 * button configuration and waits a frame before the test starts. Hand supplies touches and frames,
 * while Feedback reaches the handler that sits on the button's object.
 */
using HammerHatch.Home;
using HammerHatch.Ui;
using KepUtil.Vibration;

namespace HammerHatch.Game.Tests.Ui;

public sealed class ButtonFeedbackTests : PlayedUi
{
    private readonly Button button;
    private int clicks;

    public ButtonFeedbackTests()
    {
        button = Root.At("active")!.Button("btn", ButtonLook.Primary, Words.Plain("x"), 300, 900, 480, 128, () => clicks++);
        GameButtonConfig.ResetRuntimeState();
        Hand.Wait();
    }

    private ButtonFeedbackHandler Feedback => button.Object.Get<ButtonFeedbackHandler>()!;

    /// <summary>
    /// The button's box starts at (300, 900) from the top left and measures 480 x 128, so its
    /// centre is (540, 964). Touches count upwards from the bottom of the 1920 high screen, hence
    /// the subtraction.
    /// </summary>
    private Vector2 Middle => new(540, 1920 - 964);

    [Fact]
    public void It_gives_way_in_real_time_and_comes_back_to_where_its_page_has_put_it()
    {
        // With game time stopped, the press can only move if the feedback runs on real time.
        Time.Scale = 0;
        Vector3 rest = button.Transform.LocalPosition;
        Hand.Press(Middle);
        Hand.Wait(10);
        Assert.Equal(0.92f, button.Transform.LocalScale.X, 0.001f);
        Assert.Equal(rest.Y - 8, button.Transform.LocalPosition.Y, 0.01f);
        Hand.Release();
        Hand.Wait(10);
        Assert.Equal((Vector2.One, rest), (button.Transform.LocalScale, button.Transform.LocalPosition));

        // The page moves the button between two presses. The handler has to take the new place as
        // its rest, or hiding it in mid-press would send it back to the old one.
        button.Transform.LocalPosition = rest = rest + new Vector3(0, 200, 0);
        Hand.Press(Middle + new Vector2(0, 200));
        Hand.Wait(3);
        button.Object.Active = false;
        Assert.Equal((Vector2.One, rest), (button.Transform.LocalScale, button.Transform.LocalPosition));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    public void A_list_that_closes_a_gap_under_the_finger_keeps_its_rows_in_place(int heldFrames)
    {
        SceneObject list = Root.At("active")!.Box("list", 300, 200, 480, 600);
        list.Add(new VerticalLayout { Spacing = 12 });
        // Each click hides the first visible row, so the layout moves the clicked third row up
        // while its release animation still runs.
        for (int i = 0; i < 3; i++) list.Button("row" + i, ButtonLook.Primary, Words.Plain("x"), 0, 0, 480, 128, () => list.Children.First(row => row.Active).Active = false);
        Hand.Wait();
        Vector2[] places = [.. list.Children.Select(row => row.Rect.AnchoredPosition)];
        // The third row goes from place 2 to 1 and then to 0. Holding for 1 frame releases it in
        // mid-press, 12 frames after the press has settled.
        foreach (int place in new[] { 1, 0 })
        {
            Hand.Press(list.Children[2].Rect.ToWorld(Vector2.Zero));
            Hand.Wait(heldFrames);
            Hand.Release();
            Hand.Wait(12);
            Assert.Equal(places[place], list.Children[2].Rect.AnchoredPosition);
        }
    }

    [Fact]
    public void One_that_is_locked_while_it_is_held_comes_up_again()
    {
        Hand.Press(Middle);
        Hand.Wait(10);
        // Locking comes between press and release: the scale must still return to one, but no
        // click may count.
        button.Interactable = false;
        Hand.Release();
        Hand.Wait(12);
        Assert.Equal(Vector2.One, button.Transform.LocalScale);
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void It_is_felt_in_the_hand_only_while_the_player_wants_that()
    {
        var hand = new FeltTouches();
        KepVibration.Vibrator = hand;
        try
        {
            SettingManager settings = Scenes.Create("settings").Add<SettingManager>();
            Feedback.hapticType = ButtonFeedbackHandler.UIButtonHapticType.On;
            Hand.Click(Middle);
            settings.Set(SettingSwitch.Haptic, false);
            Hand.Click(Middle);
            Assert.Equal(1, hand.Count);
        }
        finally { KepVibration.Vibrator = new NullVibrator(); }
    }

    private sealed class FeltTouches : IVibrator
    {
        public int Count { get; private set; }

        public void Haptic(HapticTypes type) => Count++;
    }

    [Theory]
    [InlineData(ButtonFeedbackHandler.UIButtonThrottleType.None, 2, 3)]
    [InlineData(ButtonFeedbackHandler.UIButtonThrottleType.Timer, 1, 2)]
    [InlineData(ButtonFeedbackHandler.UIButtonThrottleType.TillEnable, 1, 1)]
    public void A_click_can_lock_it_for_a_moment(ButtonFeedbackHandler.UIButtonThrottleType lockType, int atOnce, int later)
    {
        // The timed lock must run out although game time stands still. After 22 frames Timer
        // accepts a click again, whereas TillEnable waits until the object is switched off and on.
        Time.Scale = 0;
        Feedback.throttleType = lockType;
        Hand.Click(Middle);
        Hand.Click(Middle);
        Assert.Equal(atOnce, clicks);
        Hand.Wait(22);
        Hand.Click(Middle);
        Assert.Equal(later, clicks);
        button.Object.Active = false;
        button.Object.Active = true;
        Hand.Click(Middle);
        Assert.Equal(later + 1, clicks);
    }
}
