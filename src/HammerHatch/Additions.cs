using System.Runtime.CompilerServices;
using HammerHatch.Assets;
using HammerHatch.Core;
using HammerHatch.DevTools;
using HammerHatch.Engine.Content;
using HammerHatch.Sdk;

namespace HammerHatch.Program;

/// <summary>
/// Chooses by the configuration what comes on top of the game. Players have none of it, so their start does not even load its files:
/// a method that names one of its types is only compiled where it is called.
/// </summary>
public static class Additions
{
    public static IEnumerable<GameModule> For(GameConfigAsset config, ContentFolder files)
    {
        if (GameConfig.UseOperationsServices(config.productMode)) yield return Sdk(config.productMode, files);
        if (config.productMode is ProductMode.DevOffline or ProductMode.Dev && config.debugTool == DebugTool.On) yield return Tools(files);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static GameModule Sdk(ProductMode mode, ContentFolder files) => new SdkModule(mode, files);

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static GameModule Tools(ContentFolder files) => new DevToolsModule(files);
}
