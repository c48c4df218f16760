/*
 * Looks through the schedules, chapter templates, wave patterns, lands and level collections of a
 * content folder and gathers a fault for whatever is missing or breaks a rule. Find takes the
 * tables that CheckedGame shares among the checks and runs over one kind of row after another; the
 * private methods add to the one list it hands them. They do not depend on each other's order, so
 * a faulty template does not keep the waves or lands from being looked at.
 */
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// Every level can be fought: its template, land and waves exist, its enemies are enemies, and its ground has drawings. Campaign
/// levels name all that by address, so nothing else would tell a wrong one before a player stands before it.
/// </summary>
public sealed class CampaignIsWhole : IContentCheck
{
    /// <summary>
    /// The most enemies one wave may send, counted over all its groups: 20 pass, 21 are a fault.
    /// </summary>
    private const int MostInWave = 20;

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        List<DataProblem> problems = [];
        foreach (CampaignScheduleData schedule in tables.Rows<CampaignScheduleData>())
        {
            foreach (string fault in CampaignScheduleValidation.Validate(schedule)) problems.Add(schedule.Problem(fault));
            // A missing catalog or an empty place in it is passed over here; an address is
            // reported when no template row answers to it.
            foreach (CampaignTemplateCatalogEntry? entry in schedule.templateCatalog ?? [])
                if (entry != null && tables.Find<CampaignChapterTemplateData>(entry.templateReference.ToString()) == null)
                    problems.Add(schedule.Problem($"names the template '{entry.templateReference}', which does not exist"));
        }
        foreach (CampaignChapterTemplateData template in tables.Rows<CampaignChapterTemplateData>()) CheckTemplate(template, tables, problems);
        foreach (WavePatternData pattern in tables.Rows<WavePatternData>()) CheckWaves(pattern, problems);
        foreach (ThemeData theme in tables.Rows<ThemeData>()) CheckLand(theme, content, problems);

        foreach (LevelDataCollection table in tables.Rows<LevelDataCollection>())
            foreach (string fault in LevelDataValidation.ValidateCollection(table.listCampaignData, table.listLevelDungeonData, table.listArenaData))
                problems.Add(table.Problem(fault));
        return problems;
    }

    private static void CheckTemplate(CampaignChapterTemplateData template, DataSet tables, List<DataProblem> problems)
    {
        if (tables.Find<ThemeData>(template.themeReference.ToString()) == null) problems.Add(template.Problem($"names the land '{template.themeReference}', which does not exist"));
        for (int i = 1; i <= CampaignChapterTemplateData.LevelsPerChapter; i++)
        {
            // Levels count from 1. Without a level there is nothing for the tests below to read,
            // so the loop goes on to the next number.
            if (!template.TryGetLevel(i, out LevelData? level) || level == null)
            {
                problems.Add(template.Problem("has no level " + i.ToString(CultureInfo.InvariantCulture)));
                continue;
            }
            if (level is not { unitLevel: 1, levelIndex: 0 }) problems.Add(level.Problem("must have unitLevel 1 and levelIndex 0: the stage adds its own"));
            if (level.difficultyData == null) problems.Add(level.Problem("has no difficulty"));
            if (tables.Find<WavePatternData>(level.campaignWavePatternReference.ToString()) == null)
                problems.Add(level.Problem($"names the waves '{level.campaignWavePatternReference}', which do not exist"));
        }
    }

    private static void CheckWaves(WavePatternData pattern, List<DataProblem> problems)
    {
        List<WaveData> waves = [];
        // One fault stands for a pattern that cannot be resolved, and its waves are not judged.
        if (!EncounterResolver.AppendPatternWaves(pattern, waves, out string error))
        {
            problems.Add(pattern.Problem(error));
            return;
        }
        foreach (WaveData wave in waves)
        {
            if (wave.Groups.Sum(group => group.Count) > MostInWave) problems.Add(pattern.Problem("has a wave of more than " + MostInWave.ToString(CultureInfo.InvariantCulture)));
            // The pattern also fails on null, so a group without a unit is reported too, with
            // nothing between the quotes.
            foreach ((UnitData? unit, _) in wave.Groups)
                if (unit is not { CanBeUsedAsEnemy: true }) problems.Add(pattern.Problem($"sends '{unit?.Name}', who is no enemy"));
        }
    }

    private static void CheckLand(ThemeData theme, ContentFolder content, List<DataProblem> problems)
    {
        if (!theme.HasBattleTerrain || theme.battlefield == null) problems.Add(theme.Problem("has no ground or no battlefield"));
        // Without terrain or chunks the loop has nothing to do. Each address is a path below art,
        // without the ending .svg.
        foreach (AssetReference chunk in theme.battleTerrain?.chunkPrefabs ?? [])
            if (!File.Exists(content.PathOf($"art/{chunk}.svg"))) problems.Add(theme.Problem($"names the ground '{chunk}', which has no drawing"));
    }
}
