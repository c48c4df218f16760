/*
 * Works out the spot where an enemy is placed and, for one that walks in from outside, the spot
 * where its walk ends. ResolveEnemyPosition takes a reference place, gets the X for the placement
 * from ResolveLocalX and passes it with a depth to CreateCandidate, which clamps it to the
 * battlefield. The ranges come from the battle's settings and the battlefield's data at each call,
 * so nothing is remembered between spawns.
 */
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Chooses where an enemy appears, from the hero or a given place. Places are local to the units' root; offsets are in world units.
/// </summary>
public static class BattleSpawnPositionResolver
{
    /// <summary>Places that are tried; the one farthest from other enemies is taken.</summary>
    public const int CandidateCount = 6;

    /// <summary>
    /// Only DefaultEntry tries several places, and it ignores customOffset altogether. The other
    /// placements give a single place, with customOffset.Y as its depth.
    /// </summary>
    public static Vector3 ResolveEnemyPosition(float bodyRadius, WaveSpawnPlacement placement, Vector2? spawnReferenceLocalPosition, Vector2 customOffset)
    {
        Vector2 reference = spawnReferenceLocalPosition ?? ResolvePlayerLocalPosition();
        float x = ResolveLocalX(placement, reference, customOffset);
        if (placement != WaveSpawnPlacement.DefaultEntry) return CreateCandidate(x, reference.Y, customOffset.Y, bodyRadius);

        Vector3 best = default;
        // Squared distances are never below 0, so starting at -1 lets the first candidate win even
        // when it stands right on another enemy.
        float bestDistance = -1;
        for (int i = 0; i < CandidateCount; i++)
        {
            // X was drawn once before the loop; the candidates differ only in depth.
            Vector3 candidate = CreateCandidate(x, reference.Y, Draw(ResolveDepthOffsetRange()), bodyRadius);
            var local = new Vector2(candidate.X, candidate.Y);
            float distance = BattleUnitRegistry.GetNearestFriendlySqrDistance(new Vector3(BattleSceneContext.UnitRoot?.ToWorld(local) ?? local, 0), UnitCamp.Enemy);
            // A tie keeps the earlier candidate: with distances 4, 9, 9 the second is taken.
            if (distance <= bestDistance) continue;
            (best, bestDistance) = (candidate, distance);
        }
        return best;
    }

    /// <summary>
    /// For a reference X of 10 and an offset of 2, CustomOffset gives 12. BattlefieldCenter falls
    /// back to the reference while no battlefield is active.
    /// </summary>
    public static float ResolveLocalX(WaveSpawnPlacement placement, Vector2 referencePosition, Vector2 customOffset) => placement switch
    {
        WaveSpawnPlacement.CustomOffset => referencePosition.X + customOffset.X,
        WaveSpawnPlacement.BattlefieldCenter => (TryResolveBattlefieldCenterLocalX(out float center) ? center : referencePosition.X) + customOffset.X,
        WaveSpawnPlacement.OffstageEntry => referencePosition.X + Draw(ResolveOffstageSpawnOffsetRange()) + customOffset.X,
        _ => referencePosition.X + Draw(ResolveForwardOffsetRange()),
    };

    public static Vector2 ResolvePlayerLocalPosition()
    {
        // Without a hero in the scene, the place where the battlefield lets the hero begin stands
        // in.
        if (!BattleUnitControl.PlayerUnit.Exists() || BattleUnitControl.PlayerUnit.RootTransform is not { } root) return BattlefieldControl.PlayerSpawnLocalPosition;
        return new Vector2(root.LocalPosition.X, root.LocalPosition.Y);
    }

    /// <summary>False while no battlefield is active.</summary>
    public static bool TryResolveBattlefieldCenterLocalX(out float localX)
    {
        localX = 0;
        if (!BattlefieldFlowControl.TryGetActiveBattlefieldCenterWorldX(out float center)) return false;
        // The centre is known in world units; without a root it is used as a local value
        // unchanged.
        localX = BattleSceneContext.UnitRoot is { } root ? root.ToLocal(new Vector2(center, root.Position.Y)).X : center;
        return true;
    }

    public static Vector2 ResolveForwardOffsetRange() =>
        BattleConfig.Current?.ResolvedEnemySpawnForwardOffsetRange ?? BattleConfig.DefaultEnemySpawnForwardOffsetRange;

    public static Vector2 ResolveDepthOffsetRange() =>
        BattleConfig.Current?.ResolvedEnemySpawnDepthOffsetRange ?? BattleConfig.DefaultEnemySpawnDepthOffsetRange;

    public static Vector2 ResolveOffstageSpawnOffsetRange() => BattlefieldControl.Data.ResolvedEnemyOffstageSpawnOffsetRange;

    public static float ResolveEntryTargetOffset() => BattlefieldControl.Data.ResolvedEnemyEntryTargetOffset;

    /// <summary>Where a walk from outside ends.</summary>
    public static float ResolveOffstageEntryTargetLocalX(Vector2 referencePosition, Vector2 customOffset) =>
        referencePosition.X + ResolveEntryTargetOffset() + customOffset.X;

    /// <inheritdoc cref="ResolveOffstageEntryTargetLocalX"/>
    public static bool TryResolveOffstageEntryTargetWorldX(Vector2? spawnReferenceLocalPosition, Vector2 customOffset, out float targetWorldX)
    {
        Vector2 reference = spawnReferenceLocalPosition ?? ResolvePlayerLocalPosition();
        // Uses no random draw, so the end of the walk does not depend on how far outside the enemy
        // started. Y matters only for the change to world space.
        var target = new Vector2(ResolveOffstageEntryTargetLocalX(reference, customOffset), reference.Y);
        targetWorldX = (BattleSceneContext.UnitRoot?.ToWorld(target) ?? target).X;
        return true;
    }

    public static Vector3 CreateCandidate(float localX, float referenceY, float depthOffset, float bodyRadius) =>
        new(BattlefieldControl.ClampLocalPosition(new Vector2(localX, referenceY + depthOffset), bodyRadius), 0);

    private static float Draw(Vector2 range) => GameRandom.Between(range.X, range.Y);
}
