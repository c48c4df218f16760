using HammerHatch.Assets;
using HammerHatch.Core;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Ui;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>The game's own templates with its drawings and motions, used as a player uses them.</summary>
public sealed class SharedTemplateTests : TestGame
{
    private readonly SceneObject root;
    private readonly UiPointer hand;

    public SharedTemplateTests()
    {
        GameAssetSources.AddTo(Runtime, ContentFolder.Find().Root);
        Complete(LocalizationResolver.ReloadAsync());
        Scenes.Create("managers").Add<MessageManager>().Init();
        Scenes.Create("toasts").Add<ToastManager>();
        root = UiRoot.Build();
        Scenes.Active.Add(root);
        root.Get<UIMain>()!.OnInit();
        hand = new UiPointer(Runtime);
        hand.Wait();
    }

    [Fact]
    public void Every_template_builds_and_shows_without_a_complaint()
    {
        TakeLog();
        foreach (Template template in GameTemplates.CreateShelf().All.Where(template => template.Address != UiRoot.Address))
        {
            SceneObject copy = template.Instantiate(root);
            Runtime.Step(0.01f);
            copy.Destroy();
            Runtime.Step(0.01f);
            Assert.Empty(TakeLog());
        }
    }

    [Fact]
    public void The_boxes_of_a_bad_start_restart_the_game_once_or_let_the_player_go_on()
    {
        MessageControl.OnTimeout();
        hand.Wait(20);
        hand.Click("btn_continue");
        hand.Wait();
        Assert.False(UIMessage.IsShowing);

        int restarts = 0;
        Scenes.Director.Register(GameReloader.MainSceneName, _ => restarts++);
        MessageControl.OnRestart("again");
        hand.Wait(20);
        hand.Click("btn_restart");
        MsgRestart message = root.Find<MsgRestart>()!;
        Assert.False(message.objBtnRestart.Active);
        message.OnRestart();
        hand.Wait(60);
        Assert.Equal(1, restarts);
    }

    [Fact]
    public void Who_likes_the_game_is_asked_to_tell_others_and_who_does_not_is_asked_why()
    {
        Open();
        hand.Click("btn_smooth");
        hand.Click("btn_rate");
        hand.Wait(12);
        Assert.False(PopupControl.HasActivePopup);
        Open();
        hand.Click("btn_bumpy");
        Assert.True(hand.Find("btn_write").ActiveInHierarchy);

        void Open()
        {
            PopupControl.OpenInternal(new PopupArgs { popupName = PopupRate.Address });
            hand.Wait(20);
        }
    }

    [Fact]
    public void The_curtain_covers_everything_and_leaves_by_itself()
    {
        TransitHandle cover = Complete(TransitControl.OpenTransitScope(0.1f));
        hand.Wait(30);
        SceneObject page = root.At("overlay/ui_transit")!;
        Assert.True(page.FindObject("curtain")!.Rect.Contains(new(0, 0)) && page.FindObject("curtain")!.Rect.Contains(new(1079, 1919)));
        Task closing = cover.CloseAsync();
        hand.Wait(30);
        Assert.True(closing.IsCompleted);
        Assert.Null(root.At("overlay/ui_transit"));
    }

    [Fact]
    public void Rules_appear_one_after_the_other_and_then_a_touch_beside_them_closes()
    {
        Time.Scale = 0;
        var args = new PopupHowToPlayArgs { listKey = ["a", "b", "c"] };
        PopupControl.OpenInternal(args);
        PopupHowToPlay popup = root.Find<PopupHowToPlay>()!;
        Label[] texts = [.. popup.containerSlot.Children.Select(line => line.Children[0].Get<Label>()!)];
        hand.Wait(24);
        Assert.True(texts[0].Color.A > 0 && texts[1].Color.A == 0 && popup.objBlock.Active);
        hand.Click(new System.Numerics.Vector2(540, 60));
        hand.Type("", InputKeys.Escape);
        Assert.False(popup.IsClosing);
        hand.Wait(30);
        Assert.False(popup.objBlock.Active);
        hand.Click(new System.Numerics.Vector2(540, 60));
        hand.Wait(3);
        Assert.False(args.IsCompleted);
        hand.Wait(10);
        Assert.True(args.IsCompleted);

        PopupControl.OpenInternal(new PopupArgs { popupName = PopupHowToPlay.Address });
        hand.Wait(20);
        hand.Type("", InputKeys.Escape);
        hand.Wait(12);
        Assert.False(PopupControl.HasActivePopup);
    }

    [Fact]
    public void A_new_notice_takes_the_place_of_the_old_one_and_leaves_by_itself()
    {
        ToastManager.Instance.Show("   ");
        Assert.Null(root.Find<ToastTextView>());
        ToastManager.Instance.Show("one");
        hand.Wait(60);
        ToastManager.Instance.Show("another one that is longer");
        ToastTextView notice = Assert.Single(root.FindAll<ToastTextView>());
        Assert.Equal("another one that is longer", notice.text.Text);
        hand.Wait(90);
        Assert.True(notice.Object.Active);
        hand.Wait(40);
        Assert.False(notice.Object.Active);

        var views = new Template("view", () =>
        {
            SceneObject view = SceneObject.Ui("view");
            view.Add(new TestNotice());
            return view;
        });
        ToastManager.Instance.Show("text");
        ToastManager.Instance.ShowCustom(new UIToastCustomArgs { prefab = views });
        ToastManager.Instance.ShowCustom(new UIToastCustomArgs { prefab = views });
        hand.Wait();
        Assert.True(notice.Object.Active);
        Assert.Single(root.FindAll<TestNotice>());
    }

    private sealed class TestNotice : ToastCustomView
    {
        public override void Init(UIToastCustomArgs args) { }
    }
}
