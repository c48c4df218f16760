/*
 * Checks a GrowSpellConfig before its InitializeRuntime makes it Current; that method throws on
 * any text but "". FindFault goes from the name over the places and rarities to the chances and
 * steps of drawing and stops at the first fault, so a row with several shows them one at a time.
 * The checks only read the row.
 */
using System.Globalization;

namespace HammerHatch.Spells;

/// <summary>What must hold for the numbers of tunes.</summary>
internal static class GrowSpellConfigRules
{
    /// <summary>The first fault; "" for none.</summary>
    public static string FindFault(GrowSpellConfig config)
    {
        if (config.Name != GrowSpellConfig.AssetName) return Fault("资产名必须为 " + GrowSpellConfig.AssetName, $"must be called {GrowSpellConfig.AssetName}");
        string fault = FindSlotFault(config.equipSlotUnlocks);
        if (fault.Length > 0) return fault;
        if (config.summonMaxLevel != GrowSpellConfig.SummonMaxLevel) return Format(Fault("召唤最高等级必须为 {0}", "summonMaxLevel must be {0}"), GrowSpellConfig.SummonMaxLevel);
        fault = FindRarityFault(config.summonRarityUnlockLevels);
        if (fault.Length > 0) return fault;
        // The chances must rise strictly, as 0.001 < 0.2 < 1 does. A NaN fails these comparisons
        // too and so counts as a fault.
        bool isSound = config.summonNewRarityInitialRate > 0 && config.summonNewRarityInitialRate < config.summonRarityGrowthTargetRate && config.summonRarityGrowthTargetRate < 1
            && config.summonRarityGrowthPhaseRatio is > 0 and < 1
            && config is { summonBaseRequiredExperience: >= 1, summonRequiredExperienceGrowth: >= 0, summonRequiredExperienceAccelerationDivisor: >= 1 };
        return isSound ? "" : Fault("召唤成长参数无效", "has no valid chances or steps of drawing");
    }

    private static string FindSlotFault(GrowSpellEquipSlotUnlockData?[]? slots)
    {
        // A missing array has a null Length, which differs from the number of places, so it is
        // refused here and the loop can index freely.
        if (slots?.Length != BattleSpellRules.MaxEquippedCount) return Format(Fault("装备槽解锁必须配置 {0} 项", "needs what opens each of the {0} places"), BattleSpellRules.MaxEquippedCount);
        for (int i = 0; i < slots.Length; i++)
        {
            if (slots[i] is not { } slot) return Format(Fault("装备槽 {0} 的解锁配置为空", "says nothing about place {0}"), i + 1);
            if (i == 0)
            {
                // The first place needs no level, so its chapterId and levelId are never looked
                // at.
                if (!slot.unlockedInitially) return Fault("第1技能槽必须初始开放", "the first place must be open from the start");
                continue;
            }
            if (slot.unlockedInitially) return Format(Fault("第{0}技能槽必须配置解锁关卡", "place {0} needs a level that opens it"), i + 1);
            if (slot.chapterId < 1 || slot.levelId < 1) return Format(Fault("第{0}技能槽的解锁关卡无效", "the level that opens place {0} does not exist"), i + 1);
            // Tuples compare the chapter first and the level only within the same chapter: 5-1
            // after 3-5 is fine, 3-5 after 3-5 is not. It starts at the third place because the
            // first has no level to compare with; the place before was found not to be null one
            // round earlier.
            if (i > 1 && (slot.chapterId, slot.levelId).CompareTo((slots[i - 1]!.chapterId, slots[i - 1]!.levelId)) <= 0)
                return Fault("技能槽解锁关卡必须严格递增", "each place must open later than the one before");
        }
        return "";
    }

    private static string FindRarityFault(int[]? levels)
    {
        if (levels?.Length != GrowSpellFormula.SupportedSummonRarities.Count)
            return Format(Fault("稀有度解锁等级必须配置 {0} 项", "needs the levels from which {0} rarities turn up"), GrowSpellFormula.SupportedSummonRarities.Count);
        for (int i = 0; i < levels.Length; i++)
        {
            if (levels[i] is < 1 or > GrowSpellConfig.SummonMaxLevel) return Fault("稀有度解锁等级超出范围", "a rarity turns up at a level that does not exist");
            // Equal levels are refused as well: 1, 10, 25 passes, 1, 10, 10 does not.
            if (i > 0 && levels[i] <= levels[i - 1]) return Fault("稀有度解锁等级必须递增", "each rarity must turn up later than the one before");
        }
        return levels[0] == 1 ? "" : Fault("Common 必须在 1 级解锁", "Common tunes must turn up from level 1");
    }

    private static string Format(string text, int number) => string.Format(CultureInfo.InvariantCulture, text, number);
}
