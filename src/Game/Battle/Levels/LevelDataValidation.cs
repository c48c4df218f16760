/*
 * Collects the faults of the level table as lines of text, so that one bad level does not keep the
 * others from being checked. ValidateCollection sends the levels of all three lists through
 * ValidateLevel, then walks the campaign's list again for gaps in its order. Nothing is kept
 * between calls: the set of seen names and the list of errors are handed along and grow on the
 * way.
 */
using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>What must hold for the levels of the table: names that match the fields, an encounter, a land, a campaign without gaps.</summary>
public static class LevelDataValidation
{
    private const string Prefix = "LevelDataCollection: ";

    /// <summary>Every fault of the three lists.</summary>
    public static List<string> ValidateCollection(IReadOnlyList<LevelData?>? campaign, IReadOnlyList<LevelData?>? dungeon, IReadOnlyList<LevelData?>? arena)
    {
        List<string> errors = [];
        // One set serves all three lists, so a name that stands in both the dungeons' and the
        // arena's list is reported too.
        HashSet<string> seen = new(StringComparer.Ordinal);
        ValidateLevelNames(campaign, seen, errors);
        ValidateLevelNames(dungeon, seen, errors);
        ValidateLevelNames(arena, seen, errors);
        // An empty campaign is allowed, and a missing one was already reported by
        // ValidateLevelNames.
        if (campaign is { Count: > 0 }) ValidateCampaignSequence(campaign, errors);
        return errors;
    }

    /// <param name="seen">Names of levels that were looked at before; those of the list are added.</param>
    public static void ValidateLevelNames(IReadOnlyList<LevelData?>? levels, HashSet<string> seen, List<string> errors)
    {
        if (levels == null)
        {
            errors.Add(Fault(Prefix + "关卡列表为 null", "the list of levels is missing"));
            return;
        }
        for (int i = 0; i < levels.Count; i++)
        {
            if (levels[i] is { } level) ValidateLevel(level, seen, errors);
            else errors.Add(Format(Fault(Prefix + "关卡列表存在空引用 index={0}", "the list of levels has a hole at place {0}"), i));
        }
    }

    public static void ValidateCampaignSequence(IReadOnlyList<LevelData?>? levels, List<string> errors)
    {
        if (levels == null)
        {
            errors.Add(Fault(Prefix + "Campaign 关卡列表为 null", "the list of levels is missing"));
            return;
        }
        List<LevelData?> sorted = [.. levels];
        sorted.Sort(LevelDataCollection.CompareLevels);
        int chapter = 1, number = 1;
        foreach (LevelData? level in sorted)
        {
            if (level == null) continue;
            if (level.levelType != LevelType.Campaign)
            {
                errors.Add(Fault(Prefix + "Campaign 列表包含非 Campaign 关卡 " + level.levelName, $"the campaign's list holds a level of another mode: {level.levelName}"));
                continue;
            }
            // A new chapter may begin only after a level of the one before, when number is at
            // least 2. After 001_01 and 001_02 it is 3, so 002_01 fits; a list that starts with
            // 002_01 is reported, since 001_01 was expected.
            if (level.chapterID == chapter + 1 && number >= 2) (chapter, number) = (chapter + 1, 1);
            if (level.chapterID != chapter || level.levelID != number)
            {
                // The walk goes on from the level found, so one gap gives one error: 001_01,
                // 001_03, 001_04 reports only 001_03.
                errors.Add(Format(Fault(Prefix + "Campaign 关卡必须连续，期望 {0:000}_{1:00}，实际 {2:000}_{3:00}",
                    "the campaign's levels must follow one another: expected {0:000}_{1:00}, found {2:000}_{3:00}"), chapter, number, level.chapterID, level.levelID));
                (chapter, number) = (level.chapterID, level.levelID);
            }
            number++;
        }
    }

    private static void ValidateLevel(LevelData level, HashSet<string> seen, List<string> errors)
    {
        string name = level.levelName;
        if (!seen.Add(name)) errors.Add(Fault(Prefix + "重复 levelName=" + name, $"two levels have the name {name}"));
        // Without a readable name there is nothing to hold the fields against, so the remaining
        // checks are skipped for this level.
        if (!LevelUtility.TryParseLevelName(name, out LevelType type, out int chapterID, out int levelID, out string error))
        {
            errors.Add(Prefix + level.Name + " " + error);
            return;
        }
        if (level.levelType != type || level.chapterID != chapterID || level.levelID != levelID)
            errors.Add(Format(Fault(Prefix + "{0} 字段与资源名不一致 type={1}, chapter={2}, level={3}",
                "{0} has a name that does not fit its fields: type={1}, chapter={2}, level={3}"), name, level.levelType, level.chapterID, level.levelID));
        // Does not return on failure, so a level without valid enemies still has its land checked.
        if (!EncounterResolver.TryResolve(level, out _, out error)) errors.Add(Fault(Prefix + name + " Encounter 无效：" + error, $"{name} has no valid enemies: {error}"));
        if (EncounterResolver.ResolveEnvironmentTheme(level) is not { } theme)
        {
            errors.Add(Fault(Prefix + name + " 无法解析 Theme", $"{name} has no land"));
            return;
        }
        if (!theme.HasBattleTerrain) errors.Add(Fault(Prefix + name + " Theme 未配置战斗场景块", $"{name} has a land without ground"));
        if (theme.battlefield == null) errors.Add(Fault(Prefix + name + " Theme 未配置 BattlefieldData", $"{name} has a land without a battlefield"));
    }

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
