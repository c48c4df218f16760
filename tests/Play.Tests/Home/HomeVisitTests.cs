/*
 * Plays visits to the lobby by taps and keys and checks what the player then sees: texts, the
 * current page, open popups and kept settings. HomeGame brings the game up at a given number of
 * won levels, and the tests differ mainly in that number and in how long assets take to load. Slow
 * or held loads show what happens when the player is faster than the game. Several visits end by
 * asking for complaints, so a silent error fails them too.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

/// <summary>Visits as a player makes them: every tap takes the way of a real one.</summary>
public sealed class HomeVisitTests
{
    /// <summary>The page of an item names places with a button that leads there.</summary>
    [Fact]
    public void Every_place_where_an_item_can_be_had_opens()
    {
        using var home = new HomeGame(completedLevels: 16);
        // Many items name the same place, so Distinct leaves one check for each.
        IEnumerable<string> places = AllItem.dictData!.Values.SelectMany(item => item.listObtainNavigatorName).Distinct();
        Assert.All(places, place => Assert.True(FeatureUtility.HasFeatureAction(place), place));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void A_player_looks_around_changes_the_language_and_comes_back(int loadFrames)
    {
        using var home = new HomeGame(completedLevels: 16, loadFrames: loadFrames);
        Assert.Equal("Fight", home.TextOf("btn_fight/text"));

        home.Tap("btn_setting");
        home.Tap("toggle_music");
        // One tap turns the music off, and off is kept as -1.
        Assert.Equal(-1, Preferences.GetInt("music"));
        home.Tap("btn_language");
        home.Tap("btn_de");
        home.Tap("btn_confirm", 120);
        // The new language may still be loading, so the wait is for the German title and not for a
        // fixed number of frames.
        home.Game.Run(() => home.TextOf("ui_setting_language/body/panel/ribbon/text") == "Sprache");
        home.Tap("ui_setting_language/body/panel/btn_close");
        Assert.True(home.Shows("ui_setting"));
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(10);
        Assert.Equal("Kämpfen", home.TextOf("btn_fight/text"));

        home.Tap("header_hub_item_currency_coin/main");
        Assert.True(PopupControl.HasActivePopup);
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(60);
        Assert.False(PopupControl.HasActivePopup);
        Assert.Equal("lobby", ModeHomeSelectionState.CurrentPage);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(15)]
    public void Winnings_fly_home_while_popups_and_pages_are_asked_for(int loadFrames)
    {
        using var home = new HomeGame(completedLevels: 16, loadFrames: loadFrames);
        // The player may own coins already, so the counter is later compared with this number plus
        // 500.
        int before = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);
        Assert.True(ItemControl.TryGainItem(ItemConstant.CURRENCY_COIN, 500, out ItemBalanceChange? coins));
        UIItemGainPresenter.Present(coins.Value);

        // The languages are still on their way when the player thinks better of it, and two things want to be seen at once.
        Task<UIRouteResult> overtaken = UIRouter.OpenAsync(new UIRouteRequest { PageName = "setting_language" });
        Task<UIRouteResult> newest = UIRouter.OpenAsync(new UIRouteRequest { PageName = "setting" });
        PopupControl.OpenInternal(new PopupArgs(PopupRate.Address));
        PopupControl.OpenInternal(new PopupHowToPlayArgs { listKey = ["loading:hint_001"] });
        // Long enough for slow loads, for both popups and for the coins to reach their counter.
        home.Hand.Wait(240);

        // Without load time the first page is open before the second is asked for, so both
        // succeed. At 15 frames a load the first is still on its way and gives way to the newer
        // request.
        Assert.Equal((loadFrames > 0 ? UIRouteStatus.Superseded : UIRouteStatus.Success, UIRouteStatus.Success), (overtaken.Result.Status, newest.Result.Status));
        Assert.True(home.Shows("ui_setting") && home.Shows(PopupRate.Address) && home.Shows(PopupHowToPlay.Address));
        // The counter has a number of its own to display, which must have caught up with the
        // balance once the coins have landed.
        Assert.Equal(before + 500, home.Hand.Find("header_hub_item_currency_coin").Get<HeaderViewHub>()!.DisplayValue);
        // Four things could lie open: two popups, the settings and the languages. An Escape to
        // spare does no harm in the lobby.
        for (int i = 0; i < 4; i++)
        {
            home.Hand.Type("", InputKeys.Escape);
            home.Hand.Wait(40);
        }
        Assert.False(PopupControl.HasActivePopup || home.Shows("ui_setting_language") || home.Shows("ui_setting"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void Switches_are_kept_for_the_next_start()
    {
        using var home = new HomeGame(completedLevels: 3);
        home.Tap("btn_setting");
        home.Tap("toggle_music");
        home.Tap("toggle_sound");
        home.Tap("toggle_sound");
        home.Game.Through(() => GameReloader.Restart());
        // Fetched after the restart, so that the answer comes from what was saved and not from an
        // object held since before.
        SettingManager settings = SettingManager.Instance;
        // Music was tapped once and stays off, while sound was tapped twice and is on again. The
        // other two were not touched.
        Assert.Equal([true, false, true, true], Enum.GetValues<SettingSwitch>().Select(settings.IsOn));
    }

    [Fact]
    public void Chapters_ahead_can_be_looked_at_and_the_own_one_comes_back()
    {
        using var home = new HomeGame(completedLevels: 16);
        home.Tap("btn_next");
        // With 16 levels won the player's own chapter is the second, so one step ahead shows the
        // third, which is still locked.
        Assert.Equal("Chapter 3 · Millrace Creek", home.TextOf("campaign/title"));
        Assert.Equal("Win 2-10 first", home.TextOf("campaign/locked/condition"));
        // The smithy stands at home only.
        home.Game.Run(() => !BattlePropControl.IsShowing);
        home.Tap("btn_back");
        home.Game.Run(() => BattlePropControl.IsShowing);
        Assert.Equal("Chapter 2 · Haycomb Hills", home.TextOf("campaign/title"));
        Assert.False(home.Shows("campaign/locked/condition"));
    }

    [Fact]
    public void A_chapter_that_arrives_late_does_not_end_the_fight_that_has_begun()
    {
        using var home = new HomeGame(completedLevels: 16);
        var late = new TaskCompletionSource();
        bool isHeld = false;
        // Each load that starts under this hook waits for a task that the test completes itself,
        // so the chapter arrives at a chosen moment.
        home.Game.Runtime.Assets.BeforeLoad = _ =>
        {
            isHeld = true;
            return late.Task;
        };
        home.Tap("btn_next", 1);
        // One frame was enough for the chapter to ask for its load. The hook must go before the
        // fight starts, or the fight's own loads would wait for the same task.
        home.Game.Runtime.Assets.BeforeLoad = null;
        Assert.True(isHeld);
        home.Tap("btn_fight");
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        // The held load ends only now, in the middle of the fight, and the 30 frames give whatever
        // follows from it time to show.
        late.SetResult();
        home.Hand.Wait(30);
        Assert.Equal((BattleStates.FightRun, BattleWorldState.Combat), (BattleSystem.Instance.CurrentBattleState, BattleSystem.Instance.CurrentWorldState));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void The_bar_of_tabs_stands_still_however_often_it_is_tapped()
    {
        using var home = new HomeGame(completedLevels: 12, () => CampaignSystem.userdata.hasCompletedFirstDefeat = true);
        string Places() => string.Join(' ', home.Hand.Find("tab_lobby").Parent!.Children.Select(tab => tab.Rect.AnchoredPosition));
        home.Tap("tab_gear");
        string before = Places();
        // Some taps come while the bar still moves from the last one.
        for (int i = 0; i < 50; i++)
        {
            // The two remainders give waits of 0 to 11 and 0 to 6 frames in changing pairs, so the
            // taps meet the bar at different points of its way. Round 13, for example, waits 1 and
            // then 6.
            home.Tap("tab_lobby", i % 12);
            home.Tap("tab_gear", i % 7);
        }
        home.Hand.Wait(40);
        Assert.Equal(before, Places());
    }

    [Fact]
    public void A_closed_tab_says_so_and_leads_nowhere()
    {
        // The row is changed before the systems come up, so the tab is closed whatever the table
        // says.
        using var home = new HomeGame(completedLevels: 0, () => AllFeature.Find("rush")!.unlockConditionType = FeatureUnlockConditionType.Coming);
        home.Tap("tab_rush", 10);
        Assert.Equal("Still locked", home.TextOf("toast_text/plate/text"));
        Assert.Equal("lobby", ModeHomeSelectionState.CurrentPage);
    }

    [Fact]
    public void A_closed_page_says_what_opens_it_and_leads_back()
    {
        using var home = new HomeGame(completedLevels: 0);
        home.Tap("tab_gear");
        // Unlike the tab that only raises a toast, this one does lead to its page, where a cover
        // names the condition and has its own way back.
        Assert.Equal("Lose a fight first", home.TextOf("ui_feature_cover/locked/condition"));
        home.Tap("ui_feature_cover/btn_back");
        Assert.Equal("lobby", ModeHomeSelectionState.CurrentPage);
    }
}
