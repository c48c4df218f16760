using HammerHatch.Engine.Tweens;

namespace HammerHatch.Battle;

/// <summary>How a thing on its way to the hero is sorted.</summary>
public enum BattleDropPickupSortingMode
{
    /// <summary>Among the units, by depth.</summary>
    KeepWorld = 0,

    /// <summary>Over everything, with the effects.</summary>
    VFXOverlay = 1,
}

/// <summary>How loot jumps out and bounces. Pairs are a smallest and a largest value.</summary>
public sealed class FlightSettings
{
    /// <summary>Seconds.</summary>
    public Vector2 durationRange { get; init; } = new(0.55f);

    /// <summary>World units above the place where it begins.</summary>
    public float startOffsetY { get; init; } = 0.35f;

    /// <summary>World units.</summary>
    public Vector2 spreadDistanceRange { get; init; } = new(0.75f);

    /// <summary>World units for a height of 1 on the curve.</summary>
    public float verticalScale { get; init; } = 1.35f;

    /// <summary>Height over the share of the flight: a hop, a small bounce, rest.</summary>
    public Curve trajectoryCurve { get; init; } = DefaultTrajectory();

    public static Curve DefaultTrajectory() => new(new CurveKey(0, 0, 2.8f, 2.8f), new CurveKey(0.36f, 1), new CurveKey(0.84f, 0, -2.4f, 1.8f), new CurveKey(0.92f, 0.14f),
        new CurveKey(1, 0, -1.8f, -1.8f));
}

/// <summary>How long loot lies, and how it flies to the hero.</summary>
public sealed class LifetimeSettings
{
    /// <summary>Seconds of real time on the ground.</summary>
    public Vector2 autoPickupDelayRange { get; init; } = new(0.65f);

    /// <summary>Seconds.</summary>
    public Vector2 returnDurationRange { get; init; } = new(0.45f);

    public Ease returnEase { get; init; } = Ease.InCubic;

    /// <summary>World units.</summary>
    public float returnArcHeight { get; init; } = 0.6f;

    /// <summary>Size on arrival.</summary>
    public float arrivalScale { get; init; } = 0.35f;
}
