/*
 * Builds rows, columns and grids with Put, lets a Step or Layout.RebuildNow arrange them and
 * compares the children's rectangles with sums done by hand. Children turns engine coordinates
 * into distances from the parent's upper left corner, so expected values can be read like a page
 * drawing. The arithmetic rests on padding, spacing and letters that are half as wide as their
 * size.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Tests.Ui;

public sealed class LayoutTests : UiTest
{
    /// <summary>Left, top, width and height of each active child, from its parent's upper left corner.</summary>
    private static Box[] Children(Component parent)
    {
        // LocalPosition is where the child's pivot stands and LocalRect is measured from that
        // pivot, so adding the two gives its edges. Subtracting from room.Top turns y around. The
        // Box returned here carries width and height in the places that hold right and bottom
        // elsewhere.
        Area room = parent.Rect.LocalRect;
        return [.. parent.Object.Children.Where(child => child.Active && child.Exists()).Select(child =>
        {
            Area own = child.Rect.LocalRect;
            Vector3 at = child.Rect.LocalPosition;
            return new Box(at.X + own.X - room.X, room.Top - at.Y - own.Top, own.Width, own.Height);
        })];
    }

    [Fact]
    public void Rows_rebuilt_in_one_frame_leave_no_room_for_the_doomed_and_the_hidden()
    {
        VerticalLayout list = Put<VerticalLayout>("list", 0, 0, 300, 1000, set: l => l.Spacing = 10);
        for (int i = 0; i < 3; i++) Put<Image>("old", 0, 0, 300, 100, list.Object);
        Step();
        // Looped over a copy, so the list of children is not walked while its members are being
        // destroyed.
        foreach (SceneObject old in list.Object.Children.ToArray()) old.Destroy();
        Put<Image>("a", 0, 0, 300, 50, list.Object);
        Put<Image>("hidden", 0, 0, 300, 50, list.Object).Object.Active = false;
        Put<Image>("b", 0, 0, 300, 70, list.Object);
        // Asked for within the same frame. Room for the three old rows would push "a" down by 330,
        // and the hidden one would push "b" from 60 to 120.
        Layout.RebuildNow(list.Rect);
        Assert.Equal([new Box(0, 0, 300, 50), new Box(0, 60, 300, 70)], Children(list));
        Step();
        Assert.Equal([new Box(0, 0, 300, 50), new Box(0, 60, 300, 70)], Children(list));
    }

    [Fact]
    public void Controlled_children_get_what_they_want_and_share_what_is_left()
    {
        HorizontalLayout row = Put<HorizontalLayout>("row", 0, 0, 420, 100, set: l =>
        {
            l.ControlWidth = l.ControlHeight = l.ExpandHeight = true;
            l.Padding = new Box(10, 5, 10, 15);
        });
        Put<LayoutElement>("fixed", 0, 0, 1, 1, row.Object, e => e.PreferredWidth = 100);
        Put<LayoutElement>("one", 0, 0, 1, 1, row.Object, e => e.FlexibleWidth = 1);
        Put<LayoutElement>("two", 0, 0, 1, 1, row.Object, e => e.FlexibleWidth = 2);
        Put<LayoutElement>("aside", 7, 7, 9, 9, row.Object, e => e.Ignore = true);
        Step();
        // Padding leaves 400 x 80. The fixed child takes 100, and the other 300 are shared one to
        // two; the ignored child keeps its own place.
        Assert.Equal([new Box(10, 5, 100, 80), new Box(110, 5, 100, 80), new Box(210, 5, 200, 80), new Box(7, 7, 9, 9)], Children(row));

        // With too little room all shrink by the same share, but not below their least size.
        row.Object.At("one")!.Get<LayoutElement>()!.PreferredWidth = 100;
        row.Object.At("fixed")!.Get<LayoutElement>()!.MinWidth = 80;
        row.Rect.SetSize(new Vector2(20 + 140, 100));
        Step();
        // Room is 140, wishes add up to 200 and least sizes to 80, so each child gets its least
        // plus (140 - 80) / (200 - 80), or half, of the rest: 80 + 10, 0 + 50 and 0.
        Assert.Equal([new Box(10, 5, 90, 80), new Box(100, 5, 50, 80), new Box(150, 5, 0, 80)], Children(row)[..3]);
    }

    [Fact]
    public void A_text_that_just_fits_is_as_high_as_it_is_drawn()
    {
        Label label = Put<Label>("text", 0, 0, 500, 200, set: l => (l.Size, l.LineHeight, l.Wrap, l.Text) = (40, 1, true, "one two"));
        // A hair narrower than the text needs. The new text is equally wide and must still count
        // as one line of 40, not two.
        label.Rect.Place(0, 0, label.PreferredWidth - 0.3f, 200);
        label.Text = "two one";
        Assert.Equal(40, label.PreferredHeight);
    }

    [Fact]
    public void A_panel_grows_with_the_text_inside_it()
    {
        VerticalLayout panel = Put<VerticalLayout>("panel", 0, 0, 200, 10, set: l =>
        {
            l.ControlWidth = l.ControlHeight = l.ExpandWidth = true;
            l.Padding = new Box(20, 20, 20, 20);
        });
        panel.Object.Add(new ContentFitter { FitHeight = true });
        // Letters of the stand-in font are half as wide as high: eight fit into a line.
        Label label = Put<Label>("text", 0, 0, 1, 1, panel.Object, l => (l.Size, l.LineHeight, l.Wrap, l.Text) = (40, 1, true, "one two"));
        Step();
        Assert.Equal(new Vector2(200, 80), panel.Rect.Size);
        label.Text = "one two three four";
        Step();
        // The inner width of 160 now takes "one two", "three" and "four" on lines of their own: 3
        // x 40 plus 40 of padding.
        Assert.Equal(new Vector2(200, 160), panel.Rect.Size);
        Assert.Equal(new Vector2(160, 120), label.Rect.Size);
    }

    [Fact]
    public void A_grid_fills_rows_and_centres_the_whole()
    {
        GridLayout grid = Put<GridLayout>("grid", 0, 0, 340, 400, set: g =>
        {
            (g.CellSize, g.Spacing, g.Columns) = (new Vector2(100, 50), new Vector2(10, 20), 3);
            g.ChildAlign = new Vector2(0.5f, 1);
        });
        for (int i = 0; i < 4; i++) Put<Image>("cell", 0, 0, 7, 7, grid.Object);
        Step();
        // Three cells and two gaps take 320 of 340, so the block starts at 10. The lone fourth
        // cell lines up with the block and is not centred by itself.
        Assert.Equal([new Box(10, 0, 100, 50), new Box(120, 0, 100, 50), new Box(230, 0, 100, 50), new Box(10, 70, 100, 50)], Children(grid));
        grid.Columns = 0;
        grid.Rect.SetSize(new Vector2(210, 400));
        Step();
        // With Columns at 0 as many cells as fit make a row, here two (100 + 10 + 100), so the
        // third child opens the second row.
        Assert.Equal(new Box(0, 70, 100, 50), Children(grid)[2]);
    }

    [Fact]
    public void Layout_leaves_children_alone_that_are_moved_without_a_change_of_size()
    {
        VerticalLayout list = Put<VerticalLayout>("list", 0, 0, 300, 500);
        Image row = Put<Image>("row", 0, 0, 300, 50, list.Object);
        Step();
        Vector2 home = row.Rect.AnchoredPosition;
        row.Rect.AnchoredPosition = home - new Vector2(0, 30);
        Step(2);
        Assert.Equal(home - new Vector2(0, 30), row.Rect.AnchoredPosition);
    }
}
