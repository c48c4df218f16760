/*
 * Holds one unit's decision together with the facts it rested on, as a value that does not change
 * once built. The constructor arguments are stored as given, except that a negative attack
 * cooldown becomes 0.
 */
namespace HammerHatch.Battle;

/// <summary>A unit's decision with what led to it.</summary>
public readonly struct BattleDiagnosticObservation(
    UnitBase? unit,
    UnitBase? target,
    BattleDiagnosticDecision decision,
    Vector2 destination,
    bool hasDestination,
    bool canAttackFromPosition,
    bool targetInRange,
    bool hasReachedPosition,
    bool isContactPair,
    float attackCooldown)
{
    public UnitBase? Unit { get; } = unit;

    public UnitBase? Target { get; } = target;

    public BattleDiagnosticDecision Decision { get; } = decision;

    /// <summary>
    /// Stored whatever HasDestination says, since a Vector2 has no null; ask HasDestination before
    /// using it.
    /// </summary>
    public Vector2 Destination { get; } = destination;

    public bool HasDestination { get; } = hasDestination;

    public bool CanAttackFromPosition { get; } = canAttackFromPosition;

    public bool TargetInRange { get; } = targetInRange;

    public bool HasReachedPosition { get; } = hasReachedPosition;

    public bool IsContactPair { get; } = isContactPair;

    /// <summary>Seconds until the next attack.</summary>
    public float AttackCooldown { get; } = MathF.Max(0, attackCooldown);
}
