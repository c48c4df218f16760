using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Rewards;
using HammerHatch.Rivals;
using HammerHatch.Ui;

namespace HammerHatch.Plunder;

// What a duel brings, once for each. A reward that is refused waits until the player wants to leave, and costs no box.
public partial class PlunderSystem
{
    private string cachedSettlementId = "";
    private PlunderSettlement? cachedSettlement;

    /// <summary>A victory whose reward could not be granted.</summary>
    private (string Id, BattleEndResultType Result)? refused;

    /// <summary>Settles a battle. A repeated id gets the first answer, and nothing is paid again.</summary>
    public async Task<PlunderSettlement> SettleAsync(string? settlementId, BattleEndResultType result)
    {
        var settlement = new PlunderSettlement { settlementId = settlementId ?? "", battleResult = result, isVictory = IsVictoryResult(result) };
        if (string.IsNullOrEmpty(settlementId))
        {
            GLog.LogError("=== PlunderSystem: 掠夺结算缺少 settlementId ===");
            return settlement;
        }
        if (settlementId == cachedSettlementId && cachedSettlement is { } cached)
        {
            if (!cached.isSaved) await cached.SaveAsync(SaveActionSettlementRetry);
            return cached;
        }
        (int maximum, int recovery) = Rules;
        userdata.ApplyRewardChestRecovery(maximum, recovery, Now);
        if (userdata.lastSettlementReceipt is { } receipt && receipt.settlementId == settlementId)
        {
            Remember(receipt.ToSettlement());
            NotifyRewardChestStateChanged(BuildRewardChestState());
            return cachedSettlement!;
        }
        int left = settlement.previousRewardChestCount = settlement.currentRewardChestCount = userdata.rewardChestCount;
        if (userdata.HasSettled(settlementId))
        {
            settlement.isSaved = true;
            return settlement;
        }

        PlunderRewardChestTier tier = GetRewardRarity(left);
        settlement.rewardChestRarity = (int)tier;
        RewardGrantResult? grant = null;
        if (left > 0 && settlement.isVictory)
        {
            if (!TryGrantChest(settlement, tier, out grant))
            {
                refused = (settlementId, result);
                return settlement;
            }
            userdata.rewardChestCount = settlement.currentRewardChestCount = left - 1;
            userdata.nextRewardChestTimestamp = left > 1 ? 0 : Now + recovery;
            settlement.didConsumeRewardChest = true;
        }
        refused = null;
        userdata.RecordSettlement(settlement);
        Remember(settlement);
        // This saves: everything else has to be in the record by now.
        if (grant != null) RewardSystem.Instance.NotifyGrant(grant, triggerSaveAction: true);
        NotifyRewardChestStateChanged(BuildRewardChestState());
        if (!await settlement.SaveAsync(SaveActionSettlement)) GLog.LogError("=== PlunderSystem: GameSaver 未初始化，掠夺结算未保存 ===");
        return settlement;
    }

    /// <summary>What the last settled battle has brought; nothing for any other.</summary>
    public List<RewardArgs> GetRewards(string? settlementId) => settlementId == cachedSettlementId && cachedSettlement != null ? cachedSettlement.rewards : [];

    /// <summary>
    /// Makes sure that a settlement is saved before the player leaves its page. One that was refused is settled again; refused once more,
    /// the player is told and may leave without the reward.
    /// </summary>
    public async Task<bool> EnsureSettlementSavedAsync(string? settlementId)
    {
        if (string.IsNullOrEmpty(settlementId)) return true;
        if (refused is { } pending && pending.Id == settlementId)
        {
            PlunderSettlement again = await SettleAsync(pending.Id, pending.Result);
            if (refused?.Id != settlementId) return again.isSaved;
            refused = null;
            ToastManager.Say(BattleSettlement.RefusedTextKey);
            return true;
        }
        if (cachedSettlement is not { } settlement || cachedSettlementId != settlementId)
        {
            GLog.LogError("=== PlunderSystem: 无法重试未知结算的保存 id=" + settlementId + " ===");
            return false;
        }
        if (!settlement.isSaved) await settlement.SaveAsync(SaveActionSettlementRetry);
        return settlement.isSaved;
    }

    /// <summary>Grants all that lies in a box, or nothing.</summary>
    private static bool TryGrantChest(PlunderSettlement settlement, PlunderRewardChestTier tier, out RewardGrantResult? grant)
    {
        grant = null;
        if (!TryResolveRewardChestRewards(settlement.settlementId, tier, out settlement.rewards)) return false;
        if (RewardSystem.TryGetInstance(out RewardSystem? rewards) && rewards.TryGrantBatch(settlement.rewards, null, out grant)) return true;
        GLog.LogError("=== PlunderSystem: 掠夺胜利奖励入账失败 id=" + settlement.settlementId + " ===");
        settlement.rewards = [];
        return false;
    }

    private static bool TryResolveRewardChestRewards(string settlementId, PlunderRewardChestTier tier, out List<RewardArgs> rewards)
    {
        rewards = [];
        if (PlunderConfig.Current is not { } config)
        {
            GLog.LogError("=== PlunderSystem: PlunderConfig 未初始化，无法发放宝箱奖励 ===");
            return false;
        }
        if (config.TryBuildRewardChestRewards(tier, settlementId, CampaignSystem.HasReachedCampaignLevel, out rewards, out string error)) return true;
        GLog.LogError("=== PlunderSystem: 宝箱奖励配置无效：" + error + " ===");
        return false;
    }

    private void Remember(PlunderSettlement settlement) => (cachedSettlementId, cachedSettlement) = (settlement.settlementId, settlement);
}
