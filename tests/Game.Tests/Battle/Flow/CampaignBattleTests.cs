/*
 * Plays whole campaign battles through BattleGame, from entering to being home again, by victory,
 * defeat and leaving from the pause. Game.Run advances the game until its condition holds, and
 * News collects the campaign events whose results are compared at the end. Each test also requires
 * that the game raised no complaints.
 */
using HammerHatch.Battle.Flow;
using HammerHatch.Battle.Units;
using HammerHatch.Engine.Runtime;
using HammerHatch.Modes;

namespace HammerHatch.Game.Tests.Battle.Flow;

public sealed class CampaignBattleTests
{
    [Fact]
    public void A_won_battle_leads_through_its_waves_to_the_next_level()
    {
        using var game = new BattleGame();
        game.Enter();
        // With this much damage the hero wins by ordinary fighting, so the waves are really played
        // and 3 of 3 are counted.
        BattleUnitControl.PlayerUnit!.RuntimeData!.attributes!.SetBase(AttributeType.Damage, 100000);
        game.Game.Run(() => game.IsAtHome);
        Assert.Empty(game.Game.TakeComplaints());
        Assert.Equal([CampaignLevelEventType.Start, CampaignLevelEventType.End], game.News.Select(news => news.EventType));
        CampaignLevelEvent end = game.News[1];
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
        // Called straight after the death, so the test need not wait for the battle to notice it.
        game.Battle.OnBattleEnd();
        game.Game.Run(() => game.IsAtHome);
        Assert.Empty(game.Game.TakeComplaints());
        Assert.Equal((CampaignLevelResult.Fail, "defeat"), (game.News[^1].Result, game.News[^1].FailReason));
        Assert.Equal(0, CampaignSystem.GetCompletedLevelCount());
    }

    [Fact]
    public void A_paused_battle_stands_still_until_the_player_goes_on_or_goes_home()
    {
        using var game = new BattleGame();
        game.Enter();
        // Pauses and waits for an active popup. Frames must go on at a time scale of 0, or the
        // popup would never be found.
        PopupBattlePause Pause()
        {
            game.Battle.OnPause();
            Assert.Equal(0, Time.Scale);
            PopupBattlePause? popup = null;
            game.Game.Run(() => (popup = game.Game.Runtime.Scenes.FindFirst<PopupBattlePause>(includeInactive: false)) != null);
            return popup!;
        }

        Pause().OnClose();
        // Closing may take some frames, so the test waits for time to run again before it checks
        // that the fight goes on.
        game.Game.Run(() => Time.Scale == 1);
        Assert.Equal(BattleStates.FightRun, game.Battle.CurrentBattleState);

        Pause().OnLeave();
        game.Game.Run(() => game.IsAtHome);
        Assert.Equal(1, Time.Scale);
        Assert.Equal((CampaignLevelResult.Quit, 0), (game.News[^1].Result, game.News[^1].WinningCount));
        Assert.Empty(game.Game.TakeComplaints());
        // Leaving must not block a new battle, so the level is entered once more.
        game.Enter();
    }
}
