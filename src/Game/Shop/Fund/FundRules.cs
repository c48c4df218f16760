using HammerHatch.Campaign;

namespace HammerHatch.Shop;

/// <summary>Where the player stands with one stage of a fund.</summary>
/// <param name="progress">How far he is on the way from the stage before, 0 to 1.</param>
public readonly record struct FundNodeStateSnapshot(bool isCleared, bool isPaidTrackPurchased, bool isFreeClaimed, bool isPaidClaimed, float progress)
{
    public bool CanClaimFree => isCleared && !isFreeClaimed;

    public bool CanClaimPaid => isCleared && isPaidTrackPurchased && !isPaidClaimed;
}

/// <summary>What a fund owes to somebody who has won so many stages.</summary>
public static class FundRules
{
    /// <summary>The stage's place on the whole road, from 0; false for one that the road does not have.</summary>
    public static bool TryResolveTargetLevelIndex(FundRewardNodeData? node, out int logicalLevelIndex)
    {
        logicalLevelIndex = -1;
        if (node != null && CampaignSystem.TryGetLogicalCampaignLevelIndex(node.requiredChapterId, node.requiredLevelId, out logicalLevelIndex))
            return true;
        GLog.LogError(FormattableString.Invariant($"=== FundSystem: Fund 节点逻辑关卡无效, node={node?.nodeId}, level={node?.requiredChapterId}-{node?.requiredLevelId} ==="));
        logicalLevelIndex = -1;
        return false;
    }

    /// <summary>It takes a stage that is won, not one that is only reached.</summary>
    public static bool IsCleared(FundRewardNodeData? node, int completedLevels) =>
        TryResolveTargetLevelIndex(node, out int target) && target < completedLevels;

    public static bool TryGetState(FundData? fund, UserFundData record, int nodeIndex, int completedLevels, out FundNodeStateSnapshot state)
    {
        state = default;
        int start = 0;
        if (fund?.rewardNodes?.ElementAtOrDefault(nodeIndex) is not { } node || !TryResolveTargetLevelIndex(node, out int target)) return false;
        if (nodeIndex > 0)
        {
            if (!TryResolveTargetLevelIndex(fund.rewardNodes[nodeIndex - 1], out int before)) return false;
            start = before + 1;
        }
        float progress = Math.Clamp((completedLevels - start) / (float)Math.Max(target + 1 - start, 1), 0, 1);
        state = new(completedLevels > target, record.hasPurchasedPaidTrack, record.IsClaimed(node.nodeId, FundRewardTrack.Free),
            record.IsClaimed(node.nodeId, FundRewardTrack.Paid), progress);
        return true;
    }

    public static bool HasClaimable(FundData? fund, UserFundData record, int completedLevels)
    {
        for (int i = 0; i < fund?.rewardNodes?.Count; i++)
            if (TryGetState(fund, record, i, completedLevels, out FundNodeStateSnapshot state) && (state.CanClaimFree || state.CanClaimPaid))
                return true;
        return false;
    }

    /// <summary>What a stage brings; null where its row cannot be granted.</summary>
    public static List<RewardArgs>? BuildRewards(FundRewardNodeData node, FundRewardTrack track) =>
        node.RewardsOf(track) is { Count: 1 or 2 } slots
            && slots.TrueForAll(static slot => slot is { itemData: not null, isRandom: false, num: >= 1 })
            ? [.. slots.Select(static slot => new RewardArgs(slot!.itemData!.itemName, slot.num, slot.itemData.rarity))]
            : null;
}
