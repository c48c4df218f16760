using HammerHatch.Stats;

namespace HammerHatch.Mounts;

/// <summary>
/// The player's mounts: who can be invited, what the next level needs, what all of them add. These rules and those beside them decide
/// and change the record. Tables, counts and source of chance are arguments, and nobody is told: <see cref="MountSystem"/> asks them,
/// then pays, saves, tells and shows.
/// </summary>
public static class MountRules
{
    /// <summary>Drops what the mount table no longer knows and holds levels in their limits.</summary>
    public static void FollowTable(UserMount record, MountTable table)
    {
        record.mountInstances.RemoveAll(mount => table.Find(mount?.mountId) == null);
        if (record.Find(record.equippedMountInstanceId) == null) record.equippedMountInstanceId = "";
        foreach (UserMountInstance mount in record.mountInstances)
        {
            BattleMountData data = table.Find(mount.mountId)!;
            mount.level = data.ResolveLevel(mount.level);
            mount.xp = Math.Clamp(mount.xp, 0, MountProgressionFormula.GetRequiredExperience(data, mount.level));
        }
    }

    public static MountEntry? Find(UserMount record, MountTable table, string? instanceId) =>
        record.Find(instanceId) is { } mount && table.Find(mount.mountId) is { } data ? new MountEntry { userMount = mount, mountData = data } : null;

    /// <summary>The owned mount of a kind: the ridden one where there are several, else the first.</summary>
    public static UserMountInstance? FindOfKind(UserMount record, string mountId)
    {
        UserMountInstance? found = null;
        foreach (UserMountInstance mount in record.mountInstances)
        {
            if (mount.mountId != mountId) continue;
            if (mount.instanceId == record.equippedMountInstanceId) return mount;
            found ??= mount;
        }
        return found;
    }

    /// <summary>A mount that has come as far as it can is a star.</summary>
    public static int CountStars(UserMount record, MountTable table) => CollectMaxed(record, table).Count;

    public static HashSet<string> CollectMaxed(UserMount record, MountTable table) => Collect(record, table, static (mount, data) => data.IsMaxLevel(mount.level));

    public static HashSet<string> CollectOwned(UserMount record, MountTable table) => Collect(record, table, static (_, _) => true);

    /// <summary>Whether so many stars are enough for a mount.</summary>
    public static bool IsStarUnlocked(BattleMountData? data, int stars) => data != null && Math.Max(stars, 0) >= Math.Max(data.unlockStar, 0);

    /// <summary>Mounts whose parts can still be of use: those that can be improved, or invited.</summary>
    public static List<BattleMountData> ListRecruitPool(UserMount record, MountTable table)
    {
        HashSet<string> maxed = CollectMaxed(record, table), owned = CollectOwned(record, table);
        return [.. (table.Mounts?.Values ?? (IEnumerable<BattleMountData>)[]).Where(data =>
            !maxed.Contains(data.battleMountName) && (owned.Contains(data.battleMountName) || IsStarUnlocked(data, maxed.Count)))];
    }

    /// <summary>A mount of the table as the stable shows it.</summary>
    /// <param name="countOf">How many the player has of an item.</param>
    public static MountCatalogEntry Show(UserMount record, MountTable table, BattleMountData data, int stars, Func<string, int> countOf)
    {
        UserMountInstance? mount = FindOfKind(record, data.battleMountName);
        ItemData? shard = table.ShardOf(data);
        int parts = shard == null ? 0 : countOf(shard.itemName), required = mount == null ? 0 : MountProgressionFormula.GetRequiredExperience(data, mount.level);
        bool isOpen = mount != null || IsStarUnlocked(data, stars);
        return new MountCatalogEntry
        {
            userMount = mount,
            mountData = data,
            fragmentCount = parts,
            isEquipped = mount != null && mount.instanceId == record.equippedMountInstanceId,
            isStarUnlocked = isOpen,
            canProgress = mount == null ? isOpen : required > 0 && shard != null && parts >= required,
        };
    }

    public static MountInfoSnapshot Describe(MountCatalogEntry entry, int stars)
    {
        (BattleMountData data, UserMountInstance? mount) = (entry.mountData, entry.userMount);
        int level = mount == null ? 1 : data.ResolveLevel(mount.level);
        int required = mount == null ? 0 : MountProgressionFormula.GetRequiredExperience(data, level), parts = mount == null ? 0 : Math.Max(entry.fragmentCount, 0);
        float rate = MountPassiveFormula.ResolveBonusRate(data, level);
        return new MountInfoSnapshot
        {
            mountId = data.battleMountName,
            displayKey = data.displayKey,
            instanceId = mount?.instanceId ?? "",
            mountData = data,
            isOwned = mount != null,
            isEquipped = entry.isEquipped,
            level = level,
            maxLevel = data.MaxLevel,
            isMaxLevel = mount != null && data.IsMaxLevel(mount.level),
            experience = parts,
            requiredExperience = required,
            experienceProgress01 = MountProgressionFormula.GetProgress01(parts, required),
            canUpgrade = required > 0 && parts >= required,
            isStarUnlocked = entry.isStarUnlocked,
            unlockStar = Math.Max(data.unlockStar, 0),
            currentStarCount = stars,
            fragmentCount = entry.fragmentCount,
            damageBonusRate = rate,
            healthBonusRate = rate,
            attributes = mount?.attributes ?? [],
        };
    }

    /// <summary>What all owned mounts add together, each record for itself.</summary>
    public static MountGlobalAttributeBonus SumBonus(UserMount record, MountTable table)
    {
        long levels = 0;
        double rate = 0;
        foreach (UserMountInstance mount in record.mountInstances)
        {
            if (table.Find(mount.mountId) is not { } data) continue;
            int level = data.ResolveLevel(mount.level);
            levels += level;
            rate += MountPassiveFormula.ResolveBonusRate(data, level);
        }
        float share = (float)Math.Min(rate, float.MaxValue);
        return new MountGlobalAttributeBonus((int)Math.Min(levels, int.MaxValue), share, share);
    }

    /// <summary>Makes a mount that nobody owns yet, with given affixes or those of chance. False where it cannot be.</summary>
    /// <param name="prepared">Null for one that the player has already: it is not given twice.</param>
    public static bool TryPrepare(UserMount record, MountTable table, BattleMountData? data, Random? random, IReadOnlyList<UserAttributeValue?>? configured, out UserMountInstance? prepared)
    {
        prepared = null;
        if (data == null || table.Find(data.battleMountName) != data) return false;
        if (FindOfKind(record, data.battleMountName) != null) return true;
        if (!UserMount.TryResolveAttributes(data.rarity, random, configured, out List<UserAttributeValue> attributes)) return false;
        prepared = UserMountInstance.Create(data.battleMountName);
        prepared.attributes = attributes;
        return true;
    }

    private static HashSet<string> Collect(UserMount record, MountTable table, Func<UserMountInstance, BattleMountData, bool> counts)
    {
        HashSet<string> ids = new(StringComparer.Ordinal);
        foreach (UserMountInstance mount in record.mountInstances)
            if (table.Find(mount.mountId) is { } data && counts(mount, data)) ids.Add(mount.mountId);
        return ids;
    }
}
