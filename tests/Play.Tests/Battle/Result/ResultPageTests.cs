/*
 * Plays fights to their result page and checks what the player owns, sees and can press on the way
 * home. Each test begins with Fighting, which returns a game in a running battle that the test
 * must dispose. Most then call Win, which waits until the claim button has come to rest, and end
 * by stepping the game until IsHome holds. Progress and coins are read from the game's global
 * systems, so the order of reading and tapping decides what a comparison means.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>From the lobby through a battle to its result and home, by the player's own taps.</summary>
public sealed class ResultPageTests
{
    [Fact]
    public void A_player_pauses_hurries_wins_and_takes_everything()
    {
        using HomeGame home = Fighting(7);
        home.Tap("btn_pause");
        Assert.Equal(0, Time.Scale);
        home.Tap("btn_continue");
        Assert.Equal(1, Time.Scale);
        home.Tap("btn_speed");
        Assert.Equal(1.5f, Time.Scale);
        // The battle is won at speed 1.5, and the next assertion needs the result page to bring
        // the time back to 1.
        Win(home);
        Assert.Equal(1, Time.Scale);

        // Read after the win, when the reward has already been booked. That is why the plain claim
        // below must leave the number unchanged.
        int coins = ItemControl.GetItemNum("item_currency_coin");
        // Asks for the double reward with no film seen and must be refused. Result is read without
        // stepping the game, so the answer may not depend on a further frame.
        Assert.False(EndSystem.Instance.ClaimAndReturnHomeAsync(grantDoubleReward: true).Result);
        home.Hand.Click("btn_claim");
        home.Game.Run(() => IsHome(home));
        Assert.Equal(coins, ItemControl.GetItemNum("item_currency_coin"));
        Assert.Equal(8, CampaignSystem.GetCompletedLevelCount());
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void What_was_won_flies_to_its_counters_but_nothing_follows_into_the_next_fight()
    {
        using HomeGame home = Fighting(163);
        Win(home);
        home.Hand.Click("btn_claim");
        // Flyers must have been seen once, or the later count of zero would prove nothing.
        home.Game.Run(() => Flying() > 0);
        home.Game.Run(() => IsHome(home) && !home.Shows("ui_input_blocker"));
        // Raises a toast just before the next fight, so that there is something which could
        // wrongly follow into it.
        PowerSystem.Instance.OnDebugToastPower();
        home.Game.Run(() => home.Shows("toast_power"));
        home.Hand.Click("btn_fight");
        home.Game.Run(() => home.Shows("ui_mode_battle_fight"));
        // Looked at after every wait and not just at the end, since a flyer or toast might appear
        // for a moment only.
        for (int i = 0; i < 30; i++)
        {
            home.Hand.Wait();
            Assert.Equal(0, Flying());
            Assert.False(home.Shows("toast_power"));
        }
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void A_player_walks_home_and_nothing_is_settled()
    {
        using HomeGame home = Fighting(3);
        home.Tap("btn_pause");
        home.Tap("btn_leave");
        home.Game.Run(() => IsHome(home));
        // The fight was left, not won: the count stays at 3, where a win would have made it 4.
        Assert.Equal(3, CampaignSystem.GetCompletedLevelCount());
        Assert.False(home.Shows("ui_end"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    [Trait("Category", "Slow")]
    public void A_film_brings_everything_a_second_time_but_only_when_it_was_seen()
    {
        using HomeGame home = Fighting(7);
        Win(home);
        // The coins already include the first payment, and won is the same amount taken from the
        // receipt. With 500 coins after a win of 40, leaving the film early keeps 500 and seeing
        // it through gives 540.
        int coins = ItemControl.GetItemNum("item_currency_coin"), won = CampaignSystem.userdata.lastSettlementReceipt!.rewards!.First(reward => reward!.itemName == "item_currency_coin")!.num;

        home.Tap("btn_claim_x2");
        EscapeFilm(home);
        Assert.Equal(coins, ItemControl.GetItemNum("item_currency_coin"));
        // The offer must still stand after the film was left, so the same button is tapped again.
        home.Tap("btn_claim_x2");
        home.Game.Run(() => home.Shows("popup_ad_film/page/btn_close"));
        home.Hand.Click("popup_ad_film/page/btn_close");
        home.Game.Run(() => IsHome(home));
        Assert.Equal(coins + won, ItemControl.GetItemNum("item_currency_coin"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    [Trait("Category", "Slow")]
    public void A_full_disk_is_told_and_holds_nobody_back()
    {
        using HomeGame home = Fighting(3);
        // The fight stands meanwhile: a slow disk would let the hero lose it.
        Time.Scale = 0;
        // A save still under way could write the file again after it is deleted below, so it has
        // to finish first.
        Task<bool> saving = GameSaver.Instance.WaitForActiveSaveAsync();
        home.Game.Run(() => saving.IsCompleted);
        Time.Scale = 1;
        string save = ReadWrite.UserDataPath;
        File.Delete(save);
        // A directory in the place of the save file makes writing to that path fail.
        Directory.CreateDirectory(save);
        Win(home);
        home.Tap("btn_claim");
        home.Game.Run(() => !home.Shows("ui_end/waiting")); // the disk answers when it likes
        Assert.True(home.Shows("btn_claim"));
        Assert.NotEmpty(home.Game.TakeComplaints());
        // The first claim ends in a complaint and leaves the button usable; the second must lead
        // home although the disk has not recovered.
        home.Tap("btn_claim");
        home.Game.Run(() => IsHome(home));
        Directory.Delete(save);
        Assert.Equal(4, CampaignSystem.GetCompletedLevelCount());
    }

    /// <summary>Whatever cannot be shown of a result, the player gets home.</summary>
    [Fact]
    [Trait("Category", "Slow")]
    public void A_result_that_cannot_be_shown_holds_nobody_back()
    {
        using HomeGame home = Fighting(3);
        Win(home);
        // Sends the result page arguments without a gear list, which makes its set-up fail.
        // Exactly one complaint may come of it, and the claim button must appear all the same.
        EventManager.TriggerEvent(EndEventName.EVENT_END_INIT_UI, new UIEndArgs { listGearRewards = null!, claimAvailability = new(canClaim: true, canClaimDoubleReward: false) });
        home.Game.Run(() => home.Shows("btn_claim"));
        Assert.Contains("结算界面初始化失败", Assert.Single(home.Game.TakeComplaints()), StringComparison.Ordinal);
        home.Hand.Wait(40); // it comes in from below
        home.Tap("btn_claim");
        home.Game.Run(() => IsHome(home));
    }

    /// <summary>Leaves before the end, and says so when asked.</summary>
    private static void EscapeFilm(HomeGame home)
    {
        // Escape alone does not end the film; it brings up a question that has to be confirmed
        // after it has had time to appear.
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(30);
        home.Tap("msg_confirm/body/panel/btn_confirm");
    }

    [Fact]
    public void A_tap_brings_the_buttons_while_the_rewards_still_appear()
    {
        using HomeGame home = Fighting(completedLevels: 5);
        // Win is not used here, because it would wait for the claim button and so miss the time in
        // which the rewards still appear.
        Champion.Rise();
        home.Game.Run(() => home.Shows("ui_end/hurry"));
        home.Hand.Wait(5);
        Assert.False(home.Shows("btn_claim"));
        // The button is checked directly after this click with no wait between, so the tap itself
        // must bring it.
        home.Hand.Click(new Vector2(540, 1300));
        Assert.True(home.Shows("btn_claim"));
        home.Hand.Wait(30);
        home.Hand.Click("btn_claim");
        home.Game.Run(() => IsHome(home));
        Assert.Equal(6, CampaignSystem.GetCompletedLevelCount());
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>
    /// Waits for the preview before tapping, then for the running fight, and lets it go on a little
    /// so that the page has settled. The caller owns the game returned.
    /// </summary>
    private static HomeGame Fighting(int completedLevels)
    {
        var home = new HomeGame(completedLevels);
        home.Game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        home.Tap("btn_fight");
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        home.Hand.Wait(30);
        return home;
    }

    /// <summary>
    /// Needs a running fight. The closing wait lets the button finish its way up from below, so
    /// that a tap meets it.
    /// </summary>
    private static void Win(HomeGame home)
    {
        Champion.Rise();
        home.Game.Run(() => home.Shows("btn_claim"));
        home.Hand.Wait(40);
    }

    /// <summary>
    /// The lobby alone is not enough: the result page must be gone and the next level's preview
    /// must stand, or a following tap could come too early.
    /// </summary>
    private static bool IsHome(HomeGame home) => home.Game.Program.IsHome && !home.Shows("ui_end") && BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview;

    private static int Flying() => UIFlyerSystem.Instance.Object.Children.Count(child => child.Exists());
}
