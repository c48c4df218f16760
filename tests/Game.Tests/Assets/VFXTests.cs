/*
 * Plays the shipped effects through VFXManager, with real pools and real tables but no window. The
 * constructor follows the order a battle needs: table, managers, a manifest of every effect,
 * loaded assets, and only then the effects' own preparation. Tests then step frames and read from
 * the pools which effects are still active. An effect ends by its time, by arriving, by losing an
 * object it belongs to, or by the clean-up of the battle.
 */
using HammerHatch.Assets;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Start;

namespace HammerHatch.Game.Tests.Assets;

/// <summary>The shipped effects in a battle without a window.</summary>
public sealed class VFXTests : TestGame
{
    private readonly PoolManager pools;
    private readonly GameAssetManagerBattle assets;
    private readonly VFXManager effects;
    private readonly BattleAssetManifest manifest = new();

    public VFXTests()
    {
        GameRandom.Seed(7);
        GameContent content = GameAssetSources.AddTo(Runtime, Repository.Content);
        content.Tables.Find<VFXDataCollection>("all_vfx")!.InitializeRuntime();
        pools = Scenes.Create("pools").Add<PoolManager>();
        assets = Scenes.Create("assets").Add<GameAssetManagerBattle>();
        effects = Scenes.Create("effects").Add<VFXManager>();
        // Every effect is listed as required; only "vfx_hit_blunt" asks for copies in advance, 8
        // of them, which the first test counts.
        foreach (string key in AllVFX.dictData.Keys) manifest.AddPrefab(key, BattleAssetUsage.VFX, true, "test", key == "vfx_hit_blunt" ? 8 : 0);
        // Before the assets are loaded the preparation must answer false, and the same call
        // succeeds two lines on.
        Assert.False(effects.PrepareBattleAssets(manifest));
        Assert.True(Complete(assets.PrepareAsync(manifest)));
        Assert.True(effects.PrepareBattleAssets(manifest));
    }

    /// <summary>
    /// The pool's name is the effect's key behind "vfx_world_", so the prefix "vfx" appears twice
    /// in names such as "vfx_world_vfx_hit_blunt".
    /// </summary>
    private int Active(string key) => pools.PoolActiveSize("vfx_world_" + key);

    private static SceneObject Thing(float x, float y)
    {
        SceneObject thing = Scenes.Create("thing");
        thing.Transform.Position = new Vector3(x, y, 0);
        return thing;
    }

    [Fact]
    public void An_effect_stands_where_it_was_asked_for_and_goes_after_its_time()
    {
        Assert.Equal(8, pools.PoolInactiveSize("vfx_world_vfx_hit_blunt"));
        SceneObject hit = effects.PlayVFX("vfx_hit_blunt", new Vector2(3, 2), 30, 1.5f)!;
        Assert.Equal(("vfx_hit_blunt", new Vector3(3, 2, 0), new Vector2(1.5f)), (hit.Name, hit.Transform.Position, hit.Transform.LocalScale));
        Assert.Equal(30, hit.Transform.Rotation, .001f);
        Frames(7);
        Assert.Equal(1, Active("vfx_hit_blunt"));

        // Taken back by hand and played again at once, it has its whole time before it.
        effects.ReleaseVFX(hit, VFXManageMode.Pooled);
        Assert.Same(hit, effects.PlayVFX("vfx_hit_blunt", default));
        // By now 13 frames have passed since the first play, but only 6 since the second. The
        // effect is over within 9 frames of a play, so an end left over from the first one would
        // have removed it by now.
        Frames(6);
        Assert.Equal(1, Active("vfx_hit_blunt"));
        Frames(3);
        Assert.Equal(0, Active("vfx_hit_blunt"));
    }

    [Fact]
    public void What_cannot_be_played_is_told()
    {
        Assert.Null(effects.PlayVFX("", default));
        Assert.Null(effects.PlayVFX("vfx_nothing", default));
        // A missing canvas gives two lines, one from the pool side and one from the manager that
        // got nothing back.
        Assert.Null(effects.PlayUIVFX("vfx_ui_merge", null, default));
        Assert.Equal(
            ["VFX name is null or empty!", "vfx_nothing is not included in All VFX !!!",
                "=== VFXPoolManager: UI VFX canvas root is null, vfx=vfx_ui_merge ===", "=== VFXManager: failed to create UI VFX [vfx_ui_merge] ==="], TakeLog());
        Assert.False(effects.IsBattleVFXPrepared("vfx_nothing"));
        Assert.True(effects.IsBattleVFXPrepared("vfx_hit_cut"));
    }

    [Fact]
    public void A_flight_follows_its_target_in_an_arc_and_tells_of_its_arrival()
    {
        SceneObject target = Thing(4, 0);
        SceneObject flying = effects.PlayVFX("vfx_throw", Vector2.Zero, controlObjects: [target])!;
        bool arrived = false;
        // The first flight is taken back before it arrives, and the same object flies again. A
        // callback that survived the release would fire on the second arrival and fail the test.
        flying.Get<VFXArcHandler>()!.RegisterOnArrived(() => Assert.Fail("A flight that was taken back must not call back in its next one."));
        effects.ReleaseVFX(flying.Get<VFXArcHandler>());
        Assert.Same(flying, effects.PlayVFX("vfx_throw", Vector2.Zero, controlObjects: [target]));
        flying.Get<VFXArcHandler>()!.RegisterOnArrived(() => arrived = true);
        Frames(5);
        // Halfway after 5 frames: X is 2 of 4, and Y is 1.2 from the arc alone, since start and
        // target both lie at 0.
        Assert.Equal(2, flying.Transform.Position.X, .01f);
        Assert.Equal(1.2f, flying.Transform.Position.Y, .01f);
        target.Transform.Position = new Vector3(6, 1, 0);
        Frames(4);
        Assert.False(arrived);
        // The way is measured to where the target is now: after 9 of 10 frames X is 0.9 of 6, that
        // is 5.4, and not 0.9 of the old 4.
        Assert.Equal(6 * .9f, flying.Transform.Position.X, .01f);
        Frames(1);
        Assert.True(arrived);
        // Arriving also gives the object back to its pool.
        Assert.Equal(0, Active("vfx_throw"));
    }

    [Fact]
    public void Effects_that_belong_to_something_end_with_it()
    {
        SceneObject unit = Thing(1, 0), enemy = Thing(5, 0), bullet = Thing(2, 0);
        SceneObject stars = effects.PlayVFX("vfx_stun", default, controlObjects: [unit])!;
        // The laser hangs on three objects, and losing any one should be enough; here the bullet
        // goes first, while the other two still stand.
        effects.PlayVFX("vfx_laser", default, controlObjects: [unit, enemy, bullet]);
        effects.PlayVFX("vfx_range", default, controlObjects: [enemy]);
        unit.Transform.Position = new Vector3(2, 3, 0);
        // Far longer than a hit lasts, to show that these effects do not end by time.
        Frames(40);
        Assert.Equal(unit.Transform.Position, stars.Transform.Position);
        Assert.Equal((1, 1, 1), (Active("vfx_stun"), Active("vfx_laser"), Active("vfx_range")));
        bullet.Destroy();
        // The frames let the effects notice that their object is gone.
        Frames(2);
        Assert.Equal((1, 0, 1), (Active("vfx_stun"), Active("vfx_laser"), Active("vfx_range")));
        unit.Destroy();
        enemy.Destroy();
        Frames(2);
        Assert.Equal((0, 0, 0), (Active("vfx_stun"), Active("vfx_laser"), Active("vfx_range")));
    }

    [Fact]
    public void Pieces_fly_away_from_the_blow_and_leave_dust_where_they_land()
    {
        // The control point is where the blow came from, at X 3, to the right of the pieces at X
        // 1; so they must fly left.
        SceneObject pieces = effects.PlayVFX("vfx_unit_pieces", new Vector2(1, 0), controlPoints: [new Vector2(3, 0)])!;
        Frames(8);
        // The piece itself moves over the ground, and its first child carries the height; hence
        // one position in the world and one local.
        Assert.All(pieces.Children, piece => Assert.True(piece.Transform.Position.X < 1 && piece.Children[0].Transform.LocalPosition.Y > .1f));
        Frames(8);
        // The pieces are back in their pool, and four puffs of dust have taken their place.
        Assert.Equal((0, 4), (Active("vfx_unit_pieces"), Active("vfx_dust")));
    }

    [Fact]
    public void The_end_of_a_battle_leaves_nothing_of_its_effects()
    {
        SceneObject canvas = SceneObject.Ui("canvas");
        Scenes.Active.Add(canvas);
        foreach (string key in AllVFX.dictData.Keys)
        {
            // Effects for the user interface are told by their prefix and need a canvas; the
            // others get enough points and objects for any of them, as the laser alone takes
            // three.
            if (key.StartsWith("vfx_ui_", StringComparison.Ordinal)) Assert.NotNull(effects.PlayUIVFX(key, canvas, default));
            else Assert.NotNull(effects.PlayVFX(key, default, controlPoints: [Vector2.One], controlObjects: [canvas, canvas, canvas]));
        }
        Frames(10);
        Assert.Empty(TakeLog());
        // Effects are cleaned up first and the assets released after, so that no pool still uses a
        // template that is let go.
        effects.CleanUpBattle();
        assets.ReleaseCurrentAsync();
        Frames(1);
        Assert.Empty(pools.PoolNames);
        Assert.Empty(canvas.Children);
        Assert.Equal(0, Runtime.Assets.HeldCount);
        // With the battle's assets released the key is no longer playable, although its row is
        // still in the table.
        Assert.Null(effects.PlayVFX("vfx_hit_blunt", default));
    }

    [Fact]
    public void A_steady_fight_makes_no_garbage()
    {
        new AudioDataCollection { bgmList = [], ambList = [], sfxList = [new AudioData { Name = "sfx_item_drop_metal" }], sfxGroupList = [] }.InitializeRuntime();
        Complete(Scenes.Create("sounds").Add<GameAssetManagerGeneric>().Init());
        // The sound is loaded and made ready beforehand, so that this work does not fall into the
        // measured stretch.
        Complete(Complete(GameAsset.GetAudioAsync("sfx_item_drop_metal"))!.PrepareAsync());
        Scenes.Create("audio").Add<AudioManager>();
        SceneObject unit = Thing(1, 0), enemy = Thing(5, 0);
        // The arrays are made once, out here; made inside the loop they would count as garbage
        // themselves.
        SceneObject?[] things = [enemy, unit, enemy];
        Vector2[] points = [new(3, 0)];
        string[] keys = ["vfx_hit_blunt", "vfx_hit_magic", "vfx_unit_death", "vfx_throw", "vfx_unit_pieces", "vfx_egg_shell", "vfx_spell_0003"];
        foreach (string lasting in (string[])["vfx_stun", "vfx_laser", "vfx_range"]) effects.PlayVFX(lasting, default, controlObjects: things);
        // Starts one effect in each frame, going round the seven keys, and steps the program
        // without drawing. In 150 frames each key is played 21 or 22 times.
        void Fight(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                effects.PlayVFX(keys[i % keys.Length], default, controlPoints: points, controlObjects: things);
                Runtime.Step(1 / 60f, draw: false);
            }
        }
        // Long enough for every pool to have grown to what it needs.
        Fight(1500);
        Assert.Equal(0, Garbage.Of(() => Fight(150)));
    }
}
