namespace HammerHatch.Pets;

/// <summary>Lets pets and eggs go for food. A request is fulfilled as a whole or not at all.</summary>
public static class PetReleaseRules
{
    /// <summary>Whether all of them may go.</summary>
    /// <param name="food">What they bring together.</param>
    public static bool TryValidate(UserPet record, PetTables tables, PetReleaseRequest? request, out int food)
    {
        food = 0;
        if (request == null || request.petInstanceIds.Count + request.eggCounts.Count == 0) return false;
        long sum = 0, units = 0;
        HashSet<string> seen = new(StringComparer.Ordinal);
        foreach (string? id in request.petInstanceIds)
        {
            if (string.IsNullOrEmpty(id) || !seen.Add(id) || !CanGo(record, id) || FoodOf(record, tables, id) is not { } own) return false;
            sum += own;
        }
        foreach ((string id, int count) in request.eggCounts)
        {
            if (count < 1 || !(record.FindEgg(id)?.count >= count) || tables.FindEgg(id) is not { } egg || !GrowPetFormula.TryGetEggReleaseFood(egg.rarity, out int own)) return false;
            sum += (long)own * count;
            units += count;
        }
        if (sum > int.MaxValue || units > int.MaxValue) return false;
        food = (int)sum;
        return true;
    }

    /// <summary>Neither protected nor among the fighters.</summary>
    public static bool CanGo(UserPet record, string? instanceId) =>
        record.Find(instanceId) is { isLocked: false } && !record.equippedPetInstanceIds.Contains(instanceId!);

    /// <summary>What a pet brings; null for one that cannot be counted.</summary>
    public static int? FoodOf(UserPet record, PetTables tables, string? instanceId) =>
        PetRules.Find(record, tables, instanceId) is { userPet: var pet } entry
        && GrowPetFormula.TryGetPetReleaseFood(entry.Rarity, pet.level, pet.experience, out int food, tables.Config) ? food : null;

    /// <summary>Takes them out of the record.</summary>
    /// <returns>Puts everything back as it was.</returns>
    public static Action Remove(UserPet record, PetReleaseRequest request)
    {
        UserPetInstance[] pets = [.. record.petInstances];
        string[] mating = [.. record.matingPetInstanceIds];
        UserPetEgg[] eggs = [.. record.eggs.Select(egg => new UserPetEgg { eggId = egg.eggId, count = egg.count })];

        HashSet<string> gone = new(request.petInstanceIds, StringComparer.Ordinal);
        record.petInstances.RemoveAll(pet => gone.Contains(pet.instanceId));
        record.matingPetInstanceIds.RemoveAll(gone.Contains);
        foreach ((string id, int count) in request.eggCounts) EggRules.Take(record, record.FindEgg(id)!, count);
        return () =>
        {
            Refill(record.petInstances, pets);
            Refill(record.matingPetInstanceIds, mating);
            Refill(record.eggs, eggs);
        };
    }

    private static void Refill<T>(List<T> list, T[] items)
    {
        list.Clear();
        list.AddRange(items);
    }
}
