/*
 * Exercises the showcase system, which puts an object on a stage with a camera and gives the
 * picture to a slot in the user interface. The constructor finishes the system's Init before a
 * test body runs, as the slots draw their stages from it. Tests build views with Slot, show a
 * template or the player prefab in them, and then check the picture, the camera or the life of the
 * shown object.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class ShowcaseTests : PlayedUi
{
    private readonly UIShowcaseSystem system;
    private readonly Template thing = new("thing", () =>
    {
        var root = new SceneObject("thing");
        root.AddChild("part").Add(new SpriteRenderer());
        return root;
    });

    public ShowcaseTests()
    {
        system = Scenes.Create("showcase").Add<UIShowcaseSystem>();
        Complete(system.Init());
    }

    private UIShowcaseSlot Slot(float width = 300, float height = 300, float cameraSize = 0)
    {
        SceneObject view = SceneObject.Ui("view");
        view.Rect.SizeDelta = new(width, height);
        view.Add(new RawView());
        // A camera size of 0 leaves the override off.
        UIShowcaseSlot slot = view.Add(new UIShowcaseSlot { overrideOrthographicSize = cameraSize > 0, orthographicSize = cameraSize });
        Root.At("active")!.AddChild(view);
        return slot;
    }

    /// <summary>
    /// Climbs three parents from the shown object and searches from there, so it breaks if the
    /// depth of the stage's hierarchy changes.
    /// </summary>
    private static Camera CameraOf(SceneObject shown) => shown.Parent!.Parent!.Parent!.Find<Camera>()!;

    [Fact]
    public void The_hero_lives_in_a_card()
    {
        UIShowcaseSlot slot = Slot();
        SceneObject hero = slot.ShowAndGetObject(Complete(HammerHatch.Assets.GameAsset.GetPrefabAsync("player")))!;
        Hand.Wait(2);
        Assert.True(slot.TargetImage!.View!.List.Count > 5);
        // Summing a corner height over all quads turns the pose into one number, which differs 40
        // frames later only if the hero moves.
        float Height() => slot.TargetImage.View.List.Quads.ToArray().Sum(quad => quad.A.Y);
        float before = Height();
        Hand.Wait(40);
        Assert.NotEqual(before, Height());

        SceneObject other = slot.ShowAndGetObject(thing)!;
        Assert.False(hero.Exists());
        Assert.Equal(("thing", "showcase_object_thing"), (other.Name, other.Parent!.Name));
        slot.Object.Active = false;
        Assert.False(other.Exists());
        Assert.Null(slot.TargetImage.View);
    }

    [Theory]
    [InlineData(300, 150, 512, 256)]
    [InlineData(150, 300, 256, 512)]
    [InlineData(0, 0, 512, 512)]
    public void A_picture_has_the_proportions_of_its_view(float width, float height, int pictureWidth, int pictureHeight)
    {
        // The longer side becomes 512 and the other follows: 300 x 150 gives 512 x 256. A view
        // without size gets a square.
        UIShowcaseSlot slot = Slot(width, height);
        slot.PrepareCamera();
        Assert.Equal((pictureWidth, pictureHeight), (slot.TargetImage!.View!.Width, slot.TargetImage.View.Height));
    }

    [Fact]
    public void Things_look_equally_large_in_views_of_every_size() =>
        Assert.Equal(10, CameraOf(Slot(400, 400, cameraSize: 5).ShowAndGetObject(thing)!).OrthographicSize);

    [Fact]
    public void Ten_views_have_a_stage_and_the_next_one_waits_for_one_that_is_returned()
    {
        UIShowcaseSlot[] slots = [.. Enumerable.Range(0, 11).Select(_ => Slot())];
        Assert.Equal(10, slots.Count(slot => slot.ShowAndGetObject(thing) != null));
        Assert.Equal("=== UIShowcaseSystem: rig exhausted, maxRigCount=10 ===", Assert.Single(TakeLog()));
        // Slot 10 was the one refused, since Count asks in order. Destroying a holder frees its
        // stage, and a frame passes before the retry.
        slots[3].Object.Destroy();
        Hand.Wait();
        Assert.NotNull(slots[10].ShowAndGetObject(thing));
    }
}
