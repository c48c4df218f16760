using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>How a grant is shown.</summary>
public enum RewardViewType
{
    None = 0,

    /// <summary>The reward popup, then the items fly to their counters.</summary>
    Overlay = 1,

    /// <summary>The items fly at once.</summary>
    Flyer = 2,

    /// <summary>A chest is opened.</summary>
    Chest = 3,
}

/// <summary>One thing to show among rewards.</summary>
public sealed class RewardDisplayData
{
    public RewardDisplayData()
    {
    }

    public RewardDisplayData(string sourceId, AssetReference icon, Rarity rarity, int quantity, bool showQuantity, bool showShard)
    {
        this.sourceId = sourceId;
        this.icon = icon;
        this.rarity = rarity;
        this.quantity = Math.Max(0, quantity);
        this.showQuantity = showQuantity;
        this.showShard = showShard;
    }

    /// <summary>So many of an item.</summary>
    public static RewardDisplayData Of(ItemData item, int count) => new(item.itemName, item.icon, item.rarity, count, showQuantity: true, ItemUtility.CheckIsShard(item));

    /// <summary>One of a kind: gear, a pet, a tune.</summary>
    public static RewardDisplayData Of(string id, AssetReference icon, Rarity rarity) => new(id, icon, rarity, 1, showQuantity: false, showShard: false);

    /// <summary>Items first, then gear. What has no icon is left out.</summary>
    public static List<RewardDisplayData> Of(IEnumerable<(string Name, int Count)> items, IEnumerable<GearRewardArgs?> gears)
    {
        List<RewardDisplayData> shown = [];
        foreach ((string name, int count) in items)
            if (AllItem.dictData?.GetValueOrDefault(name) is { icon.IsValid: true } item) shown.Add(Of(item, count));
        foreach (GearRewardArgs? gear in gears)
            if (gear != null && GearCatalog.GetEntry(gear.gearName)?.sourceData?.icon is { IsValid: true } icon) shown.Add(Of(gear.gearName, icon, gear.rarity));
        return shown;
    }

    /// <summary>Name of the item or gear.</summary>
    public string sourceId { get; set; } = "";

    public AssetReference icon { get; set; }

    /// <summary>The frame's.</summary>
    public Rarity rarity { get; set; } = Rarity.Common;

    public int quantity { get; set; } = 1;

    public bool showQuantity { get; set; } = true;

    /// <summary>Whether it is a part of something.</summary>
    public bool showShard { get; set; }

    /// <summary>For views that show a level.</summary>
    public int displayLevel { get; set; } = 1;

    /// <summary>What it is, in the player's language: written below it where it is shown alone.</summary>
    public string caption { get; set; } = "";

    /// <summary>Builds another view than the usual one; null for that.</summary>
    public Template? customViewPrefab { get; set; }

    /// <summary>Whether there is anything to see.</summary>
    public bool IsValid => icon.IsValid;
}

/// <summary>Asks for the page that shows rewards.</summary>
public sealed class PopupRewardArgs() : PopupArgs(PopupName)
{
    public const string PopupName = "popup_reward";

    /// <summary>The look of the chest.</summary>
    public int rewardRarity;

    public List<RewardDisplayData> displayRewards = [];
}
