using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>This part: what makes the player stronger or weaker.</summary>
public sealed partial class PowerSystem
{
    private readonly Listeners listeners = new();

    private void StartListening()
    {
        listeners.End();
        listeners.Add<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, OnGearLoadoutChanged);
        listeners.Add<GrowChangedArgs>(EventNameGrow.EVENT_GROW_CHANGED, OnGrowChanged);
        listeners.Add<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, OnPetEquippedChanged);
        listeners.Add<PetLevelChangedArgs>(EventNamePet.EVENT_PET_LEVEL_CHANGED, OnPetLevelChanged);
        listeners.Add<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountEquippedChanged);
        listeners.Add<MountCollectionChangedArgs>(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, OnMountCollectionChanged);
    }

    private void OnGearLoadoutChanged(GearLoadoutChangedArgs? args)
    {
        if (args is { tab: GearTab.Unit }) RefreshPlayerPower(showToast: true);
    }

    private void OnGrowChanged(GrowChangedArgs? args) => RefreshPlayerPower(showToast: true);

    private void OnPetEquippedChanged(PetEquippedChangedArgs? args) => RefreshPlayerPower(showToast: true);

    private void OnPetLevelChanged(PetLevelChangedArgs? args)
    {
        if (args != null && GrowPetSystem.TryGetInstance(out GrowPetSystem? pets) && pets.IsPetEquipped(args.instanceId)) RefreshPlayerPower(showToast: true);
    }

    private void OnMountEquippedChanged(MountEquippedChangedArgs? args) => RefreshPlayerPower(showToast: true);

    private void OnMountCollectionChanged(MountCollectionChangedArgs? args)
    {
        if (args != null) RefreshPlayerPower(showToast: true);
    }
}
