using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Finds the level that a battle really uses, and builds its world. Whatever is refused changes nothing, and is told in the log.
/// </summary>
public static class LevelControl
{
    /// <summary>The level whose land the lobby shows; the campaign sets it.</summary>
    public static Func<LevelData?>? HomeLevel { get; set; }

    /// <summary>A stage that the campaign made stays itself; any other level is replaced by the table's of that name.</summary>
    public static LevelData? ResolveBattleLevelData(LevelData? selectedLevelData)
    {
        if (selectedLevelData is { isRuntimeCampaignStage: true, levelType: LevelType.Campaign }) return selectedLevelData;
        if (AllLevel.IsInitialized && AllLevel.TryGetLevel(selectedLevelData?.levelName, out LevelData? level)) return level;
        Refuse(AllLevel.IsInitialized ? "未找到已选择的战斗关卡" : "AllLevel 未初始化，无法解析战斗关卡");
        return null;
    }

    /// <summary>The land of a level, or null.</summary>
    public static ThemeData? ResolveThemeData(LevelData? levelData) => EncounterResolver.ResolveEnvironmentTheme(levelData);

    /// <summary>Builds the world of a level.</summary>
    public static async Task<bool> OnLoadLevel(LevelData? levelData)
    {
        if (ResolveBattleLevelData(levelData) is not { } resolved) return Refuse("无法解析待加载关卡");
        string byId = LevelUtility.GetLevelName(levelData!.chapterID, levelData.levelID, levelData.levelType);
        if (byId != levelData.levelName) return Refuse("关卡字段不一致 levelName=" + levelData.levelName + ", byId=" + byId);
        return await LoadResolvedLevel(resolved);
    }

    /// <summary>Builds the world of a level of the table.</summary>
    public static async Task<bool> OnLoadLevel(LevelType levelType, int chapterID, int levelID)
    {
        string levelName = LevelUtility.GetLevelName(chapterID, levelID, levelType);
        return AllLevel.TryGetLevel(levelName, out LevelData? level) ? await LoadResolvedLevel(level) : Refuse("未找到关卡 levelName=" + levelName);
    }

    public static async Task<bool> LoadResolvedLevel(LevelData levelData) =>
        ResolveThemeData(levelData) is { HasBattleTerrain: true }
            ? MapControl.TryGetInstance(out MapControl? map) && await map.OpenLevel(levelData)
            : Refuse("Theme 场景未配置，无法创建关卡 level=" + levelData.levelName);

    private static bool Refuse(string reason)
    {
        GLog.LogError("=== LevelControl: " + reason + " ===");
        return false;
    }
}
