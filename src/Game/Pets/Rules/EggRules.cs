namespace HammerHatch.Pets;

/// <summary>Eggs, and the nests in which they are kept warm. Nothing runs: how a nest stands follows from its egg and the clock.</summary>
public static class EggRules
{
    /// <summary>Adds eggs to their stack; null where there is no such egg or the stack is full.</summary>
    /// <param name="fault">What is wrong with the stack; "" for the rest.</param>
    public static UserPetEgg? Add(UserPet record, PetTables tables, string? eggId, int count, out string fault)
    {
        fault = "";
        if (count < 1 || tables.FindEgg(eggId) is not { } egg) return null;
        UserPetEgg? stack = record.FindEgg(egg.EggId);
        if (stack?.count > int.MaxValue - count)
        {
            fault = OverflowOf(egg);
            return null;
        }
        if (stack == null) record.eggs.Add(stack = new UserPetEgg { eggId = egg.EggId });
        stack.count += count;
        return stack;
    }

    public static string OverflowOf(EggData egg) => "egg count overflow [" + egg.EggId + "]";

    /// <summary>Takes eggs out of their stack, which goes with the last one. Answers what is left.</summary>
    public static int Take(UserPet record, UserPetEgg stack, int count)
    {
        stack.count -= count;
        if (stack.count <= 0) record.eggs.Remove(stack);
        return Math.Max(0, stack.count);
    }

    public static bool HasAny(UserPet record, PetTables tables)
    {
        foreach (UserPetEgg egg in record.eggs)
            if (egg.count > 0 && tables.FindEgg(egg.eggId) != null) return true;
        return false;
    }

    /// <summary>The rarest egg that the player has; of several the first of the table.</summary>
    public static EggData? FindBest(UserPet record, PetTables tables)
    {
        EggData? best = null;
        foreach (EggData egg in tables.Eggs?.Values ?? (IEnumerable<EggData>)[])
            if (record.FindEgg(egg.EggId)?.count > 0 && egg.CanHatch && (best == null || RarityUtility.Compare(egg.rarity, best.rarity) > 0)) best = egg;
        return best;
    }

    /// <summary>The first nest without an egg; -1 for none.</summary>
    public static int FindFreeNest(UserPet record)
    {
        for (int slot = 0; slot < record.unlockedEggSlotCount; slot++)
            if (record.FindEggHatchTask(slot) == null) return slot;
        return -1;
    }

    /// <summary>A nest at a moment; null where there is none, or nobody knows the time.</summary>
    public static PetEggHatchSlotSnapshot? Describe(UserPet record, PetTables tables, int slotIndex, long now)
    {
        if (tables.Config is not { } config || slotIndex is < 0 or >= GrowPetConfig.SlotCount) return null;
        bool hasEgg = HasAny(record, tables);
        int price = config.GetEggSlotUnlockGemCost(slotIndex);
        if (slotIndex >= record.unlockedEggSlotCount || record.FindEggHatchTask(slotIndex) is not { } task)
            return new PetEggHatchSlotSnapshot
            {
                slotIndex = slotIndex, unlockCost = price, hasInventoryEgg = hasEgg,
                state = slotIndex >= record.unlockedEggSlotCount ? PetEggHatchSlotState.Locked : PetEggHatchSlotState.Empty,
            };
        if (now < 1 || tables.FindEgg(task.eggId) is not { } egg) return null;
        return new PetEggHatchSlotSnapshot
        {
            slotIndex = slotIndex,
            unlockCost = price,
            hasInventoryEgg = hasEgg,
            state = PetEggHatchStatePolicy.Resolve(task.awaitsComplimentaryCompletion, task.finishTimestamp, now),
            eggData = egg,
            finishTimestamp = task.finishTimestamp,
            totalDurationSeconds = egg.HatchDurationSeconds,
            remainingSeconds = (int)Math.Clamp(task.finishTimestamp - now, 0, int.MaxValue),
        };
    }

    /// <summary>Lays an egg into a nest; the egg that came with the nest waits there for a free tap. Null where that cannot be.</summary>
    /// <param name="slotIndex">The nest; below 0 for the first that is free.</param>
    /// <param name="left">Eggs of the kind that are left.</param>
    public static UserPetEggHatchTask? Lay(UserPet record, PetTables tables, string? eggId, int slotIndex, long now, out int left)
    {
        left = 0;
        if (now < 1 || tables.FindEgg(eggId) is not { CanHatch: true } egg || record.FindEgg(egg.EggId) is not { count: > 0 } stack) return null;
        int nest = slotIndex < 0 ? FindFreeNest(record) : slotIndex;
        if (nest < 0 || nest >= record.unlockedEggSlotCount || record.FindEggHatchTask(nest) != null) return null;
        bool isGift = record.complimentaryFeatureEggHatchCredits > 0 && tables.Config?.featureUnlockRewardEgg?.EggId == egg.EggId;
        if (isGift) record.complimentaryFeatureEggHatchCredits--;
        left = Take(record, stack, 1);
        var task = new UserPetEggHatchTask { slotIndex = nest, eggId = egg.EggId, finishTimestamp = now + egg.HatchDurationSeconds, awaitsComplimentaryCompletion = isGift };
        record.eggHatchTasks.Add(task);
        return task;
    }

    /// <summary>Lets an egg be ready now.</summary>
    public static void Finish(UserPetEggHatchTask task, long now)
    {
        task.awaitsComplimentaryCompletion = false;
        task.finishTimestamp = now;
    }

    /// <summary>Whether an egg in a nest has been warm for long enough.</summary>
    public static bool HasReady(UserPet record, PetTables tables, long now)
    {
        if (now < 1) return false;
        foreach (UserPetEggHatchTask task in record.eggHatchTasks)
            if (task.slotIndex < record.unlockedEggSlotCount && now >= task.finishTimestamp && tables.FindEgg(task.eggId) != null) return true;
        return false;
    }
}
