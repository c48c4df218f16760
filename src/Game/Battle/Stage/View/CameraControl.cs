using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Moves the battle's camera. It follows somebody, or keeps him within a band of the picture, or stands still; pages may wish for
/// another view on top of that. This part: whom it follows, and how it moves from frame to frame.
/// </summary>
public sealed partial class CameraControl : Singleton<CameraControl>, ILateUpdate
{
    private static readonly Vector2 FallbackDeadZone = new(-1.5f, 0.8f);

    private readonly CameraShakeRuntime cameraShakeRuntime = new();

    private Transform? followTarget, horizontalWorldDeadZoneTarget;
    private Vector3 followOffset;
    private ViewTransition followOffsetTransition;

    private float baseOrthographicSize = CameraConfig.DefaultBattleOrthographicSize;
    private float followSpeed = CameraConfig.DefaultFollowSpeed, verticalWorldOffset = CameraConfig.DefaultVerticalWorldOffset;

    /// <summary>Height and depth at which the camera was bound; it never follows anybody up or down.</summary>
    private float baseY, baseZ = -10;

    private Vector2 horizontalWorldDeadZoneOffsetRange;
    private float horizontalWorldDeadZoneSmoothTime, horizontalWorldDeadZoneVelocityX;

    /// <summary>What shaking adds to the camera's place at the moment. It is taken off before the camera moves.</summary>
    private Vector3 appliedShakeOffset;

    /// <summary>The camera's place without and with it: adding and subtracting would let it drift.</summary>
    private Vector3 restingPlace, shakenPlace;

    /// <summary>The camera that shows the battle, or null.</summary>
    public Camera? mainCamera { get; private set; }

    public Camera? ActiveCamera => mainCamera.Exists() ? mainCamera : null;

    public LateGroup LateGroup => LateGroup.Camera;

    public void Init() => ApplyConfig();

    /// <summary>Takes over a camera; null for the main one. Wishes for a view hold for it too.</summary>
    public void BindMainCamera(Camera? camera)
    {
        ResetCameraShake();
        mainCamera = camera ?? Camera.Main;
        DropTargets();
        followOffsetTransition = default;
        TakeWishedView();
        if (ActiveCamera is not { } bound) return;
        baseY = bound.Transform.Position.Y;
        baseZ = bound.Transform.Position.Z;
        ApplyConfig();
        if (HUDManager.TryGetInstance(out HUDManager? hud)) hud.SetMainCamera(bound);
    }

    /// <summary>Lets the camera go, at the height and with the size that it had at first.</summary>
    public void Clear()
    {
        ResetCameraShake();
        if (ActiveCamera is { } bound)
        {
            bound.Transform.Position = new Vector3(bound.Transform.Position.X, baseY, baseZ);
            bound.OrthographicSize = baseOrthographicSize;
        }
        mainCamera = null;
        DropTargets();
        followOffset = Vector3.Zero;
        followOffsetTransition = default;
        TakeWishedView();
        ApplyConfig();
    }

    /// <summary>Follows a target closely, and is with it at once.</summary>
    public void Follow(Transform? target) => Follow(target, Vector3.Zero, snap: true);

    /// <summary>Follows a target from a distance.</summary>
    /// <param name="snap">Is there at once; else it catches up.</param>
    public void Follow(Transform? target, Vector3 offset, bool snap)
    {
        ClearHorizontalDeadZoneFollow();
        followTarget = target;
        followOffset = offset;
        followOffsetTransition = default;
        if (snap) SnapToTarget();
    }

    /// <summary>Follows a target, beginning with where the camera is now.</summary>
    public void FollowSmoothly(Transform? target, Vector3 offset, float seconds)
    {
        ClearHorizontalDeadZoneFollow();
        followTarget = target;
        followOffsetTransition = default;
        if (target == null) followOffset = Vector3.Zero;
        else TransitionFollowOffset(offset, seconds);
    }

    /// <summary>Changes the distance to the one whom it follows.</summary>
    public void TransitionFollowOffset(Vector3 offset, float seconds)
    {
        if (!IsAlive(followTarget)) return;
        if (ActiveCamera is { } camera)
            followOffset = camera.Transform.Position - appliedShakeOffset - viewOffset - new Vector3(followTarget!.Position.X, baseY + verticalWorldOffset, baseZ);
        followOffsetTransition = new ViewTransition(followOffset, offset, seconds);
        if (followOffsetTransition.IsRunning) return;
        followOffset = offset;
        SnapToTarget();
    }

    /// <summary>Puts the camera where following would bring it.</summary>
    public void SnapToTarget()
    {
        if (ActiveCamera is not { } camera || !IsAlive(followTarget)) return;
        RemoveShake(camera);
        camera.Transform.Position = FollowPosition(followTarget!);
    }

    /// <summary>Stands still from now on.</summary>
    public void StopFollow()
    {
        DropTargets();
        followOffset = Vector3.Zero;
        followOffsetTransition = default;
        CompleteViewOffset();
    }

    /// <param name="rate">How quickly it catches up, per second.</param>
    public void SetFollowSpeed(float rate) => followSpeed = MathF.Max(rate, 0);

    /// <summary>Follows a target only while it is outside a range of distances along the march.</summary>
    /// <param name="offsetRange">From the camera to the target.</param>
    /// <param name="smoothSeconds">How softly; 0 holds it to the range.</param>
    public void FollowHorizontallyWithinWorldDeadZone(Transform? target, Vector2 offsetRange, float smoothSeconds)
    {
        followTarget = null;
        followOffsetTransition = default;
        horizontalWorldDeadZoneTarget = target;
        horizontalWorldDeadZoneOffsetRange = float.IsFinite(offsetRange.X) && float.IsFinite(offsetRange.Y)
            ? new Vector2(MathF.Min(offsetRange.X, offsetRange.Y), MathF.Max(offsetRange.X, offsetRange.Y)) : FallbackDeadZone;
        horizontalWorldDeadZoneSmoothTime = MathF.Max(smoothSeconds, 0);
        horizontalWorldDeadZoneVelocityX = 0;
    }

    public void ClearHorizontalDeadZoneFollow()
    {
        horizontalWorldDeadZoneTarget = null;
        horizontalWorldDeadZoneVelocityX = 0;
    }

    /// <summary>Shakes the view; false where there is nothing to shake, or where what happens is out of sight.</summary>
    public bool PlayShake(CameraShakeData? data, Vector3 worldPosition) => cameraShakeRuntime.Play(data, ActiveCamera, worldPosition);

    public void ResetCameraShake()
    {
        cameraShakeRuntime.Clear();
        if (ActiveCamera is { } camera) RemoveShake(camera);
        appliedShakeOffset = Vector3.Zero;
    }

    /// <summary>Whether a place is in the picture.</summary>
    /// <param name="padding">Distance from its edges, as a share of it.</param>
    public bool IsInsideSafeViewport(Vector3 worldPosition, float padding) => CameraShakeRuntime.Sees(ActiveCamera, worldPosition, Math.Clamp(padding, 0, 0.4f));

    public void LateUpdate()
    {
        if (ActiveCamera is not { } camera) return;
        RemoveShake(camera);
        AdvanceViewZoom(Time.UnscaledDelta);
        if (IsAlive(followTarget)) MoveToTarget(camera, followTarget!);
        else if (IsAlive(horizontalWorldDeadZoneTarget)) KeepWithinDeadZone(camera, horizontalWorldDeadZoneTarget!);

        appliedShakeOffset = cameraShakeRuntime.Evaluate(Time.UnscaledDelta);
        if (appliedShakeOffset == Vector3.Zero) return;
        restingPlace = camera.Transform.Position;
        camera.Transform.Position = shakenPlace = restingPlace + appliedShakeOffset;
    }

    protected override void OnDestroy()
    {
        ResetCameraShake();
        base.OnDestroy();
    }

    private static bool IsAlive(Transform? target) => target?.Object.Exists() == true;

    private void MoveToTarget(Camera camera, Transform target)
    {
        bool isExact = followOffsetTransition.IsRunning || viewOffsetTransition.IsRunning;
        followOffset = followOffsetTransition.Advance(followOffset, Time.UnscaledDelta);
        viewOffset = viewOffsetTransition.Advance(viewOffset, Time.UnscaledDelta);
        Vector3 goal = FollowPosition(target);
        camera.Transform.Position = isExact ? goal : Vector3.Lerp(camera.Transform.Position, goal, Math.Clamp(Time.Delta * followSpeed, 0, 1));
    }

    private void KeepWithinDeadZone(Camera camera, Transform target)
    {
        Vector3 place = camera.Transform.Position;
        float away = target.Position.X - place.X;
        float outside = away - Math.Clamp(away, horizontalWorldDeadZoneOffsetRange.X, horizontalWorldDeadZoneOffsetRange.Y);
        camera.Transform.Position = place with
        {
            X = Smoothing.Follow(place.X, place.X + outside, ref horizontalWorldDeadZoneVelocityX, horizontalWorldDeadZoneSmoothTime, Time.Delta),
        };
    }

    private Vector3 FollowPosition(Transform target) =>
        new Vector3(target.Position.X, baseY + verticalWorldOffset, baseZ) + followOffset + viewOffset;

    private void RemoveShake(Camera camera)
    {
        if (appliedShakeOffset == Vector3.Zero) return;
        Vector3 place = camera.Transform.Position;
        camera.Transform.Position = place == shakenPlace ? restingPlace : place - appliedShakeOffset;
        appliedShakeOffset = Vector3.Zero;
    }

    private void DropTargets()
    {
        followTarget = null;
        ClearHorizontalDeadZoneFollow();
    }

    private void ApplyConfig()
    {
        CameraConfig? config = CameraConfig.Current;
        followSpeed = config?.ResolvedFollowSpeed ?? CameraConfig.DefaultFollowSpeed;
        verticalWorldOffset = config?.ResolvedVerticalWorldOffset ?? CameraConfig.DefaultVerticalWorldOffset;
        if (ActiveCamera == null) return;
        baseOrthographicSize = config?.ResolvedBattleOrthographicSize ?? CameraConfig.DefaultBattleOrthographicSize;
        ApplyViewZoom();
    }
}
