using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Battle;

/// <summary>
/// Gathers itself where it was called, then darts after its target on a curve. The usual curve hits whoever is in the way; a random
/// one looks different each time and hits only where it ends.
/// </summary>
public sealed class BulletObjectArcHoming : BulletBase
{
    /// <summary>Seconds before it flies; 0 to fly at once.</summary>
    public float chargeDuration = 0.32f;

    /// <summary>Size at the beginning of that time, as a share of the full one.</summary>
    public float chargeStartScale = 0.3f;

    /// <summary>How much its size trembles meanwhile.</summary>
    public float chargePulseStrength = 0.08f;

    /// <summary>World units that the curve bends.</summary>
    public float arcHeight = 0.9f;

    /// <summary>Where along the way it bends most, 0.1 to 0.9.</summary>
    public float arcPeakPosition = 0.42f;

    /// <summary>How much faster it flies than its row says.</summary>
    public float releaseSpeedMultiplier = 2.4f;

    /// <summary>Seconds that the shortest flight takes.</summary>
    public float minimumFlightDuration = 0.12f;

    /// <summary>Seconds that the longest flight takes.</summary>
    public float maximumFlightDuration = 0.42f;

    /// <summary>Flies another curve each time.</summary>
    public bool useRandomTrackingArc;

    /// <summary>Range of the random factor on <see cref="arcHeight"/>.</summary>
    public Vector2 arcHeightMultiplierRange = new(0.8f, 1.35f);

    /// <summary>Chance that a random curve bends downwards.</summary>
    [OrZero]
    public float lowerArcChance = 0.3f;

    /// <summary>How far <see cref="arcPeakPosition"/> moves at random.</summary>
    public float arcPeakJitter = 0.16f;

    /// <summary>How much a random curve still bends before its end, beside its beginning.</summary>
    public Vector2 approachHeightMultiplierRange = new(0.5f, 0.9f);

    private static uint launchSequence;
    private Vector3 chargePosition, flightStartPosition, trackedTargetPosition;
    private Vector2 defaultLocalScale;
    private float phaseTimer, flightDuration, resolvedArcHeight, resolvedArcPeakPosition;
    private float resolvedArcSide = 1, resolvedApproachHeightMultiplier = 1;
    private uint visualRandomState;
    private bool isReleased;

    protected override void OnInit()
    {
        chargePosition = flightStartPosition = RootTransform.Position;
        trackedTargetPosition = ResolveTrackedPosition(true);
        defaultLocalScale = RootTransform.LocalScale;
        phaseTimer = 0;
        isReleased = false;
        if (chargeDuration <= 0) Release();
        else RootTransform.LocalScale = defaultLocalScale * MathF.Max(chargeStartScale, 0.01f);
    }

    protected override void OnTick(float deltaTime)
    {
        if (isReleased) Fly(deltaTime);
        else Charge(deltaTime);
    }

    protected override void OnDispose() => RootTransform.LocalScale = defaultLocalScale;

    private void Charge(float deltaTime)
    {
        phaseTimer += deltaTime;
        float progress = Math.Clamp(phaseTimer / MathF.Max(chargeDuration, 0.0001f), 0, 1), start = MathF.Max(chargeStartScale, 0.01f);
        float pulse = 1 + progress * MathF.Max(chargePulseStrength, 0) * MathF.Sin(3 * MathF.PI * progress);
        RootTransform.Position = chargePosition;
        RootTransform.LocalScale = defaultLocalScale * (pulse * (start + (1 - start) * EaseCurves.SmoothStep(progress)));
        if (progress >= 1) Release();
    }

    private void Release()
    {
        isReleased = true;
        phaseTimer = 0;
        flightStartPosition = RootTransform.Position;
        trackedTargetPosition = ResolveTrackedPosition(true);
        RootTransform.LocalScale = defaultLocalScale;
        float distance = PlanarDistance(flightStartPosition, trackedTargetPosition);
        float shortest = MathF.Max(minimumFlightDuration, 0.01f);
        flightDuration = Math.Clamp(distance / MathF.Max(MoveSpeed * MathF.Max(releaseSpeedMultiplier, 0.1f), 0.01f),
            shortest, MathF.Max(maximumFlightDuration, shortest));
        ResolveArc(distance);
    }

    private void ResolveArc(float distance)
    {
        float height = MathF.Max(arcHeight, 0);
        resolvedArcSide = resolvedApproachHeightMultiplier = 1;
        resolvedArcPeakPosition = Math.Clamp(arcPeakPosition, 0.1f, 0.9f);
        if (!useRandomTrackingArc)
        {
            resolvedArcHeight = MathF.Min(height, 0.35f * distance);
            return;
        }
        SeedVisualRandom();
        resolvedArcHeight = MathF.Min(height * NextBetween(arcHeightMultiplierRange), MathF.Max(0.8f * distance, 0.6f));
        if (NextVisualRandom() < lowerArcChance) resolvedArcSide = -1;
        float jitter = MathF.Abs(arcPeakJitter);
        resolvedArcPeakPosition = Math.Clamp(arcPeakPosition + NextBetween(new Vector2(-jitter, jitter)), 0.18f, 0.75f);
        resolvedApproachHeightMultiplier = NextBetween(approachHeightMultiplierRange);
    }

    private void Fly(float deltaTime)
    {
        float before = ProgressOf(phaseTimer);
        phaseTimer += deltaTime;
        float progress = ProgressOf(phaseTimer);
        trackedTargetPosition = ResolveTrackedPosition(true);
        if (!useRandomTrackingArc && HitsOnTheWay(before, progress)) return;
        RootTransform.Position = PlaceAt(progress);
        if (progress < 1) return;
        CompleteImpact(trackedTargetPosition);
        Dispose();
    }

    private bool HitsOnTheWay(float before, float progress)
    {
        int steps = StepsOver(PlaceAt(progress) - RootTransform.Position);
        for (int i = 1; i <= steps; i++)
        {
            // Its end is an impact of its own.
            float at = before + (progress - before) * ((float)i / steps);
            if (at >= 1) return false;
            RootTransform.Position = PlaceAt(at);
            if (!TryApplyImpactDamage(RootTransform.Position)) continue;
            Dispose();
            return true;
        }
        return false;
    }

    private float ProgressOf(float time) => Math.Clamp(time / MathF.Max(flightDuration, 0.01f), 0, 1);

    private Vector3 PlaceAt(float progress)
    {
        Vector3 start = flightStartPosition, end = trackedTargetPosition, way = end - start;
        float bend = resolvedArcHeight * resolvedArcSide;
        if (!useRandomTrackingArc) return Quadratic(start, Raised(resolvedArcPeakPosition, bend), end, progress);
        float first = Math.Clamp(0.55f * resolvedArcPeakPosition, 0.08f, 0.4f);
        float second = Math.Clamp(resolvedArcPeakPosition + (1 - resolvedArcPeakPosition) * 0.58f, 0.5f, 0.92f);
        float left = 1 - progress;
        return left * left * left * start + 3 * left * left * progress * Raised(first, bend)
            + 3 * left * progress * progress * Raised(second, bend * resolvedApproachHeightMultiplier) + progress * progress * progress * end;

        Vector3 Raised(float along, float height) => start + way * along + new Vector3(0, height, 0);
    }

    // Only the look of a flight depends on these numbers, so they leave the game's own random source alone.
    private void SeedVisualRandom()
    {
        launchSequence++;
        visualRandomState = unchecked((uint)Object.InstanceId * 747796405u - launchSequence * 1403630843u + (uint)Time.Frame);
        if (visualRandomState == 0) visualRandomState = 2654435769u;
    }

    private float NextVisualRandom()
    {
        visualRandomState ^= visualRandomState << 13;
        visualRandomState ^= visualRandomState >> 17;
        visualRandomState ^= visualRandomState << 5;
        return MathF.Min((visualRandomState & 0xFFFFFF) / 16777215f, 1);
    }

    private float NextBetween(Vector2 range)
    {
        float low = MathF.Min(range.X, range.Y), high = MathF.Max(range.X, range.Y);
        return low + (high - low) * NextVisualRandom();
    }
}
