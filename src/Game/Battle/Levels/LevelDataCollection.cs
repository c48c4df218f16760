namespace HammerHatch.Battle;

/// <summary>The level table. The campaign's list may be empty, since its levels are made from chapter templates.</summary>
public sealed class LevelDataCollection : GameDataCollectionBase
{
    /// <summary>Campaign levels that are written out.</summary>
    public List<LevelData?>? listCampaignData { get; set; } = [];

    /// <summary>The levels of the dungeons.</summary>
    public List<LevelData?>? listLevelDungeonData { get; set; } = [];

    /// <summary>The levels of the arena.</summary>
    public List<LevelData?>? listArenaData { get; set; } = [];

    public override void InitializeRuntime() => AllLevel.Initialize(this);

    /// <summary>By chapter and number; missing entries come last.</summary>
    public static int CompareLevels(LevelData? a, LevelData? b)
    {
        if (ReferenceEquals(a, b)) return 0;
        if (a == null) return 1;
        if (b == null) return -1;
        return a.chapterID != b.chapterID ? a.chapterID.CompareTo(b.chapterID) : a.levelID.CompareTo(b.levelID);
    }
}
