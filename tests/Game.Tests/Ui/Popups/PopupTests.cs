/*
 * Opens popups through PopupControl and checks that each request comes to an end, whether its
 * popup is closed, replaced, cancelled, broken, missing or destroyed. PutPopup registers a
 * TestPopup with the wanted behaviour, Ask makes a request, Open sends it and returns it, and
 * Shown reads the popups of a group. TestPopup counts its own openings, closings, refreshes and
 * events, which tells a popup that is reused from one that is made anew. Loads are held back where
 * the order of loading and closing matters, and a long random run looks for anything left behind.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class PopupTests : UiGame
{
    /// <summary>
    /// The closing clip lasts 0.13 seconds; the tests that wait for it or interrupt it count their
    /// frames against that.
    /// </summary>
    private static readonly AnimationController Motion = new("ui",
        [("PopupIn", new AnimationClip { Name = "PopupIn", Length = 0.24f }), ("Out", new AnimationClip { Name = "Out", Length = 0.13f })]);

    private sealed class TestPopup : PopupBase
    {
        public int Opened, Closed, Written, Heard;
        public bool Fails, Leaves;

        public override void OnOpen(PopupArgs? args)
        {
            // The base runs first, so the popup is set up before it fails, listens or closes
            // itself.
            base.OnOpen(args);
            Opened++;
            // Thrown after the count but before listening, as a popup would break in the midst of
            // its opening.
            if (Fails) throw new InvalidOperationException("broken");
            Listen<TestNews>("news", _ => Heard++);
            // Closes from within its own opening, like a popup that finds it has nothing to show.
            if (Leaves) OnClose();
        }

        public override void Refresh() => Written++;

        public override void OnClosed() => Closed++;
    }

    private sealed class TestNews : EventArgs;

    /// <summary>
    /// The template runs for each new object, so the settings hold for fresh popups only; a kept
    /// one retains what a test has changed on it. The animator uses unscaled time and therefore
    /// moves even while Time.Scale is 0.
    /// </summary>
    private void PutPopup(string name, PopupCloseMode mode = PopupCloseMode.Destroy, bool moves = false, PopupDisplayLayer layer = PopupDisplayLayer.BelowHeader, bool fails = false, bool leaves = false) =>
        PutUi(name, () => new TestPopup
        {
            defaultCloseMode = mode,
            defaultDisplayLayer = layer,
            Fails = fails,
            Leaves = leaves,
            closeAnimator = moves ? new Animator { Controller = Motion, Clock = AnimatorClock.Unscaled } : null,
        });

    /// <summary>
    /// A request serves for one opening only, so each opening needs a new one from here.
    /// </summary>
    private static PopupArgs Ask(string name, Action? over = null) => new() { popupName = name, callback = over };

    /// <summary>
    /// Returns the request so that a test can later ask whether it was opened or completed.
    /// </summary>
    private PopupArgs Open(string name)
    {
        PopupArgs args = Ask(name);
        PopupControl.OpenInternal(args);
        return args;
    }

    /// <summary>
    /// Destroyed objects may still be listed as children and are left out, as are children that are
    /// no TestPopup.
    /// </summary>
    private TestPopup[] Shown(string group = "popup/active") => [.. Root.At(group)!.Children.Where(c => c.Exists()).Select(c => c.Get<TestPopup>()).OfType<TestPopup>()];

    [Fact]
    public void Two_popups_show_at_once_and_close_by_name()
    {
        PutPopup("popup_a");
        PutPopup("popup_b", layer: PopupDisplayLayer.AboveHeader);
        PopupArgs a = Open("popup_a"), b = Open("popup_b");
        Assert.True(a.WasOpened && b.WasOpened && PopupControl.HasActivePopup);
        // The layer decides the parent: one popup lies below the header and the other above it.
        Assert.Equal((1, 1), (Shown().Length, Shown("popup_above_header").Length));
        PopupControl.Close("popup_a");
        Assert.Equal((true, false), (a.IsCompleted, b.IsCompleted));
        // While any popup is open a player's request is refused, even for a name that is not open
        // itself; after CloseAll it is granted.
        Assert.False(PopupControl.TryOnPlayerPopup(Ask("popup_a")));
        PopupControl.CloseAll();
        Assert.True(b.IsCompleted);
        Assert.False(PopupControl.HasActivePopup);
        Assert.True(PopupControl.TryOnPlayerPopup(Ask("popup_a")));
    }

    [Fact]
    public void Openings_that_are_closed_while_they_load_never_show()
    {
        PutPopup("popup_a");
        PutPopup("popup_b");
        int told = 0;
        PopupControl.PopupClosed += () => told++;
        Hold("popup_a");
        Hold("popup_b");
        Task<bool> a = PopupControl.OpenInternalAsync(Ask("popup_a")), b = PopupControl.OpenInternalAsync(Ask("popup_b"));
        // A popup that is still loading counts as open here too.
        Assert.False(PopupControl.TryOnPlayerPopup(Ask("popup_c")));
        PopupControl.Close("popup_a");
        // Closing by name ends the wait at once, without the load having finished, and leaves the
        // other request alone.
        Assert.True(a.IsCompleted && !b.IsCompleted);
        PopupControl.CloseAll();
        Assert.False(Complete(a) || Complete(b));
        // What was told during the closings does not matter here; from now on only the late loads
        // count.
        told = 0;
        Release("popup_a");
        // The other load is still under way, so the end is told only after the last one, and once.
        Assert.Equal(0, told);
        Release("popup_b");
        Assert.Equal(1, told);
        Assert.Empty(Shown());
    }

    [Fact]
    public void An_old_closing_motion_cannot_close_a_new_opening()
    {
        PutPopup("popup_a", PopupCloseMode.Cache, moves: true);
        Time.Scale = 0;
        PopupArgs first = Open("popup_a");
        TestPopup popup = Shown()[0];
        // The template only hands the animator to the popup; it has to be put on the object before
        // it can play.
        popup.Object.Add(popup.closeAnimator!);
        Frames(1);
        popup.OnClose();
        // The second call falls into the closing motion and must not start or finish another
        // closing.
        popup.OnClose();
        Frames(1);
        Assert.Equal((0, false), (popup.Closed, first.IsCompleted));

        // Opened again during the closing motion: the first request completes, and the same popup
        // now belongs to the second.
        PopupArgs second = Open("popup_a");
        Assert.True(first.IsCompleted && !second.IsCompleted);
        // Ten frames are enough for the motion to end, as the real closing below shows, so a
        // leftover of the old one would have struck by now.
        Frames(10);
        Assert.True(popup.Object.ActiveInHierarchy && !second.IsCompleted);
        popup.OnClose();
        Frames(10);
        // Closed is 1 and not 2: the interrupted closing never reached OnClosed.
        Assert.Equal((1, true, 2), (popup.Closed, second.IsCompleted, popup.Opened));
    }

    [Fact]
    public void Nobody_waits_for_ever()
    {
        PutPopup("popup_kept", PopupCloseMode.Cache);
        PutPopup("popup_broken", fails: true);
        Task<bool> replaced = PopupControl.OpenInternalAsync(Ask("popup_kept"));
        // Takes over the kept popup. Whoever waited for the first opening hears true, because it
        // was shown.
        Task<bool> replacing = PopupControl.OpenInternalAsync(Ask("popup_kept"));
        Assert.True(Complete(replaced));
        Assert.Single(Shown());
        PopupControl.Close("popup_kept");
        Assert.True(Complete(replacing));

        // A popup that throws while opening and one that does not exist both give false instead of
        // leaving the caller waiting.
        Assert.False(Complete(PopupControl.OpenInternalAsync(Ask("popup_broken"))));
        Assert.False(Complete(PopupControl.OpenInternalAsync(Ask("popup_missing"))));
        Assert.Contains("=== UIPopup: prefab is null [popup_missing] ===", TakeLog());

        Task<bool> destroyed = PopupControl.OpenInternalAsync(Ask("popup_kept"));
        // The object goes without OnClose being called from here, and the waiting request must
        // still end.
        Shown()[0].Object.Destroy();
        Frames(1);
        Assert.True(Complete(destroyed));

        using var source = new CancellationTokenSource();
        Task<bool> cancelled = PopupControl.OpenInternalAsync(Ask("popup_kept"), source.Token);
        source.Cancel();
        // Unlike the other ends, a cancelled token reaches the caller as an exception.
        Assert.ThrowsAny<OperationCanceledException>(() => Complete(cancelled));
        Assert.Empty(Shown());
    }

    [Theory]
    [InlineData(PopupCloseMode.Destroy, true)]
    [InlineData(PopupCloseMode.Destroy, false)]
    [InlineData(PopupCloseMode.Cache, true)]
    [InlineData(PopupCloseMode.Cache, false)]
    public void A_request_that_is_used_twice_is_reported_and_holds_nobody_up(PopupCloseMode mode, bool isOpenStill)
    {
        PutPopup("popup_a", mode);
        int over = 0;
        PopupArgs args = Ask("popup_a", () => over++);
        PopupControl.OpenInternal(args);
        // The request is used again either while its popup is open or after it was closed; both
        // must be refused and logged once.
        if (!isOpenStill) PopupControl.Close("popup_a");
        Assert.False(Complete(PopupControl.OpenInternalAsync(args)));
        Assert.Contains("was used before", Assert.Single(TakeLog()));
        PopupControl.CloseAll();
        // The refused second use must neither call the callback again nor keep the first from
        // calling it. The name stays usable for a fresh request.
        Assert.Equal(1, over);
        Assert.True(Open("popup_a").WasOpened);
    }

    [Theory]
    [InlineData(PopupCloseMode.Destroy, false)]
    [InlineData(PopupCloseMode.Cache, false)]
    [InlineData(PopupCloseMode.Cache, true)]
    public void A_popup_with_nothing_to_show_leaves_no_header_behind(PopupCloseMode mode, bool wasOpenBefore)
    {
        int changes = 0;
        // Counts the events without item names. There must be none, for the popup is gone before
        // its header could matter.
        EventManager.StartListening<UIHeaderVisibleItemHubArgs>(EventNameHeader.EVENT_HEADER_APPLY_VISIBLE_ITEM_HUB_UI, args => changes += args.itemNames == null ? 1 : 0);
        // A fresh popup leaves by its template; one that was open before has to be told on the
        // kept object, since the template does not run again.
        PutPopup("popup_a", mode, leaves: !wasOpenBefore);
        if (wasOpenBefore)
        {
            Open("popup_a");
            Shown()[0].Leaves = true;
        }
        PopupControl.OpenInternal(new PopupArgs("popup_a") { headerName = "" });
        Frames(1);
        Assert.Empty(Shown());
        Assert.Equal(0, changes);
    }

    [Theory]
    [InlineData(PopupCloseMode.Destroy)]
    [InlineData(PopupCloseMode.Cache)]
    public void A_double_click_while_a_popup_loads_opens_one(PopupCloseMode mode)
    {
        PutPopup("popup_a", mode);
        Hold("popup_a");
        int asked = 0;
        SceneObject ask = Root.At("active")!.Box("btn_ask", 400, 800, 200, 200);
        ask.Add(new Image());
        ask.Add(new Button()).Clicked += () =>
        {
            asked++;
            Open("popup_a");
        };
        var hand = new UiPointer(Runtime);
        var place = new System.Numerics.Vector2(500, 1020);
        // The first click starts the loading, and from then on the button must not be reached,
        // although nothing is to be seen yet. Hence asked is 1 after three clicks and becomes 2
        // only after the popup is closed.
        hand.Click(place);
        hand.Click(place);
        hand.Click(place);
        Release("popup_a");
        Assert.Equal((1, 1), (asked, Shown().Length));
        PopupControl.CloseAll();
        hand.Wait(2);
        hand.Click(place);
        Assert.Equal(2, asked);
    }

    [Fact]
    public void Two_who_ask_for_a_kept_popup_while_it_loads_share_it()
    {
        PutPopup("popup_a", PopupCloseMode.Cache);
        Hold("popup_a");
        PopupArgs first = Open("popup_a"), second = Open("popup_a");
        Release("popup_a");
        Frames(1);
        // One object, opened twice: the second request replaces the first on it, so the first is
        // completed and the second still runs.
        Assert.Equal(2, Assert.Single(Shown()).Opened);
        Assert.Equal((true, false), (first.IsCompleted, second.IsCompleted));
    }

    [Fact]
    public void A_popup_is_written_at_each_opening_and_listens_until_it_closes()
    {
        PutPopup("popup_a", PopupCloseMode.Cache);
        // Taken before the first opening, to show at the end that closing gives back the listeners
        // the popup added.
        int listeners = Bus.ListenerCount;
        Open("popup_a");
        Open("popup_a");
        TestPopup popup = Shown()[0];
        EventManager.TriggerEvent("news", new TestNews());
        // Opened twice without a closing between: it is refreshed twice, but the listener of the
        // first opening is gone, so the event is heard once and not twice.
        Assert.Equal((1, 2), (popup.Heard, popup.Written));
        popup.OnClose();
        EventManager.TriggerEvent("news", new TestNews());
        Assert.Equal((1, listeners), (popup.Heard, Bus.ListenerCount));
    }

    [Fact]
    public void A_popup_may_be_opened_again_by_whoever_waited_for_its_end()
    {
        PutPopup("popup_kept", PopupCloseMode.Cache);
        PopupArgs second = Ask("popup_kept");
        // The callback of the first request opens the same popup from within its closing. The rest
        // of that closing must not hide the popup again or complete the second request.
        PopupControl.OpenInternal(Ask("popup_kept", () => PopupControl.OpenInternal(second)));
        TestPopup popup = Shown()[0];
        popup.OnClose();
        Assert.True(popup.Object.ActiveInHierarchy && second.WasOpened && !second.IsCompleted);
        Assert.Equal([popup], Shown());
        popup.OnClose();
        Assert.True(second.IsCompleted);
        // Only the second closing puts it into the cache, still as the same object.
        Assert.Equal([popup], Shown("popup/cache"));
    }

    [Fact]
    public void Kept_popups_are_reused_and_the_oldest_closed_one_goes()
    {
        for (int i = 0; i < 7; i++) PutPopup("popup_" + i, PopupCloseMode.Cache);
        for (int i = 0; i < 6; i++) Open("popup_" + i);
        TestPopup[] all = Shown();
        // Six kept popups may be open at once; open ones are not removed to save room.
        Assert.Equal(6, all.Length);
        foreach (TestPopup popup in all) popup.OnClose();
        // The oldest is taken back into use and so escapes removal. Then popup_1 and popup_2 are
        // the ones closed longest ago, and they go, which leaves 0, 3, 4, 5 and 6.
        Open("popup_0");
        Assert.Equal([all[0]], Shown());
        Open("popup_6");
        Frames(1);
        Assert.Equal([1, 2], Enumerable.Range(0, 6).Where(i => !all[i].Exists()));
    }

    [Theory]
    [InlineData(7)]
    [InlineData(23)]
    [InlineData(40)]
    public void Hundreds_of_openings_leave_nothing_behind(int seed)
    {
        string[] names = ["popup_a", "popup_b", "popup_c", "popup_d", "popup_e", "popup_f", "popup_g"];
        // The index gives mode and layer: 0 to 3 yield the four pairs, and from 4 on they repeat.
        for (int i = 0; i < names.Length; i++) PutPopup(names[i], (PopupCloseMode)(i % 2), layer: (PopupDisplayLayer)(i / 2 % 2));
        PutUi("ui_x", () => new TestPage());
        PutUi("ui_y", () => new TestPage());
        // Both pages are prepared before loads are held back below.
        Main.PrepareUI("x").Forget();
        Main.PrepareUI("y").Forget();
        // A fixed seed repeats the same steps, so a failure can be played again.
        var dice = new Random(seed);
        var asked = new List<PopupArgs>();
        var loads = new List<TaskCompletionSource>();
        // Each load waits for its own source, and the dice decide when and in which order loads
        // finish.
        Runtime.Assets.BeforeLoad = _ =>
        {
            loads.Add(new TaskCompletionSource());
            return loads[^1].Task;
        };
        void Play(int steps)
        {
            for (int i = 0; i < steps; i++)
            {
                string name = names[dice.Next(names.Length)];
                switch (dice.Next(8))
                {
                    case 0: PopupControl.Close(name); break;
                    // When the guard fails the step falls to default and opens a popup. The same
                    // happens in case 4 while nothing is loading, so opening is by far the most
                    // frequent step.
                    case 1 when dice.Next(6) == 0: PopupControl.CloseAll(); break;
                    case 2: _ = UIRouter.OpenAsync(new UIRouteRequest { PageName = dice.Next(2) == 0 ? "x" : "y" }); break;
                    case 3: UIRouter.CancelNormalSurface(); break;
                    case 4 when loads.Count > 0:
                        TaskCompletionSource load = loads[dice.Next(loads.Count)];
                        // Taken out before it is completed: completing may run waiting code at
                        // once, which can add new loads, and a source completed twice throws.
                        loads.Remove(load);
                        load.SetResult();
                        break;
                    case 5: Frames(1); break;
                    default:
                        asked.Add(new PopupArgs { popupName = name, headerName = dice.Next(2) == 0 ? "" : null, closeMode = dice.Next(4) == 0 ? (PopupCloseMode)dice.Next(2) : null });
                        PopupControl.OpenInternal(asked[^1]);
                        break;
                }
            }
            // Works on a copy, because completing a load may add to the list while it is walked.
            foreach (TaskCompletionSource load in loads.ToArray()) load.SetResult();
            loads.Clear();
            PopupControl.CloseAll();
            foreach (SceneObject page in Root.At("active")!.Children.Where(page => page.Get<TestPage>() != null).ToArray()) Main.CloseUI(page);
            Frames(3);
            Assert.All(asked, args => Assert.True(args.IsCompleted));
            Assert.False(PopupControl.HasActivePopup);
            Assert.Empty(Shown().Concat(Shown("popup_above_header")));
            // At most five closed popups are kept, and by the next line no two of the same name.
            Assert.InRange(Shown("popup/cache").Length, 0, 5);
            Assert.Equal(Shown("popup/cache").Length, Shown("popup/cache").Select(popup => popup.Object.Name).Distinct().Count());
        }

        // The first run creates whatever is made once and then stays. Only after it are the counts
        // taken, and five times as many steps must not raise them.
        Play(100);
        (int listeners, int handles, int waits) = (Bus.ListenerCount, Runtime.Assets.HeldCount, Runtime.PendingWaits);
        string[] objects = WithoutKept();
        Play(500);
        Assert.Equal((listeners, handles, waits), (Bus.ListenerCount, Runtime.Assets.HeldCount, Runtime.PendingWaits));
        Assert.Equal(objects, WithoutKept());

        // Which popups lie in the cache depends on the dice, so they are left out of the
        // comparison.
        string[] WithoutKept() => [.. Objects().Where(path => !path.Contains("/cache/popup_", StringComparison.Ordinal))];
    }

    private sealed class TestPage : UIBase;
}
