/*
 * Merges rewards into a list and hands out independent snapshots of it. The list keeps the order
 * of first arrival, while the dictionary points to the same item entries by name, so raising a
 * count through one shows in the other. The overloads and range methods all end in the first Add,
 * which holds the checks.
 */
using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>Collects rewards: items of one name become one entry, gear stays piece by piece. It keeps copies.</summary>
public sealed class BattleDropRewardAccumulator
{
    private readonly List<BattleDropReward> rewards = [];
    /// <summary>
    /// Names are compared exactly, so a difference in case makes a separate entry.
    /// </summary>
    private readonly Dictionary<string, BattleDropReward> itemRewards = new(StringComparer.Ordinal);

    /// <summary>How many additions were accepted.</summary>
    public int SourceEntryCount { get; private set; }

    /// <summary>False for what is no reward, and for a count that would pass the largest number.</summary>
    public bool Add(BattleDropReward? reward)
    {
        if (reward is not { IsComplete: true }) return false;
        if (reward.IsItem)
        {
            string? name = reward.RewardId;
            int count = reward.itemReward!.num;
            // Only items are checked for name and count; gear needs no more than its record.
            if (string.IsNullOrEmpty(name) || count < 1) return false;
            if (itemRewards.TryGetValue(name, out BattleDropReward? held))
            {
                // Subtracting avoids the overflow that it tests for. With 2147483600 held, adding
                // 100 compares 2147483547 with the held number and refuses; the entry stays as it
                // was.
                if (int.MaxValue - count < held.itemReward!.num)
                {
                    GLog.LogError("=== BattleDropRewardAccumulator: Item 数量溢出 item=" + name + " ===");
                    return false;
                }
                // Only the number grows; the rarity of the first addition remains.
                held.itemReward.num += count;
                SourceEntryCount++;
                return true;
            }
            // The copy goes into both collections, so later merging does not change the caller's
            // record.
            itemRewards[name] = reward = reward.Clone()!;
        }
        else reward = reward.Clone()!;
        rewards.Add(reward);
        // Counts additions, not entries: three additions of one item give 3 here and one entry in
        // the list.
        SourceEntryCount++;
        return true;
    }

    public bool Add(RewardArgs? reward) => Add(BattleDropReward.FromItem(reward));

    public bool Add(GearRewardArgs? reward) => Add(BattleDropReward.FromGear(reward));

    public void AddRange(IReadOnlyList<BattleDropReward?>? added)
    {
        // A null list adds nothing, and a refused reward does not stop those after it.
        foreach (BattleDropReward? reward in added ?? []) Add(reward);
    }

    public void AddItemRange(IReadOnlyList<RewardArgs?>? added)
    {
        foreach (RewardArgs? reward in added ?? []) Add(reward);
    }

    public BattleDropRewardSnapshot CreateSnapshot() => new(rewards, SourceEntryCount);

    public void Clear()
    {
        // Both go together; a name left in the dictionary would take later additions that the list
        // no longer shows.
        rewards.Clear();
        itemRewards.Clear();
        SourceEntryCount = 0;
    }
}

/// <summary>Collected rewards as they were at one moment.</summary>
public sealed class BattleDropRewardSnapshot(IReadOnlyList<BattleDropReward?>? rewards, int sourceEntryCount)
{
    /// <summary>
    /// Incomplete rewards are left out and the rest copied, so later additions do not reach the
    /// snapshot.
    /// </summary>
    public IReadOnlyList<BattleDropReward> Rewards { get; } =
        [.. (rewards ?? []).Where(reward => reward is { IsComplete: true }).Select(reward => reward!.Clone()!)];

    public int SourceEntryCount { get; } = sourceEntryCount;

    public List<RewardArgs> CreateItemRewards() =>
        [.. Rewards.Where(reward => reward.IsItem).Select(reward => new RewardArgs(reward.itemReward!.itemName, reward.itemReward.num, reward.itemReward.rarity))];

    public List<GearRewardArgs> CreateGearRewards() =>
        [.. Rewards.Where(reward => reward.IsGear).Select(reward => new GearRewardArgs(reward.gearReward!.gearName, reward.gearReward.rarity))];

    /// <summary>How many of an item there are, at most the largest number.</summary>
    public int GetItemAmount(string? itemName)
    {
        if (string.IsNullOrEmpty(itemName)) return 0;
        // Wide enough for several entries of one name, which the constructor accepts; the sum is
        // cut only at the end.
        long sum = 0;
        foreach (BattleDropReward reward in Rewards)
            if (reward.IsItem && reward.RewardId == itemName) sum += reward.Quantity;
        return (int)Math.Min(int.MaxValue, sum);
    }
}
