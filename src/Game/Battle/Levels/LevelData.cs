using HammerHatch.Engine.Assets;
using HammerHatch.Rewards;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// A level: what one battle is fought on. Dungeons and arenas have theirs in the level table; the campaign copies its own from the
/// templates of its chapters while the game runs.
/// </summary>
public sealed class LevelData : DataAsset
{
    /// <summary>Its key everywhere: "level_dungeon_001_01".</summary>
    public string levelName { get; set; } = "";

    /// <summary>A name for those who build levels.</summary>
    public string displayName { get; set; } = "";

    /// <summary>Its place in the sorted list of its kind, from 0; the table sets it.</summary>
    public int levelIndex { get; set; }

    /// <summary>Which mode it belongs to.</summary>
    public LevelType levelType { get; set; }

    /// <summary>Chapter, from 1.</summary>
    public int chapterID { get; set; }

    /// <summary>Number in its chapter, from 1.</summary>
    public int levelID { get; set; }

    /// <summary>The land of a level outside of the campaign, and of one that the campaign makes while it runs.</summary>
    public ThemeData? themeOverride { get; set; }

    /// <summary>Level of its enemies, before its difficulty.</summary>
    public int unitLevel { get; set; } = 1;

    /// <summary>How hard it is.</summary>
    public EncounterDifficultyData? difficultyData { get; set; }

    /// <summary>A factor on its enemies' health and damage.</summary>
    public float enemyStatMultiplier { get; set; } = 1;

    /// <summary>Its waves.</summary>
    public WavePatternData? wavePattern { get; set; }

    /// <summary>Address of the waves of a campaign template's level, which are loaded with the stage.</summary>
    public AssetReference campaignWavePatternReference { get; set; }

    /// <summary>What the first victory brings.</summary>
    public List<ItemDataSlot> firstClearRewards { get; set; } = [];

    /// <summary>What every later victory brings.</summary>
    public List<ItemDataSlot> repeatClearRewards { get; set; } = [];

    /// <summary>The present for completing it, instead of the one that all levels have.</summary>
    public MilestoneData? customMilestoneReward { get; set; }

    /// <summary>Whether the campaign made it while the game runs.</summary>
    public bool isRuntimeCampaignStage { get; set; }

    /// <summary>The chapter template that such a level was made from.</summary>
    public string campaignTemplateId { get; set; } = "";

    /// <summary>Whether it has a land of its own in the tables.</summary>
    public bool CanOverrideTheme => levelType != LevelType.Campaign;

    public float ResolvedEnemyStatMultiplier =>
        float.IsFinite(enemyStatMultiplier) && enemyStatMultiplier > 0 ? MathF.Max(0.01f, enemyStatMultiplier) : 1;

    /// <summary>A level of its own with the same values; what it refers to is shared.</summary>
    public LevelData CreateCopy(string name)
    {
        var copy = (LevelData)MemberwiseClone();
        copy.Name = name;
        return copy;
    }
}
