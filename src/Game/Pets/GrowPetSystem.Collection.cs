/*
 * Looks up the player's pets, lists pets and eggs together, locks pets and raises their levels
 * with food. Reads join the saved record with the loaded tables through PetRules, so a pet whose
 * kind the tables lack is not found by id. Feeding runs through TryGetPetUpgradeCost for the
 * price, GrowPetFormula for the resulting level and ItemControl for the payment; only then is the
 * saved pet changed and the event raised. The entries hand out the live saved pet, so writing to
 * entry.userPet changes the record itself.
 */
using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Pets;

// Owned pets, and how they grow: food is experience.
public sealed partial class GrowPetSystem
{
    /// <summary>
    /// Falls back to 100 while no config is loaded.
    /// </summary>
    public static int PetExperiencePerLevel => GrowPetConfig.Current?.petExperiencePerLevel ?? 100;

    public static int GetPetExperienceRequired(int currentLevel) => GrowPetFormula.GetPetExperienceRequired(currentLevel, GrowPetConfig.Current);

    /// <summary>All pets whose kind the table knows, in the order in which they came.</summary>
    public List<GrowPetEntry> GetOwnedPets()
    {
        PetTables tables = Tables;
        // Entry gives null for a pet that cannot be shown, and OfType drops those nulls while
        // keeping the order.
        return [.. Record.petInstances.Select(pet => PetRules.Entry(pet, tables)).OfType<GrowPetEntry>()];
    }

    /// <summary>
    /// Counts saved pets without asking the tables, so it can be higher than the length of
    /// GetOwnedPets.
    /// </summary>
    public int GetOwnedPetCount() => Record.petInstances.Count;

    public bool IsPetDiscovered(string? petId) => Record.IsPetDiscovered(petId);

    public bool TryGetPet(string? instanceId, [NotNullWhen(true)] out GrowPetEntry? entry)
    {
        entry = PetRules.Find(Record, Tables, instanceId);
        return entry != null;
    }

    /// <inheritdoc cref="PetRules.ListAll"/>
    public List<GrowPetInventoryEntry> GetInventoryEntries()
    {
        UserPet record = Record;
        PetTables tables = Tables;
        // Without an egg table every stack would look unknown, so the check waits until one is
        // loaded. The key holds the egg id, which keeps repeated listings from logging the same
        // egg again.
        if (tables.Eggs != null)
            foreach (UserPetEgg egg in record.eggs)
                if (tables.FindEgg(egg.eggId) == null) warnings.Once("egg:" + egg.eggId, "missing EggData [" + egg.eggId + "]");
        return PetRules.ListAll(record, tables);
    }

    /// <summary>All that one could let go. Whoever fights or is protected is listed too.</summary>
    public List<GrowPetInventoryEntry> GetReleaseEntries() => GetInventoryEntries();

    public bool TryTogglePetLocked(string? instanceId, out bool isLocked)
    {
        isLocked = false;
        if (!TryGetPet(instanceId, out GrowPetEntry? entry)) return false;
        isLocked = entry.userPet.isLocked = !entry.userPet.isLocked;
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_LOCK_CHANGED, new PetLockChangedArgs { instanceId = instanceId!, isLocked = isLocked });
        ActionControl.OnTriggerAction(ActionPetCollectionUpdate, Target("lock", instanceId!, isLocked ? 1 : 0));
        return true;
    }

    /// <summary>All that the page of a pet shows.</summary>
    public bool TryGetPetInfo(string? instanceId, [NotNullWhen(true)] out GrowPetInfoSnapshot? snapshot)
    {
        snapshot = TryGetPet(instanceId, out GrowPetEntry? entry) ? PetInfoRules.Describe(entry, Tables) : null;
        return snapshot != null;
    }

    /// <summary>Level and experience after so much food.</summary>
    public bool TryGetPetLevelPreview(string? instanceId, int additionalExperience, out int targetLevel, out int targetExperience)
    {
        // These values stand when the pet is not found, because the formula is then never reached.
        targetLevel = 1;
        targetExperience = 0;
        return TryGetPet(instanceId, out GrowPetEntry? entry)
            && GrowPetFormula.TryCalculatePetLevelResult(entry.userPet.level, entry.userPet.experience, additionalExperience, out targetLevel, out targetExperience, GrowPetConfig.Current);
    }

    /// <summary>Food for the next level, and how much of it is missing.</summary>
    public bool TryGetPetUpgradeCost(string? instanceId, out int requiredPetFood, out int missingPetFood)
    {
        // A need of 0 makes the method answer false, both for an unknown pet and for one that the
        // formula asks no food for.
        requiredPetFood = TryGetPet(instanceId, out GrowPetEntry? entry) ? GrowPetFormula.GetPetFoodToNextLevel(entry.userPet.level, entry.userPet.experience, GrowPetConfig.Current) : 0;
        // With 30 needed and 12 owned, 18 are missing; with 50 owned the difference is negative
        // and becomes 0.
        missingPetFood = Math.Max(0, requiredPetFood - ItemControl.CountOwned(ItemConstant.MAT_PET_FOOD));
        return requiredPetFood > 0;
    }

    public bool CanUpgradePetLevel(string? instanceId) =>
        IsFeatureUnlocked() && ItemSystem.IsInitialized && TryGetPetUpgradeCost(instanceId, out _, out int missing) && missing == 0;

    /// <summary>Whether the food would do for any pet.</summary>
    public bool CanUpgradeAnyPetLevel()
    {
        int food = ItemControl.CountOwned(ItemConstant.MAT_PET_FOOD);
        if (food < 1) return false;
        // Each pet is tried with the whole stock by itself, so true means that one of them can
        // rise, not that the food does for several.
        foreach (UserPetInstance pet in Record.petInstances)
            if (GrowPetFormula.TryCalculatePetLevelResult(pet.level, pet.experience, food, out int level, out _, GrowPetConfig.Current) && level > pet.level) return true;
        return false;
    }

    /// <summary>Feeds a pet up to its next level, or says what is missing.</summary>
    public bool TryUpgradePetOneLevel(string? instanceId, [NotNullWhen(true)] out PetLevelChangedArgs? changedArgs, out int missingPetFood)
    {
        changedArgs = null;
        missingPetFood = 0;
        if (!TryGetPet(instanceId, out GrowPetEntry? entry)) return false;
        if (!ItemSystem.TryGetInstance(out ItemSystem? items))
        {
            PetWarnings.Say("ItemSystem is unavailable for pet food upgrade");
            return false;
        }
        if (!TryGetPetUpgradeCost(instanceId, out int need, out missingPetFood)) return false;
        if (missingPetFood > 0)
        {
            items.ShowNotEnoughItemToast(ItemConstant.MAT_PET_FOOD, missingPetFood);
            return false;
        }
        UserPetInstance pet = entry.userPet;
        // The new level is worked out before the payment, so a failing formula costs no food.
        if (!GrowPetFormula.TryCalculatePetLevelResult(pet.level, pet.experience, need, out int level, out int experience, GrowPetConfig.Current)
            || !ItemControl.TryPay(ItemConstant.MAT_PET_FOOD, need)) return false;
        // Built before the pet is written, since oldLevel, oldExperience and levelGain are read
        // from its present values.
        changedArgs = new PetLevelChangedArgs
        {
            instanceId = instanceId!, oldLevel = pet.level, oldExperience = pet.experience, newLevel = level, newExperience = experience,
            gainedExperience = need, levelGain = level - pet.level, consumedPetFoodCount = need,
        };
        (pet.level, pet.experience) = (level, experience);
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_LEVEL_CHANGED, changedArgs);
        ActionControl.OnTriggerAction(ActionPetGrowthUpdate, Target(instanceId!, need, changedArgs.levelGain));
        return true;
    }
}
