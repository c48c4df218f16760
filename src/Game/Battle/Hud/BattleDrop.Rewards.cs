/*
 * Assigns rewards to slots: each piece of gear takes a slot of its own, while items with the same
 * name share one. TryReserve claims the slot at once and returns a reservation with two callbacks,
 * one to show the reward and one to give it up. ShowRewardImmediate skips the waiting stage. Both
 * advance occupiedCount only after a new slot has accepted its reward.
 */
namespace HammerHatch.Battle;

/// <summary>This part: which reward has which place.</summary>
public sealed partial class BattleDrop
{
    public bool TryReserve(BattleDropReward reward, out BattleDropSlotReservation? reservation)
    {
        reservation = null;
        if (reward.IsGear)
        {
            if (GetOrCreateSlot(occupiedCount) is not { } own || !own.SetPending(reward)) return false;
            occupiedCount++;
            reservation = new BattleDropSlotReservation(own, own.Reveal, own.Clear);
            return true;
        }
        int count = reward.Quantity;
        if (GetOrCreateStack(reward, isPending: true) is not { } stack) return false;
        stack.pendingCount++;
        // The amount is added only when the reward arrives: with 5 shown and 3 on their way, the
        // slot reads 5 until this runs, then 8.
        reservation = new BattleDropSlotReservation(stack.slot, () =>
        {
            stack.displayedAmount += count;
            stack.pendingCount = Math.Max(0, stack.pendingCount - 1);
            Update(stack);
        }, () =>
        {
            stack.pendingCount = Math.Max(0, stack.pendingCount - 1);
            // The slot is emptied only if it shows nothing and nothing else is on its way. The
            // stack stays in the dictionary, so the same item comes back to this slot.
            if (stack is { pendingCount: 0, displayedAmount: 0 }) stack.slot.Clear();
        });
        return true;
    }

    /// <summary>Shows a reward that is there already.</summary>
    public void ShowRewardImmediate(BattleDropReward reward)
    {
        if (reward.IsGear)
        {
            if (GetOrCreateSlot(occupiedCount)?.SetData(reward) == true) occupiedCount++;
            return;
        }
        if (GetOrCreateStack(reward, isPending: false) is not { } stack) return;
        stack.displayedAmount += reward.Quantity;
        Update(stack);
    }

    /// <summary>The place of an item, a new one for the first of its kind; null for what is none.</summary>
    private StackableSlotState? GetOrCreateStack(BattleDropReward reward, bool isPending)
    {
        if (reward is not { IsItem: true, RewardId: { Length: > 0 } name, Quantity: > 0 }) return null;
        // A known stack is returned untouched, so its count stays visible while more is on its
        // way.
        if (stackableSlots.TryGetValue(name, out StackableSlotState? known)) return known;
        if (GetOrCreateSlot(occupiedCount) is not { } slot || !(isPending ? slot.SetPending(reward) : slot.SetData(reward))) return null;
        occupiedCount++;
        return stackableSlots[name] = new StackableSlotState(slot, name, reward.Rarity);
    }

    private static void Update(StackableSlotState stack)
    {
        if (stack.displayedAmount > 0) stack.slot.SetData(new RewardArgs(stack.itemName, stack.displayedAmount, stack.rarity));
    }

    private sealed class StackableSlotState(BattleDropSlot slot, string itemName, Rarity rarity)
    {
        public readonly BattleDropSlot slot = slot;
        public readonly string itemName = itemName;
        public readonly Rarity rarity = rarity;
        public int displayedAmount;

        /// <summary>On their way.</summary>
        public int pendingCount;
    }
}
