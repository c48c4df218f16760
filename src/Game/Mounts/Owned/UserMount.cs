using HammerHatch.Stats;

namespace HammerHatch.Mounts;

/// <summary>One owned mount; the member names are the names in the save file.</summary>
public sealed class UserMountInstance
{
    /// <summary>32 hexadecimal digits.</summary>
    public string instanceId { get; set; } = "";

    /// <summary>Its row.</summary>
    public string mountId { get; set; } = "";

    public int level { get; set; } = 1;

    /// <summary>Always 0 since parts are items.</summary>
    public int xp { get; set; }

    /// <summary>Its affixes.</summary>
    public List<UserAttributeValue> attributes { get; set; } = [];

    /// <summary>A new mount without affixes.</summary>
    public static UserMountInstance Create(string? mountId) => new() { instanceId = SavedId.New(), mountId = mountId ?? "" };
}

/// <summary>Everything that a player has of the stable, as the save file holds it. Only <see cref="MountSystem"/> changes it.</summary>
public sealed partial class UserMount
{
    public int starterVersion { get; set; }

    /// <summary>In the order in which they came. One kind may stand here twice, from older saves.</summary>
    public List<UserMountInstance> mountInstances { get; set; } = [];

    /// <summary>The one that the hero rides; "" for none.</summary>
    public string equippedMountInstanceId { get; set; } = "";

    /// <summary>1 once the counts below have become items.</summary>
    public int shardItemMigrationVersion { get; set; }

    /// <summary>Parts by mount, from before parts were items.</summary>
    public Dictionary<string, int> mountFragmentCounts { get; set; } = new(StringComparer.Ordinal);

    /// <summary>Owned mounts, from before each had a record.</summary>
    public List<string> unlockedMountIds { get; set; } = [];

    /// <summary>The ridden one among them.</summary>
    public string equippedMountId { get; set; } = "";

    public UserMountInstance? Find(string? instanceId) =>
        string.IsNullOrEmpty(instanceId) ? null : mountInstances.Find(mount => mount.instanceId == instanceId);

    /// <summary>
    /// Takes a new mount in, with the given affixes or those of chance. Null where that cannot be. Whether there is such a mount, and
    /// whether it is owned already, its callers know.
    /// </summary>
    public UserMountInstance? Add(string? mountId, Rarity rarity, Random? random, IReadOnlyList<UserAttributeValue?>? configuredAttributes)
    {
        EnsureValid();
        if (string.IsNullOrEmpty(mountId) || !RarityUtility.IsDefined(rarity) || !TryResolveAttributes(rarity, random, configuredAttributes, out List<UserAttributeValue> attributes)) return null;
        UserMountInstance created;
        do created = UserMountInstance.Create(mountId);
        while (Find(created.instanceId) != null);
        created.attributes = attributes;
        mountInstances.Add(created);
        return created;
    }

    /// <summary>The affixes of a new mount: those that were asked for, or chance.</summary>
    internal static bool TryResolveAttributes(Rarity rarity, Random? random, IReadOnlyList<UserAttributeValue?>? configured, out List<UserAttributeValue> attributes)
    {
        if (configured is not { Count: > 0 }) return AffixRollUtility.TryRoll(AffixOwnerKind.Mount, rarity, random, out attributes);
        attributes = UserAttributeValue.CopyList(configured, UserAttributeValue.MaxConfiguredCount);
        return true;
    }
}
