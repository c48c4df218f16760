/*
 * Checks the game's own figures as they are drawn and moved: planted feet, facing, worn and held
 * gear, a rider within a mount's layers, and a full battle that must not allocate. Figures
 * supplies the drawings, clips and puppets, read once. The tests that need motion put renderers
 * and animators on scene objects, advance them through the runtime or a manual clock, and measure
 * attached objects or the quads of runtime.Picture. Crowd fills the scene that the allocation test
 * then steps.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Tests.Animation;

public sealed class PuppetTests : IDisposable
{
    private readonly EngineRuntime runtime = new();

    public void Dispose() => runtime.Quit();

    /// <summary>Every figure and every weapon kind of the hero.</summary>
    private static IEnumerable<(string Figure, AnimationController Controller)> Cast() =>
        Figures.Clips.Figures.Where(name => name != "hero" && Figures.Puppets.Find(name) != null)
            .Select(name => (name, Figures.Puppets.ControllerOf(name)!))
            .Concat(Figures.Clips.Rigs.Where(rig => rig.StartsWith("hero_", StringComparison.Ordinal)).Select(rig => ("hero", Figures.Clips.Controller(rig))));

    [Fact]
    public void Feet_stand_still_on_the_ground_while_their_owner_walks()
    {
        const float onGround = 0.004f, mostSliding = 0.025f; // world units
        string[] legs = ["leg_front", "leg_back", "foreleg_front", "foreleg_back"];
        var faults = new List<string>();
        int standing = 0;
        foreach ((string name, AnimationController controller) in Cast())
        {
            PuppetFigure figure = Figures.Puppets.Find(name)!;
            CastRow row = Figures.Puppets.RowOf(name)!.Value;
            if (row.Rig is "stump" or "flyer" or "roller" or "mount_glide") continue; // they make no steps
            SceneObject walker = Scenes.Create(name);
            var puppet = walker.Add(new PuppetRenderer { Figure = figure, Unit = row.Size / 100, WalkSpeed = row.Speed });
            var animator = walker.Add(new Animator { Controller = controller, Clock = AnimatorClock.Manual });
            var feet = legs.Where(figure.Has).Select(leg =>
            {
                SceneObject foot = walker.AddChild(leg);
                // The offset lowers the marker by the leg's height over the ground, so a foot.Y
                // near 0 means that the foot is down.
                puppet.Attach(leg, foot, new Vector2(0, -figure.FromGround(leg).Y * puppet.Unit));
                return foot;
            }).ToArray();
            foreach (string state in controller.States.Where(state => state is "Walk" or "Rush" or "walk"))
            {
                animator.CrossFade(state, 0);
                animator.Advance(0.2f);
                var landed = new float?[feet.Length];
                for (int frame = 0; frame < 120; frame++)
                {
                    animator.Advance(1 / 120f);
                    // Clip and walker move by the same 1/120 s, so a planted foot has to swing
                    // back under the body as fast as the body goes forward.
                    walker.Transform.Position += new Vector3(row.Speed / 120, 0, 0);
                    for (int i = 0; i < feet.Length; i++)
                    {
                        Vector3 foot = feet[i].Transform.Position;
                        // Null means in the air; the frame of landing sets the place that later
                        // frames are held to. A foot that landed at X 1.000 and is now at 1.030 is
                        // a fault, and 1.030 becomes its new place, so one slide is not reported
                        // again on each later frame.
                        if (foot.Y > onGround) landed[i] = null;
                        else if (landed[i] is not { } place) landed[i] = foot.X;
                        else if (MathF.Abs(foot.X - place) > mostSliding)
                        {
                            faults.Add($"{name} {state}: {feet[i].Name} slides {foot.X - place:0.000}");
                            landed[i] = foot.X;
                        }
                        else standing++;
                    }
                }
            }
            walker.DestroyNow();
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        // Guards against a pass with nothing measured: two feet add at most 2 × 119 = 238 in one
        // state, as the landing frame does not count, so many walks have to take part.
        Assert.True(standing > 5000);
    }

    [Fact]
    public void Every_figure_looks_right_whichever_way_it_was_drawn()
    {
        foreach (string name in (string[])["hero", "unit_002_common_01_fire"])
        {
            PuppetFigure figure = Figures.Puppets.Find(name)!;
            Assert.True(figure.FromGround("face").X > 0, name);
        }
        Assert.Null(Figures.Puppets.Find("unit_002_common_01_nothing"));
    }

    [Fact]
    public void What_is_worn_covers_and_what_is_held_follows_the_hand()
    {
        PuppetFigure plain = Figures.Puppets.Find("hero")!;
        // The helmet is picked by what it hides, not by its number; First throws when none hides
        // the hair.
        string helmet = Figures.Art.Files.First(file => file.StartsWith("hero/battle_gear_helmet", StringComparison.Ordinal)
            && Figures.Art.Find(file)!.Parts.Any(part => part.Hides.Contains("hair")));
        PuppetFigure armed = Figures.Puppets.Find("hero", [helmet], "battle_gear_weapon_d_0001")!;
        static bool ShowsHair(PuppetFigure figure) => figure.Pictures.Any(picture => picture is ArtPicture { Key.Part: "hair" });
        Assert.True(ShowsHair(plain));
        Assert.False(ShowsHair(armed));

        SceneObject hero = Scenes.Create("hero"), shot = hero.AddChild("shot");
        // Mirroring puts the bow at negative X, so the attached object has to follow the flip of
        // its owner.
        hero.Transform.LocalScale = new Vector2(-1, 1);
        var puppet = hero.Add(new PuppetRenderer { Figure = armed, Unit = 0.01f });
        var animator = hero.Add(new Animator { Controller = Figures.Clips.Controller("hero_bow"), Clock = AnimatorClock.Manual });
        puppet.Attach("bullet_point", shot);
        Vector3 before = shot.Transform.Position;
        Assert.True(before.X < -0.5f && before.Y > 0.5f, $"the bow stands at {before}");
        animator.Play("Attack", 0.3f);
        animator.Advance(0.2f);
        Assert.True(Vector3.Distance(before, shot.Transform.Position) > 0.05f);
    }

    [Fact]
    public void A_rider_sits_between_the_mount_and_its_near_side()
    {
        Scenes.Create("camera").Add(new Camera { OrthographicSize = 9 });
        SceneObject mount = Scenes.Create("mount");
        var puppet = mount.Add(new PuppetRenderer { Figure = Figures.Puppets.Find("mount_001") });
        mount.Add(new Animator { Controller = Figures.Puppets.ControllerOf("mount_001") });
        runtime.Step(0.02f);
        // The quads of the mount alone; the foreground must split these and not add to them, so
        // with the rider the count is whole + 1.
        int whole = runtime.Picture.Count;
        var front = mount.AddChild("front").Add(new PuppetForeground { Puppet = puppet, SortingOrder = 2 });
        var rider = Scenes.Create("rider").Add(new SpriteRenderer { Sprite = new Sprite("rider", Picture.White), SortingOrder = 1, Unit = 1 });
        runtime.Step(0.02f);
        int[] pictures = [.. runtime.Picture.Quads.ToArray().Select(quad => quad.Picture)];
        int at = Array.IndexOf(pictures, rider.Sprite!.Picture.Id);
        Assert.Equal(whole + 1, pictures.Length);
        Assert.InRange(at, 1, pictures.Length - 2);
        // Without the foreground the whole mount is drawn below the rider's order of 1, so the
        // rider's quad comes last.
        front.Enabled = false;
        runtime.Step(0.02f);
        Assert.Equal(rider.Sprite.Picture.Id, runtime.Picture.Quads[^1].Picture);
    }

    [Fact]
    public void A_steady_battle_allocates_nothing()
    {
        Crowd.Fill();
        // Four seconds let the particles, which live 1 s, reach a steady number before the 5 s
        // that are measured.
        for (int i = 0; i < 240; i++) runtime.Step(1 / 60f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 300; i++) runtime.Step(1 / 60f);
        }));
        // An empty picture might allocate nothing too, so the count shows that the crowd was
        // really drawn.
        Assert.True(runtime.Picture.Count > 500, $"{runtime.Picture.Count} quads");
    }
}

/// <summary>A full battlefield: 25 figures in motion and some 300 particles over a land.</summary>
internal static class Crowd
{
    public static void Fill()
    {
        Scenes.Create("camera").Add(new Camera { IsMain = true, OrthographicSize = 8.5f });
        Scenes.Create("land").Add(new LandRenderer { Theme = new LandTheme(Figures.Art, "hay_hills"), ShowGround = true });
        string[] names = ["hero", "pet_leaf_common", "unit_001_common_01_fire", "unit_003_common_01_leaf", "unit_101_epic"];
        for (int i = 0; i < 25; i++)
        {
            string name = names[i % names.Length];
            SceneObject unit = Scenes.Create(name);
            // Integer division makes rows of six: unit 8 stands at (-1, -1), and unit 24 alone in
            // the last row at (-3, 2).
            unit.Transform.Position = new Vector3(i % 6 - 3, i / 6 - 2, 0);
            // Higher rows get lower orders, so the units further down cover those above them.
            unit.Add(new SortingGroup { SortingOrder = -i });
            SceneObject view = unit.AddChild("view");
            view.Add(new PuppetRenderer { Figure = Figures.Puppets.Find(name), Effect = i % 7 == 0 ? new RendererEffect(0, default, Rgba.White) : null });
            view.Add(new Animator { Controller = Figures.Puppets.ControllerOf(name), FirstState = "Walk" });
        }
        // A rate of 60 with a life of exactly 1 s keeps about 60 particles alive in each of the 5
        // systems, some 300 in all.
        var style = new ParticleStyle { Name = "dust", Drawings = ["fx_dust", "fx_ember"], Rate = 60, Loops = true, Life = new Vector2(1, 1), Speed = new Vector2(0.5f, 2), Spin = new Vector2(-90, 90) };
        for (int i = 0; i < 5; i++) Scenes.Create("particles").Add(new ParticleSystem(style, Figures.Effects));
    }
}
