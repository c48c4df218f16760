namespace HammerHatch.Stats;

/// <summary>The arithmetic of hits and cooldowns, in single precision.</summary>
public static class BattleCombatFormula
{
    public const float DefenseWeight = 1.0f;

    /// <summary>A hit deals at least this, or <see cref="MinimumAttackDamageRatio"/> of the attack where that is less.</summary>
    public const float MinimumFlatDamage = 5.0f;
    public const float MinimumAttackDamageRatio = 0.05f;
    public const float BaseCriticalDamageMultiplier = 1.5f;
    public const float MinimumCooldownSeconds = 0.1f;

    public static float CalculateDps(float damage, float attackInterval) => attackInterval > 0 ? MathF.Max(0, damage) / attackInterval : 0;

    public static float CalculateHitChance(float dodgeRate) => 1 - Math.Clamp(dodgeRate, 0, AttributeUtility.MaximumDodgeRate);

    public static float CalculateCriticalChance(float criticalRate) => Math.Clamp(criticalRate, 0, AttributeUtility.MaximumCriticalRate);

    public static float CalculateCriticalDamageMultiplier(float criticalDamageBonus) => MathF.Max(0, criticalDamageBonus) + BaseCriticalDamageMultiplier;

    public static float CalculateCooldown(float baseCooldownSeconds, float cooldownReduction) =>
        MathF.Max(MinimumCooldownSeconds, MathF.Max(0, baseCooldownSeconds) / (1 + MathF.Max(0, cooldownReduction)));

    /// <summary>The share of a hit that defence lets through.</summary>
    public static float CalculateDefenseDamageMultiplier(float attack, float defense, float defenseWeight)
    {
        float a = MathF.Max(0, attack);
        return a <= 0 ? 0 : a / (a + MathF.Max(0, defense) * MathF.Max(0, defenseWeight));
    }

    public static float CalculateMinimumDamage(float attack) => MathF.Min(MinimumFlatDamage, MathF.Max(0, attack) * MinimumAttackDamageRatio);

    public static float CalculateFinalDamage(float attack, float defense, bool isCritical, float damageMultiplier, float criticalDamageMultiplier)
    {
        float a = MathF.Max(0, attack), m = MathF.Max(0, damageMultiplier);
        if (a <= 0 || m <= 0) return 0;
        float damage = m * (a * CalculateDefenseDamageMultiplier(a, defense, DefenseWeight));
        if (isCritical) damage = MathF.Max(BaseCriticalDamageMultiplier, criticalDamageMultiplier) * damage;
        return MathF.Max(CalculateMinimumDamage(a), damage);
    }

    /// <summary>The final damage as the whole number that is taken from the target's health.</summary>
    public static int CalculateAppliedDamage(float attack, float defense, bool isCritical, float damageMultiplier, float criticalDamageMultiplier)
    {
        float damage = CalculateFinalDamage(attack, defense, isCritical, damageMultiplier, criticalDamageMultiplier);
        return damage <= 0 ? 0 : Math.Max(UtilityNumberRule.RoundFinalAttribute(damage), (int)MathF.Ceiling(CalculateMinimumDamage(attack)));
    }

    /// <summary>What a hit heals the attacker, never more than is missing.</summary>
    public static float CalculateLifesteal(float damageDealt, float lifestealRate, float missingHealth) =>
        MathF.Min(MathF.Max(0, damageDealt) * Math.Clamp(lifestealRate, 0, 1), MathF.Max(0, missingHealth));
}
