/*
 * Drives the debug panel and menus by simulated clicks in a whole running game, then checks items,
 * campaign progress, battle state and login time. Open starts a game in offline development mode
 * with the debug tool on and brings it home; OpenPanel does the double tap that shows the panel.
 * The tests read statics such as Scenes.Director, BattleData and GameData directly, so what they
 * see belongs to whichever game is running at that moment, also after a restart.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.DevTools;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.DevTools;

/// <summary>The developer's panel and menus, used by hand.</summary>
public sealed class PanelTests
{
    [Fact]
    public void AnyLevelIsAFewClicksAwayAndStaysAfterARestart()
    {
        using PlayedGame game = Open();
        Assert.False(game.Hand.Shows(DebuiggerSystem.PanelAddress));
        game.Hand.Click("btn_open_panel");
        game.Hand.Wait(90);
        game.Hand.Click("btn_open_panel");
        game.Hand.Wait(10);
        Assert.False(game.Hand.Shows(DebuiggerSystem.PanelAddress)); // too late for a double tap
        OpenPanel(game);
        // A third tap makes another pair, but there is one panel.
        game.Hand.Click("btn_open_panel");
        game.Hand.Wait(10);
        Assert.Single(Scenes.Director.FindAll<Debugger>());
        // The open panel holds the game's own state machine in Pause, which closing it by
        // btn_close must end again.
        Assert.Equal(GameStates.Pause, HammerHatch.Start.Game.Instance.fsm!.State);
        game.Hand.Click("btn_coins");
        // Compares the whole balance, not a difference, so it relies on a new player owning no
        // coins before the click.
        Assert.Equal(DebuggerVFX.DEBUG_COIN_NUM, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN));
        game.Hand.Click(game.Hand.Find("panel").At("bar/btn_close")!);
        game.Run(() => game.Program.IsHome && !game.Hand.Shows(DebuiggerSystem.PanelAddress));

        game.Hand.Click("btn_trigger");
        game.Hand.Click("btn_" + LobbyDebugMenu.GrantDevelopmentResourcesAction);
        game.Hand.Click("level");
        // Jumping to level 50 counts the 49 levels before it as completed, hence the 49 below. The
        // typed text starts with a space and must still give 50.
        game.Hand.Type(" 50");
        game.Through(() => game.Hand.Click("btn_jump"));
        Assert.Equal((49, 99999), (CampaignSystem.GetCompletedLevelCount(), ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER)));

        // After this, progress and hammers can only come from the save.
        game.CloseAndStart();
        Assert.Equal((49, 99999), (CampaignSystem.GetCompletedLevelCount(), ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER)));
        Assert.Single(Scenes.Director.FindAll<DebuiggerSystem>());

        game.Hand.Click("btn_open_master");
        game.Hand.Click("btn_open_master");
        game.Run(() => game.Hand.Shows("btn_off"));
        Assert.True(game.Hand.Shows("btn_trigger"));
        game.Hand.Click("btn_off");
        game.Hand.Wait();
        // Off hides each debug menu but leaves btn_open_master, the way back.
        Assert.DoesNotContain(Scenes.Director.FindAll<DebugMenuBase>(), static menu => menu.Object.ActiveInHierarchy);
        Assert.True(game.Hand.Shows("btn_open_master"));
        game.Hand.Click("btn_on");
        game.Hand.Wait();
        Assert.True(game.Hand.Shows("btn_trigger"));
    }

    /// <summary>The fight stands behind the panel; whoever closes it is home, and only then sees what he asked for.</summary>
    [Fact]
    public void WhatIsAskedForInABattleShowsAtHome()
    {
        using PlayedGame game = Open();
        game.Hand.Click("btn_fight");
        game.Run(static () => BattleData.isBattleRunning);
        game.Hand.Wait(60);
        OpenPanel(game);
        Assert.True(BattleData.isBattleRunning);
        // Asking for item info in a battle ends the battle first; the popup may only show once the
        // game is home.
        game.Hand.Click("btn_item_info");
        game.Run(() => game.Hand.Shows("popup_item_info"));
        Assert.True(game.Program.IsHome && !BattleData.isBattleRunning);
        Assert.Equal(BattleWorldState.Preview, BattleSystem.Instance.CurrentWorldState);
    }

    [Theory]
    [InlineData("btn_restart", 5)]
    [InlineData("btn_delete", 0)]
    public void ANewGameBeginsWithoutThePanel(string button, int stamps)
    {
        using PlayedGame game = Open();
        ItemControl.GainItem(ItemConstant.TOKEN_MOUNT, 5);
        // Saving first makes both cases tell: a restart reads the 5 back from the save, a deletion
        // leaves 0.
        Task<bool> saved = GameSaver.Instance.SaveNowAsync("test");
        game.Run(() => saved.IsCompleted);
        OpenPanel(game);
        game.Hand.Click(button);
        // The old Game has to be gone first, or the next wait would be met at once by the instance
        // that is being replaced.
        game.Run(static () => !HammerHatch.Start.Game.TryGetInstance(out _));
        game.Run(static () => HammerHatch.Start.Game.TryGetInstance(out HammerHatch.Start.Game? next) && next.CheckIsGameInit());
        Assert.Empty(Scenes.Director.FindAll<Debugger>());
        Assert.Equal(stamps, ItemControl.GetItemNum(ItemConstant.TOKEN_MOUNT));
    }

    /// <summary>A month is as long as the calendar says: from the end of March it leads to the end of February.</summary>
    [Fact]
    public void TimeAwayCanBeTriedOut()
    {
        using PlayedGame game = Open(new DateTimeOffset(2030, 3, 31, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds());
        OpenPanel(game);
        game.Hand.Click("tab_server");
        game.Hand.Wait();
        game.Hand.Click("btn_month");
        DateTime login = UtilityTime.ConvertTimespanToDateTime(GameData.userData!.userAccount!.loginTimestamp);
        // One month before 31 March would be 31 February; 2030 is no leap year, so the day falls
        // back to 28.
        Assert.Equal((2, 28), (login.Month, login.Day));
    }

    /// <summary>
    /// The time is in Unix seconds, as the caller with a date of its own shows.
    /// </summary>
    private static PlayedGame Open(long now = 1893456000)
    {
        // Now is set in the initializer, before ToHome, so the clock already stands right on the
        // way home.
        var game = new PlayedGame(static config => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On), HammerHatch.Program.Additions.For) { Now = now };
        return game.ToHome();
    }

    /// <summary>
    /// Needs btn_open_panel within reach. The two clicks follow without a wait so that they count
    /// as one double tap; it returns once the panel's buttons show.
    /// </summary>
    private static void OpenPanel(PlayedGame game)
    {
        game.Hand.Click("btn_open_panel");
        game.Hand.Click("btn_open_panel");
        game.Run(() => game.Hand.Shows("btn_coins"));
    }
}
