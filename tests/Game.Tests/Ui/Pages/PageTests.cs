/*
 * Opens small pages through UIRouter and checks what their OnShow is given, which pages stay
 * active after a success or a failure, and how a page's look decides the footer and the canvas
 * sorting. The constructor registers templates under names with the prefix "ui_", while a request
 * names the page without it. WishPage writes the text it was shown with into the static list
 * shown, and the tests compare that list to see how often and with what a page began.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>What a page is opened with, and what stands around it.</summary>
public sealed class PageTests : UiGame
{
    /// <summary>
    /// Static because the pages are made by a template and hold no reference to the test; it
    /// therefore outlives a test and has to be emptied before the next.
    /// </summary>
    private static readonly List<string> shown = [];

    private sealed class Wish
    {
        /// <summary>
        /// The default tells a page opened without arguments from one that kept those of an earlier
        /// opening.
        /// </summary>
        public string Text { get; init; } = "nothing";
    }

    private sealed class WishPage : Page<Wish>
    {
        public override PageLook Look => new();

        protected override void OnShow() => shown.Add(Args.Text);
    }

    private sealed class PlainPage(PageLook look) : Page
    {
        public override PageLook Look => look;
    }

    public PageTests()
    {
        shown.Clear();
        PutUi("ui_wish", () => new WishPage());
        PutUi("ui_plain", () => new PlainPage(new PageLook()));
        PutUi("ui_tall", () => new PlainPage(new PageLook(Footer: true, OverHeader: true)));
        // Needed by the Transit case, which puts this cover over the change of pages.
        PutUi("ui_transit", () => new UITransition());
    }

    /// <summary>
    /// The minimum time of the cover is zero, so that Transit does not have to wait longer than the
    /// other modes.
    /// </summary>
    private UIRouteResult Open(string page, object? args = null, UITransitionMode mode = UITransitionMode.Direct, Action<SceneObject>? initialize = null) =>
        Complete(UIRouter.OpenAsync(new UIRouteRequest { PageName = page, Args = args, TransitionMode = mode, Initialize = initialize, TransitMinShowSeconds = 0 }));

    [Theory]
    [InlineData(UITransitionMode.Direct)]
    [InlineData(UITransitionMode.Overlay)]
    [InlineData(UITransitionMode.KeepCurrentUntilReady)]
    [InlineData(UITransitionMode.Transit)]
    public void Arguments_are_there_when_a_page_is_first_shown(UITransitionMode mode)
    {
        UIRouteResult opened = Open("wish", new Wish { Text = "a hat" }, mode);
        opened.Page!.Get<Page>()!.CloseUI();
        // The same page is opened again after closing, now without arguments: it must read
        // "nothing" and not the hat of the first time.
        Open("wish", mode: mode);
        Assert.Equal(["a hat", "nothing"], shown);
    }

    [Fact]
    public void An_open_page_begins_anew_only_with_new_arguments()
    {
        Open("wish", new Wish { Text = "a hat" });
        Open("plain");
        // The page is still open and no arguments come, so OnShow must not run again; a third
        // entry in shown would betray it.
        Open("wish");
        Assert.Equal("ui_plain ui_wish", PagesIn("active"));
        Open("wish", new Wish { Text = "a coat" });
        Assert.Equal(["a hat", "a coat"], shown);
    }

    [Fact]
    public void What_a_failed_request_wanted_reaches_no_later_one()
    {
        PutUi("ui_bag", () => new PlainPage(new PageLook()));
        Hold("ui_wish");
        // Its load is held back, so the request for the bag overtakes it while its arguments are
        // still waiting.
        Task<UIRouteResult> overtaken = UIRouter.OpenAsync(new UIRouteRequest { PageName = "wish", Args = new Wish { Text = "a hat" } });
        Open("bag");
        Release("ui_wish");
        Assert.Equal(UIRouteStatus.Superseded, Complete(overtaken).Status);
        // The overtaken page may lie in either group. It is closed and the list emptied, so that
        // only the next opening counts.
        Main.CloseUI(Root.At("active/ui_wish") ?? Root.At("inactive/ui_wish"));
        shown.Clear();
        Open("wish");
        Assert.Equal(["nothing"], shown);
    }

    [Fact]
    public void A_request_that_fails_leaves_a_page_that_was_open_before()
    {
        Open("plain");
        Assert.Equal(UIRouteStatus.InitializationFailed, Open("plain", initialize: _ => throw new InvalidOperationException()).Status);
        Assert.Equal("ui_plain", PagesIn("active"));
        // Here the page that fails was not open before, so it must vanish again and leave only the
        // plain one.
        Assert.Equal(UIRouteStatus.InitializationFailed, Open("tall", initialize: _ => throw new InvalidOperationException()).Status);
        Assert.Equal("ui_plain", PagesIn("active"));
    }

    [Fact]
    public void Whoever_waits_for_the_end_of_a_page_hears_when_another_takes_its_place()
    {
        SceneObject old = Open("plain").Page!;
        int ends = 0;
        old.Get<Page>()!.callbackClose = () => ends++;
        Complete(UIRouter.OpenAsync(new UIRouteRequest { PageName = "wish", TransitionMode = UITransitionMode.KeepCurrentUntilReady, CurrentPage = old }));
        Assert.Equal((1, "ui_wish"), (ends, PagesIn("active")));
    }

    [Fact]
    public void The_footer_shows_while_every_open_page_bears_it()
    {
        bool Footer() => Root.At("footer")!.Active;
        SceneObject tall = Open("tall", mode: UITransitionMode.Overlay).Page!;
        Assert.True(Footer());
        // Neither of these bears a footer. Closing one is not enough, for the other still hides
        // it; once both are gone only the tall page counts.
        SceneObject plain = Open("plain").Page!, wish = Open("wish").Page!;
        plain.Get<Page>()!.CloseUI();
        Assert.False(Footer());
        wish.Get<Page>()!.CloseUI();
        Assert.True(Footer());
        // Opened from a page that covers the header, a page must not lie below it.
        Open("plain");
        Assert.True(plain.Get<Canvas>()!.OverrideSorting);
        plain.Get<Page>()!.CloseUI();
        tall.Get<Page>()!.CloseUI();
        // The same page object is used again, so the sorting set while the tall page was open must
        // be taken back.
        Open("plain");
        Assert.False(plain.Get<Canvas>()!.OverrideSorting);
    }
}
