/*
 * Units and weapons are rated in two separate ways. For units, CalculateRaw takes the root,
 * DisplayScale stretches it and Calculate rounds it; weapons use damage per second times a fixed
 * interval, without root or scale. Both weight ranged damage through CalculateEffectiveDamage, and
 * both stop at the largest number of their result type.
 */
namespace HammerHatch.Stats;

/// <summary>The strength of a unit or a weapon as one number. What cannot be counted gives 0, never an error.</summary>
public static class PowerFormula
{
    public const int Version = 3;

    /// <summary>A ranged attacker is hit less: its damage counts more.</summary>
    public const double RangedDamagePowerMultiplier = 1.6;
    /// <summary>
    /// A weapon with 10 damage every 0.5 seconds makes 20 a second, so its power is 20 × 2.5 = 50.
    /// </summary>
    public const double WeaponPowerReferenceAttackInterval = 2.5;
    /// <summary>
    /// DisplayScale follows from these values: the raw strength is √(20 × (20 + 20) / 1) ≈ 28.28,
    /// so the scale is 150 / 28.28 ≈ 5.3. Changing one of them shifts the power of all units.
    /// </summary>
    public const double ReferenceHealth = 20.0;
    public const double ReferenceDamage = 20.0;
    public const double ReferenceDefense = 20.0;
    public const double ReferenceAttackInterval = 1.0;
    public const double ReferencePower = 150.0;

    /// <summary>Brings the reference unit to the reference power.</summary>
    public static readonly double DisplayScale =
        ReferencePower / CalculateRaw(ReferenceHealth, ReferenceDamage, ReferenceDefense, ReferenceAttackInterval, UnitAttackType.Melee);

    /// <summary>Root of health × (damage + defence) / seconds between attacks.</summary>
    public static double CalculateRaw(double health, double damage, double defense, double attackInterval, UnitAttackType attackType)
    {
        if (!IsFinite(health) || !IsFinite(damage) || !IsFinite(defense) || !IsFinite(attackInterval) || attackInterval <= 0 || health <= 0) return 0;
        // Negative damage or defence counts as 0, so either one alone still gives strength.
        double strength = CalculateEffectiveDamage(damage, attackType) + Math.Max(0, defense);
        // The root dampens growth: four times the health gives twice the power. A product too
        // large for a double becomes 0.
        return strength <= 0 ? 0 : Math.Sqrt(PositiveFinite(health * strength / attackInterval));
    }

    public static double CalculateUnrounded(
        double health, double damage, double defense, double attackInterval, UnitAttackType attackType = UnitAttackType.Melee) =>
        PositiveFinite(CalculateRaw(health, damage, defense, attackInterval, attackType) * DisplayScale);

    public static long Calculate(double health, double damage, double defense, double attackInterval, UnitAttackType attackType = UnitAttackType.Melee)
    {
        double power = CalculateUnrounded(health, damage, defense, attackInterval, attackType);
        // Checked before the cast, which could not hold such a value. Halves go up: 150.5 gives
        // 151.
        return power >= long.MaxValue ? long.MaxValue : (long)Math.Round(power, MidpointRounding.AwayFromZero);
    }

    public static bool IsFinite(double value) => double.IsFinite(value);

    public static double CalculateEffectiveDamage(double damage, UnitAttackType attackType = UnitAttackType.Melee) =>
        PositiveFinite(damage * (attackType == UnitAttackType.Ranged ? RangedDamagePowerMultiplier : 1));

    public static double CalculateEffectiveDps(double damage, double attackInterval, UnitAttackType attackType = UnitAttackType.Melee) =>
        attackInterval > 0 && IsFinite(attackInterval) ? PositiveFinite(CalculateEffectiveDamage(damage, attackType) / attackInterval) : 0;

    public static int CalculateWeaponPower(double damage, double attackInterval, UnitAttackType attackType = UnitAttackType.Melee)
    {
        double power = CalculateEffectiveDps(damage, attackInterval, attackType) * WeaponPowerReferenceAttackInterval;
        return power >= int.MaxValue ? int.MaxValue : (int)Math.Round(power, MidpointRounding.AwayFromZero);
    }

    /// <summary>
    /// NaN fails the comparison with 0, so it ends as 0 like negative and infinite values.
    /// </summary>
    private static double PositiveFinite(double value) => value > 0 && IsFinite(value) ? value : 0;
}
