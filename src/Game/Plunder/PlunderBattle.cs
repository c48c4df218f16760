using HammerHatch.Battle;
using HammerHatch.Rivals;

namespace HammerHatch.Plunder;

/// <summary>Plunder as its battles see it.</summary>
public sealed class PlunderBattle : IBattleMode
{
    public async Task<bool> SettleAsync(BattleRunContext run, LevelData? level, BattleEndResultType result, EndArgs page)
    {
        if (!PlunderSystem.TryGetInstance(out PlunderSystem? plunder)) return false;
        PlunderSettlement settlement = await plunder.SettleAsync(run.sessionId, result);
        page.Show(settlement);
        // They lie in the chest that opens at home.
        page.listRewardArgs = null;
        page.listPostReturnChestRewards = settlement.rewards;
        page.postReturnChestRarity = settlement.rewardChestRarity;
        page.story = Tell(settlement);
        return true;
    }

    private static EndStory Tell(PlunderSettlement settlement)
    {
        if (!settlement.isVictory) return new("plunder:lost", "plunder:lost_comfort", "end:confirm");
        // A box that finds no room yet is his all the same: it is asked for again when he leaves.
        if (settlement is { didConsumeRewardChest: false, previousRewardChestCount: 0 }) return new("plunder:won_thanks", "plunder:no_box_left", "plunder:run_home");
        var tier = (PlunderRewardChestTier)settlement.rewardChestRarity;
        string title = tier switch
        {
            PlunderRewardChestTier.Advanced => "plunder:won_toolbox",
            PlunderRewardChestTier.Superior => "plunder:won_strongbox",
            _ => "plunder:won_lunchbox",
        };
        return new(title, "plunder:opens_at_home", "plunder:run_home", PlunderStock.PictureOf(tier));
    }

    // A box that found room only now opens at home like any other.
    public async Task<bool> EnsureSavedAsync(EndArgs page) =>
        PlunderSystem.TryGetInstance(out PlunderSystem? plunder) && await plunder.EnsureSettlementSavedAsync(page.settlementId, settlement => page.listPostReturnChestRewards = settlement.rewards);
}
