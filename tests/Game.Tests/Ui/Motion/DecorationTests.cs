/*
 * Adds small visual components to objects on a played page and checks how they change text,
 * picture crops, visibility, rotation, width or sorting. Hand.Wait moves the frames on, and the
 * expected values fit 60 frames a second. Checks made straight after Add cover what a component
 * does at once.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>Small components that templates carry for their looks.</summary>
public sealed class DecorationTests : PlayedUi
{
    private SceneObject Page => Root.At("active")!;

    [Fact]
    public void Letters_and_digits_tumble_and_what_stands_between_them_stays()
    {
        Label label = Page.AddChild("text").Add(new Label { Text = "ab-12 x" });
        label.Object.Add(new TMPLabelRandomStringTool { TweenTimes = 0.5f });
        var seen = new HashSet<string>();
        for (int i = 0; i < 20; i++)
        {
            Hand.Wait();
            seen.Add(label.Text);
        }
        Assert.True(seen.Count > 5);
        // The starting text is in lower case and would fail the pattern, so all 20 readings must
        // fall while the letters tumble. The hyphen and the space keep their places.
        Assert.All(seen, text => Assert.Matches("^[A-Z0-9]{2}-[A-Z0-9]{2} [A-Z0-9]$", text));
    }

    [Fact]
    public void A_picture_flows_on_in_its_own_proportions()
    {
        Image image = Page.Box("water", 0, 0, 200, 100).Add(new Image { Sprite = new Sprite("tile", new ComposedPicture(64, 64, [])) });
        var flow = image.Object.Add(new RawImageDynamicLoop());
        flow.SetDirection(new(-1, 0));
        // A box of 200 by 100 is twice as wide as high and its tile is square, so the crop is 26
        // by 13; the square box of 100 below brings the width down to 13.
        Assert.Equal((26, 13), (image.Crop.Width, image.Crop.Height));
        Hand.Wait(120);
        Assert.Equal(0.75f, image.Crop.X, 0.01f);
        image.Rect.SizeDelta = new(100);
        Hand.Wait();
        Assert.Equal(13, image.Crop.Width);
        flow.SetLoopDuration(0);
        Assert.Equal(0.01f, flow.loopDuration);


        Image even = Page.AddChild("even").Add(new Image());
        even.Object.Add(new ScrollingImage { img = even, x = 0.5f, y = -0.25f });
        Hand.Wait(150);
        // 150 frames are 2.5 seconds: x gives 0.5 * 2.5 = 1.25, wrapped to 0.25, and y gives -0.25
        // * 2.5 = -0.625, which keeps its sign.
        Assert.Equal((0.25f, -0.625f), (MathF.Round(even.Crop.X, 3), MathF.Round(even.Crop.Y, 3)));
    }

    [Fact]
    public void Things_come_and_go_a_while_after_they_are_asked_for()
    {
        SceneObject gone = Page.AddChild("gone"), atOnce = Page.AddChild("at_once"), late = Page.AddChild("late"), bell = Page.AddChild("bell");
        Time.Scale = 0;
        gone.Add(new DelayHide { delaytime = 0.5f, isAffectedByTimeScale = false });
        atOnce.Add(new DelayHide());
        bell.Add(new DelayShow { Target = late });
        Assert.Equal((true, false, false), (gone.Active, atOnce.Active, late.Active));
        // 40 frames outlast the delay of 0.5 seconds, which runs on unscaled time; the target of
        // DelayShow stays hidden because scaled time stands still.
        Hand.Wait(40);
        Assert.Equal((false, false), (gone.Active, late.Active));
        Time.Scale = 1;
        Hand.Wait(70);
        Assert.True(late.Active);
    }

    [Fact]
    public void Some_stand_upright_and_trails_grow_with_what_draws_them()
    {
        SceneObject tilted = Page.AddChild("tilted"), once = tilted.AddChild("once"), always = tilted.AddChild("always");
        tilted.Transform.LocalRotation = 30;
        once.Add(new AutoFaceCamera());
        always.Add(new AutoFaceCameraUpdate());
        // "once" was set upright against a tilt of 30, so turning the parent to 50 leaves it 20
        // off, while "always" corrects itself as frames pass.
        tilted.Transform.LocalRotation = 50;
        Hand.Wait();
        Assert.Equal((20, 0), (once.Transform.Rotation, always.Transform.Rotation), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.01f);

        TrailRenderer trail = tilted.AddChild("trail").Add(new TrailRenderer { StartWidth = 0 });
        TrailRenderManager width = trail.Object.Add(new TrailRenderManager());
        tilted.Transform.LocalScale = new(2.5f);
        Hand.Wait();
        // A start width of 0 is taken as 1, then multiplied by the parent's scale of 2.5.
        Assert.Equal((1, 2.5f), (width._trailStartWidth, trail.Width));
    }

    [Fact]
    public void One_picture_is_copied_to_every_depth_and_canvases_keep_their_order_until_asked()
    {
        SceneObject copies = Page.AddChild("copies"), first = copies.AddChild("first"), second = first.AddChild("second");
        Image[] images = [first.Add(new Image()), second.Add(new Image())];
        var picture = new Sprite("tile", new ComposedPicture(64, 32, []));
        Page.AddChild("source").Add(new SimpleImageToRawImageTransfer { targetParent = copies, sourceImage = copies.Add(new Image { Sprite = picture }) });
        Assert.All(images, image => Assert.Equal((picture, new Vector2(64, 32)), (image.Sprite, image.Rect.Size)));

        Canvas canvas = Page.AddChild("canvas").Add(new Canvas());
        CanvasFactory orders = Page.AddChild("orders").Add(new CanvasFactory { canvasLayerSettings = [new() { targetCanvas = canvas, sortingLayer = 3 }, new(), new() { targetCanvas = canvas, sortingLayer = 7 }] });
        Assert.Equal(0, canvas.SortingOrder);
        orders.ApplyCanvasLayerSettings();
        // The entry without a canvas is passed over, and of the two for the same canvas the later
        // one, 7, holds.
        Assert.Equal(7, canvas.SortingOrder);
    }
}
