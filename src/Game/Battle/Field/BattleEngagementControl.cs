using System.Diagnostics.CodeAnalysis;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Decides where each melee unit stands around its target, and whether it may strike from there. Two units can have a contact, a
/// duel of their own; all others reserve an attack slot on the ring around their target, or a place in the queue outside of it.
/// This file holds the questions and how units leave; the others hold contacts, reservations and the places on the rings.
/// </summary>
public static partial class BattleEngagementControl
{
    /// <summary>Units stand a little nearer than they can reach, so that a step of the target leaves them in range.</summary>
    private const float ApproachRangeRatio = 0.98f;

    /// <summary>Room that a melee reach gets on top of the two bodies.</summary>
    private const float ContactRangePadding = 1.03f;

    /// <summary>A contact begins at this multiple of its distance.</summary>
    private const float ContactTriggerPadding = 1.12f;

    /// <summary>World units that the depth band may move a good slot, and the smallest arrival tolerance.</summary>
    private const float BoundaryTolerance = 0.06f;

    /// <summary>Every contact stands under both its units.</summary>
    private static readonly Dictionary<UnitBase, Contact> contacts = [];
    private static readonly Dictionary<UnitBase, Reservation> reservations = [];

    /// <summary>Who fights a target; it stays when nobody does any more.</summary>
    private static readonly Dictionary<UnitBase, EngagementGroup> groups = [];

    /// <summary>For the next ones: who is teased changes his opponent often, and that must leave no garbage.</summary>
    private static readonly Stack<Contact> spareContacts = [];

    /// <inheritdoc cref="spareContacts"/>
    private static readonly Stack<Reservation> spareReservations = [];

    private static readonly List<Contact> staleContacts = [];
    private static readonly List<UnitBase> staleAttackers = [];
    private static readonly List<UnitBase> staleTargets = [];
    private static long nextReservationOrder;
    private static int lastPruneFrame = -1;

    private sealed class EngagementGroup
    {
        public Contact? primaryContact;

        /// <summary>Those with a reservation here, the oldest first.</summary>
        public readonly List<UnitBase> attackers = [];
    }

    // ---- questions --------------------------------------------------------------------------------------------------

    /// <summary>Whether it duels or has a place at a target.</summary>
    public static bool IsEngaged(UnitBase unit)
    {
        PruneInvalidState();
        return contacts.ContainsKey(unit) || reservations.ContainsKey(unit);
    }

    /// <summary>With whom it duels.</summary>
    public static bool TryGetContactTarget(UnitBase? unit, [NotNullWhen(true)] out UnitBase? target)
    {
        PruneInvalidState();
        target = unit != null && contacts.TryGetValue(unit, out Contact? contact) ? contact.GetPartner(unit) : null;
        return target != null;
    }

    public static bool IsContactPair(UnitBase? first, UnitBase? second) =>
        second != null && TryGetContactTarget(first, out UnitBase? partner) && partner == second;

    public static bool IsContactInitiator(UnitBase? unit, UnitBase? target) =>
        unit != null && target != null && contacts.TryGetValue(unit, out Contact? contact) && contact.initiator == unit && contact.receiver == target;

    /// <summary>Whether it may strike this target from where it was sent.</summary>
    public static bool HasActiveMeleePosition(UnitBase attacker, UnitBase target) =>
        IsContactPair(attacker, target) || reservations.TryGetValue(attacker, out Reservation? own) && own.isAttackSlot && own.target == target;

    /// <summary>Whether a melee unit has, or would find, a place at a target from which to strike.</summary>
    public static bool CanAcceptMeleeAttacker(UnitBase? attacker, UnitBase? target)
    {
        PruneInvalidState();
        if (!IsMelee(attacker) || !attacker.IsValidBattleTarget(target) || attacker.RootTransform == null) return false;
        if (HasActiveMeleePosition(attacker, target!)) return true;
        return HasAttackCapacity(target!, attacker) && FindBestAttackSlot(attacker, target!, attacker.ResolveBattleAttackRange(target), out _) >= 0;
    }

    /// <summary>Where a melee unit shall stand to fight a target. False for who needs no place: he walks straight up.</summary>
    /// <param name="canAttack">Whether it may strike from there, or waits for its turn.</param>
    public static bool TryResolvePosition(UnitBase? attacker, UnitBase? target, float attackRange, out Vector2 worldPosition, out bool canAttack)
    {
        PruneInvalidState();
        worldPosition = attacker?.GroundPosition ?? Vector2.Zero;
        canAttack = false;
        if (!IsMelee(attacker) || !target.Exists() || attacker.RootTransform == null || target.RootTransform == null)
        {
            if (attacker != null) ReleaseReservation(attacker);
            return false;
        }
        if (contacts.TryGetValue(attacker, out Contact? contact) && contact.GetPartner(attacker) == target && TryKeepRoomInContact(contact, attacker, target))
        {
            KeepInReach(contact, attacker, target);
            canAttack = CanStrike(contact, attacker, target);
            worldPosition = Clamp(attacker, contact.GetPosition(attacker));
            return true;
        }
        Reservation reservation = GetOrCreateReservation(attacker, target, attackRange);
        // Room may have come by mere walking. Who kept waiting would retreat for ever before a target that comes after him.
        if (!reservation.isAttackSlot && ++reservation.framesWaited % FramesBetweenTries == 0) TryTakeSlot(attacker, reservation, attackRange);
        worldPosition = ResolveReservedPosition(attacker, reservation, attackRange);
        if (IsCrowdedOut(attacker, worldPosition, !reservation.isAttackSlot))
        {
            AssignPlace(attacker, reservation, attackRange);
            worldPosition = ResolveReservedPosition(attacker, reservation, attackRange);
        }
        canAttack = reservation.isAttackSlot;
        return true;
    }

    // ---- distances --------------------------------------------------------------------------------------------------

    /// <summary>How far a melee unit strikes a target, from centre to centre.</summary>
    public static float ResolveEffectiveMeleeRange(UnitBase? attacker, UnitBase? target, float meleeReach)
    {
        float reach = MathF.Max(meleeReach, 0);
        if (!attacker.Exists() || !target.Exists()) return reach;
        return reach + (attacker.BodyRadius + target.BodyRadius) * BattlefieldControl.SeparationDistanceMultiplier * ContactRangePadding;
    }

    /// <summary>How far apart the two of a duel stand: each within the other's reach.</summary>
    public static float ResolveContactDistance(UnitBase initiator, UnitBase receiver)
    {
        float range = initiator.ResolveBattleAttackRange(receiver);
        if (IsMelee(receiver)) range = MathF.Min(range, receiver.ResolveBattleAttackRange(initiator));
        return MathF.Max(initiator.BodyRadius + receiver.BodyRadius, range * ApproachRangeRatio);
    }

    /// <summary>How near two units must have come for a duel.</summary>
    public static float ResolveContactTriggerRange(UnitBase? initiator, UnitBase? receiver) =>
        initiator.Exists() && receiver.Exists() ? ResolveContactDistance(initiator, receiver) * ContactTriggerPadding : 0;

    /// <summary>How near it must come to a place to have arrived.</summary>
    public static float ResolveArrivalTolerance(UnitBase? attacker) => MathF.Max(BoundaryTolerance, attacker.Exists() ? 0.2f * attacker.BodyRadius : 0);

    // ---- leaving ----------------------------------------------------------------------------------------------------

    /// <summary>Gives up its place, and its duel unless that is with the next target.</summary>
    public static void HandleTargetChanged(UnitBase unit, UnitBase? nextTarget)
    {
        ReleaseReservation(unit);
        if (contacts.TryGetValue(unit, out Contact? contact) && contact.GetPartner(unit) != nextTarget) RemoveContact(contact);
    }

    /// <summary>Gives up its place and its duel.</summary>
    public static void Release(UnitBase unit) => HandleTargetChanged(unit, null);

    /// <summary>Takes it out altogether; those around it find new places by themselves.</summary>
    public static void ReleaseUnit(UnitBase? unit)
    {
        if (unit == null) return;
        if (contacts.TryGetValue(unit, out Contact? contact)) RemoveContact(contact);
        ReleaseReservation(unit);
        if (!groups.Remove(unit, out EngagementGroup? group)) return;
        foreach (UnitBase attacker in group.attackers) reservations.Remove(attacker);
        arePlacesStale = true;
    }

    /// <summary>The same for one who died. The last two of a battle then turn to face each other.</summary>
    public static void ReleaseDefeatedUnit(UnitBase? unit)
    {
        ReleaseUnit(unit);
        RefreshContactAlignments();
    }

    public static void Clear()
    {
        contacts.Clear();
        reservations.Clear();
        groups.Clear();
        spareContacts.Clear();
        spareReservations.Clear();
        places.Clear();
        arePlacesStale = true;
        refreshed.Clear();
        staleContacts.Clear();
        staleAttackers.Clear();
        staleTargets.Clear();
        nextReservationOrder = 0;
        lastPruneFrame = -1;
    }

    /// <summary>Once a frame: forgets whoever died, was switched off or destroyed.</summary>
    private static void PruneInvalidState()
    {
        int frame = Time.Frame;
        if (lastPruneFrame == frame) return;
        lastPruneFrame = frame;

        foreach ((UnitBase unit, Contact contact) in contacts)
            if (unit == contact.initiator && !(unit.IsAvailableInBattle() && contact.receiver.IsAvailableInBattle())) staleContacts.Add(contact);
        foreach (Contact contact in staleContacts) RemoveContact(contact);
        staleContacts.Clear();

        foreach ((UnitBase attacker, Reservation reservation) in reservations)
            if (!attacker.IsAvailableInBattle() || !reservation.target.IsAvailableInBattle()) staleAttackers.Add(attacker);
        foreach (UnitBase attacker in staleAttackers)
        {
            reservations.Remove(attacker, out Reservation? reservation);
            arePlacesStale = true;
            LeaveGroup(attacker, reservation!.target);
            if (reservation.target.Exists() && !staleTargets.Contains(reservation.target)) staleTargets.Add(reservation.target);
            spareReservations.Push(reservation);
        }
        staleAttackers.Clear();
        foreach (UnitBase target in staleTargets) RefreshTargetReservations(target);
        staleTargets.Clear();
    }

    // ---- groups -----------------------------------------------------------------------------------------------------

    private static EngagementGroup GetOrCreateGroup(UnitBase target)
    {
        if (!groups.TryGetValue(target, out EngagementGroup? group)) groups[target] = group = new EngagementGroup();
        return group;
    }

    private static void LeaveGroup(UnitBase attacker, UnitBase target)
    {
        if (groups.TryGetValue(target, out EngagementGroup? group)) group.attackers.Remove(attacker);
    }

    private static bool IsMelee([NotNullWhen(true)] UnitBase? unit) => unit.Exists() && unit.AttackType == UnitAttackType.Melee;

    /// <summary>The nearest place on the battlefield where the unit's body fits.</summary>
    private static Vector2 Clamp(UnitBase unit, Vector2 place)
    {
        Vector3 inside = BattlefieldControl.ClampWorldPosition(new Vector3(place, 0), unit.BodyRadius);
        return new Vector2(inside.X, inside.Y);
    }
}
