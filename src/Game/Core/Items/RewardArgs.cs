namespace HammerHatch.Core;

/// <summary>So many of an item, as a reward. Saved records hold it too.</summary>
public sealed class RewardArgs
{
    public RewardArgs()
    {
    }

    public RewardArgs(string reward, int num, Rarity rarity = Rarity.Common)
    {
        itemName = reward;
        this.num = num;
        this.rarity = rarity;
    }

    public string itemName { get; set; } = "";

    /// <summary>At least 1, or nothing of the batch is granted.</summary>
    public int num { get; set; }

    /// <summary>For those who show it; granting does not ask.</summary>
    public Rarity rarity { get; set; } = Rarity.Common;
}

/// <summary>Rewards as one text in tables: "item_currency_gem^250".</summary>
public static class UtilityReward
{
    public static string GetRewardString(string reward, int count) => UtilityFormatter.GetRewardString(reward, count);

    /// <exception cref="FormatException">No count follows the name.</exception>
    public static (string Reward, int Count) GetRewardString(string rewardString) => UtilityFormatter.GetRewardString(rewardString);
}
