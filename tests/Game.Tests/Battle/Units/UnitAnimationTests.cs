/*
 * Checks which animation a unit shows when attacks, movement, stun, joy, riding and weapon sets
 * meet. The constructor creates a real player with its weapon, and the tests give orders to its
 * UnitAnimationHandler and read the outcome from the Animator. Time passes only through Frames, so
 * a state can be checked just before and just after its end.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class UnitAnimationTests : ShippedBattle
{
    private readonly UnitBase unit;
    private readonly UnitAnimationHandler animation;
    private readonly Animator animator;

    public UnitAnimationTests()
    {
        unit = Complete(BattleUnitControl.CreatePlayerUnit("", "", "battle_gear_weapon_b_0001", "", false))!;
        animation = unit.Object.Get<UnitAnimationHandler>()!;
        animator = animation.animator!;
    }

    private string State => animator.CurrentState.Name;

    [Fact]
    public void An_attack_goes_back_to_walking_and_joy_waits_for_its_end()
    {
        Assert.Equal(0.71f, animation.AttackCommitTimeout, 4);
        animation.PlayAttack();
        animation.SetMoving(true);
        animation.PlayWin();
        // Neither the walk nor the win breaks off the running attack. The win is remembered and
        // comes first once the attack ends, between 0.70 and 0.73 seconds.
        Assert.Equal(("Attack", true), (State, animation.IsAttackPlaying));
        Frames(70, 0.01f);
        Assert.Equal("Attack", State);
        Frames(3, 0.01f);
        Assert.Equal(("Win", false), (State, animation.IsAttackPlaying));

        animation.PlayHurt();
        Frames(40, 0.01f);
        // The order to move from before the attack still holds, so the hurt animation ends in
        // walking.
        Assert.Equal("Walk", State);
        animation.PlayHappy();
        Assert.Equal("Happy", State);
    }

    [Fact]
    public void A_stunned_pose_is_frozen_and_forgets_what_it_was_about()
    {
        animation.PlayAttack();
        Frames(10, 0.01f);
        animation.SetStunned(true);
        float at = animator.CurrentState.NormalizedTime;
        Frames(100, 0.01f);
        // The pose stays at the same point for a whole second, yet the attack counts as over.
        Assert.Equal(("Attack", at, false), (State, animator.CurrentState.NormalizedTime, animation.IsAttackPlaying));
        animation.SetStunned(false);
        // After the stun the unit stands idle at normal speed; the frozen attack is not resumed.
        Assert.Equal(("Idle", 1f), (State, animator.Speed));
        animation.PlayDie();
        Frames(200, 0.01f);
        // Two seconds later the unit still lies there: death doesn't fall back to idle.
        Assert.Equal("Die", State);
    }

    [Fact]
    public void A_rider_sits_still()
    {
        object mount = new();
        animation.SetMoving(true);
        unit.BindMount(mount);
        animation.SetMoving(true);
        // Moving doesn't start the walk of a mounted unit: the base state stays idle with the
        // riding pose laid over it.
        Assert.Equal(("Idle", "Ride"), (State, animator.Overlay));
        Assert.False(unit.Object.FindObject("shadow")!.Active);
        unit.UnbindMount(mount);
        animation.SetMoving(true);
        Assert.Equal(("Walk", null), (State, animator.Overlay));
        Assert.True(unit.Object.FindObject("shadow")!.Active);
    }

    [Fact]
    public void An_incomplete_set_changes_nothing()
    {
        AnimationController before = animator.Controller!;
        animation.ConfigureWeaponAnimation(new PlayerAnimationSetData { Name = "half", idleClip = "hero_bow/Idle" });
        Assert.Equal("=== UnitAnimationHandler: 武器动画套装无效 data=half, error=九个动画片段必须全部配置。 ===", Assert.Single(TakeLog()));
        var set = new PlayerAnimationSetData { Name = "odd" };
        // All nine clips are filled, so the check gets past completeness and finds that the attack
        // clip lacks its strike event.
        set.idleClip = set.walkClip = set.rushClip = set.attackClip = set.hurtClip = set.dieClip = set.happyClip = set.loseClip = set.winClip = "hero_bow/Idle";
        Assert.False(set.TryValidate(out string error));
        Assert.Equal("攻击动画缺少 OnAnimationAttackCommit 事件。", error);
        // The attack clip doesn't loop, which is wrong for walking. The missing event remains too,
        // so this also shows that looping is checked first.
        set.walkClip = "hero_bow/Attack";
        set.TryValidate(out error);
        Assert.Equal("待机和移动动画必须开启 Loop Time。", error);
        // The rejected set must leave the controller that was in use.
        Assert.Same(before, animator.Controller);
    }
}
