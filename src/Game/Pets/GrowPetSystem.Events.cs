using HammerHatch.Guide;

namespace HammerHatch.Pets;

// What the nest hears, and how it tells of its changes.
public sealed partial class GrowPetSystem
{
    private void StartListening()
    {
        EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        EventManager.StartListening<PetCollectionChangedArgs>(EventNamePet.EVENT_PET_COLLECTION_CHANGED, RefreshPetRedDot);
        EventManager.StartListening<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, RefreshPetRedDot);
        EventManager.StartListening<PetEggSlotChangedArgs>(EventNamePet.EVENT_PET_EGG_SLOT_CHANGED, RefreshPetRedDot);
        EventManager.StartListening<PetEggCollectionChangedArgs>(EventNamePet.EVENT_PET_EGG_COLLECTION_CHANGED, RefreshPetRedDot);
        EventManager.StartListening<PetEggHatchChangedArgs>(EventNamePet.EVENT_PET_EGG_HATCH_CHANGED, RefreshPetRedDot);
    }

    private void StopListening()
    {
        EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
        EventManager.StopListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        EventManager.StopListening<PetCollectionChangedArgs>(EventNamePet.EVENT_PET_COLLECTION_CHANGED, RefreshPetRedDot);
        EventManager.StopListening<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, RefreshPetRedDot);
        EventManager.StopListening<PetEggSlotChangedArgs>(EventNamePet.EVENT_PET_EGG_SLOT_CHANGED, RefreshPetRedDot);
        EventManager.StopListening<PetEggCollectionChangedArgs>(EventNamePet.EVENT_PET_EGG_COLLECTION_CHANGED, RefreshPetRedDot);
        EventManager.StopListening<PetEggHatchChangedArgs>(EventNamePet.EVENT_PET_EGG_HATCH_CHANGED, RefreshPetRedDot);
    }

    private void OnTimeTick(TimeArgs args)
    {
        EnsureDailyMatingState(true);
        RedDotControl.Refresh(RedDotPet);
    }

    private void OnItemChanged(ItemChangeArgs? args)
    {
        if (args?.itemName == ItemConstant.MAT_PET_FOOD) RedDotControl.Refresh(RedDotPet);
        else if (args?.itemName == ItemConstant.TOKEN_GACHA) RedDotControl.Refresh(RedDotGacha);
    }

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
