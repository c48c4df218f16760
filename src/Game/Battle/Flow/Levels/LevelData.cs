using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle.Flow;

public enum LevelType
{
    Campaign = 0,
    Event = 1,
    Dungeon = 2,
    Trial = 3,
    Arena = 4,
}

/// <summary>A level: what one battle is fought on.</summary>
public sealed class LevelData : DataAsset
{
    /// <summary>Its key everywhere.</summary>
    public string levelName { get; set; } = "";

    public LevelType levelType { get; set; }

    /// <summary>The land of a level outside of the campaign, and of one that the campaign makes while it runs.</summary>
    public ThemeData? themeOverride { get; set; }

    /// <summary>Whether the campaign made it while the game runs.</summary>
    public bool isRuntimeCampaignStage { get; set; }
}
