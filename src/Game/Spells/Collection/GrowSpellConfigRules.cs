using System.Globalization;

namespace HammerHatch.Spells;

/// <summary>What must hold for the numbers of tunes.</summary>
internal static class GrowSpellConfigRules
{
    /// <summary>The first fault; "" for none.</summary>
    public static string FindFault(GrowSpellConfig config)
    {
        if (config.Name != GrowSpellConfig.AssetName) return "资产名必须为 " + GrowSpellConfig.AssetName;
        string fault = FindSlotFault(config.equipSlotUnlocks);
        if (fault.Length > 0) return fault;
        if (config.summonMaxLevel != GrowSpellConfig.SummonMaxLevel) return Format("召唤最高等级必须为 {0}", GrowSpellConfig.SummonMaxLevel);
        fault = FindRarityFault(config.summonRarityUnlockLevels);
        if (fault.Length > 0) return fault;
        bool isSound = config.summonNewRarityInitialRate > 0 && config.summonNewRarityInitialRate < config.summonRarityGrowthTargetRate && config.summonRarityGrowthTargetRate < 1
            && config.summonRarityGrowthPhaseRatio is > 0 and < 1
            && config is { summonBaseRequiredExperience: >= 1, summonRequiredExperienceGrowth: >= 0, summonRequiredExperienceAccelerationDivisor: >= 1 };
        return isSound ? "" : "召唤成长参数无效";
    }

    private static string FindSlotFault(GrowSpellEquipSlotUnlockData?[]? slots)
    {
        if (slots?.Length != BattleSpellRules.MaxEquippedCount) return Format("装备槽解锁必须配置 {0} 项", BattleSpellRules.MaxEquippedCount);
        for (int i = 0; i < slots.Length; i++)
        {
            if (slots[i] is not { } slot) return Format("装备槽 {0} 的解锁配置为空", i + 1);
            if (i == 0)
            {
                if (!slot.unlockedInitially) return "第1技能槽必须初始开放";
                continue;
            }
            if (slot.unlockedInitially) return Format("第{0}技能槽必须配置解锁关卡", i + 1);
            if (slot.chapterId < 1 || slot.levelId < 1) return Format("第{0}技能槽的解锁关卡无效", i + 1);
            if (i > 1 && (slot.chapterId, slot.levelId).CompareTo((slots[i - 1]!.chapterId, slots[i - 1]!.levelId)) <= 0) return "技能槽解锁关卡必须严格递增";
        }
        return "";
    }

    private static string FindRarityFault(int[]? levels)
    {
        if (levels?.Length != GrowSpellFormula.SupportedSummonRarities.Count) return Format("稀有度解锁等级必须配置 {0} 项", GrowSpellFormula.SupportedSummonRarities.Count);
        for (int i = 0; i < levels.Length; i++)
        {
            if (levels[i] is < 1 or > GrowSpellConfig.SummonMaxLevel) return "稀有度解锁等级超出范围";
            if (i > 0 && levels[i] <= levels[i - 1]) return "稀有度解锁等级必须递增";
        }
        return levels[0] == 1 ? "" : "Common 必须在 1 级解锁";
    }

    private static string Format(string text, int number) => string.Format(CultureInfo.InvariantCulture, text, number);
}
