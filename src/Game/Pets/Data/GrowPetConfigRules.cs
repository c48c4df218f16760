/*
 * Decides whether a nest config may be used: InitializeRuntime calls TryValidate and throws with
 * its error, or else makes the config Current. The checks are grouped in private methods that
 * return null when all is well, or the text of the first fault. They run in a fixed order, and
 * later ones build on what earlier ones have settled, such as the highest level of the search.
 */
using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

// What the numbers of the nest must fulfil before anybody plays with them.
public partial class GrowPetConfig
{
    /// <summary>
    /// Constants, because the patterns in FindStrengthFault match unit names against them.
    /// </summary>
    public const string RangedBaseUnitName = "unit_002_common_01_fire", MeleeBaseUnitName = "unit_003_common_01_fire";

    /// <summary>
    /// Six, from Common to Mythic; each list by rarity must have just this length.
    /// </summary>
    private static int RarityCount => EggCategoryUtility.SupportedRarities.Count;

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        // Each ?? goes on only while no fault was found. Keep FindRarityLevelFault before
        // FindDrawFault, which computes with gachaMaxLevel.
        error = FindRewardFault() ?? FindNestFault() ?? FindStrengthFault() ?? FindRarityLevelFault() ?? FindRateFault() ?? FindDrawFault() ?? "";
        return error.Length == 0;
    }

    /// <summary>Whether pets can have the strength of a unit.</summary>
    /// <param name="label">What it is for, for the fault.</param>
    public static bool TryValidatePetBaseUnit(UnitData? unit, string label, out string error)
    {
        // A missing unit fails before its attributes are asked for. The value under AttackSpeed is
        // what the fault text calls the attack interval.
        bool isSound = unit != null && unit.GetBaseAttribute(AttributeType.Damage) > 0 && unit.GetBaseAttribute(AttributeType.Health) > 0
            && unit.GetBaseAttribute(AttributeType.AttackSpeed) > 0;
        error = isSound ? "" : Fault(label + "宠物基础模板必须配置有效的攻击、生命和攻击间隔", $"{label} base unit of pets needs damage, health and an attack interval");
        return isSound;
    }

    private string? FindRewardFault()
    {
        // Compares by exact characters, so a name that differs only in case fails.
        if (!string.Equals(Name, AssetName, StringComparison.Ordinal)) return Fault("资产名必须为 " + AssetName, $"must be called {AssetName}");
        // A missing egg does not match the pattern either. CanHatch runs the egg's whole
        // validation, so a bad icon, name or pool in the egg stops the config here.
        if (featureUnlockRewardEgg is not { CanHatch: true, rarity: Rarity.Common }) return Fault("宠物功能解锁奖励必须配置有效的普通品质蛋", "needs a sound Common egg as its present");
        if (featureUnlockRewardEggCount < 1) return Fault("宠物功能解锁奖励数量必须大于0", "must give at least one egg");
        if (featureUnlockComplimentaryHatchCount < 1) return Fault("宠物功能解锁免费立即孵化次数必须大于0", "must let at least one egg hatch for nothing");
        return featureUnlockRewardVersion < 1 ? Fault("首次战败奖励版本必须大于0", "needs a version of its present above 0") : null;
    }

    private string? FindNestFault()
    {
        // A null list has a null length, which differs from SlotCount, so it fails here and the
        // indexing below is reached only with three prices.
        if (eggSlotUnlockGemCosts?.Length != SlotCount) return Say(Fault("鸟巢解锁价格必须配置 {0} 项", "needs {0} prices of nests"), SlotCount);
        if (eggSlotUnlockGemCosts[0] != 0) return Fault("第一个鸟巢必须免费解锁", "must give the first nest for nothing");
        int negative = Array.FindIndex(eggSlotUnlockGemCosts, cost => cost < 0);
        // FindIndex gives -1 when no price is negative. Nests are counted from 1 in the text: a
        // fault at index 1 names nest 2.
        return negative < 0 ? null : Say(Fault("鸟巢 {0} 的解锁价格不能为负数", "has a price below 0 for nest {0}"), negative + 1);
    }

    private string? FindStrengthFault()
    {
        if (petExperiencePerLevel < 1) return Fault("宠物基础升级经验必须大于0", "needs a petExperiencePerLevel above 0");
        if (petExperienceGrowthPerLevel < 0) return Fault("宠物每级经验增量不能小于0", "needs a petExperienceGrowthPerLevel from 0 up");
        // One pattern asks for a unit that is there, has the exact name and resolves to a ranged
        // attack.
        if (rangedPetBaseUnit is not { Name: RangedBaseUnitName, ResolvedAttackType: UnitAttackType.Ranged })
            return Fault("远程宠物基础模板必须为 " + RangedBaseUnitName, $"needs as rangedPetBaseUnit {RangedBaseUnitName}");
        if (meleePetBaseUnit is not { Name: MeleeBaseUnitName, ResolvedAttackType: UnitAttackType.Melee })
            return Fault("近战宠物基础模板必须为 " + MeleeBaseUnitName, $"needs as meleePetBaseUnit {MeleeBaseUnitName}");
        // The first call that fails leaves its text in error, and || then skips the second, which
        // would overwrite it.
        if (!TryValidatePetBaseUnit(rangedPetBaseUnit, Fault("远程", "the ranged"), out string error)
            || !TryValidatePetBaseUnit(meleePetBaseUnit, Fault("近战", "the melee"), out error)) return error;
        if (petAttributeRarityMultipliers?.Length != RarityCount) return Say(Fault("宠物稀有度系数必须配置 {0} 项", "needs {0} multipliers of rarities"), RarityCount);
        for (int i = 0; i < petAttributeRarityMultipliers.Length; i++)
        {
            float multiplier = petAttributeRarityMultipliers[i];
            // IsFinite is needed beside the comparison, since NaN < 1 is false and infinity is
            // above 1. The text names the index from 0, unlike the nests.
            if (!float.IsFinite(multiplier) || multiplier < 1) return Say(Fault("宠物稀有度系数索引 {0} 必须是大于等于1的有限数", "multiplier {0} of rarities must be a number from 1 up"), i);
            // Equal neighbours fail too: 2, 2.88 passes, 2, 2 does not.
            if (i > 0 && multiplier <= petAttributeRarityMultipliers[i - 1]) return Fault("宠物稀有度系数必须严格递增", "needs multipliers that rise from rarity to rarity");
        }
        return null;
    }

    private string? FindRarityLevelFault()
    {
        // Only 100 is accepted, though the level is a settable property.
        if (gachaMaxLevel != GachaMaxLevel) return Say(Fault("扭蛋最高等级必须固定为 {0}", "needs a gachaMaxLevel of {0}"), GachaMaxLevel);
        if (gachaRarityUnlockLevels?.Length != RarityCount) return Say(Fault("扭蛋品阶解锁等级必须配置 {0} 项", "needs {0} gachaRarityUnlockLevels"), RarityCount);
        for (int i = 0; i < gachaRarityUnlockLevels.Length; i++)
        {
            int level = gachaRarityUnlockLevels[i];
            // Say fills in one number, so the sentence is put together from two. Level 120 at
            // index 2 reads "level 2 of gachaRarityUnlockLevels must lie between 1 and 100".
            if (level < 1 || level > gachaMaxLevel)
                return Say(Fault("扭蛋品阶索引 {0} 的解锁等级必须在 1 至 ", "level {0} of gachaRarityUnlockLevels must lie between 1 and "), i) + Say(Fault("{0} 之间", "{0}"), gachaMaxLevel);
            if (i > 0 && level <= gachaRarityUnlockLevels[i - 1]) return Fault("扭蛋品阶解锁等级必须严格递增", "needs gachaRarityUnlockLevels that rise");
        }
        // The levels rise, so if the first were above 1, no rarity would be unlocked at level 1.
        return gachaRarityUnlockLevels[0] != 1 ? Fault("Common 蛋必须在扭蛋1级解锁", "must let Common eggs turn up from level 1") : null;
    }

    private string? FindRateFault()
    {
        if (gachaMaxLevelRarityRates?.Length != RarityCount) return Say(Fault("满级品阶概率必须配置 {0} 项", "needs {0} gachaMaxLevelRarityRates"), RarityCount);
        // Written as a negated range so that NaN, for which both comparisons are false, counts as
        // wrong too.
        int wrong = Array.FindIndex(gachaMaxLevelRarityRates, rate => !(rate > 0 && rate < 1));
        if (wrong >= 0) return Say(Fault("满级品阶索引 {0} 的概率必须大于0且小于100%", "rate {0} of gachaMaxLevelRarityRates must lie between 0 and 1"), wrong);
        float sum = 0;
        foreach (float rate in gachaMaxLevelRarityRates) sum += rate;
        // Float sums seldom hit 1 exactly, hence the tolerance. The defaults 0.10, 0.12, 0.15,
        // 0.18, 0.20 and 0.25 add up to 1; a sum of 0.95 fails and is shown as a percentage.
        if (MathF.Abs(sum - 1) > 0.0001f)
            return string.Format(CultureInfo.InvariantCulture, Fault("满级品阶概率总和必须为100%，当前为 {0:P2}", "has gachaMaxLevelRarityRates that do not add up to 1, but to {0:P2}"), sum);
        if (!(gachaNewRarityInitialRate > 0 && gachaNewRarityInitialRate < 0.01f)) return Fault("新稀有度初始概率必须大于0且小于1%", "needs a gachaNewRarityInitialRate between 0 and 0.01");
        // The target must lie strictly above the initial rate, so that the chance has room to
        // grow; the defaults are 0.001 and 0.2.
        if (!(gachaRarityGrowthTargetRate > gachaNewRarityInitialRate && gachaRarityGrowthTargetRate < 1))
            return Fault("稀有度快速成长目标必须大于初始概率且小于100%", "needs a gachaRarityGrowthTargetRate between the initial rate and 1");
        return gachaRarityGrowthPhaseRatio > 0 && gachaRarityGrowthPhaseRatio < 1 ? null : Fault("稀有度快速成长阶段占比必须在0至1之间", "needs a gachaRarityGrowthPhaseRatio between 0 and 1");
    }

    private string? FindDrawFault()
    {
        if (gachaExperiencePerDraw < 1) return Fault("单次抽取经验必须大于0", "needs a gachaExperiencePerDraw above 0");
        if (gachaBaseRequiredDrawCount < 1) return Fault("扭蛋首级所需抽取必须大于0", "needs a gachaBaseRequiredDrawCount above 0");
        // Zero is allowed here, unlike in the checks around it: the need then has no growth per
        // level.
        if (gachaRequiredDrawCountGrowth < 0) return Fault("扭蛋每级抽取增量不能小于0", "needs a gachaRequiredDrawCountGrowth from 0 up");
        if (gachaRequiredDrawCountAccelerationDivisor < 1) return Fault("扭蛋后期加速平滑度必须大于0", "needs a gachaRequiredDrawCountAccelerationDivisor above 0");
        // Tests the last step, from level 99 to 100. The highest level itself would not do, as
        // GetGachaRequiredExperience gives 0 there, which would count as a fault.
        return gachaMaxLevel >= 2 && GrowPetFormula.GetGachaRequiredExperience(Math.Max(1, gachaMaxLevel - 1), this) < 1
            ? Fault("扭蛋升级经验公式溢出或无效", "asks for more draws than can be counted") : null;
    }

    /// <summary>
    /// The invariant culture keeps numbers in the texts the same on each machine. The format may
    /// use only {0}.
    /// </summary>
    private static string Say(string format, int number) => string.Format(CultureInfo.InvariantCulture, format, number);
}
