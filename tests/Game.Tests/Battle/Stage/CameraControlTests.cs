/*
 * Checks how CameraControl turns wishes for zoom and offset, a followed target and shakes into the
 * place and size of one camera. Wishes are kept by name with a duration and a priority; a duration
 * of 0 takes effect at once, others are watched frame by frame. The constructor calls Init before
 * it binds the camera, which starts at height 5.5.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.World;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class CameraControlTests : TestGame
{
    private readonly CameraControl control;
    private readonly Camera camera;
    private readonly Transform hero;

    public CameraControlTests()
    {
        SceneObject eye = Scenes.Create("eye");
        eye.Transform.Position = new Vector3(0, 5.5f, -10);
        camera = eye.Add(new Camera { IsMain = true });
        control = Scenes.Create("control").Add<CameraControl>();
        control.Init();
        control.BindMainCamera(camera);
        hero = Scenes.Create("hero").Transform;
    }

    private Vector3 Place => camera.Transform.Position;

    [Fact]
    public void Of_several_wishes_the_highest_priority_holds_and_then_the_latest()
    {
        // Both have priority 0, so the later one holds. When it is cleared, the earlier 0.92
        // returns, and the size is the basic 8.5 divided by the zoom.
        control.SetViewZoom("battle_mode", 0.92f, 0, 0);
        control.SetViewZoom("battle_presentation", 1.2f, 0, 0);
        Assert.Equal(1.2f, control.CurrentViewZoom);
        Assert.True(control.ClearViewZoom("battle_presentation", 0));
        Assert.Equal(8.5f / 0.92f, camera.OrthographicSize, 4);

        // Priority 1 holds against the 0.8 that is set later with priority 0.
        control.SetViewZoom("boss", 1.4f, 0, 1);
        control.SetViewZoom("battle_mode", 0.8f, 0, 0);
        Assert.Equal(1.4f, control.CurrentViewZoom);
        // A negative zoom, a blank name and an unknown name are refused even at a higher priority.
        // The log holds two entries at the end, so one of the three refusals is silent.
        Assert.False(control.SetViewZoom("battle_mode", -1, 0, 2));
        Assert.False(control.SetViewZoom(" ", 1, 0, 2));
        Assert.False(control.ClearViewZoom("nobody", 0));

        // They outlive the camera for which they were made.
        control.Clear();
        control.BindMainCamera(camera);
        Assert.Equal(1.4f, control.CurrentViewZoom);
        control.ClearAllViewAdjustments(0);
        Assert.Equal(8.5f, camera.OrthographicSize);
        Assert.Equal(2, TakeLog().Length);
    }

    [Fact]
    public void It_follows_along_the_march_only_and_glides_to_another_view_even_in_a_pause()
    {
        hero.Position = new Vector3(4, 1, 0);
        control.Follow(hero, new Vector3(0.65f, 0, 0), snap: true);
        Assert.Equal(new Vector3(4.65f, 2.5f, -10), Place);

        // The glide must run on unscaled time. Ten frames of 0.05 are half of its second, so the
        // height has gone from 2.5 to 1.5, half of the way down by 2.
        Time.Scale = 0;
        Assert.True(control.SetViewOffset("page", new Vector3(0, -2, 0), 1, 0));
        Frames(10);
        Assert.Equal(1.5f, Place.Y, 3);
        Frames(10);
        Assert.Equal(0.5f, Place.Y, 3);

        // Whoever takes over begins where the camera is.
        control.FollowSmoothly(hero, Vector3.Zero, 1);
        // A frame without length shows the starting point: still 4.65, no jump to the hero at 4.
        // The 21 frames after it last just over the one second of the glide.
        Frames(1, 0);
        Assert.Equal(4.65f, Place.X, 3);
        Frames(21);
        Assert.Equal(4, Place.X, 3);
        control.StopFollow();
        hero.Position = Vector3.Zero;
        Frames(5);
        Assert.Equal(4, Place.X, 3);
    }

    [Theory]
    [InlineData(1.0f, 0.2f)]
    [InlineData(-2, 0)]
    [InlineData(-3, -0.4f)]
    public void A_fighter_may_move_within_a_band_before_the_camera_does(float fighter, float expected)
    {
        hero.Position = new Vector3(fighter, 0, 0);
        // The band reaches from -2.6 to 0.8 around the camera, with its ends given in reverse. A
        // fighter at 1.0 is 0.2 beyond it and at -3 it is 0.4, and the camera moves by just that
        // much; -2 lies within.
        control.FollowHorizontallyWithinWorldDeadZone(hero, new Vector2(0.8f, -2.6f), 0);
        Frames(1);
        Assert.Equal(expected, Place.X, 5);
        Assert.Equal(5.5f, Place.Y);
    }

    [Fact]
    public void Shaking_is_bounded_and_leaves_the_camera_where_it_was()
    {
        var strong = new CameraShakeData { positionStrength = new Vector2(5, 5), duration = 0.5f };
        // Too far from the camera to be felt, so it is refused.
        Assert.False(control.PlayShake(strong, new Vector3(100, 0, 0)));
        Assert.True(control.PlayShake(strong, Vector3.Zero));
        Assert.True(control.PlayShake(strong, Vector3.Zero));
        Vector3 rest = Place;
        float farthest = 0;
        for (int i = 0; i < 40; i++)
        {
            Frames(1, 0.01f);
            farthest = MathF.Max(farthest, Vector3.Distance(rest, Place));
        }
        // Two shakes of strength 5 together stay within about 0.55. The lower bound proves that
        // the camera shook at all.
        Assert.InRange(farthest, 0.2f, 0.5501f);
        // Brings the time to 0.6 seconds, past the duration of 0.5; the place must then match
        // exactly, with no drift left over.
        Frames(20, 0.01f);
        Assert.Equal(rest, Place);
    }

    [Fact]
    public void A_broken_zoom_in_the_configuration_falls_back()
    {
        var config = new CameraConfig { defaultBattleZoom = 1.1f, arenaZoom = 3, campaignZoom = float.PositiveInfinity };
        // A finite zoom that is too large is cut to 1.5, whereas an infinite one gives way to the
        // default of 1.1.
        Assert.Equal((1.5f, 1.1f), (config.ResolveBattleZoom(BattleEntrySource.Arena), config.ResolveBattleZoom(BattleEntrySource.Campaign)));
    }
}
