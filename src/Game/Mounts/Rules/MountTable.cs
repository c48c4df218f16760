namespace HammerHatch.Mounts;

/// <summary>What the tables say about mounts, for rules that take it as an argument. What is not up yet is null.</summary>
public readonly record struct MountTable(OrderedDictionary<string, BattleMountData>? Mounts, IReadOnlyDictionary<string, ItemData>? Items)
{
    public static MountTable Current => new(AllBattleMount.dictData, AllItem.dictData);

    public BattleMountData? Find(string? mountId) => string.IsNullOrEmpty(mountId) ? null : Mounts?.GetValueOrDefault(mountId);

    /// <summary>What a mount is put together from; null where the items have no such part.</summary>
    public ItemData? ShardOf(BattleMountData? mount) =>
        mount?.shardItem is { itemType: ItemType.Shard, itemName.Length: > 0 } item && Items?.GetValueOrDefault(item.itemName) == item ? item : null;
}
