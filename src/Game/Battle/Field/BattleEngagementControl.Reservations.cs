/*
 * Shares out the places around a target: a limited number of attackers hold slots and may strike,
 * the others wait in a numbered queue. A new claim is entered in reservations and in its target's
 * group, and then gets a slot or a queue number. When a claim is released,
 * RefreshTargetReservations goes over those who remain: surplus holders are queued, holders whose
 * slot no longer serves are moved, and waiting ones are promoted. It fills the shared list
 * refreshed, which PromoteNearestWaitingUnits then reads, so the two must run in that order.
 */
namespace HammerHatch.Battle;

// Who may strike a target, and who waits.
public static partial class BattleEngagementControl
{
    /// <summary>The attackers of the target that is being refreshed, the newest first.</summary>
    private static readonly List<(UnitBase Attacker, Reservation Reservation)> refreshed = [];

    /// <summary>How often who waits looks for a slot by himself.</summary>
    private const int FramesBetweenTries = 12;

    /// <summary>An attacker's claim on a place at a target.</summary>
    private sealed class Reservation
    {
        public UnitBase target = null!;

        /// <summary>Larger for newer ones.</summary>
        public long order;

        /// <summary>Whether it may strike.</summary>
        public bool isAttackSlot;

        /// <summary>Its slot on the ring, or -1 in the queue.</summary>
        public int slotId = -1;

        /// <summary>Its place in the queue, or -1 with a slot.</summary>
        public int queueIndex = -1;

        /// <summary>Counted while it is in the queue.</summary>
        public int framesWaited;

        /// <summary>
        /// Sets the three fields together, so that a claim never has a slot and a queue number at
        /// once, and marks the places stale, so that the next search sees this one as taken.
        /// </summary>
        public void TakeSlot(int slot)
        {
            isAttackSlot = true;
            slotId = slot;
            queueIndex = -1;
            arePlacesStale = true;
        }

        public void Queue(int index)
        {
            isAttackSlot = false;
            slotId = -1;
            queueIndex = index;
            arePlacesStale = true;
        }
    }

    private static Reservation GetOrCreateReservation(UnitBase attacker, UnitBase target, float attackRange)
    {
        // A claim on the same target is returned as it is, without a new search, even if
        // attackRange has changed.
        if (reservations.TryGetValue(attacker, out Reservation? own) && own.target == target) return own;
        ReleaseReservation(attacker);
        // This may be the very object that was just released, so each of its fields is set anew
        // below.
        Reservation reservation = spareReservations.TryPop(out Reservation? spare) ? spare : new Reservation();
        (reservation.target, reservation.order) = (target, ++nextReservationOrder);
        (reservation.isAttackSlot, reservation.slotId, reservation.queueIndex, reservation.framesWaited) = (false, -1, -1, 0);
        reservations[attacker] = reservation;
        GetOrCreateGroup(target).attackers.Add(attacker);
        AssignPlace(attacker, reservation, attackRange);
        return reservation;
    }

    private static void ReleaseReservation(UnitBase attacker)
    {
        if (!reservations.Remove(attacker, out Reservation? reservation)) return;
        arePlacesStale = true;
        // The claim is out of reservations and out of the group before the refresh, so its slot
        // already counts as free and somebody who waits can move up into it.
        LeaveGroup(attacker, reservation.target);
        RefreshTargetReservations(reservation.target);
        spareReservations.Push(reservation);
    }

    /// <summary>
    /// Ends with a slot or a queue number in every case, since FindFreeQueueIndex falls back to a
    /// number even where no waiting place is free.
    /// </summary>
    private static void AssignPlace(UnitBase attacker, Reservation reservation, float attackRange)
    {
        if (!TryTakeSlot(attacker, reservation, attackRange)) reservation.Queue(FindFreeQueueIndex(attacker, reservation.target));
    }

    private static bool TryTakeSlot(UnitBase attacker, Reservation reservation, float attackRange)
    {
        int slot = HasAttackCapacity(reservation.target, attacker) ? FindBestAttackSlot(attacker, reservation.target, attackRange, out _) : -1;
        if (slot >= 0) reservation.TakeSlot(slot);
        return slot >= 0;
    }

    /// <summary>How many may strike a target beside the one who duels with it.</summary>
    private static int ResolveAttackCapacity(UnitBase target) =>
        Math.Max(0, BattlefieldControl.MeleeEngagementSlotCount - (contacts.ContainsKey(target) ? 1 : 0));

    /// <summary>
    /// With a limit of 4 and a duel at the target the capacity is 3. Three holders fill it, but for
    /// one of them, left out of the count, 2 &lt; 3 holds, and so it may keep its slot or change
    /// it.
    /// </summary>
    private static bool HasAttackCapacity(UnitBase target, UnitBase? excludedAttacker) =>
        CountSlotHolders(target, excludedAttacker) < ResolveAttackCapacity(target);

    private static int CountSlotHolders(UnitBase target, UnitBase? excludedAttacker)
    {
        if (!groups.TryGetValue(target, out EngagementGroup? group)) return 0;
        int count = 0;
        foreach (UnitBase attacker in group.attackers)
            if (attacker != excludedAttacker && reservations.TryGetValue(attacker, out Reservation? reservation) && reservation.isAttackSlot) count++;
        return count;
    }

    /// <summary>After any change around a target: who lost his slot gets another, and who waited moves up.</summary>
    private static void RefreshTargetReservations(UnitBase target)
    {
        if (!target.Exists() || !groups.TryGetValue(target, out EngagementGroup? group) || group.attackers.Count == 0) return;
        refreshed.Clear();
        // New attackers are added at the end of the group, so going backwards puts the newest
        // first.
        for (int i = group.attackers.Count - 1; i >= 0; i--)
        {
            UnitBase attacker = group.attackers[i];
            if (attacker.Exists() && reservations.TryGetValue(attacker, out Reservation? reservation)) refreshed.Add((attacker, reservation));
        }

        // The newest give way first.
        int surplus = CountSlotHolders(target, null) - ResolveAttackCapacity(target);
        // A duel that begins takes one from the capacity: with a limit of 4 and four holders the
        // surplus is 1, and the newest holder goes to the queue.
        foreach ((UnitBase attacker, Reservation reservation) in refreshed)
        {
            if (surplus <= 0) break;
            if (!reservation.isAttackSlot) continue;
            reservation.Queue(FindFreeQueueIndex(attacker, target));
            surplus--;
        }

        foreach ((UnitBase attacker, Reservation reservation) in refreshed)
        {
            if (!reservation.isAttackSlot) continue;
            float range = attacker.ResolveBattleAttackRange(target);
            if (HasAttackCapacity(target, attacker) && TryEvaluateAttackSlot(attacker, target, range, reservation.slotId, out _, out _)) continue;
            // For a moment the claim has neither slot nor queue number, a state that CollectPlaces
            // leaves out; AssignPlace ends it.
            reservation.isAttackSlot = false;
            AssignPlace(attacker, reservation, range);
        }
        PromoteNearestWaitingUnits(target);
    }

    private static void PromoteNearestWaitingUnits(UnitBase target)
    {
        // Gives one slot a round and then scores everybody again, because the slot just taken may
        // block others. Each round adds a holder, so the loop ends when the capacity is used up or
        // nobody finds a slot.
        while (HasAttackCapacity(target, null))
        {
            Reservation? nearest = null;
            int nearestSlot = -1;
            float best = float.MaxValue;
            foreach ((UnitBase attacker, Reservation reservation) in refreshed)
            {
                if (reservation.isAttackSlot || attacker.RootTransform == null) continue;
                // The score is a squared distance, with a surcharge for the far side. At range 2
                // the surcharge is 0.25 * 4 = 1, so a unit 1.5 from a near slot (2.25) goes before
                // one 1.2 from a far slot (2.44).
                int slot = FindBestAttackSlot(attacker, target, attacker.ResolveBattleAttackRange(target), out float score);
                if (slot < 0 || score >= best) continue;
                nearest = reservation;
                nearestSlot = slot;
                best = score;
            }
            if (nearest == null) return;
            nearest.TakeSlot(nearestSlot);
        }
    }
}
