using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Stats;

namespace HammerHatch.Spells;

/// <summary>What opens one of the lines on which tunes stand.</summary>
public sealed class GrowSpellEquipSlotUnlockData
{
    /// <summary>Open from the start.</summary>
    public bool unlockedInitially { get; set; }

    /// <summary>Chapter of the campaign's level that opens it, from 1.</summary>
    public int chapterId { get; set; } = 1;

    /// <summary>Number of that level in its chapter, from 1.</summary>
    public int levelId { get; set; } = 1;
}

/// <summary>How many tunes the hero hums, and how new ones are drawn. The game does not start with a faulty one.</summary>
public sealed class GrowSpellConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_grow_spell";
    public const int SummonMaxLevel = 100;

    /// <summary>None until a valid one was brought up.</summary>
    public static GrowSpellConfig? Current { get; private set; }

    /// <summary>What opens each place, from the left.</summary>
    public GrowSpellEquipSlotUnlockData?[]? equipSlotUnlocks { get; set; } =
        [new() { unlockedInitially = true }, new() { chapterId = 3, levelId = 5 }, new() { chapterId = 5 }];

    /// <summary>Highest level of drawing.</summary>
    public int summonMaxLevel { get; set; } = SummonMaxLevel;

    /// <summary>The level of drawing from which each rarity turns up, from Common on.</summary>
    public int[]? summonRarityUnlockLevels { get; set; } = [1, 10, 25];

    /// <summary>Chance of a rarity when it turns up first.</summary>
    public float summonNewRarityInitialRate { get; set; } = 0.001f;

    /// <summary>Chance towards which it grows.</summary>
    public float summonRarityGrowthTargetRate { get; set; } = 0.2f;

    /// <summary>Share of its levels in which it grows there.</summary>
    public float summonRarityGrowthPhaseRatio { get; set; } = 0.65f;

    /// <summary>Draws from the first level to the second.</summary>
    public int summonBaseRequiredExperience { get; set; } = 5;

    /// <summary>How much more each further level needs.</summary>
    public int summonRequiredExperienceGrowth { get; set; } = 5;

    /// <summary>The larger, the later the need grows faster.</summary>
    public int summonRequiredExperienceAccelerationDivisor { get; set; } = 35;

    /// <exception cref="InvalidOperationException">The row is faulty.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("GrowSpellConfig 配置无效：" + error);
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    /// <summary>0 for what is never drawn.</summary>
    public int GetSummonRarityUnlockLevel(Rarity rarity) =>
        (int)rarity >= 1 && (int)rarity <= summonRarityUnlockLevels?.Length ? summonRarityUnlockLevels[(int)rarity - 1] : 0;

    public bool TryGetEquipSlotRule(int slotIndex, [NotNullWhen(true)] out GrowSpellEquipSlotUnlockData? rule) =>
        (rule = slotIndex >= 0 && slotIndex < equipSlotUnlocks?.Length ? equipSlotUnlocks[slotIndex] : null) != null;

    /// <summary>Whether a place is open; none is before those to its left.</summary>
    public bool IsEquipSlotUnlocked(int slotIndex) => slotIndex >= 0 && slotIndex < GetUnlockedEquipSlotCount();

    public int GetUnlockedEquipSlotCount()
    {
        int count = 0;
        while (count < BattleSpellRules.MaxEquippedCount && TryGetEquipSlotRule(count, out GrowSpellEquipSlotUnlockData? rule)
            && (rule.unlockedInitially || CampaignProgress.Current.HasReached(rule.chapterId, rule.levelId))) count++;
        return count;
    }

    /// <summary>"3-5": the level that opens a place; "" for one that needs none.</summary>
    public string GetEquipSlotUnlockLevelLabel(int slotIndex) =>
        TryGetEquipSlotRule(slotIndex, out GrowSpellEquipSlotUnlockData? rule) && !rule.unlockedInitially ? LevelUtility.GetChapterLevelLabel(rule.chapterId, rule.levelId) : "";

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = GrowSpellConfigRules.FindFault(this);
        return error.Length == 0;
    }
}
