/*
 * Checks when features open, how their unlock is shown and what is saved of it. The tests set
 * progress in the save or through HomeGame, let FeatureSystem look at it, and follow the page, the
 * events and the queue in SequenceTaskSystem. Being unlocked and being saved as unlocked are two
 * states here: the second comes with the player's tap, and not at all for a developer's unlock.
 * Tasks are not awaited; the frames that the test runs carry them on.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.Guide;

public sealed class UnlockTests
{
    [Fact]
    public void Levels_open_features_when_they_are_reached()
    {
        using var home = new HomeGame(28);
        Assert.False(FeatureUtility.CheckIsUnlock("mount"));
        Assert.Equal("Reach 3-10 first", FeatureUtility.GetLockedText("mount"));
        int heard = 0;
        // The listener must be in place before OnInitEntrance, which raises the event.
        EventManager.StartListening<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, _ => heard++);
        // The count is written straight into the save, so the entrances are brought up to date by
        // hand: 28 is one short for mount, 29 opens it.
        CampaignSystem.userdata.completedLevelCount = 29;
        FeatureSystem.Instance.OnInitEntrance();
        Assert.True(FeatureUtility.CheckIsUnlock("mount"));
        Assert.Equal(1, heard);
    }

    [Fact]
    public void A_listener_that_fails_does_not_reach_who_settles_rewards()
    {
        using var home = new HomeGame(3);
        EventManager.StartListening<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, _ => throw new InvalidOperationException("broken"));
        FeatureSystem.Instance.OnInitEntrance();
        // The exception ends among the complaints, and OnInitEntrance returns to its caller as
        // usual.
        Assert.Contains(home.Game.TakeComplaints(), line => line.Contains("broken"));
    }

    /// <summary>Features that a new version brings are shown at the next start, one after the other, and with them comes what belongs to them.</summary>
    [Fact]
    public void What_opened_long_ago_is_seen_once_also_after_a_restart_in_the_middle()
    {
        // Pet is long reached with 12 levels, but the save knows of no feature yet, so the start
        // has to catch up.
        using var home = new HomeGame(12, () => HomeGame.OpensAt("pet", 1, 5), knowsFeatures: false);
        Assert.Equal(1, GrowPetSystem.userdata.featureUnlockEggRewardVersion);
        int eggs = Eggs();
        Assert.True(eggs > 0);
        home.Game.Run(() => home.Shows("ui_feature_unlock"));
        Assert.True(home.Shows("tab_grow/plain/lock"));

        // The player closes the game without having tapped.
        GameSaver.Instance.OnForceSave();
        home.Game.Through(() => GameReloader.Restart());
        home.Game.Run(() => home.Shows("ui_feature_unlock"));
        // Having seen the page is not enough; without the tap the unlock stays unsaved and is
        // shown again.
        Assert.False(FeatureUtility.CheckIsSavedUnlock("grow"));
        string shown = "";
        // Registered after the restart and before the tap, so that it hears the event which the
        // tap sets off.
        EventManager.StartListening<UIFeatureEntranceShowArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_SHOW_UI, args => shown = args.featureName);
        home.Tap("ui_feature_unlock/tap", 120);

        Assert.Equal("grow", shown);
        Assert.True(FeatureUtility.CheckIsSavedUnlock("grow"));
        Assert.False(home.Shows("tab_grow/plain/lock") || home.Shows("ui_feature_unlock"));
        Assert.True(SequenceTaskSystem.Instance.HasPendingPlotSequence("plot_seq_guide_grow"));
        // The eggs were already given at the first start; a restart in the middle must not give
        // them twice.
        Assert.Equal(eggs, Eggs());

        static int Eggs() => GrowPetSystem.userdata.eggs.Sum(egg => egg.count);
    }

    [Fact]
    public void A_boss_speaks_at_home_when_he_went_quiet_for_the_first_time()
    {
        using var home = new HomeGame(completedLevels: 9);
        Settle("first");
        home.Game.Run(() => home.Shows("ui_plot"));
        Assert.Equal("The Haywain", home.TextOf("ui_plot/speech/name/text"));
        home.Tap("btn_skip");
        // Skipping counts as having heard the boss, so his story does not stay in the queue.
        Assert.False(SequenceTaskSystem.Instance.HasPendingPlotSequence("plot_seq_shard_01"));

        Settle("again");
        // The same level is won again, and this time no story is queued.
        Assert.False(SequenceTaskSystem.Instance.HasPendingPlotSequence("plot_seq_shard_01"));

        // Runs the game until the settlement is done, since the task needs its frames to finish.
        void Settle(string id)
        {
            Task<CampaignSettlement> settled = CampaignSystem.Instance.SettleAsync(id, CampaignSystem.GetCampaignLevelData(9), 10, BattleEndResultType.CloseCallVictory, null, null, null);
            home.Game.Run(() => settled.IsCompleted);
        }
    }

    [Fact]
    public void Developers_open_a_feature_as_if_it_were_earned_but_for_this_run_only()
    {
        using var home = new HomeGame(2, () => HomeGame.OpensAt("grow", 1, 5));
        FeatureSystem features = FeatureSystem.Instance;
        // A feature that play does not open is refused, and the reason comes back in the error.
        Assert.False(features.TryDebugUnlockFeature("setting", out string error));
        Assert.Contains("does not open by play", error);
        home.Game.Run(() => home.Shows("tab_grow/plain/lock"));

        Assert.True(features.TryDebugUnlockFeature("grow", out error), error);
        home.Game.Run(() => home.Shows("ui_feature_unlock"));
        // The page of grow is still open, and a second unlock is refused meanwhile.
        Assert.False(features.TryDebugUnlockFeature("gear", out _));
        home.Tap("ui_feature_unlock/tap");
        home.Game.Run(() => !home.Shows("ui_feature_unlock") && !home.Shows("tab_grow/plain/lock"));
        Assert.True(FeatureUtility.CheckIsUnlock("grow"));
        // Open for this run, yet not written as unlocked, unlike after a tap on an earned feature.
        Assert.False(FeatureUtility.CheckIsSavedUnlock("grow"));
    }

    [Fact]
    public void A_settlement_page_waits_for_what_opened_but_not_for_ever()
    {
        using var home = new HomeGame(2, () => HomeGame.OpensAt("grow", 1, 3));
        SequenceTaskSystem queue = SequenceTaskSystem.Instance;
        // With nothing waiting in the queue the handoff is over at once. IsCompleted is read
        // without awaiting, so the test can also see a handoff that still holds.
        Assert.True(queue.BeginPresentationHandoff(SequenceTriggerPhase.HomeWorldReady).WaitAsync().IsCompleted);

        // As after a battle: the home is left, the reward is settled, and the player comes back.
        SequenceHostControl.Deactivate();
        // The task must be queued before the handoff begins, which then has something to wait for.
        queue.AddFeatureSeq("grow", SequenceTriggerPhase.HomeUIReady);
        SequencePresentationHandoff handoff = queue.BeginPresentationHandoff(SequenceTriggerPhase.HomeWorldReady);
        Assert.False(handoff.WaitAsync().IsCompleted);
        SequenceHostControl.Activate();
        SequenceHostControl.AdvancePhase(SequenceTriggerPhase.HomeUIReady);
        home.Hand.Wait(30);
        // The handoff ends when the unlock page is up, not when the player has tapped it away.
        Assert.True(handoff.WaitAsync().IsCompleted);
        Assert.True(home.Shows("ui_feature_unlock"));

        // A home that never comes up lets go of the page too.
        SequenceHostControl.Deactivate();
        home.Hand.Wait(60);
        handoff = queue.BeginPresentationHandoff(SequenceTriggerPhase.HomeWorldReady);
        Assert.False(handoff.WaitAsync().IsCompleted);
        // 60 frames of 0.1 seconds are 6 seconds; by then the handoff gives up although the home
        // is still inactive.
        home.Game.Frames(60, 0.1f);
        Assert.True(handoff.WaitAsync().IsCompleted);
    }
}
