namespace HammerHatch.Battle;

public enum BulletAimMode
{
    /// <summary>Along its way.</summary>
    Trajectory = 0,

    /// <summary>At its target, wherever it flies.</summary>
    Target = 1,
}

/// <summary>Points a projectile where it flies, or at whom it is meant for.</summary>
public sealed class BulletAimHandler : BulletOrientationHandler
{
    private const float NoMovement = 0.000001f;

    public BulletAimMode aimMode;

    /// <summary>Degrees between right and where the drawing points.</summary>
    public float angleOffset;

    /// <summary>Turns the picture over on its way to the left, so that what is up stays up.</summary>
    public bool keepsUpright;

    private BulletBase? bullet;
    private Vector2 forwardDirection = Vector2.UnitX;
    private bool isRotationLocked;

    /// <summary>Points it somewhere for the rest of its flight.</summary>
    public void LockDirection(Vector2 direction)
    {
        forwardDirection = NormalizeDirection(direction);
        Apply();
        isRotationLocked = true;
    }

    protected override void OnPlay(Vector2 initialDirection)
    {
        bullet = Object.FindAbove<BulletBase>();
        forwardDirection = initialDirection;
        isRotationLocked = false;
        FaceTarget();
        Apply();
    }

    protected override void OnTick(float deltaTime, Vector2 movement)
    {
        if (isRotationLocked) return;
        if (aimMode == BulletAimMode.Target) FaceTarget();
        else Face(movement);
        Apply();
    }

    protected override void OnStop()
    {
        bullet = null;
        isRotationLocked = false;
        forwardDirection = Vector2.UnitX;
        if (keepsUpright) SetMirrored(false);
    }

    private void FaceTarget()
    {
        if (aimMode != BulletAimMode.Target || bullet == null) return;
        Vector3 way = bullet.ResolveTrackedPosition(true) - bullet.RootTransform.Position;
        Face(new Vector2(way.X, way.Y));
    }

    private void Face(Vector2 way)
    {
        if (way.LengthSquared() > NoMovement) forwardDirection = Vector2.Normalize(way);
    }

    private void Apply()
    {
        SetDirectionAngle(AngleOf(forwardDirection) + angleOffset);
        if (keepsUpright) SetMirrored(forwardDirection.X < 0);
    }
}
