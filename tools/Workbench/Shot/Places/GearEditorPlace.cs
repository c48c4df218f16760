/*
 * Opens the gear editor through the makers' panel and leaves it in one of three states. A word
 * other than "battle" presses that slot's tab and ends there; no word puts a helmet on; "battle"
 * puts on the same helmet and goes on to the preview.
 */
using HammerHatch.DevTools;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>"shot tool-gear weapon": another tab. "shot tool-gear battle": how he goes into battle.</summary>
internal sealed class GearEditorPlace : ToolPlace
{
    public override string Name => "tool-gear";

    public override void Go(ShotGame game, string[] args)
    {
        PanelPlace.Open(game);
        game.Tap("btn_gear_editor");
        game.Until(() => game.Shows("ui_gear_editor"), "the editor stands");
        game.Wait(0.5f);
        if (args.Length > 0 && args[0] != "battle")
        {
            game.Press("btn_slot_" + args[0]);
            if (args[0] == "mount") Choose("mount_003");
            return;
        }
        Choose("battle_gear_helmet_0002");
        if (args.Length == 0) return;
        game.Tap("btn_battle_preview");
        game.Until(() => game.Shows("ui_gear_editor_battle_preview"), "the preview stands");

        void Choose(string id)
        {
            // Single throws unless exactly one active cell bears the id, so the tab that holds it
            // must be open before Choose is called, as with "mount" above.
            Scenes.Director.FindAll<GearEditorItemButton>().Single(cell => cell.Id == id && cell.Object.ActiveInHierarchy).Click();
            game.Wait(0.3f);
        }
    }
}
