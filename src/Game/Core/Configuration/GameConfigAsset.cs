using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>For whom a build is made. It decides which services run and where time comes from.</summary>
public enum ProductMode
{
    /// <summary>For building the game: tools on, device clock, local days, no network.</summary>
    DevOffline = 0,

    /// <summary>As players get it from a store, with the tools on.</summary>
    Dev = 1,

    /// <summary>Without the store's services: test purchases, no network.</summary>
    Sandbox = 2,
    Release = 3,
}

public enum DebugTool
{
    On = 0,
    Off = 1,
}

public enum GameDefaultOrientation
{
    Auto = 0,
    Portrait = 1,
    PortraitUpsideDown = 2,
    LandscapeLeft = 3,
    LandscapeRight = 4,
}

public enum PlatformType
{
    Global = 0,
    Wechat = 1,
    Douyin = 2,
}

/// <summary>What kind of build this is, and the addresses that the settings page shows.</summary>
public sealed class GameConfigAsset : DataAsset
{
    /// <summary>For whom the build is made.</summary>
    public ProductMode productMode { get; set; } = ProductMode.DevOffline;

    /// <summary>Whether the developer's tools are there; never in Release.</summary>
    public DebugTool debugTool { get; set; } = DebugTool.On;

    /// <summary>Where the game is distributed.</summary>
    public PlatformType targetPlatform { get; set; } = PlatformType.Global;

    /// <summary>How the screen is held at the start.</summary>
    public GameDefaultOrientation defaultOrientation { get; set; } = GameDefaultOrientation.Portrait;

    /// <summary>Key of the attribution service.</summary>
    public string? adjustKey { get; set; }

    /// <summary>Link in the settings.</summary>
    public string? privacyPolicyUrl { get; set; }

    /// <summary>Link in the settings.</summary>
    public string? termsOfServiceUrl { get; set; }

    /// <summary>Address for questions, shown in the settings.</summary>
    public string? supportEmail { get; set; }

    /// <summary>Page of the game in the first store.</summary>
    public string? urlGooglePlay { get; set; }

    /// <summary>Page of the game in the second store.</summary>
    public string? urlAppStore { get; set; }

    /// <summary>How much larger than the window the tools' pictures of it are.</summary>
    public int screenshotSizeMultiplier { get; set; } = 1;

    /// <summary>Colours that texts and frames share.</summary>
    public ColorSheet? colorSheet { get; set; }

    /// <summary>Templates that are loaded before the first page opens.</summary>
    public UIPreloadProfile? sharedUIPreloadProfile { get; set; }

    public bool IsReleaseMode => productMode == ProductMode.Release;

    public static bool HasExplicitDefaultOrientation(GameDefaultOrientation orientation) => orientation != GameDefaultOrientation.Auto;

    /// <summary>Switches the tools off in Release, whatever the file says.</summary>
    public void EnforceReleaseDebugPolicy()
    {
        if (IsReleaseMode) debugTool = DebugTool.Off;
    }
}
