namespace HammerHatch.Battle;

/// <summary>
/// Numbers by which a flow that waits notices that it was overtaken: it remembers the number under which it began and compares it
/// after each wait. They only grow.
/// </summary>
public sealed class BattleOperationGate
{
    private int battleRunId, worldOperationId;

    /// <summary>Moves on whenever the whole battle world is torn down.</summary>
    public int LifecycleVersion { get; private set; }

    public int CurrentBattleRunId => battleRunId;

    public bool IsShuttingDown { get; private set; }

    public bool IsOperational(Component? owner) => owner.Exists() && !IsShuttingDown;

    public bool IsLifecycleCurrent(int version) => version == LifecycleVersion;

    public bool IsBattleRunCurrent(int runId) => runId == battleRunId;

    public bool IsWorldOperationCurrent(int operationId) => operationId == worldOperationId;

    public int BeginBattleRun() => ++battleRunId;

    public int BeginWorldOperation() => ++worldOperationId;

    /// <summary>Makes everything stale that has begun so far.</summary>
    public void InvalidateAll()
    {
        LifecycleVersion++;
        battleRunId++;
        worldOperationId++;
    }

    /// <summary>Ends all flows for good.</summary>
    public void Shutdown()
    {
        if (IsShuttingDown) return;
        IsShuttingDown = true;
        InvalidateAll();
    }
}
