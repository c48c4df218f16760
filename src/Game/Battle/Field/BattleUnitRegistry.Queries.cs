using System.Diagnostics.CodeAnalysis;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// Who stands where. Asked by every unit in every frame, so nothing here allocates.
public static partial class BattleUnitRegistry
{
    /// <summary>Candidates of the running question; the next one overwrites them.</summary>
    private static readonly List<UnitBase> nearbyUnits = [];

    public static int GetAliveCount(UnitCamp camp)
    {
        EnsureSpatialIndex();
        return BattleSpatialIndex.GetCampUnits(camp).Count;
    }

    /// <summary>Squared distance from a place to the nearest unit of a camp; the largest number where there is none.</summary>
    public static float GetNearestFriendlySqrDistance(Vector3 worldPosition, UnitCamp camp)
    {
        EnsureSpatialIndex();
        var from = new Vector2(worldPosition.X, worldPosition.Y);
        float nearest = float.MaxValue;
        IReadOnlyList<UnitBase> units = BattleSpatialIndex.GetCampUnits(camp);
        for (int i = 0; i < units.Count; i++) nearest = MathF.Min(nearest, Vector2.DistanceSquared(units[i].GroundPosition, from));
        return nearest;
    }

    /// <summary>The nearest opponent that a unit may fight; a range of 0 or less has no limit.</summary>
    /// <param name="eligibility">Who else must agree, or null.</param>
    public static UnitBase? FindNearestOpponent(UnitBase? seeker, float targetSearchRange, Predicate<UnitBase>? eligibility = null)
    {
        if (!seeker.Exists() || seeker.RootTransform == null) return null;
        EnsureSpatialIndex();
        Vector2 from = seeker.GroundPosition;
        BattleSpatialIndex.FillNearby(ResolveOpponentCamp(seeker.Camp), from, targetSearchRange, nearbyUnits);
        return FindNearestOpponentIn(seeker, from, targetSearchRange, eligibility, nearbyUnits);
    }

    /// <summary>The candidate nearest to a place; of two as near, the earlier one.</summary>
    public static UnitBase? FindNearestOpponentIn(
        UnitBase seeker, Vector2 seekerPosition, float targetSearchRange, Predicate<UnitBase>? eligibility, List<UnitBase> candidates)
    {
        UnitBase? nearest = null;
        float best = float.MaxValue;
        float allowed = targetSearchRange > 0 ? targetSearchRange * targetSearchRange : float.MaxValue;
        foreach (UnitBase candidate in candidates)
        {
            float distance = Vector2.DistanceSquared(candidate.GroundPosition, seekerPosition);
            if (distance >= best || distance > allowed) continue;
            if (!seeker.IsValidBattleTarget(candidate) || eligibility != null && !eligibility(candidate)) continue;
            nearest = candidate;
            best = distance;
        }
        return nearest;
    }

    /// <summary>Whether a marching unit and an opponent have come within sight of each other.</summary>
    public static bool HasEntryEngagementTrigger(UnitBase? seeker)
    {
        if (!seeker.Exists() || seeker is not { isDead: false, RootTransform: not null }) return false;
        EnsureSpatialIndex();
        Vector2 from = seeker.GroundPosition;
        UnitCamp opponents = ResolveOpponentCamp(seeker.Camp);
        float range = seeker.ResolveBattleTargetSearchRange();
        BattleSpatialIndex.FillNearby(opponents, from, MathF.Max(range, BattleSpatialIndex.GetMaxSearchRange(opponents)), nearbyUnits);
        foreach (UnitBase candidate in nearbyUnits)
        {
            float reach = MathF.Max(range, candidate.ResolveBattleTargetSearchRange());
            if (Vector2.DistanceSquared(candidate.GroundPosition, from) <= reach * reach && seeker.IsPotentialBattleTarget(candidate)) return true;
        }
        return false;
    }

    /// <summary>Replaces the results with everybody that a unit may fight, at any distance.</summary>
    public static void FillOpponents(UnitBase? seeker, List<UnitBase>? results)
    {
        if (results == null) return;
        results.Clear();
        if (!seeker.Exists()) return;
        EnsureSpatialIndex();
        IReadOnlyList<UnitBase> opponents = BattleSpatialIndex.GetCampUnits(ResolveOpponentCamp(seeker.Camp));
        for (int i = 0; i < opponents.Count; i++)
            if (seeker.IsValidBattleTarget(opponents[i])) results.Add(opponents[i]);
    }

    /// <summary>The same in a list that belongs to the caller until he disposes it.</summary>
    public static PooledList<UnitBase> TakeOpponents(UnitBase? seeker)
    {
        PooledList<UnitBase> opponents = PooledList<UnitBase>.Take();
        FillOpponents(seeker, opponents.Items);
        return opponents;
    }

    /// <summary>The nearest opponent with whom a melee unit can begin a duel here and now.</summary>
    public static UnitBase? FindContactOpponent(UnitBase? seeker, Predicate<UnitBase>? eligibility = null)
    {
        if (!seeker.Exists() || seeker is not { AttackType: UnitAttackType.Melee, RootTransform: not null } || !BattlefieldFlowControl.IsCombatActive) return null;
        EnsureSpatialIndex();
        Vector2 from = seeker.GroundPosition;
        UnitCamp opponents = ResolveOpponentCamp(seeker.Camp);
        float touch = seeker.ResolveBattleAttackRange() + seeker.BodyRadius + BattleSpatialIndex.GetMaxBodyRadius(opponents);
        BattleSpatialIndex.FillNearby(opponents, from, MathF.Max(seeker.ResolveBattleTargetSearchRange(), touch), nearbyUnits);

        UnitBase? nearest = null;
        float best = float.MaxValue;
        foreach (UnitBase candidate in nearbyUnits)
        {
            float distance = Vector2.DistanceSquared(candidate.GroundPosition, from);
            if (distance >= best) continue;
            float allowed = BattleEngagementControl.ResolveContactTriggerRange(seeker, candidate);
            if (distance > allowed * allowed || !BattleEngagementControl.CanCreateContact(seeker, candidate)) continue;
            if (eligibility != null && !eligibility(candidate)) continue;
            nearest = candidate;
            best = distance;
        }
        return nearest;
    }

    /// <summary>
    /// The way that a unit should give to neighbours of its side: who stands to all who stand, and a monster on its way to others on
    /// theirs, in depth only, so that a group does not arrive as a pile.
    /// </summary>
    public static Vector2 ResolveOverlapCorrection(UnitBase? seeker)
    {
        if (!BattlefieldFlowControl.IsCombatActive || !CanBePushed(seeker) || seeker.isDead) return Vector2.Zero;
        EnsureSpatialIndex();
        Vector2 from = seeker.GroundPosition, push = Vector2.Zero;
        float radius = seeker.BodyRadius;
        float reach = (radius + BattleSpatialIndex.GetMaxBodyRadius(seeker.Camp)) * BattlefieldControl.SeparationDistanceMultiplier;
        BattleSpatialIndex.FillNearby(seeker.Camp, from, reach, nearbyUnits);
        foreach (UnitBase neighbour in nearbyUnits)
        {
            if (neighbour == seeker || neighbour.IsBattleMoving != seeker.IsBattleMoving) continue;
            Vector2 offset = from - neighbour.GroundPosition;
            if (offset.LengthSquared() >= reach * reach || !neighbour.Exists() || neighbour.RootTransform == null) continue;
            push += BattlefieldControl.ResolveOverlapCorrection(offset, radius, neighbour.BodyRadius, ResolveStableSeparationDirection(seeker, neighbour).Y);
        }
        if (seeker.IsBattleMoving) push.X = 0;
        return push * BattlefieldControl.SeparationStrength;
    }

    /// <summary>Up or down, always the same for a pair and opposite for its two units.</summary>
    public static Vector2 ResolveStableSeparationDirection(UnitBase seeker, UnitBase other) =>
        new(0, seeker.Object.InstanceId < other.Object.InstanceId ? -1 : 1);

    public static UnitCamp ResolveOpponentCamp(UnitCamp camp) => camp == UnitCamp.Ally ? UnitCamp.Enemy : UnitCamp.Ally;

    /// <summary>Heroes and pets choose their way themselves, and who fights hand to hand has his place: others give way to him.</summary>
    private static bool CanBePushed([NotNullWhen(true)] UnitBase? unit) =>
        unit.Exists() && unit.RootTransform != null && (unit.IsBattleMoving ? unit.Role == UnitRole.Monster : !BattleEngagementControl.IsEngaged(unit));

    private static void EnsureSpatialIndex()
    {
        PruneMissingUnits();
        BattleSpatialIndex.EnsureBuilt(activeUnits);
    }
}
