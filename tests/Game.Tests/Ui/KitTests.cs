/*
 * Builds lists, ribbons, buttons, tabs, a summoning hub and carousels under the "active" node,
 * works them through Hand or their own methods, and checks what is shown or called back. The list
 * tests use five columns of 180 cells with gaps of 20, so neighbouring centres stand 200 apart,
 * starting at 90. Hand.Wait lets frames pass where a result needs time before it is read.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class KitTests : PlayedUi
{
    private SceneObject Page => Root.At("active")!;

    [Fact]
    public void A_long_list_has_few_cells_and_shows_the_right_thing_wherever_it_is_scrolled()
    {
        int built = 0, tapped = -1;
        ListView<int, Slot> list = Page.ListView<int, Slot>("list", 0, 0, 1000, 800, new ListGrid(5, 180, 180, 20, 20),
            cell =>
            {
                built++;
                return cell.Slot("slot", "common", "", 0, 0, 180);
            },
            (slot, number) => slot.Count.Text = $"{number}", number => tapped = number);
        list.Fill([.. Enumerable.Range(0, 500)], comeIn: true);
        Hand.Wait(60);
        Assert.Equal("0", Shown(new(90, 90)));
        for (int i = 0; i < 40; i++)
        {
            Hand.Move(list.Rect.ToWorld(default));
            Hand.Wheel(-3);
        }
        Hand.Wait(60);
        // 500 items make 100 rows, 19980 high. At the end the 800 window starts at 19180, so the
        // last row, at 19800, begins 620 below its top and has its centre at 710.
        Assert.Equal("499", Shown(new(890, 710)));
        // Four whole rows need 20 cells. The upper bound proves that cells are reused, as one per
        // item would give 500.
        Assert.InRange(built, 20, 35);
        Hand.Click(At(new(690, 710)));
        Assert.Equal(498, tapped);

        // A list that became shorter does not leave the window empty, and one that became empty shows nothing.
        list.Fill([.. Enumerable.Range(0, 22)]);
        // Item 21 is second in the fifth row, so x is 200 + 90. Five rows are 980 high and leave
        // 180 to scroll; the old position must be pulled back to that, which puts the row's centre
        // at 710.
        Assert.Equal("21", Shown(new(290, 710)));
        list.ScrollTo(0);
        Assert.Equal("0", Shown(new(90, 90)));
        list.Fill([]);
        Assert.All(list.Scroll.Content!.Object.Children, cell => Assert.False(cell.Active));

        // Turns a place measured from the window's top left, y downwards, into the list's space
        // with its origin in the middle and y upwards: (90, 90) becomes (-410, 310).
        Vector2 At(Vector2 place) => list.Rect.ToWorld(new Vector2(place.X - 500, 400 - place.Y));

        string Shown(Vector2 place)
        {
            SceneObject? hit = UiSystem.ObjectAt(At(place));
            return hit?.Get<Slot>()?.Count.Text ?? $"{hit?.Path}";
        }
    }

    [Fact]
    public void A_list_whose_window_grows_shows_each_thing_once()
    {
        ListView<int, Slot> list = Page.ListView<int, Slot>("list", 0, 0, 1000, 400, new ListGrid(5, 180, 180, 20, 20), cell => cell.Slot("slot", "common", "", 0, 0, 180),
            (slot, number) => slot.Count.Text = $"{number}", _ => { });
        list.Fill([.. Enumerable.Range(0, 62)]);
        // 62 items make 13 rows, 2580 high. At its end the 400 window starts at 2180, but one of
        // 800 can start at 1780 at most, so growing also moves the first visible row.
        list.ScrollTo(61);
        list.Rect.Place(0, 0, 1000, 800);
        Hand.Wait(2);
        string[] shown = [.. list.Scroll.Content!.Object.FindAll<Slot>(includeInactive: false).Select(static slot => slot.Count.Text)];
        Assert.Equal(shown.Distinct(), shown);
    }

    [Fact]
    public void A_list_allocates_nothing_while_nothing_changes()
    {
        ListView<int, Slot> list = Page.ListView<int, Slot>("list", 0, 0, 1000, 800, new ListGrid(5, 180, 180, 20, 20), cell => cell.Slot("slot", "common", "", 0, 0, 180), (_, _) => { });
        int[] numbers = [.. Enumerable.Range(0, 500)];
        // Early rounds may build cells and grow buffers, so they run before the count is taken.
        // The array is made beforehand and the binder does nothing, so neither adds to it.
        for (int i = 0; i < 3; i++) Again();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) Again();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Again()
        {
            list.Fill(numbers);
            list.LateUpdate();
        }
    }

    [Fact]
    public void A_ribbon_goes_with_its_words_about_the_same_middle()
    {
        Label title = Page.Ribbon(Words.Plain("You"), 540, 100, most: 700);
        RectTransform ribbon = title.Object.Parent!.Rect;
        var widths = new List<float>();
        // "You" comes back after a longer text to prove that the ribbon shrinks again: 420 is its
        // width for short words, 700 the limit passed in.
        foreach (string words in (string[])["You", "A Friend in the Basket", "You", "A friend with the longest name in the nest"])
        {
            title.Text = words;
            Hand.Wait(1);
            widths.Add(ribbon.Size.X);
            Assert.Equal(0, ribbon.AnchoredPosition.X - 540, 3);
            Assert.True(title.DrawnRoom.X <= title.Rect.Size.X + 1);
        }
        Assert.Equal((420f, 420f, 700f), (widths[0], widths[2], widths[3]));
        Assert.InRange(widths[1], 421, 700);
    }

    [Fact]
    public void A_button_of_no_use_tells_why_and_gets_its_colour_back()
    {
        int clicks = 0;
        var notices = new List<string?>();
        EventManager.StartListening<UIToastArgs>(EventNameToast.EVENT_TOAST_SHOW, toast => notices.Add(toast?.content));
        Button button = Page.Button("btn", ButtonLook.Secondary, Words.Plain("Claim"), 100, 100, 300, 128, () => clicks++);
        button.SetUsable(false, Words.Plain("Tomorrow"));
        // A look set while the button is unusable is remembered but not shown; SetUsable(true)
        // then brings up the primary sprite, not the secondary it was built with.
        button.SetLook(ButtonLook.Primary);
        Assert.Same(KitArt.Sprite("button_disabled"), button.Object.Get<Image>()!.Sprite);
        Hand.Click("btn");
        Assert.Equal(("Tomorrow", 0), (Assert.Single(notices), clicks));
        button.SetUsable(true);
        Assert.Same(KitArt.Sprite("button_primary"), button.Object.Get<Image>()!.Sprite);
        Hand.Click("btn");
        Assert.Equal((1, 1), (notices.Count, clicks));
    }

    [Fact]
    public void Tabs_change_by_a_tap_unless_they_are_locked()
    {
        var chosen = new List<int>();
        SubTabs tabs = Page.SubTabs("tabs", 0, 100, 900, chosen.Add, new SubTab("a", Words.Plain("A")), new SubTab("b", Words.Plain("B")), new SubTab("c", Words.Plain("C")));
        tabs.Choose(0);
        tabs.SetLocked(1, true, Words.Plain("Later"));
        Hand.Click("tab_b");
        Hand.Click("tab_c");
        Assert.Equal(2, tabs.Chosen);
        // Choose(0) does not report to the callback and the locked tab drops its tap, so the tap
        // on "c" is the sole entry.
        Assert.Equal([2], chosen);
    }

    [Fact]
    public void The_shared_place_for_summoning_finds_all_its_parts()
    {
        var calls = new List<int>();
        UISharedHubSummon hub = Page.SummonHub("hub", new(48, 300, 748, 352), new(900, 330), dark: false,
            new SummonButton(1, Words.Plain("One"), new(24, 500, 500, 628)), new SummonButton(10, Words.Plain("Ten"), new(540, 500, 1040, 628)));
        ItemControl.GainItem(ItemConstant.CURRENCY_GEM, 50);
        // With 50 gems the summon at 30 can be paid and the one at 300 cannot, so the second click
        // adds nothing to calls. The details button adds the 0. Experience of 9/23 fills 0.391 of
        // the bar.
        hub.Init(new UISharedHubSummonArgs { level = 16, experience = 9, requiredExperience = 23, costItemName = ItemConstant.CURRENCY_GEM, options = [new(1, 30), new(10, 300)] },
            calls.Add, () => calls.Add(0));
        Hand.Wait();
        Assert.Equal(("Level 16", "9/23"), (hub.textLevel?.Text, hub.textProgress?.Text));
        Assert.InRange(hub.progressFill!.FillAmount, 0.39f, 0.4f);
        Assert.Contains("30", Hand.Find("btn_summon_x1/hub_cost/price").Get<Label>()!.Text);
        Hand.Click("btn_summon_x1");
        Hand.Click("btn_summon_x10");
        Hand.Click("通用详情/button");
        Assert.Equal([1, 0], calls);
    }

    [Fact]
    public void A_carousel_turns_by_wheel_unless_the_wheel_belongs_to_the_list_around_it()
    {
        SceneObject list = Page.ScrollList("list", 0, 900, 1000, 600, 10);
        // The same steps run on the plain page and inside a scroll list: the first carousel moves
        // to 1, the second stays at 0 because the list takes the wheel.
        int[] chosen = [.. new[] { Page, list }.Select(parent =>
        {
            UISharedCarousel carousel = parent.Carousel("carousel", 0, 100, 1000, 400, 700);
            for (int i = 0; i < 3; i++) carousel.itemRoot.Object.AddChild("view");
            carousel.Init(0, 0);
            Hand.Move(carousel.Rect.ToWorld(carousel.Rect.LocalRect.Center));
            Hand.Wheel(-1);
            Hand.Wait(30);
            return carousel.CurrentIndex;
        })];
        Assert.Equal([1, 0], chosen);
    }
}
