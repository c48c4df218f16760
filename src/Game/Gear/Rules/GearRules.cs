using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>How a change of the record went.</summary>
public enum GearOutcome
{
    /// <summary>It is not allowed; nothing has changed.</summary>
    Refused = 0,

    /// <summary>The bag has no room for it; nothing has changed.</summary>
    BagFull = 1,

    Done = 2,
}

/// <summary>
/// What lies in the bag, and what may come in. These rules and those beside them decide and change the record. Table, clock and source
/// of chance are arguments, and nobody is told: <see cref="GearSystem"/> asks them, then saves, tells and shows.
/// </summary>
public static class GearRules
{
    /// <summary>Places in the bag; what is worn takes none.</summary>
    public static int CapacityOf(UserGear record, GearTable table) => (int)Math.Min(int.MaxValue, (long)table.Anvil.bagPlaces + record.storageCapacityBonus);

    public static int CountOf(UserGear record)
    {
        int count = 0;
        foreach (string id in record.storage.Entries.Keys)
            if (!record.IsWorn(id)) count++;
        return count;
    }

    public static int RoomIn(UserGear record, GearTable table) => Math.Max(0, CapacityOf(record, table) - CountOf(record));

    /// <summary>An owned piece with its row; null where either is missing.</summary>
    public static GearStorageEntry? Find(UserGear record, GearTable table, string? instanceId, bool isEquipped = false) =>
        record.storage.GetGearArgs(instanceId) is { } gear && table.Find(gear.gearName) is { } data
            ? new GearStorageEntry { gearData = data, userGear = gear, isEquipped = isEquipped }
            : null;

    /// <summary>What lies in the bag, the best first.</summary>
    public static List<GearStorageEntry> ListBag(UserGear record, GearTable table)
    {
        List<GearStorageEntry> entries = [];
        foreach (string id in record.storage.Entries.Keys)
            if (!record.IsWorn(id) && Find(record, table, id) is { } entry) entries.Add(entry);
        entries.Sort(CompareInBag);
        return entries;
    }

    /// <summary>Whether a piece with such affixes can exist.</summary>
    public static bool CanExist(GearTable table, string? gearName, Rarity rarity, IReadOnlyList<UserAttributeValue?>? configuredAttributes = null)
    {
        if (!RarityUtility.IsDefined(rarity) || table.Find(gearName) is not { } data || !data.SupportsRarity(rarity) || !data.TryGetMainAttribute(out _)) return false;
        if (configuredAttributes == null) return true;
        if (configuredAttributes.Count > UserAttributeValue.MaxConfiguredCount) return false;
        HashSet<string> names = new(StringComparer.Ordinal);
        return configuredAttributes.All(entry => entry != null && entry.TryResolve(out AttributeData? attribute, out _)
            && AttributeUtility.IsGearAffix(attribute!.attributeType) && names.Add(entry.attributeName!));
    }

    /// <summary>Takes in new pieces: all that find room, or none where one of them cannot exist.</summary>
    /// <param name="acquired">Those that came in.</param>
    public static GearOutcome Acquire(UserGear record, GearTable table, IReadOnlyList<GearRewardArgs?> rewards, Random random, out List<UserGearArgs> acquired)
    {
        acquired = [];
        foreach (GearRewardArgs? reward in rewards)
            if (reward == null || !CanExist(table, reward.gearName, reward.rarity, reward.attributes)) return GearOutcome.Refused;

        int count = Math.Min(rewards.Count, RoomIn(record, table));
        for (int i = 0; i < count; i++)
        {
            GearRewardArgs reward = rewards[i]!;
            if (record.storage.AddGear(reward.gearName, reward.rarity, reward.qualityPercent, random, configuredAttributes: reward.attributes) is { } gear)
            {
                acquired.Add(gear);
                continue;
            }
            foreach (UserGearArgs undone in acquired) record.storage.RemoveGear(undone.instanceId);
            acquired.Clear();
            return GearOutcome.Refused;
        }
        return count < rewards.Count ? GearOutcome.BagFull : GearOutcome.Done;
    }

    private static int CompareInBag(GearStorageEntry left, GearStorageEntry right)
    {
        int order = RarityUtility.Compare(right.userGear.rarity, left.userGear.rarity);
        if (order == 0) order = right.userGear.level.CompareTo(left.userGear.level);
        if (order == 0) order = left.gearData.gearType.CompareTo(right.gearData.gearType);
        if (order == 0) order = string.CompareOrdinal(left.userGear.gearName, right.userGear.gearName);
        return order != 0 ? order : string.CompareOrdinal(left.userGear.instanceId, right.userGear.instanceId);
    }
}
