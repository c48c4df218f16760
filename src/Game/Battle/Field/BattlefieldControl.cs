using System.Numerics;
using HammerHatch.Battle.Flow;

namespace HammerHatch.Battle.Field;

/// <summary>The shape of the battlefield: an endless strip with a depth band. Answers for the usual strip until themes have their own.</summary>
public static class BattlefieldControl
{
    private const float DepthLimit = 1.7f;

    public static Vector2 PlayerSpawnLocalPosition => Vector2.Zero;

    public static float SeparationStrength => 0.9f;

    public static float SeparationDistanceMultiplier => 1.05f;

    public static float BodyDepthRadiusScale => 0.65f;

    /// <summary>World units a second.</summary>
    public static float OverlapCorrectionSpeed => 6;

    /// <summary>Steps of the sorting order that a world unit of depth takes.</summary>
    public static int SortingOrderPerUnit => 100;

    public static Vector2 ClampLocalPosition(Vector2 localPosition, float radius)
    {
        float room = DepthLimit - MathF.Max(0, radius) * BodyDepthRadiusScale;
        return localPosition with { Y = room < 0 ? 0 : Math.Clamp(localPosition.Y, -room, room) };
    }

    /// <summary>A place inside the depth band for a body of that radius.</summary>
    public static Vector3 ClampWorldPosition(Vector3 worldPosition, float radius)
    {
        var place = new Vector2(worldPosition.X, worldPosition.Y);
        if (BattleSceneContext.UnitRoot is not { } root) return new Vector3(ClampLocalPosition(place, radius), worldPosition.Z);
        return new Vector3(root.ToWorld(ClampLocalPosition(root.ToLocal(place), radius)), worldPosition.Z);
    }
}
