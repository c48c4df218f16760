namespace HammerHatch.Battle.Field;

public enum BattlefieldPhase
{
    None = 0,
    Planning = 1,
    Traveling = 2,
    Active = 3,
    FinalExit = 4,
    Completed = 5,
}

/// <summary>Where the march from battlefield to battlefield stands.</summary>
public static class BattlefieldFlowControl
{
    private static BattlefieldPhase phase;

    /// <summary>Units fight.</summary>
    public static bool IsCombatActive => phase == BattlefieldPhase.Active;

    /// <summary>Enemies walk in from outside.</summary>
    public static bool AllowsEnemyEntryMovement => phase is BattlefieldPhase.Traveling or BattlefieldPhase.Active;

    /// <summary>The hero walks on without a target.</summary>
    public static bool AllowsPlayerForwardMovement => phase is BattlefieldPhase.Traveling or BattlefieldPhase.Active or BattlefieldPhase.FinalExit;

    public static void Clear() => phase = BattlefieldPhase.None;

    /// <summary>Declares the present place the battlefield; tests fight on it without a march.</summary>
    internal static void Activate() => phase = BattlefieldPhase.Active;
}
