/*
 * Plays the mount system through its public calls in a running game with the shipped tables:
 * inviting, raising, searching for parts, riding, taking over old records and receiving gifts.
 * Each test changes the game and then reads the record, the purse, the log and the list of heard
 * events, which shows both what happened and whether it was saved. Frames matter, because a second
 * search in one frame is refused. Some tests spoil the loaded tables on purpose to see which
 * faults are caught.
 */
using HammerHatch.Game.Tests.Pets;
using HammerHatch.Mounts;

namespace HammerHatch.Game.Tests.Mounts;

public sealed class MountSystemTests : CompanionGame
{
    /// <summary>
    /// First and FirstPart belong together: the part is what raises that mount.
    /// </summary>
    private const string First = "mount_001", Third = "mount_003", FirstPart = "item_shard_mount_001";

    /// <summary>
    /// Read anew at each use, so it follows the record when SetUserData puts in another one.
    /// </summary>
    private static UserMount Stable => MountSystem.userdata;

    [Fact]
    public void A_mount_at_the_top_is_a_star_and_invites_others()
    {
        // With no mount owned and no star earned, only the first two can be invited; the third is
        // refused just below.
        Assert.Equal([First, "mount_002"], Mounts.GetMountCatalog().Where(entry => entry.canProgress).Select(entry => entry.mountData.battleMountName));
        Assert.False(Mounts.TryUnlockMount(Third));
        string id = Invite(First);
        Assert.Equal($"mounts {First}, save [{id}]", TakeHeard());
        Assert.False(Mounts.TryUnlockMount(First));

        // Set by hand to stand one step below the top level, 10, where 26 parts are needed.
        Stable.Find(id)!.level = 9;
        Assert.True(Mounts.TryGainMountExperience(id, 26));
        Assert.True(Mounts.TryGetMountInfo(First, out MountInfoSnapshot? info));
        // At level 9 a common mount gives 0.009, a thousandth a level. The rate is rounded to hide
        // the error of float arithmetic.
        Assert.Equal((26, 26, true, 0.009f), (info.experience, info.requiredExperience, info.canUpgrade, MathF.Round(info.damageBonusRate, 3)));
        Frames(1);
        Assert.True(Mounts.TryUpgradeMount(id));
        // Reaching level 10 uses up all 26 parts and counts as one star.
        Assert.Equal((10, 0, 1), (Stable.Find(id)!.level, Items.GetItemNum(FirstPart), Mounts.GetTotalStarCount()));
        // That one star opens the third mount but not yet the fourth.
        Assert.Equal([(Third, true), ("mount_004", false)], Mounts.GetMountCatalog().Skip(2).Take(2).Select(entry => (entry.mountData.battleMountName, entry.canProgress)));
        // The first one has no use for parts any more.
        Assert.False(Mounts.TryGainMountExperience(id, 1));
        // Enough for exactly ten searches at 100 stamps each.
        Items.GainItem(Stamp, 1000);
        for (int i = 0; i < 10; i++)
        {
            // Without a new frame the second search would be refused.
            Frames(1);
            Assert.True(Mounts.TryRecruitFragments(out MountRecruitResult? found));
            Assert.DoesNotContain(FirstPart, found.gainedShardItems.Keys);
        }
    }

    [Fact]
    public void A_search_costs_stamps_once_a_frame()
    {
        // One stamp short of the price of 100.
        Items.GainItem(Stamp, 99);
        Frames(1);
        Assert.False(Mounts.TryRecruitFragments(out _));
        Items.GainItem(Stamp, 201);
        // There are 300 stamps now, yet the search is still refused: the failed try has already
        // used up this frame.
        Assert.False(Mounts.TryRecruitFragments(out _));
        Frames(1);
        // The seed makes the find repeatable. It must include parts of the first mount, or the
        // lookup by FirstPart below would throw.
        Assert.True(Mounts.TryRecruitFragments(out MountRecruitResult? found, new Random(1)));
        Assert.Equal((10, 200, "save []"), (found.gainedShardItems.Values.Sum(), Items.GetItemNum(Stamp), TakeHeard()));
        Assert.Equal(found.gainedShardItems[FirstPart], Items.GetItemNum(FirstPart));
        // Stamps are left, but the frame has had its search.
        Assert.False(Mounts.TryRecruitFragments(out _));

        // Two mounts now share one part, so a found part could not be told to belong to either.
        Tables.Find<BattleMountData>("mount_002")!.shardItem = Tables.Find<ItemData>(FirstPart);
        Frames(1);
        Assert.False(Mounts.TryRecruitFragments(out _));
        // The search stops before paying: all 200 stamps are still there.
        Assert.Equal((200, "=== MountSystem: 坐骑碎片 Item 配置无效或重复，mount=mount_002 ==="), (Items.GetItemNum(Stamp), TakeLog().Single()));
    }

    [Fact]
    public void The_hero_rides_one_at_a_time()
    {
        string id = Invite(First);
        TakeHeard();
        // Riding the same mount again succeeds but changes nothing, so one event and one save are
        // heard, not two.
        Assert.True(Mounts.TryEquipMount(id) && Mounts.TryEquipMount(id));
        Assert.Equal(($"rides {First}, save [{id}]", First), (TakeHeard(), Mounts.GetEquippedMount()!.battleMountName));
        // Only the mount that is ridden can be left; another id is refused.
        Assert.False(Mounts.TryUnequipMount("somebody"));
        // This is 28 finished levels, too few for the stable to be open. Questions then answer
        // with nothing, though the record still holds the ridden mount.
        StandBefore(3, 9);
        Assert.Equal((null, default, 0), (Mounts.GetEquippedMount(), Mounts.GetGlobalAttributeBonus(), Mounts.GetMountCatalog().Count));
        // Getting off still works while the stable is closed.
        Assert.True(Mounts.TryUnequipMount(id));
        Assert.Equal("rides nothing, save []", TakeHeard());
    }

    /// <summary>Two records of one mount, from older saves, both count; the ridden one is shown.</summary>
    [Fact]
    public void Old_parts_and_old_mounts_are_kept()
    {
        Items.GainItem(FirstPart, 5);
        // The same mount is listed twice and becomes two instances. The unknown one becomes none,
        // but its parts remain in the record.
        MountSystem.SetUserData(new UserMount
        {
            unlockedMountIds = [First, First, "mount_gone"], equippedMountId = First, mountFragmentCounts = { [First] = 7, ["mount_gone"] = 2 },
        });
        // Empties the log, so the line expected below must come from the question about owned
        // mounts: old parts are moved on first use.
        TakeLog();
        Assert.Equal(2, Mounts.GetOwnedMounts().Count);
        Assert.Equal(["=== MountSystem: 旧坐骑碎片暂无法迁移，mount=mount_gone ==="], TakeLog());
        // One mount that cannot be found holds back the whole move: the purse keeps its 5, both
        // counts stay and the version stays 0.
        Assert.Equal((5, 0, 2), (Items.GetItemNum(FirstPart), Stable.shardItemMigrationVersion, Stable.mountFragmentCounts.Count));
        // Far above the top level of 10, to show that reading limits the level.
        Stable.mountInstances[1].level = 250;
        Stable.equippedMountInstanceId = Stable.mountInstances[1].instanceId;

        Stable.mountFragmentCounts.Remove("mount_gone");
        // Handing in the same record again lets the move be tried once more, now that the unknown
        // mount is gone.
        MountSystem.SetUserData(Stable);
        TakeHeard();
        // Level 250 counts as 10, and the other instance adds 1: 11 levels at a thousandth each
        // make 0.011.
        Assert.Equal((11, 0.011f), (Mounts.GetGlobalAttributeBonus().totalLevel, MathF.Round(Mounts.GetGlobalAttributeBonus().DamageMultiplier - 1, 3)));
        // The 7 old parts join the 5 in the purse to make 12, and the move is saved.
        Assert.Equal((12, 1, 0, "save []"), (Items.GetItemNum(FirstPart), Stable.shardItemMigrationVersion, Stable.mountFragmentCounts.Count, TakeHeard()));
        Assert.True(Mounts.TryGetEquippedMountInfo(out MountInfoSnapshot? ridden) && ridden is { isMaxLevel: true, level: 10 });
    }

    [Fact]
    public void A_gift_is_not_given_twice()
    {
        BattleMountData data = Tables.Find<BattleMountData>("mount_010")!;
        // Preparing only builds the instance. Given attributes are used as they are; without a
        // list the mount gets two of its own.
        Assert.True(Mounts.TryPrepareFixedMountReward(data, out UserMountInstance? gift, [new() { attributeName = "attribute_dodge", value = 0.1f }]));
        Assert.True(Mounts.TryPrepareFixedMountReward(data, out UserMountInstance? second));
        Assert.Equal((1, 2, ""), (gift!.attributes.Count, second!.attributes.Count, TakeHeard()));
        // Both gifts are the same mount, so one is taken in and the other dropped. The null is
        // skipped, and no save is heard from the commit itself.
        Mounts.CommitPreparedMountRewards([gift, second, null]);
        Assert.Equal((1, "mounts mount_010"), (Stable.mountInstances.Count, TakeHeard()));
        // For a mount already owned the answer is still true, but with no gift, so callers must
        // expect null.
        Assert.True(Mounts.TryPrepareFixedMountReward(data, out second));
        Assert.Null(second);
        // A familiar name is not enough: a new object that merely carries it is refused.
        Assert.False(Mounts.TryPrepareFixedMountReward(new BattleMountData { battleMountName = First }, out _));
    }

    [Fact]
    public void A_mount_with_a_fault_is_left_out()
    {
        BattleMountData mount = Tables.Find<BattleMountData>(First)!, other = Tables.Find<BattleMountData>("mount_002")!;
        mount.overrideBonusRatePerLevel = true;
        mount.bonusRatePerLevel = 1.01f;
        other.shardItem = Tables.Find<BattleMountData>(Third)!.shardItem;
        // The order decides who is kept. The second mount comes first and holds the shared part,
        // so the third is the one left out; its own repeat at the end fails by name.
        AllBattleMount.Initialize(new BattleMountDataCollection { listBattleMountData = [other, mount, Tables.Find<BattleMountData>(Third), other] });
        Assert.Equal(["mount_002"], AllBattleMount.GetAll().Select(data => data.battleMountName));
        Assert.Equal(
        [
            "=== AllBattleMount: invalid mount - mount_001: 坐骑每级收藏加成必须在 0%～100% 之间：101.00 %。 ===",
            "=== AllBattleMount: duplicate shard item - item_shard_mount_003, mount=mount_003 ===",
            "=== AllBattleMount: duplicate battleMountName - mount_002 ===",
        ], TakeLog());
        // The entry in the place for Rare says it is Epic, and so Rare counts as missing.
        Assert.False(new BattleMountDataCollection { rarePassive = new MountPassiveRarityDefault(Rarity.Epic, 0, 0) }.TryValidatePassiveDefaults(out string error));
        Assert.Equal("缺少 Rare 的坐骑收藏被动默认值。", error);
    }

    private string Invite(string mountId)
    {
        // A frame goes by first, so an invitation does not share one with an earlier action of the
        // test.
        Frames(1);
        Assert.True(Mounts.TryUnlockMount(mountId));
        // A new mount is added at the end of the list.
        return Stable.mountInstances[^1].instanceId;
    }
}
