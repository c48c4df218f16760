using HammerHatch.Start;

namespace HammerHatch.DevTools;

/// <summary>Loads the scene of the level editor beside the game's own, and takes it away again.</summary>
public static class LevelEditorSceneLoader
{
    /// <summary>Seconds of real time that the scene may take to say where its layers are.</summary>
    private const double BootstrapTimeoutSeconds = 5;

    private static SceneDirector Director => Scenes.Director;

    /// <returns>Whether it stands. Else a line in the log says why not.</returns>
    public static async Task<bool> LoadAsync()
    {
        try
        {
            if (Director.Find(LevelEditorSceneContext.SceneName) == null) await Director.LoadAsync(LevelEditorSceneContext.SceneName, additive: true);
            if (Director.Find(LevelEditorSceneContext.SceneName) is not { } scene) return Refuse("level_editor 场景加载失败");
            Director.Active = scene;
            double deadline = Time.RealNow + BootstrapTimeoutSeconds;
            while (!LevelEditorSceneContext.IsReady)
            {
                if (Time.RealNow >= deadline) return Refuse("等待 LevelEditorSceneContext 超时");
                await Wait.NextFrame();
            }
            return true;
        }
        catch (Exception exception) { return Refuse("场景加载异常 ex=" + exception.Message); }
    }

    public static void Unload()
    {
        LevelEditorSceneContext.Clear();
        if (Director.Find(GameReloader.MainSceneName) is { } main) Director.Active = main;
        if (Director.Find(LevelEditorSceneContext.SceneName) is { } scene) Director.UnloadAsync(scene).Forget();
    }

    private static bool Refuse(string reason)
    {
        GLog.LogError("=== LevelEditorSceneLoader: " + reason + " ===");
        return false;
    }
}
