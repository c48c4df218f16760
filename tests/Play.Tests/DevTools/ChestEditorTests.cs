/*
 * Drives the chest editor through real clicks: ten chests, then one, then the idle reward popup,
 * and at last back to the lobby. The test reads the slots in the scene after each press, so it
 * sees what the editor built and not what it claims. Each step starts from the state the one
 * before has left.
 */
using HammerHatch.DevTools;
using HammerHatch.Idle;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.DevTools;

/// <summary>The chest editor, used by hand.</summary>
public sealed class ChestEditorTests
{
    [Fact]
    public void AChestIsOpenedAndClosedByAPressBesideIt()
    {
        using PlayedGame game = new PlayedGame(
            static config => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On), HammerHatch.Program.Additions.For).ToHome();
        UIScreen.Open(UIChestEditor.PageName);
        game.Run(() => game.Hand.Reaches("btn_open_10"));
        game.Hand.Click("btn_open_10");
        game.Run(static () => Tiles.Count == 10);
        // A press on a slot itself must not close the chest, so all ten are still there
        // afterwards.
        game.Hand.Click(Tiles[4].Object);
        game.Hand.Wait(3);
        Assert.Equal(10, Tiles.Count);

        // The next chest without a detour.
        game.Hand.Click("btn_open");
        game.Run(static () => Tiles.Count == 1);
        game.Hand.Wait(3);
        // This press lands beside the single slot and clears it.
        game.Hand.Click(new Vector2(100, 1600));
        game.Hand.Wait(3);
        Assert.Empty(Tiles);

        // The path is searched from the editor's own page, so a button of the same name elsewhere
        // is not taken.
        game.Hand.Click(game.Hand.Find("ui_" + UIChestEditor.PageName).At("debug_menu/btn_trigger")!);
        game.Hand.Click("btn_" + ChestEditorDebugMenu.OpenAFKAction);
        game.Run(() => game.Hand.Shows(AFKSystem.PopupName));
        game.Hand.Wait(30);
        game.Hand.Type("", InputKeys.Escape);
        game.Run(() => !game.Hand.Shows(AFKSystem.PopupName));
        game.Hand.Wait(2);
        game.Hand.Click(game.Hand.Find("ui_" + UIChestEditor.PageName).At("bar/btn_close")!);
        game.Run(() => game.Hand.Reaches("btn_fight"));
    }

    /// <summary>
    /// Searches the scene anew on each reading and counts active slots only.
    /// </summary>
    private static List<ChestSlot> Tiles => Scenes.Director.FindAll<ChestSlot>(includeInactive: false);
}
