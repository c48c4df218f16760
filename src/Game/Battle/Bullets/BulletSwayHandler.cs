namespace HammerHatch.Battle;

/// <summary>Keeps a projectile upright and lets it rock to its own beat.</summary>
public sealed class BulletSwayHandler : BulletOrientationHandler
{
    /// <summary>Degrees to either side.</summary>
    public float swayAngle = 14;

    /// <summary>Seconds from one side to the other and back.</summary>
    public float swayPeriod = 0.45f;

    private float time;

    protected override void OnPlay(Vector2 initialDirection)
    {
        time = 0;
        SetDirectionAngle(0);
    }

    protected override void OnTick(float deltaTime, Vector2 movement)
    {
        time += deltaTime;
        SetDirectionAngle(swayAngle * MathF.Sin(time / swayPeriod * MathF.Tau));
    }
}
