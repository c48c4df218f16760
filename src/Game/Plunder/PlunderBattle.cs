using HammerHatch.Battle;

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
        return true;
    }

    public async Task<bool> EnsureSavedAsync(string settlementId) =>
        PlunderSystem.TryGetInstance(out PlunderSystem? plunder) && await plunder.EnsureSettlementSavedAsync(settlementId);
}
