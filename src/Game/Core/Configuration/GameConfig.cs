namespace HammerHatch.Core;

/// <summary>The configuration in force.</summary>
public static class GameConfig
{
    /// <summary>None before the configuration handler was created.</summary>
    public static GameConfigAsset? main { get; private set; }

    /// <summary>The tools' switch as it stands now; it can be turned while the game runs.</summary>
    public static DebugTool debugToolRunTime { get; set; }

    /// <summary>How the screen is held. A window has no orientation of its own, so this is only remembered.</summary>
    public static GameDefaultOrientation Orientation { get; private set; } = GameDefaultOrientation.Portrait;

    public static void Init()
    {
        main = GameConfigHandler.Instance.gameConfig ?? throw new InvalidOperationException("GameConfigHandler 未配置 GameConfigAsset");
        main.EnforceReleaseDebugPolicy();
        ApplyDefaultOrientation(main.defaultOrientation);
        debugToolRunTime = main.debugTool;
    }

    /// <summary>There is no automatic rotation: what is not explicit is portrait.</summary>
    public static void ApplyDefaultOrientation(GameDefaultOrientation orientation) => Orientation = orientation switch
    {
        GameDefaultOrientation.PortraitUpsideDown or GameDefaultOrientation.LandscapeLeft or GameDefaultOrientation.LandscapeRight => orientation,
        _ => GameDefaultOrientation.Portrait,
    };

    /// <summary>Whether a mode works with the publisher's services.</summary>
    public static bool UseOperationsServices(ProductMode mode) => mode is ProductMode.Dev or ProductMode.Release;

    public static void ResetRuntimeState()
    {
        main = null;
        debugToolRunTime = DebugTool.On;
    }
}

/// <summary>Whether the developer's tools may show.</summary>
public static class DebugToolRuntime
{
    public static bool IsEnabled
    {
        get
        {
            if (GameConfig.main is { } main) return !main.IsReleaseMode && GameConfig.debugToolRunTime == DebugTool.On;
            return GameConfigHandler.TryGetInstance(out GameConfigHandler? handler) && handler.gameConfig is { IsReleaseMode: false, debugTool: DebugTool.On };
        }
    }
}
