using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Core;

/// <summary>
/// Brings the tables up when its scene is built. A fault does not escape from its creation: whoever starts the game asks
/// <see cref="Failure"/> and stops there.
/// </summary>
public sealed class GameDataControl : Component
{
    public GameDataCollection? gameDataCollection;

    public static GameDataControl? Instance { get; private set; }

    /// <summary>Why the tables could not be brought up, or null.</summary>
    public Exception? Failure { get; private set; }

    protected override void OnCreate()
    {
        Instance = this;
        try
        {
            if (gameDataCollection == null) throw new InvalidOperationException("GameDataControl 未配置 GameDataCollection");
            gameDataCollection.Init();
        }
        catch (Exception exception)
        {
            Failure = exception;
            throw;
        }
    }

    protected override void OnDestroy()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>The asset of that name; an unknown one is an error.</summary>
    public static GameDataBootstrapAsset Get(string dataName) => Instance!.gameDataCollection!.dictGameData![dataName];

    public static bool TryGet(string dataName, [NotNullWhen(true)] out GameDataBootstrapAsset? data)
    {
        data = null;
        return Instance.Exists() && Instance.gameDataCollection?.dictGameData?.TryGetValue(dataName, out data) == true;
    }
}
