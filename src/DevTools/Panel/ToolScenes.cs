using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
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
        [BattleDemoScene.Name] = BattleDemoScene.Build,
        [GearEditorScene.Name] = GearEditorScene.Build,
        [GearEditorBattlePreviewController.SceneName] = GearEditorBattlePreviewController.BuildScene,
    };

    internal static void Register(SceneDirector scenes)
    {
        foreach ((string name, Action<Scene> build) in Builders) scenes.Register(name, build);
    }

    /// <summary>Leaves the game for an editor; what waits to be saved is written first.</summary>
    public static Task EnterAsync(string scene) => GameReloader.RestartAsync(scene);

    /// <summary>Leads back into the game.</summary>
    public static Task LeaveAsync()
    {
        // Else the screen would be empty until the game begins to load.
        UILanding.Show();
        return GameReloader.RestartAsync();
    }

    /// <summary>Leads from one editor to another, where nothing of the game stands in between.</summary>
    public static Task ChangeAsync(string scene) => Scenes.Director.LoadAsync(scene);

    /// <summary>What is at hand without waiting: mounts, and the hero to be looked at. Null without such a template.</summary>
    public static Template? TemplateOf(string address)
    {
        AssetHandle<Template> handle = Catalog.Load<Template>(address);
        Template? template = handle.Result;
        handle.Release();
        return template;
    }

    /// <summary>A camera for the scene.</summary>
    /// <param name="halfHeight">Half of what it sees, in world units.</param>
    internal static Camera AddEye(this Scene scene, float halfHeight, Vector2 place, Rgba ground)
    {
        SceneObject eye = scene.Add("eye");
        eye.Transform.Position = new Vector3(place, -10);
        return eye.Add(new Camera { IsMain = true, OrthographicSize = halfHeight, Background = ground });
    }
}
