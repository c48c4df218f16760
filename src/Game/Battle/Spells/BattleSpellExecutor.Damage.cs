/*
 * Applies spell damage and healing to health in single strokes and returns what really changed.
 * Targets come from a locked list, a circle or a lane; all three add up ApplyDamage, which ends in
 * ApplyFixedSpellDamage. Damage and healing both read the health before and after, so the sums
 * count the effect and not the amount asked for.
 */
using HammerHatch.Spells;

namespace HammerHatch.Battle;

// What a tune costs its targets at once: a given amount, which neither misses nor meets defence. Each returns the health that was lost.
public static partial class BattleSpellExecutor
{
    /// <summary>
    /// A target that has fallen since it was locked adds 0.
    /// </summary>
    private static float DamageLockedTargets(BattleSpellRuntimeState state, UnitBase caster, List<UnitBase> targets)
    {
        float applied = 0;
        foreach (UnitBase target in targets) applied += ApplyDamage(state, caster, target);
        return applied;
    }

    /// <summary>Everybody whose body reaches into a circle.</summary>
    private static float DamageArea(BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, Vector3 center)
    {
        using PooledList<UnitBase> targets = TakeEligibleTargets(data, caster);
        float applied = 0;
        foreach (UnitBase target in targets.Items)
        {
            // Squares are compared to save the root: radius 2 and body 0.5 reach 2.5, so a squared
            // distance up to 6.25 is a hit, the edge included.
            float reach = data.ResolvedEffectRadius + target.BodyRadius;
            if (SquaredDistance(target.GetCenterPosition(), center) <= reach * reach) applied += ApplyDamage(state, caster, target);
        }
        return applied;
    }

    /// <summary>Everybody whose body reaches into a lane across the battlefield.</summary>
    private static float DamagePiercingLine(BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, float centerY)
    {
        using PooledList<UnitBase> targets = TakeEligibleTargets(data, caster);
        float applied = 0;
        foreach (UnitBase target in targets.Items)
        {
            // Only the distance in Y counts, wherever the target stands along the lane. The line
            // width is added to each side of the centre.
            float reach = BattlefieldControl.ResolveBodyDepthRadius(target.BodyRadius) + data.ResolvedLineWidth;
            if (MathF.Abs(target.GetCenterPosition().Y - centerY) <= reach) applied += ApplyDamage(state, caster, target);
        }
        return applied;
    }

    private static float ApplyDamage(BattleSpellRuntimeState state, UnitBase caster, UnitBase? target) =>
        ApplyFixedSpellDamage(caster, target, ResolveDamage(state), playHitDisplacement: true);

    private static float ResolveDamage(BattleSpellRuntimeState state) => MathF.Max(0, state.ResolvedEffectValue);

    private static float ApplyFixedSpellDamage(UnitBase caster, UnitBase? target, float damage, bool playHitDisplacement)
    {
        // Written as a negation so that NaN is turned away together with 0 and less.
        if (!IsStanding(target) || !(damage > 0)) return 0;
        float before = target.CurrentHealth;
        target.ApplyBattleDamage(new BattleDamageRequest(caster, damage, BattleDamageKind.SkillDirect, category: BattleDamageCategory.None, playHitDisplacement: playHitDisplacement));
        return MathF.Max(0, before - target.CurrentHealth);
    }

    /// <returns>The health that was missing and is back.</returns>
    private static float ApplyHealing(UnitBase? target, float amount)
    {
        // Mirrors the damage: a unit that lacks 10 and can take no more counts 10, even if 25 was
        // offered.
        if (!IsStanding(target) || !(amount > 0)) return 0;
        float before = target.CurrentHealth;
        target.Heal(amount);
        return MathF.Max(0, target.CurrentHealth - before);
    }
}
