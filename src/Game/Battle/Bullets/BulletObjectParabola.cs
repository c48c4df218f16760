using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Is lobbed at its target, follows it while it lives, and comes down once.</summary>
public sealed class BulletObjectParabola : BulletBase
{
    private const float FlightWithoutTime = 0.1f;

    /// <summary>World units that a far throw rises above the straight line.</summary>
    public float arcHeight = 1.5f;

    /// <summary>The same for a throw straight up or down.</summary>
    public float minimumArcHeight = 0.15f;

    /// <summary>How far a throw must go, across, to rise fully.</summary>
    public float fullArcDistance = 6;

    /// <summary>Stay below the upper edge of the picture.</summary>
    public bool keepArcInsideViewport;

    /// <summary>How far below, as a share of its height.</summary>
    public float viewportTopPadding = 0.05f;

    private Vector3 startPosition;
    private float flightDuration, flightTimer, flightArcHeight;

    /// <summary>What comes down on the ground comes down where its target stands: a rider's middle is above the saddle, and no shot would ever hit him.</summary>
    private Vector3 ImpactPosition => Data is { IsGroundSingleAttack: true } && Target.Exists() && Target is { IsAlive: true, RootTransform: { } root }
        ? root.Position + new Vector3(0, ActorBase.CenterHeight, 0)
        : ResolveTrackedPosition(Data is not { attackRangeType: not BulletAttackRangeType.Single });

    protected override void OnInit()
    {
        startPosition = RootTransform.Position;
        float time = FlightTimeTo(TargetPosition);
        flightDuration = time > 0 ? time : FlightWithoutTime;
        flightArcHeight = ResolveArcHeight(MathF.Abs(TargetPosition.X - startPosition.X));
        if (keepArcInsideViewport) flightArcHeight = MathF.Min(flightArcHeight, ResolveViewportLimit());
        flightTimer = 0;
    }

    protected override void OnTick(float deltaTime)
    {
        Vector3 impact = ImpactPosition;
        flightTimer += deltaTime;
        float progress = Math.Clamp(flightTimer / flightDuration, 0, 1);
        RootTransform.Position = Vector3.Lerp(startPosition, impact, progress) + new Vector3(0, MathF.Sin(progress * MathF.PI) * flightArcHeight, 0);
        if (progress < 1) return;
        CompleteImpact(impact);
        Dispose();
    }

    private float ResolveArcHeight(float distance)
    {
        float highest = MathF.Max(arcHeight, 0), lowest = MathF.Min(MathF.Max(minimumArcHeight, 0), highest);
        return lowest + (highest - lowest) * EaseCurves.SmoothStep(distance / MathF.Max(fullArcDistance, 0.01f));
    }

    /// <summary>The height at which the top of the arc, half-way, touches the upper edge.</summary>
    private float ResolveViewportLimit()
    {
        Camera? camera = CameraControl.TryGetInstance(out CameraControl? control) && control.mainCamera.Exists() ? control.mainCamera : Camera.Main;
        if (camera == null) return flightArcHeight;
        Vector3 impact = ImpactPosition;
        float depth = MathF.Abs(impact.Z - camera.Transform.Position.Z);
        float top = camera.ViewportToWorld(new Vector3(0.5f, 1 - Math.Clamp(viewportTopPadding, 0, 0.4f), depth)).Y;
        return MathF.Max(top - (impact.Y + startPosition.Y) / 2, 0);
    }
}
