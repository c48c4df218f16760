using HammerHatch.Start;

namespace HammerHatch.DevTools;

/// <summary>
/// The scenes that editors have to themselves. In them there are tables, figures and sounds, but none of the game's managers: no events,
/// clock, save or fonts by language.
/// </summary>
public static class ToolScenes
{
    /// <summary>How each scene is built, by its name.</summary>
    private static readonly Dictionary<string, Action<Scene>> Builders = new(StringComparer.Ordinal)
    {
        [LevelEditorSceneContext.SceneName] = LevelEditorSceneBootstrap.Build,
    };

    internal static void Register(SceneDirector scenes)
    {
        foreach ((string name, Action<Scene> build) in Builders) scenes.Register(name, build);
    }

    /// <summary>Leaves the game for an editor; what waits to be saved is written first.</summary>
    public static Task EnterAsync(string scene) => GameReloader.RestartAsync(scene);

    /// <summary>Leads back into the game.</summary>
    public static Task LeaveAsync() => GameReloader.RestartAsync();
}
