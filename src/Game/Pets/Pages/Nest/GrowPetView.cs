/*
 * Keeps the nest page in step with the pet system. RefreshUI draws food, battle stands, egg nests
 * and inventory, while OnShow subscribes to events that redraw just the parts they touch. What is
 * drawn is read from the system; the view itself remembers only two guide targets and whether it
 * is just opening. Clicks call the system and draw nothing themselves.
 */
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>The nest: who fights, what hatches, who waits. It holds no state, and asks the system again at each change.</summary>
public sealed partial class GrowPetView : TabPage
{
    private const string UnlockEggTarget = "btn_pet_unlock_egg", RecommendedTarget = "btn_pet_recommended_unequipped", FreeNestTarget = "btn_pet_free_hatch_nest";

    /// <summary>At what a guide points: the egg that came with the nest, and the first pet that could fight.</summary>
    private GrowPetInventoryEntry? unlockEgg, recommended;

    /// <summary>
    /// Raised in OnShow and lowered by the first inventory fill after it, so only that fill is told
    /// that the page is opening.
    /// </summary>
    private bool isOpening;

    public required ListView<GrowPetInventoryEntry, GrowPetSlotView> Inventory { get; init; }

    public required Label textPetFoodCount { get; init; }

    public required GrowPetBattleSlotView[] battleSlots { get; init; }

    public required GrowPetEggSlotView[] eggSlots { get; init; }

    public override void Refresh() => RefreshUI();

    public void RefreshUI()
    {
        // Without a system nothing is drawn, and the page keeps what it showed before.
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) return;
        RefreshPetFoodCount();
        RefreshBattleSlots(system);
        RefreshEggSlots(system);
        RefreshInventoryList(system);
    }

    protected override void OnShow()
    {
        isOpening = true;
        Listen<PetCollectionChangedArgs>(EventNamePet.EVENT_PET_COLLECTION_CHANGED, _ => RefreshUI());
        Listen<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, _ => RefreshUI());
        Listen<PetEggSlotChangedArgs>(EventNamePet.EVENT_PET_EGG_SLOT_CHANGED, _ => RefreshEggSlots(GrowPetSystem.Instance));
        Listen<PetEggHatchChangedArgs>(EventNamePet.EVENT_PET_EGG_HATCH_CHANGED, _ => RefreshEggSlots(GrowPetSystem.Instance));
        Listen<PetEggCollectionChangedArgs>(EventNamePet.EVENT_PET_EGG_COLLECTION_CHANGED, _ =>
        {
            RefreshInventoryList(GrowPetSystem.Instance);
            RefreshEggSlots(GrowPetSystem.Instance);
        });
        // Only the list is told to refresh: the entries are not fetched again, so the guide
        // targets stay as they are.
        Listen<PetLevelChangedArgs>(EventNamePet.EVENT_PET_LEVEL_CHANGED, _ => Inventory.Refresh());
        Listen<PetLockChangedArgs>(EventNamePet.EVENT_PET_LOCK_CHANGED, OnLockChanged);
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, args =>
        {
            // Food redraws only its own number, gems redraw the nests; any other item, or missing
            // args, changes nothing.
            if (args?.itemName == ItemConstant.MAT_PET_FOOD) RefreshPetFoodCount();
            else if (args?.itemName == ItemConstant.CURRENCY_GEM) RefreshEggSlots(GrowPetSystem.Instance);
        });
    }

    private void RefreshPetFoodCount() => textPetFoodCount.Text = LocalForm.Whole(ItemControl.CountOwned(ItemConstant.MAT_PET_FOOD));

    private void RefreshBattleSlots(GrowPetSystem system)
    {
        List<GrowPetEntry> fighters = system.GetEquippedPets();
        // -1 matches no index, so without a free stand none is marked as the next one.
        if (!system.TryGetNextPetEquipSlotIndex(out int next)) next = -1;
        for (int i = 0; i < battleSlots.Length; i++)
            battleSlots[i].SetData(system.IsPetSlotUnlocked(i), GrowPetConfig.GetPetSlotUnlockLevelLabel(i), fighters.ElementAtOrDefault(i), i == next);
    }

    /// <summary>Shows all nests that the player has, and the first that he could buy.</summary>
    private void RefreshEggSlots(GrowPetSystem system)
    {
        // The target is the nest to which a guide points. The first that awaits its complimentary
        // completion wins, even over a completed one before it: with nest 0 completed and nest 1
        // awaiting, the target goes from 0 to 1 and then stays. Without such a nest it is the
        // first completed one, or -1 for none.
        int owned = system.GetUnlockedEggSlotCount(), target = -1;
        bool isFree = false;
        for (int i = 0; i < eggSlots.Length; i++)
        {
            PetEggHatchSlotSnapshot? nest = null;
            // With one nest owned, indices 0 and 1 are shown and 2 is hidden. The snapshot is
            // asked for only within that range, and the code below relies on it wherever isShown
            // is true.
            bool isShown = i <= owned && system.TryGetEggHatchSlotSnapshot(i, out nest);
            eggSlots[i].Object.Active = isShown;
            if (!isShown) continue;
            eggSlots[i].SetData(nest!);
            // Whoever left the game between the free tap and the hatching is led on to the egg that is ready.
            if (!isFree && nest!.state == PetEggHatchSlotState.AwaitingComplimentaryCompletion) (target, isFree) = (i, true);
            else if (target < 0 && nest!.state == PetEggHatchSlotState.Completed) target = i;
        }
        // The nest on offer takes a place too, as long as there is one left: with one of three
        // owned, two are placed; with all three owned, still three.
        PlaceNests(Math.Min(owned + 1, eggSlots.Length));
        // Needs a pass of its own, as a later nest can still take the target over in the loop
        // above. Each nest is written, hidden ones too, so that no old mark stays behind.
        for (int i = 0; i < eggSlots.Length; i++) eggSlots[i].SetTutorialTarget(i == target ? FreeNestTarget : "");
    }

    private void RefreshInventoryList(GrowPetSystem system)
    {
        List<GrowPetInventoryEntry> entries = system.GetInventoryEntries();
        EggData? gift = GrowPetConfig.Current?.featureUnlockRewardEgg;
        bool hasFreeStand = system.TryGetNextPetEquipSlotIndex(out _);
        // Both targets must be set before Fill, because ShowCell compares entries with them. A pet
        // is recommended only while a stand is free, and then it is the first in the list that is
        // not equipped.
        unlockEgg = entries.Find(entry => entry.eggEntry != null && entry.eggEntry.eggData == gift);
        recommended = hasFreeStand ? entries.Find(entry => entry.petEntry != null && !system.IsPetEquipped(entry.petEntry.userPet.instanceId)) : null;
        Inventory.Fill(entries, isOpening);
        isOpening = false;
    }

    private void ShowCell(GrowPetSlotView cell, GrowPetInventoryEntry entry)
    {
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) cell.SetData(entry, system);
        cell.SetTutorialTarget(entry == unlockEgg ? UnlockEggTarget : entry == recommended ? RecommendedTarget : "");
    }

    private void OnLockChanged(PetLockChangedArgs args)
    {
        // Changes the lock on the cell in place, without a new fill. Eggs have no pet entry, and
        // an entry may have no cell at the moment; both are passed over.
        for (int i = 0; i < Inventory.Items.Count; i++)
            if (Inventory.Items[i].petEntry?.userPet.instanceId == args.instanceId && Inventory.CellOf(i) is { } cell) cell.Cell.IsLocked = args.isLocked;
    }

    private static void OnEntryClicked(GrowPetInventoryEntry entry)
    {
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) return;
        if (entry.petEntry is { } pet) system.OpenPetInfo(pet.userPet.instanceId);
        else if (entry.eggEntry is { } egg) system.OpenEggHatch(egg.eggData.EggId);
    }

    private static void OnNestClicked(int index)
    {
        // The state is read at the click and not taken from what was drawn. The order of the
        // branches counts: once locked and all other non-empty states are dealt with, the last two
        // are left for empty nests, with or without an egg to put in.
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? system) || !system.TryGetEggHatchSlotSnapshot(index, out PetEggHatchSlotSnapshot? nest)) return;
        if (nest.state == PetEggHatchSlotState.Locked) system.TryUnlockEggSlot(index);
        else if (nest.state != PetEggHatchSlotState.Empty) system.OpenEggHatchSlot(index);
        else if (nest.hasInventoryEgg) system.OpenHighestRarityEggHatchForSlot(index);
        // Whoever taps an empty nest and has no egg wants one.
        else system.OpenPetGacha();
    }
}
