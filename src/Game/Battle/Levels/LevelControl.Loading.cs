using HammerHatch.Battle.Presentation;
using HammerHatch.Core;
using HammerHatch.Engine.Runtime;
using HammerHatch.Ui;

namespace HammerHatch.Battle.Levels;

// The way into a level's world and back. Whatever is refused changes nothing and answers false, after a line in the log.
public partial class LevelControl
{
    /// <summary>Seconds that the curtain hides the way home at least.</summary>
    private const float QuitCoverSeconds = 1;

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
        EncounterResolver.ResolveEnvironmentTheme(levelData) is { HasBattleTerrain: true }
            ? MapControl.TryGetInstance(out MapControl? map) && await map.OpenLevel(levelData)
            : Refuse("Theme 场景未配置，无法创建关卡 level=" + levelData.levelName);

    /// <summary>Goes home behind the curtain.</summary>
    public static void OnQuitLevel() => QuitLevelAsync().Forget();

    public static void OnOpenLevelInfo(int chapterID, int levelID)
    {
    }

    private static async Task QuitLevelAsync()
    {
        await TransitControl.OpenTransit(QuitCoverSeconds);
        Game.Instance.OnChangeState(GameStates.Home);
        await TransitControl.CloseTransit();
    }

    private static bool Refuse(string reason)
    {
        GLog.LogError("=== LevelControl: " + reason + " ===");
        return false;
    }
}
