namespace HammerHatch.Battle;

/// <summary>What the player can do with the result of a battle.</summary>
public readonly record struct EndClaimAvailability(bool canClaim, bool canClaimDoubleReward);

/// <summary>Decides which claims a result offers.</summary>
public static class EndClaimPolicy
{
    /// <summary>Campaign levels that must be won before a reward can be doubled.</summary>
    public const int DoubleRewardUnlockCompletedLevelCount = 3;

    /// <param name="hasDoubleRewardContent">Whether there is anything that can be doubled; eggs cannot.</param>
    public static EndClaimAvailability Resolve(BattleEntrySource settlementSource, int campaignCompletedLevelCount, bool hasRewards, bool hasDoubleRewardContent) =>
        new(hasRewards, hasDoubleRewardContent && settlementSource == BattleEntrySource.Campaign && campaignCompletedLevelCount >= DoubleRewardUnlockCompletedLevelCount);
}
