/*
 * Queues the unlocking of the gear feature and the story after it as one batch, then plays it
 * through by taps. The unlock page and the story come one after the other, and then the spotlight
 * leads from button to button. The test ends when the sequence system stops running, with the gear
 * page in front and no task left over.
 */
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

public sealed class AnvilOpensTests
{
    [Fact]
    public void The_first_defeat_opens_the_anvil_and_the_mask_leads_to_the_first_piece()
    {
        using var home = new HomeGame(3, static () => CampaignSystem.userdata.hasCompletedFirstDefeat = true);
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 5);
        var batch = new SequenceTaskBatch("campaign_settlement_4_feature_unlocks");
        batch.Add(SequenceTaskArgs.Feature("gear"));
        batch.Add(SequenceTaskArgs.PlotSequence(AllFeature.Find("gear")!.postUnlockPlotSequenceId!));
        SequenceTaskSystem.Instance.AddBatch(batch);

        home.Game.Run(() => home.Shows("ui_feature_unlock"));
        home.Tap("ui_feature_unlock/tap", 60);
        home.Game.Run(() => home.Shows("ui_plot"));
        home.Tap("btn_skip");
        // These stand in the order of the guide. The 30 frames let the spotlight leave the clicked
        // button, or the next wait could pass on the old one.
        foreach (string button in new[] { "btn_tab_gear", "btn_forge", "btn_equip" })
        {
            home.Game.Run(() => home.Shows("ui_tutorial/spotlight"));
            home.Hand.Click(TutorialButtonTarget.Find(button)!.Object);
            home.Hand.Wait(30);
        }
        home.Game.Run(() => !SequenceTaskSystem.Instance.isRunning);
        Assert.Equal("gear", ModeHomeSelectionState.CurrentPage);
        Assert.Equal(0, SequenceTaskSystem.Instance.PendingTaskCount);
        Assert.False(home.Shows("ui_tutorial/spotlight"));
    }
}
