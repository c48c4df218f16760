/*
 * Pins the numbers by which spells and drawing grow: copies for a level, effect values, waiting
 * times, experience for drawing and the chance of a rarity. The tests call the formulas with rows
 * and a config made on the spot, so no table has to be loaded. A changed curve or default shows up
 * here as a wrong number.
 */
using HammerHatch.Spells;

namespace HammerHatch.Game.Tests.Spells;

public sealed class GrowSpellFormulaTests
{
    /// <summary>The numbers of a new row, whatever the shipped one says.</summary>
    private static readonly GrowSpellConfig Config = new() { Name = GrowSpellConfig.AssetName };

    /// <summary>
    /// The cost rises from 2 to 10 and is 0 at the top, where nothing follows. Level 0 counts as 1.
    /// The curve bends to the highest level: level 2 costs 10 copies where three is the top, but 2
    /// where a hundred is.
    /// </summary>
    [Theory]
    [InlineData(100, new[] { 0, 1, 2, 7, 12, 25, 47, 48, 49, 99, 100, 101 }, new[] { 2, 2, 2, 3, 4, 6, 10, 10, 10, 10, 0, 0 })]
    [InlineData(1, new[] { 1, 2 }, new[] { 0, 0 })]
    [InlineData(2, new[] { 1, 2 }, new[] { 2, 0 })]
    [InlineData(3, new[] { 1, 2, 3 }, new[] { 2, 10, 0 })]
    public void Each_level_costs_more_copies_up_to_a_cap(int maxLevel, int[] levels, int[] costs) =>
        Assert.Equal(costs, levels.Select(new GrowSpellData { maxLevel = maxLevel }.GetUpgradeExperienceRequired));

    [Fact]
    public void A_tune_costs_794_copies_altogether() => Assert.Equal(794, Enumerable.Range(1, 99).Sum(new GrowSpellData().GetUpgradeExperienceRequired));

    /// <summary>
    /// Without a last value a level adds a tenth: 100 x (1 + 10 x 0.1) = 200 at level 11. With one,
    /// the value climbs to it. A first value of 0 allows no ratio, so the multiplier goes by
    /// tenths: 1 + 99 x 0.1 = 10.9.
    /// </summary>
    [Theory]
    [InlineData(100, 0, 0, 11, 200, 2)]
    [InlineData(100, 0, 0, 0, 100, 1)]
    [InlineData(100, 400, 0, 100, 400, 4)]
    [InlineData(100, 400, 0, 1, 100, 1)]
    [InlineData(0, 99, 0, 100, 99, 10.9f)]
    [InlineData(0, 0, 0, 50, 0, 5.9f)]
    public void Values_grow_by_percent_or_towards_the_last_one(float levelOne, float atTop, float reduction, int level, float value, float multiplier)
    {
        GrowSpellData data = Learnable(levelOne, atTop, reduction);
        Assert.Equal(value, data.ResolveEffectValue(level), 0.01f);
        Assert.Equal(multiplier, data.ResolveEffectValueMultiplier(level), 0.001f);
        Assert.Equal(50 * multiplier, data.ResolveAdditionalEffectValue(50, level), 0.05f);
    }

    /// <summary>
    /// A level takes off its reduction: 10 - 40 x 0.05 = 8. Taking off 99 would fall below zero, so
    /// 0.1 is the floor.
    /// </summary>
    [Theory]
    [InlineData(0.05f, 1, 10)]
    [InlineData(0.05f, 41, 8)]
    [InlineData(1, 100, 0.1f)]
    public void Waiting_gets_shorter_but_never_ends(float reduction, int level, float seconds) => Assert.Equal(seconds, Learnable(100, 0, reduction).ResolveCooldownSeconds(level), 0.001f);

    [Theory]
    [InlineData(new[] { 0, 1, 2, 6, 7, 10, 25, 50, 99, 100 }, new[] { 5, 5, 10, 30, 40, 60, 205, 590, 1865, 0 })]
    public void Drawing_climbs_ever_slower(int[] levels, int[] needs)
    {
        Assert.Equal(needs, levels.Select(level => GrowSpellFormula.GetSummonRequiredExperience(level, Config)));
        Assert.Equal(70055, Enumerable.Range(1, 99).Sum(level => GrowSpellFormula.GetSummonRequiredExperience(level, Config)));
        // Without a config the need is 0, the same number as at the top level.
        Assert.Equal(0, GrowSpellFormula.GetSummonRequiredExperience(1, null));
    }

    /// <summary>
    /// Level 9 needs 50, so 47 + 5 leaves 2. Levels 1 to 9 need 240 together, which leaves nothing.
    /// The largest int must not overflow, and at level 100 the rest is cleared.
    /// </summary>
    [Theory]
    [InlineData(9, 47, 5, 10, 2)]
    [InlineData(1, 0, 240, 10, 0)]
    [InlineData(99, 0, int.MaxValue, 100, 0)]
    [InlineData(100, 3, 3, 100, 0)]
    public void Draws_carry_over_into_the_next_level(int level, int experience, int more, int newLevel, int rest)
    {
        Assert.True(GrowSpellFormula.TryCalculateSummonProgress(level, experience, more, Config, out GrowSpellSummonProgressResult result));
        Assert.Equal((newLevel, rest), (result.Level, result.Experience));
    }

    /// <summary>
    /// A new rarity enters with 0.001, at level 10 and again at 25. From 25 to 85 common and
    /// uncommon share what is left at about 4 to 1, and at 100 the three are even.
    /// </summary>
    [Theory]
    [InlineData(-1, 1, 0, 0)]
    [InlineData(9, 1, 0, 0)]
    [InlineData(10, 0.999f, 0.001f, 0)]
    [InlineData(14, 0.9175f, 0.0825f, 0)]
    [InlineData(24, 0.8f, 0.2f, 0)]
    [InlineData(25, 0.7992f, 0.1998f, 0.001f)]
    [InlineData(50, 0.7165f, 0.1791f, 0.1043f)]
    [InlineData(85, 0.64f, 0.16f, 0.2f)]
    [InlineData(90, 0.5605f, 0.2049f, 0.2346f)]
    [InlineData(100, 0.3333f, 0.3333f, 0.3333f)]
    public void Rarer_tunes_turn_up_with_the_level(int level, float common, float uncommon, float rare)
    {
        // The three checks below rely on the order common, uncommon, rare.
        float[] weights = [.. GrowSpellFormula.SupportedSummonRarities.Select(rarity => GrowSpellFormula.GetSummonRarityWeight(level, rarity, Config))];
        Assert.Equal(common, weights[0], 0.0001f);
        Assert.Equal(uncommon, weights[1], 0.0001f);
        Assert.Equal(rare, weights[2], 0.0001f);
        Assert.Equal(0, GrowSpellFormula.GetSummonRarityWeight(level, Rarity.Epic, Config));
    }

    [Fact]
    public void Chances_are_whole_at_every_level()
    {
        for (int level = 1; level <= 100; level++)
            Assert.Equal(1, GrowSpellFormula.SupportedSummonRarities.Sum(rarity => GrowSpellFormula.GetSummonRarityWeight(level, rarity, Config)), 0.00001f);
    }

    /// <summary>A tune that can be learned, as a row would give it.</summary>
    internal static GrowSpellData Learnable(float value, float atTop = 0, float reduction = 0, Rarity rarity = Rarity.Common, string code = "0001") => new()
    {
        Name = "grow_spell_" + code, maxLevelEffectValueOverride = atTop, cooldownReductionPerLevel = reduction,
        battleSpellData = new BattleSpellData
        {
            Name = "battle_spell_" + code, spellName = "battle_spell_" + code, displayKey = "spell:0001.name", rarity = rarity, effectType = SpellEffectType.SingleTargetDamage, effectValue = value,
        },
    };
}
