/*
 * Covers small interface parts that need no simulated pointer: header states, preloading, tabs,
 * bars, tablet detection, text formats and canvas order. Each test builds its own objects, hangs
 * them under the Root of the base class where components have to run, and moves time on with
 * Frames. The base constructor empties the log, so messages found later come from the test itself.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class SmallPieceTests : UiGame
{
    private enum View { Unit, Wall }

    [Fact]
    public void The_header_shows_what_the_open_pages_make_of_it_together()
    {
        var stack = new HeaderStateStack();
        // Writes a state as its items joined by plus signs, a dash where the items are null, and
        // an exclamation mark when the profile shows. An empty stack therefore reads as "-".
        string Now() => stack.ResolveCurrentState() is var state ? $"{(state.visibleItems == null ? "-" : string.Join('+', state.visibleItems))}{(state.isShowProfile ? "!" : "")}" : "";
        void Enter(string page, HeaderShowMode mode, bool profile, params string[]? items) =>
            stack.Push(new HeaderState { pageId = page, showMode = mode, isShowProfile = profile, visibleItems = items == null ? null : [.. items] });

        var seen = new List<string> { Now() };
        Enter("lobby", HeaderShowMode.Replace, true, "coin", "gem");
        seen.Add(Now());
        // OverlayOverride puts its own items and profile flag in place of those below, so
        // "coin+gem!" becomes "shard".
        Enter("mount", HeaderShowMode.OverlayOverride, false, "shard");
        seen.Add(Now());
        // OverlayInherit with null items keeps those of the page below, here still "shard".
        Enter("popup", HeaderShowMode.OverlayInherit, false, null);
        seen.Add(Now());
        // A page can leave from the middle of the stack. The popup then inherits from the lobby,
        // but its own profile flag stays off: "coin+gem" without the mark.
        stack.Pop("mount");
        seen.Add(Now());
        // Pushing a page id again must not leave its older entry behind, or the pop of "lobby"
        // below would bring back "coin+gem" instead of "-".
        Enter("lobby", HeaderShowMode.Replace, true, "coin");
        seen.Add(Now());
        Assert.False(stack.Pop("mount"));
        stack.Pop("lobby");
        seen.Add(Now());
        Assert.Equal(["-", "coin+gem!", "shard", "shard", "coin+gem", "coin!", "-"], seen);
    }

    [Fact]
    public void Templates_are_warmed_once_and_tried_again_after_a_failure()
    {
        PutUi("popup_a", () => new UIPreloadHandler());
        // The default reference in the middle must be skipped, and the repeated address must not
        // cause a second load.
        var profile = new UIPreloadProfile { prefabReferences = [new("popup_a"), default, new("popup_a")] };
        // Holding the load open makes the Loading status observable. Preload itself starts nothing
        // at once: Loads is still empty until a frame has passed.
        Hold("popup_a");
        UIPreloadControl.Preload(profile);
        UIPreloadControl.Preload(profile);
        Assert.Empty(Loads);
        Frames(1);
        Assert.Equal(UIPreloadStatus.Loading, UIPreloadControl.GetStatus(new("popup_a")));
        Release("popup_a");
        Assert.Equal(UIPreloadStatus.Ready, UIPreloadControl.GetStatus(new("popup_a")));
        Assert.Equal(["popup_a"], Loads);
        Frames(1);

        var missing = new UIPreloadProfile { prefabReferences = [new("popup_a"), new("popup_b")] };
        Assert.False(Complete(UIPreloadControl.PreloadAsync(missing)));
        // The first attempt failed because popup_b had no template. Once it has one, the same
        // profile succeeds, so a failure must not be remembered as final.
        PutUi("popup_b", () => new UIPreloadHandler());
        Assert.True(Complete(UIPreloadControl.PreloadAsync(missing)));
        Assert.True(Complete(UIPreloadControl.PreloadAsync(new UIPreloadProfile())));
    }

    [Fact]
    public void Tabs_follow_their_bar_and_touches_tell_it()
    {
        SceneObject bar = SceneObject.Ui("bar");
        UITab tabs = bar.Add(new UITab { selectedIndex = 1 });
        int after = 0;
        var changes = new List<int>();
        SceneObject[] marks = [.. Enumerable.Range(0, 2).Select(index =>
        {
            SceneObject item = bar.AddChild("tab"), mark = item.AddChild("selected");
            item.Add(new Button());
            item.Add(new TabItemHandler { tabIndex = index, objSelected = mark, onAfterSelect = () => after++ });
            return mark;
        })];
        Root.AddChild(bar);
        // Subscribed after the bar has joined the root, so the list holds only what happens from
        // here on and not the initial selection of tab 1.
        tabs.OnSelectedIndexChanged += changes.Add;
        Assert.Equal([false, true], marks.Select(mark => mark.Active));
        bar.Children[0].Get<Button>()!.Click();
        // The second click hits the tab that is already selected and must not raise the change
        // event again: changes ends as a single "0".
        bar.Children[0].Get<Button>()!.Click();
        Assert.Equal([true, false], marks.Select(mark => mark.Active));
        // No tab has index 5, yet it is accepted and clears both marks. The negative index after
        // it is refused with a log entry.
        tabs.SetSelectedIndex(5, notifySelectionChanged: false);
        tabs.SetSelectedIndex(-1);
        Assert.Equal([false, false], marks.Select(mark => mark.Active));
        Assert.Equal((2, "0"), (after, string.Join(' ', changes)));
        Assert.Contains("=== UITab.SetSelectedIndex: index -1 must be >= 0 ===", TakeLog());

        // The map has to be unique in both directions. This pair repeats the view as well as the
        // index, and the message shows that the view is checked first.
        Assert.Equal("TabIndexBimap: duplicate View Unit", Assert.Throws<ArgumentException>(() => new TabIndexBimap<View>((View.Unit, 0), (View.Unit, 0))).Message);
        Assert.Equal("TabIndexBimap: duplicate barIndex 0", Assert.Throws<ArgumentException>(() => new TabIndexBimap<View>((View.Unit, 0), (View.Wall, 0))).Message);
    }

    [Fact]
    public void A_bar_fills_from_either_side_and_only_the_last_filling_reports()
    {
        SceneObject track = SceneObject.Ui("track"), fill = track.AddChild("fill");
        (fill.Rect.AnchorMin, fill.Rect.AnchorMax) = (default, System.Numerics.Vector2.One);
        SlicedBar bar = track.Add(new SlicedBar { rectBar = fill.Rect });
        Root.AddChild(track);
        string told = "";
        // Amounts above 1 are clamped, so 1.5 fills the track exactly.
        bar.OnSetFill(1.5f);
        Assert.Equal(1, fill.Rect.AnchorMax.X);
        // With reset the bar starts from empty: half of the one second towards 0.2 gives about
        // 0.1.
        bar.OnSetFill(0.2f, 1, reset: true, () => told += "a");
        Frames(5, 0.1f);
        Assert.InRange(fill.Rect.AnchorMax.X, 0.05f, 0.15f);
        // A new filling replaces the running one, whose callback is dropped: "a" is missing
        // although its full second has passed by the end. Flipped fills from the right, so the
        // left anchor ends at 1 - 0.25 = 0.75.
        bar.OnSetFill(0.25f, 0.3f, reset: false, () => told += "b", flipped: true);
        Frames(5, 0.1f);
        Assert.Equal((0.75f, 1f, "b"), (fill.Rect.AnchorMin.X, fill.Rect.AnchorMax.X, told));
    }

    [Fact]
    public void The_canvas_ends_at_the_size_of_the_screen()
    {
        Assert.Equal(1, Root.Get<CanvasScaler>()!.ScaleFactor, 4);
        Assert.Equal((false, true, true), (UIScaleHandler.IsTabletSize(690, 0, 100), UIScaleHandler.IsTabletSize(700, 0, 100), UIScaleHandler.IsTabletSize(700, 10, 0)));
    }

    [Fact]
    public void Names_and_rewards_are_written_and_read()
    {
        // Each capital after the first character gets its own underscore, so runs of capitals are
        // split letter by letter: "UIMode" becomes "u_i_mode".
        Assert.Equal(["", "lobby", "battle_speed", "u_i_mode", "a_b_test"], new[] { "", "lobby", "battleSpeed", "UIMode", "ABTest" }.Select(UtilityFormatter.ConvertCamelToSnake));
        Assert.Equal("item_currency_coin^100", UtilityFormatter.GetRewardString("item_currency_coin", 100));
        // Parts after the second are ignored, while a missing amount throws.
        Assert.Equal(("item_currency_coin", 100), UtilityFormatter.GetRewardString("item_currency_coin^100^x"));
        Assert.Throws<FormatException>(() => UtilityFormatter.GetRewardString("item_currency_coin"));
        Assert.True(UtilityFormatter.TryParseEnum("rare", out Rarity rarity) && rarity == Rarity.Rare);
        // Enum.TryParse on its own accepts any number in range, so an undefined value such as 99
        // has to be refused separately.
        Assert.False(UtilityFormatter.TryParseEnum("99", out rarity));
    }

    [Fact]
    public void Canvases_keep_the_order_that_they_were_bound_to()
    {
        SceneObject place = SceneObject.Ui("place");
        Canvas canvas = place.AddChild("canvas").Add(new Canvas { SortingOrder = 5 });
        var order = place.Add(new UILayerOrderHandler());
        Root.AddChild(place);
        // The order of 5 is taken at binding. Enabling the object again must restore it over the 9
        // set in between and switch the override back on.
        order.SetBindings([new(canvas)]);
        canvas.SortingOrder = 9;
        canvas.OverrideSorting = false;
        place.Active = false;
        place.Active = true;
        Assert.Equal((5, true), (canvas.SortingOrder, canvas.OverrideSorting));
    }
}
