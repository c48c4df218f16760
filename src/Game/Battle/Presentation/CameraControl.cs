using System.Numerics;
using HammerHatch.Core;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle.Presentation;

/// <summary>Moves the battle's camera. So far it only keeps the one whom it follows in view, without any softness.</summary>
public partial class CameraControl : Singleton<CameraControl>, ILateUpdate
{
    /// <summary>The camera that shows the battle.</summary>
    public Camera? mainCamera;

    private Transform? followTarget;
    private Vector3 followOffset;

    /// <summary>How far the target may be from the camera without it following.</summary>
    private Vector2 deadZone;

    public LateGroup LateGroup => LateGroup.Camera;

    public void Init()
    {
    }

    /// <summary>Takes over a camera; null for the main one.</summary>
    public void BindMainCamera(Camera? camera)
    {
        StopFollow();
        mainCamera = camera ?? Camera.Main;
    }

    /// <summary>Follows a target from a distance.</summary>
    /// <param name="snap">At once.</param>
    public void Follow(Transform? target, Vector3 offset, bool snap)
    {
        followTarget = target;
        followOffset = offset;
        deadZone = default;
    }

    /// <summary>Follows a target, beginning with where the camera is now.</summary>
    public void FollowSmoothly(Transform? target, Vector3 offset, float seconds) => Follow(target, offset, snap: false);

    /// <summary>Follows a target only while it leaves a range of offsets along the march.</summary>
    public void FollowHorizontallyWithinWorldDeadZone(Transform? target, Vector2 offsetRange, float smoothSeconds)
    {
        Follow(target, Vector3.Zero, snap: false);
        deadZone = offsetRange;
    }

    /// <summary>Changes the distance to the one whom it follows.</summary>
    public void TransitionFollowOffset(Vector3 offset, float seconds) => followOffset = offset;

    public void StopFollow() => followTarget = null;

    /// <summary>Lets the camera go.</summary>
    public void Clear()
    {
        StopFollow();
        mainCamera = null;
    }

    /// <summary>Wishes for another view; the one with the highest priority holds.</summary>
    public bool SetViewOffset(string owner, Vector3 offset, float seconds, int priority) => false;

    public bool ClearViewOffset(string owner, float seconds) => false;

    /// <inheritdoc cref="SetViewOffset"/>
    public bool SetViewZoom(string owner, float zoom, float seconds, int priority) => false;

    public bool ClearViewZoom(string owner, float seconds) => false;

    /// <summary>Drops all wishes for another view.</summary>
    /// <param name="duration">Seconds that the change takes.</param>
    public void ClearAllViewAdjustments(float duration)
    {
    }

    public void LateUpdate()
    {
        if (!mainCamera.Exists() || followTarget?.Object.Exists() != true) return;
        Vector3 place = mainCamera.Transform.Position;
        float x = followTarget.Position.X + followOffset.X;
        mainCamera.Transform.Position = place with { X = Math.Clamp(place.X, x - deadZone.Y, x - deadZone.X) };
    }
}
