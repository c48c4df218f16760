using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

// What the numbers of the nest must fulfil before anybody plays with them.
public partial class GrowPetConfig
{
    public const string RangedBaseUnitName = "unit_002_common_01_fire", MeleeBaseUnitName = "unit_003_common_01_fire";

    private static int RarityCount => EggCategoryUtility.SupportedRarities.Count;

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindRewardFault() ?? FindNestFault() ?? FindStrengthFault() ?? FindRarityLevelFault() ?? FindRateFault() ?? FindDrawFault() ?? "";
        return error.Length == 0;
    }

    /// <summary>Whether pets can have the strength of a unit.</summary>
    /// <param name="label">What it is for, for the fault.</param>
    public static bool TryValidatePetBaseUnit(UnitData? unit, string label, out string error)
    {
        bool isSound = unit != null && unit.GetBaseAttribute(AttributeType.Damage) > 0 && unit.GetBaseAttribute(AttributeType.Health) > 0
            && unit.GetBaseAttribute(AttributeType.AttackSpeed) > 0;
        error = isSound ? "" : label + "宠物基础模板必须配置有效的攻击、生命和攻击间隔";
        return isSound;
    }

    private string? FindRewardFault()
    {
        if (!string.Equals(Name, AssetName, StringComparison.Ordinal)) return "资产名必须为 " + AssetName;
        if (featureUnlockRewardEgg is not { CanHatch: true, rarity: Rarity.Common }) return "宠物功能解锁奖励必须配置有效的普通品质蛋";
        if (featureUnlockRewardEggCount < 1) return "宠物功能解锁奖励数量必须大于0";
        if (featureUnlockComplimentaryHatchCount < 1) return "宠物功能解锁免费立即孵化次数必须大于0";
        return featureUnlockRewardVersion < 1 ? "首次战败奖励版本必须大于0" : null;
    }

    private string? FindNestFault()
    {
        if (eggSlotUnlockGemCosts?.Length != SlotCount) return Say("鸟巢解锁价格必须配置 {0} 项", SlotCount);
        if (eggSlotUnlockGemCosts[0] != 0) return "第一个鸟巢必须免费解锁";
        int negative = Array.FindIndex(eggSlotUnlockGemCosts, cost => cost < 0);
        return negative < 0 ? null : Say("鸟巢 {0} 的解锁价格不能为负数", negative + 1);
    }

    private string? FindStrengthFault()
    {
        if (petExperiencePerLevel < 1) return "宠物基础升级经验必须大于0";
        if (petExperienceGrowthPerLevel < 0) return "宠物每级经验增量不能小于0";
        if (rangedPetBaseUnit is not { Name: RangedBaseUnitName, ResolvedAttackType: UnitAttackType.Ranged }) return "远程宠物基础模板必须为 " + RangedBaseUnitName;
        if (meleePetBaseUnit is not { Name: MeleeBaseUnitName, ResolvedAttackType: UnitAttackType.Melee }) return "近战宠物基础模板必须为 " + MeleeBaseUnitName;
        if (!TryValidatePetBaseUnit(rangedPetBaseUnit, "远程", out string error) || !TryValidatePetBaseUnit(meleePetBaseUnit, "近战", out error)) return error;
        if (petAttributeRarityMultipliers?.Length != RarityCount) return Say("宠物稀有度系数必须配置 {0} 项", RarityCount);
        for (int i = 0; i < petAttributeRarityMultipliers.Length; i++)
        {
            float multiplier = petAttributeRarityMultipliers[i];
            if (!float.IsFinite(multiplier) || multiplier < 1) return Say("宠物稀有度系数索引 {0} 必须是大于等于1的有限数", i);
            if (i > 0 && multiplier <= petAttributeRarityMultipliers[i - 1]) return "宠物稀有度系数必须严格递增";
        }
        return null;
    }

    private string? FindRarityLevelFault()
    {
        if (gachaMaxLevel != GachaMaxLevel) return Say("扭蛋最高等级必须固定为 {0}", GachaMaxLevel);
        if (gachaRarityUnlockLevels?.Length != RarityCount) return Say("扭蛋品阶解锁等级必须配置 {0} 项", RarityCount);
        for (int i = 0; i < gachaRarityUnlockLevels.Length; i++)
        {
            int level = gachaRarityUnlockLevels[i];
            if (level < 1 || level > gachaMaxLevel) return Say("扭蛋品阶索引 {0} 的解锁等级必须在 1 至 ", i) + Say("{0} 之间", gachaMaxLevel);
            if (i > 0 && level <= gachaRarityUnlockLevels[i - 1]) return "扭蛋品阶解锁等级必须严格递增";
        }
        return gachaRarityUnlockLevels[0] != 1 ? "Common 蛋必须在扭蛋1级解锁" : null;
    }

    private string? FindRateFault()
    {
        if (gachaMaxLevelRarityRates?.Length != RarityCount) return Say("满级品阶概率必须配置 {0} 项", RarityCount);
        int wrong = Array.FindIndex(gachaMaxLevelRarityRates, rate => !(rate > 0 && rate < 1));
        if (wrong >= 0) return Say("满级品阶索引 {0} 的概率必须大于0且小于100%", wrong);
        float sum = 0;
        foreach (float rate in gachaMaxLevelRarityRates) sum += rate;
        if (MathF.Abs(sum - 1) > 0.0001f) return string.Format(CultureInfo.InvariantCulture, "满级品阶概率总和必须为100%，当前为 {0:P2}", sum);
        if (!(gachaNewRarityInitialRate > 0 && gachaNewRarityInitialRate < 0.01f)) return "新稀有度初始概率必须大于0且小于1%";
        if (!(gachaRarityGrowthTargetRate > gachaNewRarityInitialRate && gachaRarityGrowthTargetRate < 1)) return "稀有度快速成长目标必须大于初始概率且小于100%";
        return gachaRarityGrowthPhaseRatio > 0 && gachaRarityGrowthPhaseRatio < 1 ? null : "稀有度快速成长阶段占比必须在0至1之间";
    }

    private string? FindDrawFault()
    {
        if (gachaExperiencePerDraw < 1) return "单次抽取经验必须大于0";
        if (gachaBaseRequiredDrawCount < 1) return "扭蛋首级所需抽取必须大于0";
        if (gachaRequiredDrawCountGrowth < 0) return "扭蛋每级抽取增量不能小于0";
        if (gachaRequiredDrawCountAccelerationDivisor < 1) return "扭蛋后期加速平滑度必须大于0";
        return gachaMaxLevel >= 2 && GrowPetFormula.GetGachaRequiredExperience(Math.Max(1, gachaMaxLevel - 1), this) < 1 ? "扭蛋升级经验公式溢出或无效" : null;
    }

    private static string Say(string format, int number) => string.Format(CultureInfo.InvariantCulture, format, number);
}
