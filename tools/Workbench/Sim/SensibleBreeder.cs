using HammerHatch.Guide;
using HammerHatch.Pets;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Somebody who keeps the nests warm, takes his rarest pets along, of as many elements as he has, lets the others go and feeds those who fight.
/// </summary>
internal static class SensibleBreeder
{
    /// <returns>Whether a pet hatched or grew.</returns>
    public static bool Visit()
    {
        if (!FeatureUtility.CheckIsUnlock(GrowPetConfig.FeatureName)) return false;
        GrowPetSystem nest = GrowPetSystem.Instance;
        if (nest.CanGrantFeatureUnlockEgg()) nest.TryGrantFeatureUnlockEgg(out _);
        while (nest.CanGachaWithOwnedToken() && nest.TryGachaEgg(out _, out _, out _)) { }
        bool isNew = Hatch(nest);
        // The first egg hatches at a tap.
        isNew |= Hatch(nest);
        if (isNew) Choose(nest);
        return Feed(nest) || isNew;
    }

    private static bool Hatch(GrowPetSystem nest)
    {
        bool hasHatched = false;
        for (int slot = 0; slot < nest.GetUnlockedEggSlotCount(); slot++)
        {
            if (nest.TryGetEggHatchSlotSnapshot(slot, out PetEggHatchSlotSnapshot? egg) && egg.state == PetEggHatchSlotState.AwaitingComplimentaryCompletion) nest.TrySkipEggHatch(slot, out _);
            hasHatched |= nest.TryClaimEggHatch(slot, out _);
        }
        while (nest.HasAvailableEggHatchSlot() && nest.TryGetHighestRarityOwnedEgg(out EggData? next) && nest.TryStartEggHatch(next.Name, out _)) { }
        return hasHatched;
    }

    /// <summary>Whoever leaves gives back what he ate.</summary>
    private static void Choose(GrowPetSystem nest)
    {
        // Three of one element strike half of all lands with half their strength.
        List<GrowPetEntry> pets = [.. nest.GetOwnedPets().OrderByDescending(static pet => pet.userPet.level).GroupBy(static pet => (pet.petData.rarity, pet.petData.unitData!.element))
            .SelectMany(static alike => alike.Select((pet, place) => (Pet: pet, Place: place))).OrderByDescending(static entry => entry.Pet.petData.rarity)
            .ThenBy(static entry => entry.Place).ThenByDescending(static entry => entry.Pet.userPet.level).Select(static entry => entry.Pet)];
        HashSet<string> best = [.. pets.Take(nest.GetUnlockedPetSlotCount()).Select(static pet => pet.userPet.instanceId)];
        foreach (GrowPetEntry pet in nest.GetEquippedPets())
            if (!best.Contains(pet.userPet.instanceId)) nest.TryUnequipPet(pet.userPet.instanceId);
        foreach (string pet in best)
            if (!nest.IsPetEquipped(pet)) nest.TryEquipPet(pet);
        // A few wait for the next place beside the hero.
        var leaving = new PetReleaseRequest();
        leaving.petInstanceIds.AddRange(pets.Skip(3).Select(static pet => pet.userPet.instanceId));
        if (leaving.petInstanceIds.Count > 0) nest.TryRelease(leaving, out _);
    }

    private static bool Feed(GrowPetSystem nest)
    {
        bool hasGrown = false;
        while (nest.GetEquippedPets().OrderBy(static pet => pet.userPet.level).FirstOrDefault(pet => nest.CanUpgradePetLevel(pet.userPet.instanceId)) is { } hungry
            && nest.TryUpgradePetOneLevel(hungry.userPet.instanceId, out _, out _)) hasGrown = true;
        return hasGrown;
    }
}
