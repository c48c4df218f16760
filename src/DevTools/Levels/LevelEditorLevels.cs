using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.DevTools;

/// <summary>
/// What the level editor can show. Levels of dungeons stand in the table; those of the campaign are made while the game runs, so the list
/// has their names and places only, and the one that is shown is made when it is chosen.
/// </summary>
public sealed class LevelEditorLevels : IDisposable
{
    private CampaignStageDefinition? stage;

    /// <summary>In the order of the road.</summary>
    public IReadOnlyList<LevelData> Campaign { get; } = [.. CampaignLevels()];

    public IReadOnlyList<LevelData> Dungeons { get; } = AllLevel.listDungeonData ?? [];

    public bool TryGetLevel(string? levelName, [NotNullWhen(true)] out LevelData? level)
    {
        level = Campaign.Concat(Dungeons).FirstOrDefault(known => known.levelName == levelName);
        return level != null;
    }

    /// <summary>The level with its land. One of the campaign lives until the next is made.</summary>
    public async Task<LevelData> LoadAsync(LevelData level)
    {
        if (level.levelType != LevelType.Campaign) return level;
        CampaignStageDefinition made = await CampaignStageRuntime.LoadPreviewAsync(level.levelIndex);
        stage?.Dispose();
        stage = made;
        return made.LevelData;
    }

    public void Dispose()
    {
        stage?.Dispose();
        stage = null;
    }

    private static IEnumerable<LevelData> CampaignLevels()
    {
        for (int i = 0; CampaignSchedule.TryResolve(i, out int chapter, out int number, out _, out AssetReference _); i++)
            yield return new LevelData
            {
                levelName = LevelUtility.GetLevelName(chapter, number, LevelType.Campaign),
                levelType = LevelType.Campaign, chapterID = chapter, levelID = number, levelIndex = i,
            };
    }
}
