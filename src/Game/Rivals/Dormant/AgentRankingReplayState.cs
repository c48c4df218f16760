namespace HammerHatch.Rivals;

/// <summary>A leaderboard as its owner stores it. Seed and number of players are enough to have the same ones again.</summary>
public sealed class AgentRankingReplayState
{
    public const int CurrentSchemaVersion = 3;

    public int schemaVersion { get; set; } = CurrentSchemaVersion;

    /// <summary>That of the rule under which it was stored.</summary>
    public int ruleVersion { get; set; } = 1;

    /// <summary>0 for none.</summary>
    public int seed { get; set; }

    public long lastSimTimestamp { get; set; }

    public long pendingElapsedSec { get; set; }

    /// <summary>The same as <see cref="lastProcessedFeatureTick"/>, under the name that versions before 3 know.</summary>
    public long simulatedTickCount { get; set; }

    public int nextLocalId { get; set; }

    public long lastProcessedFeatureTick { get; set; }

    public bool usesSharedScheduler { get; set; }

    /// <summary>Null where the clock is shared.</summary>
    public AgentSimulationSchedulerState? schedulerState { get; set; }

    public int agentCount { get; set; }

    public List<AgentRankingAgentSnapshot?>? agents { get; set; } = [];
}

/// <summary>A made-up player of a stored leaderboard.</summary>
public sealed class AgentRankingAgentSnapshot
{
    public int localId { get; set; }

    /// <summary>Null where a registry keeps it.</summary>
    public AgentRecordSnapshot? record { get; set; }

    /// <summary>Only in older versions.</summary>
    public AgentProfile? profile { get; set; }

    /// <inheritdoc cref="profile"/>
    public AgentPersona persona { get; set; }

    public AgentRankingData rankingData { get; set; }
}
