/*
 * Turns a leaderboard into a replay state and brings it back. InitializeFromReplayState first
 * decides whether the stored scores still count, then sets the seed, restores the clock, finds the
 * last tick played, takes in the players, settles the next id and finally plays what was missed.
 * The order matters: players are drawn from the seed, and the last tick is checked against the
 * clock. A shared clock has to be restored by its owner beforehand.
 */
using System.Globalization;
using static HammerHatch.Rivals.AgentDeterministicRandom;

namespace HammerHatch.Rivals;

// How a leaderboard is stored and comes back.
public sealed partial class AgentRankingHandler
{
    /// <summary>The first version that knows a clock of its own.</summary>
    private const int ClockSchemaVersion = 3;

    public AgentRankingReplayState ExportReplayState()
    {
        AgentSimulationSchedulerState clock = scheduler.ExportState();
        List<AgentRankingEntity> agents = GetOrderedAgents();
        // What is shared is not stored here: with a registry the snapshots carry no record, and
        // with a shared clock schedulerState is null. The last tick is written twice because
        // FindLastTick reads simulatedTickCount for versions before 3.
        return new()
        {
            ruleVersion = rule.ruleVersion, seed = GetSeed(), lastSimTimestamp = clock.lastTimestamp, pendingElapsedSec = clock.pendingElapsedSec,
            simulatedTickCount = lastProcessedFeatureTick, lastProcessedFeatureTick = lastProcessedFeatureTick, nextLocalId = GetIDCounter(),
            schedulerState = ownsScheduler ? clock : null, usesSharedScheduler = !ownsScheduler, agentCount = agents.Count,
            agents = [.. agents.Select(agent => new AgentRankingAgentSnapshot
            {
                localId = agent.LocalId, record = context.agentRegistry == null ? agent.Record.ExportSnapshot() : null, rankingData = agent.FeatureState,
            })],
        };
    }

    /// <summary>Begins fresh or where a stored leaderboard was, and catches up to now.</summary>
    /// <param name="minimumAgents">Others join where there are fewer.</param>
    /// <exception cref="NotSupportedException">A newer version of the game has stored it.</exception>
    /// <exception cref="InvalidOperationException">It does not fit to this rule or clock.</exception>
    public void InitializeFromReplayState(AgentRankingReplayState? replayState, int minimumAgents, long currentTimestamp)
    {
        if (replayState?.schemaVersion > AgentRankingReplayState.CurrentSchemaVersion)
            throw new NotSupportedException($"Unsupported AgentRanking schemaVersion: {replayState.schemaVersion}");
        bool isReset = ResolveRuleMismatch(replayState);
        // A stored seed of 0 counts as none. Initialize also sets the last tick to 0 through
        // OnInit, so it has to run before FindLastTick.
        Initialize(replayState is { seed: not 0 } ? replayState.seed : GenerateInitialSeed(currentTimestamp));
        InitializeScheduler(replayState, currentTimestamp, isReset);
        lastProcessedFeatureTick = FindLastTick(replayState, isReset);

        if (replayState?.agents is { Count: > 0 } agents)
        {
            RestoreSnapshots(agents, replayState.schemaVersion, isReset);
            // Fills up to the minimum: with 15 restored and 20 wanted, five join. A negative
            // difference adds nobody.
            AddAgents(minimumAgents - ControlledAgents.Count);
        }
        else AddAgents(Math.Max(minimumAgents, replayState?.agentCount ?? 0));
        // Can raise the counter but not lower it: if the next id would be 10 and 12 is stored, it
        // becomes 12.
        if (replayState?.schemaVersion >= ClockSchemaVersion) SetNextLocalId(Math.Max(GetIDCounter(), replayState.nextLocalId));
        if (context.agentRegistry is { } registry) SetNextLocalId(Math.Max(GetIDCounter(), registry.NextAgentId));
        UpdateToTimestamp(currentTimestamp);
    }

    /// <summary>Follows from the leaderboard and when it begins, so that the next one is another.</summary>
    private int GenerateInitialSeed(long currentTimestamp)
    {
        // Folds the upper 32 bits into the lower ones, so that both halves count: 4294967301 has 1
        // above and 5 below, which gives 4.
        int time = unchecked((int)(currentTimestamp ^ currentTimestamp >> 32));
        int seed = StableHash(string.Create(CultureInfo.InvariantCulture, $"{StableHash(context.leaderboardKey)}:{time}:AgentRanking"));
        // 0 would read as "no seed" when the state is restored, so it becomes 1.
        return seed == 0 ? 1 : seed;
    }

    /// <summary>Whether scores and clock begin anew, since the rule is another.</summary>
    private bool ResolveRuleMismatch(AgentRankingReplayState? replayState)
    {
        // A stored version of 0 or less is taken as matching. If 2 is stored and the rule has 3,
        // RejectReplay throws, before anything has been changed, ResetRankingState gives true, and
        // under another policy the stored scores go on under the new rule.
        if (replayState == null || replayState.ruleVersion <= 0 || replayState.ruleVersion == rule.ruleVersion) return false;
        return context.ruleMismatchPolicy == AgentRankingRuleMismatchPolicy.RejectReplay
            ? throw new InvalidOperationException($"AgentRanking replay ruleVersion={replayState.ruleVersion}, runtime ruleVersion={rule.ruleVersion}")
            : context.ruleMismatchPolicy == AgentRankingRuleMismatchPolicy.ResetRankingState;
    }

    private void InitializeScheduler(AgentRankingReplayState? replayState, long currentTimestamp, bool isReset)
    {
        // A clock that already runs is left alone, since other leaderboards may depend on it.
        if (scheduler.IsInitialized) return;
        AgentSimulationSchedulerState? clock = null;
        if (!isReset && replayState != null)
        {
            bool knowsClocks = replayState.schemaVersion >= ClockSchemaVersion;
            // The state holds no clock of its own in this case, and starting the shared one from
            // here would lose its place.
            if (knowsClocks && replayState.usesSharedScheduler && !ownsScheduler)
                throw new InvalidOperationException("Restore the shared AgentSimulationScheduler state before restoring AgentRanking feature state.");
            clock = knowsClocks ? replayState.schedulerState : null;
            // Without a stored clock one is put together from the leaderboard's own fields. This
            // serves versions before 3, and also a state saved on a shared clock that now gets its
            // own: that one ticks at the rule's interval, so the rule's tick count fits it.
            if (clock == null && replayState.lastSimTimestamp > 0)
                clock = new()
                {
                    initialized = true, intervalSec = scheduler.IntervalSec, lastTimestamp = replayState.lastSimTimestamp,
                    pendingElapsedSec = replayState.pendingElapsedSec, currentTick = replayState.simulatedTickCount,
                };
        }
        scheduler.Restore(clock, currentTimestamp);
    }

    private long FindLastTick(AgentRankingReplayState? replayState, bool isReset)
    {
        long now = GetTargetFeatureTick();
        // Ticks before a fresh or reset leaderboard count as played; otherwise one that joins a
        // long-running shared clock would have to catch up on all of them.
        if (isReset || replayState == null) return now;
        if (replayState.schemaVersion < ClockSchemaVersion) return Math.Max(0, replayState.simulatedTickCount);
        // With 40 stored and the clock at 35, nobody would play until the clock had passed 40
        // again, so this is refused.
        if (replayState.usesSharedScheduler && !ownsScheduler && now < replayState.lastProcessedFeatureTick)
            throw new InvalidOperationException("Shared AgentSimulationScheduler is older than the ranking replay; restore the Agent Core clock first.");
        return Math.Max(0, replayState.lastProcessedFeatureTick);
    }

    private void RestoreSnapshots(List<AgentRankingAgentSnapshot?> snapshots, int schemaVersion, bool isReset)
    {
        // Goes by id, so that the result does not depend on the order in the list; null entries
        // are left out.
        foreach (AgentRankingAgentSnapshot snapshot in snapshots.OfType<AgentRankingAgentSnapshot>().OrderBy(static snapshot => snapshot.localId))
        {
            int id = snapshot.localId;
            // Of several snapshots with one id the first counts; a second would make RegisterAgent
            // throw.
            if (GetAgent(id) != null) continue;
            AgentRecord record = BuildRecord(id, _ => RestoreProfile(snapshot), _ => RestorePersona(snapshot), snapshot.record?.revision ?? 0);
            // After a reset the players keep their profile and persona; score, games left and
            // preference begin anew.
            AgentRankingData data = isReset ? BuildInitialRankingData(id, record.Persona) : snapshot.rankingData;
            RestoreAgent(new(record, NormalizeRankingData(data, id, record.Persona, schemaVersion)));
        }
    }

    private AgentProfile RestoreProfile(AgentRankingAgentSnapshot snapshot) =>
        (snapshot.record?.profile ?? snapshot.profile) is { } profile ? NormalizeProfile(profile, snapshot.localId) : BuildFallbackProfile(snapshot.localId);

    /// <summary>
    /// A persona directly on the snapshot counts only if a profile is there too; otherwise it is
    /// built anew like that of a new player.
    /// </summary>
    private AgentPersona RestorePersona(AgentRankingAgentSnapshot snapshot) =>
        snapshot.record != null ? snapshot.record.persona.Normalized()
        : snapshot.profile != null ? snapshot.persona.Normalized()
        : BuildFallbackPersona(snapshot.localId);

    /// <summary>
    /// Brings stored numbers into the present rule's range: 8 games left under a maximum of 5
    /// become 5. Before version 3 the preference is not read but worked out again.
    /// </summary>
    private AgentRankingData NormalizeRankingData(AgentRankingData data, int agentId, AgentPersona persona, int schemaVersion) => new(
        Math.Max(0, data.rankScore), Math.Clamp(data.playCount, 0, rule.maxPlayCount),
        schemaVersion < ClockSchemaVersion ? BuildRankingPreference(agentId, persona) : AgentPersona.Clamp01(data.rankingPreference));
}
