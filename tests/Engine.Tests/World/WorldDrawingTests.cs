/*
 * Builds small scenes in a running engine and reads back the drawn quads to check sorting, camera
 * placement, layer masks and trails. The constructor adds the main camera, Add and Group fill the
 * scene, and Shown runs one frame and turns its quads into names. Quads carry picture ids alone,
 * so Add records each id in the shared dictionary, and Shown would throw on a picture it does not
 * find there. Dispose ends the runtime.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Tests.World;

public sealed class WorldDrawingTests : IDisposable
{
    private readonly EngineRuntime runtime = new();
    private readonly Camera camera;
    private readonly Dictionary<int, string> names = [];

    public WorldDrawingTests()
    {
        camera = Scenes.Create("camera").Add(new Camera { IsMain = true, OrthographicSize = 9.6f });
        camera.Transform.Position = new Vector3(0, 0, -10);
    }

    public void Dispose() => runtime.Quit();

    private sealed class TestPicture() : Picture(100, 50);

    private SpriteRenderer Add(string name, SceneObject? parent = null, int order = 0, string layer = "Default")
    {
        var picture = new TestPicture();
        names[picture.Id] = name;
        return Scenes.Create(name, parent).Add(new SpriteRenderer
        {
            Sprite = new Sprite(name, picture), SortingOrder = order, SortingLayer = SortingLayers.IdOf(layer),
        });
    }

    private SceneObject Group(string name, int order, SceneObject? parent = null)
    {
        SceneObject thing = Scenes.Create(name, parent);
        thing.Add(new SortingGroup { SortingOrder = order });
        return thing;
    }

    /// <summary>Names of what is drawn, from back to front.</summary>
    private string Shown()
    {
        runtime.Step(0.02f);
        return string.Join(' ', runtime.Picture.Quads.ToArray().Select(quad => names[quad.Picture]));
    }

    [Fact]
    public void Things_sort_by_layer_then_order_and_a_group_stays_together()
    {
        Add("effect", layer: "VFX", order: -5);
        Add("front", order: 3);
        SceneObject hero = Group("hero", 1), mount = Group("mount", -1, hero);
        Add("helmet", hero, 9);
        Add("body", hero);
        Add("saddle", mount, 100);
        Add("horse", mount);
        Add("between", order: 2);
        Add("land", layer: "Background", order: 50);
        // Layers outrank orders: land has 50 and effect -5. Inside hero, mount (-1) goes before
        // body (0) and helmet (9); saddle's 100 counts only within mount.
        Assert.Equal("land horse saddle body helmet between front effect", Shown());

        // Without its group, mount's sprites sort straight among hero's: body 0, horse 0, helmet
        // 9, saddle 100. The tie goes to body, added before horse.
        mount.Get<SortingGroup>()!.Enabled = false;
        Assert.Equal("land body horse helmet saddle between front effect", Shown());

        mount.Get<SortingGroup>()!.Enabled = true;
        // Now mount's -1 is compared with hero's 1. The picture stays the same, so the later
        // change to 10 is what proves that mount has left hero.
        mount.Get<SortingGroup>()!.SortAtRoot = true;
        Assert.Equal("land horse saddle body helmet between front effect", Shown());
        mount.Get<SortingGroup>()!.SortingOrder = 10;
        Assert.Equal("land body helmet between front horse saddle effect", Shown());
    }

    [Fact]
    public void A_sprite_stands_where_the_camera_shows_its_place()
    {
        SpriteRenderer sprite = Add("box");
        sprite.Sprite = new Sprite("box", sprite.Sprite!.Picture, new Vector2(0, 0));
        sprite.Transform.Position = new Vector3(1, 2, 0);
        sprite.Transform.LocalScale = new Vector2(-1, 1);
        Shown();
        // 100 pixels a unit: the pivot, its lower left corner, mirrored to the lower right.
        Quad quad = runtime.Picture.Quads[0];
        // Quads count height from the top, WorldToScreen from the bottom: 1920 - 1160 = 760. B
        // lies one width (100) left and one height (50) up.
        Assert.Equal(new Vector2(640, 760), quad.D);
        Assert.Equal(new Vector2(540, 710), quad.B);
        Assert.Equal(new Area(0, 2, 1, 0.5f), sprite.Bounds);

        Assert.Same(camera, Camera.Main);
        Assert.Equal(new Vector3(640, 1160, 10), camera.WorldToScreen(sprite.Transform.Position));
        Assert.True(camera.WorldToScreen(new Vector3(0, 0, -11)).Z < 0);
        Assert.Equal(9.6f, camera.ViewportToWorld(new Vector3(0.5f, 1, 10)).Y, 3);
    }

    [Fact]
    public void A_second_camera_shows_its_own_layer_in_a_picture_of_its_own()
    {
        SpriteRenderer pet = Add("pet"), hero = Add("hero");
        pet.Object.Layer = 5;
        camera.CullingMask = ~(1 << 5);
        var picture = new ViewPicture(200, 100);
        Scenes.Create("second").Add(new Camera { CullingMask = 1 << 5, Target = picture, OrthographicSize = 1 });
        Assert.Equal("hero", Shown());
        Assert.Equal(pet.Sprite!.Picture.Id, Assert.Single(picture.List.Quads.ToArray()).Picture);
        // A view 2 units high on 100 pixels gives 50 pixels a unit. The sprite covers 50 by 25
        // pixels about (100, 50), so its lower left corner is at (75, 62.5).
        Assert.Equal(new Vector2(75, 62.5f), picture.List.Quads[0].D);
        hero.Object.Destroy();
        Assert.Equal("", Shown());
    }

    [Fact]
    public void A_trail_follows_fades_and_can_be_cleared()
    {
        SceneObject shot = Scenes.Create("shot");
        var trail = shot.Add(new TrailRenderer { Time = 0.2f, MinVertexDistance = 0.5f });
        for (int i = 0; i < 4; i++)
        {
            shot.Transform.Position = new Vector3(i, 0, 0);
            runtime.Step(0.05f);
        }
        Assert.Equal(4, trail.PointCount);
        Assert.True(runtime.Picture.Count >= 3);
        trail.Emitting = false;
        // The four points are now about 0.25, 0.2, 0.15 and 0.1 s old, so a life of 0.2 s leaves
        // two. With emission off no new one joins them.
        runtime.Step(0.1f);
        Assert.Equal(2, trail.PointCount);
        trail.Clear();
        runtime.Step(0.01f);
        Assert.Equal(0, runtime.Picture.Count);
    }
}
