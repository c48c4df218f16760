namespace HammerHatch.Battle;

/// <summary>Turns the picture of a projectile as it flies; the object itself keeps still. Angles are degrees, counter-clockwise.</summary>
public abstract class BulletOrientationHandler : Component
{
    /// <summary>Name of the child that is turned; the handler's own object where there is none.</summary>
    public const string VisualName = "render";

    private Transform? visualRoot;
    private float defaultLocalRotation, defaultWorldRotation;
    private bool hasDefaultRotation;

    private Transform VisualRoot => visualRoot ??= (Object.FindObject(VisualName) ?? Object).Transform;

    public void Play(Vector2 initialDirection)
    {
        defaultLocalRotation = VisualRoot.LocalRotation;
        defaultWorldRotation = VisualRoot.Rotation;
        hasDefaultRotation = true;
        OnPlay(NormalizeDirection(initialDirection));
    }

    /// <summary>The projectile went from one place to another.</summary>
    public void Tick(float deltaTime, Vector3 from, Vector3 to) => OnTick(MathF.Max(deltaTime, 0), new Vector2(to.X - from.X, to.Y - from.Y));

    /// <summary>Puts the picture back as it was at launch.</summary>
    public void Stop()
    {
        OnStop();
        if (hasDefaultRotation) VisualRoot.LocalRotation = defaultLocalRotation;
        hasDefaultRotation = false;
    }

    /// <summary>Turns the picture from how it stood at launch.</summary>
    public void SetDirectionAngle(float degrees) => VisualRoot.Rotation = (hasDefaultRotation ? defaultWorldRotation : VisualRoot.Rotation) + degrees;

    /// <summary>Turns the picture, however it stood before.</summary>
    public void SetWorldAngle(float degrees) => VisualRoot.Rotation = degrees;

    /// <summary>Turns the picture over, top to bottom, or back.</summary>
    protected void SetMirrored(bool mirrored)
    {
        Vector2 scale = VisualRoot.LocalScale;
        VisualRoot.LocalScale = scale with { Y = mirrored ? -MathF.Abs(scale.Y) : MathF.Abs(scale.Y) };
    }

    /// <summary>The unit vector; to the right where there is none.</summary>
    public static Vector2 NormalizeDirection(Vector2 direction) =>
        direction.LengthSquared() > BulletBase.NoDirection ? Vector2.Normalize(direction) : Vector2.UnitX;

    protected abstract void OnPlay(Vector2 initialDirection);

    /// <param name="movement">Its way in this frame.</param>
    protected abstract void OnTick(float deltaTime, Vector2 movement);

    protected virtual void OnStop() { }

    protected static float AngleOf(Vector2 direction) => MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI);
}
