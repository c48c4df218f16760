/*
 * Puts images, labels and views on the page of UiTest, steps the runtime and checks the quads that
 * come out in its picture: their corners, texture coordinates, colours, clips and number. Changes
 * to a graphic are asserted only after another Step, because that is when the picture is drawn
 * again. In the picture y grows downwards and a Box holds left, top, right and bottom, while
 * anchored positions grow upwards. The last test measures time and allocation of a large page at
 * rest.
 */
using System.Diagnostics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Tests.Ui;

public sealed class GraphicTests : UiTest
{
    private Box Bounds()
    {
        // Starts from the first quad and not from an empty box, which would pull the bounds to the
        // origin. With no quads at all this line throws, so tests of an empty picture look at
        // Quads.Length instead.
        Box all = BoxOf(Quads[0]);
        foreach (Quad quad in Quads)
        {
            Box box = BoxOf(quad);
            all = new Box(MathF.Min(all.Left, box.Left), MathF.Min(all.Top, box.Top), MathF.Max(all.Right, box.Right), MathF.Max(all.Bottom, box.Bottom));
        }
        return all;
    }

    [Fact]
    public void Nine_slices_keep_their_corners()
    {
        Image image = Put<Image>("panel", 100, 200, 400, 300, set: i =>
        {
            (i.Sprite, i.Type, i.SliceScale) = (Square(100, new Box(20, 30, 20, 10)), ImageType.Sliced, 2);
        });
        Step();
        Assert.Equal(9, Quads.Length);
        // The slice gives borders of 20, 30, 20 and 10, doubled by SliceScale to 40, 60, 40 and
        // 20. The quads run row by row from the upper left, so 4 is the middle and 8 the lower
        // right corner. Texture coordinates ignore the scale: 20 / 100 and 30 / 100.
        Assert.Equal(new Box(100, 200, 140, 260), BoxOf(Quads[0]));
        Assert.Equal((0, 0, 0.2f, 0.3f), (Quads[0].U0, Quads[0].V0, Quads[0].U1, Quads[0].V1));
        Assert.Equal(new Box(140, 260, 460, 480), BoxOf(Quads[4]));
        Assert.Equal(new Box(460, 480, 500, 500), BoxOf(Quads[8]));

        // Too small for its borders: they shrink, and nothing stretches between them.
        image.Rect.SetSize(new Vector2(40, 300));
        Step();
        // Both side borders want 80 of a width of 40, so they get 20 each and the middle column is
        // dropped: two columns in three rows.
        Assert.Equal(6, Quads.Length);
        Assert.Equal(20, BoxOf(Quads[0]).Width, 3);

        // A bar that fills keeps its ends, down to a stub, and is gone at nothing.
        image.Rect.SetSize(new Vector2(400, 300));
        image.FillAmount = 0.5f;
        Step();
        Assert.Equal(200, Bounds().Width, 3);
        image.FillAmount = 0.01f;
        Step();
        // One percent of 400 would be 4, but the two ends of 40 set the least width.
        Assert.Equal(80, Bounds().Width, 3);
        image.FillAmount = 0;
        Step();
        Assert.Equal(0, Quads.Length);
    }

    [Theory]
    [InlineData(FillFrom.Left, 100, 100, 125, 200)]
    [InlineData(FillFrom.Right, 175, 100, 200, 200)]
    [InlineData(FillFrom.Bottom, 100, 175, 200, 200)]
    [InlineData(FillFrom.Top, 100, 100, 200, 125)]
    [InlineData(FillFrom.Clockwise, 150, 100, 200, 150)]
    [InlineData(FillFrom.CounterClockwise, 100, 100, 150, 150)]
    public void A_quarter_is_uncovered_from_its_side(FillFrom from, float left, float top, float right, float bottom)
    {
        Put<Image>("icon", 100, 100, 100, 100, set: i => (i.Sprite, i.FillFrom, i.FillAmount) = (Square(50), from, 0.25f));
        Step();
        Assert.Equal(new Box(left, top, right, bottom), Bounds());
        Quad quad = Quads[0];
        // The texture is cut along with the rectangle and not squeezed into it: filled from the
        // right, the quad starts at 0.75 of the picture.
        Assert.Equal((left - 100) / 100, quad.U0, 3);
        Assert.Equal((bottom - 100) / 100, quad.V1, 3);
    }

    /// <summary>
    /// One amount for each quarter of the turn, so the hand stands once in each corner region.
    /// </summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.4f)]
    [InlineData(0.7f)]
    [InlineData(0.95f)]
    public void A_sweep_covers_its_share_of_the_area(float amount)
    {
        Put<Image>("icon", 100, 100, 100, 100, set: i => (i.Sprite, i.FillFrom, i.FillAmount) = (Square(50), FillFrom.Clockwise, amount));
        Step();
        // Points on a ring around the middle: covered up to the hand, free behind it.
        for (int i = 0; i < 72; i++)
        {
            float turn = (i + 0.5f) / 72;
            // Points within about seven degrees of the hand are left out, as the test takes the
            // box between corners A and C for the quad, which is too coarse along a slanted edge.
            if (MathF.Abs(turn - amount) < 0.02f) continue;
            (float sin, float cos) = MathF.SinCos(turn * MathF.Tau);
            // Turn 0 points up and grows clockwise; the cosine is subtracted because y grows
            // downwards. A radius of 40 stays inside the half width of 50.
            Vector2 point = new(150 + 40 * sin, 150 - 40 * cos);
            bool covered = false;
            foreach (Quad quad in Quads)
            {
                Box box = BoxOf(quad);
                covered |= point.X >= box.Left && point.X <= box.Right && point.Y >= box.Top && point.Y <= box.Bottom;
            }
            // The comparison binds before the equality, so this reads covered == (turn < amount).
            Assert.True(covered == turn < amount, $"at {turn} of a turn");
        }
    }

    [Fact]
    public void Tiles_repeat_and_the_last_ones_are_cut()
    {
        Put<Image>("ground", 0, 0, 250, 100, set: i => (i.Sprite, i.Type, i.TileSize) = (Square(50), ImageType.Tiled, new Vector2(100, 100)));
        Step();
        Assert.Equal(3, Quads.Length);
        Assert.Equal(new Box(200, 0, 250, 100), BoxOf(Quads[2]));
        Assert.Equal(0.5f, Quads[2].U1, 3);
    }

    [Fact]
    public void Colour_group_and_flash_reach_the_quads()
    {
        Image image = Put<Image>("icon", 0, 0, 10, 10, set: i => i.Color = new Rgba(1, 0.5f, 0));
        CanvasGroup group = Page.Add<CanvasGroup>();
        Step();
        Assert.Equal(Ink.Tint(new Rgba(1, 0.5f, 0)), new Ink(Quads[0].Mul, Quads[0].Add));
        group.Alpha = 0.5f;
        Step();
        Assert.Equal(Ink.Tint(new Rgba(1, 0.5f, 0, 0.5f)), new Ink(Quads[0].Mul, Quads[0].Add));
        image.FlashAmount = 1;
        Step();
        // At full flash the three low bytes of Mul are zero, so nothing of the tint is multiplied
        // in any more. The top byte is masked out and not checked.
        Assert.Equal(0u, Quads[0].Mul & 0x00FFFFFF);
        group.Alpha = 0;
        Step();
        Assert.Equal(0, Quads.Length);
    }

    [Fact]
    public void Raised_canvases_are_drawn_last_and_without_the_masks_around_them()
    {
        Image mask = Put<Image>("mask", 0, 0, 100, 100);
        mask.Object.Add<RectMask>();
        Image raised = Put<Image>("raised", 10, 0, 100, 100, mask.Object);
        Put<Image>("last", 20, 0, 100, 100);
        Step();
        Assert.Equal([0, 10, 20], Quads.ToArray().Select(q => (int)q.A.X));
        // The object stays a child of the mask; only its own sorting canvas moves it to the end
        // and frees it from the clip.
        raised.Object.Add(new Canvas { OverrideSorting = true, SortingOrder = 100 });
        Step();
        Assert.Equal([0, 20, 10], Quads.ToArray().Select(q => (int)q.A.X));
        Assert.Equal(0, Quads[2].Clip);
    }

    [Fact]
    public void Texts_shrink_wrap_and_stand_where_they_should()
    {
        Label label = Put<Label>("text", 0, 0, 200, 100, set: l => (l.Text, l.Size, l.LineHeight, l.Align, l.Stand) = ("ten letter", 40, 1, TextAlign.Right, TextStand.Bottom));
        Step();
        // A letter is half as wide as its size, so ten characters of 20 make 200. The space takes
        // up width but gives no quad, hence nine.
        Assert.Equal(200, label.PreferredWidth);
        Assert.Equal(9, Quads.Length);
        Assert.Equal(198, Bounds().Right, 3);
        Assert.Equal(92, Bounds().Bottom, 3);

        label.Rect.SetSize(new Vector2(100, 100));
        label.SmallestSize = 10;
        Step();
        // At size 20 the ten characters fill exactly 100. A quad ended 2 short of its room at size
        // 40, so it is 1 on each side here.
        Assert.Equal(98, Bounds().Right - Bounds().Left, 0);

        label.Wrap = true;
        Step();
        Assert.Equal(2, Quads.ToArray().Select(q => q.A.Y).Distinct().Count());
        Assert.True(Bounds().Right <= label.Rect.ToWorld(new Vector2(label.Rect.LocalRect.Right, 0)).X);

        label.Letters = 3;
        Step();
        Assert.Equal(3, Quads.Length);
    }

    [Fact]
    public void A_long_word_gets_smaller_letters_before_it_is_cut()
    {
        Label label = Put<Label>("text", 0, 0, 100, 200, set: l => (l.Text, l.Size, l.LineHeight, l.Wrap, l.SmallestSize) = ("a probability", 40, 1, true, 10));
        Step();
        // The word has 11 letters, which at size 17 take 93.5 of the 100. With the "a" before it
        // the line would need 110.5, so there are two lines.
        Assert.Equal((17, 2, false), (label.DrawnSize, Quads.ToArray().Select(q => q.A.Y).Distinct().Count(), label.CutsWord));

        label.SmallestSize = 30;
        Step();
        // At the least size of 30 the word still needs 165, so it has to be cut.
        Assert.Equal((30, true), (label.DrawnSize, label.CutsWord));
    }

    [Fact]
    public void A_letter_changes_its_colour_from_head_to_foot()
    {
        Label label = Put<Label>("text", 0, 0, 200, 100, set: l => (l.Text, l.Size) = ("a", 50));
        Step();
        Box letter = Bounds();
        label.Foot = Rgba.Black;
        Step();
        Assert.True(Quads.Length > 4);
        float edge = letter.Top;
        // Starting at full white, the first band must already be darker. The loop also asks that
        // each band begin where the one before it ended, so the letter has no gaps, and the last
        // one must reach black at the letter's old lower edge.
        uint before = 0xFF;
        foreach (Quad band in Quads)
        {
            Assert.Equal(edge, band.A.Y, 3);
            Assert.True((band.Mul & 0xFF) < before);
            (edge, before) = (band.D.Y, band.Mul & 0xFF);
        }
        Assert.Equal((letter.Bottom, 0u), (edge, before));
    }

    [Fact]
    public void What_only_moved_is_drawn_where_it_would_be_computed()
    {
        Image card = Put<Image>("card", 100, 100, 200, 100, set: i => (i.Sprite, i.Type) = (Square(50, new Box(10, 10, 10, 10)), ImageType.Sliced));
        Label label = Put<Label>("text", 0, 0, 200, 100, card.Object, l => l.Text = "moving");
        Step();
        card.Rect.AnchoredPosition += new Vector2(33, -7);
        Step();
        // Copied into an array, since the next Step draws the picture anew and the comparison
        // needs the old corners.
        Vector2[] moved = [.. Quads.ToArray().Select(q => q.C)];
        card.Refresh();
        label.Refresh();
        Step();
        Assert.Equal(moved, Quads.ToArray().Select(q => q.C));
        // Index 8 is the card's last slice. Its lower right corner was at (300, 200); moving by -7
        // upwards puts it 7 lower in the picture.
        Assert.Equal(new Vector2(333, 207), moved[8]);
    }

    [Fact]
    public void A_view_shows_another_cameras_picture_inside_its_rectangle()
    {
        var view = new ViewPicture(200, 200);
        RawView slot = Put<RawView>("slot", 100, 300, 100, 50, set: v => v.View = view);
        Step();
        Assert.Equal(0, Quads.Length);
        view.List.Add(0, Matrix3x2.Identity, 0, 0, 300, 100, Ink.Plain);
        Step();
        // The view's 200 x 200 are squeezed into 100 x 50, so 300 x 100 becomes 150 x 25. The quad
        // keeps its full width beyond the slot, and only the clip ends at 200.
        Assert.Equal(new Box(100, 300, 250, 325), BoxOf(Quads[0]));
        Assert.Equal(new Box(100, 300, 200, 350), Runtime.Picture.Clips[Quads[0].Clip]);
        slot.Enabled = false;
        Step();
        Assert.Equal(0, Quads.Length);
    }

    /// <summary>A page as large as they come: nothing may be computed anew while it stands still.</summary>
    [Fact]
    public void A_page_that_stands_still_costs_little_and_allocates_nothing()
    {
        GridLayout grid = Put<GridLayout>("grid", 0, 0, 1080, 1900, set: g => g.CellSize = new Vector2(100, 60));
        for (int i = 0; i < 100; i++)
        {
            Image icon = Put<Image>("icon", 0, 0, 100, 60, grid.Object, x => (x.Sprite, x.Type) = (Square(50, new Box(10, 10, 10, 10)), ImageType.Sliced));
            icon.Object.Add<Button>();
            Put<Label>("a", 0, 0, 100, 30, icon.Object, l => l.Text = "12,345");
            Put<Label>("b", 0, 30, 100, 30, icon.Object, l => l.Text = "Level 8");
        }
        Step(100);
        double each = double.MaxValue;
        Assert.Equal(0, Garbage.Of(() =>
        {
            long start = Stopwatch.GetTimestamp();
            Step(500);
            // Keeps the fastest run, should the action be invoked more than once.
            each = Math.Min(each, Stopwatch.GetElapsedTime(start).TotalMilliseconds / 500);
        }));
        // A hundred cells with 9 slices and 6 + 6 visible letters make 2100 quads, so the
        // measurement counts only if slices and texts are all there.
        Assert.True(Quads.Length > 2000);
        // Some fifty microseconds; the bound only catches a page that is computed anew in each frame.
        Assert.True(each < 0.5, $"{each} ms a frame");
    }
}
