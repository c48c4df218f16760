/*
 * Drives the shared carousel with drags, wheel, arrow keys and clicks. Make builds a window of 600
 * wide views in the middle of the page and records two events: chosen gets each new index, asked
 * each request to fill a slot with data. Every gesture is followed by 20 frames so that the views
 * have come to rest before the next step or assertion.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class CarouselTests : PlayedUi
{
    private readonly List<int> chosen = [];
    private readonly List<(int Slot, int Data)> asked = [];

    private UISharedCarousel Make(int views, int data = 0, bool loop = false)
    {
        SceneObject window = Root.At("active")!.Box("carousel", 240, 600, 600, 300), items = window.Layer("items");
        window.Add(new Image());
        for (int i = 0; i < views; i++) items.AddChild("view" + i).Rect.SizeDelta = new Vector2(600, 300);
        var carousel = window.Add(new UISharedCarousel { itemRoot = items.Rect, itemStep = 600, isLoop = loop });
        carousel.OnSelectedIndexChanged += chosen.Add;
        carousel.OnItemNeedRefresh += (slot, index) => asked.Add((slot, index));
        // Init comes after the subscriptions because it already asks for the first slots to be
        // filled. With a data count of 0 the views themselves are the pages.
        carousel.Init(0, data);
        return carousel;
    }

    private void Drag(float by)
    {
        Hand.Drag(new Vector2(540, 1170), new Vector2(540 + by, 1170));
        Hand.Wait(20);
    }

    [Theory]
    [InlineData(false, -180, 1)]
    [InlineData(false, -120, 0)]
    [InlineData(false, 400, 0)]
    [InlineData(true, 180, 2)]
    public void Letting_go_after_a_quarter_of_the_way_moves_on(bool loop, float by, int expected)
    {
        // The step is 600, so a quarter is 150: a drag of 180 turns the page and 120 springs back.
        // Dragging right on the first page leads nowhere unless the carousel loops, which then
        // lands on the last.
        UISharedCarousel carousel = Make(3, loop: loop);
        Drag(by);
        Assert.Equal(expected, carousel.CurrentIndex);
        Assert.Equal(expected == 0 ? [] : [expected], chosen);
        Assert.Equal(0, carousel.itemRoot.Object.Children[expected].Rect.AnchoredPosition.X, 0.01f);
    }

    [Fact]
    public void Wheel_and_arrows_turn_the_views_unless_something_lies_over_them()
    {
        UISharedCarousel carousel = Make(3);
        // The pointer has to rest over the carousel for the wheel and keys to reach it.
        Hand.Move(new Vector2(540, 1170));
        Hand.Wheel(-1);
        Hand.Wait(20);
        Hand.Type("", InputKeys.Right);
        Hand.Wait(20);
        // Already on the last view, so this key changes nothing and adds no entry to chosen.
        Hand.Type("", InputKeys.Right);
        Hand.Wait(20);
        Hand.Type("", InputKeys.Left);
        Hand.Wait(20);
        // The cover lies over the whole screen, and the last key press must be ignored.
        Root.At("active")!.Area("cover", 0, 0, 1080, 1920, default);
        Hand.Type("", InputKeys.Left);
        Hand.Wait(20);
        Assert.Equal((1, "1 2 1"), (carousel.CurrentIndex, string.Join(' ', chosen)));
    }

    [Fact]
    public void Two_views_take_turns_for_any_number_of_data()
    {
        UISharedCarousel carousel = Make(2, data: 5);
        Assert.Equal([(0, 0), (1, 1)], asked);
        for (int i = 1; i <= 4; i++) Drag(-300);
        // One drag beyond the last entry, index 4, must neither move on nor report.
        Drag(-300);
        Assert.Equal((4, "1 2 3 4"), (carousel.CurrentIndex, string.Join(' ', chosen)));
        SceneObject shown = carousel.itemRoot.Object.Children.Single(view => MathF.Abs(view.Rect.AnchoredPosition.X) < 1);
        // Slots are reused, so the latest request for the slot now in the middle must have been
        // for data 4.
        Assert.Equal(4, asked.Last(entry => entry.Slot == carousel.itemRoot.Object.Children.ToList().IndexOf(shown)).Data);
        Drag(300);
        Assert.Equal(3, carousel.CurrentIndex);
    }

    [Fact]
    public void An_upright_drag_belongs_to_the_list_around_it()
    {
        SceneObject list = Root.At("active")!.ScrollList("list", 100, 500, 880, 600, 0), row = SceneObject.Ui("row");
        // The row is taller than the list's 600 window, which gives the list something to scroll.
        row.Rect.SizeDelta = new(880, 1500);
        row.Add(new Image());
        var carousel = row.Add(new UISharedCarousel { itemRoot = row.AddChild("items").Rect, itemStep = 600 });
        list.AddChild(row);
        carousel.Init(0, 3);
        Hand.Wait(2);
        // The movement is 200 up and 20 across, so the list takes the drag and the carousel keeps
        // its index.
        Hand.Drag(new Vector2(540, 1100), new Vector2(560, 1300));
        Assert.True(list.Rect.AnchoredPosition.Y > 100);
        Assert.Equal(0, carousel.CurrentIndex);
    }

    [Fact]
    public void A_view_is_clicked_unless_it_was_dragged()
    {
        UISharedCarousel carousel = Make(3);
        int clicks = 0;
        foreach (SceneObject view in carousel.itemRoot.Object.Children)
        {
            view.Add(new Image());
            view.Add(new UISharedCarouselEventForwarder()).OnClick += () => clicks++;
        }
        Hand.Click(new Vector2(540, 1170));
        Assert.Equal(1, clicks);
        // This drag begins and ends on a view. It turns the page but must not count as a click on
        // it.
        Drag(-300);
        Assert.Equal((1, 1), (clicks, carousel.CurrentIndex));
    }
}
