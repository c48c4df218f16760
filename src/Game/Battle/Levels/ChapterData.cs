using System.Globalization;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>A chapter whose levels stand in the level table. Those that the campaign makes carry their land themselves.</summary>
public sealed class ChapterData : DataAsset
{
    /// <summary>Its number, from 1.</summary>
    public int chapterID { get; set; }

    /// <summary>A name for those who build levels.</summary>
    public string chapterName { get; set; } = "";

    /// <summary>The land of its levels.</summary>
    public ThemeData? theme { get; set; }

    /// <summary>How many levels it has.</summary>
    public int totalLevel { get; set; }

    /// <summary>Its levels.</summary>
    public List<LevelData?>? listLevelAssets { get; set; } = [];
}

/// <summary>The chapter table.</summary>
public sealed class ChapterDataCollection : GameDataCollectionBase
{
    /// <summary>The chapters.</summary>
    [AllRows]
    public List<ChapterData?>? listChapterData { get; set; }

    public override void InitializeRuntime() => AllChapter.Initialize(this);
}

/// <summary>The chapters by number.</summary>
public static class AllChapter
{
    public static Dictionary<int, ChapterData>? data { get; private set; }

    public static void Initialize(ChapterDataCollection? collection)
    {
        data = [];
        if (collection?.listChapterData == null)
        {
            GLog.LogError("=== AllChapter: all_chapter 资源无效 ===");
            return;
        }
        foreach (ChapterData? chapter in collection.listChapterData)
        {
            if (chapter is not { chapterID: >= 1 }) GLog.LogError("=== AllChapter: 忽略无效 ChapterData ===");
            else if (!data.TryAdd(chapter.chapterID, chapter))
                Report(chapter, Fault(string.Create(CultureInfo.InvariantCulture, $"=== AllChapter: 重复 chapterID={chapter.chapterID} ==="), $"has the same chapterID as another chapter: {chapter.chapterID}"));
        }
    }
}

/// <summary>Which chapter a level belongs to.</summary>
public static class ChapterUtility
{
    public static ChapterData? GetChapterData(int chapterID) => AllChapter.data?.GetValueOrDefault(chapterID);

    /// <param name="levelIndex">Number of a campaign level among all of them, from 1.</param>
    /// <returns>0 for a number that does not exist.</returns>
    public static int GetChapterIDByLevelIndex(int levelIndex) =>
        levelIndex is >= 1 and <= CampaignScheduleData.TotalLevelCount ? (levelIndex - 1) / CampaignScheduleData.LevelsPerChapter + 1 : 0;

    /// <summary>The number of a campaign stage among all levels, from 1; 0 where it is none of that chapter.</summary>
    public static int GetLevelIndex(LevelData? levelAssetData, int currentChapterID) =>
        levelAssetData is { isRuntimeCampaignStage: true } level && level.chapterID == currentChapterID ? level.levelIndex + 1 : 0;
}
