using HammerHatch.Names;

namespace HammerHatch.Rivals;

/// <summary>What the owner of a leaderboard provides. Everything may be left out.</summary>
public sealed class AgentRankingRuntimeContext
{
    public string? leaderboardKey;

    /// <summary>The first id of made-up players.</summary>
    public int startLocalId;

    /// <summary>Made-up players whom features share; without it they belong to the leaderboard.</summary>
    public AgentRegistry? agentRegistry;

    /// <summary>A clock that features share, moved on by its owner; without it the leaderboard has its own.</summary>
    public AgentSimulationScheduler? simulationScheduler;

    public AgentRankingRuleMismatchPolicy ruleMismatchPolicy;

    /// <summary>Places by id, the first being 0; negative for somebody without one.</summary>
    public Func<IReadOnlyList<int>, IReadOnlyDictionary<int, int>?>? getRanksByAgentIds;

    public Action<IReadOnlyList<AgentRankingScoreChange>>? onScoresChanged;

    /// <summary>The same for one, where there is nobody for all.</summary>
    public Func<int, int>? getRankByAgentId;

    /// <inheritdoc cref="getRankByAgentId"/>
    public Action<int, long>? onScoreChanged;

    public Action<int>? onAgentRemoved;

    public Func<int, AgentProfile?>? getAgentProfile;

    public Func<int, AgentPersona>? getAgentPersona;

    public Func<int, string?>? getAgentName;

    public Func<int, AgentNameInfo>? getAgentNameInfo;

    public AgentRankingRuntimeContext CloneForLeaderboard(string key)
    {
        var copy = (AgentRankingRuntimeContext)MemberwiseClone();
        copy.leaderboardKey = key;
        return copy;
    }
}
