/*
 * Puts a loaded pet record into a shape that other code can rely on: no null lists, numbers in
 * range, and references to owned pets alone. EnsureValid runs the steps, and their order matters.
 * Old data is migrated first, then missing lists are filled in, then the pets are repaired. The
 * set of ids that RepairPets hands out is what the mating and fighter lists are checked against
 * afterwards.
 */
using HammerHatch.Stats;

namespace HammerHatch.Pets;

// Brings a loaded record into order, whatever it holds. What needs the tables, PetReadiness does.
public partial class UserPet
{
    /// <summary>Migrates and repairs. Whether anything changed that must be saved.</summary>
    public bool EnsureValid()
    {
        bool changed = MigrateRenamedGachaProgress();
        // The |= runs its right side even when changed is already true, so no repair is skipped;
        // || would stop at the first change.
        changed |= MigrateData();
        starterVersion = Math.Max(0, starterVersion);
        featureUnlockEggRewardVersion = Math.Max(0, featureUnlockEggRewardVersion);
        complimentaryFeatureEggHatchCredits = Math.Max(0, complimentaryFeatureEggHatchCredits);
        lastMatingRefreshUtcDay = Math.Max(0, lastMatingRefreshUtcDay);
        // Must be settled before RepairHatchTasks, which drops eggs from nests beyond this count.
        unlockedEggSlotCount = Math.Clamp(unlockedEggSlotCount, 1, GrowPetConfig.SlotCount);
        // A save can hold null where the type says there is none, and the steps below walk these
        // lists unchecked.
        petInstances ??= [];
        discoveredPetIds ??= [];
        eggs ??= [];
        eggHatchTasks ??= [];
        equippedPetInstanceIds ??= [];
        matingPetInstanceIds ??= [];
        equippedPetInstanceId ??= "";
        changed |= RepairMatingBatches();
        changed |= RepairPets(out HashSet<string> ids);
        changed |= NormalizeDiscoveredPets();
        KeepOwnedOnce(matingPetInstanceIds, ids);
        MergeEggs();
        RepairHatchTasks();
        // Needed for records already at the present version, where MigrateData returns before its
        // own limits. Level 0 with experience 5 becomes level 1 with 5.
        if (gachaLevel < 1 || gachaExperience < 0)
        {
            gachaLevel = Math.Max(1, gachaLevel);
            gachaExperience = Math.Max(0, gachaExperience);
            changed = true;
        }
        // Carries over the single fighter of an older save. It is tested before the list is
        // cleaned, so a list that held nothing but unowned ids ends up empty and is not refilled
        // from here.
        if (equippedPetInstanceIds.Count == 0 && ids.Contains(equippedPetInstanceId)) equippedPetInstanceIds.Add(equippedPetInstanceId);
        KeepOwnedOnce(equippedPetInstanceIds, ids);
        // Cut after repeated and unowned ids are gone, so those do not use up a place.
        if (equippedPetInstanceIds.Count > GrowPetConfig.SlotCount) equippedPetInstanceIds.RemoveRange(GrowPetConfig.SlotCount, equippedPetInstanceIds.Count - GrowPetConfig.SlotCount);
        SyncLegacyEquippedPet();
        return changed;
    }

    /// <summary>Keeps the member that older versions read.</summary>
    public void SyncLegacyEquippedPet() => equippedPetInstanceId = equippedPetInstanceIds.Count > 0 ? equippedPetInstanceIds[0] : "";

    /// <summary>Names each kind once, also those of all pets. Whether the list changed.</summary>
    public bool NormalizeDiscoveredPets()
    {
        // Relies on RepairPets having removed null pets and pets without a kind. Saved order comes
        // first, then missing kinds of owned pets: a, a, b with pets b and c gives a, b, c.
        HashSet<string> seen = new(StringComparer.Ordinal);
        List<string> kinds = [];
        foreach (string? id in discoveredPetIds)
            if (!string.IsNullOrEmpty(id) && seen.Add(id)) kinds.Add(id);
        foreach (UserPetInstance pet in petInstances)
            if (seen.Add(pet.petId)) kinds.Add(pet.petId);
        // Compares order as well as content, so a list already in order is left alone and asks for
        // no save.
        if (kinds.SequenceEqual(discoveredPetIds)) return false;
        discoveredPetIds = kinds;
        return true;
    }

    /// <summary>An id that is not among the given ones.</summary>
    public static string CreateUniqueInstanceId(IReadOnlySet<string> ids) => SavedId.NewBeside(ids);

    private bool RepairPets(out HashSet<string> ids)
    {
        bool changed = false;
        ids = new(StringComparer.Ordinal);
        // Goes backwards so that RemoveAt does not shift pets still to be visited.
        for (int i = petInstances.Count - 1; i >= 0; i--)
        {
            if (petInstances[i] is not { } pet || string.IsNullOrEmpty(pet.petId))
            {
                petInstances.RemoveAt(i);
                continue;
            }
            // Of two with one id the later one keeps it.
            if (string.IsNullOrEmpty(pet.instanceId) || !ids.Add(pet.instanceId)) ids.Add(pet.instanceId = CreateUniqueInstanceId(ids));
            if (pet.gender is not (PetGender.Male or PetGender.Female)) pet.gender = PetGender.Unknown;
            pet.activeSkillId ??= "";
            pet.passiveSkillIds ??= [];
            pet.skillRollVersion = Math.Max(0, pet.skillRollVersion);
            // Looks at the values before the lines below correct them; later a level of 0 would
            // already read 1.
            changed |= pet.attributes == null || pet.level < 1 || pet.experience < 0;
            pet.attributes ??= [];
            changed |= UserAttributeValue.Normalize(pet.attributes!, UserAttributeValue.MaxConfiguredCount);
            pet.level = Math.Max(1, pet.level);
            pet.experience = Math.Max(0, pet.experience);
        }
        return changed;
    }

    /// <summary>Puts eggs of one kind together.</summary>
    private void MergeEggs()
    {
        // Counts the finished entries at the front of the same list. From a 2, b 0, a 3, c 1 the
        // front becomes a 5, c 1, and the rest is cut off at the end.
        int kept = 0;
        for (int i = 0; i < eggs.Count; i++)
        {
            if (eggs[i] is not { count: > 0 } egg || string.IsNullOrEmpty(egg.eggId)) continue;
            // Searches the finished front alone, so an egg never finds itself. Sums are made as
            // long and stop at the int limit.
            int first = eggs.FindIndex(0, kept, other => other.eggId == egg.eggId);
            if (first < 0) eggs[kept++] = egg;
            else eggs[first].count = (int)Math.Min(int.MaxValue, (long)eggs[first].count + egg.count);
        }
        eggs.RemoveRange(kept, eggs.Count - kept);
    }

    private void RepairHatchTasks()
    {
        // Of two eggs in one nest the later in the list stays, as the walk goes backwards. The
        // nest is marked as taken last of all, so an entry dropped for another reason does not
        // block it.
        HashSet<int> taken = [];
        for (int i = eggHatchTasks.Count - 1; i >= 0; i--)
            if (eggHatchTasks[i] is not { finishTimestamp: >= 1 } task || task.slotIndex < 0 || task.slotIndex >= unlockedEggSlotCount
                || string.IsNullOrEmpty(task.eggId) || !taken.Add(task.slotIndex)) eggHatchTasks.RemoveAt(i);
    }

    private bool RepairMatingBatches()
    {
        bool changed = matingCandidateBatches == null;
        matingCandidateBatches ??= [];
        // Removes null batches too, which lets the loop below use each one without a check.
        changed |= matingCandidateBatches.RemoveAll(batch => string.IsNullOrEmpty(batch?.sourceInstanceId)) > 0;
        foreach (UserPetMatingCandidateBatch batch in matingCandidateBatches)
        {
            batch.utcDay = Math.Max(0, batch.utcDay);
            changed |= batch.candidates == null;
            batch.candidates ??= [];
            // Null candidates must go before the loop that fills in their members.
            changed |= batch.candidates.RemoveAll(candidate => candidate == null) > 0;
            foreach (UserPetMatingCandidate candidate in batch.candidates)
            {
                candidate.userName ??= "";
                candidate.petId ??= "";
                candidate.currentEggId ??= "";
                candidate.nextEggId ??= "";
                candidate.avatarSeed = Math.Max(1, candidate.avatarSeed);
                candidate.currentRarityChance = Math.Clamp(candidate.currentRarityChance, 0, 100);
            }
        }
        return changed;
    }

    /// <summary>Leaves only ids of owned pets, each once.</summary>
    private static void KeepOwnedOnce(List<string> list, HashSet<string> owned)
    {
        // The first of equal ids stays and the order is kept, which matters for fighters, whose
        // position is their place. With a and b owned, b, x, a, b becomes b, a.
        HashSet<string> seen = new(StringComparer.Ordinal);
        list.RemoveAll(id => string.IsNullOrEmpty(id) || !owned.Contains(id) || !seen.Add(id));
    }
}
