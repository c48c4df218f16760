using System.Numerics;
using HammerHatch.Core;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle.Presentation;

/// <summary>Moves the battle's camera. It stands still yet: only its names are here.</summary>
public partial class CameraControl : Singleton<CameraControl>
{
    /// <summary>The camera that shows the battle.</summary>
    public Camera? mainCamera;

    public void Init()
    {
    }

    /// <summary>Drops all wishes for another view.</summary>
    /// <param name="duration">Seconds that the change takes.</param>
    public void ClearAllViewAdjustments(float duration)
    {
    }

    /// <summary>Follows a target, beginning with where the camera is now.</summary>
    public void FollowSmoothly(Transform? target, Vector3 offset, float seconds)
    {
    }

    /// <summary>Follows a target only while it leaves a range of offsets along the march.</summary>
    public void FollowHorizontallyWithinWorldDeadZone(Transform? target, Vector2 offsetRange, float smoothSeconds)
    {
    }

    public void StopFollow()
    {
    }
}

/// <summary>The numbers of the battle's camera. None are installed yet.</summary>
public sealed class CameraConfig
{
    public static CameraConfig? Current { get; }

    public float ResolvedBattlefieldCameraLeadX { get; } = 2.4f;

    public float ResolvedBattlefieldCameraReacquireDuration { get; } = 1.2f;

    public Vector2 ResolvedActiveCameraDeadZoneWorldRange { get; } = new(-2.6f, 0.8f);

    public float ResolvedActiveCameraFollowSmoothTime { get; } = 0.45f;
}
