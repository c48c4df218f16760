/*
 * Changes which mounts the player owns, their levels and which one is ridden, by writing to the
 * saved UserMount record. A request checks its conditions first, then writes, and tells listeners
 * last, so that they read the new state. Unlocking and upgrading share
 * lastProgressionRequestFrame, so one of them can shut out the other within a frame. Steps that
 * change what a search may bring also rebuild recruitPool or mark it stale.
 */
using HammerHatch.Stats;

namespace HammerHatch.Mounts;

// Inviting, improving and riding. A tap that arrives twice in a frame counts once.
public sealed partial class MountSystem
{
    /// <summary>
    /// Frame of the last request that got past CanRunProgressionTransaction. An unlock in frame 500
    /// makes an upgrade in frame 500 fail, while frame 501 is free again.
    /// </summary>
    private int lastProgressionRequestFrame = -1;

    /// <summary>Takes in a mount whose stars are reached; it costs nothing.</summary>
    public bool TryUnlockMount(string? mountId)
    {
        UserMount record = Record;
        // The frame guard stands after the checks that merely read, so a refused tap does not use
        // up the frame, and before Add, which changes the record.
        if (!IsUnlocked() || Table.Find(mountId) is not { } data || MountRules.FindOfKind(record, data.battleMountName) != null
            || !MountRules.IsStarUnlocked(data, GetTotalStarCount()) || !CanRunProgressionTransaction()
            || record.Add(data.battleMountName, data.rarity, null, null) is not { } mount) return false;
        // Whoever hears of it already finds what the search can bring now.
        RefreshRecruitPool();
        TellCollectionChanged(mount);
        return true;
    }

    /// <summary>Spends parts for the next level.</summary>
    public bool TryUpgradeMount(string? instanceId)
    {
        if (!TryGetMount(instanceId, out MountEntry? entry)) return false;
        (UserMountInstance mount, BattleMountData data) = (entry.userMount, entry.mountData);
        if (data.IsMaxLevel(mount.level) || !CanRunProgressionTransaction()) return false;
        int required = MountProgressionFormula.GetRequiredExperience(data, mount.level);
        // Payment is the last condition, so the level rises only once the parts are gone. The
        // price follows the level before the rise: with partsPerLevel 2 and partsGrowthPerLevel 3,
        // going from level 4 to 5 takes 2 + 3 × 3 = 11 parts.
        if (required < 1 || Table.ShardOf(data) is not { } shard || ItemControl.CountOwned(shard.itemName) < required || !ItemControl.TryPay(shard.itemName, required)) return false;
        mount.level++;
        mount.xp = 0;
        // A mount at its highest level has no more use for parts, so the pool is drawn up anew
        // before anyone hears of the change.
        if (data.IsMaxLevel(mount.level)) RefreshRecruitPool();
        TellCollectionChanged(mount);
        return true;
    }

    public bool TryEquipMount(string? instanceId)
    {
        if (!IsUnlocked() || !TryGetMount(instanceId, out MountEntry? entry)) return false;
        // Already riding it counts as success, but nothing is written and no event goes out.
        if (userdata.equippedMountInstanceId == instanceId) return true;
        userdata.equippedMountInstanceId = instanceId!;
        TellRiddenChanged(instanceId, entry.mountData.battleMountName);
        return true;
    }

    /// <summary>Gets off a mount, if that is the ridden one.</summary>
    public bool TryUnequipMount(string? expectedInstanceId)
    {
        // The caller names the mount it believes is ridden, so a late request for another one
        // leaves the rider where he is. This works while the stable is closed, too.
        if (!IsMountEquipped(expectedInstanceId)) return false;
        userdata.equippedMountInstanceId = "";
        TellRiddenChanged(null, null);
        return true;
    }

    /// <summary>Gives parts of an owned mount that can still use them.</summary>
    public bool TryGainMountExperience(string? instanceId, int amount) =>
        amount > 0 && TryGetMount(instanceId, out MountEntry? entry) && !entry.mountData.IsMaxLevel(entry.userMount.level)
        && Table.ShardOf(entry.mountData) is { } shard && ItemControl.TryGainItem(shard.itemName, amount, out _);

    /// <inheritdoc cref="MountRules.TryPrepare"/>
    public bool TryPrepareFixedMountReward(BattleMountData? mountData, out UserMountInstance? preparedMount, IReadOnlyList<UserAttributeValue?>? configuredAttributes = null, Random? random = null) =>
        MountRules.TryPrepare(Record, Table, mountData, random, configuredAttributes, out preparedMount);

    /// <summary>Takes in mounts that were made before, unless the player has them by now. Who grants them saves.</summary>
    public void CommitPreparedMountRewards(IReadOnlyList<UserMountInstance?>? preparedMounts)
    {
        if (preparedMounts is not { Count: > 0 }) return;
        UserMount record = Record;
        // Marked stale instead of rebuilt; the next EnsureRecruitPoolReady draws it up again.
        isRecruitPoolInitialized = false;
        foreach (UserMountInstance? mount in preparedMounts)
        {
            // Looked up in the live record for each mount, so a second one of the same kind within
            // the list is skipped as well.
            if (string.IsNullOrEmpty(mount?.mountId) || MountRules.FindOfKind(record, mount.mountId) != null) continue;
            record.mountInstances.Add(mount);
            // Raises the event alone, without the action that TellCollectionChanged also triggers.
            RaiseCollectionChanged(mount);
        }
    }

    /// <summary>For the developer's tools.</summary>
    public bool DebugSetMountMaxLevel(string? instanceId)
    {
        if (!TryGetMount(instanceId, out MountEntry? entry)) return false;
        // Takes no parts and no frame. A level above the limit differs as well and is brought down
        // to MaxLevel.
        if (entry.userMount.level == entry.mountData.MaxLevel) return true;
        entry.userMount.level = entry.mountData.MaxLevel;
        RefreshRecruitPool();
        TellCollectionChanged(entry.userMount);
        return true;
    }

    /// <summary>
    /// More than a question: a yes claims the current frame. Call it once per request, after the
    /// checks that can refuse.
    /// </summary>
    private bool CanRunProgressionTransaction()
    {
        if (!IsUnlocked() || lastProgressionRequestFrame == Time.Frame) return false;
        lastProgressionRequestFrame = Time.Frame;
        return true;
    }

    private static void TellCollectionChanged(UserMountInstance mount)
    {
        RaiseCollectionChanged(mount);
        ActionControl.OnTriggerAction(ActionMountCollectionUpdate, mount.instanceId);
    }

    private static void RaiseCollectionChanged(UserMountInstance mount) =>
        EventManager.TriggerEvent(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, new MountCollectionChangedArgs { instanceId = mount.instanceId, mountId = mount.mountId });

    private static void TellRiddenChanged(string? instanceId, string? mountId)
    {
        EventManager.TriggerEvent(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, new MountEquippedChangedArgs { instanceId = instanceId, mountId = mountId });
        // The action gets "" where the event carries null: the hero rides nothing.
        ActionControl.OnTriggerAction(ActionMountEquippedUpdate, instanceId ?? "");
    }
}
