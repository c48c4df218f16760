using System.Numerics;
using HammerHatch.Battle.Units;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Field;

// The places around a target: a ring of attack slots on the attacker's own side and their mirror images on the far side, and rings
// of waiting places outside of it.
public static partial class BattleEngagementControl
{
    private const int QueueSlotsPerRing = 12;
    private const int MaxQueueCandidateCount = 256;

    /// <summary>What the way round a target costs, in shares of the squared attack range.</summary>
    private const float FarSideCost = 0.25f;

    /// <summary>Where the slots lie for who stands on the right; straight on first, then fanning up and down.</summary>
    private static readonly Vector2[] AttackSlotDirections = Directions(0, 20, -20, 40, -40, 60, -60, 80, -80);

    private static readonly Vector2[] QueueDirections = Directions(0, 30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180);

    /// <summary>Where others stand or will stand around the target in question.</summary>
    private static readonly List<Place> places = [];

    private readonly record struct Place(Vector2 Position, float Radius, int Index);

    /// <summary>The best free slot, or -1. Slots that the depth band hardly moves go first, the nearest of them.</summary>
    private static int FindBestAttackSlot(UnitBase attacker, UnitBase target, float attackRange, out float score)
    {
        CollectAttackPlaces(attacker, target);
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

    private static bool IsAttackSlotFree(UnitBase attacker, UnitBase target, float attackRange, int slot)
    {
        CollectAttackPlaces(attacker, target);
        return TryEvaluateAttackSlot(attacker, target, attackRange, slot, out _, out _);
    }

    /// <summary>Whether the attacker can strike from a slot that nobody else needs, and how far it is.</summary>
    private static bool TryEvaluateAttackSlot(UnitBase attacker, UnitBase target, float attackRange, int slot, out float score, out bool isInsideBounds)
    {
        Vector2 ideal = ResolveAttackSlotPosition(attacker, target, attackRange, slot);
        Vector2 place = Clamp(attacker, ideal);
        isInsideBounds = Vector2.DistanceSquared(place, ideal) <= BoundaryTolerance * BoundaryTolerance;
        score = Vector2.DistanceSquared(place, attacker.GroundPosition);
        float range = MathF.Max(attackRange, 0);
        if (slot >= AttackSlotDirections.Length) score += FarSideCost * range * range;

        float reach = range + ResolveArrivalTolerance(attacker);
        if (Vector2.DistanceSquared(place, target.GroundPosition) > reach * reach) return false;
        float radius = attacker.BodyRadius;
        foreach (Place other in places)
            if (other.Index == slot || BattlefieldControl.PositionsOverlap(place, radius, other.Position, other.Radius)) return false;
        return true;
    }

    /// <summary>The slots of the target's other attackers, and the friend who duels with it.</summary>
    private static void CollectAttackPlaces(UnitBase attacker, UnitBase target)
    {
        places.Clear();
        if (!groups.TryGetValue(target, out EngagementGroup? group)) return;
        if (group.primaryContact is { } contact && contact.GetPartner(target) is { } partner && partner.Exists() && partner != attacker && partner.Camp == attacker.Camp)
            places.Add(new Place(contact.GetPosition(partner), partner.BodyRadius, -1));
        foreach (UnitBase other in group.attackers)
        {
            if (other == attacker || !other.Exists() || other.RootTransform == null) continue;
            if (reservations.TryGetValue(other, out Reservation? reservation) && reservation.isAttackSlot)
                places.Add(new Place(ResolveReservedPosition(other, reservation, other.ResolveBattleAttackRange(target)), other.BodyRadius, reservation.slotId));
        }
    }

    /// <summary>The first waiting place that is free and where nobody stands; failing that, the first free one.</summary>
    private static int FindFreeQueueIndex(UnitBase attacker, UnitBase target)
    {
        places.Clear();
        if (groups.TryGetValue(target, out EngagementGroup? group))
        {
            if (group.primaryContact is { } contact && contact.GetPartner(target) is { } partner && partner.Exists() && partner != attacker)
                places.Add(new Place(contact.GetPosition(partner), partner.BodyRadius, -1));
            foreach (UnitBase other in group.attackers)
            {
                if (other == attacker || !other.Exists() || other.RootTransform == null || !reservations.TryGetValue(other, out Reservation? reservation)) continue;
                // One who is between two places has neither.
                if (!reservation.isAttackSlot && reservation.queueIndex < 0) continue;
                places.Add(new Place(ResolveReservedPosition(other, reservation, other.ResolveBattleAttackRange(target)), other.BodyRadius, reservation.queueIndex));
            }
        }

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
                if (other.Index == index) return true;
            return false;
        }

        bool Overlaps(Vector2 place)
        {
            foreach (Place other in places)
                if (BattlefieldControl.PositionsOverlap(place, radius, other.Position, other.Radius)) return true;
            return false;
        }
    }

    private static Vector2 ResolveReservedPosition(UnitBase attacker, Reservation reservation, float attackRange) => reservation.isAttackSlot
        ? Clamp(attacker, ResolveAttackSlotPosition(attacker, reservation.target, attackRange, reservation.slotId))
        : ResolveQueuePosition(attacker, reservation.target, attackRange, reservation.queueIndex);

    /// <summary>Where a slot lies, whether or not the battlefield reaches that far.</summary>
    private static Vector2 ResolveAttackSlotPosition(UnitBase attacker, UnitBase target, float attackRange, int slot)
    {
        float side = ResolveHorizontalSide(attacker);
        int count = AttackSlotDirections.Length;
        Vector2 direction = AttackSlotDirections[slot % count];
        return target.GroundPosition + new Vector2(direction.X * (slot < count ? side : -side), direction.Y) * ResolveRingRadius(attacker, target, attackRange);
    }

    private static Vector2 ResolveQueuePosition(UnitBase attacker, UnitBase target, float attackRange, int index)
    {
        Vector2 direction = QueueDirections[index % QueueSlotsPerRing];
        float ring = 2 * attacker.BodyRadius * BattlefieldControl.SeparationDistanceMultiplier * (index / QueueSlotsPerRing + 1);
        var way = new Vector2(direction.X * ResolveHorizontalSide(attacker), direction.Y);
        return Clamp(attacker, target.GroundPosition + way * (ResolveRingRadius(attacker, target, attackRange) + ring));
    }

    private static float ResolveRingRadius(UnitBase attacker, UnitBase target, float attackRange) =>
        MathF.Max(attacker.BodyRadius + target.BodyRadius, MathF.Max(attackRange, 0) * ApproachRangeRatio);

    private static Vector2[] Directions(params float[] degrees) => Array.ConvertAll(degrees, angle =>
    {
        (float sin, float cos) = MathF.SinCos(angle * (MathF.PI / 180));
        return new Vector2(cos, sin);
    });
}
