namespace HammerHatch.Battle;

// It runs home when its rider falls, also while the game stands still: nobody looks at an empty saddle for long.
public sealed partial class BattleMount
{
    private const float SmallestEscape = 0.1f;

    /// <summary>World units a second.</summary>
    public float deathEscapeSpeed = 3.5f;

    /// <summary>Seconds until it is gone.</summary>
    public float deathEscapeDuration = 2;

    /// <summary>Seconds for which it has been running; null while it carries somebody.</summary>
    private float? escapeElapsed;
    private float escapeDirection;

    public void FrameUpdate()
    {
        if (escapeElapsed is not { } elapsed) return;
        if (elapsed >= MathF.Max(SmallestEscape, deathEscapeDuration))
        {
            Object.Destroy();
            return;
        }
        escapeElapsed = elapsed + Time.UnscaledDelta;
        Transform.Position += new Vector3(escapeDirection * MathF.Max(SmallestEscape, deathEscapeSpeed) * Time.UnscaledDelta, 0, 0);
    }

    private void HandleRiderDied(UnitBase unit, UnitBase? killer)
    {
        if (unit != riderUnit || escapeElapsed != null) return;
        float forward = unit.BattleForwardDirectionX;
        if (UtilityNumberRule.IsNearly(forward, 0)) forward = unit.Camp == Stats.UnitCamp.Enemy ? -1 : 1;
        SceneObject? world = unit.RootTransform?.Object.Parent;
        UnbindRider(resetLocalPose: true);

        // It outlives him, and from now on stands among the others by itself.
        if (world != null) Object.SetParent(world, keepWorld: true);
        Object.GetOrAdd<BattleUnitDepthSorter>().Init(Transform, Transform);
        escapeDirection = forward >= 0 ? -1 : 1;
        Vector2 scale = Transform.LocalScale;
        Transform.LocalScale = scale with { X = escapeDirection * MathF.Max(MathF.Abs(scale.X), 0.0001f) };
        animationHandler?.PlayStandaloneWalk(deathEscapeSpeed);
        ResetMovement();
        escapeElapsed = 0;
    }
}
