namespace HammerHatch.Rivals;

/// <summary>
/// Leaderboards with made-up players, by key. Who owns one keeps the real scores and their order, and stores it.
/// No <see cref="HammerHatch.Assets.GameModule"/>: only the names are alike.
/// </summary>
public sealed class AgentRankingModule
{
    private readonly Dictionary<string, AgentRankingHandler> dictHandler = new(StringComparer.Ordinal);

    /// <summary>Begins a leaderboard; one of that key ends.</summary>
    /// <param name="currentTimestamp">Unix seconds.</param>
    /// <param name="replayState">Where a stored one was; null for a fresh one.</param>
    /// <param name="minimumAgents">How many made-up players there are at least.</param>
    public void RegisterLeaderboard(
        string? leaderboardKey, AgentRankingRuntimeContext? runtimeContext, AgentRankingRule? rule, long currentTimestamp, AgentRankingReplayState? replayState, int minimumAgents)
    {
        if (string.IsNullOrEmpty(leaderboardKey))
        {
            GLog.LogError("AgentRankingModule: leaderboardKey is empty");
            return;
        }
        RemoveLeaderboard(leaderboardKey);
        var handler = new AgentRankingHandler((runtimeContext ?? new AgentRankingRuntimeContext()).CloneForLeaderboard(leaderboardKey), rule);
        dictHandler.Add(leaderboardKey, handler);
        try { handler.InitializeFromReplayState(replayState, minimumAgents, currentTimestamp); }
        catch
        {
            dictHandler.Remove(leaderboardKey);
            try { handler.Dispose(); }
            catch (Exception exception) { GLog.LogError("AgentRankingModule: cleanup failed after register error - " + exception); }
            throw;
        }
    }

    public void RemoveLeaderboard(string? leaderboardKey)
    {
        if (Find(leaderboardKey) is not { } handler) return;
        handler.Dispose();
        dictHandler.Remove(leaderboardKey!);
    }

    public bool HasLeaderboard(string? leaderboardKey) => Find(leaderboardKey) != null;

    public void UpdateLeaderboardToTimestamp(string? leaderboardKey, long currentTimestamp) => Find(leaderboardKey)?.UpdateToTimestamp(currentTimestamp);

    public void UpdateAllToTimestamp(long currentTimestamp)
    {
        foreach (AgentRankingHandler handler in dictHandler.Values) handler.UpdateToTimestamp(currentTimestamp);
    }

    public void AddAgents(string? leaderboardKey, int count) => Find(leaderboardKey)?.AddAgents(count);

    public void ClearAgents(string? leaderboardKey) => Find(leaderboardKey)?.ClearAgents();

    public AgentRankingEntity? GetAgent(string? leaderboardKey, int localId) => Find(leaderboardKey)?.GetAgent(localId);

    public AgentRankingReplayState ExportReplayState(string? leaderboardKey) => Find(leaderboardKey)?.ExportReplayState() ?? new AgentRankingReplayState();

    public bool TryExportReplayState(string? leaderboardKey, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out AgentRankingReplayState? replayState) =>
        (replayState = Find(leaderboardKey)?.ExportReplayState()) != null;

    private AgentRankingHandler? Find(string? leaderboardKey) => string.IsNullOrEmpty(leaderboardKey) ? null : dictHandler.GetValueOrDefault(leaderboardKey);
}
