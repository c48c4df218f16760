/*
 * Opens milestone presents one after another and checks the coins, the claimed level and the
 * tooltip for the next present. MilestoneSystem takes the completed levels from the campaign and
 * grants through the item and reward systems, which are therefore added before it.
 */
using HammerHatch.Campaign;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Campaign;

/// <summary>Presents for completed levels, as if somebody had opened them.</summary>
public sealed class MilestoneTests : CampaignGame
{
    private static int Coins => ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);

    [Fact]
    public void Each_completed_level_gives_its_present_once_and_the_next_one_is_shown()
    {
        SceneObject systems = Scenes.Create("milestones");
        systems.Add<ItemSystem>();
        systems.Add<RewardSystem>();
        systems.Add<TooltipManager>();
        MilestoneSystem milestones = systems.Add<MilestoneSystem>();
        // Standing before level 4 means that three levels are complete.
        StandBefore(1, 4);
        UITooltipArgs? shown = null;
        EventManager.StartListening<UITooltipArgs>(EventNameTooltip.EVENT_TOOLTIP_OPEN_UI, args => shown = args);

        for (int level = 1; level <= 3; level++)
        {
            int before = Coins;
            Assert.True(milestones.CanClaimNextMilestoneReward());
            milestones.Open();
            // The presents hold 90, 100 and 110 coins, and the claimed level rises by one with
            // each.
            Assert.Equal((level, before + 80 + 10 * level), (MilestoneSystem.userdata.claimedMilestoneLevelIndex, Coins));
        }
        Assert.Null(shown);
        Assert.False(milestones.CanClaimNextMilestoneReward());
        // Nothing is left to claim, so the same call shows the fourth present, with its 120 coins,
        // and leaves the claimed level at 3.
        milestones.Open();
        Assert.Equal(3, MilestoneSystem.userdata.claimedMilestoneLevelIndex);
        Assert.Equal("item_currency_coin x120, item_currency_hammer x1, item_mat_pet_food x17", MilestoneSystem.FormatRewardLog(((TooltipItemHubArgs)shown!).listRewardArgs));
    }

    [Fact]
    public void What_cannot_be_granted_is_not_counted_as_taken()
    {
        SceneObject systems = Scenes.Create("milestones");
        systems.Add<ItemSystem>();
        systems.Add<RewardSystem>();
        MilestoneSystem milestones = systems.Add<MilestoneSystem>();
        StandBefore(1, 4);
        // Leaves room for ten coins, too few for the first present of 90. The claimed level must
        // stay at 0, or the present would be lost.
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, int.MaxValue - 10 - Coins);
        milestones.Open();
        Assert.Equal(0, MilestoneSystem.userdata.claimedMilestoneLevelIndex);
    }

    [Theory]
    [InlineData(5, 5, new[] { 1, 9, 10, 14, 15 }, new[] { 5, 5, 10, 10, 15 })]
    [InlineData(1, 1, new[] { 0, 1, 7 }, new[] { 1, 1, 7 })]
    public void A_repeated_present_stands_for_the_latest_level(int start, int interval, int[] levels, int[] targets)
    {
        var row = new MilestoneData { milestoneName = "loop", milestoneType = MilestoneType.LoopFormula, loopStartLevelIndex = start, loopInterval = interval };
        // Below the start the target is the start itself. After that it is the last step reached:
        // with start and interval 5, level 14 is one full step past 5, so the target is 10.
        Assert.Equal(targets, levels.Select(row.GetTargetLevelIndex));
    }
}
