/*
 * Fixes the exact output of the number helpers: two formatters with their own units and limits,
 * the rounding of attributes, ratios and weights, and the colour tags around amounts. The calls
 * are static and need no running game. Most rows sit on a border, where a change in rounding or in
 * the choice of unit shows first.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Game.Tests.Core;

public class NumberTextTests
{
    /// <summary>
    /// Shortening starts at 10000, so 9999.5 is still written whole. The unit follows the rounded
    /// value: 999950 would read 1000K and becomes 1.00M. B is the last unit, hence 1500B. NaN and
    /// infinity give 0, while -0.4 keeps its sign.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(0.5, "1")]
    [InlineData(9999.5, "10000")]
    [InlineData(10000, "10.0K")]
    [InlineData(12345, "12.3K")]
    [InlineData(99960, "100K")]
    [InlineData(999950, "1.00M")]
    [InlineData(1234567, "1.23M")]
    [InlineData(123456789, "123.5M")]
    [InlineData(999999999, "1.00B")]
    [InlineData(1.5e12, "1500B")]
    [InlineData(-12345, "-12.3K")]
    [InlineData(-0.4, "-0")]
    [InlineData(double.NaN, "0")]
    [InlineData(double.NegativeInfinity, "0")]
    public void WritesAbilities(double value, string expected) => Assert.Equal(expected, UtilityNumberFormatter.FormatAbility(value));

    /// <summary>
    /// Here the unit is chosen before rounding: 999999 is below a million, is divided by 1000 and
    /// reads 1000.0k. Negative numbers are not shortened.
    /// </summary>
    [Theory]
    [InlineData(-1500, "-1500")]
    [InlineData(999, "999")]
    [InlineData(1000, "1.0k")]
    [InlineData(1500, "1.5k")]
    [InlineData(999999, "1000.0k")]
    [InlineData(1000000, "1.0m")]
    [InlineData(2147483647, "2.15b")]
    public void WritesShortNumbers(int value, string expected) => Assert.Equal(expected, UtilityTextFormat.GetNumFormat(value));

    /// <summary>
    /// Halves go up, so 2.5 gives 3, where Math.Round would by default give 2. Negative values and
    /// NaN end at 0, and values too big for an int at int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(2.5f, 3)]
    [InlineData(0.49f, 0)]
    [InlineData(-3f, 0)]
    [InlineData(3e9f, int.MaxValue)]
    [InlineData(float.PositiveInfinity, int.MaxValue)]
    [InlineData(float.NaN, 0)]
    public void RoundsFinalAttributes(float value, int expected) => Assert.Equal(expected, UtilityNumberRule.RoundFinalAttribute(value));

    [Fact]
    public void KeepsFixedDecimals()
    {
        // Ratios are held between 0 and 1 with two decimals; 0.125 lies exactly halfway and goes
        // up.
        Assert.Equal([1f, 0f, 0.13f, 1f], new[] { 1.004f, -0.2f, 0.125f, 7f }.Select(UtilityNumberRule.QuantizeNormalizedRatio));
        // Weights keep three decimals, and infinity becomes 0 here, not a maximum.
        Assert.Equal([0.457f, 0f, 0f], new[] { 0.4567f, -2f, float.PositiveInfinity }.Select(UtilityNumberRule.QuantizeGrowthWeight));
    }

    [Fact]
    public void ColoursComparisons()
    {
        Assert.Equal("<color=red>3</color>/5", UtilityTextFormat.FormatTextCostColor(3, 5));
        Assert.Equal("<color=green>5</color>/5", UtilityTextFormat.FormatTextCostColor(5, 5));
        Assert.Equal("<color=green>5</color>", UtilityTextFormat.ColorTextOwn(5, 5));
        // ColorTextOwn judges the other way round from the cost above: the first number may reach
        // the second but not pass it.
        Assert.Equal("<color=red>6</color>", UtilityTextFormat.ColorTextOwn(6, 5));
        Assert.Equal("<color=green>5</color>", UtilityTextFormat.ColorTextTarget(5, 5));
        Assert.Equal("<color=white>5</color>", UtilityTextFormat.ColorTextTargetWithEnoughColor(5, 5, null));
        Assert.Equal("<color=red>0</color>", UtilityTextFormat.ColorTextFloat(0));
        // The alpha of 0.2 is left out of this tag. Blue is 0.5 × 255 = 127.5, rounded to 128,
        // which is 80 in hex.
        Assert.Equal("<color=#FF0080>a</color>", UtilityTextFormat.ApplyTextColor("a", new Rgba(1, 0, 0.5f, 0.2f)));
        Assert.Equal("<color=#FF0000FF>a</color>", UtilityTextFormat.ApplyTextColorWithAlpha("a", new Rgba(1, 0, 0)));
    }
}
