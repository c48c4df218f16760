using HammerHatch.Stats;

namespace HammerHatch.Battle;

// Duels. The last one of a battle is straightened, so that it is fought face to face on one line.
public static partial class BattleEngagementControl
{
    private enum ContactAlignmentState
    {
        /// <summary>They stand as they met.</summary>
        Natural,

        /// <summary>They walk to places on one line.</summary>
        Aligning,

        /// <summary>They stand on it.</summary>
        Horizontal,
    }

    private static readonly Vector2[] DuelDirections = Directions([.. Enumerable.Range(0, 24).Select(i => i * 15f)]);

    private sealed class Contact
    {
        public UnitBase initiator = null!;
        public UnitBase receiver = null!;
        public Vector2 initiatorPosition;
        public Vector2 receiverPosition;
        public ContactAlignmentState alignmentState;

        public Vector2 GetPosition(UnitBase unit) => unit == initiator ? initiatorPosition : receiverPosition;

        /// <summary>Sends one of them somewhere else; the other stays where it is, so that they keep within reach.</summary>
        public void SetPosition(UnitBase unit, Vector2 position)
        {
            (initiatorPosition, receiverPosition) = unit == initiator ? (position, receiver.GroundPosition) : (initiator.GroundPosition, position);
            arePlacesStale = true;
        }

        public UnitBase? GetPartner(UnitBase unit) => unit == initiator ? receiver : unit == receiver ? initiator : null;
    }

    /// <summary>Whether a melee unit can begin a duel: both may fight each other and neither duels yet.</summary>
    public static bool CanCreateContact(UnitBase? initiator, UnitBase? receiver)
    {
        PruneInvalidState();
        return IsMelee(initiator) && receiver.Exists() && !contacts.ContainsKey(initiator) && !contacts.ContainsKey(receiver)
            && initiator.IsValidBattleTarget(receiver) && receiver.IsValidBattleTarget(initiator);
    }

    /// <summary>Begins a duel. The receiver stays where it is, and the initiator comes up to it. False where a monster finds no room for it.</summary>
    public static bool TryCreateContact(UnitBase? initiator, UnitBase? receiver)
    {
        if (!CanCreateContact(initiator, receiver)) return false;
        if (!TryFindRoomForContact(initiator!, receiver!, out Vector2 place) && initiator!.Role == UnitRole.Monster) return false;
        if (receiver!.Role == UnitRole.Monster && !receiver.IsBattleMoving && StandsInBetterClaim(receiver, hasArrived: false, isWaiting: false)) return false;
        ReleaseReservation(initiator!);
        ReleaseReservation(receiver);

        Contact contact = spareContacts.TryPop(out Contact? spare) ? spare : new Contact();
        (contact.initiator, contact.receiver, contact.alignmentState) = (initiator!, receiver, ContactAlignmentState.Natural);
        (contact.initiatorPosition, contact.receiverPosition) = (place, Clamp(receiver, receiver.GroundPosition));
        contacts[initiator!] = contacts[receiver] = contact;
        arePlacesStale = true;
        GetOrCreateGroup(initiator!).primaryContact = GetOrCreateGroup(receiver).primaryContact = contact;
        RefreshTargetReservations(initiator!);
        RefreshTargetReservations(receiver);
        return true;
    }

    /// <summary>Straight up to the receiver; beside, where somebody fights already. The straight way also where there is no room.</summary>
    private static bool TryFindRoomForContact(UnitBase initiator, UnitBase receiver, out Vector2 place)
    {
        Vector2 way = receiver.GroundPosition - initiator.GroundPosition;
        way = way.LengthSquared() <= UnitBase.SmallestDirection ? new Vector2(-ResolveHorizontalSide(initiator), 0) : Vector2.Normalize(way);
        Vector2 straight = place = Clamp(initiator, receiver.GroundPosition - way * ResolveContactDistance(initiator, receiver));
        if (!IsSlotTaken(initiator, receiver, -1, straight) && !IsInOpponent(initiator, receiver, straight)) return true;
        if (TryFindRoomBeside(initiator, receiver, out place)) return true;
        place = straight;
        return false;
    }

    /// <summary>The nearest free place from which both of a duel can strike, anywhere around the partner.</summary>
    private static bool TryFindRoomBeside(UnitBase unit, UnitBase partner, out Vector2 place)
    {
        place = default;
        float touching = unit.BodyRadius + partner.BodyRadius, far = ResolveContactDistance(unit, partner), best = float.MaxValue;
        for (int i = 0; i < 2 * DuelDirections.Length; i++)
        {
            Vector2 way = DuelDirections[i / 2] * (i % 2 == 0 ? far : (far + touching) / 2);
            Vector2 candidate = Clamp(unit, partner.GroundPosition + way);
            float distance = Vector2.DistanceSquared(candidate, unit.GroundPosition);
            if (distance >= best || IsSlotTaken(unit, partner, -1, candidate) || IsInOpponent(unit, partner, candidate)) continue;
            place = candidate;
            best = distance;
        }
        return best < float.MaxValue;
    }

    /// <summary>Lets one of a duel step beside where it got into somebody else. False where a monster had to give up the duel for want of room.</summary>
    private static bool TryKeepRoomInContact(Contact contact, UnitBase unit, UnitBase partner)
    {
        if (contact.alignmentState != ContactAlignmentState.Natural || !IsCrowdedOut(unit, contact.GetPosition(unit), isWaiting: false)) return true;
        if (TryFindRoomBeside(unit, partner, out Vector2 place)) contact.SetPosition(unit, place);
        else if (unit.Role == UnitRole.Monster)
        {
            RemoveContact(contact);
            return false;
        }
        return true;
    }

    /// <summary>
    /// Lets one of a duel come nearer who stands at his place and cannot strike from it: the edge of the battlefield moved it away, or the partner,
    /// who shoots, went to none. Both would stand there for ever.
    /// </summary>
    private static void KeepInReach(Contact contact, UnitBase unit, UnitBase partner)
    {
        float range = unit.ResolveBattleAttackRange(partner);
        Vector2 way = unit.GroundPosition - partner.GroundPosition;
        if (way.LengthSquared() <= range * range || !HasReachedAssignedPosition(contact, unit)) return;
        float near = MathF.Min(ResolveContactDistance(unit, partner), range - ResolveArrivalTolerance(unit));
        float across = MathF.Sqrt(MathF.Max(near * near - way.Y * way.Y, 0));
        contact.SetPosition(unit, Clamp(unit, partner.GroundPosition + new Vector2(way.X < 0 ? -across : across, way.Y)));
    }

    private static void RemoveContact(Contact contact)
    {
        arePlacesStale = true;
        Leave(contact.initiator);
        Leave(contact.receiver);
        RefreshTargetReservations(contact.initiator);
        RefreshTargetReservations(contact.receiver);
        spareContacts.Push(contact);

        void Leave(UnitBase member)
        {
            contacts.Remove(member);
            if (groups.TryGetValue(member, out EngagementGroup? group) && group.primaryContact == contact) group.primaryContact = null;
        }
    }

    /// <summary>Whether the two are where they shall strike; on the way to their line only those within reach strike.</summary>
    private static bool CanStrike(Contact contact, UnitBase unit, UnitBase partner)
    {
        if (TryCompleteHorizontalAlignment(contact)) return true;
        float range = unit.ResolveBattleAttackRange(partner);
        return HasReachedAssignedPosition(contact, unit) && Vector2.DistanceSquared(unit.GroundPosition, partner.GroundPosition) <= range * range;
    }

    private static void RefreshContactAlignments()
    {
        foreach ((UnitBase unit, Contact contact) in contacts)
            if (unit == contact.initiator) TryBeginHorizontalAlignment(contact);
    }

    /// <summary>Sends the last two units of a battle to places on one line.</summary>
    private static void TryBeginHorizontalAlignment(Contact contact)
    {
        if (contact.alignmentState != ContactAlignmentState.Natural || !IsContactValid(contact)) return;
        UnitBase initiator = contact.initiator, receiver = contact.receiver;
        if (HasAdditionalParticipants(initiator) || HasAdditionalParticipants(receiver)) return;

        Vector2 middle = (initiator.GroundPosition + receiver.GroundPosition) / 2;
        middle = Clamp(initiator.BodyRadius >= receiver.BodyRadius ? initiator : receiver, middle);
        var half = new Vector2(ResolveHorizontalSide(initiator) * ResolveContactDistance(initiator, receiver) / 2, 0);
        contact.initiatorPosition = Clamp(initiator, middle + half);
        contact.receiverPosition = Clamp(receiver, middle - half);
        contact.alignmentState = ContactAlignmentState.Aligning;
        arePlacesStale = true;
    }

    private static bool TryCompleteHorizontalAlignment(Contact contact)
    {
        if (contact.alignmentState != ContactAlignmentState.Aligning) return true;
        if (!IsContactValid(contact) || !HasReachedAssignedPosition(contact, contact.initiator) || !HasReachedAssignedPosition(contact, contact.receiver)) return false;
        contact.initiator.SnapToBattlePosition(contact.initiatorPosition);
        contact.receiver.SnapToBattlePosition(contact.receiverPosition);
        contact.alignmentState = ContactAlignmentState.Horizontal;
        return true;
    }

    private static bool IsContactValid(Contact contact)
    {
        return IsMember(contact.initiator) && IsMember(contact.receiver);

        bool IsMember(UnitBase unit) => unit.Exists() && unit is { isDead: false, RootTransform: not null }
            && contacts.TryGetValue(unit, out Contact? own) && own == contact
            && groups.TryGetValue(unit, out EngagementGroup? group) && group.primaryContact == contact;
    }

    /// <summary>Whether others of its side live, or others than its opponent attack it.</summary>
    private static bool HasAdditionalParticipants(UnitBase member) =>
        BattleUnitRegistry.GetAliveCount(member.Camp) > 1 || groups.TryGetValue(member, out EngagementGroup? group) && group.attackers.Count > 0;

    private static bool HasReachedAssignedPosition(Contact contact, UnitBase unit) => HasArrived(unit, contact.GetPosition(unit));

    /// <summary>On which side of a target a unit fights: allies on the left, enemies on the right.</summary>
    private static float ResolveHorizontalSide(UnitBase unit) => unit.Camp == UnitCamp.Ally ? -1 : 1;
}
