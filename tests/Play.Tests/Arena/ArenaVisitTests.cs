/*
 * Plays the arena through the whole game, mostly by taps on named controls. Visit starts a game,
 * TakeSeat enters the competition, and Fight goes from the arena page into a duel; each needs the
 * one before it. The tests then end the duel or leave it, and compare score, ribbons and stamps
 * with what was counted earlier. Several also close and restart the program, or let three days
 * pass, to see what lasts.
 */
using HammerHatch.Arena;
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Arena;

/// <summary>The arena as a player meets it: every tap takes the way of a real one.</summary>
public sealed class ArenaVisitTests
{
    private const string Page = "ui_" + ArenaSystem.UIName, Entrance = "feature_entrance_feature_arena/button", Ribbon = ItemConstant.KEY_ARENA;

    /// <summary>
    /// Read anew at each use, so that a check after a restart sees the data that was loaded then.
    /// </summary>
    private static UserArena Ladder => ArenaSystem.userdata;

    /// <summary>
    /// The first defeat counts as done, so that no story waits at home in the way of the taps.
    /// </summary>
    private static HomeGame Visit() => new(35, static () => CampaignSystem.userdata.hasCompletedFirstDefeat = true);

    /// <summary>
    /// Needs the lobby with the arena's entrance in reach. It leaves the arena page open with the
    /// challenge button showing, which is where Fight begins.
    /// </summary>
    private static void TakeSeat(HomeGame home)
    {
        home.Tap(Entrance, 90);
        home.Tap(Page + "/btn_start", 10);
        home.Game.Run(() => home.Shows(Page + "/btn_challenge"));
        Assert.Equal(ArenaCompetitionState.Active, Ladder.competitionState);
    }

    /// <summary>
    /// Needs the open arena page and a ribbon to pay with. It returns only when blows fall, so the
    /// test of a player without ribbons has to tap for itself.
    /// </summary>
    private static void Fight(HomeGame home, string rival = "popup_arena_challenge/body/panel/rival/btn_challenge")
    {
        home.Tap(Page + "/btn_challenge", 60);
        home.Hand.Click(rival);
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
    }

    [Fact]
    public void A_seat_is_taken_a_neighbour_beaten_and_three_days_later_the_pay_collected()
    {
        using HomeGame home = Visit();
        TakeSeat(home);
        Assert.True(home.Shows(Page + "/ladder/list/content/arena_slot_player"));
        home.Hand.Wait(60 * 60);
        Assert.Equal(50, ArenaSystem.Instance.GetRoomParticipantCount());

        int ribbons = ItemControl.CountOwned(Ribbon), stamps = ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT);
        Fight(home);
        // The ribbon is paid on the way in, before the duel has a result.
        Assert.Equal(ribbons - 1, ItemControl.CountOwned(Ribbon));
        Assert.Equal(BattleEntrySource.Arena, BattleData.runContext!.source);
        // The result is set by hand, so the pay does not hang on how the fight goes: this victory
        // brings 5 points and 4 stamps.
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
        home.TakeResult();
        home.Game.Run(() => home.Game.Program.IsHome && home.Shows(Page));
        home.Hand.Wait(150);
        home.Game.Run(static () => AudioManager.Instance.CurrentBGM == "bgm_arena");
        Assert.False(home.Hand.Find(Page).Get<Canvas>() is { OverrideSorting: true }, "The page lies over the header.");
        Assert.Equal((5, stamps + 4), (Ladder.playerScore, ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT)));

        // Score and room have to come back from what was saved.
        home.Game.CloseAndStart();
        Assert.Equal((5, 50), (Ladder.playerScore, ArenaSystem.Instance.GetRoomParticipantCount()));
        // 3 * 24 * 60 steps of 60 seconds each make 259,200 seconds, which is three days.
        home.Game.Frames(3 * 24 * 60, 60);
        home.Tap(Entrance, 90);
        // Counted just before the claim, so that the 1260 coins can come from nothing else.
        int coins = ItemControl.CountOwned(ItemConstant.CURRENCY_COIN);
        home.Tap(Page + "/btn_claim", 30);
        home.Game.Run(() => home.Shows("btn_take"));
        home.Tap("btn_take", 120);
        Assert.Equal(coins + 1260, ItemControl.CountOwned(ItemConstant.CURRENCY_COIN));
        // Once the pay is collected, the page offers a new seat.
        Assert.True(home.Shows(Page + "/btn_start"));
        home.Game.Runtime.Step(0);
        UIScreen.Back();
        home.Hand.Wait(60);
        Assert.False(home.Shows(Page));
        home.Game.Run(static () => AudioManager.Instance.CurrentBGM == "bgm_lobby");
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>They were granted on the way home, and nobody saw them.</summary>
    [Fact]
    public void Stamps_that_find_room_only_later_are_shown_all_the_same()
    {
        using HomeGame home = Visit();
        TakeSeat(home);
        Fight(home);
        // Fills the stamps to the largest number, so that the 4 from the victory find no room.
        ItemControl.GainItem(ItemConstant.TOKEN_MOUNT, int.MaxValue);
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
        home.Game.Run(() => home.Shows("btn_confirm"));
        home.Hand.Wait(30);
        // Room is made only while the result already shows. The count falls to int.MaxValue - 100,
        // and the 4 late stamps then bring it to int.MaxValue - 96.
        ItemControl.UseItem(ItemConstant.TOKEN_MOUNT, 100);
        home.Tap("btn_confirm", 1);
        home.Game.Run(() => home.Shows("btn_claim"));
        Assert.Equal(int.MaxValue - 96, ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT));
        // The stamps were there when the button appeared. Taking the result must not grant them
        // again, so the count below is the same.
        home.TakeResult();
        home.Game.Run(() => home.Game.Program.IsHome && home.Shows(Page));
        Assert.Equal((5, int.MaxValue - 96), (Ladder.playerScore, ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT)));
    }

    /// <summary>The world that was built for the duel alone has none of the stage's enemies.</summary>
    [Fact]
    public void Who_looked_down_the_road_before_a_duel_fights_on_afterwards()
    {
        using HomeGame home = Visit();
        TakeSeat(home);
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(60);
        home.Tap("campaign/btn_back", 120);
        home.Tap(Entrance, 90);
        Fight(home);
        home.Tap("btn_pause", 40);
        home.Tap("btn_leave", 10);
        home.Game.Run(() => home.Shows(Page) && home.Hand.Reaches(Page + "/btn_challenge"));
        home.Hand.Type("", InputKeys.Escape);
        home.Game.Run(() => home.Hand.Reaches("btn_fight"));
        home.Tap("btn_fight", 1);
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        home.Hand.Wait(60);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void Who_has_no_ribbon_is_told_and_who_leaves_a_fight_has_spent_his()
    {
        using HomeGame home = Visit();
        TakeSeat(home);
        Fight(home);
        // Counted after the ribbon for this fight was paid. The equal count at home shows that
        // leaving neither gives it back nor takes another.
        int ribbons = ItemControl.CountOwned(Ribbon);
        home.Tap("btn_pause", 40);
        home.Tap("btn_leave", 10);
        home.Game.Run(() => home.Game.Program.IsHome && home.Shows(Page));
        home.Hand.Wait(60);
        Assert.Equal((ribbons, 0), (ItemControl.CountOwned(Ribbon), Ladder.playerScore));

        // Pays away every ribbon that is left. The challenge must then leave the window open and
        // the player at home.
        ItemControl.TryPay(Ribbon, ribbons);
        home.Tap(Page + "/btn_challenge", 60);
        home.Tap("popup_arena_challenge/body/panel/rival/btn_challenge", 60);
        Assert.True(home.Shows("popup_arena_challenge"));
        Assert.True(home.Game.Program.IsHome);
        home.Tap("popup_arena_challenge/body/panel/key", 60);
        Assert.False(home.Shows("popup_arena_challenge"));

        // Nobody can be picked once the three days are over.
        home.Tap(Page + "/btn_challenge", 60);
        Assert.True(home.Shows("popup_arena_challenge"));
        // The window stays open while the days pass. It has to close by itself and make way for
        // the claim button.
        home.Game.Frames(3 * 24 * 60, 60);
        home.Hand.Wait(120);
        Assert.Equal((false, true), (home.Shows("popup_arena_challenge"), home.Shows(Page + "/btn_claim")));
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>Whoever closes the window right after the last blow has both, score and stamps, and both only once.</summary>
    [Fact]
    public void The_program_may_end_with_the_fight()
    {
        using HomeGame home = Visit();
        TakeSeat(home);
        int stamps = ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT), ribbons = ItemControl.CountOwned(Ribbon);
        Fight(home);
        // Closed in the middle of the duel: no score and no stamps, but the ribbon stays spent.
        home.Game.CloseAndStart();
        Assert.Equal((0, stamps, ribbons - 1), (Ladder.playerScore, ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT), ItemControl.CountOwned(Ribbon)));

        home.Tap(Entrance, 90);
        Fight(home);
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
        // Waits only until the score has counted and never takes the result, so the stamps must
        // already be saved by then.
        home.Game.Run(() => Ladder.playerScore > 0);
        home.Game.CloseAndStart();
        // Two duels cost two ribbons, but only the second was won, so score and stamps are those
        // of one victory.
        Assert.Equal((5, stamps + 4, ribbons - 2), (Ladder.playerScore, ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT), ItemControl.CountOwned(Ribbon)));
    }
}
