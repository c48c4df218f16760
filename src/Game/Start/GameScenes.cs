using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Platform;

namespace HammerHatch.Start;

/// <summary>
/// What stands in the two scenes of the game before anything runs. "preload" brings what lives as long as the program; "main" the
/// game itself, which a restart builds anew.
/// </summary>
internal sealed class GameScenes(DataSet tables, GameConfigAsset config, IRuntimeTimeProvider deviceTime)
{
    public void Register(SceneDirector scenes)
    {
        scenes.Register(GameReloader.PreloadSceneName, scene => BuildPreload(scene, scenes));
        scenes.Register(GameReloader.MainSceneName, BuildMain);
    }

    private void BuildPreload(Scene scene, SceneDirector scenes)
    {
        UILanding.Show();
        // A start from the very beginning finds them still there.
        if (!GameConfigHandler.IsInitialized) scene.Add("[Config]").Add(new GameConfigHandler { gameConfig = config });
        VelomireRuntime.ConfigureEnvironment(GameConfig.UseOperationsServices(config.productMode) ? VelomireEnvironment.Release : VelomireEnvironment.Sandbox);
        if (!AudioManager.IsInitialized) scene.Add("[Audio]").Add<AudioManager>();

        var sdk = new SceneObject("[SDK]");
        SceneObject publisher = sdk.AddChild("publisher");
        publisher.Active = false;
        sdk.Add(new RestartHearer
        {
            Control = sdk.Add(new SDKControl
            {
                objKorvoSDK = publisher, analyticsControl = sdk.Add<AnalyticsControl>(), deviceTime = deviceTime,
                EnterMainScene = () => scenes.LoadAsync(GameReloader.MainSceneName), ShowFailure = StartupFailureOverlay.Show,
            }),
        });
        scene.Add(sdk);
    }

    private void BuildMain(Scene scene)
    {
        scene.Add("[Event]").Add<EventManager>();
        UILanding.Show();
        UILanding.Follow();
        scene.Add("[Data]").Add(new GameDataControl { gameDataCollection = tables.Find<GameDataCollection>(GameDataCollection.AssetName) });
        SceneObject game = scene.Add("[Game]");
        game.Add<InitManager>();
        game.Add<Game>();
    }
}

/// <summary>Tells the platform's services that the program starts again from the very beginning.</summary>
internal sealed class RestartHearer : Component
{
    public required SDKControl Control { get; init; }

    protected override void OnEnable() => GameReloader.ApplicationRestarting += Control.OnApplicationRestarting;

    protected override void OnDisable() => GameReloader.ApplicationRestarting -= Control.OnApplicationRestarting;
}
