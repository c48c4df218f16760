namespace HammerHatch.DevTools;

/// <summary>Connects the buttons of the weapon demo with whoever strikes.</summary>
public static class BattleDemoEvent
{
    /// <summary>All weapons can be chosen.</summary>
    public static event Action? Initialized;

    public static event Action? PlayerAttackRequested;

    public static event Action? EnemyAttackRequested;

    /// <summary>The hero begins to strike (true), or is done.</summary>
    public static event Action<bool>? PlayerAttackStateChanged;

    /// <summary>The enemy is gone (true), or there again.</summary>
    public static event Action<bool>? EnemyRespawnStateChanged;

    public static void NotifyInitialized() => Initialized?.Invoke();

    public static void RequestPlayerAttack() => PlayerAttackRequested?.Invoke();

    public static void RequestEnemyAttack() => EnemyAttackRequested?.Invoke();

    public static void NotifyPlayerAttackStateChanged(bool isAttacking) => PlayerAttackStateChanged?.Invoke(isAttacking);

    public static void NotifyEnemyRespawnStateChanged(bool isGone) => EnemyRespawnStateChanged?.Invoke(isGone);
}
