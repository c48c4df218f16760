using HammerHatch.Core;

namespace HammerHatch.Battle.Levels;

/// <summary>Finds the level that a battle really uses, and what belongs to it.</summary>
public sealed partial class LevelControl
{
    public void Init()
    {
    }

    /// <summary>A stage that the campaign made stays itself; any other level is replaced by the table's of that name. Null after a line in the log.</summary>
    public static LevelData? ResolveBattleLevelData(LevelData? selectedLevelData)
    {
        if (selectedLevelData is { isRuntimeCampaignStage: true, levelType: LevelType.Campaign }) return selectedLevelData;
        if (!AllLevel.IsInitialized)
        {
            GLog.LogError("=== LevelControl: AllLevel 未初始化，无法解析战斗关卡 ===");
            return null;
        }
        if (AllLevel.TryGetLevel(selectedLevelData?.levelName, out LevelData? level)) return level;
        GLog.LogError("=== LevelControl: 未找到已选择的战斗关卡 ===");
        return null;
    }

    /// <summary>The land of a level, or null.</summary>
    public static ThemeData? ResolveThemeData(LevelData? levelData) => EncounterResolver.ResolveEnvironmentTheme(levelData);
}
