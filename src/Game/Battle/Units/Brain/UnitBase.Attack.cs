using HammerHatch.Stats;

namespace HammerHatch.Battle;

// Its normal attacks: begun by the brain, dealt when the animation strikes. What flies is in the other file.
public partial class UnitBase
{
    private const float ShortestCommitTimeout = 0.05f;

    /// <summary>Starts a normal attack. One that still winds up against a target that stands is left to its end.</summary>
    public void PerformBattleAttack(UnitBase? target)
    {
        if (!IsValidBattleTarget(target)) return;
        if (UsesAnimationAttackCommitEvent)
        {
            if (pendingAnimationAttack.isActive && IsAttackPresentationPlaying && IsValidBattleTarget(pendingAnimationAttack.target)) return;
            pendingAnimationAttack = new PendingAnimationAttack
            {
                isActive = true,
                target = target,
                targetPosition = ResolveRangedTargetPosition(target),
                commitDeadline = Time.Now + MathF.Max(AttackCommitTimeout, ShortestCommitTimeout),
            };
        }
        OnBattleNormalAttack?.Invoke(this, target!);
        OnAttack(target!);
        if (UsesAnimationAttackCommitEvent) return;
        if (AttackType == UnitAttackType.Ranged) FireRangedAttackAsync(target).Forget();
        else ApplyAttackDamage(target);
    }

    /// <summary>Hits a target with its own damage.</summary>
    public void ApplyAttackDamage(UnitBase? target)
    {
        if (!IsValidBattleTarget(target)) return;
        BattleAudio.PlayWeaponRelease(this);
        target!.TakeDamage(Damage, this);
    }

    /// <summary>The animation strikes: the hit lands or the shot flies, if the target still stands. A thrown weapon flies anyway.</summary>
    public void CommitPendingAnimationAttack()
    {
        PendingAnimationAttack attack = pendingAnimationAttack;
        ClearPendingAnimationAttack();
        if (!attack.isActive) return;
        if (AttackType != UnitAttackType.Ranged)
        {
            ApplyAttackDamage(attack.target);
            return;
        }

        UnitBase? target = attack.target;
        Vector3 aim = attack.targetPosition;
        bool isThrown = IsThrowingWeapon;
        RefreshRangedReleaseTarget(ref target, ref aim, isThrown);
        if (!isThrown && !IsValidBattleTarget(target)) return;
        SetBattleFacingDirection(aim.X - GroundPosition.X);
        FireRangedAttackAsync(target, aim, isThrown).Forget();
    }

    /// <summary>Strikes although the animation did not say so, once it has had its time.</summary>
    /// <param name="force">Without waiting for that time.</param>
    public void TryCommitExpiredAnimationAttack(bool force)
    {
        if (!pendingAnimationAttack.isActive || !force && Time.Now < pendingAnimationAttack.commitDeadline) return;
        hasLoggedAttackCommitFallback = true;
        CommitPendingAnimationAttack();
    }

    public void ClearPendingAnimationAttack() => pendingAnimationAttack = default;

    /// <summary>Drops an attack on a target that it no longer fights; what is thrown flies anyway.</summary>
    public void CancelPendingAttackForTarget(UnitBase? target)
    {
        if (target != null && pendingAnimationAttack.target == target && !IsThrowingWeapon) ClearPendingAnimationAttack();
    }

    /// <summary>Where a shot at the target goes; without one, its own place.</summary>
    public Vector3 ResolveRangedTargetPosition(UnitBase? target) => target.Exists()
        ? target.ResolveBulletTargetPosition(BulletData is not { attackRangeType: not Stats.BulletAttackRangeType.Single })
        : (RootTransform ?? Transform).Position;

    /// <summary>Where shots at this unit go: at its body, or at the point that its template names.</summary>
    public Vector3 ResolveBulletTargetPosition(bool isSingleTarget) => (isSingleTarget ? TargetPoint?.Position : null) ?? GetCenterPosition();

    /// <summary>Aims anew at the moment of release.</summary>
    /// <param name="allowThrowingRetarget">Whether the nearest opponent in range takes the place of a target that fell.</param>
    private void RefreshRangedReleaseTarget(ref UnitBase? target, ref Vector3 aim, bool allowThrowingRetarget)
    {
        if (target.Exists() && target.RootTransform != null) aim = ResolveRangedTargetPosition(target);
        if (!allowThrowingRetarget || IsValidBattleTarget(target)) return;
        target = BattleUnitRegistry.FindNearestOpponent(this, ResolveBattleAttackRange());
        if (target != null) aim = ResolveRangedTargetPosition(target);
    }
}
