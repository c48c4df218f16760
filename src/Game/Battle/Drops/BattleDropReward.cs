using HammerHatch.Gear;

namespace HammerHatch.Battle;

public enum BattleDropRewardType
{
    Gear = 0,
    Item = 1,
}

/// <summary>What a fallen enemy leaves: a piece of gear, or so many of an item.</summary>
public sealed class BattleDropReward
{
    public BattleDropRewardType rewardType;

    /// <summary>Set for gear.</summary>
    public GearRewardArgs? gearReward;

    /// <summary>Set for an item.</summary>
    public RewardArgs? itemReward;

    public bool IsGear => rewardType == BattleDropRewardType.Gear;

    public bool IsItem => rewardType == BattleDropRewardType.Item;

    public bool IsStackable => IsItem;

    /// <summary>Name of the gear or item.</summary>
    public string? RewardId => IsGear ? gearReward?.gearName : itemReward?.itemName;

    public int Quantity => IsGear ? 1 : Math.Max(0, itemReward?.num ?? 0);

    public Rarity Rarity => IsGear ? gearReward?.rarity ?? Rarity.None : itemReward?.rarity ?? Rarity.Common;

    /// <summary>Whether it has the record that its type asks for.</summary>
    internal bool IsComplete => IsGear ? gearReward != null : IsItem && itemReward != null;

    /// <summary>A reward around a copy of the record; null for null.</summary>
    public static BattleDropReward? FromItem(RewardArgs? reward) => reward == null ? null : new BattleDropReward
    {
        rewardType = BattleDropRewardType.Item, itemReward = new RewardArgs(reward.itemName, reward.num, reward.rarity),
    };

    /// <inheritdoc cref="FromItem"/>
    public static BattleDropReward? FromGear(GearRewardArgs? reward) => reward == null ? null : new BattleDropReward
    {
        rewardType = BattleDropRewardType.Gear, gearReward = new GearRewardArgs(reward.gearName, reward.rarity),
    };

    public BattleDropReward? Clone() => IsGear ? FromGear(gearReward) : FromItem(itemReward);
}
