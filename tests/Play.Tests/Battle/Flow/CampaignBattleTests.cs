/*
 * Plays campaign battles from the lobby to their end and checks the news they raise, the level
 * reached and the return home. A test enters through BattleGame, ends the battle by victory,
 * defeat, quitting, breakdown or restart, and steps frames until the lobby stands again.
 * Complaints are collected by the game and taken at the end, so an unexpected one fails the test.
 * Several tests then enter or continue once more, because leftovers of one battle tend to show in
 * the next.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Stats;
using HammerHatch.Platform;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.Battle;

public sealed class CampaignBattleTests
{
    [Fact]
    public void A_won_battle_leads_through_its_waves_to_the_next_level()
    {
        using var game = new BattleGame();
        game.Enter();
        Champion.Rise();
        game.Game.Run(() => game.IsAtHome);
        Assert.Empty(game.Game.TakeComplaints());
        Assert.Equal([CampaignLevelEventType.Start, CampaignLevelEventType.End], game.News.Select(news => news.EventType));
        CampaignLevelEvent end = game.News[1];
        // The level has 3 waves and this is its first win, so both wave numbers are 3 and the
        // winning count is 1.
        Assert.Equal((CampaignLevelResult.Complete, 3, 3, 1), (end.Result, end.TotalWaves, end.CompletedWaves, end.WinningCount));
        Assert.Equal(1, CampaignSystem.GetCompletedLevelCount());
        Assert.Equal("level_campaign_001_02", BattleData.currentLevelData!.levelName);
        Assert.True(BattleUnitControl.PlayerUnit!.IsAlive);
    }

    [Fact]
    public void A_lost_battle_leads_home_and_the_level_stays()
    {
        using var game = new BattleGame();
        game.Enter();
        BattleUnitControl.PlayerUnit!.Die();
        game.Battle.OnBattleEnd();
        game.Game.Run(() => game.IsAtHome);
        Assert.Empty(game.Game.TakeComplaints());
        // The last news is the end of this battle, and it carries the reason as text besides the
        // result.
        Assert.Equal((CampaignLevelResult.Fail, "defeat"), (game.News[^1].Result, game.News[^1].FailReason));
        Assert.Equal(0, CampaignSystem.GetCompletedLevelCount());
    }

    [Fact]
    public void A_paused_battle_stands_still_until_the_player_goes_on_or_goes_home()
    {
        using var game = new BattleGame();
        game.Enter();
        // Presses Escape for one step of a sixtieth of a second, expects time to stop at once, and
        // then steps on until an active popup is found. Inactive ones are passed over, so the
        // second call cannot pick up a popup that was merely hidden by the first.
        PopupBattlePause Pause()
        {
            game.Game.Runtime.Step(1 / 60f, new InputFrame { Keys = InputKeys.Escape }, draw: false);
            Assert.Equal(0, Time.Scale);
            PopupBattlePause? popup = null;
            game.Game.Run(() => (popup = game.Game.Runtime.Scenes.FindFirst<PopupBattlePause>(includeInactive: false)) != null);
            return popup!;
        }

        Pause().OnClose();
        game.Game.Run(() => Time.Scale == 1);
        Assert.Equal(BattleStates.FightRun, game.Battle.CurrentBattleState);

        Pause().OnLeave();
        game.Game.Run(() => game.IsAtHome);
        // The time scale is global, so leaving from a pause has to set it back to 1 for the lobby
        // and for the battle entered below.
        Assert.Equal(1, Time.Scale);
        Assert.Equal((CampaignLevelResult.Quit, 0), (game.News[^1].Result, game.News[^1].WinningCount));
        Assert.Empty(game.Game.TakeComplaints());
        game.Enter();
    }

    [Fact]
    public void A_battle_can_be_left_while_the_cover_of_the_last_return_still_closes()
    {
        using var game = new BattleGame();
        // The second round enters in the very moment the first is home, with no frames in between
        // for the cover to finish.
        for (int i = 0; i < 2; i++)
        {
            game.Enter();
            game.Battle.OnBattleManualQuit();
            game.Game.Run(() => game.IsAtHome);
            Assert.Equal(CampaignLevelResult.Quit, game.News[^1].Result);
        }
        Assert.Empty(game.Game.TakeComplaints());
    }

    [Fact]
    public void A_battle_that_breaks_down_in_a_pause_takes_the_question_with_it()
    {
        using var game = new BattleGame();
        game.Enter();
        game.Game.Run(() => BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy) > 0 && BattlefieldFlowControl.IsCombatActive);
        game.Battle.OnPause();
        // The popup must be open and its button within reach before the battle breaks, or the test
        // would miss the case it is about.
        game.Game.Run(() => game.Game.Hand.Reaches("btn_leave"));
        // Works on a copy, as destroying units may change the registry during the loop. Destroy
        // skips Die, so the enemies vanish without a death, which the battle reports as an error
        // before it goes home.
        foreach (UnitBase unit in BattleUnitRegistry.ActiveUnits.ToArray())
            if (unit.Camp == UnitCamp.Enemy) unit.Object.Destroy();
        // Being at home is not enough: a pause popup left over would lie above the fight button
        // and keep the hand from reaching it.
        game.Game.Run(() => game.IsAtHome && game.Game.Hand.Reaches("btn_fight"));
        Assert.Equal(1, Time.Scale);
        Assert.Contains(game.Game.TakeComplaints(), line => line.Contains("敌人未触发死亡便被销毁", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_game_can_start_again_in_the_middle_of_a_battle(bool fromTheVeryBeginning)
    {
        using var game = new BattleGame();
        game.Enter();
        BattleSystem old = game.Battle;
        if (fromTheVeryBeginning) GameReloader.RestartApplication();
        else GameReloader.Restart();
        // The old system may still answer for a while, so the wait asks for a different instance
        // and not just for any.
        game.Game.Run(() => BattleSystem.TryGetInstance(out BattleSystem? now) && now != old && game.IsAtHome);
        Assert.Empty(game.Game.TakeComplaints());
        game.Enter();
        Assert.Empty(game.Game.TakeComplaints());
    }

    /// <summary>The next battle begins in the world that stands behind a result, or in a new one behind the cover.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_battle_can_follow_another_without_a_visit_at_home(bool isWorldReady)
    {
        using var game = new BattleGame();
        LevelData level = CampaignStageRuntime.Current!.LevelData;
        game.Enter();
        string session = BattleData.battleSessionId;
        // With true, the battle is lost and its world turned into a preview, and the next fight
        // starts there. With false, the next level is asked for in the middle of a running fight.
        // The level is the current one, which a defeat does not move on, so it may follow in both
        // cases.
        if (isWorldReady)
        {
            // Before its result would show.
            game.Battle.OnBattleEnd(BattleEndResultType.Defeat);
            game.Battle.BeginSettlementPreview(level);
            game.Game.Run(() => game.Battle.CurrentWorldState == BattleWorldState.Preview);
        }
        Task next = game.Battle.ContinueWithLevelAsync(level);
        game.Game.Run(() => next.IsCompleted && game.Battle.CurrentBattleState == BattleStates.FightRun);
        // A new session id proves that a new battle runs and not the old one going on.
        Assert.NotEqual(session, BattleData.battleSessionId);
        Assert.Equal(BattleWorldState.Combat, game.Battle.CurrentWorldState);
        Assert.False(game.Game.Program.IsHome);
        Assert.Empty(game.Game.TakeComplaints());
        game.Battle.OnBattleEnd(BattleEndResultType.Defeat);
        game.Game.Run(() => game.IsAtHome);
    }

    [Fact]
    public void A_level_that_does_not_come_next_cannot_follow_and_ends_at_home()
    {
        using var game = new BattleGame();
        game.Enter();
        // Nothing was won, so the level after the current one is not yet due. The task still
        // completes, and the refusal shows as a complaint and a return to the lobby.
        Task next = game.Battle.ContinueWithLevelAsync(CampaignStageRuntime.Next!.LevelData);
        game.Game.Run(() => next.IsCompleted && game.IsAtHome);
        Assert.Contains(game.Game.TakeComplaints(), line => line.StartsWith("=== BattleSystem: 进入下一关失败，恢复大厅 ===", StringComparison.Ordinal));
    }
}
