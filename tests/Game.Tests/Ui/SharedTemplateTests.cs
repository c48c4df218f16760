/*
 * Uses the game's real messages, popups, tooltips, curtain and notices through clicks and keys, on
 * the interface that PlayedUi has built. Each test opens something, lets frames pass with
 * Hand.Wait until its motion is over, acts as a player would, and looks at what is left. The waits
 * matter: some checks fall within a motion on purpose and others after it, so changed lengths of
 * motion can break them.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Home;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>The game's own templates with its drawings and motions, used as a player uses them.</summary>
public sealed class SharedTemplateTests : PlayedUi
{
    /// <summary>
    /// The message tests need a manager that is initialized before the first message is asked for.
    /// </summary>
    public SharedTemplateTests() => Scenes.Create("messages").Add<MessageManager>().Init();

    [Fact]
    public void The_boxes_of_a_bad_start_restart_the_game_once_or_let_the_player_go_on()
    {
        MessageControl.OnTimeout();
        Hand.Wait(20);
        Hand.Click("btn_continue");
        Hand.Wait();
        Assert.False(UIMessage.IsShowing);

        int restarts = 0;
        // Stands in place of the real main scene, so a restart only counts.
        Scenes.Director.Register(GameReloader.MainSceneName, _ => restarts++);
        MessageControl.OnRestart("again");
        Hand.Wait(20);
        Hand.Click("btn_restart");
        MsgRestart message = Root.Find<MsgRestart>()!;
        Assert.False(message.objBtnRestart.Active);
        // Called directly, since the button is hidden after the first click; the second call must
        // not restart again.
        message.OnRestart();
        Hand.Wait(60);
        Assert.Equal(1, restarts);
    }

    /// <summary>
    /// The numbers say how often onConfirm runs. Escape refuses a confirm message but agrees to a
    /// generic one, and neither the timeout nor the loading message answers to keys.
    /// </summary>
    [Theory]
    [InlineData("msg_confirm", InputKeys.Escape, 0, true)]
    [InlineData("msg_confirm", InputKeys.Enter, 1, true)]
    [InlineData("msg_generic", InputKeys.Escape, 1, true)]
    [InlineData("msg_generic", InputKeys.Enter, 1, true)]
    [InlineData("msg_timeout", InputKeys.Escape, 0, false)]
    [InlineData("msg_loading", InputKeys.Enter, 0, false)]
    public void Keys_answer_a_message_and_nothing_beneath_it(string message, InputKeys key, int agreed, bool closes)
    {
        int done = 0;
        // Lies beneath the message to show that the key does not go through to it.
        PopupControl.OpenInternal(new PopupArgs(PopupRate.Address));
        if (message == "msg_loading") MessageControl.OnLoading();
        else MessageControl.OnShowMessage(new MsgArgs { msgName = message, content = "?", onConfirm = () => done++ });
        Hand.Wait(20);
        Hand.Type("", key);
        Hand.Wait();
        Assert.Equal((agreed, !closes), (done, UIMessage.IsShowing));
        // Gives the popup time to finish closing, had the key reached it.
        Hand.Wait(20);
        Assert.True(PopupControl.HasActivePopup);
    }

    [Fact]
    public void Escape_takes_the_tooltip_first_and_then_the_popup_under_it()
    {
        PopupControl.OpenInternal(new PopupArgs(PopupRate.Address));
        TooltipControl.ShowText(["Hm."], null, new(540, 960), Direction.Up);
        Hand.Wait(20);
        Hand.Type("", InputKeys.Escape);
        Hand.Wait(20);
        // One press takes only the uppermost; the popup needs a second one.
        Assert.Null(Root.Find<TooltipViewText>());
        Assert.True(PopupControl.HasActivePopup);
        Hand.Type("", InputKeys.Escape);
        Hand.Wait(20);
        Assert.False(PopupControl.HasActivePopup);
    }

    [Fact]
    public void Who_likes_the_game_is_asked_to_tell_others_and_who_does_not_is_asked_why()
    {
        Open();
        Hand.Click("btn_smooth");
        // After the good answer, rating closes the popup. The other answer, below, keeps it open
        // and offers the button to write instead.
        Hand.Click("btn_rate");
        Hand.Wait(12);
        Assert.False(PopupControl.HasActivePopup);
        Open();
        Hand.Click("btn_bumpy");
        Assert.True(Hand.Find("btn_write").ActiveInHierarchy);

        void Open()
        {
            PopupControl.OpenInternal(new PopupArgs(PopupRate.Address));
            Hand.Wait(20);
        }
    }

    [Fact]
    public void The_curtain_covers_everything_and_leaves_by_itself()
    {
        TransitHandle cover = Complete(TransitControl.OpenTransitScope(0.1f));
        Hand.Wait(30);
        SceneObject page = Root.At("overlay/ui_transit")!;
        // The two points are opposite corners of a screen of 1080 by 1920, so the curtain covers
        // all of it.
        Assert.True(page.FindObject("curtain")!.Rect.Contains(new(0, 0)) && page.FindObject("curtain")!.Rect.Contains(new(1079, 1919)));
        Task closing = cover.CloseAsync();
        // No test code reports the end of the motion here; the curtain's own must do it.
        Hand.Wait(30);
        Assert.True(closing.IsCompleted);
        Assert.Null(Root.At("overlay/ui_transit"));
    }

    [Fact]
    public void Rules_appear_one_after_the_other_and_then_a_touch_beside_them_closes()
    {
        // The rules have to appear even while game time stands still.
        Time.Scale = 0;
        var args = new PopupHowToPlayArgs { listKey = ["a", "b", "c"] };
        PopupControl.OpenInternal(args);
        PopupHowToPlay popup = Root.Find<PopupHowToPlay>()!;
        Label[] texts = [.. popup.containerSlot.Children.Select(line => line.Children[0].Get<Label>()!)];
        Hand.Wait(24);
        // In the midst of the sequence: the first rule is visible, the second still transparent,
        // and the block keeps the popup from closing.
        Assert.True(texts[0].Color.A > 0 && texts[1].Color.A == 0 && popup.objBlock.Active);
        Hand.Click(new System.Numerics.Vector2(540, 60));
        // Neither the touch nor the key may close it before the rules are all there.
        Hand.Type("", InputKeys.Escape);
        Assert.False(popup.IsClosing);
        Hand.Wait(30);
        Assert.False(popup.objBlock.Active);
        Hand.Click(new System.Numerics.Vector2(540, 60));
        Hand.Wait(3);
        // Three frames after the touch the closing motion still runs, and the request completes
        // only at its end.
        Assert.False(args.IsCompleted);
        Hand.Wait(10);
        Assert.True(args.IsCompleted);

        // Opened without a list there is no sequence to wait for, so Escape closes it after the
        // opening motion.
        PopupControl.OpenInternal(new PopupArgs(PopupHowToPlay.Address));
        Hand.Wait(20);
        Hand.Type("", InputKeys.Escape);
        Hand.Wait(12);
        Assert.False(PopupControl.HasActivePopup);
    }

    [Fact]
    public void A_new_notice_takes_the_place_of_the_old_one_and_leaves_by_itself()
    {
        // Text of nothing but spaces makes no notice.
        ToastManager.Instance.Show("   ");
        Assert.Null(Root.Find<ToastTextView>());
        ToastManager.Instance.Show("one");
        Hand.Wait(60);
        ToastManager.Instance.Show("another one that is longer");
        ToastTextView notice = Assert.Single(Root.FindAll<ToastTextView>());
        Assert.Equal("another one that is longer", notice.text.Text);
        // 150 frames after the first notice but only 90 after the second, which has begun the time
        // anew. After 40 more, 130 in all, it is gone.
        Hand.Wait(90);
        Assert.True(notice.Object.Active);
        Hand.Wait(40);
        Assert.False(notice.Object.Active);

        var views = new Template("view", () =>
        {
            SceneObject view = SceneObject.Ui("view");
            view.Add(new TestNotice());
            return view;
        });
        ToastManager.Instance.Show("text");
        // Custom notices replace one another, but they leave the text notice standing.
        ToastManager.Instance.ShowCustom(new UIToastCustomArgs { prefab = views });
        ToastManager.Instance.ShowCustom(new UIToastCustomArgs { prefab = views });
        Hand.Wait();
        Assert.True(notice.Object.Active);
        Assert.Single(Root.FindAll<TestNotice>());
    }

    private sealed class TestNotice : ToastCustomView
    {
        /// <summary>
        /// Nothing is taken from the arguments; only the number of views counts.
        /// </summary>
        public override void Init(UIToastCustomArgs args) { }
    }
}
