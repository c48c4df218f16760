using HammerHatch.Stats;

namespace HammerHatch.Mounts;

// Brings a loaded record into order, whatever it holds. What needs the mount table, the rules of the stable do.
public partial class UserMount
{
    public void EnsureValid()
    {
        starterVersion = Math.Max(0, starterVersion);
        shardItemMigrationVersion = Math.Max(0, shardItemMigrationVersion);
        mountInstances ??= [];
        mountFragmentCounts ??= new(StringComparer.Ordinal);
        unlockedMountIds ??= [];
        equippedMountInstanceId ??= "";
        equippedMountId ??= "";
        MigrateLegacyUnlockedMounts();
        RepairInstances();
        if (Find(equippedMountInstanceId) == null) equippedMountInstanceId = "";
        NormalizeFragmentCounts();
    }

    /// <summary>Gives a record to each mount of the time when they had none.</summary>
    public void MigrateLegacyUnlockedMounts()
    {
        if (unlockedMountIds.Count == 0) return;
        string ridden = "";
        foreach (string? id in unlockedMountIds)
        {
            if (string.IsNullOrEmpty(id)) continue;
            UserMountInstance mount = UserMountInstance.Create(id);
            mountInstances.Add(mount);
            if (ridden.Length == 0 && id == equippedMountId) ridden = mount.instanceId;
        }
        if (equippedMountInstanceId.Length == 0) equippedMountInstanceId = ridden;
        unlockedMountIds = [];
        equippedMountId = "";
    }

    public void NormalizeFragmentCounts()
    {
        foreach ((string id, int count) in mountFragmentCounts)
            if (id.Length == 0 || count < 1) mountFragmentCounts.Remove(id);
    }

    /// <summary>An id that is not among the given ones.</summary>
    public static string CreateUniqueInstanceId(IReadOnlySet<string> ids) => SavedId.NewBeside(ids);

    private void RepairInstances()
    {
        HashSet<string> ids = new(StringComparer.Ordinal);
        for (int i = mountInstances.Count - 1; i >= 0; i--)
        {
            if (mountInstances[i] is not { } mount || string.IsNullOrEmpty(mount.mountId))
            {
                mountInstances.RemoveAt(i);
                continue;
            }
            // Of two with one id the later one keeps it.
            if (string.IsNullOrEmpty(mount.instanceId) || !ids.Add(mount.instanceId)) ids.Add(mount.instanceId = CreateUniqueInstanceId(ids));
            mount.level = Math.Max(1, mount.level);
            mount.xp = Math.Max(0, mount.xp);
            mount.attributes ??= [];
            UserAttributeValue.Normalize(mount.attributes!, UserAttributeValue.MaxConfiguredCount);
        }
    }
}
