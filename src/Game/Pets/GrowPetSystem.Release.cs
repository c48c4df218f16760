/*
 * Trades pets and eggs for food in one step that is undone if the food cannot be granted.
 * TryRelease validates the request, removes what it names, grants the food, and tells listeners
 * once both have worked. PetReleaseRules decides what may go and supplies the action that puts it
 * back. The two food getters give the yield without changing anything themselves.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Rewards;

namespace HammerHatch.Pets;

// Pets and eggs that leave, with a packed lunch.
public sealed partial class GrowPetSystem
{
    /// <summary>Somebody who hears of it may want to let others go meanwhile.</summary>
    private bool isReleasing;

    /// <inheritdoc cref="PetReleaseRules.CanGo"/>
    public bool CanReleasePet(string? instanceId) => PetReleaseRules.CanGo(Record, instanceId);

    /// <summary>Food that a pet brings.</summary>
    public bool TryGetReleasePetFood(string? instanceId, out int petFoodCount)
    {
        // Null means no answer and becomes false; a pet worth 0 food would still give true.
        int? food = PetReleaseRules.FoodOf(Record, Tables, instanceId);
        petFoodCount = food ?? 0;
        return food != null;
    }

    /// <summary>Food that an egg brings.</summary>
    public bool TryGetReleaseEggFood(string? eggId, out int petFoodCount)
    {
        petFoodCount = 0;
        return Tables.FindEgg(eggId) is { } egg && GrowPetFormula.TryGetEggReleaseFood(egg.rarity, out petFoodCount);
    }

    /// <summary>Lets pets and eggs go for food: all of them, or none.</summary>
    public bool TryRelease(PetReleaseRequest? request, [NotNullWhen(true)] out PetReleaseResult? result)
    {
        result = null;
        UserPet record = Record;
        // Stands outside the try: a nested call that is turned away here must not reach the
        // finally, which would clear the flag of the release still running.
        if (isReleasing || !IsFeatureUnlocked()) return false;
        isReleasing = true;
        try
        {
            if (!PetReleaseRules.TryValidate(record, Tables, request, out int food)) return false;
            // Read before Remove, since afterwards the record may no longer list the pets that go,
            // and TellReleased needs their ids.
            string[] mating = [.. record.matingPetInstanceIds.Where(request!.petInstanceIds.Contains)];
            Action putBack = PetReleaseRules.Remove(record, request);
            RewardGrantResult? grant = null;
            // With 0 food no grant is tried and grant stays null, so the release succeeds without
            // the reward system. Otherwise a missing system counts as a failed grant.
            if (food > 0 && !(RewardSystem.TryGetInstance(out RewardSystem? rewards) && rewards.TryGrantBatch([new RewardArgs(ItemConstant.MAT_PET_FOOD, food, Rarity.Common)], null, out grant)))
            {
                putBack();
                return false;
            }
            result = new PetReleaseResult { petFoodCount = food, releasedPetCount = request.petInstanceIds.Count, releasedEggCount = request.eggCounts.Values.Sum() };
            TellReleased(request, mating, result);
            if (grant != null) RewardSystem.Instance.NotifyGrant(grant, triggerSaveAction: true);
            return true;
        }
        finally { isReleasing = false; }
    }

    private static void TellReleased(PetReleaseRequest request, string[] mating, PetReleaseResult result)
    {
        if (result.releasedPetCount > 0) RaiseCollectionChanged("");
        // Sends what is left, not what went: of 5 eggs with 2 released it tells 3, and 0 once the
        // kind is gone.
        foreach (string egg in request.eggCounts.Keys) RaiseEggsChanged(egg, userdata.FindEgg(egg)?.count ?? 0);
        foreach (string pet in mating) EventManager.TriggerEvent(EventNamePet.EVENT_PET_MATING_STATE_CHANGED, new PetMatingStateChangedArgs { instanceId = pet });
        ActionControl.OnTriggerAction(ActionPetCollectionUpdate, Target("release", result.releasedPetCount, result.releasedEggCount, result.petFoodCount));
    }
}
