/*
 * Checks whom a projectile hurts and when it ends, by launching motions on a TestRange battlefield
 * and reading health afterwards. A test places opponents with Enemies, launches through
 * TestRange.Launch, and runs frames with Follow or Frames until the shot is gone or a chosen
 * moment is reached. Lost then turns health into missing points. Health is not refilled between
 * two shots of one test, so later expectations add up on earlier ones.
 */
using HammerHatch.Battle;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BulletHitTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for every test case, so no row sees the units or
    /// the damage of another.
    /// </summary>
    private readonly TestRange range = new();

    public void Dispose() => range.Dispose();

    /// <summary>Opponents who stand still; shots at one of them go half a unit above its place.</summary>
    private TestUnit[] Enemies(params (float X, float Y)[] places)
    {
        // The order of the places is the order of joining and also the index that tests use for
        // targets and losses, so reordering places changes who wins a tie.
        TestUnit[] enemies = [.. places.Select(place => range.Add(UnitCamp.Enemy, place.X, place.Y))];
        range.Stand(range.Shooter);
        return enemies;
    }

    /// <summary>
    /// Counts from full health, so what was missing before the shot is included: a unit set up with
    /// 5 of 100 reads 95 while untouched and 100 once dead.
    /// </summary>
    private static int[] Lost(params TestUnit[] units) => [.. units.Select(unit => (int)(unit.MaxHealth - unit.CurrentHealth))];

    /// <summary>Strikes at (3, 0.5) at once.</summary>
    private void StrikeAt3(BulletData data, UnitBase? target = null)
    {
        // One unit of way at 1000 units a second takes 0.001 s, so the first frame of 0.01 s
        // already brings the strike.
        data.moveSpeed = 1000;
        range.Follow(range.Launch(new BulletObjectLinearImpact(), data, new Vector2(2, 0.5f), new Vector2(3, 0.5f), target));
    }

    /// <summary>
    /// Seen from x = 3 the four stand 0.15, 0.1, 0.1 and 0.5 away, and a radius of 0.2 leaves out
    /// the last. Without a target the two at 0.1 tie and index 1 wins by having joined earlier.
    /// Target 3 is out of reach, so the choice falls back to index 1 as well. Rule 1 hits all three
    /// within reach.
    /// </summary>
    [Theory]
    // Its own target comes first, then the nearest, then whoever joined first.
    [InlineData(0, 2, new[] { 0, 0, 10, 0 })]
    [InlineData(0, -1, new[] { 0, 10, 0, 0 })]
    [InlineData(0, 3, new[] { 0, 10, 0, 0 })]
    [InlineData(1, -1, new[] { 10, 10, 10, 0 })]
    public void The_row_says_who_is_hit(int rule, int target, int[] lost)
    {
        TestUnit[] enemies = Enemies((3.15f, 0), (2.9f, 0), (3.1f, 0), (3.5f, 0));
        StrikeAt3(new BulletData { attackRangeType = (BulletAttackRangeType)rule, hitRadius = 0.2f }, target < 0 ? null : enemies[target]);
        Assert.Equal(lost, Lost(enemies));
    }

    [Fact]
    public void What_lands_on_the_ground_hits_who_stands_there()
    {
        // Bodies of 0.45 take 0.65 of that in depth: with a radius of 0.35 a place reaches 0.8 across and 0.64 deep.
        TestUnit[] enemies = Enemies((3.79f, 0.5f), (3, 1.2f), (3, -0.2f));
        // The strike is at (3, 0.5). The first stands 0.79 across, just inside 0.8; the other two
        // are 0.7 off in depth, just outside 0.64.
        var data = new BulletData { attackRangeType = BulletAttackRangeType.GroundSingle };
        StrikeAt3(data);
        Assert.Equal([10, 0, 0], Lost(enemies));
        // Now 0.81 across, so the second strike reaches nobody and the 10 is still that of the
        // first.
        enemies[0].Transform.LocalPosition = new Vector3(3.81f, 0.5f, 0);
        StrikeAt3(data);
        Assert.Equal([10, 0, 0], Lost(enemies));

        // A negative radius does not switch the hit off or shrink the body: a unit 0.4 away is
        // still hit, while the one at 0.81 stays out.
        data.groundHitRadius = -1;
        enemies[2].Transform.LocalPosition = new Vector3(3.4f, 0.5f, 0);
        range.Frames(1);
        StrikeAt3(data);
        Assert.Equal([10, 0, 10], Lost(enemies));
    }

    [Theory]
    [InlineData(8, 0.1f)]
    [InlineData(30, 0.1f)]
    [InlineData(30, 0.016f)]
    public void Long_frames_do_not_carry_a_shot_past_a_body(float speed, float frame)
    {
        // At speed 30 a frame of 0.1 s moves the shot by 3, from x = 0.03 to 3.03, right over the
        // body at 2.15. Testing end points alone would miss it, so the way between them has to
        // count. The unit at 4 shows that the shot ends at the first body.
        TestUnit[] enemies = Enemies((2.15f, 0), (4, 0));
        range.Follow(range.Launch(new BulletObjectGeneric(), new BulletData { moveSpeed = speed }, new Vector2(0.03f, 0.62f), new Vector2(4, 0.62f)), frame);
        Assert.Equal([10, 0], Lost(enemies));

        // A dart that curves over the first one's place hits him as well.
        var dart = new BulletObjectArcHoming { chargeDuration = 0, arcHeight = 0 };
        // It is aimed at the second unit, yet the first takes the damage and the second none: a
        // homing shot is also stopped by whoever is in its way.
        range.Follow(range.Launch(dart, new BulletData { moveSpeed = speed }, new Vector2(0.03f, 0.5f), new Vector2(4, 0.5f), enemies[1]), frame);
        Assert.Equal([20, 0], Lost(enemies));
    }

    [Fact]
    public void A_shot_ends_with_its_time_and_with_its_combat()
    {
        TestUnit enemy = Enemies((1, 0))[0];
        var data = new BulletData { moveSpeed = 1, lifeTime = 0.3f };
        // Start and aim are the same, which leaves no direction to derive; the shot then flies
        // along +X. Negative damage is raised to 0 so that it cannot heal.
        BulletBase shot = range.Launch(new BulletObjectGeneric(), data, new Vector2(-3, 0), new Vector2(-3, 0), damage: -5);
        Assert.Equal((Vector2.UnitX, 0f), (shot.Direction, shot.Damage));
        Assert.Equal(3, range.Follow(shot, 0.1f).Count);

        data.lifeTime = 0;
        shot = range.Launch(new BulletObjectGeneric(), data, new Vector2(0.79f, 0.5f), new Vector2(2, 0.5f));
        // The new combat begins before the next frame, so a shot that only asked whether some
        // combat is running would fly on. It ends where it started, without hurting the enemy 0.21
        // away.
        BattleCombatLifetime.End();
        BattleCombatLifetime.Begin();
        Assert.Equal([new Vector2(0.79f, 0.5f)], range.Follow(shot, 0.1f));
        Assert.Equal(100, enemy.CurrentHealth);
    }

    [Fact]
    public void A_boomerang_hits_everybody_once_on_each_leg()
    {
        // The first stands close to the turning point, where both legs touch him within a few
        // frames, and must still be hit just twice. The flat way back leads over the second again;
        // the third is too far off in depth.
        TestUnit[] enemies = Enemies((5.4f, 0), (2, 0), (2, -1.2f));
        var boomerang = new BulletObjectBoomerang { returnArcHeight = 0 };
        range.Follow(range.Launch(boomerang, new BulletData { moveSpeed = 9, lifeTime = 0 }, new Vector2(0, 0.5f), new Vector2(3, 0.5f)), 0.1f);
        Assert.Equal([20, 20, 0], Lost(enemies));
    }

    [Theory]
    // seconds that it stays; health left; stunned; seconds until it is gone
    [InlineData(0, 100, false, 0.2f)]
    [InlineData(0.5f, 100, true, 0.7f)]
    [InlineData(0.5f, 5, false, 0.7f)]
    public void A_spear_holds_its_target_and_tells_when_it_is_over(float stay, float health, bool stuns, float seconds)
    {
        TestUnit[] enemies = Enemies((2, 0), (3, 0));
        enemies[1].InitHealth(100, health);
        var spear = new BulletObjectImpalingSpear();
        range.Launch(spear, new BulletData { lifeTime = 0 }, new Vector2(0, 0.5f), new Vector2(3, 0.5f), enemies[1]);
        spear.ConfigureControlSequence(0.2f, SpellControlType.Stun, stay);
        // The wait is taken before any frame runs, so that it is already pending when the spear
        // strikes and ends.
        Task<float> over = spear.WaitForControlSequenceCompletionAsync().AsTask();
        // 0.21 s, one frame past the 0.2 s configured above. A stun needs both a time to stay and
        // a target that survives the 10 damage.
        range.Frames(21, 0.01f);
        Assert.Equal(stuns, enemies[1].IsBattleControlActive);
        if (stuns)
        {
            // The stuck spear moves with its target and keeps half a unit above its place: 1 + 0.5
            // = 1.5.
            enemies[1].Transform.LocalPosition += new Vector3(0, 1, 0);
            range.Frames(1, 0.01f);
            Assert.Equal(new Vector2(3, 1.5f), TestRange.PlaceOf(spear));
        }
        // Adds up to one frame more than the given seconds; for 0.2 s nothing is left to run, for
        // 0.7 s it is 50 frames.
        range.Frames((int)(seconds * 100) - 20, 0.01f);
        Assert.False(spear.IsAlive);
        // The wait yields the health really taken, so 5 and not 10 from a target that had 5 left.
        Assert.Equal(MathF.Min(10, health), range.Complete(over));
        Assert.Equal(100, enemies[0].CurrentHealth);
    }

    [Fact]
    public void A_spear_without_a_target_or_without_a_battle_ends_its_wait_too()
    {
        TestUnit enemy = Enemies((3, 0))[0];
        // Three ways to end before the strike: the target dies, the battle ends, the spear itself
        // is destroyed. Whoever awaits the spear must be released in all of them, with 0 as
        // damage.
        foreach (Action<BulletBase> end in new Action<BulletBase>[] { _ => enemy.SetAlive(false), _ => BattleUnitRegistry.NotifyBattleEnd(), spear => spear.Object.Destroy() })
        {
            var spear = new BulletObjectImpalingSpear();
            range.Launch(spear, new BulletData(), Vector2.Zero, new Vector2(3, 0.5f), enemy);
            Task<float> over = spear.WaitForControlSequenceCompletionAsync().AsTask();
            end(spear);
            range.Frames(25, 0.01f);
            Assert.Equal(0, range.Complete(over));
        }
    }

    [Fact]
    public void A_log_throws_back_whoever_it_grazes_and_who_survives()
    {
        // Beside the lane, too far in depth, and one whom it kills.
        TestUnit[] enemies = Enemies((2, 1.2f), (3.5f, 1.33f), (3.5f, -1.3f), (2, -0.5f));
        enemies[3].InitHealth(100, 5);
        float middle = BattlefieldControl.WorldDepthCenter;
        var log = new BulletObjectRollingLog { hitDepthHalfRange = 1.31f };
        range.Launch(log, new BulletData { moveSpeed = 6, lifeTime = 0 }, new Vector2(0, middle), new Vector2(4, middle));
        // At speed 6 the log has rolled 1.44, still too far from those at x = 2, and 95 is what
        // the weak one lacked from the start. Four frames later it is at 1.68 and hits both; after
        // 24 more, at 3.12, it reaches the one at 3.5.
        range.Frames(24, 0.01f);
        Assert.Equal([0, 0, 0, 95], Lost(enemies));
        range.Frames(4, 0.01f);
        Assert.Equal([10, 0, 0, 100], Lost(enemies));
        range.Frames(24, 0.01f);
        Assert.Equal([10, 0, 10, 100], Lost(enemies));
        // Neither the one it missed nor the one it killed is thrown back.
        Assert.Equal([true, false, true, false], enemies.Select(enemy => enemy.IsBattleKnockbackActive));
        range.Follow(log);
        Assert.Equal([10, 0, 10, 100], Lost(enemies));
    }
}
