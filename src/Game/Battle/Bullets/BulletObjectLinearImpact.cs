/*
 * Moves a projectile in a straight line to the target position read once at launch, and completes
 * the impact there before disposing of itself.
 */
namespace HammerHatch.Battle;

/// <summary>Flies straight to where it was aimed and strikes there, whoever crosses its way.</summary>
public sealed class BulletObjectLinearImpact : BulletBase
{
    private const float ShortestFlight = 0.02f;
    private Vector3 startPosition, impactPosition;
    private float flightDuration, flightTimer;

    protected override void OnInit()
    {
        startPosition = RootTransform.Position;
        impactPosition = TargetPosition;
        // Never zero, because OnTick divides by it.
        flightDuration = MathF.Max(FlightTimeTo(impactPosition), ShortestFlight);
        flightTimer = 0;
    }

    protected override void OnTick(float deltaTime)
    {
        flightTimer += deltaTime;
        // A late frame cannot overshoot: 0.6 of 0.5 seconds gives 1, exactly the impact point.
        float progress = Math.Clamp(flightTimer / flightDuration, 0, 1);
        RootTransform.Position = startPosition + (impactPosition - startPosition) * progress;
        if (progress < 1) return;
        CompleteImpact(impactPosition);
        Dispose();
    }
}
