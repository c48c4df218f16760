namespace HammerHatch.Battle;

/// <summary>What a unit decided to do in a frame.</summary>
public enum BattleDiagnosticDecision
{
    None = 0,
    BattleEntry = 1,
    BrainStopped = 2,
    Stunned = 3,
    Knockback = 4,
    AttackPresentation = 5,
    IdleWithoutTarget = 6,
    AdvanceWithoutTarget = 7,
    ApproachTarget = 8,
    ApproachMeleePosition = 9,
    AlignContact = 10,
    WaitForMeleeSlot = 11,
    AttackCooldown = 12,
    Attack = 13,
}

/// <summary>Places in the battle code where a tool can look on. Nothing listens in the game, and the calls cost nothing.</summary>
public static class BattleCombatDiagnostics
{
    public static void Begin(IReadOnlyList<UnitBase> units)
    {
    }

    public static void End()
    {
    }

    public static void Reset()
    {
    }

    public static void RegisterUnit(UnitBase unit)
    {
    }

    public static void UnregisterUnit(UnitBase unit, string reason)
    {
    }

    public static void RecordTargetChanged(UnitBase unit, UnitBase? previous, UnitBase? next)
    {
    }

    public static void RecordAttack(UnitBase unit, UnitBase? target)
    {
    }

    public static void Observe(in BattleDiagnosticObservation observation)
    {
    }
}
