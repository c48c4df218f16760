/*
 * Collects the opponents whom a tune may reach and picks one of them by chance or by distance.
 * TakeEligibleTargets filters the registry's list through IsInsideTargetScope, and
 * FindSelectedTarget chooses from what is left. CanExecute uses the same filter, but the choice is
 * made anew at each call, so units may have moved or fallen in between.
 */
using HammerHatch.Spells;

namespace HammerHatch.Battle;

// Whom a tune may reach, and whom it picks.
public static partial class BattleSpellExecutor
{
    /// <summary>Whether it settles on one opponent when it begins, and strikes where he stood then.</summary>
    private static bool RequiresLockedTarget(SpellEffectType effectType) => effectType is SpellEffectType.SingleTargetDamage or SpellEffectType.TargetAreaDamage
        or SpellEffectType.RepeatedRandomTargetDamage or SpellEffectType.RepeatedTargetAreaDamage or SpellEffectType.PiercingLineDamage or SpellEffectType.ProjectileRainDamage;

    /// <summary>All whom it may reach now.</summary>
    private static PooledList<UnitBase> TakeEligibleTargets(BattleSpellData data, UnitBase caster)
    {
        // The caller takes over this list and has to dispose it.
        PooledList<UnitBase> opponents = BattleUnitRegistry.TakeOpponents(caster);
        List<UnitBase> units = opponents.Items;
        // Runs backwards, because RemoveAt moves later entries down and a forward loop would skip
        // one after each removal.
        for (int i = units.Count - 1; i >= 0; i--)
            if (!IsInsideTargetScope(data, caster, units[i])) units.RemoveAt(i);
        return opponents;
    }

    /// <summary>The one whom it picks, or null.</summary>
    private static UnitBase? FindSelectedTarget(BattleSpellData data, UnitBase caster)
    {
        using PooledList<UnitBase> targets = TakeEligibleTargets(data, caster);
        List<UnitBase> units = targets.Items;
        if (units.Count == 0) return null;
        if (data.enemySelectionMode == SpellEnemySelectionMode.Random) return units[GameRandom.Source.Next(units.Count)];
        Vector3 from = (caster.RootTransform ?? caster.Transform).Position;
        UnitBase nearest = units[0];
        float best = float.MaxValue;
        foreach (UnitBase unit in units)
        {
            float distance = SquaredDistance(unit.GetCenterPosition(), from);
            // At equal distance the earlier one in the list stays.
            if (distance >= best) continue;
            nearest = unit;
            best = distance;
        }
        return nearest;
    }

    private static bool IsInsideTargetScope(BattleSpellData data, UnitBase caster, UnitBase target)
    {
        if (!IsStanding(target)) return false;
        switch (data.enemyTargetScope)
        {
            case SpellEnemyTargetScope.Global:
                return true;
            case SpellEnemyTargetScope.ActiveBattlefield:
                return BattlefieldControl.IsInsideActiveBattlefield((target.RootTransform ?? target.Transform).Position);
            // Any scope not named above is measured by the caster's search range.
            default:
                float range = caster.ResolveBattleTargetSearchRange();
                // Both sides are squared, which spares the root. With a range of 5, a target 3
                // across and 4 up gives 25 <= 25 and is still reached.
                return SquaredDistance(target.GetCenterPosition(), caster.GetCenterPosition()) <= range * range;
        }
    }

    /// <summary>In the picture, x and y.</summary>
    private static float SquaredDistance(Vector3 a, Vector3 b) => Vector2.DistanceSquared(new Vector2(a.X, a.Y), new Vector2(b.X, b.Y));
}
