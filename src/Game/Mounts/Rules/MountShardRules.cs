namespace HammerHatch.Mounts;

/// <summary>Parts of mounts: drawn from the pool, or counted in old saves.</summary>
public static class MountShardRules
{
    /// <summary>Draws parts, each from any mount of the pool. Null where one of them has no part of its own.</summary>
    /// <param name="fault">The mount without one.</param>
    public static OrderedDictionary<string, int>? Draw(IReadOnlyList<BattleMountData> pool, MountTable table, int count, Random random, out string fault)
    {
        fault = "";
        var items = new string[pool.Count];
        HashSet<string> seen = new(StringComparer.Ordinal);
        for (int i = 0; i < pool.Count; i++)
        {
            if (table.ShardOf(pool[i]) is not { } shard || !seen.Add(items[i] = shard.itemName))
            {
                fault = pool[i].battleMountName;
                return null;
            }
        }
        OrderedDictionary<string, int> drawn = new(StringComparer.Ordinal);
        for (int i = 0; i < count; i++)
        {
            string item = items[random.Next(items.Length)];
            drawn[item] = drawn.GetValueOrDefault(item) + 1;
        }
        return drawn;
    }

    /// <summary>Sums up the parts that old saves count by mount. Null where one of them leads nowhere.</summary>
    /// <param name="fault">What to say then.</param>
    public static OrderedDictionary<string, int>? SumLegacy(UserMount record, MountTable table, out string fault)
    {
        fault = "";
        OrderedDictionary<string, int> totals = new(StringComparer.Ordinal);
        foreach ((string mountId, int count) in record.mountFragmentCounts)
        {
            if (count < 1) continue;
            if (table.ShardOf(table.Find(mountId)) is not { } shard) fault = "旧坐骑碎片暂无法迁移，mount=" + mountId;
            else if (totals.GetValueOrDefault(shard.itemName) > int.MaxValue - count) fault = "旧坐骑碎片迁移聚合溢出，item=" + shard.itemName;
            else
            {
                totals[shard.itemName] = totals.GetValueOrDefault(shard.itemName) + count;
                continue;
            }
            return null;
        }
        return totals;
    }
}
