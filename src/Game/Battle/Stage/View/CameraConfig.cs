using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>The numbers of the battle's camera: sizes and distances in world units, times in seconds. Read the resolved values.</summary>
public sealed class CameraConfig : GameDataBootstrapAsset
{
    public const string AssetName = "config_camera";
    public const float DefaultBattleOrthographicSize = 8.5f, DefaultFollowSpeed = 8, DefaultVerticalWorldOffset = -3, DefaultPreviewOffsetX = 0.65f;
    public const float DefaultBattleTransitionSeconds = 0.65f, DefaultBattlefieldCameraLeadX = 2.4f, DefaultBattlefieldCameraReacquireDuration = 1.2f;
    public const float DefaultActiveCameraFollowSmoothTime = 0.45f, DefaultBattleZoom = 1;

    private const float SmallestZoom = 0.5f, LargestZoom = 1.5f;

    public static readonly Vector2 DefaultActiveCameraDeadZoneWorldRange = new(-2.6f, 0.8f);

    /// <summary>The installed configuration.</summary>
    public static CameraConfig? Current { get; private set; }

    /// <summary>Half of the height that is seen.</summary>
    public float battleOrthographicSize { get; set; } = DefaultBattleOrthographicSize;

    /// <summary>How quickly it follows, per second.</summary>
    public float followSpeed { get; set; } = DefaultFollowSpeed;

    /// <summary>How much lower it looks than it stands.</summary>
    [AnyNumber]
    public float verticalWorldOffset { get; set; } = DefaultVerticalWorldOffset;

    /// <summary>How far ahead of the hero it looks in the lobby.</summary>
    public float previewOffsetX { get; set; } = DefaultPreviewOffsetX;

    /// <summary>The way from the lobby's view to that of battle.</summary>
    public float battleTransitionSeconds { get; set; } = DefaultBattleTransitionSeconds;

    /// <summary>How far ahead of the marching hero it looks.</summary>
    public float battlefieldCameraLeadX { get; set; } = DefaultBattlefieldCameraLeadX;

    /// <summary>How long it takes to be with the hero again when he marches on.</summary>
    public float battlefieldCameraReacquireDuration { get; set; } = DefaultBattlefieldCameraReacquireDuration;

    /// <summary>Where the hero may be in a fight without it following, from its own place.</summary>
    public Vector2 activeCameraDeadZoneWorldRange { get; set; } = DefaultActiveCameraDeadZoneWorldRange;

    /// <summary>How softly it follows him beyond that.</summary>
    public float activeCameraFollowSmoothTime { get; set; } = DefaultActiveCameraFollowSmoothTime;

    /// <summary>Zoom of a battle whose mode has none.</summary>
    public float defaultBattleZoom { get; set; } = DefaultBattleZoom;

    /// <summary>Zoom of campaign battles.</summary>
    public float campaignZoom { get; set; } = 1;

    /// <summary>Zoom of dungeon battles.</summary>
    public float dungeonZoom { get; set; } = 1;

    /// <summary>Zoom of plunder battles.</summary>
    public float plunderZoom { get; set; } = 0.92f;

    /// <summary>Zoom of arena battles.</summary>
    public float arenaZoom { get; set; } = 0.92f;

    public float ResolvedBattleOrthographicSize => BattleConfig.ResolvePositive(battleOrthographicSize, DefaultBattleOrthographicSize, 0.01f);

    public float ResolvedFollowSpeed => BattleConfig.ResolveNonNegative(followSpeed, DefaultFollowSpeed);

    public float ResolvedVerticalWorldOffset => float.IsFinite(verticalWorldOffset) ? verticalWorldOffset : DefaultVerticalWorldOffset;

    public float ResolvedPreviewOffsetX => float.IsFinite(previewOffsetX) ? previewOffsetX : DefaultPreviewOffsetX;

    public float ResolvedBattleTransitionSeconds => BattleConfig.ResolveNonNegative(battleTransitionSeconds, DefaultBattleTransitionSeconds);

    public float ResolvedBattlefieldCameraLeadX => float.IsFinite(battlefieldCameraLeadX) ? battlefieldCameraLeadX : DefaultBattlefieldCameraLeadX;

    public float ResolvedBattlefieldCameraReacquireDuration =>
        BattleConfig.ResolveNonNegative(battlefieldCameraReacquireDuration, DefaultBattlefieldCameraReacquireDuration);

    public Vector2 ResolvedActiveCameraDeadZoneWorldRange =>
        FieldNumbers.NormalizeRange(activeCameraDeadZoneWorldRange, DefaultActiveCameraDeadZoneWorldRange);

    public float ResolvedActiveCameraFollowSmoothTime => BattleConfig.ResolveNonNegative(activeCameraFollowSmoothTime, DefaultActiveCameraFollowSmoothTime);

    public float ResolvedDefaultBattleZoom => ResolveZoom(defaultBattleZoom, DefaultBattleZoom);

    /// <exception cref="InvalidOperationException">It has another name than the one under which the game looks for it.</exception>
    public override void InitializeRuntime()
    {
        if (Name != AssetName) throw new InvalidOperationException(Fault("CameraConfig 资产名必须为 " + AssetName, $"must be called {AssetName}"));
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    public float ResolveBattleZoom(BattleEntrySource source) => ResolveZoom(source switch
    {
        BattleEntrySource.Campaign => campaignZoom,
        BattleEntrySource.Dungeon => dungeonZoom,
        BattleEntrySource.Plunder => plunderZoom,
        BattleEntrySource.Arena => arenaZoom,
        _ => defaultBattleZoom,
    }, ResolvedDefaultBattleZoom);

    private static float ResolveZoom(float zoom, float fallback) => Math.Clamp(float.IsFinite(zoom) ? zoom : fallback, SmallestZoom, LargestZoom);
}
