using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Mounts;

/// <summary>One kind of mount.</summary>
public sealed class BattleMountData : DataAsset
{
    /// <summary>Its key: the row's name.</summary>
    public string battleMountName { get; set; } = "";

    /// <summary>Text key of its name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Uses its own bonus per level instead of that of its rarity.</summary>
    public bool overrideBonusRatePerLevel { get; set; }

    /// <summary>What each level adds to hero and pets, as a share.</summary>
    public float bonusRatePerLevel { get; set; }

    /// <summary>Stars at which it is unlocked.</summary>
    public int unlockStar { get; set; }

    /// <summary>Address of the icon.</summary>
    public AssetReference icon { get; set; }

    /// <summary>What it is put together from.</summary>
    public ItemData? shardItem { get; set; }

    /// <summary>Address of its template.</summary>
    public AssetReference battlePrefab { get; set; }

    /// <summary>Draws the rider behind it.</summary>
    public bool renderRiderBehindMount { get; set; }

    /// <summary>What it stirs up while it runs.</summary>
    public VFXData? moveVFX { get; set; }

    public int MaxLevel => GetMaxLevel(rarity);

    /// <summary>The highest level of a rarity.</summary>
    public static int GetMaxLevel(Rarity rarity) => rarity switch
    {
        Rarity.Common => 10,
        Rarity.Uncommon => 20,
        Rarity.Rare => 30,
        Rarity.Epic => 40,
        Rarity.Legendary => 60,
        Rarity.Mythic => 80,
        Rarity.Arcane => 100,
        _ => 1,
    };

    /// <summary>A level within its limits.</summary>
    public int ResolveLevel(int level) => Math.Clamp(level, 1, MaxLevel);

    public bool IsMaxLevel(int level) => level >= MaxLevel;

    /// <summary>False with the first fault. Whether its template carries a rider, only those can tell who build it.</summary>
    /// <param name="items">The item table; null while it is not up.</param>
    public bool TryValidate(out string error, IReadOnlyDictionary<string, ItemData>? items)
    {
        error = FindFault(items);
        return error.Length == 0;
    }

    private string FindFault(IReadOnlyDictionary<string, ItemData>? items)
    {
        if (string.IsNullOrEmpty(Name)) return Fault("坐骑资源名称不能为空。", "has no name");
        if (battleMountName != Name) return Fault("battleMountName 必须与资源名一致：" + Name + "。", $"must have as battleMountName {Name}");
        if (string.IsNullOrEmpty(displayKey)) return Fault("坐骑显示名称 Key 不能为空。", "has no displayKey");
        if (!RarityUtility.IsDefined(rarity)) return Fault("坐骑品阶无效：" + rarity + "。", $"has no valid rarity: {rarity}");
        if (unlockStar < 0) return Fault(string.Create(CultureInfo.InvariantCulture, $"坐骑解锁星级不能小于0：{unlockStar}。"), $"needs an unlockStar from 0 up, not {unlockStar}");
        if (overrideBonusRatePerLevel && !MountPassiveRarityDefault.IsValidRate(bonusRatePerLevel))
            return Fault(string.Create(CultureInfo.InvariantCulture, $"坐骑每级收藏加成必须在 0%～100% 之间：{bonusRatePerLevel:P2}。"),
                $"needs a bonusRatePerLevel from 0 to 1, not {bonusRatePerLevel:P2}");
        if (!icon.IsValid) return Fault("坐骑图标未配置。", "has no icon");
        if (shardItem == null) return Fault("坐骑碎片 Item 未配置。", "has no part");
        if (string.IsNullOrEmpty(shardItem.itemName)) return Fault("坐骑碎片 Item ID 为空：" + shardItem.Name + "。", $"has a part without a name: {shardItem.Name}");
        if (shardItem.itemType != ItemType.Shard) return Fault("坐骑碎片 Item 类型必须为 Shard：" + shardItem.Name + "。", $"has a part that is no Shard: {shardItem.Name}");
        if (items != null && items.GetValueOrDefault(shardItem.itemName) != shardItem)
            return Fault("坐骑碎片 Item 未注册到 all_item：" + shardItem.Name + "。", $"has a part that is not among the items: {shardItem.Name}");
        if (!battlePrefab.IsValid) return Fault("坐骑战斗 Prefab 未配置。", "has no battlePrefab");
        return UnitData.TryValidatePersistentVFX(moveVFX, out string fault) ? "" : Fault("移动烟雾配置无效：" + fault, $"has no valid moveVFX: {fault}");
    }
}
