using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>All that decides one hit.</summary>
/// <param name="Attack">Attack value of the hit.</param>
/// <param name="Defense">The target's defence.</param>
/// <param name="DodgeRate">The target's dodge.</param>
/// <param name="CriticalRate">The attacker's chance of a critical hit.</param>
/// <param name="CriticalDamageMultiplier">The attacker's factor of critical hits.</param>
/// <param name="LifestealRate">Share of the dealt damage that heals the attacker.</param>
/// <param name="TargetCurrentHealth">The target's health before the hit.</param>
/// <param name="AttackerMissingHealth">What the attacker lacks to full health.</param>
/// <param name="DamageMultiplier">All factors of the hit together.</param>
/// <param name="HitChanceModifier">Added to the chance to hit.</param>
public readonly record struct BattleCombatContext(
    float Attack,
    float Defense,
    float DodgeRate,
    float CriticalRate,
    float CriticalDamageMultiplier,
    float LifestealRate,
    float TargetCurrentHealth,
    float AttackerMissingHealth,
    float DamageMultiplier,
    float HitChanceModifier);

/// <summary>What came of one hit.</summary>
public readonly record struct BattleCombatResult(bool IsHit, bool IsCritical, int FinalDamage, float LifestealAmount)
{
    public static BattleCombatResult Missed => default;
}

/// <summary>Decides whether a hit lands and is critical, and what it deals.</summary>
public static class BattleCombatResolver
{
    /// <summary>Draws the rolls, the hit before the critical; a certain outcome draws nothing.</summary>
    /// <param name="context">The hit.</param>
    /// <param name="random">A seeded source, or null for that of the game.</param>
    public static BattleCombatResult Resolve(in BattleCombatContext context, Random? random = null)
    {
        if (!RollChance(HitChance(context), random)) return BattleCombatResult.Missed;
        return BuildHitResult(context, RollChance(BattleCombatFormula.CalculateCriticalChance(context.CriticalRate), random));
    }

    /// <summary>The same with given rolls from 0 to 1.</summary>
    public static BattleCombatResult Resolve(in BattleCombatContext context, float hitRoll, float criticalRoll)
    {
        if (!RollChance(HitChance(context), hitRoll)) return BattleCombatResult.Missed;
        return BuildHitResult(context, RollChance(BattleCombatFormula.CalculateCriticalChance(context.CriticalRate), criticalRoll));
    }

    public static bool RollChance(float chance, Random? random = null) =>
        chance > 0 && (chance >= 1 || (random ?? GameRandom.Source).NextSingle() < chance);

    public static bool RollChance(float chance, float roll) => chance > 0 && (chance >= 1 || Math.Clamp(roll, 0, 1) < chance);

    public static BattleCombatResult BuildHitResult(in BattleCombatContext context, bool isCritical)
    {
        int damage = BattleCombatFormula.CalculateAppliedDamage(
            context.Attack, context.Defense, isCritical, context.DamageMultiplier, context.CriticalDamageMultiplier);
        float dealt = MathF.Min(MathF.Max(0, context.TargetCurrentHealth), damage);
        float lifesteal = BattleCombatFormula.CalculateLifesteal(dealt, context.LifestealRate, context.AttackerMissingHealth);
        return new BattleCombatResult(true, isCritical, damage, lifesteal);
    }

    // Accuracy may lift the chance above 1; it is not held again.
    private static float HitChance(in BattleCombatContext context) =>
        BattleCombatFormula.CalculateHitChance(context.DodgeRate) + context.HitChanceModifier;
}
