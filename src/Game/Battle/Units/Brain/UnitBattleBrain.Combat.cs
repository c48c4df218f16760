namespace HammerHatch.Battle;

// Its steps and its strikes. It always faces its target, wherever it walks.
public partial class UnitBattleBrain
{
    /// <summary>Walks on along the battlefield, if it is one who does. Nobody leaves a fight behind him: it would never end.</summary>
    protected virtual void MoveWithoutTarget()
    {
        float forward = owner.BattleForwardDirectionX;
        bool walks = owner.ShouldBattleMoveWithoutTarget && MathF.Abs(forward) > float.Epsilon;
        if (walks && BattlefieldFlowControl.IsCombatActive && BattleUnitRegistry.FindNearestOpponent(owner, 0) is { } nearest
            && (nearest.GroundPosition.X - owner.GroundPosition.X) * forward < 0) forward = -forward;
        owner.SetBattleMoveDirection(walks ? new Vector2(forward, 0) : Vector2.Zero);
    }

    /// <summary>One frame with a target: up to it or to a place around it, and a strike whenever it may.</summary>
    protected virtual void UpdateCombatWithTarget(float deltaTime)
    {
        UnitBase target = lockedTarget!;
        Vector2 delta = target.GroundPosition - owner.GroundPosition;
        float range = owner.ResolveBattleAttackRange(target);
        bool isInRange = delta.LengthSquared() <= range * range;

        Vector2 place = default;
        bool canAttack = true;
        bool hasPlace = !IsOwnerRanged && BattleEngagementControl.TryResolvePosition(owner, target, range, out place, out canAttack);
        if (isInRange && (!hasPlace || canAttack && !BattleEngagementControl.MustMakeRoom(owner, place)))
        {
            owner.SetBattleMoveDirection(Vector2.Zero);
            owner.SetBattleFacingDirection(delta.X);
            TryPerformReadyAttack(deltaTime, delta);
            return;
        }
        if (!hasPlace) MoveInDirection(delta);
        else
        {
            float tolerance = BattleEngagementControl.ResolveArrivalTolerance(owner);
            bool hasArrived = BattleEngagementControl.HasArrived(owner, place);
            bool isDuel = BattleEngagementControl.IsContactPair(owner, target);
            if (canAttack)
            {
                // Its target moved out of reach: straight after it.
                if (!isInRange && (isDuel || hasArrived)) MoveInDirection(delta);
                else MoveTowardsPosition(place, tolerance, deltaTime);
            }
            else
            {
                if (isInRange && isDuel && TryPerformReadyAttack(deltaTime, delta)) return;
                if (hasArrived) owner.SetBattleMoveDirection(Vector2.Zero);
                else MoveTowardsPosition(place, tolerance, deltaTime);
            }
        }
        owner.SetBattleFacingDirection(delta.X);
    }

    protected void MoveInDirection(Vector2 direction) =>
        owner.SetBattleMoveDirection(direction.LengthSquared() > UnitBase.SmallestDirection ? Vector2.Normalize(direction) : Vector2.Zero);

    /// <summary>Walks to a place and stops exactly there.</summary>
    protected void MoveTowardsPosition(Vector2 destination, float arrivalTolerance, float deltaTime)
    {
        Vector2 way = destination - owner.GroundPosition;
        float near = MathF.Max(MathF.Max(0, deltaTime) * owner.BattleMoveSpeed, arrivalTolerance);
        if (way.LengthSquared() > near * near)
        {
            MoveInDirection(way);
            return;
        }
        owner.SetBattleMoveDirection(Vector2.Zero);
        owner.SnapToBattlePosition(destination);
    }

    /// <summary>Strikes once the time since the last strike is over; it passes only while this is called, and during attacks.</summary>
    protected bool TryPerformReadyAttack(float deltaTime, Vector2 targetDelta)
    {
        attackTimer -= deltaTime;
        if (attackTimer > 0) return false;
        owner.SetBattleMoveDirection(Vector2.Zero);
        owner.SetBattleFacingDirection(targetDelta.X);
        BattleCombatDiagnostics.RecordAttack(owner, lockedTarget);
        owner.PerformBattleAttack(lockedTarget);
        attackTimer = owner.ResolveBattleAttackInterval();
        return true;
    }
}
