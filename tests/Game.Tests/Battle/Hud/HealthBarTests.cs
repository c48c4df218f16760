/*
 * Checks the health bars over actors by driving a running battle world. A test asks the bar
 * manager for an actor's bar, hurts, heals or moves that actor, lets frames pass where the bar
 * needs time, and reads its alpha, fills, colour and place. The manager comes out of the Hud that
 * the base class builds, so it can be fetched as soon as the constructor body runs.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.World;

namespace HammerHatch.Game.Tests.Battle;

public sealed class HealthBarTests : HudGame
{
    private readonly HUDUnitHealthBarManager bars;

    public HealthBarTests() => bars = Hud.Get<HUDUnitHealthBarManager>()!;

    [Fact]
    public void Only_the_hurt_have_a_bar_and_the_dead_have_none()
    {
        Dummy bucket = Actor(100);
        HUDUnitHealthBar bar = bars.CreateUnitHealthBar(bucket, null)!;
        Assert.Equal(0, bar.canvasGroup!.Alpha);
        // Asking again for the same actor hands back the bar it has, so callers may ask twice
        // without doubling it.
        Assert.Same(bar, bars.CreateUnitHealthBar(bucket, null));

        Hurt(bucket, 40);
        Frames(3, 0.1f);
        Assert.Equal(1, bar.canvasGroup.Alpha);
        Frames(2, 0.1f);
        Assert.Equal(0.6f, bar.healthBarFill.FillAmount, 3);
        // A hit of 40 out of 100 brings the main fill to 0.6 within half a second, while the
        // delayed fill is still on its way down and needs up to another second.
        Assert.InRange(bar.healthBarDelay.FillAmount, 0.61f, 1);
        Frames(10, 0.1f);
        Assert.Equal(0.6f, bar.healthBarDelay.FillAmount, 3);
        bucket.Heal(100);
        Frames(10, 0.1f);
        Assert.Equal((1, 1), (bar.canvasGroup.Alpha, bar.healthBarFill.FillAmount));

        // No frame passes between the killing blow and the check, so the bar has to go within the
        // damage call itself.
        Hurt(bucket, 1000);
        Assert.False(bar.Exists());
    }

    [Theory]
    [InlineData(TeamType.Red, 10, "F8405F", false)]
    [InlineData(TeamType.Blue, 100, "74CB3C", false)]
    [InlineData(TeamType.Blue, 60, "E3B725", false)]
    [InlineData(TeamType.Blue, 10, "F95752", true)]
    public void Friends_turn_red_and_blink_when_they_are_near_death(TeamType team, float health, string color, bool blinks)
    {
        Dummy actor = Actor(100, team);
        HUDUnitHealthBar bar = bars.CreateUnitHealthBar(actor, null)!;
        if (health < 100) Hurt(actor, 100 - health);
        Assert.Equal((color, blinks), (bar.healthBarFill.Color.ToString(), bar.PlayerIsDanger!.Enabled));
    }

    [Fact]
    public void A_bar_stays_over_its_actor_and_vanishes_behind_the_camera()
    {
        Dummy actor = Actor(100);
        HUDUnitHealthBar bar = bars.CreateUnitHealthBar(actor, null)!;
        // An unhurt actor's bar has alpha 0, so without this the check behind the camera would
        // pass for the wrong reason.
        bar.Show(0);
        actor.Transform.Position = new Vector3(2, 1, 0);
        Frames(1);
        Vector3 expected = Camera.Main!.WorldToScreen(new Vector3(2, 1.2f, 0));
        Assert.Equal((expected.X, expected.Y), (bar.Transform.Position.X, bar.Transform.Position.Y));
        // The camera stands at z -10 and looks at the origin, which puts -30 behind it.
        actor.Transform.Position = new Vector3(0, 0, -30);
        Frames(1);
        Assert.Equal(0, bar.canvasGroup!.Alpha);
        actor.Transform.Position = Vector3.Zero;
        Frames(1);
        Assert.Equal(1, bar.canvasGroup.Alpha);
    }

    [Fact]
    public void The_winner_has_no_bar_over_his_cheering()
    {
        var unit = new TestUnit();
        SceneObject root = Scenes.Create("winner");
        root.Add<UnitAnchorHandler>();
        root.Add(unit);
        unit.Init(new UnitRuntimeData { unitId = "winner" }, null, null, null);
        unit.OnPreviewEnd();
        HUDUnitHealthBar bar = Assert.Single(Hud.FindAll<HUDUnitHealthBar>(includeInactive: false));
        unit.PlayVictoryOutro();
        Frames(1);
        Assert.False(bar.Exists());
    }

    private static void Hurt(Dummy actor, float damage) => actor.TakeDamage(damage, Vector3.Zero, null, false, null);

    private static Dummy Actor(float health, TeamType team = TeamType.Red)
    {
        Dummy actor = Scenes.Create("dummy").Add(new Dummy { team = team });
        actor.InitHealth(health, -1);
        return actor;
    }

    private sealed class Dummy : ActorBase;
}
