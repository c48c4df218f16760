/*
 * Opens the tools of the game's builders: the tool panel, the battle master, the lobby menu and
 * the publisher's pages. Players' configuration is not enough for them, so these places also
 * implement IConfiguresGame. ShotCommand hands Configure to the ShotGame it creates, and Go then
 * presses its way to the page. ToolPlace sets DevOffline for its subclasses; the two places that
 * go through OperationsGmPageProvider set Dev themselves.
 */
using HammerHatch.Platform;
using HammerHatch.Sdk;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Something that only those see who build the game.</summary>
internal abstract class ToolPlace : IShotPlace, IConfiguresGame
{
    public abstract string Name { get; }

    public void Configure(GameConfigAsset config) => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On);

    public abstract void Go(ShotGame game, string[] args);
}

/// <summary>"shot tool-panel server": one of its tabs. "shot tool-panel battle": over a fight.</summary>
internal sealed class PanelPlace : ToolPlace
{
    public override string Name => "tool-panel";

    public override void Go(ShotGame game, string[] args)
    {
        // "battle" counts only as the first word. Another first word names a tab: "server" presses
        // tab_server.
        bool inBattle = args is ["battle", ..];
        if (inBattle) Crowd.Fight(game);
        Open(game);
        if (args.Length > 0 && !inBattle) game.Press("tab_" + args[0]);
        // The account's seconds come with the next tick.
        game.Wait(1);
    }

    /// <summary>
    /// PanelItemsPlace uses this as well. The button gets a Tap first and a Press second, the same
    /// order as MasterPlace uses for its own button.
    /// </summary>
    public static void Open(ShotGame game)
    {
        game.Tap("btn_open_panel");
        game.Press("btn_open_panel");
    }
}

internal sealed class PanelItemsPlace : ToolPlace
{
    public override string Name => "tool-panel-items";

    public override void Go(ShotGame game, string[] args)
    {
        PanelPlace.Open(game);
        // Takes the button's full name, such as btn_grant, while PanelPlace puts "tab_" before its
        // word.
        game.Press(args.FirstOrDefault("btn_grant"));
    }
}

internal sealed class MasterPlace : ToolPlace
{
    public override string Name => "tool-master";

    public override void Go(ShotGame game, string[] args)
    {
        Crowd.Fight(game);
        // Lets the fight run for three seconds before the master opens over it.
        game.Wait(3);
        game.Tap("btn_open_master");
        game.Press("btn_open_master");
    }
}

internal sealed class LobbyMenuPlace : ToolPlace
{
    public override string Name => "tool-lobby";

    public override void Go(ShotGame game, string[] args) => game.Press("btn_trigger");
}

/// <summary>What the strategy answers at a place of the game: "shot tool-operations v_afkQuick".</summary>
internal sealed class OperationsPlace : IShotPlace, IConfiguresGame
{
    public string Name => "tool-operations";

    public void Configure(GameConfigAsset config) => (config.productMode, config.debugTool) = (ProductMode.Dev, DebugTool.On);

    public void Go(ShotGame game, string[] args)
    {
        OperationsGmPageProvider.Open();
        game.Wait(0.5f);
        game.Press("btn_operations");
        // The page is there only after btn_operations has been pressed, so it is looked up here
        // and not earlier.
        KVUIOPSSV page = Scenes.Director.FindFirst<KVUIOPSSV>()!;
        // The toggle is found by its object's name and switched off before the query is sent.
        page.Object.At("Click it")!.Get<Toggle>()!.IsOn = false;
        page.Query(args.FirstOrDefault("v_afkQuick"));
        game.Wait(0.5f);
    }
}

/// <summary>The publisher's panel and its pages, named by their buttons: "shot tool-sdk operations".</summary>
internal sealed class SdkPanelPlace : IShotPlace, IConfiguresGame
{
    public string Name => "tool-sdk";

    public void Configure(GameConfigAsset config) => (config.productMode, config.debugTool) = (ProductMode.Dev, DebugTool.On);

    public void Go(ShotGame game, string[] args)
    {
        OperationsGmPageProvider.Open();
        game.Wait(0.5f);
        // The words are pressed in their order, so they can lead from one page to the next:
        // "operations" presses btn_operations. Without words the panel itself is photographed.
        foreach (string button in args) game.Press("btn_" + button);
        game.Wait(1.5f);
    }
}
