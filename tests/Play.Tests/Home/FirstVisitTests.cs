/*
 * Follows a fresh player from the start of the game into the story, with a bare PlayedGame because
 * HomeGame's player has already seen the beginning. One test taps through the story and the guided
 * first fight, and the other restarts in the middle and expects the story again.
 */
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.Home;

public sealed class FirstVisitTests
{
    [Fact]
    public void A_new_player_hears_the_story_and_is_led_into_the_first_fight()
    {
        using var game = new PlayedGame();
        Assert.True(game.Program.RunHome());
        UiPointer hand = game.Hand;
        // The fight button also ends the wait, so a lobby that shows too early fails the next
        // check and is not waited past.
        game.Run(() => !UILanding.IsShowing || hand.Shows("btn_fight"));
        Assert.False(hand.Shows("btn_fight"), "The lobby must not flash up before the story.");
        game.Run(() => hand.Shows("ui_plot") || hand.Shows("btn_fight"));
        Assert.False(hand.Shows("btn_fight"), "The lobby must not flash up before the story.");
        // At most eight taps, so a story without an end cannot keep the loop going.
        for (int i = 0; i < 8 && hand.Shows("ui_plot"); i++)
        {
            hand.Click("ui_plot/tap");
            hand.Wait(20);
        }
        game.Run(() => hand.Shows("ui_tutorial/spotlight"));
        // While the spotlight stands, the pointer must refuse a button outside it, which it does
        // by throwing.
        Assert.Throws<InvalidOperationException>(() => hand.Click("btn_setting"));
        hand.Click("btn_fight");
        game.Run(() => HammerHatch.Start.Game.Instance.fsm!.State == GameStates.Battle);
        game.Run(() => !SequenceTaskSystem.Instance.isRunning);
        Assert.False(SequenceTaskSystem.Instance.HasPendingPlotSequence("plot_seq_ftue_001_intro"));
        Assert.False(hand.Shows("ui_tutorial/spotlight"));
    }

    [Fact]
    public void Whoever_leaves_during_the_story_hears_it_again()
    {
        using var game = new PlayedGame();
        Assert.True(game.Program.RunHome());
        UiPointer hand = game.Hand;
        game.Run(() => hand.Shows("ui_plot"));
        GameSaver.Instance.OnForceSave();
        game.Through(() => GameReloader.Restart());
        game.Run(() => hand.Shows("ui_plot"));
        Assert.True(LobbySystem.Instance.IsStartupSequencePending);
    }
}
