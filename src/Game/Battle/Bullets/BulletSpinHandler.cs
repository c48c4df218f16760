/*
 * Spins the picture by combining the flight direction with an angle that grows each tick. OnPlay
 * starts from zero, OnTick updates the facing before the angle, and Apply writes both as one world
 * angle.
 */
namespace HammerHatch.Battle;

/// <summary>Lets a projectile spin the way in which it would roll: clockwise to the right, the other way round to the left.</summary>
public sealed class BulletSpinHandler : BulletOrientationHandler
{
    private const float HorizontalDirectionThreshold = 0.0001f;

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed = 360;

    private Vector2 forwardDirection = Vector2.UnitX;
    private float rotationAngle;
    private float horizontalFacingSign = 1;

    protected override void OnPlay(Vector2 initialDirection)
    {
        rotationAngle = 0;
        Face(initialDirection);
        Apply();
    }

    protected override void OnTick(float deltaTime, Vector2 movement)
    {
        // Without movement the last direction stays, as a zero vector cannot be normalized.
        if (movement.LengthSquared() > BulletBase.NoDirection) Face(Vector2.Normalize(movement));
        rotationAngle += MathF.Max(rotationSpeed, 0) * deltaTime;
        Apply();
    }

    protected override void OnStop()
    {
        rotationAngle = 0;
        forwardDirection = Vector2.UnitX;
        horizontalFacingSign = 1;
    }

    private void Face(Vector2 direction)
    {
        forwardDirection = direction;
        // Nearly vertical flight keeps the former sign.
        if (MathF.Abs(direction.X) > HorizontalDirectionThreshold) horizontalFacingSign = direction.X >= 0 ? 1 : -1;
    }

    /// <summary>
    /// After a quarter turn, flying right gives 0 - 90 = -90, flying left 180 + 90 = 270.
    /// </summary>
    private void Apply() => SetWorldAngle(AngleOf(forwardDirection) - rotationAngle * horizontalFacingSign);
}
