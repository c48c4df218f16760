/*
 * Plays the theft from the lobby entrance to the result page, once lost and once won, by taps on a
 * HomeGame. Each test waits for BattleStates.FightRun, then ends the duel with one huge blow to
 * the player's or the opponent's hero. The count at the entrance and the coins show what the duel
 * has cost or brought.
 */
using HammerHatch.Battle;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Plunder;

namespace HammerHatch.Play.Tests.Plunder;

/// <summary>Friendly theft by the player's own taps.</summary>
public sealed class TheftTests
{
    private const string Entrance = "feature_entrance_plunder/button";

    [Fact]
    public void Who_loses_gets_up_and_all_boxes_are_still_there()
    {
        using var home = new HomeGame(completedLevels: 16);
        home.Tap(Entrance);
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        home.Hand.Wait(30);
        home.Tap("btn_pause", 200);
        Assert.True(home.Shows("popup_battle_pause"));
        home.Tap("btn_continue");
        // The heroes exist only in the fight, so the blow must come after the wait for FightRun.
        BattleUnitControl.PlayerUnit!.TakeDamage(1e6f, null);
        home.Game.Run(() => home.Shows("btn_confirm"));
        Assert.Equal("They kept the lunch.", home.TextOf("ui_end/panel/story/title"));
        home.Hand.Wait(30);
        home.Tap("btn_confirm");
        home.Game.Run(() => home.Game.Program.IsHome && !home.Shows("ui_end"));
        Assert.Equal("5/5", home.TextOf("feature_entrance_plunder/stock/count"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void A_player_searches_duels_wins_the_last_box_and_gets_new_ones_for_a_film()
    {
        using var home = new HomeGame(completedLevels: 16);
        // With a single box left, one win is enough to empty the stock.
        PlunderSystem.userdata.rewardChestCount = 1;
        int coins = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);

        home.Tap(Entrance);
        home.Tap("ui_matching/searching/btn_cancel");
        Assert.Equal((false, true), (home.Shows("ui_matching"), home.Game.Program.IsHome));

        // The cancelled search must not have used up the last box, or this tap would not lead to a
        // fight.
        home.Tap(Entrance);
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        Assert.Equal((false, true), (home.Shows("ui_matching"), home.Shows("duelists")));
        BattlePlunderControl.OpponentHero!.TakeDamage(1e6f, null);
        home.TakeResult();
        home.Game.Run(() => home.Shows("btn_open"));
        // The coins are there before the box is opened.
        Assert.Equal(coins + 2000, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN));
        home.Hand.Wait(40);
        home.Tap("btn_open", 240);
        home.Hand.Click(new Vector2(540, 300));
        home.Hand.Wait(30);

        // With no box left the entrance shows a waiting time in place of the count.
        Assert.Equal("30 min", home.TextOf("feature_entrance_plunder/stock/count"));
        home.Tap(Entrance);
        home.Tap("popup_ad_ticket/body/panel/btn_confirm");
        home.Game.Run(() => home.Shows("popup_ad_film/page/btn_close"));
        // The new boxes are given when the film's page is closed.
        home.Tap("popup_ad_film/page/btn_close");
        Assert.Equal("5/5", home.TextOf("feature_entrance_plunder/stock/count"));
        Assert.Empty(home.Game.TakeComplaints());
    }
}
