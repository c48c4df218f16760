/*
 * Plays the barn dungeon and the watch fire (AFK rewards) through the real interface and checks
 * keys, dungeon level and rewards after each step. Visit builds a home with chosen campaign
 * progress; KnockAtBarn opens the door's popup, Enter goes on into the fight, and BackToStreet
 * waits until the rush page is clear again. Fights are mostly ended by calling
 * BattleSystem.OnBattleEnd, since the outcome is given and only what follows is under test. The
 * bookkeeping is compared as tuples of keys, level and food.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Guide;
using HammerHatch.Idle;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Errands;

/// <summary>Errands and watch fire as a player meets them: every tap takes the way of a real one.</summary>
public sealed class ErrandTests
{
    /// <summary>
    /// Barn is the key in the dungeon table and also the name of its object on the street, so it
    /// serves for rules, progress and taps alike. Door is the popup's name and the start of the
    /// paths to its buttons.
    /// </summary>
    private const string Barn = "dungeon_pet", Key = ItemConstant.KEY_DUNGEON_001, Food = ItemConstant.MAT_PET_FOOD, Door = RushSystem.PopupDungeonInfoName;

    /// <summary>What the first door of the barn brings, as the tables have it.</summary>
    private static int FirstFood => DungeonRules.BuildRewards(AllDungeon.dictData![Barn], 1, AllItem.dictData, out _).Single(static reward => reward.itemName == Food).num;

    /// <summary>
    /// The level that would be played next: 1 at first, 2 after a win. Defeats and sweeps leave it
    /// alone.
    /// </summary>
    private static int Level => DungeonSystem.userdata.GetLevel(Barn);

    private static int Owned(string item) => ItemControl.GetItemNum(item);

    /// <summary>
    /// Sets the first-defeat flag by hand, so that no test has to lose a campaign fight before it
    /// begins.
    /// </summary>
    private static HomeGame Visit(int completedLevels = 10) => new(completedLevels, () => CampaignSystem.userdata.hasCompletedFirstDefeat = true);

    private static void KnockAtBarn(HomeGame home)
    {
        // Several tests knock again while already on the street, and then the tab must not be
        // tapped a second time.
        if (ModeHomeSelectionState.CurrentPage != RushSystem.UIName) home.Tap("tab_rush", 60);
        home.Hand.Click(home.Hand.Find(Barn));
        home.Game.Run(() => home.Shows(Door));
        home.Hand.Wait(30);
    }

    private static void Enter(HomeGame home)
    {
        KnockAtBarn(home);
        home.Hand.Click(Door + "/body/panel/btn_play");
        // Returns only when the fight is running, so a caller may end it straight away.
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
    }

    private static void BackToStreet(HomeGame home)
    {
        // Being home is not enough: the curtain must be gone too, or the next tap would meet it
        // instead of the page.
        home.Game.Run(() => home.Game.Program.IsHome && home.Shows(UIRush.Address) && !home.Shows("ui_transit"));
        home.Hand.Wait(60);
    }

    /// <summary>
    /// Begins with 2 keys at level 1. The defeat costs nothing, the win takes one key and brings
    /// level 2 with the first reward, and the sweep takes the last key.
    /// </summary>
    [Fact]
    public void A_door_is_won_for_a_key_then_swept_and_a_film_brings_the_next()
    {
        using HomeGame home = Visit();
        Enter(home);
        Assert.Equal("Difficulty 1", LocalizationResolver.GetLocalization("generic:difficulty") + " " + BattleData.currentEncounter!.progressionLevel);
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.Defeat);
        home.TakeResult();
        BackToStreet(home);
        Assert.Equal((2, 1, 0), (Owned(Key), Level, Owned(Food)));

        Enter(home);
        BattleSystem.Instance.OnBattleEnd();
        home.TakeResult();
        BackToStreet(home);
        Assert.Equal((1, 2, FirstFood), (Owned(Key), Level, Owned(Food)));
        Assert.True(home.Shows(Barn + "/level"));

        KnockAtBarn(home);
        home.Tap(Door + "/body/panel/btn_sweep", 60);
        home.Game.Run(() => home.Shows("btn_take"));
        home.Tap("btn_take", 60);
        // The sweep repeats the reward of the level already won, not that of level 2, so the food
        // is exactly twice the first amount.
        Assert.Equal((0, 2, 2 * FirstFood), (Owned(Key), Level, Owned(Food)));

        // The offer is declined in each way, and comes again.
        foreach (string no in (string[])["btn_close", "btn_cancel"])
        {
            home.Tap(Door + "/body/panel/btn_play", 60);
            home.Tap("popup_ad_ticket/body/panel/" + no, 60);
        }
        // Without a key the play button leads to the offer of a film instead of a fight.
        home.Tap(Door + "/body/panel/btn_play", 60);
        home.Tap("popup_ad_ticket/body/panel/btn_confirm", 30);
        home.Game.Run(() => home.Shows("popup_ad_film/page/btn_close"));
        home.Tap("popup_ad_film/page/btn_close", 60);
        Assert.Equal(1, Owned(Key));
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>The lesson points at the whole door, and players tap the button on it: it used to begin anew at each start.</summary>
    [Fact]
    public void Whoever_knocks_by_the_button_has_learned_to_knock()
    {
        using HomeGame home = Visit();
        // The lesson runs on while the hand plays; the short wait lets it begin before the first
        // tap.
        Task<PresentationResult> lesson = TutSystem.Instance.PlayAsync("tut_dungeon", default);
        home.Hand.Wait(5);
        home.Tap("tab_rush", 60);
        // The tap lands on the button inside the door, not on the door itself, and has to complete
        // the lesson all the same.
        home.Tap(Barn + "/btn_knock", 60);
        Assert.Equal(PresentationStatus.Completed, lesson.Result.Status);
        Assert.True(home.Shows(Door));
    }

    /// <summary>The fight used to flash up before the curtain had fallen, and to go on behind it when the player left.</summary>
    [Fact]
    public void Nothing_changes_before_the_curtain_is_down()
    {
        using HomeGame home = Visit();
        KnockAtBarn(home);
        home.Hand.Click(Door + "/body/panel/btn_play");
        // The street's disappearance is the first change a player could notice, so the curtain
        // must cover everything at just this moment.
        home.Game.Run(() => !home.Shows(UIRush.Address));
        Assert.True(IsCovered());

        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun && !home.Shows("ui_transit"));
        home.Tap("btn_pause", 30);
        home.Hand.Click("btn_leave");
        home.Game.Run(() => home.Shows("ui_transit"));
        // The pause has to last while the curtain falls, so the fight stands still behind it. Time
        // runs again by the time the street is back.
        Assert.Equal(0, Time.Scale);
        home.Game.Run(() => home.Shows(UIRush.Address));
        Assert.True(IsCovered());
        Assert.Equal(1, Time.Scale);

        bool IsCovered() => home.Hand.Find("ui_transit").Get<UITransition>()!.IsCovering;
    }

    /// <summary>Whoever closes the window in the middle of something finds it done or not begun, never half.</summary>
    [Fact]
    public void The_program_may_end_at_any_moment()
    {
        using HomeGame home = Visit();
        // A fight that was broken off has cost nothing: the key is paid with the win, not at the
        // door.
        Enter(home);
        home.Game.CloseAndStart();
        Assert.Equal((2, 1, 0), (Owned(Key), Level, Owned(Food)));

        Enter(home);
        BattleSystem.Instance.OnBattleEnd();
        // One frame after the win the key, the level and the food must all be booked, long before
        // the result is tapped away.
        home.Game.Frames(1);
        home.Game.CloseAndStart();
        Assert.Equal((1, 2, FirstFood), (Owned(Key), Level, Owned(Food)));

        KnockAtBarn(home);
        // The program ends right after the click, so the sweep must be booked without waiting for
        // the reward popup.
        home.Hand.Click(Door + "/body/panel/btn_sweep");
        home.Game.CloseAndStart();
        Assert.Equal((0, 2, 2 * FirstFood), (Owned(Key), Level, Owned(Food)));

        int coins = Owned(ItemConstant.CURRENCY_COIN);
        AFKSystem.Instance.Open();
        home.Game.Run(() => home.Shows(AFKSystem.PopupName));
        home.Hand.Wait(30);
        home.Hand.Click("btn_collect");
        home.Game.CloseAndStart();
        // Four hours are 4 * 3600 = 14400 seconds and bring 14400 coins, one for each second.
        Assert.Equal(coins + 14400, Owned(ItemConstant.CURRENCY_COIN));
        // The claim time must have been saved along with the coins, or the same hours could be
        // collected twice. The range leaves room for the time the restart takes.
        Assert.InRange(AFKSystem.Instance.GetSnapshot().elapsedSeconds, 0, 60);
    }

    [Fact]
    public void The_fire_is_full_at_the_first_look_and_again_after_four_hours()
    {
        using HomeGame home = Visit(completedLevels: 9);
        int coins = Owned(ItemConstant.CURRENCY_COIN), hammers = Owned(ItemConstant.CURRENCY_HAMMER);
        Assert.True(RedDotControl.IsLit("red_dot_afk"));
        for (int visit = 1; visit <= 2; visit++)
        {
            home.Tap("feature_entrance_afk/button", 60);
            home.Hand.Click("btn_collect");
            // While they fly, new coins fall; a second tap leaves them where they are.
            AFKSystem.userdata.lastClaimTimestamp -= 5;
            home.Tap("btn_collect", 60);
            home.Game.Run(() => home.Shows("btn_take"));
            home.Tap("btn_take", 120);
            // The totals grow by one full load per visit: 14400 coins and 16 hammers, then 28800
            // and 32. A second tap that claimed the five new seconds would show here as extra
            // coins.
            Assert.Equal((coins + visit * 14400, hammers + visit * 16), (Owned(ItemConstant.CURRENCY_COIN), Owned(ItemConstant.CURRENCY_HAMMER)));
            Assert.False(RedDotControl.IsLit("red_dot_afk"));
            home.Tap(AFKSystem.PopupName + "/body/panel/btn_close", 60);
            // 240 frames of 60 seconds each make four hours, which fills the fire again.
            home.Game.Frames(4 * 60, 60);
        }
        // A moment after a claim there is a coin or two; a refused one changes nothing.
        home.Tap("feature_entrance_afk/button", 60);
        // Lifts the coins to int.MaxValue, so not one more fits. The refused claim must leave the
        // full fire as it was and show no reward.
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, int.MaxValue - Owned(ItemConstant.CURRENCY_COIN));
        home.Tap("btn_collect", 30);
        Assert.True(AFKSystem.Instance.GetSnapshot().isCapped);
        Assert.False(home.Shows("popup_reward"));
    }

    /// <summary>From the street one comes back to the street, also by the pause; what is closed there cannot be seen.</summary>
    [Fact]
    public void Leaving_a_fight_costs_nothing_and_leads_back_to_the_street()
    {
        using HomeGame home = Visit(completedLevels: 13);
        Enter(home);
        home.Tap("btn_pause", 40);
        home.Tap("btn_leave", 10);
        BackToStreet(home);
        Assert.Equal((2, 1), (Owned(Key), Level));
        // With 13 levels completed the forge dungeon is open, while the skill dungeon is still
        // closed and therefore hidden.
        Assert.Equal((true, false), (home.Shows("dungeon_forge"), home.Shows("dungeon_skill")));
        home.Game.Runtime.Step(0);
        // A further step back, now from the street itself, leads to the lobby.
        UIScreen.Back();
        home.Hand.Wait(30);
        Assert.Equal(ModeHomeControl.LobbyPage, ModeHomeSelectionState.CurrentPage);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void Quill_leads_whoever_comes_so_far_to_the_barn()
    {
        using HomeGame home = Visit();
        // Puts the news in the queue by hand instead of winning a level for it. The order counts:
        // first the unlock page, then the plot, after which the tutorial takes over.
        var news = new SequenceTaskBatch("campaign_settlement_11_feature_unlocks");
        news.Add(SequenceTaskArgs.Feature(RushSystem.FeatureName));
        news.Add(SequenceTaskArgs.PlotSequence(AllFeature.Find(RushSystem.FeatureName)!.postUnlockPlotSequenceId!));
        SequenceTaskSystem.Instance.AddBatch(news);
        home.Game.Run(() => home.Shows("ui_feature_unlock"));
        home.Tap("ui_feature_unlock/tap", 60);
        home.Game.Run(() => home.Shows("ui_plot"));
        home.Tap("btn_skip");
        foreach (string button in (string[])["btn_tab_rush", UIRush.PetDungeonTutorialButtonId])
        {
            home.Game.Run(() => home.Shows("ui_tutorial/spotlight"));
            // Clicks the object registered for the button's id, first the tab and then the barn,
            // each only once the spotlight is there.
            home.Hand.Click(TutorialButtonTarget.Find(button)!.Object);
            home.Hand.Wait(30);
        }
        home.Game.Run(() => home.Shows(Door));
        Assert.False(home.Shows("ui_tutorial/spotlight"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>While the cover closes he taps again, and wants back.</summary>
    [Fact]
    public void An_impatient_hand_enters_once()
    {
        using HomeGame home = Visit();
        KnockAtBarn(home);
        home.Hand.Click(Door + "/body/panel/btn_play");
        // Calls the handler directly, so the second press arrives even if something already covers
        // the button.
        home.Hand.Find(Door).Get<PopupDungeonInfo>()!.OnButtonChallenge();
        for (int i = 0; i < 2; i++)
        {
            home.Hand.Type("", InputKeys.Escape);
            home.Hand.Wait(2);
        }
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        Assert.False(home.Shows(Door) || home.Shows("ui_transit"));
        BattleSystem.Instance.OnBattleEnd();
        home.TakeResult();
        BackToStreet(home);
        // One key and one level show that the fight was entered and paid once, and that neither
        // Escape nor the second press undid it.
        Assert.Equal((1, 2), (Owned(Key), Level));
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>Whoever stands in the street at midnight sees the keys come, and the clock begin anew.</summary>
    [Fact]
    public void New_keys_come_while_one_waits_for_them()
    {
        using HomeGame home = Visit();
        home.Tap("tab_rush", 60);
        // Spends both keys, so that a refill can be told from keys that were there before.
        ItemControl.TryPay(Key, 2);
        Assert.Equal("0/2", home.TextOf(Barn + "/keys/text"));
        for (int day = 0; day < 2; day++)
        {
            // 24 * 60 frames of one minute make exactly one day, so each round crosses midnight
            // once.
            home.Game.Frames(24 * 60, 60);
            home.Hand.Wait(90);
            Assert.Equal("2/2", home.TextOf(Barn + "/keys/text"));
            // A countdown that stayed at zero after the refill would fail here; the second round
            // shows that it starts anew more than once.
            Assert.True(home.Hand.Find(UIRush.Address).Get<UIRush>()!.DailyRefreshTime.RemainingSeconds > 0);
            ItemControl.TryPay(Key, 2);
        }
    }

    /// <summary>No room for the reward: the key stays the player's, and he can leave.</summary>
    [Fact]
    public void A_reward_that_does_not_fit_costs_no_key_and_holds_nobody()
    {
        using HomeGame home = Visit();
        // Fills the food to the top of an int before the fight, so that the reward cannot be
        // added.
        ItemControl.GainItem(Food, int.MaxValue);
        Enter(home);
        BattleSystem.Instance.OnBattleEnd();
        home.TakeResult();
        // The result may lead home by itself or stay with a claim button; both are accepted, as
        // long as the player gets out.
        home.Game.Run(() => home.Game.Program.IsHome || home.Shows("btn_claim"));
        if (!home.Game.Program.IsHome) home.TakeResult();
        BackToStreet(home);
        Assert.Equal((2, 1, int.MaxValue), (Owned(Key), Level, Owned(Food)));
    }
}
