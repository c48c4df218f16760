using System.Numerics;
using HammerHatch.Battle.Presentation;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Battle.Units;

// Its normal attacks: begun by the brain, dealt when the animation strikes.
public partial class UnitBase
{
    private const float ShortestCommitTimeout = 0.05f;

    /// <summary>Starts a normal attack.</summary>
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
        if (!UsesAnimationAttackCommitEvent) ApplyAttackDamage(target);
    }

    /// <summary>Hits a target with its own damage.</summary>
    public void ApplyAttackDamage(UnitBase? target)
    {
        if (!IsValidBattleTarget(target)) return;
        BattleAudio.PlayWeaponRelease(this);
        target!.TakeDamage(Damage, this);
    }

    /// <summary>The animation strikes.</summary>
    public void CommitPendingAnimationAttack()
    {
        PendingAnimationAttack attack = pendingAnimationAttack;
        ClearPendingAnimationAttack();
        if (attack.isActive) ApplyAttackDamage(attack.target);
    }

    /// <summary>Strikes although the animation did not, once it has had its time.</summary>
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

    /// <summary>Where a shot at the target goes.</summary>
    public Vector3 ResolveRangedTargetPosition(UnitBase? target) =>
        target == null ? (RootTransform ?? Transform).Position : target.ResolveBulletTargetPosition(BulletData is not { IsAreaAttack: true } and not { IsGroundSingleAttack: true });

    public Vector3 ResolveBulletTargetPosition(bool isSingleTarget) => (isSingleTarget ? TargetPoint?.Position : null) ?? GetCenterPosition();
}
