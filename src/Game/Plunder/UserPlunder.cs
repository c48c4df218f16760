using HammerHatch.Battle;

namespace HammerHatch.Plunder;

/// <summary>The boxes that are left and the battles that were settled, as they are saved.</summary>
public sealed class UserPlunder
{
    public const int MaxSettlementHistory = SettledBattles.MaxHistory;

    /// <summary>Whether the first boxes were handed out.</summary>
    public bool hasInitializedRewardChests { get; set; }

    public int rewardChestCount { get; set; }

    /// <summary>When all boxes are there again, in Unix seconds; 0 while some are left.</summary>
    public long nextRewardChestTimestamp { get; set; }

    /// <summary>The last settlements, oldest first.</summary>
    public List<string?>? settledBattleIds { get; set; } = [];

    public PlunderSettlementReceipt? lastSettlementReceipt { get; set; }

    /// <summary>Brings a loaded record into order.</summary>
    /// <param name="maximum">Boxes of a full stock.</param>
    /// <param name="recoverySeconds">How long one waits for it.</param>
    /// <param name="now">Unix seconds.</param>
    public void EnsureValid(int maximum, int recoverySeconds, long now)
    {
        (maximum, recoverySeconds) = (Math.Max(maximum, 1), Math.Max(recoverySeconds, 1));
        if (!hasInitializedRewardChests) (hasInitializedRewardChests, rewardChestCount) = (true, maximum);
        rewardChestCount = Math.Clamp(rewardChestCount, 0, maximum);
        if (rewardChestCount > 0) nextRewardChestTimestamp = 0;
        // Nobody waits longer than the wait is: a clock that was once ahead must not lock the boxes until it is there again.
        else if (nextRewardChestTimestamp < 1 || nextRewardChestTimestamp > now + recoverySeconds) nextRewardChestTimestamp = now + recoverySeconds;

        if (string.IsNullOrEmpty(lastSettlementReceipt?.settlementId)) lastSettlementReceipt = null;
        settledBattleIds = SettledBattles.Normalize(settledBattleIds, lastSettlementReceipt?.settlementId);
    }

    /// <summary>Fills the stock once the wait is over; true if it did.</summary>
    /// <inheritdoc cref="EnsureValid"/>
    public bool ApplyRewardChestRecovery(int maximum, int recoverySeconds, long now)
    {
        EnsureValid(maximum, recoverySeconds, now);
        if (rewardChestCount > 0 || now < nextRewardChestTimestamp) return false;
        (rewardChestCount, nextRewardChestTimestamp) = (Math.Max(maximum, 1), 0);
        return true;
    }

    /// <summary>The clock was ahead: a stock that was filled only for that, and that nobody has touched, is empty again.</summary>
    /// <param name="before">The record before that.</param>
    public void TakeBackRecovery(UserPlunder before, int maximum)
    {
        if (before.rewardChestCount > 0 || rewardChestCount < maximum || before.nextRewardChestTimestamp < 1) return;
        (rewardChestCount, nextRewardChestTimestamp) = (0, before.nextRewardChestTimestamp);
    }

    public bool HasSettled(string? settlementId) => !string.IsNullOrEmpty(settlementId) && settledBattleIds?.Contains(settlementId) == true;

    public void RecordSettlement(PlunderSettlement? settlement)
    {
        if (string.IsNullOrEmpty(settlement?.settlementId)) return;
        lastSettlementReceipt = PlunderSettlementReceipt.FromSettlement(settlement);
        settledBattleIds = SettledBattles.Normalize(settledBattleIds, settlement.settlementId);
    }
}

/// <summary>The last settlement as it is saved. It shares no object with a live one.</summary>
public sealed class PlunderSettlementReceipt
{
    public string settlementId { get; set; } = "";

    public BattleEndResultType battleResult { get; set; }

    public bool isVictory { get; set; }

    /// <summary>Whether a box was won.</summary>
    public bool didConsumeRewardChest { get; set; }

    /// <summary>Which box it was.</summary>
    public int rewardChestRarity { get; set; }

    public int previousRewardChestCount { get; set; }

    public int currentRewardChestCount { get; set; }

    /// <summary>What lay in it.</summary>
    public List<RewardArgs> rewards { get; set; } = [];

    public static PlunderSettlementReceipt FromSettlement(PlunderSettlement source) => new()
    {
        settlementId = source.settlementId,
        battleResult = source.battleResult,
        isVictory = source.isVictory,
        didConsumeRewardChest = source.didConsumeRewardChest,
        rewardChestRarity = source.rewardChestRarity,
        previousRewardChestCount = source.previousRewardChestCount,
        currentRewardChestCount = source.currentRewardChestCount,
        rewards = Copy(source.rewards),
    };

    public PlunderSettlement ToSettlement() => new()
    {
        settlementId = settlementId,
        battleResult = battleResult,
        isVictory = isVictory,
        didConsumeRewardChest = didConsumeRewardChest,
        isSaved = true,
        rewardChestRarity = rewardChestRarity,
        previousRewardChestCount = previousRewardChestCount,
        currentRewardChestCount = currentRewardChestCount,
        rewards = Copy(rewards),
    };

    private static List<RewardArgs> Copy(List<RewardArgs>? rewards) => [.. (rewards ?? []).Select(reward => new RewardArgs(reward.itemName, reward.num, reward.rarity))];
}
