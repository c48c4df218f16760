/*
 * Plays a new save by real taps, closes the game at awkward moments and compares progress and
 * belongings before and after the new start. Fight listens to the story and starts a battle, Win
 * waits for the rewards, and Purse puts the belongings into one comparable string. CloseAndStart
 * loads what was saved, so whatever differs afterwards was saved too late or granted twice.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Player;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>A new player's first wins, with the window closed where it hurts most. Every tap takes the way of a real one.</summary>
public sealed class ClosedWindowTests
{
    [Fact]
    public void Whoever_closes_the_window_in_a_battle_or_over_its_rewards_loses_nothing_and_gets_nothing_twice()
    {
        using var game = new PlayedGame();
        Assert.True(game.Program.RunHome());
        ListenUntil(game, () => game.Hand.Shows("ui_tutorial/spotlight"));
        string poor = Purse();
        game.TakeComplaints(); // of a save that is not there yet

        Fight(game);
        game.Hand.Wait(300);
        // The fight has run for a while but is not decided, so neither a level nor an item may
        // have changed.
        game.CloseAndStart();
        Assert.Equal((0, poor), (CampaignSystem.GetCompletedLevelCount(), Purse()));

        Fight(game);
        Win(game);
        string rich = Purse();
        Assert.NotEqual(poor, rich);
        // The rewards are on show but not claimed. They are already in the purse, and the new
        // start must neither drop them nor add them again.
        game.CloseAndStart();
        Assert.Equal((1, rich), (CampaignSystem.GetCompletedLevelCount(), Purse()));
        Assert.Equal("200", game.Hand.Find("header_hub_item_currency_coin").Find<Label>()!.Text);

        Fight(game);
        Assert.Equal("level_campaign_001_02", BattleData.currentLevelData!.levelName);
        Win(game);
        string richer = Purse();
        game.Hand.Click("btn_claim");
        game.Run(() => game.Program.IsHome && BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        // Tapping the claim button only closes the rewards: the purse is the same as before the
        // tap.
        Assert.Equal((2, richer), (CampaignSystem.GetCompletedLevelCount(), Purse()));
        game.CloseAndStart();
        Assert.Equal((2, richer), (CampaignSystem.GetCompletedLevelCount(), Purse()));
        Assert.Empty(game.TakeComplaints());
    }

    [Fact]
    public void Whoever_closes_the_window_while_the_hero_cheers_has_won()
    {
        // Results are not taken automatically here, so the game can be closed between the end of
        // the fight and the result.
        using var game = new BattleGame(takesResults: false);
        game.Enter();
        Champion.Rise();
        game.Game.Run(() => game.Battle.CurrentBattleState == BattleStates.FightEnd);
        game.Game.Hand.Wait(10);
        game.Game.CloseAndStart();
        Assert.Equal((1, 1), (CampaignSystem.GetCompletedLevelCount(), StatsSystem.userdata.winCount));
    }

    /// <summary>All that he owns.</summary>
    private static string Purse() => string.Join(", ", AllItem.dictData!.Keys.Order(StringComparer.Ordinal)
        .Select(name => (name, count: ItemControl.GetItemNum(name))).Where(item => item.count > 0).Select(item => $"{item.count} {item.name}"));

    private static void Fight(PlayedGame game)
    {
        game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        ListenUntil(game, () => game.Hand.Reaches("btn_fight") && (game.Hand.Shows("ui_tutorial/spotlight") || IsNothingToTell));
        game.Hand.Click("btn_fight");
        game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
    }

    /// <summary>Fights until the rewards show.</summary>
    private static void Win(PlayedGame game)
    {
        game.Run(() => game.Hand.Shows("btn_claim"));
        game.Hand.Wait(40);
    }

    /// <summary>
    /// Both are asked, since a queue can stand still for a moment with tasks yet to come.
    /// </summary>
    private static bool IsNothingToTell => !SequenceTaskSystem.Instance.isRunning && SequenceTaskSystem.Instance.PendingTaskCount == 0;

    /// <summary>Lets the people of the story have their say, however long they take to come, until something holds.</summary>
    private static void ListenUntil(PlayedGame game, Func<bool> ready)
    {
        // The limit is 60 seconds of real time and not a number of frames, so a story that hangs
        // fails with a message instead of looping forever.
        for (long end = Environment.TickCount64 + 60_000; !ready();)
        {
            Assert.True(Environment.TickCount64 < end, "The story does not come to its end.");
            if (game.Hand.Reaches("ui_plot/tap")) game.Hand.Click("ui_plot/tap");
            game.Hand.Wait(10);
        }
    }
}
