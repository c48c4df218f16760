/*
 * Connects the pet system to the game's events: it keeps the red dots and the daily mating state
 * current, and sends out the pet events. Several events raised by this class come back to it
 * through StartListening, so a change to pets, eggs or nests refreshes the dot without the
 * changing method having to do so.
 */
using HammerHatch.Guide;

namespace HammerHatch.Pets;

// What the nest hears, and how it tells of its changes.
public sealed partial class GrowPetSystem
{
    private void StartListening()
    {
        Listen<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        Listen<PetCollectionChangedArgs>(EventNamePet.EVENT_PET_COLLECTION_CHANGED, RefreshPetRedDot);
        Listen<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, RefreshPetRedDot);
        Listen<PetEggSlotChangedArgs>(EventNamePet.EVENT_PET_EGG_SLOT_CHANGED, RefreshPetRedDot);
        Listen<PetEggCollectionChangedArgs>(EventNamePet.EVENT_PET_EGG_COLLECTION_CHANGED, RefreshPetRedDot);
        Listen<PetEggHatchChangedArgs>(EventNamePet.EVENT_PET_EGG_HATCH_CHANGED, RefreshPetRedDot);
    }

    /// <summary>
    /// Time alone can alter what the dot shows, for example when an egg becomes ready, so it is
    /// refreshed on each tick.
    /// </summary>
    private void OnTimeTick(TimeArgs args)
    {
        EnsureDailyMatingState(true);
        RedDotControl.Refresh(RedDotPet);
    }

    /// <summary>
    /// Only pet food and gacha tokens matter here; other items, and null args, refresh nothing.
    /// </summary>
    private void OnItemChanged(ItemChangeArgs? args)
    {
        if (args?.itemName == ItemConstant.MAT_PET_FOOD) RedDotControl.Refresh(RedDotPet);
        else if (args?.itemName == ItemConstant.TOKEN_GACHA) RedDotControl.Refresh(RedDotGacha);
    }

    /// <summary>
    /// Takes the base type of the args, which lets one handler serve five different events.
    /// </summary>
    private void RefreshPetRedDot(Core.EventArgs args) => RedDotControl.Refresh(RedDotPet);

    private static void RaiseCollectionChanged(string instanceId) =>
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_COLLECTION_CHANGED, new PetCollectionChangedArgs { instanceId = instanceId });

    private static void RaiseEggsChanged(string eggId, int count) =>
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_EGG_COLLECTION_CHANGED, new PetEggCollectionChangedArgs { eggId = eggId, count = count });

    private static void RaiseHatchChanged(int slotIndex) =>
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_EGG_HATCH_CHANGED, new PetEggHatchChangedArgs { slotIndex = slotIndex });

    /// <summary>The target of an action: its parts between colons.</summary>
    private static string Target(params ReadOnlySpan<object> parts) => string.Join(':', parts!);
}
