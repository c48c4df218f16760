/*
 * Checks the growth, release, search and fighting formulas against the shipped tables, read
 * straight from the repository without a running game. Tables and Config are shared by the tests
 * of this class and must not be altered; the test that spoils a configuration reads its own copy
 * for each fault. The expected numbers follow from the shipped values, so a change to those tables
 * has to be carried over here.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>What pets need, weigh and give back, with the shipped numbers.</summary>
public sealed class PetFormulaTests
{
    private static readonly DataSet Tables = GameTables.Read(Repository.Content);
    /// <summary>
    /// Has to stay below Tables: static fields are initialised in the order they are written.
    /// Single also demands that the table has exactly one row.
    /// </summary>
    private static readonly GrowPetConfig Config = Tables.Rows<GrowPetConfig>().Single();

    /// <summary>
    /// The rows fit 100 + 5 for each level above the first, so level 10 asks 145, and 45 of it
    /// eaten leaves 100. Surplus experience still leaves 1 missing, never zero or less, and an
    /// enormous level is capped at int.MaxValue instead of wrapping.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 100, 100)]
    [InlineData(2, 0, 105, 105)]
    [InlineData(10, 45, 145, 100)]
    [InlineData(1, 500, 100, 1)]
    [InlineData(int.MaxValue, 0, int.MaxValue, int.MaxValue)]
    public void Food_for_the_next_level(int level, int experience, int required, int missing) =>
        Assert.Equal((required, missing), (GrowPetFormula.GetPetExperienceRequired(level, Config), GrowPetFormula.GetPetFoodToNextLevel(level, experience, Config)));

    /// <summary>
    /// Levels 1 and 2 take 100 + 105 = 205, which lands exactly on level 3. With 204 the second
    /// step is one short and 104 stays as experience. Level 0 and negative experience are read as
    /// level 1 with nothing.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 205, 3, 0)]
    [InlineData(1, 0, 204, 2, 104)]
    [InlineData(0, -5, 0, 1, 0)]
    public void A_meal_can_bring_several_levels(int level, int experience, int food, int newLevel, int left)
    {
        Assert.True(GrowPetFormula.TryCalculatePetLevelResult(level, experience, food, out int found, out int rest, Config));
        Assert.Equal((newLevel, left), (found, rest));
    }

    [Fact]
    public void A_farewell_brings_back_what_was_fed()
    {
        // The 205 fed to reach level 3 is contained in the 405; the other 200 comes on top.
        Assert.True(GrowPetFormula.TryGetPetReleaseFood(Rarity.Rare, 3, 0, out int food, Config));
        Assert.Equal(405, food);
        // The food for 100,000 levels is about 25 billion and does not fit an int, so the method
        // fails instead of returning a wrapped number.
        Assert.False(GrowPetFormula.TryGetPetReleaseFood(Rarity.Rare, 100_000, 0, out _, Config));
        Assert.False(GrowPetFormula.TryGetPetReleaseFood(Rarity.None, 1, 0, out _, Config));
        // A rarity without a value would appear as 0 and break the comparison.
        Assert.Equal([25, 50, 100, 200, 400, 800], EggCategoryUtility.SupportedRarities.Select(rarity => GrowPetFormula.TryGetEggReleaseFood(rarity, out int egg) ? egg : 0));
    }

    /// <summary>
    /// Experience is ten times the draws, and at level 100 both are zero because there is nothing
    /// further to reach.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 20)]
    [InlineData(2, 3, 30)]
    [InlineData(50, 119, 1190)]
    [InlineData(99, 374, 3740)]
    [InlineData(100, 0, 0)]
    public void The_search_learns_more_slowly_with_each_level(int level, int draws, int experience) =>
        Assert.Equal((draws, experience), (GrowPetFormula.GetGachaRequiredDrawCount(level, Config), GrowPetFormula.GetGachaRequiredExperience(level, Config)));

    [Fact]
    public void The_search_ends_at_its_highest_level()
    {
        // Level 99 asks 3740, so 3739 lacks a single point and the added 1 closes the gap.
        Assert.True(GrowPetFormula.TryCalculateGachaProgress(99, 3739, 1, out GachaProgressResult result, Config));
        Assert.Equal(new GachaProgressResult(100, 0, 0, 1, true), result);
    }

    /// <summary>
    /// Weights run from common to mythic. A new rarity enters at 0.001 and the others shrink to
    /// make room: from level 24 to 25, 0.8 and 0.2 are multiplied by 0.999 and become 0.7992 and
    /// 0.1998. Level 100 uses its own fixed rates. Rounding to four places hides float noise.
    /// </summary>
    [Theory]
    [InlineData(1, new double[] { 1, 0, 0, 0, 0, 0 })]
    [InlineData(2, new double[] { 0.999, 0.001, 0, 0, 0, 0 })]
    [InlineData(13, new double[] { 0.8269, 0.1731, 0, 0, 0, 0 })]
    [InlineData(24, new double[] { 0.8, 0.2, 0, 0, 0, 0 })]
    [InlineData(25, new double[] { 0.7992, 0.1998, 0.001, 0, 0, 0 })]
    [InlineData(85, new double[] { 0.4092, 0.1023, 0.1279, 0.1598, 0.1998, 0.001 })]
    [InlineData(97, new double[] { 0.3277, 0.0819, 0.1024, 0.128, 0.16, 0.2 })]
    [InlineData(99, new double[] { 0.159, 0.1101, 0.1377, 0.1665, 0.1896, 0.237 })]
    [InlineData(100, new double[] { 0.1, 0.12, 0.15, 0.18, 0.2, 0.25 })]
    public void Rarer_eggs_turn_up_with_the_level_of_the_search(int level, double[] weights) =>
        Assert.Equal(weights, EggCategoryUtility.SupportedRarities.Select(rarity => Math.Round(GrowPetFormula.GetGachaRarityWeight(level, rarity, Config), 4)));

    /// <summary>The first fault of a configuration is told; with it the game does not start.</summary>
    [Fact]
    public void Faulty_numbers_are_refused()
    {
        (Action<GrowPetConfig> Spoil, string Fault)[] faults =
        [
            (config => config.gachaMaxLevel = 99, "扭蛋最高等级必须固定为 100"),
            (config => config.gachaMaxLevelRarityRates = [0.10f, 0.12f, 0.15f, 0.18f, 0.20f, 0.26f], "满级品阶概率总和必须为100%，当前为 101.00 %"),
            (config => config.eggSlotUnlockGemCosts = [0, 100, -1], "鸟巢 3 的解锁价格不能为负数"),
            (config => config.meleePetBaseUnit = config.rangedPetBaseUnit, "近战宠物基础模板必须为 unit_003_common_01_fire"),
            (config => config.petAttributeRarityMultipliers![1] = 1, "宠物稀有度系数必须严格递增"),
            (config => config.featureUnlockRewardEgg = null, "宠物功能解锁奖励必须配置有效的普通品质蛋"),
        ];
        foreach ((Action<GrowPetConfig> spoil, string fault) in faults)
        {
            // Read anew for each fault because spoil changes the row in place; a shared one would
            // carry earlier faults along. The check before spoiling shows that the fault comes
            // from that one change.
            GrowPetConfig config = GameTables.Read(Repository.Content).Rows<GrowPetConfig>().Single();
            Assert.True(config.TryValidate(out _));
            spoil(config);
            Assert.Equal("GrowPetConfig 配置无效：" + fault, Assert.Throws<InvalidOperationException>(config.InitializeRuntime).Message);
        }
        // Index 3 lies past the last nest and the last pet place: the cost is then -1 and the
        // label empty, with no exception.
        Assert.Equal((-1, ""), (Config.GetEggSlotUnlockGemCost(3), GrowPetConfig.GetPetSlotUnlockLevelLabel(3)));
    }

    [Fact]
    public void Whoever_bites_is_as_strong_as_a_snipper()
    {
        UnitData pet = Tables.Find<BattlePetData>("pet_leaf_common_01")!.unitData!;
        Assert.Equal((16, 90), (GrowPetFormula.CalculatePetAttribute(pet, AttributeType.Damage, 1, Rarity.Common, Config), GrowPetFormula.CalculatePetAttribute(pet, AttributeType.Health, 1, Rarity.Common, Config)));
        // Four times the common pet's 16 damage at the same level.
        Assert.Equal(64, GrowPetFormula.CalculatePetAttribute(pet, AttributeType.Damage, 1, Rarity.Mythic, Config));
        Assert.Equal(0.9f, GrowPetFormula.CalculatePetAttackInterval(pet, Config));
        // A missing unit counts as 0 strength.
        Assert.Equal(0, GrowPetFormula.CalculatePetAttribute(null, AttributeType.Damage, 1, Rarity.Common, Config));
    }
}
