using HammerHatch.Battle.Field;

namespace HammerHatch.Battle.Units;

/// <summary>Every enemy and the body of every pet.</summary>
public sealed class UnitObjectCommon : UnitBase
{
    /// <summary>World units a second where the attribute says nothing.</summary>
    public float moveSpeed = 1.2f;

    /// <summary>World units where the attribute says nothing.</summary>
    public float fallbackRangedAttackRange = 0.8f;

    /// <summary>Whether it turns to where it walks.</summary>
    public bool faceMoveDirection = true;

    /// <summary>Found on the same object where it is not set.</summary>
    public UnitAnimationHandler? animationHandler;

    protected override float FallbackMoveSpeed => moveSpeed;

    protected override float FallbackRangedAttackRange => fallbackRangedAttackRange;

    protected override bool ShouldMoveWithoutTarget => Camp == UnitCamp.Enemy && BattlefieldFlowControl.AllowsEnemyEntryMovement;

    protected override float ForwardDirectionX => Camp == UnitCamp.Enemy ? -1 : 0;

    protected override bool FaceMoveDirection => faceMoveDirection;

    protected override bool UsesAnimationAttackCommitEvent => animationHandler?.HasAttackCommitEvent ?? false;

    protected override bool IsAttackPresentationPlaying => animationHandler?.IsAttackPlaying ?? false;

    protected override float AttackCommitTimeout => animationHandler?.AttackCommitTimeout ?? base.AttackCommitTimeout;

    protected override float DeathPresentationDuration => animationHandler?.DeathPresentationDuration ?? 0;

    /// <summary>Stands on a page instead of fighting.</summary>
    public void PlayShowcaseIdle()
    {
        animationHandler ??= Object.Get<UnitAnimationHandler>();
        animationHandler?.Init(this);
        animationHandler?.SetMoving(false);
        animationHandler?.Refresh(0);
    }

    protected override void OnInit()
    {
        base.OnInit();
        PlayShowcaseIdle();
    }

    protected override void OnAttack(UnitBase target) => animationHandler?.PlayAttack();

    protected override void OnUnitDamaged(float damage, UnitBase? source)
    {
        if (damage > 0 && CurrentHealth > 0 && !HasPendingAttackAnimation && ShouldPlayHurtAnimation) animationHandler?.PlayHurt();
    }

    protected override void OnUnitDied(UnitBase? source) => animationHandler?.PlayDie();

    protected override void OnMoveStateChanged(bool moving) => animationHandler?.SetMoving(moving);

    protected override void OnBattleStunStateChanged(bool stunned) => animationHandler?.SetStunned(stunned);
}
