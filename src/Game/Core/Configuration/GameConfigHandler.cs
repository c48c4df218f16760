namespace HammerHatch.Core;

/// <summary>Brings the configuration into force when the first scene is built, and survives all later ones.</summary>
public sealed class GameConfigHandler : Singleton<GameConfigHandler>
{
    public GameConfigAsset? gameConfig;

    protected override void OnCreate()
    {
        Scenes.KeepAcrossLoads(Object);
        base.OnCreate();
        if (Instance == this) GameConfig.Init();
    }
}
