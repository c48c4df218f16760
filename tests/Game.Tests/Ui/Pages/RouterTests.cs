/*
 * Sends requests to UIRouter and checks how they end when others overtake them, when they are
 * cancelled or when they fail, and then how the transit cover and the input lock behave. Loads are
 * stopped with Hold and let go with Release, and initialization is stopped with a
 * TaskCompletionSource, so each test decides which of two requests finishes first. Tests then
 * compare the status of the result with the names of the pages in the active, inactive and overlay
 * groups. The lock is read from the ActingSystem that the constructor puts into a scene.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class RouterTests : UiGame
{
    private sealed class TestPage : UIBase;

    private readonly ActingSystem acting;

    public RouterTests()
    {
        foreach (string name in (string[])["ui_bag", "ui_map", "ui_shop"]) PutUi(name, () => new TestPage());
        PutUi("ui_transit", () => new UITransition());
        acting = Scenes.Create("systems").Add<ActingSystem>();
    }

    /// <summary>
    /// The page given as from is the one a request replaces; KeepCurrentUntilReady leaves it active
    /// until the new page is ready.
    /// </summary>
    private static UIRouteRequest To(string page, UITransitionMode mode = UITransitionMode.Direct, SceneObject? from = null) =>
        new() { PageName = page, TransitionMode = mode, CurrentPage = from };

    [Fact]
    public void A_newer_request_of_the_same_channel_takes_over()
    {
        Hold("ui_bag");
        // The overlay has a channel of its own, so neither the waiting page nor the newer one
        // disturbs it.
        Task<UIRouteResult> old = UIRouter.OpenAsync(To("bag")), overlay = UIRouter.OpenOverlayAsync("shop");
        Task<UIRouteResult> newer = UIRouter.OpenAsync(To("map"));
        Release("ui_bag");
        // The results are read without running frames: the release alone must have finished all
        // three, or reading Result would block.
        Assert.Equal((UIRouteStatus.Superseded, UIRouteStatus.Success, UIRouteStatus.Success), (old.Result.Status, newer.Result.Status, overlay.Result.Status));
        // The overtaken bag was loaded after all, but it stays among the inactive pages.
        Assert.Equal(("ui_map", "ui_shop", "ui_bag"), (PagesIn("active"), PagesIn("overlay"), PagesIn("inactive")));

        // Of two for one page the older must not close what the newer one uses.
        Main.CloseUI(Root.At("active/ui_map"));
        Hold("ui_map");
        var ready = new TaskCompletionSource<bool>();
        UIRouteRequest slow = To("shop");
        // Holds the first request after its page is there, so that the second one takes the very
        // same page while the first still waits.
        slow.InitializeAsync = _ => ready.Task;
        Task<UIRouteResult> first = UIRouter.OpenAsync(slow), second = UIRouter.OpenAsync(To("shop"));
        // The first now wakes, finds itself superseded and has to clean up without touching the
        // page that the second shows.
        ready.SetResult(true);
        Assert.Equal((UIRouteStatus.Superseded, UIRouteStatus.Success), (first.Result.Status, second.Result.Status));
        Assert.Equal("ui_shop", PagesIn("active"));
    }

    [Fact]
    public void Cancelling_the_surface_or_the_token_ends_a_request()
    {
        Hold("ui_bag");
        Task<UIRouteResult> routed = UIRouter.OpenAsync(To("bag"));
        UIRouter.CancelNormalSurface();
        Release("ui_bag");
        // Only failure is asked for here, not a certain status.
        Assert.False(routed.Result.IsSuccess);
        Assert.Equal("", PagesIn("active"));

        using var source = new CancellationTokenSource();
        Hold("ui_map");
        UIRouteRequest request = To("map");
        request.CancellationToken = source.Token;
        Task<UIRouteResult> cancelled = UIRouter.OpenAsync(request);
        // Cancelled while the load is still held; the request ends with a status instead of an
        // exception.
        source.Cancel();
        Release("ui_map");
        Assert.Equal(UIRouteStatus.Cancelled, cancelled.Result.Status);
        Assert.Equal("", PagesIn("active"));

        // One that is cancelled before it starts overtakes nobody.
        var ready = new TaskCompletionSource<bool>();
        UIRouteRequest slow = To("shop");
        slow.InitializeAsync = _ => ready.Task;
        Task<UIRouteResult> running = UIRouter.OpenAsync(slow);
        // This request carries the token that is already cancelled. It must return at once and not
        // supersede the one that is running, which still succeeds below.
        Assert.Equal(UIRouteStatus.Cancelled, Complete(UIRouter.OpenAsync(request)).Status);
        ready.SetResult(true);
        Assert.True(running.Result.IsSuccess);
    }

    [Fact]
    public void The_current_page_stays_until_the_new_one_is_ready()
    {
        SceneObject bag = Complete(UIRouter.OpenAsync(To("bag"))).Page!;
        var ready = new TaskCompletionSource<bool>();
        UIRouteRequest request = To("map", UITransitionMode.KeepCurrentUntilReady, bag);
        request.InitializeAsync = _ => ready.Task;
        // The lock is held only while the request runs: it is true while initialization waits and
        // false once the map is shown.
        request.BlockInput = true;
        Task<UIRouteResult> routed = UIRouter.OpenAsync(request);
        Assert.Equal(("ui_bag", "ui_map", true), (PagesIn("active"), PagesIn("inactive"), acting.IsActing));
        ready.SetResult(true);
        Assert.True(routed.Result.IsSuccess);
        Assert.Equal(("ui_map", "ui_bag", false), (PagesIn("active"), PagesIn("inactive"), acting.IsActing));

        UIRouteRequest failing = To("shop", UITransitionMode.KeepCurrentUntilReady, routed.Result.Page);
        // An initialization that returns false counts as a failure just like one that throws, and
        // the current page must stay.
        failing.InitializeAsync = _ => Task.FromResult(false);
        UIRouteResult failed = Complete(UIRouter.OpenLoggedAsync(failing, "test"));
        Assert.Equal((UIRouteStatus.InitializationFailed, "页面未报告Ready: shop"), (failed.Status, failed.Exception?.Message));
        Assert.Equal("ui_map", PagesIn("active"));
        // The log line names the owner that was passed in and the page without its prefix.
        Assert.Contains(TakeLog(), line => line.StartsWith("=== UIRouter: 打开页面失败 owner=test, page=shop, status=InitializationFailed ===", StringComparison.Ordinal));
    }

    [Fact]
    public void The_cover_shows_its_time_and_is_forced_away_if_its_motion_never_ends()
    {
        SceneObject bag = Complete(UIRouter.OpenAsync(To("bag"))).Page!;
        // With game time standing still, the cover must be counted down in unscaled time. Nobody
        // reports the end of its motion here, so only the time limit can remove it: after 25
        // frames of 0.1 seconds, 2.5 in all, it still stands, and after 2.8 it is gone.
        Time.Scale = 0;
        UIRouteRequest request = To("map", UITransitionMode.Transit, bag);
        Task<UIRouteResult> routed = UIRouter.OpenAsync(request);
        Assert.Equal(("ui_map", "ui_transit"), (PagesIn("active"), PagesIn("overlay")));
        Frames(25, 0.1f);
        Assert.Equal("ui_transit", PagesIn("overlay"));
        Frames(3, 0.1f);
        Assert.Equal("", PagesIn("overlay"));
        Assert.True(routed.Result.IsSuccess);
    }

    [Fact]
    public void A_newer_cover_is_not_closed_by_an_older_one()
    {
        // A minimum of zero lets the closing begin at once, so that the second scope opens while
        // the first is on its way out.
        TransitHandle first = Complete(TransitControl.OpenTransitScope(0));
        Task closing = first.CloseAsync();
        SceneObject cover = Root.At("overlay/ui_transit")!;
        TransitHandle second = Complete(TransitControl.OpenTransitScope(0.35f));
        // Both scopes share one cover object. This reports the end of the first one's motion: the
        // first closing completes, yet the cover stays for the second.
        cover.Get<UITransition>()!.OnAnimationKeyHideComplete();
        Frames(1, 0.1f);
        Assert.True(closing.IsCompleted);
        Assert.Equal("ui_transit", PagesIn("overlay"));

        Task last = second.CloseAsync();
        // Too early: about 0.1 of the 0.35 seconds have passed, so this report must not remove the
        // cover. Three more frames make 0.4, the hiding may begin, and the next report counts.
        cover.Get<UITransition>()!.OnAnimationKeyHideComplete();
        Assert.Equal("ui_transit", PagesIn("overlay"));
        Frames(3, 0.1f);
        cover.Get<UITransition>()!.OnAnimationKeyHideComplete();
        Frames(1, 0.1f);
        Assert.True(last.IsCompleted);
        Assert.Equal("", PagesIn("overlay"));
    }

    [Fact]
    public void The_lock_holds_as_long_as_anybody_needs_it()
    {
        PutUi("ui_acting", () => new UIActing());
        var changes = new List<string>();
        // Each change is written as a sign, the source, the number of locks and whether the lock
        // still holds, so "-plot1True" means that plot let go while one other lock remained.
        EventManager.StartListening<UIActingArgs>(EventNameActing.EVENT_ON_ACTING, args => changes.Add($"+{args.source}{args.lockCount}{args.isActing}"));
        EventManager.StartListening<UIActingArgs>(EventNameActing.EVENT_STOP_ACTING, args => changes.Add($"-{args.source}{args.lockCount}{args.isActing}"));
        // An empty source is reported as "unknown".
        ActingHandle a = acting.Acquire("plot"), b = acting.Acquire("");
        // Someone who holds no lock cannot loosen one, and disposing a handle twice takes away
        // only one lock. Neither leaves an entry in changes.
        acting.StopActing("nobody");
        a.Dispose();
        a.Dispose();
        Assert.True(acting.IsActing);
        b.Dispose();
        Assert.Equal(["+plot1True", "+unknown2True", "-plot1True", "-unknown0False"], changes);
    }
}
