namespace HammerHatch.Rivals;

// What lies in a won box. The same battle always finds the same.
public sealed partial class PlunderConfig
{
    /// <param name="tier">Which box it is.</param>
    /// <param name="randomSeed">The battle's settlement.</param>
    /// <param name="isCampaignLevelReached">Whether the player has come to a chapter and level; null where he has come nowhere.</param>
    /// <param name="rewards">What lies in it; nothing where the box is faulty.</param>
    /// <param name="error">Its fault.</param>
    public bool TryBuildRewardChestRewards(
        PlunderRewardChestTier tier, string? randomSeed, Func<int, int, bool>? isCampaignLevelReached, out List<RewardArgs> rewards, out string error)
    {
        rewards = [];
        if (!TryGetRewardChest(tier, out PlunderRewardChestData? chest))
        {
            error = Fault("找不到 " + tier + " 箱配置", $"there is no {tier} chest");
            return false;
        }
        if (!chest.TryValidate(out error)) return false;
        try
        {
            foreach (PlunderRewardData? reward in chest.guaranteedRewards!) AddOrMergeReward(rewards, reward!.itemData!, reward.num);
            DrawFromPool(chest, new Random((int)(TextHash.Of(randomSeed) & int.MaxValue)), isCampaignLevelReached, rewards);
            return true;
        }
        catch (OverflowException)
        {
            rewards = [];
            error = Fault("宝箱奖励数量溢出", "a chest gives more than can be counted");
            return false;
        }
    }

    /// <inheritdoc cref="TryBuildRewardChestRewards(PlunderRewardChestTier, string?, Func{int, int, bool}?, out List{RewardArgs}, out string)"/>
    public bool TryBuildRewardChestRewards(string? randomSeed, int tier, Func<int, int, bool>? isCampaignLevelReached, out List<RewardArgs> rewards, out string error) =>
        TryBuildRewardChestRewards((PlunderRewardChestTier)tier, randomSeed, isCampaignLevelReached, out rewards, out error);

    private static void DrawFromPool(PlunderRewardChestData chest, Random random, Func<int, int, bool>? isReached, List<RewardArgs> rewards)
    {
        if (chest.randomRewardPickCountMax < 1 || isReached == null) return;
        IEnumerable<PlunderRandomRewardData> all = (chest.randomRewardPool ?? []).OfType<PlunderRandomRewardData>();
        List<PlunderRandomRewardData> pool = [.. all.Where(entry => isReached(entry.requiredChapterId, entry.requiredLevelId))];
        if (pool.Count == 0) return;
        int least = Math.Min(chest.randomRewardPickCountMin, pool.Count), most = Math.Clamp(chest.randomRewardPickCountMax, least, pool.Count);
        int picks = Draw(random, least, most);
        for (int i = 0; i < picks; i++)
        {
            PlunderRandomRewardData entry = TakeWeighted(pool, random);
            AddOrMergeReward(rewards, entry.itemData!, Draw(random, entry.minNum, entry.maxNum));
        }
    }

    private static PlunderRandomRewardData TakeWeighted(List<PlunderRandomRewardData> pool, Random random)
    {
        double roll = random.NextDouble() * pool.Sum(static entry => entry.weight);
        int index = pool.FindIndex(entry => (roll -= entry.weight) <= 0);
        if (index < 0) index = pool.Count - 1;
        PlunderRandomRewardData taken = pool[index];
        pool.RemoveAt(index);
        return taken;
    }

    /// <summary>Both ends included. A fixed number costs no draw.</summary>
    private static int Draw(Random random, int least, int most) => least == most ? least : random.Next(least, Math.Min(most, int.MaxValue - 1) + 1);

    private static void AddOrMergeReward(List<RewardArgs> rewards, ItemData item, int amount)
    {
        if (rewards.Find(reward => reward.itemName == item.itemName) is { } present) present.num = checked(present.num + amount);
        else rewards.Add(new RewardArgs(item.itemName, amount, item.rarity));
    }
}
