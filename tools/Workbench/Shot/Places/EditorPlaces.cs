/*
 * Photographs the developer tools. Each place derives from ToolPlace and works its way in by
 * buttons: the level places through the level editor, the others through the panel that
 * PanelPlace.Open brings up. Where a button cannot express the choice, the place finds the open
 * tool in the scene and calls it directly, so the tool has to be open first.
 */
using System.Globalization;
using HammerHatch.DevTools;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>"shot tool-level 25": the land of that level.</summary>
internal class LevelEditorPlace : ToolPlace
{
    public override string Name => "tool-level";

    public override void Go(ShotGame game, string[] args)
    {
        game.Press("btn_level_editor");
        // The editor can be there while the transition still covers it, hence both conditions.
        game.Until(() => game.Shows("ui_level_editor") && !game.Shows("ui_transit"), "the level editor stands");
        game.Press("btn_levels");
        // Levels count from 1 on the command line and from 0 in the list: "25" takes index 24, no
        // word takes index 14. The selector exists for this search because the button above has
        // opened it.
        Scenes.Director.FindFirst<PopupLevelEditorSelector>()!.OnSelectLevel(LevelEditorSystem.Instance.Levels!.Campaign[int.Parse(args.FirstOrDefault("15"), CultureInfo.InvariantCulture) - 1]);
        game.Wait(1);
    }
}

/// <summary>
/// Lets the base class load a level first, then opens the list again over it.
/// </summary>
internal sealed class LevelListPlace : LevelEditorPlace
{
    public override string Name => "tool-level-list";

    public override void Go(ShotGame game, string[] args)
    {
        base.Go(game, args);
        game.Press("btn_levels");
    }
}

internal sealed class ColourPlace : ToolPlace
{
    public override string Name => "tool-colour";

    public override void Go(ShotGame game, string[] args)
    {
        PanelPlace.Open(game);
        game.Press("btn_colours");
        // The first word is a colour in hex digits without a hash sign, as in the default.
        Scenes.Director.FindFirst<InGameColorPicker>()!.SetColor(Engine.Drawing.Rgba.Hex(args.FirstOrDefault("EF8834")), preview: false);
    }
}

/// <summary>"shot tool-chest btn_open": a single piece.</summary>
internal sealed class ChestPlace : ToolPlace
{
    public override string Name => "tool-chest";

    public override void Go(ShotGame game, string[] args)
    {
        PanelPlace.Open(game);
        game.Press("btn_chest_editor");
        // The first word is itself the name of the button to press.
        game.Press(args.FirstOrDefault("btn_open_10"));
    }
}

/// <summary>At the moment of a blow: "shot tool-weapon 4" with the fifth weapon.</summary>
internal sealed class WeaponDemoPlace : ToolPlace, IShotPlace
{
    /// <summary>
    /// Names IShotPlace again so that calls through the interface reach the BestMoment below; it is
    /// inherited from ToolPlace otherwise, and this method would be passed over.
    /// </summary>
    public override string Name => "tool-weapon";

    public float BestMoment(string[] args) => 0.2f;

    public override void Go(ShotGame game, string[] args)
    {
        PanelPlace.Open(game);
        game.Tap("btn_weapon_demo");
        game.Until(() => game.Shows("ui_weapon_demo"), "the weapon demo stands");
        game.Wait(0.5f);
        // Counts from 0, so "4" is the fifth weapon, which is also the default.
        Scenes.Director.FindFirst<BattleDemoController>()!.SelectWeapon(int.Parse(args.FirstOrDefault("4"), CultureInfo.InvariantCulture));
        game.Wait(0.4f);
        game.Tap("btn_hero");
    }
}
