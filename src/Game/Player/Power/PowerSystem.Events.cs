/*
 * Turns changes in gear, practice, pets and mounts into a new count of the player's power.
 * StartListening ties each event to a handler, and a handler that finds the change relevant calls
 * RefreshPlayerPower, which counts everything from the start instead of applying a difference.
 * They all ask for a notice, but none appears when the total comes out the same.
 */
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Pets;

namespace HammerHatch.Player;

/// <summary>This part: what makes the player stronger or weaker.</summary>
public sealed partial class PowerSystem
{
    private void StartListening()
    {
        Listen<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, OnGearLoadoutChanged);
        Listen<GrowChangedArgs>(EventNameGrow.EVENT_GROW_CHANGED, OnGrowChanged);
        Listen<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, OnPetEquippedChanged);
        Listen<PetLevelChangedArgs>(EventNamePet.EVENT_PET_LEVEL_CHANGED, OnPetLevelChanged);
        Listen<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountEquippedChanged);
        Listen<MountCollectionChangedArgs>(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, OnMountCollectionChanged);
    }

    private void OnGearLoadoutChanged(GearLoadoutChangedArgs? args)
    {
        // Changes on other gear tabs don't count here, and missing arguments fail the pattern too.
        if (args is { tab: GearTab.Unit }) RefreshPlayerPower(showToast: true);
    }

    private void OnGrowChanged(GrowChangedArgs? args) => RefreshPlayerPower(showToast: true);

    private void OnPetEquippedChanged(PetEquippedChangedArgs? args) => RefreshPlayerPower(showToast: true);

    private void OnPetLevelChanged(PetLevelChangedArgs? args)
    {
        // Only pets at the player's side add to the total, so a level gained by another pet needs
        // no count.
        if (args != null && GrowPetSystem.TryGetInstance(out GrowPetSystem? pets) && pets.IsPetEquipped(args.instanceId)) RefreshPlayerPower(showToast: true);
    }

    private void OnMountEquippedChanged(MountEquippedChangedArgs? args) => RefreshPlayerPower(showToast: true);

    private void OnMountCollectionChanged(MountCollectionChangedArgs? args)
    {
        if (args != null) RefreshPlayerPower(showToast: true);
    }
}
