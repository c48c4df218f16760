/*
 * Keeps the stock of eggs and takes an egg through its nest: laid in, waited for or skipped, then
 * claimed as a pet. EggRules does the work on the saved record, while the methods here add the
 * clock, the gems, the events and the action triggers. A nest's state is not read from the task
 * directly but from the snapshot that TryGetEggHatchSlotSnapshot makes for the present time, and
 * skipping and claiming both depend on that state. Changes to the record come before the events,
 * so listeners read the new state.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

// Eggs, and the nests in which they become pets.
public sealed partial class GrowPetSystem
{
    /// <summary>Adds eggs; who calls it tells of them, and saves.</summary>
    public bool TryAddEggWithoutNotification(string? eggId, int count, [NotNullWhen(true)] out UserPetEgg? egg)
    {
        // The fault is logged here, so a caller only needs to look at the result.
        egg = EggRules.Add(Record, Tables, eggId, count, out string fault);
        if (fault.Length > 0) PetWarnings.Say(fault);
        return egg != null;
    }

    /// <summary>
    /// Adds and tells in one step. A caller with more to change before listeners hear of it uses
    /// the two halves separately, as the gacha does.
    /// </summary>
    public bool TryAddEgg(string? eggId, int count)
    {
        if (!TryAddEggWithoutNotification(eggId, count, out UserPetEgg? egg)) return false;
        NotifyEggCollectionChanged(egg);
        return true;
    }

    /// <summary>
    /// Expects the stack as it is after adding: the count sent is the new total, not the number
    /// added.
    /// </summary>
    public void NotifyEggCollectionChanged(UserPetEgg egg)
    {
        RaiseEggsChanged(egg.eggId, egg.count);
        ActionControl.OnTriggerAction(ActionPetCollectionUpdate, Target("egg", egg.eggId, egg.count));
    }

    /// <summary>The player's eggs of a kind.</summary>
    public bool TryGetEgg(string? eggId, [NotNullWhen(true)] out UserPetEgg? egg)
    {
        // The table is asked first, so an egg of unknown kind counts as not owned even if the
        // record holds it. A stack with count 0 also gives false, though egg may then be set.
        egg = Tables.FindEgg(eggId) is { } data ? Record.FindEgg(data.EggId) : null;
        return egg is { count: > 0 };
    }

    public bool HasAnyEggInInventory() => EggRules.HasAny(userdata, Tables);

    public bool TryGetHighestRarityOwnedEgg([NotNullWhen(true)] out EggData? selectedEgg)
    {
        selectedEgg = EggRules.FindBest(Record, Tables);
        return selectedEgg != null;
    }

    /// <summary>Nests that the player has.</summary>
    public int GetUnlockedEggSlotCount() => Record.unlockedEggSlotCount;

    /// <summary>
    /// FindFreeNest answers with an index, and a negative one means that no nest is free.
    /// </summary>
    public bool HasAvailableEggHatchSlot() => EggRules.FindFreeNest(Record) >= 0;

    public bool IsEggHatchSlotEmpty(int slotIndex) => TryGetEggHatchSlotSnapshot(slotIndex, out PetEggHatchSlotSnapshot? nest) && nest.state == PetEggHatchSlotState.Empty;

    public bool CanStartAnyEggHatch() => HasAnyEggInInventory() && HasAvailableEggHatchSlot();

    /// <summary>
    /// With no egg in any nest the clock is not asked, which also avoids its warning when it is not
    /// there yet.
    /// </summary>
    public bool HasCompletedEggHatch() => Record.eggHatchTasks.Count > 0 && TryGetCurrentTimestamp(out long now) && EggRules.HasReady(userdata, Tables, now);

    /// <summary>A nest as it stands now.</summary>
    public bool TryGetEggHatchSlotSnapshot(int slotIndex, [NotNullWhen(true)] out PetEggHatchSlotSnapshot? snapshot)
    {
        UserPet record = Record;
        long now = 0;
        // Only an occupied nest depends on the time. The result is not checked: without a clock
        // the nest is still described, with time 0.
        if (record.FindEggHatchTask(slotIndex) != null) TryGetCurrentTimestamp(out now);
        snapshot = EggRules.Describe(record, Tables, slotIndex, now);
        return snapshot != null;
    }

    /// <summary>Unix seconds of the game clock, which never goes back.</summary>
    public static bool TryGetCurrentTimestamp(out long timestamp)
    {
        timestamp = 0;
        if (TimeManager.TryGetInstance(out TimeManager? clock)) timestamp = clock.GetCurrentTimeStamp();
        else PetWarnings.Say("TimeManager is not initialized");
        // A clock that gives 0 or less counts as having no time, so callers can take a true answer
        // as a positive timestamp.
        return timestamp > 0;
    }

    /// <summary>Buys the next nest. One that is there already costs nothing.</summary>
    public bool TryUnlockEggSlot(int slotIndex)
    {
        UserPet record = Record;
        if (GrowPetConfig.Current is not { } config)
        {
            PetWarnings.Say("GrowPetConfig is not initialized");
            return false;
        }
        if (slotIndex is < 0 or >= GrowPetConfig.SlotCount) return false;
        // Nests open strictly in order. With 2 unlocked, indexes 0 and 1 answer true for free,
        // index 2 can be bought and index 3 is refused, because only the index equal to the count
        // is next.
        if (slotIndex < record.unlockedEggSlotCount) return true;
        int price = config.GetEggSlotUnlockGemCost(slotIndex);
        // Payment stands last in the condition, so a wrong index or a price below 1 takes no gems.
        if (slotIndex != record.unlockedEggSlotCount || price < 1 || !TryPayGems(price)) return false;
        record.unlockedEggSlotCount = slotIndex + 1;
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_EGG_SLOT_CHANGED, new PetEggSlotChangedArgs { slotIndex = slotIndex });
        ActionControl.OnTriggerAction(ActionPetEggSlotUpdate, Target(record.unlockedEggSlotCount));
        return true;
    }

    /// <summary>Lays an egg into the first free nest.</summary>
    public bool TryStartEggHatch(string? eggId, out int slotIndex) => TryStartEggHatch(eggId, -1, out slotIndex);

    /// <inheritdoc cref="EggRules.Lay"/>
    public bool TryStartEggHatch(string? eggId, int targetSlotIndex, out int slotIndex)
    {
        slotIndex = -1;
        UserPet record = Record;
        // The clock is read first because the task's finish time depends on it. A target of -1, as
        // the shorter overload passes, leaves the choice of nest to Lay, so the index for the
        // caller is taken from the task.
        if (!TryGetCurrentTimestamp(out long now) || EggRules.Lay(record, Tables, eggId, targetSlotIndex, now, out int left) is not { } task) return false;
        slotIndex = task.slotIndex;
        // The stock and the nest have both changed by now, so each gets its own event; left is the
        // count that remains in the stack.
        RaiseEggsChanged(task.eggId, left);
        RaiseHatchChanged(slotIndex);
        ActionControl.OnTriggerAction(ActionPetEggSlotUpdate, Target("hatch", slotIndex, task.eggId, task.finishTimestamp));
        return true;
    }

    /// <summary>Gems for not waiting; 0 where nothing is waited for.</summary>
    public int GetEggHatchSkipCost(int slotIndex) =>
        TryGetEggHatchSlotSnapshot(slotIndex, out PetEggHatchSlotSnapshot? nest) && nest.state == PetEggHatchSlotState.Incubating
            ? UtilityMonetization.GetTimeSkipGemCost(nest.remainingSeconds) : 0;

    /// <summary>Lets an egg be ready at once: for gems, or for nothing where it waits for that.</summary>
    /// <param name="cost">The price, also where it could not be paid.</param>
    public bool TrySkipEggHatch(int slotIndex, out int cost)
    {
        cost = 0;
        if (!TryGetEggHatchSlotSnapshot(slotIndex, out PetEggHatchSlotSnapshot? nest) || userdata.FindEggHatchTask(slotIndex) is not { } task || !TryGetCurrentTimestamp(out long now)) return false;
        string target;
        // The free completion is looked at before the paid one and leaves cost at 0.
        if (nest.state == PetEggHatchSlotState.AwaitingComplimentaryCompletion) target = Target("complimentary_hatch", slotIndex, now);
        else if (nest.state == PetEggHatchSlotState.Incubating)
        {
            // Set before paying, so that the caller can show the price after a refusal. A cost
            // below 1 is refused rather than treated as free.
            cost = UtilityMonetization.GetTimeSkipGemCost(nest.remainingSeconds);
            if (cost < 1 || !TryPayGems(cost)) return false;
            target = Target("skip_hatch", slotIndex, cost, now);
        }
        else return false;
        // Reached only by the free way or after the gems are paid; the egg is now ready but still
        // has to be claimed.
        EggRules.Finish(task, now);
        RaiseHatchChanged(slotIndex);
        ActionControl.OnTriggerAction(ActionPetEggSlotUpdate, target);
        return true;
    }

    /// <summary>Takes the pet out of an egg that is ready. Where none can be made, the egg stays.</summary>
    public bool TryClaimEggHatch(int slotIndex, [NotNullWhen(true)] out GrowPetEntry? reward)
    {
        reward = null;
        // The nest must be ready, its egg known to the table, and the task must name that same
        // egg; otherwise nothing is drawn.
        if (!TryGetEggHatchSlotSnapshot(slotIndex, out PetEggHatchSlotSnapshot? nest) || nest is not { state: PetEggHatchSlotState.Completed, eggData: { } egg }
            || userdata.FindEggHatchTask(slotIndex) is not { } task || task.eggId != egg.EggId) return false;
        // The pet is made before the record is touched, so a failed draw or build leaves the task
        // in its nest for another try.
        if (EggSystem.TryRollPet(egg, out BattlePetData? kind)) reward = Build(kind, null);
        if (reward == null)
        {
            PetWarnings.Say("no valid hatch reward for egg [" + egg.EggId + "]");
            return false;
        }
        // The pet goes in and the task goes out before either event is raised, so no listener sees
        // the pet beside its own unclaimed egg.
        PetRules.TakeIn(userdata, reward.userPet);
        userdata.eggHatchTasks.Remove(task);
        RaiseCollectionChanged(reward.userPet.instanceId);
        RaiseHatchChanged(slotIndex);
        ActionControl.OnTriggerAction(ActionPetCollectionUpdate, Target("claim_hatch", slotIndex, egg.EggId, reward.userPet.instanceId));
        return true;
    }

    /// <summary>Opens the page of an egg of the stock.</summary>
    public bool OpenEggHatch(string? eggId) =>
        TryGetEgg(eggId, out UserPetEgg? egg) && Tables.FindEgg(egg.eggId)?.CanHatch == true && PopupControl.TryOnPlayerPopup(new PopupGrowPetEggArgs { eggId = egg.eggId });

    /// <summary>Offers the best egg for an empty nest.</summary>
    public bool OpenHighestRarityEggHatchForSlot(int slotIndex) =>
        IsEggHatchSlotEmpty(slotIndex) && TryGetHighestRarityOwnedEgg(out EggData? egg)
        && PopupControl.TryOnPlayerPopup(new PopupGrowPetEggArgs { eggId = egg.EggId, targetEmptySlotIndex = slotIndex });

    /// <summary>Opens the page of the egg in a nest.</summary>
    public bool OpenEggHatchSlot(int slotIndex) =>
        TryGetEggHatchSlotSnapshot(slotIndex, out PetEggHatchSlotSnapshot? nest) && nest.eggData is { } egg
        && PopupControl.TryOnPlayerPopup(new PopupGrowPetEggArgs { eggId = egg.EggId, hatchSlotIndex = slotIndex });

    /// <summary>
    /// Tells a missing ItemSystem, which is logged, from a payment that fails, which is silent
    /// here.
    /// </summary>
    private static bool TryPayGems(int price)
    {
        if (ItemSystem.TryGetInstance(out _)) return ItemControl.TryPay(ItemConstant.CURRENCY_GEM, price);
        PetWarnings.Say("ItemSystem is not initialized");
        return false;
    }
}
