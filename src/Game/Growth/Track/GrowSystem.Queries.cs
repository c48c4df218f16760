/*
 * Answers questions about practice from the player's record and GrowRules, without changing
 * either. The page builds its rungs from GetNodeState and its totals from GetAttributeTotals,
 * while the claim and red dot checks compare the record's level and claimed levels. Nothing is
 * cached here, so each answer fits the record as it is when asked.
 */
using HammerHatch.Guide;
using HammerHatch.Stats;

namespace HammerHatch.Growth;

/// <summary>This part: what can be asked.</summary>
public partial class GrowSystem
{
    public static int GetMaxLevel(int turn) => GrowRules.MaxGrowLevel;

    public static int GetCharacterMaxLevel(int turn) => GrowRules.MaxGrowLevel;

    /// <summary>Every how many levels there is a film: 0 for none.</summary>
    public static int GetAdInterval(int turn) => turn >= 2 ? 1 : 0;

    public static int GetAttributeRewardValue(AttributeType attribute) =>
        attribute is AttributeType.Damage or AttributeType.Health ? GrowRules.RewardValue : 0;

    /// <summary>The factor that a bonus in percent makes; never below 1.</summary>
    public static float CalculateAttributeMultiplier(float percentageBonus) => 1 + MathF.Max(0, percentageBonus) / 100;

    /// <summary>Know-how among rewards, at most the largest number.</summary>
    public static int GetCharacterExperienceRewardAmount(IReadOnlyList<RewardArgs?>? rewards)
    {
        // Summed as long, so that many large rewards cannot overflow before the cap below.
        long sum = 0;
        // A null list counts as empty; null entries, other items and amounts below 1 are passed
        // over. Know-how of 5, -3 and 7 gives 12.
        foreach (RewardArgs? reward in rewards ?? [])
            if (reward is { num: > 0, itemName: ExperienceItemName }) sum += reward.num;
        return (int)Math.Min(int.MaxValue, sum);
    }

    public bool HasPermanentAdSkip => userdata.hasPermanentAdSkip;

    /// <summary>
    /// False once films are skipped for good, so this and HasPermanentAdSkip are not true together.
    /// </summary>
    public bool HasCurrentTurnAdSkip => userdata is { hasPermanentAdSkip: false, HasAdSkip: true };

    public bool HasAdSkipForCurrentTurn => userdata.HasAdSkip;

    /// <summary>
    /// Rewards still waiting do not hold it back: GrowRules.Reincarnate settles the free ones
    /// whether they were taken or not.
    /// </summary>
    public bool CanReincarnate => userdata.growLevel == GrowRules.MaxGrowLevel;

    /// <summary>The hero has come to a level of this turn.</summary>
    public bool CanClaim(int turn, int level) =>
        userdata is var record && turn == record.growTurn && level >= GrowRules.MinGrowLevel && level <= record.growLevel;

    public bool CanClaimAnyFreeReward()
    {
        UserGrow record = userdata;
        // Stops at the level reached, so rungs still ahead do not count.
        for (int level = GrowRules.MinGrowLevel; level <= record.growLevel; level++)
            if (!record.claimedFreeLevels.Contains(level)) return true;
        return false;
    }

    /// <summary>
    /// A locked feature keeps the dot off whatever waits. Film rewards do not light it.
    /// </summary>
    public bool ShouldShowGrowRedDot() => FeatureUtility.CheckIsUnlock(FeatureName) && (CanClaimAnyFreeReward() || CanReincarnate);

    /// <summary>What practice adds to the hero now.</summary>
    public GrowAttributeTotals GetAttributeTotals() => GrowRules.TotalsOf(userdata);

    /// <summary>What skipping films for good would add.</summary>
    public GrowAttributeTotals GetPendingAdAttributeTotals() => userdata.pendingAdAttributeTotals;

    public GrowNodeState GetNodeState(int turn, int level)
    {
        UserGrow record = userdata;
        bool isCurrent = turn == record.growTurn, hasAd = GrowRules.IsAdLevel(turn, level);
        // Claims are kept for the current turn only, so a node of another turn shows as neither
        // reached nor claimed, even if that turn is finished.
        bool isFreeClaimed = isCurrent && record.claimedFreeLevels.Contains(level), isAdClaimed = isCurrent && hasAd && record.watchedAdLevels.Contains(level);
        (AttributeType free, AttributeType ad1, AttributeType ad2) = GrowRules.GetRewardAttributes(level);
        // A level without a film is complete with its free reward alone, as in turn 1; from turn 2
        // on it needs both.
        return new GrowNodeState
        {
            turn = turn, level = level, isReached = isCurrent && record.growLevel >= level, hasAdReward = hasAd, isFreeClaimed = isFreeClaimed, isAdClaimed = isAdClaimed,
            isCompleted = isFreeClaimed && (!hasAd || isAdClaimed), freeAttribute = free, adAttribute1 = ad1, adAttribute2 = ad2,
        };
    }
}
