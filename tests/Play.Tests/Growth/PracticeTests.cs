/*
 * Follows practice from the first reward to the second turn, with taps on the page and checks
 * against GrowSystem and PowerSystem. TakeRecommended claims the rung that the page itself
 * proposes, while FilmOf picks a rung by the level written on it. The first test comes in through
 * the unlock, the story and the tutorial; the second starts with all levels grown and goes on to
 * films and the two ways to skip them.
 */
using HammerHatch.Campaign;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;

namespace HammerHatch.Play.Tests.Growth;

/// <summary>Practice as a player meets it: every tap takes the way of a real one.</summary>
public sealed class PracticeTests
{
    /// <summary>
    /// Finds the button by its tutorial id, so the page decides which rung is claimed, and a second
    /// call takes the next one.
    /// </summary>
    private static void TakeRecommended(HomeGame home)
    {
        home.Hand.Click(TutorialButtonTarget.Find("btn_grow_claim_current")!.Object);
        home.Hand.Wait(5);
    }

    /// <summary>
    /// Single throws when no visible rung, or more than one, carries this level.
    /// </summary>
    private static SceneObject FilmOf(HomeGame home, int level) =>
        home.Hand.Find("rungs").FindAll<GrowSlotView>(includeInactive: false).Single(rung => rung.Level.Text == $"{level}").Film.Object;

    [Fact]
    public void A_winner_is_led_to_his_first_reward_and_grows_stronger()
    {
        using var home = new HomeGame(completedLevels: 1);
        home.Tap("btn_fight", 1);
        home.TakeResult();
        home.Game.Run(() => home.Shows("ui_feature_unlock/tap"));
        home.Tap("ui_feature_unlock/tap");
        home.Game.Run(() => home.Shows("ui_plot"));
        while (home.Shows("ui_plot")) home.Tap("ui_plot/tap", 20);
        home.Game.Run(() => home.Shows("ui_tutorial/spotlight"));
        home.Tap("tab_grow");
        // The spotlight must appear a second time, now for the claim on the opened page.
        home.Game.Run(() => home.Shows("ui_tutorial/spotlight"));

        long before = PowerSystem.Instance.totalPower;
        TakeRecommended(home);
        Assert.True(home.Shows("claimed"));
        Assert.True(PowerSystem.Instance.totalPower > before);
        Assert.Single(GrowSystem.userdata.claimedFreeLevels);
        // Nobody taps the claimed notice away; it has to go by itself.
        home.Hand.Wait(120);
        Assert.False(home.Shows("claimed"));
        Assert.Equal("+2%", home.TextOf("total_health/text"));

        // And back to the road.
        Assert.True(home.Shows("ui_tutorial/spotlight"));
        home.Tap("tab_lobby");
        Assert.False(home.Shows("ui_tutorial/spotlight"));
        Assert.True(home.Hand.Reaches("btn_fight"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void A_finished_turn_keeps_everything_and_the_next_one_offers_films()
    {
        using var home = new HomeGame(completedLevels: 12, () =>
        {
            CampaignSystem.userdata.hasCompletedFirstDefeat = true;
            GrowSystem.userdata.growLevel = GrowRules.MaxGrowLevel;
        });
        GrowAttributeTotals before = GrowSystem.Instance.GetAttributeTotals();
        home.Tap("tab_grow");
        Assert.False(home.Shows("btn_skip"));
        TakeRecommended(home);
        TakeRecommended(home);
        // Claims run from the top down: the first call takes 20, the second 19.
        Assert.Equal([20, 19], GrowSystem.userdata.claimedFreeLevels);

        // The notice of the last claim must be gone before the next button is tapped.
        home.Game.Run(() => !home.Shows("claimed"));
        home.Tap("btn_begin_again", 120);
        Assert.Equal((2, 1), (GrowSystem.userdata.growTurn, GrowSystem.userdata.growLevel));
        GrowAttributeTotals after = GrowSystem.Instance.GetAttributeTotals();
        // The totals rise although the level falls back to 1, so the finished turn still counts in
        // full.
        Assert.True(after.damage > before.damage && after.health > before.health);
        // He has slid down, and the first rung is in sight.
        home.Hand.Click(FilmOf(home, 2));
        // He stands at level 1, so the film of rung 2 is out of reach and the tap records nothing.
        Assert.Empty(GrowSystem.userdata.watchedAdLevels);

        home.Tap("btn_skip/button", 60);
        home.Tap("btn_this_turn");
        home.Tap("btn_take", 60);
        Assert.True(GrowSystem.Instance.HasCurrentTurnAdSkip);
        home.Hand.Click(FilmOf(home, 1));
        // With the skip for this turn the tap on rung 1 counts at once, with no film to sit
        // through.
        Assert.Equal([1], GrowSystem.userdata.watchedAdLevels);

        // What is left to choose is for good; then the way there is gone.
        home.Tap("btn_skip/button", 60);
        Assert.False(home.Shows("btn_this_turn"));
        home.Tap("btn_take", 60);
        Assert.True(GrowSystem.Instance.HasPermanentAdSkip);
        Assert.False(home.Shows("btn_skip"));
        Assert.Empty(home.Game.TakeComplaints());
    }
}
