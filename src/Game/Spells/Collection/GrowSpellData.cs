using HammerHatch.Engine.Assets;

namespace HammerHatch.Spells;

/// <summary>A tune that the player can learn, and what it gains with each level.</summary>
public sealed class GrowSpellData : DataAsset, IValidatedRow
{
    /// <summary>From this level on each further one costs the same.</summary>
    public const int UpgradeCostCapCurrentLevel = 49;

    private const float ShortestCooldown = 0.1f;
    private const string BattlePrefix = "battle_spell_", Prefix = "grow_spell_";

    /// <summary>The tune as it sounds in battle at level one; required.</summary>
    public BattleSpellData? battleSpellData { get; set; }

    /// <summary>Its highest level.</summary>
    public int maxLevel { get; set; } = 100;

    /// <summary>Copies for the second level.</summary>
    public int firstUpgradeExperience { get; set; } = 2;

    /// <summary>Copies for each of the last levels.</summary>
    public int lastUpgradeExperience { get; set; } = 10;

    /// <summary>What each level adds, in percent of the value at level one.</summary>
    public float effectValueGrowthPercentPerLevel { get; set; } = 10;

    /// <summary>The value at the highest level, if it is not to follow from the percent: then it grows evenly. 0 for none.</summary>
    public float maxLevelEffectValueOverride { get; set; }

    /// <summary>Seconds that each level takes off the waiting.</summary>
    public float cooldownReductionPerLevel { get; set; }

    /// <summary>Its key in the save and in every list.</summary>
    public string SpellName => battleSpellData?.spellName ?? "";

    public int ResolvedMaxLevel => Math.Max(1, maxLevel);

    /// <summary>Copies from a level to the next; 0 at the highest.</summary>
    public int GetUpgradeExperienceRequired(int currentLevel)
    {
        int max = ResolvedMaxLevel, level = ResolveLevel(currentLevel);
        if (level == max) return 0;
        int first = Math.Max(1, firstUpgradeExperience), cap = Math.Min(max - 1, UpgradeCostCapCurrentLevel);
        if (cap < 2) return first;
        int last = Math.Max(lastUpgradeExperience, first);
        if (level >= cap) return last;
        float way = Math.Clamp((level - 1f) / (cap - 1), 0, 1);
        return Math.Max(1, (int)MathF.Round(first + (last - first) * way, MidpointRounding.ToEven));
    }

    /// <summary>A level that it can have.</summary>
    public int ResolveLevel(int level) => Math.Clamp(level, 1, ResolvedMaxLevel);

    public float ResolveCooldownSeconds(int level) =>
        MathF.Max(ShortestCooldown, (battleSpellData?.ResolvedCooldownSeconds ?? ShortestCooldown) - MathF.Max(0, cooldownReductionPerLevel) * (ResolveLevel(level) - 1));

    /// <summary>The main value at a level.</summary>
    public float ResolveEffectValue(int level)
    {
        float basis = battleSpellData?.ResolvedLevelOneEffectValue ?? 0;
        if (basis > 0 || maxLevelEffectValueOverride <= 0) return MathF.Max(0, basis * ResolveEffectValueMultiplier(level));
        return MathF.Max(0, basis + (MathF.Max(basis, maxLevelEffectValueOverride) - basis) * WayToTop(level));
    }

    /// <summary>What its values at level one are multiplied with.</summary>
    public float ResolveEffectValueMultiplier(int level)
    {
        float basis = battleSpellData?.ResolvedLevelOneEffectValue ?? 0;
        return basis > 0 && maxLevelEffectValueOverride > 0
            ? 1 + (MathF.Max(basis, maxLevelEffectValueOverride) / basis - 1) * WayToTop(level)
            : 1 + MathF.Max(0, effectValueGrowthPercentPerLevel) * 0.01f * (ResolveLevel(level) - 1);
    }

    /// <summary>Another value that grows like the main one.</summary>
    public float ResolveAdditionalEffectValue(float levelOneValue, int level) => MathF.Max(0, levelOneValue) * ResolveEffectValueMultiplier(level);

    /// <summary>How it goes into a battle at a level.</summary>
    public BattleSpellLoadoutEntry CreateLoadoutEntry(int level)
    {
        level = ResolveLevel(level);
        return new(battleSpellData, level, ResolveCooldownSeconds(level), ResolveEffectValue(level), ResolveEffectValueMultiplier(level));
    }

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindFault();
        return error.Length == 0;
    }

    private string FindFault()
    {
        if (battleSpellData == null) return Fault("battleSpellData 未配置", "names no tune");
        if (!battleSpellData.TryValidate(out string fault)) return Fault($"BattleSpellData {battleSpellData.Name} 配置无效：{fault}", $"has no valid tune: {battleSpellData.Name} {fault}");
        string expected = SpellName.Replace(BattlePrefix, Prefix, StringComparison.Ordinal);
        if (Name != expected) return Fault($"资源名必须与战斗技能编号一致：期望 {expected}，当前为 {Name}", $"must have the number of its tune: {expected}, not {Name}");
        if (maxLevel < 1) return Fault("maxLevel 必须大于等于 1", "needs a maxLevel of 1 or more");
        if (firstUpgradeExperience < 1 || lastUpgradeExperience < 1) return Fault("升级所需碎片必须大于等于 1", "needs at least one copy for each level");
        if (lastUpgradeExperience < firstUpgradeExperience) return Fault("封顶升级所需碎片不能小于首级", "must not need fewer copies for its last levels than for the second");
        if (effectValueGrowthPercentPerLevel < 0 || maxLevelEffectValueOverride < 0 || cooldownReductionPerLevel < 0) return Fault("升级加成不能小于 0", "must not get weaker with its level");
        return maxLevelEffectValueOverride > 0 && maxLevelEffectValueOverride < battleSpellData.ResolvedLevelOneEffectValue
            ? Fault("满级主要数值不能小于 1 级主要数值", "must not be weaker at its highest level than at the first") : "";
    }

    /// <summary>0 at level one, 1 at the highest.</summary>
    private float WayToTop(int level) => maxLevel < 2 ? 0 : Math.Clamp((ResolveLevel(level) - 1f) / (ResolvedMaxLevel - 1), 0, 1);
}
