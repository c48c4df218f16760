/*
 * Plays the forge through GearSystem as a player meets it: a hammer buys an offer, the offer stays
 * open until it is accepted or sold, and only then can the next piece be forged. The first five
 * pieces are a guided start that covers each gear type once and locks navigation meanwhile. Other
 * tests load records with broken offers through SetUserData, or raise the anvil level by paying,
 * waiting and confirming. GearGame supplies the running systems, the clock and the player record
 * that the tests read and change.
 */
using HammerHatch.Gear;

namespace HammerHatch.Game.Tests.Gear;

public sealed class ForgeTests : GearGame
{
    [Fact]
    public void The_first_five_pieces_are_one_of_each_type_and_the_weapon_comes_first()
    {
        string hammerOfOld = Worn(BattleGearType.Weapon);
        // Five hammers go to the guided start and the sixth to the first regular piece, so none is
        // left at the end.
        ItemControl.GainItem(Hammer, 6);
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? first, out bool resumed));
        Assert.Equal((GearSystem.StarterForgeWeaponName, Rarity.Common, 5, false), (first.gearName, first.rarity, first.level, resumed));
        Assert.True(GearSystem.IsStarterForgeNavigationLocked());
        // A piece of the guided start can only be accepted. If it could be sold, its place might
        // stay empty although its type counts as granted.
        Assert.False(Gear.TrySellPendingForgeOffer(first.instanceId, out _));
        Assert.True(Gear.TryAcceptPendingForgeOffer(first.instanceId, out ForgeDecisionResult? taken));
        Assert.Equal(hammerOfOld, taken.ReplacedGearInstanceId);

        HashSet<BattleGearType> types = [BattleGearType.Weapon];
        // The lock opens by itself once the fifth piece is taken. Add answers false for a type
        // seen before, so a repeated type fails the test at once.
        while (GearSystem.IsStarterForgeNavigationLocked())
        {
            Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? forged));
            Assert.InRange(forged.level, 1, 5);
            Assert.True(types.Add(AllBattleGear.dictData![forged.gearName!].gearType));
            Assert.True(Gear.TryAcceptPendingForgeOffer(forged.instanceId, out _));
        }
        Assert.Equal(5, types.Count);
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? regular));
        Assert.True(Gear.TrySellPendingForgeOffer(regular.instanceId, out ForgeDecisionResult? sold));
        Assert.Equal(10, sold.CoinChange!.Value.Delta);
        Assert.Equal(0, ItemControl.GetItemNum(Hammer));
    }

    [Fact]
    public void An_open_offer_is_shown_again_and_costs_nothing()
    {
        ItemControl.GainItem(Hammer, 2);
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? forged));
        // Forging is saved with one action and changes neither bag nor loadout, so nothing else is
        // heard.
        Assert.Equal(["save forge_resource"], TakeHeard());
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? again, out bool resumed));
        Assert.True(resumed);
        Assert.Same(forged, again);
        // One of the two hammers is left: the second call returned the open offer and did not
        // spend it.
        Assert.Equal((1, ForgeEntryState.PendingDecision), (Gear.GetForgeHammerCount(), Gear.GetForgeEntryState()));
    }

    [Fact]
    public void Without_a_hammer_nothing_happens()
    {
        Assert.False(Gear.TryForgeRandomGear(out UserGearArgs? forged));
        Assert.Null(forged);
        // The refusal comes before anything is recorded: no type is marked as granted and no forge
        // counter is started.
        Assert.Equal((0, 0), (Record.starterForgeGrantedTypeMask, Record.forgeLevelProgress!.Count));
    }

    [Fact]
    public void Who_changes_clothes_decides_anew()
    {
        ForgeStarterPieces();
        ItemControl.GainItem(Hammer, 1);
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? forged));
        BattleGearType type = AllBattleGear.dictData![forged.gearName!].gearType;
        // The offer was made while a piece of this type was worn. Taking that piece off changes
        // what accepting would replace, so the first accept is refused.
        Assert.True(Gear.TryUnequipGear(GearTab.Unit, type));
        Assert.False(Gear.TryAcceptPendingForgeOffer(forged.instanceId, out _));
        // Reading the offer again is the only step between the refused accept and the one that
        // succeeds, so it is what brings the offer up to date with the loadout.
        Assert.True(Gear.TryGetPendingForgeOffer(forged.instanceId, out _, out _));
        Assert.True(Gear.TryAcceptPendingForgeOffer(forged.instanceId, out _));
    }

    [Fact]
    public void A_full_bag_takes_nothing_back_and_the_offer_stays()
    {
        ForgeStarterPieces();
        // With all five places worn, accepting has to put the replaced piece into the bag. Filling
        // every free place leaves no room for it.
        Own(Gear.GetStorageRemainingCapacity());
        ItemControl.GainItem(Hammer, 1);
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? forged));
        Assert.False(Gear.TryAcceptPendingForgeOffer(forged.instanceId, out _));
        Assert.True(Gear.HasPendingForgeOffer(forged.instanceId));
    }

    /// <summary>A piece whose row has left the table could be neither taken nor sold, and the anvil stood still for good.</summary>
    [Theory]
    [InlineData(GearSystem.StarterForgeArmorName)]
    [InlineData("battle_gear_armor_of_old")]
    public void An_offer_that_no_longer_exists_goes_and_the_hammer_comes_back(string name)
    {
        ItemControl.GainItem(Hammer, 5);
        Gear.TryForgeRandomGear(out UserGearArgs? weapon);
        Gear.TryAcceptPendingForgeOffer(weapon!.instanceId, out _);
        // Other types are accepted on the way until armor is offered, so the loop ends with the
        // armor offer still open. Its position after the weapon is not fixed, which is why the
        // numbers below are counted and not written down.
        UserGearArgs? forged;
        while (Gear.TryForgeRandomGear(out forged) && forged.gearName != GearSystem.StarterForgeArmorName) Gear.TryAcceptPendingForgeOffer(forged.instanceId, out _);
        // Forging already marks a type as granted, so the open armor is not among the unset bits.
        // If armor came third, 2 hammers and 2 missing types remain.
        int hammers = Gear.GetForgeHammerCount(), left = Enumerable.Range(0, 5).Count(bit => (Record.starterForgeGrantedTypeMask >> bit & 1) == 0);
        forged!.gearName = name;
        // The first case takes a real row out of the table. The second name was never in it, so
        // row is null and there is nothing to put back.
        AllBattleGear.dictData!.Remove(name, out BattleGearData? row);
        try
        {
            // Loading the record is what checks the offer: it is dropped, its hammer returned and
            // the armor mark cleared.
            GearSystem.SetUserData(Record);
            Assert.Equal(ForgeEntryState.Ready, Gear.GetForgeEntryState());
            Assert.Equal(hammers + 1, Gear.GetForgeHammerCount());
            Assert.False(Record.HasGrantedStarterForgeType(BattleGearType.Armor));
        }
        finally
        {
            // The table is static and shared with other tests, and the loop below forges armor
            // again, so the row must return even when an assertion fails.
            if (row != null) AllBattleGear.dictData[name] = row;
        }
        // One round more than the missing types, since armor has to be forged again: with 2
        // missing, 3 rounds use the 3 hammers.
        for (int i = 0; i <= left; i++)
        {
            Assert.True(Gear.TryForgeRandomGear(out forged));
            Assert.True(Gear.TryAcceptPendingForgeOffer(forged.instanceId, out _));
        }
        Assert.True(GearSystem.HasCompleteUnitLoadout());
    }

    /// <summary>Four pieces worn, no hammer, no offer: the anvil let nobody out until the program was closed.</summary>
    [Fact]
    public void A_damaged_offer_gives_its_hammer_back_and_holds_nobody()
    {
        ItemControl.GainItem(Hammer, 5);
        for (int i = 0; i < 5; i++)
        {
            Gear.TryForgeRandomGear(out UserGearArgs? forged);
            // The fifth piece is forged but not taken, so its offer is the one that gets damaged
            // below.
            if (i < 4) Gear.TryAcceptPendingForgeOffer(forged!.instanceId, out _);
        }
        Record.pendingForgeOffer!.previewGear!.rarity = (Rarity)99;
        GearSystem.SetUserData(Record);
        Assert.Equal((ForgeEntryState.Ready, 1), (Gear.GetForgeEntryState(), Gear.GetForgeHammerCount()));
        // The lock needs both a missing piece and a means to go on. With one hammer it holds, and
        // once that hammer is used up it opens although a place is still empty.
        Assert.True(GearSystem.IsStarterForgeNavigationLocked());
        ItemControl.UseItem(Hammer, 1, null);
        Assert.False(GearSystem.IsStarterForgeNavigationLocked());
        ItemControl.GainItem(Hammer, 1);
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? last));
        Assert.True(Gear.TryAcceptPendingForgeOffer(last.instanceId, out _));
        Assert.True(GearSystem.HasCompleteUnitLoadout());
    }

    /// <summary>The anvil used to hold a player again, without hammers for ever, when a place became empty later.</summary>
    [Fact]
    public void The_anvil_lets_go_for_good()
    {
        ForgeStarterPieces();
        // Set by hand to mark the guided start as over. After that an incomplete loadout no longer
        // brings the lock back.
        Record.hasQueuedStarterLoadoutCompleteSequence = true;
        Assert.True(Gear.TryUnequipGear(GearTab.Unit, BattleGearType.Ring));
        Assert.False(GearSystem.HasCompleteUnitLoadout());
        Assert.False(GearSystem.IsStarterForgeNavigationLocked());
    }

    [Fact]
    public void Weapon_categories_are_equally_likely()
    {
        ForgeStarterPieces();
        ItemControl.GainItem(Hammer, 3000);
        Dictionary<BattleWeaponCategory, int> counts = [];
        int weapons = 0;
        for (int i = 0; i < 3000; i++)
        {
            // Seeding each draw with its index makes the 3000 results the same in every run, so
            // the ranges below cannot fail by chance.
            Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? forged, new Random(i)));
            BattleGearData data = AllBattleGear.dictData![forged.gearName!];
            if (data.IsWeapon)
            {
                weapons++;
                counts[data.weaponCategory] = counts.GetValueOrDefault(data.weaponCategory) + 1;
            }
            // Selling closes the offer without touching bag or loadout. An open offer would be
            // returned again in the next round and counted twice.
            Assert.True(Gear.TrySellPendingForgeOffer(forged.instanceId, out _));
        }
        // One of five types gives about 600 weapons in 3000 draws, and six categories share them
        // at about 100 each.
        Assert.InRange(weapons, 500, 700);
        Assert.Equal(6, counts.Count);
        Assert.All(counts.Values, count => Assert.InRange(count, 60, 140));
    }

    [Fact]
    public void The_anvil_is_improved_by_coins_waiting_and_a_word()
    {
        // Exactly the price of two upgrades: 100 coins at level 1 and 2000 at level 2.
        ItemControl.GainItem(Coin, 2100);
        ItemControl.GainItem(Gem, 3);
        Assert.True(Gear.CanUpgradeForgeRarity());
        Assert.True(Gear.TryStartForgeRarityUpgrade());
        // The upgrade from level 1 takes 0 seconds, so it can be confirmed at once, but the level
        // still rises only with the confirmation.
        Assert.True(Gear.GetForgeRaritySnapshot().IsReadyToConfirm);
        Assert.True(Gear.TryConfirmForgeRarityUpgrade());
        Assert.Equal(2, Gear.GetForgeRaritySnapshot().Level);

        Assert.True(Gear.TryStartForgeRarityUpgrade());
        Assert.False(Gear.TryStartForgeRarityUpgrade());
        Assert.False(Gear.TryConfirmForgeRarityUpgrade());
        // One frame of 765 seconds is half of the 1530 that level 2 asks for.
        Frames(1, 765);
        GearRarityProgressionSnapshot half = Gear.GetForgeRaritySnapshot();
        Assert.Equal((0, 765L, 1, 0.5f), (half.OwnedCoin, half.RemainingSeconds, half.SkipGemCost, half.Progress));
        Assert.True(Gear.TrySkipForgeRarityUpgrade(out int gems));
        Assert.Equal(1, gems);
        // Skipping ends only the waiting. A second skip has nothing to shorten, and the level
        // still waits to be confirmed.
        Assert.False(Gear.TrySkipForgeRarityUpgrade(out _));
        Assert.True(Gear.TryConfirmForgeRarityUpgrade());
        Assert.Equal(3, Gear.GetForgeRaritySnapshot().Level);
    }

    [Fact]
    public void Waiting_that_is_over_is_told()
    {
        ItemControl.GainItem(Coin, 2000);
        Record.forgeRarityLevel = 2;
        List<bool> ready = [];
        EventManager.StartListening<GearRarityProgressionChangedArgs>(EventNameGear.EVENT_GEAR_RARITY_PROGRESSION_CHANGED, args => ready.Add(args.isReadyToConfirm));
        Gear.TryStartForgeRarityUpgrade();
        // 154 frames of 10 seconds make 1540, just past the 1530 needed. The list shows one event
        // at the start and one when the time is up, with no repeat in the frame after it.
        Frames(154, 10);
        Assert.Equal([false, true], ready);
    }
}
