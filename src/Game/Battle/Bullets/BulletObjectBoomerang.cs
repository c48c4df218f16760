namespace HammerHatch.Battle;

/// <summary>
/// Flies out through its aim to a turning point ahead of the caster and back to him, wherever he is by then. It hits everybody on
/// its way once out and once back.
/// </summary>
public sealed class BulletObjectBoomerang : BulletBase
{
    /// <summary>Where along the way out the aim may lie; nearer or farther ones are missed.</summary>
    private const float MinimumWaypointProgress = 0.12f, MaximumWaypointProgress = 0.88f;

    private const float ShortestOutboundFlight = 0.05f;

    private enum FlightPhase
    {
        Outbound = 0,
        Returning = 1,
    }

    /// <summary>World units ahead of the caster at which it turns.</summary>
    public float outboundPointOffsetX = 5.5f;

    /// <summary>How much faster it flies out than its row says.</summary>
    public float outboundSpeedMultiplier = 1;

    /// <summary>World units that the way back rises.</summary>
    public float returnArcHeight = 2.8f;

    /// <summary>How much faster it flies back than its row says.</summary>
    public float returnSpeedMultiplier = 1.15f;

    /// <summary>Seconds that the shortest way back takes.</summary>
    public float minimumReturnDuration = 0.18f;

    /// <summary>Seconds that the longest way back takes.</summary>
    public float maximumReturnDuration = 1.2f;

    /// <summary>Its own radius.</summary>
    public float collisionRadius = 0.16f;

    private readonly List<UnitBase> candidateBuffer = [];
    private readonly HashSet<UnitBase> outboundHits = [], returnHits = [];
    private FlightPhase phase;
    private Vector3 launchPosition;
    private Vector3 outboundStartPosition, outboundControlPosition, outboundEndPosition;
    private Vector3 returnStartPosition, returnControlPosition;
    private float outboundTimer, outboundDuration, returnTimer, returnDuration;

    private Vector3 ReturnEndPosition => Caster.Exists() && Caster.RootTransform != null ? Caster.GetCenterPosition() : launchPosition;

    protected override void OnInit()
    {
        Forget();
        launchPosition = outboundStartPosition = RootTransform.Position;
        float forward = ResolveForwardSign(0);
        Vector3 home = ReturnEndPosition;
        outboundEndPosition = new Vector3(home.X + forward * MathF.Max(outboundPointOffsetX, 0.1f), home.Y, launchPosition.Z);
        outboundControlPosition = ResolveOutboundControl(forward);
        float speed = MathF.Max(MoveSpeed * MathF.Max(outboundSpeedMultiplier, 0.1f), 0.01f);
        outboundDuration = MathF.Max(QuadraticLength(outboundStartPosition, outboundControlPosition, outboundEndPosition) / speed, ShortestOutboundFlight);
    }

    protected override void OnTick(float deltaTime)
    {
        Vector3 before = RootTransform.Position;
        if (phase == FlightPhase.Outbound)
        {
            outboundTimer += deltaTime;
            float progress = Math.Clamp(outboundTimer / outboundDuration, 0, 1);
            RootTransform.Position = Quadratic(outboundStartPosition, outboundControlPosition, outboundEndPosition, progress);
            HitAlong(before, RootTransform.Position, outboundHits);
            if (progress >= 1) BeginReturn();
        }
        else
        {
            returnTimer += deltaTime;
            float progress = Math.Clamp(returnTimer / MathF.Max(returnDuration, 0.01f), 0, 1);
            RootTransform.Position = Quadratic(returnStartPosition, returnControlPosition, ReturnEndPosition, progress);
            HitAlong(before, RootTransform.Position, returnHits);
            if (progress >= 1) Dispose();
        }
    }

    protected override void OnDispose() => Forget();

    /// <summary>The point that draws the way out through the aim.</summary>
    private Vector3 ResolveOutboundControl(float forward)
    {
        Vector3 start = outboundStartPosition, end = outboundEndPosition;
        float across = MathF.Max(MathF.Abs(end.X - start.X), 0.1f);
        float at = Math.Clamp(forward * (TargetPosition.X - start.X) / across, MinimumWaypointProgress, MaximumWaypointProgress);
        return (TargetPosition - start * ((1 - at) * (1 - at)) - end * (at * at)) / MathF.Max(2 * at * (1 - at), 0.0001f);
    }

    private void BeginReturn()
    {
        phase = FlightPhase.Returning;
        returnTimer = 0;
        returnStartPosition = RootTransform.Position;
        Vector3 end = ReturnEndPosition, middle = (returnStartPosition + end) / 2;
        returnControlPosition = middle with { Y = MathF.Max(returnStartPosition.Y, end.Y) + MathF.Max(returnArcHeight, 0) };
        float shortest = MathF.Max(minimumReturnDuration, 0.01f), speed = MathF.Max(MoveSpeed * MathF.Max(returnSpeedMultiplier, 0.1f), 0.01f);
        returnDuration = Math.Clamp(QuadraticLength(returnStartPosition, returnControlPosition, end) / speed, shortest, MathF.Max(maximumReturnDuration, shortest));
    }

    private void HitAlong(Vector3 from, Vector3 to, HashSet<UnitBase> alreadyHit)
    {
        var start = new Vector2(from.X, from.Y);
        var way = new Vector2(to.X - from.X, to.Y - from.Y);
        float squaredLength = way.LengthSquared();
        BattleUnitRegistry.FillOpponents(Caster, candidateBuffer);
        foreach (UnitBase unit in candidateBuffer)
        {
            if (alreadyHit.Contains(unit) || !IsValidHitTarget(unit)) continue;
            Vector3 aim = unit.ResolveBulletTargetPosition(true);
            var body = new Vector2(aim.X, aim.Y);
            Vector2 nearest = squaredLength <= 0.0001f ? start : start + way * Math.Clamp(Vector2.Dot(body - start, way) / squaredLength, 0, 1);
            if (Vector2.Distance(body, nearest) > MathF.Max(collisionRadius, 0) + MathF.Max(unit.GetBoundsHalfWidth(), 0)) continue;
            alreadyHit.Add(unit);
            ApplyDamage(unit, true);
            PlayImpactVFX(new Vector3(nearest, 0));
            PlayImpactSFX();
        }
    }

    private void Forget()
    {
        candidateBuffer.Clear();
        outboundHits.Clear();
        returnHits.Clear();
        phase = FlightPhase.Outbound;
        outboundTimer = outboundDuration = returnTimer = returnDuration = 0;
    }
}
