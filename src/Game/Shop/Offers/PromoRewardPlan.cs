using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Rewards;

namespace HammerHatch.Shop;

/// <summary>Everything that a purchase will bring, worked out before it is paid: random counts are drawn, pet and mount are made.</summary>
public sealed class PromoRewardPlan
{
    public List<RewardArgs> itemRewards { get; } = [];

    public List<GearRewardArgs> gearRewards { get; } = [];

    public List<GrowPetEntry> petRewards { get; } = [];

    public List<UserMountInstance> mountRewards { get; } = [];

    /// <summary>What is shown of them, items first.</summary>
    public List<RewardDisplayData> displayRewards { get; } = [];

    public void Add(RewardArgs item, AssetReference icon)
    {
        itemRewards.Add(item);
        displayRewards.Add(new RewardDisplayData(item.itemName, icon, item.rarity, item.num, showQuantity: true, showShard: false));
    }

    public void Add(GearRewardArgs gear, AssetReference icon)
    {
        gearRewards.Add(gear);
        Show(gear.gearName, icon, gear.rarity);
    }

    public void Add(GrowPetEntry pet, BattlePetData data)
    {
        petRewards.Add(pet);
        Show(data.PetId, data.Icon, data.rarity);
    }

    /// <param name="mount">None for somebody who has it already.</param>
    public void Add(UserMountInstance? mount, BattleMountData data)
    {
        if (mount == null) return;
        mountRewards.Add(mount);
        Show(data.battleMountName, data.icon, data.rarity);
    }

    /// <summary>Takes in pet and mount; items and gear come with the sale.</summary>
    public void Commit()
    {
        if (petRewards.Count > 0) GrowPetSystem.Instance.CommitPreparedPetRewards(petRewards);
        if (mountRewards.Count > 0) MountSystem.Instance.CommitPreparedMountRewards(mountRewards);
    }

    private void Show(string id, AssetReference icon, Rarity rarity) =>
        displayRewards.Add(RewardDisplayData.Of(id, icon, rarity));
}

/// <summary>What a purchase has brought.</summary>
public sealed record PromoPurchaseResult(PromoData series, RewardGrantResult grantResult, PromoRewardPlan rewardPlan);
