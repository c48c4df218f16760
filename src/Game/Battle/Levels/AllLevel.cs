/*
 * Indexes the level table for lookup by name, by position and by chapter. Initialize empties
 * everything, validates the whole collection and only then sorts and numbers the levels, so a
 * failed load leaves empty collections and IsInitialized false. The lookups work at any time and
 * answer false or an empty list where nothing is loaded. The two resolve methods map a level held
 * elsewhere back to the table's entry.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// The levels of the table by name, place and chapter. One faulty level keeps all of them out, since a wrong table would break what
/// saves and settlements refer to.
/// </summary>
public static class AllLevel
{
    private static readonly IReadOnlyList<LevelData> None = [];

    /// <summary>
    /// Holds campaign, dungeon and arena levels together, so a name must be unique across all
    /// three.
    /// </summary>
    public static Dictionary<string, LevelData>? dictData { get; private set; }

    /// <summary>
    /// The key is the level's zero-based position in sorted order, the same as its levelIndex.
    /// </summary>
    public static Dictionary<int, LevelData>? dictCampaignLevelData { get; private set; }

    public static Dictionary<int, LevelData>? dictArenaLevelData { get; private set; }

    public static List<LevelData>? listCampaignData { get; private set; }

    public static List<LevelData>? listDungeonData { get; private set; }

    public static List<LevelData>? listArenaData { get; private set; }

    public static List<int>? listCampaignChapterIDs { get; private set; }

    public static Dictionary<int, List<LevelData>>? dictCampaignLevelsByChapter { get; private set; }

    public static bool IsInitialized { get; set; }

    public static void Initialize(LevelDataCollection? collection)
    {
        IsInitialized = false;
        // New collections each time, so a list fetched before a reload keeps its old content. They
        // are null only until the first call.
        dictData = new(StringComparer.Ordinal);
        dictCampaignLevelData = [];
        dictArenaLevelData = [];
        listCampaignData = [];
        listDungeonData = [];
        listArenaData = [];
        listCampaignChapterIDs = [];
        dictCampaignLevelsByChapter = [];
        if (collection == null)
        {
            GLog.LogError("=== AllLevel: all_level 资源未找到 ===");
            return;
        }

        // The steps below rely on an empty result: they take lists and entries as not null, and
        // adding a repeated name to dictData would throw.
        List<string> errors = LevelDataValidation.ValidateCollection(collection.listCampaignData, collection.listLevelDungeonData, collection.listArenaData);
        foreach (string error in errors) Report(collection!, "=== AllLevel: " + error + " ===");
        if (errors.Count > 0) return;

        AddSorted(collection.listCampaignData!, listCampaignData, dictCampaignLevelData);
        AddSorted(collection.listLevelDungeonData!, listDungeonData, null);
        AddSorted(collection.listArenaData!, listArenaData, dictArenaLevelData);
        // The list is already sorted, so chapters are listed in order of first appearance and the
        // levels within each keep their order.
        foreach (LevelData level in listCampaignData)
        {
            if (!dictCampaignLevelsByChapter.TryGetValue(level.chapterID, out List<LevelData>? chapter))
            {
                dictCampaignLevelsByChapter[level.chapterID] = chapter = [];
                listCampaignChapterIDs.Add(level.chapterID);
            }
            chapter.Add(level);
        }
        // Set last, once every index is filled.
        IsInitialized = true;
    }

    public static bool TryGetLevel(string? levelName, [NotNullWhen(true)] out LevelData? level)
    {
        level = null;
        // The check comes first because a dictionary throws on a null key.
        return !string.IsNullOrEmpty(levelName) && dictData?.TryGetValue(levelName, out level) == true;
    }

    public static bool TryGetCampaignLevel(int zeroBasedLevelIndex, [NotNullWhen(true)] out LevelData? level) =>
        TryGet(dictCampaignLevelData, zeroBasedLevelIndex, out level);

    public static bool TryGetArenaLevel(int zeroBasedLevelIndex, [NotNullWhen(true)] out LevelData? level) =>
        TryGet(dictArenaLevelData, zeroBasedLevelIndex, out level);

    /// <summary>
    /// An unknown chapter gives the shared empty list, so callers need no null check.
    /// </summary>
    public static IReadOnlyList<LevelData> GetCampaignLevels(int chapterID) => dictCampaignLevelsByChapter?.GetValueOrDefault(chapterID) ?? None;

    /// <summary>The table's own level for a campaign level; one that the campaign made is its own answer.</summary>
    public static bool TryResolveCampaignLevel(LevelData? candidate, out LevelData? level)
    {
        level = null;
        if (candidate is not { levelType: LevelType.Campaign }) return false;
        // The index finds the entry and the name confirms it: a candidate whose position now
        // belongs to another level is refused.
        if (!candidate.isRuntimeCampaignStage) return TryGetCampaignLevel(candidate.levelIndex, out level) && level.levelName == candidate.levelName;
        level = candidate;
        return true;
    }

    /// <summary>The table's own level for an arena level.</summary>
    public static bool TryResolveArenaLevel(LevelData? candidate, out LevelData? level)
    {
        level = null;
        return candidate is { levelType: LevelType.Arena } && TryGetArenaLevel(candidate.levelIndex, out level) && level.levelName == candidate.levelName;
    }

    private static bool TryGet(Dictionary<int, LevelData>? levels, int index, [NotNullWhen(true)] out LevelData? level)
    {
        level = null;
        return index >= 0 && levels?.TryGetValue(index, out level) == true;
    }

    private static void AddSorted(List<LevelData?> source, List<LevelData> target, Dictionary<int, LevelData>? byIndex)
    {
        // Sorts a copy, so the order in the collection stays as it was; the level objects
        // themselves are shared.
        List<LevelData?> sorted = [.. source];
        sorted.Sort(LevelDataCollection.CompareLevels);
        foreach (LevelData? level in sorted)
        {
            // Overwrites the stored index with the place in sorted order: the third level gets 2.
            level!.levelIndex = target.Count;
            target.Add(level);
            dictData!.Add(level.levelName, level);
            // Dungeons pass null here, as they are not looked up by index.
            byIndex?.Add(level.levelIndex, level);
        }
    }
}
