namespace HammerHatch.Battle;

/// <summary>
/// The span in which combat runs. Work that began in one combat remembers its version and token, and gives up when it is over.
/// </summary>
public static class BattleCombatLifetime
{
    private static CancellationTokenSource? cancellation;

    public static bool IsActive { get; private set; }

    /// <summary>Advances whenever combat begins or ends.</summary>
    public static int Version { get; private set; }

    /// <summary>Cancelled when the running combat ends; outside of combat it is cancelled already.</summary>
    public static CancellationToken Token => cancellation?.Token ?? new CancellationToken(true);

    public static void Begin()
    {
        Cancel();
        cancellation = new CancellationTokenSource();
        Version++;
        IsActive = true;
    }

    public static void End()
    {
        if (!IsActive && cancellation == null) return;
        IsActive = false;
        Version++;
        Cancel();
    }

    public static bool IsCurrent(int expectedVersion) =>
        IsActive && expectedVersion == Version && cancellation is { IsCancellationRequested: false };

    /// <summary>Whether a flow of a battle may go on: nobody has cancelled it, and whoever began it still wants it.</summary>
    /// <param name="isBattleActive">Null for always.</param>
    public static bool MayGoOn(Func<bool>? isBattleActive, CancellationToken cancellation) =>
        !cancellation.IsCancellationRequested && (isBattleActive?.Invoke() ?? true);

    public static void ResetRuntime()
    {
        IsActive = false;
        Cancel();
        Version = 0;
    }

    private static void Cancel()
    {
        CancellationTokenSource? source = cancellation;
        cancellation = null;
        source?.Cancel();
        source?.Dispose();
    }
}
