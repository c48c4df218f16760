/*
 * Pins the power numbers that PowerFormula gives for units and for weapons, as tables of inputs
 * and expected results.
 */
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Stats;

public class PowerFormulaTests
{
    /// <summary>
    /// Damage and defense weigh the same here: 10 of either gives 168. Zero health, a zero
    /// interval, NaN, or neither damage nor defense makes the power 0.
    /// </summary>
    [Theory]
    [InlineData(20, 20, 20, 1, UnitAttackType.Melee, 150)]
    [InlineData(100, 10, 0, 1, UnitAttackType.Melee, 168)]
    [InlineData(100, 10, 0, 1, UnitAttackType.Ranged, 212)]
    [InlineData(100, 0, 10, 1, UnitAttackType.Melee, 168)]
    [InlineData(1000, 50, 10, 1.5, UnitAttackType.Melee, 1061)]
    [InlineData(1, 1, 0, 1, UnitAttackType.Melee, 5)]
    [InlineData(0, 10, 0, 1, UnitAttackType.Melee, 0)]
    [InlineData(10, 0, 0, 1, UnitAttackType.Melee, 0)]
    [InlineData(10, 10, 0, 0, UnitAttackType.Melee, 0)]
    [InlineData(double.NaN, 10, 0, 1, UnitAttackType.Melee, 0)]
    public void WeighsUnits(double health, double damage, double defense, double interval, UnitAttackType type, long expected) =>
        Assert.Equal(expected, PowerFormula.Calculate(health, damage, defense, interval, type));

    /// <summary>
    /// Damage per second counts 2.5 for melee and 4 for ranged: 7 / 0.8 = 8.75 gives 21.875,
    /// rounded to 22, or 35. Huge results stop at int.MaxValue and negative damage gives 0.
    /// </summary>
    [Theory]
    [InlineData(10, 1, UnitAttackType.Melee, 25)]
    [InlineData(7, 0.8, UnitAttackType.Melee, 22)]
    [InlineData(7, 0.8, UnitAttackType.Ranged, 35)]
    [InlineData(1e12, 1, UnitAttackType.Melee, int.MaxValue)]
    [InlineData(-1, 1, UnitAttackType.Melee, 0)]
    public void WeighsWeapons(double damage, double interval, UnitAttackType type, int expected) =>
        Assert.Equal(expected, PowerFormula.CalculateWeaponPower(damage, interval, type));
}
