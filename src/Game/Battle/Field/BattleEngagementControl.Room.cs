using HammerHatch.Stats;

namespace HammerHatch.Battle;

// Who stands where, so that nobody is sent into another: not at his own target, and not where the rings of two targets cross.
public static partial class BattleEngagementControl
{
    private const int MaxQueueCandidateCount = 256;

    /// <summary>What the way round a target costs, in shares of the squared attack range.</summary>
    private const float FarSideCost = 0.25f;

    /// <summary>Bodies may touch a little before one makes room: a step of the target moves everybody's place.</summary>
    private const float CrowdedRatio = 0.9f;

    /// <summary>All places that are given at present.</summary>
    private static readonly List<Place> places = [];
    private static int placesFrame = -1;
    private static bool arePlacesStale = true;

    /// <param name="Target">Whom its owner attacks from there; null in a duel.</param>
    /// <param name="Slot">Number of the attack slot, or -1.</param>
    /// <param name="Queue">Number of the waiting place, or -1.</param>
    private readonly record struct Place(UnitBase Owner, UnitBase? Target, Vector2 Position, float Radius, int Slot, int Queue);

    /// <summary>Whether a unit that could strike its target from here stands in somebody who has the better claim, and so must walk on to its place.</summary>
    public static bool MustMakeRoom(UnitBase unit, Vector2 ownPlace) => !HasArrived(unit, ownPlace) && StandsInBetterClaim(unit, hasArrived: false, isWaiting: false);

    /// <summary>Whether a unit has reached its place and found somebody with the better claim in it: targets move, and places with them.</summary>
    private static bool IsCrowdedOut(UnitBase unit, Vector2 ownPlace, bool isWaiting) =>
        !unit.IsBattleMoving && HasArrived(unit, ownPlace) && StandsInBetterClaim(unit, hasArrived: true, isWaiting);

    /// <summary>Who waits gives way to who fights, who is on his way to who has arrived, and the newer unit to the older.</summary>
    private static bool StandsInBetterClaim(UnitBase unit, bool hasArrived, bool isWaiting)
    {
        CollectPlaces();
        float radius = unit.BodyRadius * CrowdedRatio;
        Vector2 here = unit.GroundPosition;
        foreach (Place place in places)
        {
            UnitBase other = place.Owner;
            if (other == unit || other.IsBattleMoving) continue;
            if (!BattlefieldControl.PositionsOverlap(here, radius, other.GroundPosition, place.Radius * CrowdedRatio)) continue;
            bool isOtherWaiting = place.Queue >= 0, hasOtherArrived = HasArrived(other, place.Position);
            bool isOtherBetter = isOtherWaiting != isWaiting ? isWaiting
                : hasOtherArrived != hasArrived ? hasOtherArrived
                : other.Object.InstanceId < unit.Object.InstanceId;
            if (isOtherBetter) return true;
        }
        return false;
    }

    /// <summary>Whether a unit stands at a place, or near enough.</summary>
    internal static bool HasArrived(UnitBase unit, Vector2 place)
    {
        float tolerance = ResolveArrivalTolerance(unit);
        return Vector2.DistanceSquared(unit.GroundPosition, place) <= tolerance * tolerance;
    }

    /// <summary>The best free slot, or -1. Slots that the depth band hardly moves go first, the nearest of them.</summary>
    private static int FindBestAttackSlot(UnitBase attacker, UnitBase target, float attackRange, out float score)
    {
        int inside = -1, outside = -1;
        float insideScore = float.MaxValue, outsideScore = float.MaxValue;
        for (int slot = 0; slot < AttackSlotDirections.Length * 2; slot++)
        {
            if (!TryEvaluateAttackSlot(attacker, target, attackRange, slot, out float distance, out bool isInsideBounds)) continue;
            if (isInsideBounds && distance < insideScore)
            {
                inside = slot;
                insideScore = distance;
            }
            if (distance < outsideScore)
            {
                outside = slot;
                outsideScore = distance;
            }
        }
        score = inside >= 0 ? insideScore : outsideScore;
        return inside >= 0 ? inside : outside;
    }

    /// <summary>Whether the attacker can strike from a slot where nobody else stands, and how far it is.</summary>
    private static bool TryEvaluateAttackSlot(UnitBase attacker, UnitBase target, float attackRange, int slot, out float score, out bool isInsideBounds)
    {
        Vector2 ideal = ResolveAttackSlotPosition(attacker, target, attackRange, slot);
        Vector2 place = Clamp(attacker, ideal);
        isInsideBounds = Vector2.DistanceSquared(place, ideal) <= BoundaryTolerance * BoundaryTolerance;
        score = Vector2.DistanceSquared(place, attacker.GroundPosition);
        float range = MathF.Max(attackRange, 0);
        if (slot >= AttackSlotDirections.Length) score += FarSideCost * range * range;

        float reach = range + ResolveArrivalTolerance(attacker);
        return Vector2.DistanceSquared(place, target.GroundPosition) <= reach * reach && !IsSlotTaken(attacker, target, slot, place) && !IsInOpponent(attacker, target, place);
    }

    private static bool IsSlotTaken(UnitBase attacker, UnitBase target, int slot, Vector2 place)
    {
        CollectPlaces();
        float radius = attacker.BodyRadius;
        foreach (Place other in places)
        {
            // Who waits will make room.
            if (other.Owner == attacker || other.Queue >= 0 || other.Owner.Camp != attacker.Camp) continue;
            if (other.Slot == slot && other.Target == target || BattlefieldControl.PositionsOverlap(place, radius, other.Position, other.Radius)) return true;
        }
        return false;
    }

    /// <summary>Whether one of the other side stands there: the target itself, where the depth band moved the place, or who fights somebody else.</summary>
    private static bool IsInOpponent(UnitBase attacker, UnitBase target, Vector2 place)
    {
        CollectPlaces();
        float radius = attacker.BodyRadius * CrowdedRatio;
        if (BattlefieldControl.PositionsOverlap(place, radius, target.GroundPosition, target.BodyRadius * CrowdedRatio)) return true;
        foreach (Place other in places)
            if (other.Owner != target && other.Owner.Camp != attacker.Camp
                && BattlefieldControl.PositionsOverlap(place, radius, other.Owner.GroundPosition, other.Radius * CrowdedRatio)) return true;
        return false;
    }

    /// <summary>The first waiting place that is free and where nobody stands; failing that, the first free one.</summary>
    private static int FindFreeQueueIndex(UnitBase attacker, UnitBase target)
    {
        CollectPlaces();
        float range = attacker.ResolveBattleAttackRange(target), radius = attacker.BodyRadius;
        int firstFree = -1;
        for (int index = 0; index < MaxQueueCandidateCount; index++)
        {
            if (IsTaken(index)) continue;
            if (firstFree < 0) firstFree = index;
            if (!Overlaps(ResolveQueuePosition(attacker, target, range, index))) return index;
        }
        return firstFree < 0 ? MaxQueueCandidateCount : firstFree;

        bool IsTaken(int index)
        {
            foreach (Place other in places)
                if (other.Queue == index && other.Target == target && other.Owner != attacker) return true;
            return false;
        }

        bool Overlaps(Vector2 place)
        {
            if (BattlefieldControl.PositionsOverlap(place, radius, target.GroundPosition, target.BodyRadius)) return true;
            foreach (Place other in places)
                if (other.Owner != attacker && BattlefieldControl.PositionsOverlap(place, radius, other.Position, other.Radius)) return true;
            return false;
        }
    }

    /// <summary>Gathers the places once a frame, since targets move, and after each change.</summary>
    private static void CollectPlaces()
    {
        if (!arePlacesStale && placesFrame == Time.Frame) return;
        arePlacesStale = false;
        placesFrame = Time.Frame;
        places.Clear();
        foreach ((UnitBase unit, Contact contact) in contacts)
            if (unit.Exists()) places.Add(new Place(unit, null, contact.GetPosition(unit), unit.BodyRadius, -1, -1));
        foreach ((UnitBase attacker, Reservation reservation) in reservations)
        {
            // One who is between two places has neither.
            if (!attacker.Exists() || attacker.RootTransform == null || !reservation.isAttackSlot && reservation.queueIndex < 0) continue;
            Vector2 position = ResolveReservedPosition(attacker, reservation, attacker.ResolveBattleAttackRange(reservation.target));
            places.Add(new Place(attacker, reservation.target, position, attacker.BodyRadius, reservation.slotId, reservation.queueIndex));
        }
        // Who shoots stands where he likes.
        foreach (UnitBase unit in BattleUnitRegistry.ActiveUnits)
            if (unit.Exists() && unit is { AttackType: UnitAttackType.Ranged, isDead: false, IsBattleMoving: false, RootTransform: not null } && !contacts.ContainsKey(unit))
                places.Add(new Place(unit, null, unit.GroundPosition, unit.BodyRadius, -1, -1));
    }
}
