/*
 * Checks a leaderboard of simulated players from registration through its ticks to storing and
 * restoring. The module draws the players and their gains, while the test stands in for the owner:
 * it keeps the scores in a dictionary, answers for ranks and can fail on demand. Time moves only
 * when a test passes a timestamp, so each run can be repeated exactly. Tests export the state,
 * change it or register it again, and compare the outcome.
 */
using System.Text.Json;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Names;
using HammerHatch.Rivals;

namespace HammerHatch.Game.Tests.Rivals;

/// <summary>A leaderboard of made-up players, whose owner keeps the scores.</summary>
public sealed class AgentRankingTests : TestGame
{
    private const string Key = "demo_agent_ranking";
    private const long Begin = 1_700_000_000;
    private readonly Dictionary<int, long> scores = [];
    private readonly AgentRankingModule module = new();
    /// <summary>
    /// While true, the owner throws before it has taken any score of a tick.
    /// </summary>
    private bool isBroken;

    /// <summary>
    /// Builds a new context at each call, so a test that wants to change one must keep it in a
    /// variable. The callbacks still share the one score dictionary.
    /// </summary>
    private AgentRankingRuntimeContext Owner => new()
    {
        startLocalId = 100,
        getRanksByAgentIds = ids => ids.ToDictionary(id => id, id => scores.OrderByDescending(row => row.Value).ThenBy(row => row.Key).ToList().FindIndex(row => row.Key == id)),
        onScoresChanged = changes =>
        {
            if (isBroken) throw new IOException("the disk is full");
            foreach (AgentRankingScoreChange change in changes) scores[change.agentId] = change.score;
        },
        onAgentRemoved = id => scores.Remove(id),
    };

    /// <summary>
    /// As text, two states can be compared in all their stored fields at once.
    /// </summary>
    private string State() => JsonSerializer.Serialize(module.ExportReplayState(Key), SaveJson.Options);

    [Fact]
    public void Twenty_begin_and_every_half_hour_some_of_them_play()
    {
        module.RegisterLeaderboard(Key, Owner, null, Begin, null, 20);
        AgentRankingReplayState state = module.ExportReplayState(Key);
        // Ids start at 100, so after twenty players the next is 120. The seed is pinned because
        // other draws would make other people.
        Assert.Equal((931480632, 20, 120, 0L), (state.seed, scores.Count, state.nextLocalId, state.lastProcessedFeatureTick));
        Assert.Distinct(state.agents!.Select(agent => agent!.record!.profile!.userName));

        long before = scores.Values.Sum();
        // One second short of the first tick, so nothing may move yet.
        module.UpdateLeaderboardToTimestamp(Key, Begin + 1799);
        Assert.Equal(before, scores.Values.Sum());
        module.UpdateLeaderboardToTimestamp(Key, Begin + 1800);
        Assert.True(scores.Values.Sum() > before);
        // Of twenty missed ticks the last two are played.
        module.UpdateLeaderboardToTimestamp(Key, Begin + 21 * 1800);
        // The tick number goes by the time that has passed, 21 * 1800 / 1800 = 21, and not by how
        // many ticks were played.
        Assert.Equal(21, module.ExportReplayState(Key).lastProcessedFeatureTick);
    }

    [Fact]
    public void A_tick_that_cannot_be_told_comes_again_with_the_same_draws()
    {
        module.RegisterLeaderboard(Key, Owner, null, Begin, null, 20);
        string before = JsonSerializer.Serialize(module.ExportReplayState(Key).agents, SaveJson.Options);
        isBroken = true;
        Assert.Throws<IOException>(() => module.UpdateLeaderboardToTimestamp(Key, Begin + 1800));
        // The players must stand as before the failed tick; otherwise the second try would start
        // from other values.
        Assert.Equal(before, JsonSerializer.Serialize(module.ExportReplayState(Key).agents, SaveJson.Options));
        isBroken = false;
        module.UpdateLeaderboardToTimestamp(Key, Begin + 1800);
        // Copied, because the registration below writes into the same dictionary.
        KeyValuePair<int, long>[] late = [.. scores.OrderBy(row => row.Key)];

        module.RegisterLeaderboard(Key, Owner, null, Begin, null, 20);
        module.UpdateLeaderboardToTimestamp(Key, Begin + 1800);
        // A run that never failed ends with the same scores, so the failure used up no draws.
        Assert.Equal(scores.OrderBy(row => row.Key), late);
    }

    [Fact]
    public void What_was_stored_goes_on_and_a_seed_is_enough_for_the_same_people()
    {
        module.RegisterLeaderboard(Key, Owner, null, Begin, null, 30);
        // 4000 seconds are two ticks and 400 seconds over, so the state is taken in the middle of
        // an interval.
        module.UpdateLeaderboardToTimestamp(Key, Begin + 4000);
        string stored = State();
        // Each call gives a fresh copy, so what is changed in one does not reach the others.
        AgentRankingReplayState Read() => JsonSerializer.Deserialize<AgentRankingReplayState>(stored, SaveJson.Options)!;
        // The count of 0 does not matter here, as the players come from the stored state.
        module.RegisterLeaderboard(Key, Owner, null, Begin, Read(), 0);
        Assert.Equal(stored, State());

        string[] names = [.. Read().agents!.Select(agent => agent!.record!.profile!.userName!)];
        AgentRankingReplayState seed = Read();
        // Without its list of players, the state still has the seed to draw them from again.
        seed.agents = [];
        module.RegisterLeaderboard(Key, Owner, null, Begin, seed, 20);
        Assert.Equal(names, module.ExportReplayState(Key).agents!.Select(agent => agent!.record!.profile!.userName));

        AgentRankingReplayState newer = Read();
        newer.schemaVersion = 4;
        Assert.Throws<NotSupportedException>(() => module.RegisterLeaderboard(Key, Owner, null, Begin, newer, 0));
        // The leaderboard registered before under this key is gone as well, so a refused state
        // does not leave the old one running.
        Assert.False(module.HasLeaderboard(Key));
    }

    [Theory]
    [InlineData(AgentRankingRuleMismatchPolicy.UseSavedState, true)]
    [InlineData(AgentRankingRuleMismatchPolicy.ResetRankingState, false)]
    public void Another_rule_keeps_the_people(AgentRankingRuleMismatchPolicy policy, bool keepsScores)
    {
        module.RegisterLeaderboard(Key, Owner, null, Begin, null, 20);
        // Must stay as it was exported: it is read again below, after two more ticks have been
        // played.
        AgentRankingReplayState fresh = module.ExportReplayState(Key);
        module.UpdateLeaderboardToTimestamp(Key, Begin + 3600);
        AgentRankingReplayState played = module.ExportReplayState(Key);
        AgentRankingRuntimeContext owner = Owner;
        owner.ruleMismatchPolicy = policy;
        module.RegisterLeaderboard(Key, owner, new AgentRankingRule { ruleVersion = 2 }, Begin + 3600, played, 20);
        // Scores are compared in the order of the players. The saved state keeps those after two
        // ticks, a reset brings back those of the start.
        Assert.Equal((keepsScores ? played : fresh).agents!.Select(agent => agent!.rankingData.rankScore), module.ExportReplayState(Key).agents!.Select(agent => agent!.rankingData.rankScore));

        owner.ruleMismatchPolicy = AgentRankingRuleMismatchPolicy.RejectReplay;
        Assert.Throws<InvalidOperationException>(() => module.RegisterLeaderboard(Key, owner, new AgentRankingRule { ruleVersion = 2 }, Begin, played, 20));
    }

    [Fact]
    public void On_a_shared_clock_it_waits_for_that_clock()
    {
        AgentRankingRuntimeContext owner = Owner;
        // The clock ticks each second, but the leaderboard still counts half hours: 1800 seconds
        // are one tick of its own.
        owner.simulationScheduler = new AgentSimulationScheduler(1);
        owner.agentRegistry = new AgentRegistry(100);
        module.RegisterLeaderboard(Key, owner, null, Begin, null, 5);
        module.UpdateLeaderboardToTimestamp(Key, Begin + 1800);
        AgentRankingReplayState stored = module.ExportReplayState(Key);
        Assert.Equal((true, 1L), (stored.usesSharedScheduler, stored.lastProcessedFeatureTick));
        // Clock and records belong to whoever shares them, so the leaderboard's state leaves both
        // out.
        Assert.Null(stored.schedulerState);
        Assert.Null(stored.agents![0]!.record);

        owner.simulationScheduler = new AgentSimulationScheduler(1);
        // A new clock that was never started is refused, and so is the next one, which stands at
        // tick 0 while the state has already seen tick 1.
        Assert.Contains("Restore the shared", Assert.Throws<InvalidOperationException>(() => module.RegisterLeaderboard(Key, owner, null, Begin, stored, 5)).Message);
        owner.simulationScheduler.Initialize(Begin, 0, 0);
        Assert.Contains("older than", Assert.Throws<InvalidOperationException>(() => module.RegisterLeaderboard(Key, owner, null, Begin, stored, 5)).Message);

        var handler = new AgentRankingHandler(owner, null);
        Assert.Throws<InvalidOperationException>(() => handler.UpdateByDelta(5));
    }

    [Fact]
    public void Faulty_rules_are_mended()
    {
        AgentRankingRule rule = new AgentRankingRule
        {
            updateIntervalSec = -5, archetypeConfigs = [null, new() { weight = -3, activeRate = 0.8f, shoppingRate = 0.4f }],
            rankDeltaScoreBands = [new() { maxRankExclusive = 9, scoreMinInclusive = 10, scoreMaxExclusive = 10 }, new() { maxRankExclusive = -1, scoreMinInclusive = -4 }], initScoreBands = [],
        }.CreateValidatedCopy();
        AgentRankingArchetypeConfig kind = rule.archetypeConfigs[0]!;
        // Interval and weight are raised to 1. The first entry given was null, so the copy must
        // not carry that null over. Rounding evens out float error.
        Assert.Equal((1, 1, 0.7f, 0.8f), (rule.updateIntervalSec, kind.weight, MathF.Round(kind.skillRate, 4), kind.socialRate));
        // Bands are sorted by rank, and an empty score range is widened to one value: 10 to 10
        // becomes 10 to 11. Limits below zero are raised.
        Assert.Equal([(1, 0, 1), (9, 10, 11)], rule.rankDeltaScoreBands.Select(band => (band!.maxRankExclusive, band.scoreMinInclusive, band.scoreMaxExclusive)));
        // An empty list is filled with six bands rather than left empty.
        Assert.Equal(6, rule.initScoreBands.Count);
    }

    [Fact]
    public void Where_all_are_called_the_same_numbers_tell_them_apart()
    {
        AgentRankingRuntimeContext owner = Owner;
        owner.getAgentNameInfo = static _ => new AgentNameInfo("Otto", "de", "");
        module.RegisterLeaderboard(Key, owner, null, Begin, null, 12);
        string[] names = [.. module.ExportReplayState(Key).agents!.Select(agent => agent!.record!.profile!.userName!)];
        Assert.Distinct(names);
        // The first Otto may go without a number, so he is only held to being different from the
        // rest.
        Assert.All(names[1..], name => Assert.Matches("^Otto_[0-9]{3,4}$", name));
    }
}
