namespace HammerHatch.Rivals;

/// <summary>A clock of ticks as a host stores it.</summary>
public sealed class AgentSimulationSchedulerState
{
    public const int CurrentSchemaVersion = 1;

    public int schemaVersion { get; set; } = CurrentSchemaVersion;

    public int intervalSec { get; set; } = 1;

    public bool initialized { get; set; }

    public long lastTimestamp { get; set; }

    public long pendingElapsedSec { get; set; }

    public long currentTick { get; set; }
}

/// <summary>Counts ticks of a fixed length. It is told the time in whole seconds, never goes back, and no sum overflows.</summary>
public sealed class AgentSimulationScheduler(int intervalSec)
{
    public int IntervalSec { get; } = Math.Max(1, intervalSec);

    public bool IsInitialized { get; set; }

    /// <summary>Up to when it has counted.</summary>
    public long LastTimestamp { get; set; }

    /// <summary>Seconds of a tick that is not over.</summary>
    public long PendingElapsedSec { get; set; }

    public long CurrentTick { get; set; }

    public void Initialize(long currentTimestamp, long currentTick, long pendingElapsedSec)
    {
        IsInitialized = true;
        LastTimestamp = currentTimestamp;
        CurrentTick = Math.Max(0, currentTick);
        PendingElapsedSec = Math.Max(0, pendingElapsedSec) % IntervalSec;
    }

    /// <summary>Moves on to a time, and answers how many ticks are over since. The first time only starts the clock.</summary>
    public long UpdateToTimestamp(long currentTimestamp)
    {
        if (!IsInitialized)
        {
            Initialize(currentTimestamp, 0, 0);
            return 0;
        }
        if (currentTimestamp <= LastTimestamp) return 0;
        long ticks = Advance((long)Int128.Min((Int128)currentTimestamp - LastTimestamp, long.MaxValue));
        LastTimestamp = currentTimestamp;
        return ticks;
    }

    /// <summary>Moves on by some seconds.</summary>
    public long AdvanceByDelta(long deltaTime)
    {
        if (deltaTime < 1) return 0;
        if (!IsInitialized) Initialize(0, 0, 0);
        long ticks = Advance(deltaTime);
        LastTimestamp = SaturatingAdd(LastTimestamp, deltaTime);
        return ticks;
    }

    public static long SaturatingAdd(long left, long right) => (long)Int128.Clamp((Int128)left + right, long.MinValue, long.MaxValue);

    public AgentSimulationSchedulerState ExportState() => new()
    {
        intervalSec = IntervalSec, initialized = IsInitialized, lastTimestamp = LastTimestamp, pendingElapsedSec = PendingElapsedSec, currentTick = CurrentTick,
    };

    /// <summary>Goes on where a stored clock was; without one it starts now.</summary>
    /// <exception cref="NotSupportedException">A newer version of the game has stored it.</exception>
    /// <exception cref="InvalidOperationException">Its ticks had another length.</exception>
    public void Restore(AgentSimulationSchedulerState? state, long fallbackTimestamp)
    {
        if (state is not { initialized: true })
        {
            Initialize(fallbackTimestamp, 0, 0);
            return;
        }
        if (state.schemaVersion > AgentSimulationSchedulerState.CurrentSchemaVersion)
            throw new NotSupportedException($"Unsupported AgentSimulationScheduler schemaVersion: {state.schemaVersion}");
        if (state.intervalSec >= 1 && state.intervalSec != IntervalSec)
            throw new InvalidOperationException($"Scheduler interval changed from {state.intervalSec} to {IntervalSec}; migrate the clock state before restore.");
        Initialize(state.lastTimestamp, state.currentTick, state.pendingElapsedSec);
    }

    private long Advance(long deltaTime)
    {
        long total = SaturatingAdd(PendingElapsedSec, deltaTime), ticks = total / IntervalSec;
        PendingElapsedSec = total % IntervalSec;
        CurrentTick = SaturatingAdd(CurrentTick, ticks);
        return ticks;
    }
}
