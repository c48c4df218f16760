/*
 * Links the battle logic of UnitBase to a UnitAnimationHandler. The overrides pass attacks,
 * wounds, death, movement and stun on to the handler, and answer the base's questions about attack
 * timing and death duration from it. Without a handler the calls do nothing and the answers fall
 * back to fixed or inherited values.
 */
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>A unit that shows by its animations what it does, and strikes when they do.</summary>
public abstract class UnitObject : UnitBase, IShowcaseFigure
{
    /// <summary>Found on the same object where it is not set.</summary>
    public UnitAnimationHandler? animationHandler;

    protected override bool UsesAnimationAttackCommitEvent => animationHandler?.HasAttackCommitEvent ?? false;

    protected override bool IsAttackPresentationPlaying => animationHandler?.IsAttackPlaying ?? false;

    protected override float AttackCommitTimeout => animationHandler?.AttackCommitTimeout ?? base.AttackCommitTimeout;

    protected override float DeathPresentationDuration => animationHandler?.DeathPresentationDuration ?? 0;

    /// <summary>Stands on a page instead of fighting.</summary>
    public void PlayShowcaseIdle()
    {
        // FindAnimation also fills the field, so it must come before the calls that read the field
        // directly.
        FindAnimation()?.Init(this);
        animationHandler?.SetMoving(false);
        animationHandler?.Refresh(0);
    }

    public void PlayShowcaseHappy()
    {
        FindAnimation()?.PlayHappy();
        animationHandler?.Refresh(0);
    }

    protected override void OnAttack(UnitBase target) => animationHandler?.PlayAttack();

    protected override void OnUnitDamaged(float damage, UnitBase? source)
    {
        // The hurt animation gives way to death and to a pending attack, whose strike may hang on
        // its animation.
        if (damage > 0 && CurrentHealth > 0 && !HasPendingAttackAnimation && ShouldPlayHurtAnimation) animationHandler?.PlayHurt();
    }

    protected override void OnUnitDied(UnitBase? source) => animationHandler?.PlayDie();

    protected override void OnMoveStateChanged(bool moving) => animationHandler?.SetMoving(moving);

    protected override void OnBattleStunStateChanged(bool stunned) => animationHandler?.SetStunned(stunned);

    /// <summary>
    /// Searches until a handler is found, then keeps it.
    /// </summary>
    protected UnitAnimationHandler? FindAnimation() => animationHandler ??= Object.Get<UnitAnimationHandler>();
}
