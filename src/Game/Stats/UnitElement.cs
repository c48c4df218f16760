/*
 * Works out how the elements of attacker and defender change damage. HasAdvantage holds the
 * winning pairs, Resolve asks it in both directions, and ResolveDamageMultiplier turns the answer
 * into 1.5, 0.5 or 1. Nothing is stored, but the order of arguments matters: the attacker comes
 * first.
 */
namespace HammerHatch.Stats;

public enum UnitElement
{
    None = 0,
    Leaf = 1,
    Water = 2,
    Fire = 3,
    Wind = 4,
    Light = 5,
    Dark = 6,
}

public enum UnitElementRelation
{
    Neutral = 0,
    Advantage = 1,
    Disadvantage = 2,
}

/// <summary>Leaf beats water, water beats fire, fire beats wind, wind beats leaf; light and dark beat each other.</summary>
public static class UnitElementRules
{
    public const float AdvantageDamageMultiplier = 1.5f;
    public const float DisadvantageDamageMultiplier = 0.5f;
    public const float NeutralDamageMultiplier = 1.0f;

    public static UnitElementRelation Resolve(UnitElement attacker, UnitElement defender)
    {
        // The attacker is asked first, which settles Light against Dark: both directions win, so
        // that pair gives 1.5 either way. Leaf against Wind fails here but wins in reverse, hence
        // 0.5.
        if (HasAdvantage(attacker, defender)) return UnitElementRelation.Advantage;
        return HasAdvantage(defender, attacker) ? UnitElementRelation.Disadvantage : UnitElementRelation.Neutral;
    }

    public static float ResolveDamageMultiplier(UnitElement attacker, UnitElement defender) => Resolve(attacker, defender) switch
    {
        UnitElementRelation.Advantage => AdvantageDamageMultiplier,
        UnitElementRelation.Disadvantage => DisadvantageDamageMultiplier,
        _ => NeutralDamageMultiplier,
    };

    /// <summary>
    /// Equal elements, or None on either side, match no pair and end as Neutral.
    /// </summary>
    public static bool HasAdvantage(UnitElement attacker, UnitElement defender) => (attacker, defender) is
        (UnitElement.Leaf, UnitElement.Water) or (UnitElement.Water, UnitElement.Fire) or
        (UnitElement.Fire, UnitElement.Wind) or (UnitElement.Wind, UnitElement.Leaf) or
        (UnitElement.Light, UnitElement.Dark) or (UnitElement.Dark, UnitElement.Light);

    public static bool IsNormal(UnitElement element) => element is UnitElement.Leaf or UnitElement.Water or UnitElement.Fire or UnitElement.Wind;

    public static bool IsSpecial(UnitElement element) => element is UnitElement.Light or UnitElement.Dark;
}
