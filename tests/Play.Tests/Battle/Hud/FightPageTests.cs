/*
 * Opens a fight from the lobby and checks what the fight page shows over it. Both tests start a
 * game with nine levels finished and step it until the battle reaches FightRun, because the page
 * is read only once the fight is running. The first looks at the wave bar of a campaign fight, the
 * second swaps the prepared battle for a duel and opens the page again.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;
using HammerHatch.Rivals;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>What lies over a fight tells of that fight.</summary>
public sealed class FightPageTests
{
    /// <summary>The player looks at another chapter and fights on from there: the boss who waits is that of his own level.</summary>
    [Fact]
    public void The_waves_are_those_of_the_level_that_is_fought()
    {
        using var home = new HomeGame(9);
        home.Game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        home.Tap("btn_next");
        home.Game.Run(() => BattleData.currentLevelData?.chapterID == 2 && BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        home.Tap("btn_fight");
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);

        // The image behind the last node stands for the end of the level. Nine finished levels
        // leave the tenth to fight, so it must show the boss although chapter 2 was on view.
        Image last = home.Hand.Find("ui_mode_battle_fight").Find<BattleWaveProgress>()!.nodes[^1].next!;
        Assert.Equal("wave_node_boss", last.Sprite!.Name);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void A_duel_shows_who_fights_whom_instead_of_waves()
    {
        using var home = new HomeGame(9);
        home.Tap("btn_fight");
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        Assert.Equal((true, false), (home.Shows("wave"), home.Shows("duelists")));

        // Only the prepared entry changes and the page is opened anew; no second fight is started.
        BattleEntryService.Prepare(CampaignSystem.GetCurrentCampaignLevelData(), BattleEntrySource.Arena, null,
            plunderMatch: new BattlePlunderMatchSnapshot(Side("Wren"), Side("Tidy Cooper"), new(6, 0), 90));
        ModeBattleControl.OnOpen("fight");
        Assert.Equal((false, true), (home.Shows("wave"), home.Shows("duelists")));
        Assert.Equal(("Wren", "Tidy Cooper"), (home.TextOf("duelists/self/name"), home.TextOf("duelists/opponent/name")));
        Assert.Empty(home.Game.TakeComplaints());

        static BattlePlunderSquadSnapshot Side(string name) => new(name, null, null, new BattleParticipantDisplaySnapshot(name, null, UserGender.None));
    }
}
