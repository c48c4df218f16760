using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>Small questions about items.</summary>
public static class ItemUtility
{
    /// <summary>The icon's address; an invalid one for what is no item.</summary>
    public static AssetReference GetItemIcon(string? itemName) =>
        !string.IsNullOrWhiteSpace(itemName) && AllItem.dictData?.GetValueOrDefault(itemName) is { } data ? data.icon : default;

    public static bool CheckIsShard(ItemData? data) => data?.itemType == ItemType.Shard;

    public static bool CheckShowInInventory(ItemData? data) => data?.inventoryVisibility == ItemInventoryVisibility.Visible;

    /// <summary>What a new row of a kind should have: the header and the pages show currencies and points, not the bag.</summary>
    public static ItemInventoryVisibility GetDefaultInventoryVisibility(ItemType itemType) =>
        itemType is ItemType.Generic or ItemType.Battle or ItemType.Currency or ItemType.Point
            ? ItemInventoryVisibility.Hidden
            : ItemInventoryVisibility.Visible;

    /// <summary>One frame serves all rarities; its colour tells them apart.</summary>
    public static string GetRarityFrameName(Rarity rarity) => "ui_item_dynamic_slot_01_common";
}
