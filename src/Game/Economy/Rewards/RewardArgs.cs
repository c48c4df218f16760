using HammerHatch.Battle.Units;
using HammerHatch.Core;

namespace HammerHatch.Economy;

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

/// <summary>A piece of gear, as a reward.</summary>
public sealed class GearRewardArgs
{
    public GearRewardArgs()
    {
    }

    /// <param name="configuredAttributes">Copied, so that a later change of the configuration does not reach the reward.</param>
    public GearRewardArgs(string gearName, Rarity rarity, IReadOnlyList<UserAttributeValue?>? configuredAttributes = null)
    {
        this.gearName = gearName;
        this.rarity = rarity;
        foreach (UserAttributeValue? entry in configuredAttributes ?? [])
            if (entry != null) attributes.Add(new UserAttributeValue { attributeName = entry.attributeName, value = entry.value });
    }

    public string gearName { get; set; } = "";

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Its affixes; none for those of chance.</summary>
    public List<UserAttributeValue> attributes { get; set; } = [];
}

/// <summary>Eggs, as a reward. The pet system grants them.</summary>
public sealed class PetEggRewardArgs
{
    public PetEggRewardArgs()
    {
    }

    public PetEggRewardArgs(string eggId, int count)
    {
        this.eggId = eggId;
        this.count = Math.Max(0, count);
    }

    public string eggId { get; set; } = "";

    public int count { get; set; }
}

/// <summary>Rewards as one text in tables: "item_currency_gem^250".</summary>
public static class UtilityReward
{
    public static string GetRewardString(string reward, int count) => UtilityFormatter.GetRewardString(reward, count);

    /// <exception cref="FormatException">No count follows the name.</exception>
    public static (string Reward, int Count) GetRewardString(string rewardString) => UtilityFormatter.GetRewardString(rewardString);
}
