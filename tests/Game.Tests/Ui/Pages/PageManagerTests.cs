/*
 * Tests how Main opens, shares, cancels, keeps and closes pages, and how it switches modes. Pages
 * come from templates registered in the constructor or in a test; Hold keeps a load pending until
 * Release, so requests can overlap or be cancelled midway. Where a page ends up is read from the
 * names under nodes such as "active", "overlay" and "inactive". Frames moves on where closing or
 * destroying needs a frame to settle.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class PageManagerTests : UiGame
{
    private sealed class TestPage : UIBase;

    private sealed class TestMode : UIMode
    {
        /// <summary>
        /// A running record: "+" for activated, "-" for deactivated and the name of each registered
        /// sub-page, so that order and repeats show in one string.
        /// </summary>
        public string Calls = "";

        public override void Activate() => Calls += "+";
        public override void Deactivate() => Calls += "-";
        public override void RegisterSubPage(SceneObject subPage) => Calls += subPage.Name;
    }

    public PageManagerTests()
    {
        foreach (string name in (string[])["ui_bag", "ui_map", "ui_shop"]) PutUi(name, () => new TestPage());
    }

    [Fact]
    public void Requests_that_overlap_share_one_load_and_the_newest_says_where_the_page_goes()
    {
        Hold("ui_bag");
        Task<UIPageOpenResult> first = Main.OpenUIResult("bag", UIPageType.Normal);
        Task<UIPageOpenResult> second = Main.OpenUIResult("bag", UIPageType.Overlay);
        Assert.True(Main.IsPageLoading("bag"));
        Release("ui_bag");
        Assert.True(first.Result.IsSuccess);
        Assert.Equal(first.Result, second.Result);
        // Both callers get the same result, but the page goes to the overlay, as the second
        // request asked. Loads shows one load for the two.
        Assert.Equal(("", "ui_bag"), (PagesIn("active"), PagesIn("overlay")));
        Assert.Equal(["ui_bag"], Loads);

        SceneObject page = first.Result.Page!;
        Main.CloseUI(page);
        Assert.Equal("ui_bag", PagesIn("inactive"));
        Assert.False(page.ActiveInHierarchy);
        Task<UIPageOpenResult> again = Main.OpenUIResult("bag", UIPageType.Normal);
        // A closed page is kept under "inactive", so opening it again needs no load and is
        // complete on return, with the same object.
        Assert.True(again.IsCompleted);
        Assert.Same(page, again.Result.Page);
        Assert.Equal("ui_bag", PagesIn("active"));
    }

    [Fact]
    public void A_page_that_is_closed_or_cancelled_while_it_loads_does_not_appear()
    {
        Hold("ui_bag");
        Task<UIPageOpenResult> closed = Main.OpenUIResult("bag", UIPageType.Normal);
        SceneObject stand = SceneObject.Ui("ui_bag");
        Root.At("active")!.AddChild(stand);
        // The page itself does not exist yet, so an object of the same name is closed instead;
        // that cancels the pending "bag" load.
        Main.CloseUI(stand);
        stand.DestroyNow();
        Release("ui_bag");
        Assert.Equal(UIPageOpenStatus.Cancelled, closed.Result.Status);

        Hold("ui_map");
        Hold("ui_shop");
        Task<UIPageOpenResult> cancelled = Main.OpenUIResult("map", UIPageType.Normal);
        Task<UIPageOpenResult> prepared = Main.PrepareUI("shop");
        // Cancelling by page type reaches the map request but not the shop, which was prepared
        // without a type and waits under "inactive" until it is committed.
        Main.CancelPendingUI(UIPageType.Normal);
        Release("ui_map");
        Release("ui_shop");
        Assert.Equal(UIPageOpenStatus.Cancelled, cancelled.Result.Status);
        Assert.True(prepared.Result.IsSuccess);
        Assert.Equal(("", "ui_shop"), (PagesIn("active"), PagesIn("inactive")));
        Assert.True(Main.CommitPreparedUI(prepared.Result.Page, UIPageType.Overlay));
        Assert.Equal("ui_shop", PagesIn("overlay"));
    }

    [Fact]
    public void Who_asks_again_right_after_a_cancelled_load_gets_the_page()
    {
        Hold("ui_bag");
        Task<UIPageOpenResult> retry = OpenUntilItWorks();
        Main.CancelPendingUI(UIPageType.Normal);
        Release("ui_bag");
        Assert.True(retry.Result.IsSuccess);
        Assert.Equal("ui_bag", PagesIn("active"));

        async Task<UIPageOpenResult> OpenUntilItWorks()
        {
            Task<UIPageOpenResult> loader = Main.OpenUIResult("bag", UIPageType.Normal);
            // The second request joins the pending load and shares its cancellation. The third
            // follows as soon as that is known and must not join the cancelled load, or it would
            // come back cancelled too.
            UIPageOpenResult joined = await Main.OpenUIResult("bag", UIPageType.Normal);
            Assert.Equal(UIPageOpenStatus.Cancelled, joined.Status);
            UIPageOpenResult again = await Main.OpenUIResult("bag", UIPageType.Normal);
            await loader;
            return again;
        }
    }

    [Fact]
    public void Failures_come_back_as_results()
    {
        // An empty name turns into "ui_" and fails as a missing prefab, whereas a blank name for a
        // preload is refused as an invalid request.
        Assert.Equal(UIPageOpenStatus.PrefabMissing, Complete(Main.OpenUIResult("", UIPageType.Normal)).Status);
        Assert.Contains("=== UIMain: OpenUI Prefab not found: ui_ ===", TakeLog());
        Complete(Main.OpenUIWithParent("bag", null));
        Assert.Contains("=== UIMain: 页面目标父节点为空 page=ui_bag ===", TakeLog());
        Assert.Equal(UIPagePreloadStatus.InvalidRequest, Complete(Main.PreloadUI("  ")).Status);
        Assert.Equal(UIPagePreloadStatus.PrefabMissing, Complete(Main.PreloadUI("nowhere")).Status);

        Hold("ui_map");
        Task<UIPageOpenResult> late = Main.OpenUIResult("map", UIPageType.Normal);
        Root.Destroy();
        // Destroy gets a frame to take effect, so the load finishes after its owner is gone.
        Frames(1);
        Release("ui_map");
        Assert.Equal(UIPageOpenStatus.OwnerUnavailable, late.Result.Status);
    }

    [Fact]
    public void Only_closed_pages_make_room_for_new_ones()
    {
        for (int i = 0; i < 12; i++) PutUi("ui_p" + i, () => new TestPage());
        var pages = Enumerable.Range(0, 10).Select(i => Main.OpenUIResult("p" + i, UIPageType.Normal).Result.Page!).ToArray();
        Complete(Main.OpenUI("p10", UIPageType.Normal));
        // Eleven pages are open by now and the first ten all survive, since an open page is not
        // dropped to make room.
        Assert.All(pages, page => Assert.True(page.Exists()));

        foreach (SceneObject page in pages[2..5]) Main.CloseUI(page);
        // Reopening and closing p2 makes it the most recently closed of the three. Opening p11
        // would make twelve pages; dropping p3 and p4, closed longer ago, leaves ten.
        _ = Main.OpenUI("p2", UIPageType.Normal);
        Main.CloseUI(pages[2]);
        Complete(Main.OpenUI("p11", UIPageType.Normal));
        Assert.Equal([3, 4], Enumerable.Range(0, 10).Where(i => !pages[i].Exists()));
        Assert.Same(pages[2], Complete(Main.OpenUI("p2", UIPageType.Normal)));
    }

    [Fact]
    public void Closing_a_page_calls_back_once_and_swallows_the_touch_until_the_next_frame()
    {
        int calls = 0;
        SceneObject page = Complete(Main.OpenUI("bag", UIPageType.Normal))!;
        page.Get<TestPage>()!.callbackClose = () => calls++;
        page.Get<TestPage>()!.CloseUI();
        page.Get<TestPage>()!.CloseUI();
        Assert.Equal(1, calls);

        SceneObject panel = Root.At("active/" + UIInputBlocker.BlockerName)!;
        // The panel is up right after the close; one frame later it is off but input is still
        // suppressed, and after the second frame that ends too.
        Assert.True(panel.Active && UIInputBlocker.IsInputSuppressed);
        Frames(1);
        Assert.True(!panel.Active && UIInputBlocker.IsInputSuppressed);
        Frames(1);
        Assert.False(UIInputBlocker.IsInputSuppressed);

        // Each newer absorb keeps the panel for a frame of its own; a release ends all of them.
        UIInputBlocker.AbsorbOneFrame(Root.At("active"), Root);
        UIInputBlocker.ReleaseAll();
        Assert.True(!panel.Active && !UIInputBlocker.IsInputSuppressed);
        UIInputBlocker.AbsorbOneFrame(Root.At("inactive"), Root.At("active"));
        Assert.True(panel.Active);
    }

    [Fact]
    public void Modes_are_made_once_and_switched()
    {
        Hold("ui_mode_home");
        foreach (string name in (string[])["home", "battle"])
            Put("ui_mode_" + name, new Engine.Assets.Template("ui_mode_" + name, () =>
            {
                SceneObject root = SceneObject.Ui("page");
                root.AddChild("inactive").Active = false;
                root.Add(new TestMode());
                return root;
            }));
        PutUi("ui_mode_home_gear", () => new TestPage());
        Task[] made = [Main.CreateModeUI("home"), Main.CreateModeUI("home")];
        Release("ui_mode_home");
        Complete(Task.WhenAll(made));
        Complete(Main.CreateModeUI("battle"));
        Assert.Equal("ui_mode_home ui_mode_battle", PagesIn("mode_inactive"));
        TestMode home = Root.At("mode_inactive/ui_mode_home")!.Get<TestMode>()!;

        Complete(Task.WhenAll(Main.CreateModeSubPage("gear", "home"), Main.CreateModeSubPage("gear", "home")));
        Main.OnModeUI("home");
        Main.OnModeUI("home");
        Main.OnModeUI("nowhere");
        Assert.Contains("=== UIMain: 找不到Mode页面 mode=nowhere ===", TakeLog());
        // The sub-page is registered once for two requests. Choosing "home" again switches it off
        // and on, and the unknown mode adds no "-", so home stays up.
        Assert.Equal(("ui_mode_home_gear+-+", "ui_mode_home"), (home.Calls, PagesIn("mode")));
        Main.OnModeUI("battle");
        Assert.Equal("ui_mode_battle", PagesIn("mode"));
        Main.OnModeUI("");
        Assert.Equal("", PagesIn("mode"));

        // The failure arrives through the task rather than as a direct throw, wrapped in an
        // AggregateException, hence InnerException.
        Assert.Equal("Mode UI 尚未创建: rush", Main.CreateModeSubPage("gear", "rush").Exception?.InnerException?.Message);
    }
}
