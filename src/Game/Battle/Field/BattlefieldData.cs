using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>
/// The strip of land on which the battles of a theme are fought. Endless along the march (x), bounded in depth (y); distances in
/// world units. Read the resolved values: they hold whatever was authored.
/// </summary>
public sealed class BattlefieldData : DataAsset
{
    public const float DefaultEnemyEntryTargetOffset = 4;
    public const float DefaultBodyDepthRadiusScale = 0.65f;
    public static readonly Vector2 DefaultDepthRange = new(-1.7f, 1.7f);
    public static readonly Vector2 DefaultEnemyOffstageSpawnOffsetRange = new(7.8f, 8.4f);

    /// <summary>Height of its centre line.</summary>
    public float battlefieldOriginY { get; set; }

    /// <summary>Where bodies may stand, from the centre line.</summary>
    public Vector2 depthRange { get; set; } = DefaultDepthRange;

    /// <summary>How far ahead enemies appear that walk in from outside.</summary>
    public Vector2 enemyOffstageSpawnOffsetRange { get; set; } = DefaultEnemyOffstageSpawnOffsetRange;

    /// <summary>How far ahead such an enemy has arrived.</summary>
    public float enemyEntryTargetOffset { get; set; } = DefaultEnemyEntryTargetOffset;

    /// <summary>How strongly neighbours of one side push each other apart.</summary>
    public float separationStrength { get; set; } = 0.9f;

    /// <summary>Bodies overlap when nearer than the sum of their radii times this.</summary>
    public float separationDistanceMultiplier { get; set; } = 1.05f;

    /// <summary>Depth of a body as a share of its width: bodies are flat ellipses.</summary>
    public float bodyDepthRadiusScale { get; set; } = DefaultBodyDepthRadiusScale;

    /// <summary>Who can strike one target at a time.</summary>
    public int meleeEngagementSlotCount { get; set; } = 8;

    /// <summary>World units a second at which overlapping bodies part.</summary>
    public float overlapCorrectionSpeed { get; set; } = 6;

    /// <summary>Drawing order steps for a unit of depth.</summary>
    public int sortingOrderPerUnit { get; set; } = 100;

    public Vector2 ResolvedDepthRange => NormalizeRange(depthRange, DefaultDepthRange);

    /// <summary>The depth band in the space of the units.</summary>
    public Vector2 ResolvedLocalDepthRange => OffsetRange(ResolvedDepthRange, battlefieldOriginY);

    public Vector2 ResolvedEnemyOffstageSpawnOffsetRange =>
        NormalizePositiveRange(enemyOffstageSpawnOffsetRange, DefaultEnemyOffstageSpawnOffsetRange);

    public float ResolvedEnemyEntryTargetOffset =>
        IsFinite(enemyEntryTargetOffset) ? MathF.Max(0, enemyEntryTargetOffset) : DefaultEnemyEntryTargetOffset;

    public float ResolvedBodyDepthRadiusScale =>
        IsFinite(bodyDepthRadiusScale) ? Math.Clamp(bodyDepthRadiusScale, 0.35f, 1) : DefaultBodyDepthRadiusScale;

    public static bool IsFinite(float value) => float.IsFinite(value);

    public static Vector2 NormalizeRange(Vector2 value, Vector2 fallback) => FieldNumbers.NormalizeRange(value, fallback);

    public static Vector2 NormalizePositiveRange(Vector2 value, Vector2 fallback) => FieldNumbers.NormalizeRange(value, fallback, 0);

    public static Vector2 OffsetRange(Vector2 range, float offset) => range + new Vector2(offset);

    /// <summary>The value with room for a radius to both ends; the middle where there is none.</summary>
    public static float ClampWithRadius(float value, float min, float max, float radius) =>
        min + radius > max - radius ? (min + max) / 2 : Math.Clamp(value, min + radius, max - radius);

    /// <summary>Where the hero begins.</summary>
    public Vector2 ResolvePlayerSpawnLocalPosition() => ClampLocalPosition(new Vector2(0, battlefieldOriginY), 0);

    /// <summary>The nearest place in the depth band for a body of that radius.</summary>
    public Vector2 ClampLocalPosition(Vector2 localPosition, float radius)
    {
        Vector2 band = ResolvedLocalDepthRange;
        return localPosition with { Y = ClampWithRadius(localPosition.Y, band.X, band.Y, MathF.Max(radius, 0) * ResolvedBodyDepthRadiusScale) };
    }

    /// <summary>Writes back what the resolved values make of the fields, for tools that store the row.</summary>
    public void OnValidate()
    {
        if (!IsFinite(battlefieldOriginY)) battlefieldOriginY = 0;
        depthRange = ResolvedDepthRange;
        enemyOffstageSpawnOffsetRange = ResolvedEnemyOffstageSpawnOffsetRange;
        enemyEntryTargetOffset = ResolvedEnemyEntryTargetOffset;
        separationStrength = MathF.Max(0, separationStrength);
        separationDistanceMultiplier = MathF.Max(1, separationDistanceMultiplier);
        bodyDepthRadiusScale = ResolvedBodyDepthRadiusScale;
        meleeEngagementSlotCount = Math.Clamp(meleeEngagementSlotCount, 1, 8);
        overlapCorrectionSpeed = MathF.Max(0, overlapCorrectionSpeed);
        sortingOrderPerUnit = Math.Max(1, sortingOrderPerUnit);
    }
}
