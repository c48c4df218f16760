namespace HammerHatch.Battle;

/// <summary>
/// The geometry of the present battlefield: places within its depth band, its extent, and bodies that overlap. Local places are
/// those in the space of the units' root. Asked for every unit in every frame, so nothing here allocates.
/// </summary>
public static class BattlefieldControl
{
    /// <summary>Holds where no level says otherwise.</summary>
    private static readonly BattlefieldData Usual = new();

    /// <summary>The battlefield of the current level's theme, if there is one.</summary>
    public static BattlefieldData? CurrentData => ResolveData(BattleData.currentLevelData);

    public static Vector2 PlayerSpawnLocalPosition => Data.ResolvePlayerSpawnLocalPosition();

    public static float SeparationStrength => MathF.Max(0, Data.separationStrength);

    public static float SeparationDistanceMultiplier => MathF.Max(1, Data.separationDistanceMultiplier);

    public static float BodyDepthRadiusScale => Data.ResolvedBodyDepthRadiusScale;

    /// <summary>World units a second.</summary>
    public static float OverlapCorrectionSpeed => MathF.Max(0, Data.overlapCorrectionSpeed);

    /// <summary>Steps of the sorting order that a world unit of depth takes.</summary>
    public static int SortingOrderPerUnit => Math.Max(1, Data.sortingOrderPerUnit);

    /// <summary>Who can strike one target at a time, 1 to 8.</summary>
    public static int MeleeEngagementSlotCount => Math.Clamp(Data.meleeEngagementSlotCount, 1, 8);

    /// <summary>Lowest and highest world y on which bodies stand.</summary>
    public static Vector2 WorldDepthRange
    {
        get
        {
            Vector2 band = Data.ResolvedLocalDepthRange;
            if (BattleSceneContext.UnitRoot is { } root) band = new Vector2(root.ToWorld(new Vector2(0, band.X)).Y, root.ToWorld(new Vector2(0, band.Y)).Y);
            return band.X <= band.Y ? band : new Vector2(band.Y, band.X);
        }
    }

    public static float WorldDepthCenter
    {
        get
        {
            Vector2 band = WorldDepthRange;
            return (band.X + band.Y) / 2;
        }
    }

    /// <summary>The present battlefield, or the usual one.</summary>
    internal static BattlefieldData Data => CurrentData ?? Usual;

    public static BattlefieldData? ResolveData(LevelData? levelData) => LevelControl.ResolveThemeData(levelData)?.battlefield;

    /// <summary>Lowest and highest world x of the battlefield on which units fight now; false while they fight on none.</summary>
    public static bool TryGetActiveBattlefieldWorldHorizontalRange(out Vector2 range)
    {
        range = Vector2.Zero;
        if (!BattlefieldFlowControl.TryGetActiveBattlefieldCenterWorldX(out float center)) return false;
        range = (BattleConfig.Current?.ResolvedActiveBattlefieldHorizontalRange ?? BattleConfig.DefaultActiveBattlefieldHorizontalRange) + new Vector2(center);
        return true;
    }

    public static bool IsInsideActiveBattlefield(Vector3 worldPoint)
    {
        if (!TryGetActiveBattlefieldWorldHorizontalRange(out Vector2 across)) return false;
        Vector2 depth = WorldDepthRange;
        return worldPoint.X >= across.X && worldPoint.X <= across.Y && worldPoint.Y >= depth.X && worldPoint.Y <= depth.Y;
    }

    /// <summary>The nearest place inside the depth band for a body of that radius. Nothing bounds x.</summary>
    public static Vector2 ClampLocalPosition(Vector2 localPosition, float radius) => Data.ClampLocalPosition(localPosition, radius);

    /// <inheritdoc cref="ClampLocalPosition"/>
    public static Vector3 ClampWorldPosition(Vector3 worldPosition, float radius)
    {
        var place = new Vector2(worldPosition.X, worldPosition.Y);
        Transform? root = BattleSceneContext.UnitRoot;
        place = root == null ? ClampLocalPosition(place, radius) : root.ToWorld(ClampLocalPosition(root.ToLocal(place), radius));
        return new Vector3(place, worldPosition.Z);
    }

    public static float ResolveBodyDepthRadius(float bodyRadius) => MathF.Max(bodyRadius, 0) * BodyDepthRadiusScale;

    /// <summary>How far apart two bodies stand side by side without overlapping.</summary>
    public static float ResolveCombinedSeparationRadius(float radius1, float radius2) =>
        (MathF.Max(radius1, 0) + MathF.Max(radius2, 0)) * SeparationDistanceMultiplier;

    /// <summary>Whether two bodies stand in each other; touching is allowed.</summary>
    public static bool PositionsOverlap(Vector2 position1, float radius1, Vector2 position2, float radius2)
    {
        float radius = ResolveCombinedSeparationRadius(radius1, radius2);
        return radius > float.Epsilon && SquaredDistanceInRadii(position1 - position2, radius, radius * BodyDepthRadiusScale) < 1;
    }

    /// <summary>The way that the first of two overlapping bodies gives; the other gives as much.</summary>
    /// <param name="offset">From the second to the first.</param>
    /// <param name="stableYDirection">Sign of the way where they stand on one point; opposite for the two of a pair.</param>
    public static Vector2 ResolveOverlapCorrection(Vector2 offset, float radius1, float radius2, float stableYDirection)
    {
        float radius = ResolveCombinedSeparationRadius(radius1, radius2);
        if (!(radius > float.Epsilon)) return Vector2.Zero;
        float depth = radius * BodyDepthRadiusScale;
        float squared = SquaredDistanceInRadii(offset, radius, depth);
        if (squared >= 1) return Vector2.Zero;

        float stable = stableYDirection >= 0 ? 1 : -1;
        float apart = MathF.Abs(offset.Y);
        if (apart < 0.15f * depth)
        {
            // Side by side at one depth they would push each other along the march, into the next ones: let them step past.
            float direction = apart > 0.0001f ? MathF.Sign(offset.Y) : stable;
            float across = Math.Clamp(MathF.Abs(offset.X) / radius, 0, 1);
            return new Vector2(0, direction * MathF.Max(0, MathF.Sqrt(1 - across * across) * depth - apart)) * 0.5f;
        }
        float distance = MathF.Sqrt(squared);
        return (distance <= 0.0001f ? new Vector2(0, stable * depth) : offset * ((1 - distance) / distance)) * 0.5f;
    }

    private static float SquaredDistanceInRadii(Vector2 offset, float radius, float depth)
    {
        float x = offset.X / radius, y = offset.Y / depth;
        return x * x + y * y;
    }
}
