using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Every enemy and the body of every pet.</summary>
public sealed class UnitObjectCommon : UnitObject
{
    /// <summary>World units a second where the attribute says nothing.</summary>
    public float moveSpeed = 1.2f;

    /// <summary>World units where the attribute says nothing.</summary>
    public float fallbackRangedAttackRange = 0.8f;

    /// <summary>Whether it turns to where it walks.</summary>
    public bool faceMoveDirection = true;

    protected override float FallbackMoveSpeed => moveSpeed;

    protected override float FallbackRangedAttackRange => fallbackRangedAttackRange;

    protected override bool ShouldMoveWithoutTarget => Camp == UnitCamp.Enemy && BattlefieldFlowControl.AllowsEnemyEntryMovement;

    protected override float ForwardDirectionX => Camp == UnitCamp.Enemy ? -1 : 0;

    protected override bool FaceMoveDirection => faceMoveDirection;

    protected override void OnInit()
    {
        base.OnInit();
        PlayShowcaseIdle();
    }
}
