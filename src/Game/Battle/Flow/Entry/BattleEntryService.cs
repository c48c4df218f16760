namespace HammerHatch.Battle.Flow;

/// <summary>Holds the one battle that was asked for and has not begun. Nobody can ask for one yet.</summary>
public static partial class BattleEntryService
{
    /// <summary>The battle that waits, or null.</summary>
    public static BattleLaunchRequest? CurrentRequest { get; private set; }

    /// <summary>Drops it and gives back what was set aside for it.</summary>
    public static void Clear()
    {
        BattleLaunchRequest? dropped = CurrentRequest;
        CurrentRequest = null;
        dropped?.entryReservation?.Cancel();
    }
}
