/*
 * Plays the gear system against a live record: pieces come into the bag, are worn, merged, taken
 * apart and sold, and the answers, counts and events are compared. Own puts pieces into the bag
 * and gives back their ids, Worn tells which id sits in a unit slot, with "" for none, and
 * TakeHeard hands over the notices and saves gathered so far. Most refusals are checked beside an
 * attempt that succeeds. Two tests write faults straight into Record and pass it through
 * SetUserData, which has to put them right.
 */
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Gear;

public sealed class GearSystemTests : GearGame
{
    private const string Ring = GearSystem.StarterForgeRingName, Helmet = GearSystem.StarterForgeHelmetName;

    [Fact]
    public void A_full_bag_still_changes_clothes()
    {
        // Fills the bag to its 100 places. A worn piece takes none of them, so putting on the
        // first ring makes room for one more.
        List<string> rings = Own(Gear.GetStorageRemainingCapacity());
        Assert.True(Gear.TryEquipGear(GearTab.Unit, rings[0]));
        Assert.Equal(["Unit Ring seen", "save loadout"], TakeHeard());
        Own(1);
        // A swap needs no free place: the second ring leaves the bag as the first returns to it.
        // Taking a ring off without a replacement would need place 101 and is refused until the
        // capacity grows by one.
        Assert.True(Gear.TryEquipGear(GearTab.Unit, rings[1]));
        Assert.False(Gear.TryUnequipGear(GearTab.Unit, BattleGearType.Ring));
        Assert.False(Gear.TryAcquireGear(Ring, Rarity.Common, out _, null));
        Assert.True(Gear.TryIncreaseStorageCapacity(1));
        Assert.True(Gear.TryUnequipGear(GearTab.Unit, BattleGearType.Ring));
        Assert.Equal((101, 101), (Gear.GetStorageCount(), Gear.GetStorageCapacity()));
    }

    [Fact]
    public void Pages_can_give_a_common_piece_of_chance()
    {
        int before = Gear.GetStorageCount();
        GearControl.OnUnlockARandomGearUnit();
        // Takes the last entry for the new one, so it relies on the storage listing its pieces in
        // the order they were added.
        Assert.Equal((before + 1, Rarity.Common), (Gear.GetStorageCount(), GearSystem.userdata.storage.Entries.Values.Last()!.rarity));
    }

    [Fact]
    public void A_piece_is_worn_once()
    {
        string weapon = Worn(BattleGearType.Weapon);
        // Putting the unit's weapon on the wall also takes it off the unit, since one id may sit
        // in only one loadout.
        Assert.True(Gear.TryEquipGear(GearTab.Wall, weapon));
        Assert.Equal(["Wall Weapon seen", "save loadout"], TakeHeard());
        Assert.Equal("", Worn(BattleGearType.Weapon));

        // Writes the double wear into the record, past the checks of TryEquipGear. On loading, the
        // unit keeps the weapon and the wall loses it.
        Record.unitLoadout!.Equip(BattleGearType.Weapon, weapon);
        GearSystem.SetUserData(Record);
        Assert.Equal(weapon, Worn(BattleGearType.Weapon));
        Assert.False(Gear.TryGetLoadoutEntry(GearTab.Wall, BattleGearType.Weapon, out _));
    }

    [Fact]
    public void The_best_of_the_bag_is_put_on_at_once()
    {
        Assert.False(Gear.TryQuickEquip(GearTab.Unit, out _));
        // Rarity outweighs level here: the Uncommon ring is chosen over the Common one of level 3.
        // The helmet fills an empty slot, and the second weapon, no better than the worn one,
        // stays in the bag, which makes two changes.
        Own(1, level: 3);
        string ring = Own(1, Rarity.Uncommon)[0], helmet = Own(1, name: Helmet)[0];
        Own(1, name: "battle_gear_weapon_b_0001");
        // Empties the list, so that the check below sees only what the quick equip tells: one
        // notice for both slots and one save.
        TakeHeard();
        Assert.True(Gear.TryQuickEquip(GearTab.Unit, out int count));
        Assert.Equal((2, ring, helmet), (count, Worn(BattleGearType.Ring), Worn(BattleGearType.Helmet)));
        Assert.Equal(["Unit Helmet+Ring seen", "save loadout"], TakeHeard());
        Assert.False(Gear.CanQuickEquip(GearTab.Unit));
    }

    /// <summary>Whoever filled the last place in this way was held at the anvil again when one became empty.</summary>
    [Fact]
    public void The_first_set_is_complete_however_it_was_put_on()
    {
        Scenes.Create("queue").Add<SequenceTaskSystem>();
        ForgeStarterPieces();
        // Clears the mark of the finished set, so that the quick equip below has to set it anew.
        // Without the mark an empty slot locks the way out of the forge; with it, the same empty
        // slot no longer does.
        Record.hasQueuedStarterLoadoutCompleteSequence = false;
        Assert.True(Gear.TryUnequipGear(GearTab.Unit, BattleGearType.Ring));
        Assert.True(GearSystem.IsStarterForgeNavigationLocked());
        Assert.True(Gear.TryQuickEquip(GearTab.Unit, out _));
        Assert.True(Gear.TryUnequipGear(GearTab.Unit, BattleGearType.Ring));
        Assert.False(GearSystem.IsStarterForgeNavigationLocked());
    }

    [Fact]
    public void Rewards_come_in_as_far_as_there_is_room()
    {
        // Leaves two places free. One bad reward refuses the whole batch before anything is added,
        // while too little room only cuts it short: of three good rings two come in, and the
        // answer is still true.
        Own(Gear.GetStorageRemainingCapacity() - 2);
        GearRewardArgs good = new(Ring, Rarity.Common), bad = new(Ring, Rarity.Arcane);
        Assert.False(Gear.TryAcquireGears([good, bad], out List<UserGearArgs> acquired, notifyChanges: true));
        Assert.Empty(acquired);
        Assert.True(Gear.TryAcquireGears([good, good, good], out acquired, notifyChanges: true));
        Assert.Equal(2, acquired.Count);
        // The storage notice comes once for each piece, but the record is saved once for the
        // batch.
        Assert.Equal(["storage", "storage", "save storage"], TakeHeard());
        Assert.True(Gear.IsGearNew(acquired[0].instanceId));
    }

    [Fact]
    public void What_the_table_forgot_is_gone()
    {
        // Goes straight to the storage, because this name has no row in the gear table. Loading
        // must drop the piece, and must also take the ring out of the helmet slot and leave it in
        // the bag.
        Record.storage.AddGear("battle_gear_of_old", Rarity.Common, 100, null);
        string ring = Own(1, name: Ring)[0];
        Record.unitLoadout!.Equip(BattleGearType.Helmet, ring);
        GearSystem.SetUserData(Record);
        // The worn weapon is missing from this list, since it shows only what lies in the bag.
        Assert.Equal([ring], Gear.GetStorageEntries(GearTab.Unit).Select(entry => entry.userGear.instanceId));
        Assert.Equal("", Worn(BattleGearType.Helmet));
    }

    [Fact]
    public void The_battle_takes_over_what_is_worn()
    {
        Gear.TryEquipGear(GearTab.Unit, Own(1, name: Helmet)[0]);
        // The snapshot carries gear names where the loadout holds instance ids, so the battle need
        // not look into the storage.
        BattleGearRuntimeSnapshot snapshot = Gear.BuildBattleGearRuntimeSnapshot();
        Assert.Equal(("battle_gear_weapon_b_0001", Helmet), (snapshot.unitLoadout.GetGearName(BattleGearType.Weapon), snapshot.unitLoadout.GetGearName(BattleGearType.Helmet)));
        Assert.Equal((120f, 48f), (snapshot.attributes.GetUnitValue(AttributeType.Health), snapshot.attributes.GetUnitValue(AttributeType.Damage)));
        // Attack speed arrives among the override values, apart from the health and damage read
        // above.
        Assert.Equal(1.5f, snapshot.attributes.UnitOverrideValues[AttributeType.AttackSpeed]);
        Assert.Empty(snapshot.wallLoadout.GearNames);
    }

    [Fact]
    public void Five_become_one_of_the_next_rarity()
    {
        // Six epic helmets give five to merge and one to lock. The refusals below try in turn a
        // piece named twice, a locked one, a Common ring among the epics, and only four pieces.
        List<string> epic = Own(6, Rarity.Epic, "battle_gear_helmet_0003"), common = Own(5);
        Assert.True(Gear.TrySetGearLocked(epic[5], true, true));
        Assert.False(Gear.TryMergeGears([.. epic[..4], epic[0]], out _, null));
        Assert.False(Gear.TryMergeGears([.. epic[..4], epic[5]], out _, null));
        Assert.False(Gear.TryMergeGears([.. epic[..4], common[0]], out _, null));
        Assert.False(Gear.TryMergeGears(epic[..4], out _, null));
        Assert.True(Gear.CanMergeAnyGear(GearTab.Unit));
        int before = Gear.GetStorageCount();
        Assert.True(Gear.TryMergeGears(epic[..5], out UserGearArgs? merged, null));
        // Five pieces go and one comes, hence four fewer in the bag. The new piece starts at level
        // 1.
        Assert.Equal((Rarity.Legendary, 1, before - 4), (merged!.rarity, merged.level, Gear.GetStorageCount()));
    }

    [Fact]
    public void Taking_apart_fills_the_bag_no_further_than_it_goes()
    {
        Scenes.Create("rewards").Add<RewardSystem>();
        // A Common piece cannot be taken apart, though it lies free in the bag.
        Assert.False(Gear.TryDismantleGear(Own(1)[0], null, null));
        string rare = Own(1, Rarity.Rare, "battle_gear_helmet_0002")[0], worn = Own(1, Rarity.Rare, "battle_gear_armor_0002")[0];
        int before = Gear.GetStorageCount();
        Assert.True(Gear.TryDismantleGear(rare, null, null));
        // The count is net of the piece that went: a gain of 2 to 4 means that 3 to 5 pieces came
        // in.
        Assert.InRange(Gear.GetStorageCount() - before, 2, 4);

        Gear.TryEquipGear(GearTab.Unit, worn);
        rare = Own(1, Rarity.Rare, "battle_gear_helmet_0002")[0];
        // With all 100 places taken, the dismantled helmet frees just one. A single piece of the
        // yield fits there, so the count is 100 again.
        Own(Gear.GetStorageRemainingCapacity());
        Assert.False(Gear.TryDismantleGear(worn, null, null));
        Assert.True(Gear.TryDismantleGear(rare, null, null));
        Assert.Equal(100, Gear.GetStorageCount());
    }

    [Fact]
    public void Only_what_lies_free_in_the_bag_is_sold()
    {
        string ring = Own(1)[0];
        // The lock alone stops the sale: once it is lifted, the same ring goes for 10 coins.
        Gear.TrySetGearLocked(ring, true, false);
        Assert.False(Gear.TrySellStoredGear(ring, out _));
        Assert.False(Gear.TrySellStoredGear(Worn(BattleGearType.Weapon), out _));
        Gear.TrySetGearLocked(ring, false, false);
        Assert.True(Gear.TrySellStoredGear(ring, out ForgeDecisionResult? sold));
        Assert.Equal((10, 10), (sold.CoinChange!.Value.Delta, ItemControl.GetItemNum(Coin)));
        Assert.Null(Gear.GetUserGearArgs(ring));
    }

    /// <summary>The piece used to be gone then, and the coins never came.</summary>
    [Fact]
    public void What_cannot_be_paid_for_is_not_sold()
    {
        UserGearArgs ring = Gear.GetUserGearArgs(Own(1)[0])!;
        ItemData coins = AllItem.dictData![Coin];
        // Takes the coin row away so that the price cannot be paid. The dictionary is static, so
        // the row must be put back even if the check fails, or later tests would have no coins.
        AllItem.dictData[Coin] = null!;
        try { Assert.False(Gear.TrySellStoredGear(ring.instanceId, out _)); }
        finally { AllItem.dictData[Coin] = coins; }
        // Asks for the same object, not merely an equal one, so a piece removed and then made anew
        // would not pass. The silence below shows that nothing was announced or saved either.
        Assert.Same(ring, Gear.GetUserGearArgs(ring.instanceId));
        Assert.Empty(TakeHeard());
    }
}
