namespace HammerHatch.Battle;

// The places around a target: a ring of attack slots on the attacker's own side and their mirror images on the far side, and rings
// of waiting places outside of it. How they are given so that nobody stands in another is in the next file.
public static partial class BattleEngagementControl
{
    private const int QueueSlotsPerRing = 12;

    /// <summary>Where the slots lie for who stands on the right; straight on first, then fanning up and down.</summary>
    private static readonly Vector2[] AttackSlotDirections = Directions(0, 20, -20, 40, -40, 60, -60, 80, -80);

    private static readonly Vector2[] QueueDirections = Directions(0, 30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180);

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
