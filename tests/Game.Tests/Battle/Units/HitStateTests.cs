/*
 * Checks the states that take control from a unit or change how it stands: stun, knockback, push,
 * entry from outside, death and revival, aiming and riding. The tests start a state, advance the
 * battle by frames of a hundredth of a second and look at the unit in between. Where body and root
 * must be told apart, WithBody first gives the unit a separate visual root.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class HitStateTests : IDisposable
{
    /// <summary>
    /// Durations translate directly into frames: a stun of 0.2 seconds lasts 20 of them.
    /// </summary>
    private const float Frame = 0.01f;

    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// A child object serves as the visual root, so that a movement of the body can be told from
    /// one of the unit itself. Init must run before any knockback or push that the test wants to
    /// see.
    /// </summary>
    private static UnitBase WithBody(TestUnit unit)
    {
        SceneObject root = unit.Object, body = root.AddChild("visual");
        unit.Init(unit.RuntimeData, root.Transform, body.Transform, body.Transform);
        return unit;
    }

    [Fact]
    public void A_new_stun_replaces_the_rest_of_the_old_one()
    {
        TestUnit unit = battle.Add(UnitCamp.Enemy, 0, 0);
        Assert.False(unit.TryApplyBattleStun(0));
        Assert.True(unit.TryApplyBattleStun(0.5f));
        battle.Frames(40, Frame);
        // The new stun starts at 0.4 seconds and ends at 0.6. At 0.55 the old one would be over,
        // yet control is still held; at 0.62 it is free, so the times are neither added nor is the
        // longer one kept.
        unit.TryApplyBattleStun(0.2f);
        battle.Frames(15, Frame);
        Assert.True(unit.IsBattleControlActive);
        battle.Frames(7, Frame);
        Assert.False(unit.IsBattleControlActive);
    }

    [Fact]
    public void A_stunned_walker_stands_and_then_walks_on()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, -2, 0), walker = battle.Add(UnitCamp.Enemy, 0, 0);
        battle.Stand(hero);
        walker.SetBattleMoveDirection(Vector2.UnitX);
        // The direction set before the stun must survive it. Of the 45 frames 20 are lost, and
        // about 25 remain for walking.
        walker.TryApplyBattleStun(0.2f);
        battle.Frames(15, Frame);
        Assert.Equal(0, walker.Place.X, 3);
        battle.Frames(30, Frame);
        Assert.InRange(walker.Place.X, 0.3f, 0.6f);
    }

    [Fact]
    public void A_swing_moves_only_the_body()
    {
        UnitBase unit = WithBody(battle.Add(UnitCamp.Enemy, 2, 0));
        Vector3 place = unit.RootTransform!.Position;
        // The vector gives only the direction: its length is 3, but the body swings out by the
        // distance of 1 and up by 0.5. The loop runs 45 frames, longer than the 40 of the swing,
        // so that the return is seen as well.
        Assert.True(unit.TryApplyBattleKnockback(new Vector2(-3, 0), 1, 0.4f, 0.5f, BattleKnockbackMode.VisualOnly));
        float left = 0, high = 0;
        for (int i = 0; i < 45; i++)
        {
            battle.Frames(1, Frame);
            left = MathF.Min(left, unit.VisualRoot!.LocalPosition.X);
            high = MathF.Max(high, unit.VisualRoot.LocalPosition.Y);
        }
        Assert.Equal((-1, 0.5f), (MathF.Round(left, 2), MathF.Round(high, 2)));
        Assert.Equal((place, Vector3.Zero, false), (unit.RootTransform.Position, unit.VisualRoot!.LocalPosition, unit.IsBattleKnockbackActive));
    }

    [Fact]
    public void A_throw_ends_at_the_edge_and_in_super_armour_never_begins()
    {
        UnitBase unit = WithBody(battle.Add(UnitCamp.Enemy, 0, 0));
        // A distance of 50 would lead far off the field, so the edge has to stop the throw. The
        // stun comes during the throw and must outlast it: after 0.3 seconds it is still active.
        unit.TryApplyBattleKnockback(Vector2.UnitY, 50, 0.2f, 0, BattleKnockbackMode.MoveRoot);
        unit.TryApplyBattleStun(0.5f);
        battle.Frames(30, Frame);
        Assert.InRange(unit.RootTransform!.Position.Y, 1, 1.7f);
        Assert.True(unit.IsBattleControlActive);

        UnitBase armoured = WithBody(battle.Add(UnitCamp.Enemy, 0, 0, data => data.hasSuperArmor = true));
        // Super armour refuses the knockback but not the stun.
        Assert.False(armoured.TryApplyBattleKnockback(Vector2.UnitY, 1, 0.2f, 0, BattleKnockbackMode.MoveRoot));
        Assert.True(armoured.TryApplyBattleStun(0.1f));
    }

    [Fact]
    public void The_body_finds_back_to_its_place_from_a_push_within_a_throw()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        UnitBase unit = WithBody(battle.Add(UnitCamp.Enemy, 0, 0));
        unit.PlayHitDisplacement(hero);
        battle.Frames(5, Frame);
        // Both stand on one point: the push goes to the right.
        Assert.Equal(0.3f, unit.VisualRoot!.LocalPosition.X, 2);
        // The swing begins while the body is still pushed aside, and a second push follows within
        // it. The body must return to its true rest place, not to the spot where the swing found
        // it.
        unit.TryApplyBattleKnockback(Vector2.UnitX, 1, 0.2f, 1, BattleKnockbackMode.VisualOnly);
        unit.PlayHitDisplacement(hero);
        battle.Frames(30, Frame);
        Assert.Equal(Vector3.Zero, unit.VisualRoot.LocalPosition);
    }

    [Fact]
    public void Who_comes_from_outside_can_be_met_once_he_is_there()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), enemy = battle.Add(UnitCamp.Enemy, 3, 1);
        battle.Stand(hero);
        // The enemy already stands at 3, so there is no way to walk and it can be targeted at
        // once.
        enemy.ConfigureBattleEntry(3);
        enemy.BeginConfiguredBattleEntry();
        Assert.True(enemy.isTargetable);

        enemy.ConfigureBattleEntry(2);
        enemy.BeginConfiguredBattleEntry();
        enemy.OnBattleStart();
        // Starting the battle doesn't start the brain of a unit that is still walking in; it may
        // neither act nor be targeted before it arrives.
        Assert.Equal((false, true, false), (enemy.isTargetable, enemy.IsBattleMoving, enemy.BattleBrain!.IsRunning));
        // The way is 1 long and takes about half a second, so arrival falls between frame 49 and
        // frame 52.
        battle.Frames(49, Frame);
        Assert.False(enemy.isTargetable);
        battle.Frames(3, Frame);
        Assert.Equal((true, false, true), (enemy.isTargetable, enemy.IsBattleMoving, enemy.BattleBrain.IsRunning));
        Assert.Equal(2, enemy.Place.X, 2);
    }

    [Fact]
    public void Who_cannot_walk_stays_outside_and_says_so()
    {
        TestUnit enemy = battle.Add(UnitCamp.Enemy, 3, 0, data => data.attributes!.SetBase(AttributeType.MoveSpeed, 0));
        // Older messages are taken out first, since Single below accepts exactly one.
        battle.TakeLog();
        enemy.ConfigureBattleEntry(0);
        enemy.BeginConfiguredBattleEntry();
        Assert.StartsWith("=== UnitBase: 场外入场需要配置单位移动速度 unit=", Assert.Single(battle.TakeLog()));
        // Without speed the entry can't begin, and the unit must stay targetable, or nobody could
        // ever defeat it.
        Assert.True(enemy.isTargetable);
    }

    [Fact]
    public void Revived_it_stands_there_with_full_health()
    {
        TestUnit enemy = battle.Add(UnitCamp.Enemy, 0, 0);
        enemy.SetAlive(false);
        Assert.False(enemy.Object.Active);
        enemy.SetAlive(true);
        Assert.Equal((true, true, 100f), (enemy.Object.Active, enemy.isTargetable, enemy.CurrentHealth));
    }

    [Fact]
    public void A_shooter_drops_his_aim_when_he_walks_and_the_rooted_never_walks()
    {
        TestUnit shooter = battle.AddRanged(UnitCamp.Ally, 0, 0), fighter = battle.Add(UnitCamp.Ally, 0, 1);
        TestUnit rooted = battle.Add(UnitCamp.Enemy, 1, 0, data => data.isStationary = true);
        battle.Stand(shooter);
        foreach (TestUnit unit in new[] { shooter, fighter })
        {
            // An animated attack stays pending until its strike, which gives the walk something to
            // cancel. The shooter loses it, the fighter keeps it.
            unit.animated = true;
            unit.PerformBattleAttack(rooted);
            unit.SetBattleMoveDirection(Vector2.UnitX);
        }
        rooted.SetBattleMoveDirection(Vector2.UnitX);
        Assert.Equal((false, true, false), (shooter.HasPendingBattleAttack, fighter.HasPendingBattleAttack, rooted.IsBattleMoving));
    }

    [Fact]
    public void Only_its_own_mount_lets_a_rider_down()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        var told = new List<bool>();
        hero.OnMountStateChanged += (_, mounted) => told.Add(mounted);
        object first = new(), second = new();
        hero.BindMount(first);
        // Changing from one mount to another tells nothing new. Letting go of the first is then
        // ignored, because the second one carries the hero.
        hero.BindMount(second);
        hero.UnbindMount(first);
        Assert.True(hero.IsMounted);
        hero.UnbindMount(second);
        Assert.Equal([true, false], told);
    }
}
