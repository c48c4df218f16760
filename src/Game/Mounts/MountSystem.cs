/*
 * Answers what pages, battles and red dots ask about the stable, working each answer out from the
 * saved UserMount record and the current MountTable through MountRules. Init readies the record,
 * fills recruitPool and then sets up the red dots. The pool and its flag are shared state:
 * unlocking, upgrading and rewards renew it or mark it stale, and HasUseForParts readies it before
 * reading. Catalogue, owned list, ridden mount and bonus come back empty while IsUnlocked is
 * false, whereas TryGetMount and IsMountEquipped look at the record regardless.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Mounts;

/// <summary>
/// The player's mounts: whom he invites, improves and rides, and what all of them add. The rules decide; this class pays, saves, tells
/// and shows. While the stable is closed its record is kept, and nothing else is there.
/// </summary>
public sealed partial class MountSystem : GameSystem<MountSystem>
{
    public const string PopupMountInfo = "popup_mount_info", UserDataKey = "Mount";
    public const string ActionMountCollectionUpdate = "action_mount_collection_update", ActionMountEquippedUpdate = "action_mount_equipped_update";
    private const string RedDotProgress = "red_dot_mount_progress", RedDotRecruit = "red_dot_mount_recruit";

    /// <summary>What is saved. It agrees with the table of mounts; old parts wait until there are items.</summary>
    internal static readonly GameRecord<UserMount> Saved = new GameRecord<UserMount>(UserDataKey, static record => record.EnsureValid())
        .Follow(static () => (Table, ItemSystem.TryGetInstance(out _)), static record =>
        {
            record.EnsureValid();
            // Without the mount table there is nothing to hold the record against, so it gets no
            // further than its own check.
            if (Table.Mounts == null) return;
            MountRules.FollowTable(record, Table);
            // Does nothing once the record carries the current migration version, so running this
            // again does not grant the old parts twice.
            MigrateLegacyFragments();
        });

    private readonly List<BattleMountData> recruitPool = [];
    /// <summary>
    /// RefreshRecruitPool leaves it false while the table is missing or the stable is closed, so an
    /// empty pool from that time is not taken for a final answer and the next
    /// EnsureRecruitPoolReady tries again.
    /// </summary>
    private bool isRecruitPoolInitialized;

    public static UserMount userdata => Saved.Value;

    private static UserMount Record => Saved.Ready;

    private static MountTable Table => MountTable.Current;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserMount? value) => Saved.Set(value);

    public void Init()
    {
        EnsureUserDataReady();
        RefreshRecruitPool();
        InitializeRedDots();
    }

    /// <summary>Whether the player may use the stable.</summary>
    public static bool IsUnlocked() => AllFeature.dictData != null && CampaignMountUnlockRules.IsMountUnlocked;

    /// <summary>
    /// Only the read of Saved.Ready matters; its value is dropped.
    /// </summary>
    public void EnsureUserDataReady() => _ = Record;

    public void InitializeRedDots()
    {
        Mark(RedDotProgress, CanProgressAnyMount);
        Mark(RedDotRecruit, CanRecruitMount);
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        Listen<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, OnFeatures);
    }

    public int GetTotalStarCount() => MountRules.CountStars(Record, Table);

    public HashSet<string> CollectMaxedMountIds() => MountRules.CollectMaxed(Record, Table);

    public HashSet<string> CollectOwnedMountIds() => MountRules.CollectOwned(Record, Table);

    /// <summary>All mounts of the table, owned or not; none while the stable is closed.</summary>
    public List<MountCatalogEntry> GetMountCatalog()
    {
        UserMount record = Record;
        if (!IsUnlocked()) return [];
        MountTable table = Table;
        // Counted once for the whole catalogue, as the number is the same for each mount in it.
        int stars = MountRules.CountStars(record, table);
        return [.. AllBattleMount.GetAll().Select(data => MountRules.Show(record, table, data, stars, ItemControl.CountOwned))];
    }

    public bool TryGetMountCatalogEntry(string? mountId, [NotNullWhen(true)] out MountCatalogEntry? entry)
    {
        UserMount record = Record;
        entry = IsUnlocked() && Table.Find(mountId) is { } data ? MountRules.Show(record, Table, data, MountRules.CountStars(record, Table), ItemControl.CountOwned) : null;
        return entry != null;
    }

    /// <summary>All that the page of a mount shows.</summary>
    public bool TryGetMountInfo(string? mountId, [NotNullWhen(true)] out MountInfoSnapshot? snapshot)
    {
        snapshot = TryGetMountCatalogEntry(mountId, out MountCatalogEntry? entry) ? MountRules.Describe(entry, GetTotalStarCount()) : null;
        return snapshot != null;
    }

    public bool TryGetEquippedMountInfo([NotNullWhen(true)] out MountInfoSnapshot? snapshot) => TryGetMountInfo(GetEquippedMount()?.battleMountName, out snapshot);

    public List<MountEntry> GetOwnedMounts()
    {
        UserMount record = Record;
        MountTable table = Table;
        // Each stored mount is looked up by its instance id, and OfType drops those for which Find
        // gives null, so the list can be shorter than the record's.
        return IsUnlocked() ? [.. record.mountInstances.Select(mount => MountRules.Find(record, table, mount.instanceId)).OfType<MountEntry>()] : [];
    }

    public bool TryGetMount(string? instanceId, [NotNullWhen(true)] out MountEntry? entry)
    {
        entry = MountRules.Find(Record, Table, instanceId);
        return entry != null;
    }

    /// <summary>
    /// The record holds "" while nobody is ridden. Without the check for empty, an empty id would
    /// match it and pass for the ridden mount.
    /// </summary>
    public bool IsMountEquipped(string? instanceId) => !string.IsNullOrEmpty(instanceId) && Record.equippedMountInstanceId == instanceId;

    /// <summary>
    /// Null while the stable is closed, and also where the saved id no longer leads to a mount.
    /// </summary>
    public MountEntry? GetEquippedMountEntry() => IsUnlocked() && TryGetMount(Record.equippedMountInstanceId, out MountEntry? entry) ? entry : null;

    /// <summary>The mount that the hero rides, or null.</summary>
    public BattleMountData? GetEquippedMount() => GetEquippedMountEntry()?.mountData;

    /// <summary>The affixes of the mount that the hero rides.</summary>
    public List<UserAttributeValue> GetEquippedAttributeValues() => GetEquippedMountEntry()?.userMount.attributes ?? [];

    /// <inheritdoc cref="MountRules.SumBonus"/>
    public MountGlobalAttributeBonus GetGlobalAttributeBonus()
    {
        UserMount record = Record;
        // The default value has rates of 0, so its multipliers are 1 + 0 = 1 and change nothing.
        return record.mountInstances.Count > 0 && IsUnlocked() ? MountRules.SumBonus(record, Table) : default;
    }

    /// <summary>
    /// The entry is a snapshot, so the lock is asked about anew.
    /// </summary>
    public static bool CanProgressMount(MountCatalogEntry? entry) => entry is { canProgress: true } && IsUnlocked();

    /// <summary>
    /// Builds the whole catalogue for each call; a closed stable gives an empty one and so false.
    /// </summary>
    public bool CanProgressAnyMount() => GetMountCatalog().Exists(CanProgressMount);

    /// <summary>
    /// Stamps alone are not enough: some mount must still have a use for parts. With a searchPrice
    /// of 100, 99 stamps give false and 100 give true.
    /// </summary>
    public bool CanRecruitMount() => HasUseForParts() && ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT) >= RecruitTokenCost;

    /// <summary>False once all mounts have come as far as they can.</summary>
    public bool HasUseForParts()
    {
        if (!IsUnlocked()) return false;
        EnsureRecruitPoolReady();
        return recruitPool.Count > 0;
    }

    /// <summary>Whether an item is a part of a mount.</summary>
    public static bool IsConfiguredShardItem(string? itemName)
    {
        MountTable table = Table;
        // The check for an empty name also guards the comparison below: a mount without a usable
        // part yields null there, which would equal a null itemName.
        if (!string.IsNullOrEmpty(itemName) && table.Mounts != null)
            foreach (BattleMountData data in table.Mounts.Values)
                if (table.ShardOf(data)?.itemName == itemName) return true;
        return false;
    }

    public void OpenMountInfo(string? mountId)
    {
        // A mount that is unknown, or a closed stable, opens nothing. Past this check mountId has
        // led to a row.
        if (TryGetMountCatalogEntry(mountId, out _)) PopupControl.OpenInternal(new PopupMountInfoArgs { mountId = mountId! });
    }

    private void OnItemChanged(ItemChangeArgs? args)
    {
        // Stamps bear on searching and parts on inviting or improving, so one dot is refreshed at
        // most, and other items touch neither.
        if (args?.itemName == ItemConstant.TOKEN_MOUNT) RedDotControl.Refresh(RedDotRecruit);
        else if (IsConfiguredShardItem(args?.itemName)) RedDotControl.Refresh(RedDotProgress);
    }

    private void OnFeatures(UIFeatureEntranceArgs args)
    {
        // Rebuilt outright, because EnsureRecruitPoolReady would keep a pool already drawn up. It
        // comes before the dots, since CanRecruitMount reads the pool.
        RefreshRecruitPool();
        RedDotControl.Refresh(RedDotProgress);
        RedDotControl.Refresh(RedDotRecruit);
    }
}
