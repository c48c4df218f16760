/*
 * Checks the pure arithmetic of combat: damage against defence, cooldowns, damage per second, hit
 * and critical rolls, lifesteal and elements. No battlefield is needed, because the rolls are
 * passed in as numbers or drawn from a Random that the test owns.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public class CombatTests
{
    /// <summary>
    /// Equal attack and defence halve the blow to 50, and a critical one makes 75 of it.
    /// Overwhelming defence still lets at least 1 through, but an attack or factor of 0 gives 0
    /// even when critical.
    /// </summary>
    [Theory]
    [InlineData(100, 100, false, 1, 1.5f, 50)]
    [InlineData(100, 100, true, 1, 1.5f, 75)]
    [InlineData(100, 100, true, 1, 1.2f, 75)] // the critical factor is at least 1.5
    [InlineData(10, 1000, false, 1, 1.5f, 1)]
    [InlineData(50, 10000, false, 1, 1.5f, 3)]
    [InlineData(200, 1e9f, false, 0.001f, 1.5f, 5)]
    [InlineData(100, 0, true, 0, 1.5f, 0)]
    [InlineData(0, 0, true, 1, 1.5f, 0)]
    public void DamageMeetsDefence(float attack, float defense, bool critical, float factor, float criticalFactor, int expected) =>
        Assert.Equal(expected, BattleCombatFormula.CalculateAppliedDamage(attack, defense, critical, factor, criticalFactor));

    /// <summary>
    /// A reduction of 1 only halves the time, a negative one counts as none, and no cooldown falls
    /// below 0.1 seconds.
    /// </summary>
    [Theory]
    [InlineData(10, 1, 5)]
    [InlineData(10, -1, 10)]
    [InlineData(0.05f, 0, 0.1f)]
    public void CooldownsShrink(float seconds, float reduction, float expected) =>
        Assert.Equal(expected, BattleCombatFormula.CalculateCooldown(seconds, reduction));

    /// <summary>
    /// Damage is divided by the interval, 30 / 1.5 = 20; an interval of 0 gives 0 instead of a
    /// division by zero.
    /// </summary>
    [Theory]
    [InlineData(30, 1.5f, 20)]
    [InlineData(30, 0.5f, 60)]
    [InlineData(30, 0, 0)]
    public void SlowBlowsCountLess(float damage, float interval, float expected) =>
        Assert.Equal(expected, BattleCombatFormula.CalculateDps(damage, interval));

    /// <summary>
    /// A blow of 500 against no defence with all chances at 0, so that a test names only the value
    /// it is about.
    /// </summary>
    private static BattleCombatContext Hit(float dodge = 0, float crit = 0, float accuracy = 0, float lifesteal = 0, float health = 1000, float missing = 1000) =>
        new(500, 0, dodge, crit, 1.5f, lifesteal, health, missing, 1, accuracy);

    [Fact]
    public void RollsDecideWithinTheLimits()
    {
        // A dodge of 0.8 counts as 0.5 and a critical rate of 0.9 as 0.75. A roll must lie below
        // the chance, so a roll equal to the limit already fails.
        Assert.True(BattleCombatResolver.Resolve(Hit(dodge: 0.8f), 0.49f, 0).IsHit);
        Assert.False(BattleCombatResolver.Resolve(Hit(dodge: 0.8f), 0.5f, 0).IsHit);
        Assert.True(BattleCombatResolver.Resolve(Hit(crit: 0.9f), 0, 0.74f).IsCritical);
        Assert.False(BattleCombatResolver.Resolve(Hit(crit: 0.9f), 0, 0.75f).IsCritical);
        Assert.False(BattleCombatResolver.Resolve(Hit(), 1, 0).IsCritical);
    }

    [Fact]
    public void LifestealCountsWhatTheTargetHad()
    {
        // The blow deals 500, but the target had only 120: half of that is 60. In the second case
        // the attacker lacks just 20, which limits the gain.
        Assert.Equal(60, BattleCombatResolver.Resolve(Hit(lifesteal: 0.5f, health: 120), 0, 0).LifestealAmount);
        Assert.Equal(20, BattleCombatResolver.Resolve(Hit(lifesteal: 0.5f, health: 120, missing: 20), 0, 0).LifestealAmount);
    }

    [Fact]
    public void ACertainOutcomeDrawsNothing()
    {
        // Both generators share a seed, so an equal next number proves that no roll was taken.
        // Dodge is capped at 0.5 before the accuracy of 0.5 is subtracted, which leaves no chance
        // to miss.
        Random used = new(5), untouched = new(5);
        Assert.True(BattleCombatResolver.Resolve(Hit(dodge: 0.8f, accuracy: 0.5f), used).IsHit);
        Assert.Equal(untouched.Next(), used.Next());
    }

    /// <summary>
    /// The stronger element deals 1.5 and the weaker 0.5 in return, except that Light and Dark both
    /// deal 1.5 to each other. Unrelated pairs and None stay at 1.
    /// </summary>
    [Theory]
    [InlineData(UnitElement.Fire, UnitElement.Wind, 1.5f)]
    [InlineData(UnitElement.Wind, UnitElement.Fire, 0.5f)]
    [InlineData(UnitElement.Leaf, UnitElement.Water, 1.5f)]
    [InlineData(UnitElement.Leaf, UnitElement.Fire, 1)]
    [InlineData(UnitElement.Leaf, UnitElement.Light, 1)]
    [InlineData(UnitElement.Dark, UnitElement.Light, 1.5f)]
    [InlineData(UnitElement.Light, UnitElement.Dark, 1.5f)]
    [InlineData(UnitElement.None, UnitElement.Leaf, 1)]
    public void ElementsRunInACircle(UnitElement attacker, UnitElement defender, float expected) =>
        Assert.Equal(expected, UnitElementRules.ResolveDamageMultiplier(attacker, defender));
}
