/*
 * Opens the stats sheet from the anvil, for a player with filled companions and tunes unless "new"
 * is given.
 */
using HammerHatch.Player;
using HammerHatch.Spells;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Everything that makes somebody strong after some weeks.</summary>
internal sealed class StatsPlace : IShotPlace
{
    public string Name => "stats";

    public int Progress => 62;

    public string? Popup => PopupStatsControl.PopupName;

    public void Go(ShotGame game, string[] args)
    {
        if (!args.Contains("new"))
        {
            // Both stocks go in before btn_stats is pressed, so that the sheet already counts
            // them.
            CompanionStock.Fill();
            GrowSpellSystem.SetUserData(Songbook.Write());
        }
        GearStock.GoToAnvil(game);
        game.Press("btn_stats");
        game.Until(() => PopupControl.HasActivePopup, "the sheet opens");
        game.Wait(1);
    }
}
