namespace HammerHatch.Battle;

/// <summary>Keeps places on the screen for what is about to arrive.</summary>
public interface IBattleDropHUDReservationProvider
{
    /// <summary>Sets a place aside; it may have none.</summary>
    bool TryReserve(BattleDropReward reward, out BattleDropSlotReservation? reservation);

    void ResetReservations();
}

/// <summary>A place that was set aside. It is taken or given up, once; neither does anything when its owner is gone.</summary>
public sealed class BattleDropSlotReservation(Component? owner, Action? onArrived, Action? onCancelled)
{
    private bool isResolved;

    public void Arrive() => Resolve(onArrived);

    public void Cancel() => Resolve(onCancelled);

    private void Resolve(Action? callback)
    {
        if (isResolved) return;
        isResolved = true;
        if (owner.Exists()) callback?.Invoke();
    }
}
