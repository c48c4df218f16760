using System.Diagnostics.CodeAnalysis;
using HammerHatch.Rewards;

namespace HammerHatch.Mounts;

// The search for parts: stamps become parts of mounts that can use them. What was paid comes back where anything is refused.
public sealed partial class MountSystem
{
    public static int RecruitTokenCost => StableBalance.Current.searchPrice;

    public static int RecruitFragmentCount => StableBalance.Current.searchParts;

    /// <summary>Value of <see cref="UserMount.shardItemMigrationVersion"/> once old parts have become items.</summary>
    public const int CurrentShardItemMigrationVersion = 1;

    private bool isRecruiting;
    private int lastRecruitRequestFrame = -1;

    public void RefreshRecruitPool()
    {
        UserMount record = Record;
        recruitPool.Clear();
        isRecruitPoolInitialized = AllBattleMount.dictData != null && IsUnlocked();
        if (isRecruitPoolInitialized) recruitPool.AddRange(MountRules.ListRecruitPool(record, Table));
    }

    public void EnsureRecruitPoolReady()
    {
        if (!isRecruitPoolInitialized) RefreshRecruitPool();
    }

    /// <summary>Pays for a search and takes in what it finds: all or nothing.</summary>
    public bool TryRecruitFragments([NotNullWhen(true)] out MountRecruitResult? result, Random? random = null)
    {
        result = null;
        EnsureRecruitPoolReady();
        if (!IsUnlocked() || isRecruiting || lastRecruitRequestFrame == Time.Frame) return false;
        lastRecruitRequestFrame = Time.Frame;
        isRecruiting = true;
        try
        {
            result = Recruit(random ?? GameRandom.Source);
            if (result == null) return false;
            ActionControl.OnTriggerAction(ActionMountCollectionUpdate);
            return true;
        }
        finally { isRecruiting = false; }
    }

    /// <summary>Whether a mount has a part of its own among the items.</summary>
    public static bool TryGetShardItem(BattleMountData? data, out ItemData? shardItem)
    {
        shardItem = data?.shardItem;
        return Table.ShardOf(data) != null;
    }

    private MountRecruitResult? Recruit(Random random)
    {
        if (recruitPool.Count == 0)
        {
            // Whoever has brought all of them to the top may well try.
            GLog.Log("=== MountSystem: 坐骑碎片招募池为空，totalStars=" + GetTotalStarCount() + " ===");
            return null;
        }
        if (!ItemSystem.TryGetInstance(out ItemSystem? items) || !items.OnCheckItemEnough(ItemConstant.TOKEN_MOUNT, RecruitTokenCost, showTip: true)) return null;
        if (MountShardRules.Draw(recruitPool, Table, RecruitFragmentCount, random, out string fault) is not { } drawn) return Refuse("坐骑碎片 Item 配置无效或重复，mount=", fault);
        if (RewardSystem.FindOverflow(drawn) is { } full) return Refuse("坐骑碎片数量溢出，item=", full);
        if (!ItemControl.TryPay(ItemConstant.TOKEN_MOUNT, RecruitTokenCost)) return null;
        if (TryGrant(drawn, out RewardGrantResult? grant)) return new(drawn, grant);
        items.GainItem(ItemConstant.TOKEN_MOUNT, RecruitTokenCost);
        return Refuse("发放坐骑碎片失败，已回滚 item=", string.Join(", ", drawn.Keys));
    }

    private static MountRecruitResult? Refuse(string reason, string subject)
    {
        Say(reason + subject);
        return null;
    }

    /// <summary>Turns parts of old saves into items, all of them or none. Where that cannot be they wait for the next start.</summary>
    private static void MigrateLegacyFragments()
    {
        if (userdata.shardItemMigrationVersion >= CurrentShardItemMigrationVersion) return;
        bool hadAny = userdata.mountFragmentCounts.Count > 0;
        if (hadAny)
        {
            if (!ItemSystem.IsInitialized) return;
            if (Migrate() is { Length: > 0 } fault)
            {
                Say(fault);
                return;
            }
            userdata.mountFragmentCounts.Clear();
        }
        userdata.shardItemMigrationVersion = CurrentShardItemMigrationVersion;
        if (hadAny) ActionControl.OnTriggerAction(ActionMountCollectionUpdate);
    }

    /// <summary>Answers why it could not be done; "" where it was.</summary>
    private static string Migrate()
    {
        if (MountShardRules.SumLegacy(userdata, Table, out string fault) is not { } totals) return fault;
        if (RewardSystem.FindOverflow(totals) is { } full) return "旧坐骑碎片迁移数量溢出，item=" + full;
        return TryGrant(totals, out _) ? "" : "旧坐骑碎片迁移失败，已回滚 item=" + string.Join(", ", totals.Keys);
    }

    private static bool TryGrant(OrderedDictionary<string, int> parts, [NotNullWhen(true)] out RewardGrantResult? grant)
    {
        grant = null;
        return RewardSystem.TryGetInstance(out RewardSystem? rewards)
            && rewards.TryGrantBatch([.. parts.OrderBy(static part => part.Key, StringComparer.Ordinal).Select(static part => new RewardArgs(part.Key, part.Value))], null, out grant);
    }

    private static void Say(string message) => GLog.LogError("=== MountSystem: " + message + " ===");
}
