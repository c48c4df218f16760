using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What it shoots or throws. A volley goes on by itself and never outlives its combat.
public partial class UnitBase
{
    /// <summary>Shoots at a target, if it may fight it.</summary>
    public Task FireRangedAttackAsync(UnitBase? target) =>
        IsValidBattleTarget(target) ? FireRangedAttackAsync(target, ResolveRangedTargetPosition(target), false) : Task.CompletedTask;

    /// <summary>Shoots all projectiles of one attack, each with the same damage.</summary>
    /// <param name="fallbackTargetPosition">Where they go without a target.</param>
    /// <param name="preserveThrowingRelease">What is thrown flies also when its target fell, at the next one or at its place.</param>
    public async Task FireRangedAttackAsync(UnitBase? target, Vector3 fallbackTargetPosition, bool preserveThrowingRelease)
    {
        int combat = BattleCombatLifetime.Version;
        CancellationToken combatEnd = BattleCombatLifetime.Token;
        if (!BattleCombatLifetime.IsCurrent(combat) || !preserveThrowingRelease && !IsValidBattleTarget(target)) return;

        BattleAudio.PlayWeaponRelease(this);
        BulletEmissionSettings? emission = RuntimeData?.bulletEmission;
        int count = emission?.ResolvedProjectileCount ?? 1;
        float interval = emission?.ResolvedProjectileInterval ?? 0;
        float damage = Damage * (emission?.ResolvedDamageScalePerProjectile ?? 1);
        Vector3 aim = fallbackTargetPosition;
        for (int i = 0; i < count; i++)
        {
            if (i > 0 && interval > 0)
            {
                try { await Wait.Seconds(interval, combatEnd); }
                catch (OperationCanceledException) { return; }
            }
            if (!this.Exists() || isDead || !BattleCombatLifetime.IsCurrent(combat)) return;
            RefreshRangedReleaseTarget(ref target, ref aim, preserveThrowingRelease);
            if (!preserveThrowingRelease && !IsValidBattleTarget(target)) return;
            await FireSingleRangedProjectileAsync(target, damage, aim);
        }
    }

    /// <summary>Makes one projectile, which then flies and hits on its own.</summary>
    private ValueTask<BulletBase?> FireSingleRangedProjectileAsync(UnitBase? target, float projectileDamage, Vector3 targetPosition)
    {
        Vector3 from = ResolveBulletSpawnPosition(target);
        var direction = new Vector2(targetPosition.X - from.X, targetPosition.Y - from.Y);
        return BulletData == null
            ? BulletControl.CreateBulletAsync(this, target, from, direction, targetPosition)
            : BulletControl.CreateBulletAsync(BulletData, this, target, projectileDamage, from, direction, targetPosition);
    }
}
