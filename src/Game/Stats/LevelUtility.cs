/*
 * Writes level names from type, chapter and number, and reads them back. Reading is loose at
 * first, in case and leading zeros, but then the parts go through GetLevelName again and the
 * result must equal the input. A change of the format there therefore changes which names are
 * accepted.
 */
using System.Globalization;

namespace HammerHatch.Stats;

/// <summary>
/// The member names, in lower case, are part of the level names; renaming one makes names written
/// before fail to parse.
/// </summary>
public enum LevelType
{
    Campaign = 0,
    Event = 1,
    Dungeon = 2,
    Trial = 3,
    Arena = 4,
}

/// <summary>The one form in which levels are named: "level_campaign_001_01".</summary>
public static class LevelUtility
{
    private const string Beginning = "level";

    /// <summary>
    /// The formats pad but do not cut: chapter 7 gives "007", chapter 1000 gives "1000".
    /// </summary>
    public static string GetLevelName(int chapterID, int levelID, LevelType levelType) =>
        string.Create(CultureInfo.InvariantCulture, $"{Beginning}_{levelType.ToString().ToLowerInvariant()}_{chapterID:000}_{levelID:00}");

    /// <summary>What pages call a level: "3-7".</summary>
    public static string GetChapterLevelLabel(int chapterID, int levelID) => string.Create(CultureInfo.InvariantCulture, $"{chapterID}-{levelID}");

    /// <summary>Takes a name apart. False with the reason for every name that <see cref="GetLevelName"/> would write otherwise.</summary>
    public static bool TryParseLevelName(string? levelName, out LevelType levelType, out int chapterID, out int levelID, out string error)
    {
        // The outputs count only when the result is true; a failure can leave parts already read,
        // such as the chapter when the level is 0.
        levelType = LevelType.Campaign;
        chapterID = levelID = 0;
        error = "";
        if (string.IsNullOrWhiteSpace(levelName)) return Fail("levelName is empty", out error);
        string[] parts = levelName.Split('_');
        if (parts.Length != 4 || parts[0] != Beginning)
            return Fail(Fault("命名格式应为 level_campaign_001_01，实际为 " + levelName, $"must have a name like level_campaign_001_01, not {levelName}"), out error);
        if (!Enum.TryParse(parts[1], ignoreCase: true, out levelType))
            return Fail(Fault("无法解析 LevelType: " + parts[1], $"has no valid type of level in its name: {parts[1]}"), out error);
        if (!TryReadNumber(parts[2], out chapterID)) return Fail(Fault("chapterID 必须从 1 开始: " + parts[2], $"needs a chapter from 1 up in its name, not {parts[2]}"), out error);
        if (!TryReadNumber(parts[3], out levelID)) return Fail(Fault("levelID 必须从 1 开始: " + parts[3], $"needs a level from 1 up in its name, not {parts[3]}"), out error);
        // "level_campaign_1_1" gets this far as chapter 1, level 1, but is refused because its
        // canonical form is "level_campaign_001_01".
        string canonical = GetLevelName(chapterID, levelID, levelType);
        return canonical == levelName || Fail(Fault("关卡名必须使用标准补零格式: " + canonical, $"must be called {canonical}"), out error);
    }

    /// <summary>Reads a number from 1, with or without leading zeros.</summary>
    internal static bool TryReadNumber(string? text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number) && number > 0;

    private static bool Fail(string reason, out string error)
    {
        error = reason;
        return false;
    }
}
