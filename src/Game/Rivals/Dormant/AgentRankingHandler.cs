/*
 * Runs a leaderboard's players on a clock that is its own or shared. UpdateToTimestamp and
 * UpdateByDelta move the clock; ProcessScheduledTicks then plays what lies between
 * lastProcessedFeatureTick and the clock, each tick through SimulateAll, which asks for ranks,
 * lets the players play and publishes new scores. OnAgentCreated and OnAgentRemoved keep the
 * reserved names and the owner's callbacks in step with the players. Initialize has to run before
 * anybody is added; it also subscribes to the registry, which lasts until Dispose.
 */
using HammerHatch.Names;
using static HammerHatch.Rivals.AgentDeterministicRandom;

namespace HammerHatch.Rivals;

/// <summary>
/// The made-up players of one leaderboard. With every tick of its rule some of them play and gain a score that suits their place; a tick
/// that cannot be told to the leaderboard's owner is undone as a whole, and comes again with the same draws.
/// </summary>
public sealed partial class AgentRankingHandler : AgentHandler<AgentRankingEntity, AgentRankingData>, IDisposable
{
    public const int MaxNameRerollAttempts = AgentRankingNames.MaxNameRerollAttempts;

    /// <summary>"RANK"; each purpose has a number of its own behind it.</summary>
    public const int RankingRandomSalt = 1380011595;

    /// <summary>
    /// Two equal salts would give two purposes the same draw for the same tick and player. Changing
    /// one changes its draws, so that a stored leaderboard would go on differently from the same
    /// seed.
    /// </summary>
    private const int PlaySalt = RankingRandomSalt + 1, ExhaustedSalt = RankingRandomSalt + 2, RankBandSalt = RankingRandomSalt + 10, NoRankBandSalt = RankingRandomSalt + 11;
    private const int InitBandSalt = RankingRandomSalt + 20, NoInitBandSalt = RankingRandomSalt + 21, ArchetypeSalt = RankingRandomSalt + 30;
    private const int PreferenceSalt = RankingRandomSalt + 40, RecoverySalt = RankingRandomSalt + 41;

    private readonly AgentRankingRuntimeContext context;
    private readonly AgentRankingRule rule;
    private readonly AgentSimulationScheduler scheduler;
    private readonly AgentRankingNames names;

    /// <summary>Nobody else moves the clock on.</summary>
    private readonly bool ownsScheduler;
    /// <summary>
    /// Counted in ticks of the rule, not of the clock; ticks that were skipped count as well.
    /// </summary>
    private long lastProcessedFeatureTick;
    private bool registrySubscribed;

    public AgentRankingHandler(AgentRankingRuntimeContext? context, AgentRankingRule? rule)
    {
        this.context = context ?? new AgentRankingRuntimeContext();
        this.rule = (rule ?? new AgentRankingRule()).CreateValidatedCopy();
        ownsScheduler = this.context.simulationScheduler == null;
        // An own clock ticks at the rule's interval, so that one tick of it is one tick of the
        // rule.
        scheduler = this.context.simulationScheduler ?? new AgentSimulationScheduler(this.rule.updateIntervalSec);
        names = new AgentRankingNames(this.context);
    }

    /// <summary>Moves on to a time in whole seconds. Of several leaderboards on one clock the first moves it.</summary>
    public void UpdateToTimestamp(long currentTimestamp)
    {
        scheduler.UpdateToTimestamp(currentTimestamp);
        ProcessScheduledTicks();
    }

    /// <exception cref="InvalidOperationException">The clock belongs to somebody else.</exception>
    public void UpdateByDelta(long deltaTime)
    {
        if (deltaTime <= 0) return;
        if (!ownsScheduler) throw new InvalidOperationException("Shared AgentSimulationScheduler must be advanced once by its owner; call ProcessScheduledTicks afterwards.");
        scheduler.AdvanceByDelta(deltaTime);
        ProcessScheduledTicks();
    }

    /// <summary>Plays the ticks that are over; of many, the last ones.</summary>
    public void ProcessScheduledTicks()
    {
        // The clock is converted to the rule's ticks first: a shared clock at tick 90 with 10
        // seconds each stands at 900 seconds, which is tick 15 for a rule of 60 seconds.
        long behind = GetTargetFeatureTick() - lastProcessedFeatureTick;
        if (behind < 1) return;
        long count = Math.Min(behind, rule.maxOfflineUpdateCount);
        // Skips the oldest ticks by counting them as done: from 50, with 1000 behind and at most
        // 100 allowed, it moves to 950 and plays 951 to 1050.
        lastProcessedFeatureTick = AgentSimulationScheduler.SaturatingAdd(lastProcessedFeatureTick, behind - count);
        for (long i = 0; i < count; i++)
        {
            long tick = AgentSimulationScheduler.SaturatingAdd(lastProcessedFeatureTick, 1);
            SimulateAll(tick);
            // Counted only once SimulateAll has returned: if tick 8 throws, 7 remains the last one
            // and 8 is still due at the next call.
            lastProcessedFeatureTick = tick;
        }
    }

    public List<AgentRankingEntity> GetOrderedAgents() => [.. ControlledAgents.Values.OrderBy(static agent => agent.LocalId)];

    public void Dispose()
    {
        // Goes through RemoveAgent for each player, so that the owner's onAgentRemoved hears of
        // them.
        ClearAgents();
        UnsubscribeRegistry();
    }

    protected override void OnInit()
    {
        UnsubscribeRegistry();
        // Initialize drops earlier players without OnAgentRemoved, so their names are released
        // here.
        names.Clear();
        lastProcessedFeatureTick = 0;
        SubscribeRegistry();
    }

    protected override int GetInitialLocalId() => context.startLocalId;

    protected override AgentRankingEntity GenerateAgent(int localID)
    {
        AgentRecord record = BuildRecord(localID, BuildFallbackProfile, BuildFallbackPersona, 0);
        return new(record, BuildInitialRankingData(localID, record.Persona));
    }

    protected override void OnAgentCreated(AgentRankingEntity agent)
    {
        // The name is reserved before the owner hears of the first score. If his callback throws
        // it is released again, and RegisterAgent takes the player out.
        names.Register(agent.LocalId, agent.NameInfo);
        try { PublishScoreChanges([new(agent.LocalId, agent.rankScore)]); }
        catch
        {
            names.Unregister(agent.LocalId, agent.NameInfo);
            throw;
        }
    }

    protected override void OnAgentRemoved(AgentRankingEntity agent)
    {
        AgentNameInfo name = names.Unregister(agent.LocalId, agent.NameInfo);
        try { context.onAgentRemoved?.Invoke(agent.LocalId); }
        catch
        {
            names.Register(agent.LocalId, name);
            throw;
        }
    }

    /// <summary>Ticks of the rule that are over; a shared clock may tick faster.</summary>
    private long GetTargetFeatureTick() => scheduler.CurrentTick < 1 ? 0
        : (long)Int128.Min((Int128)scheduler.CurrentTick * scheduler.IntervalSec, long.MaxValue) / rule.updateIntervalSec;

    private void SimulateAll(long tick)
    {
        List<AgentRankingEntity> agents = GetOrderedAgents();
        if (agents.Count == 0) return;
        // Places are asked before anybody moves.
        IReadOnlyDictionary<int, int>? ranks = context.getRanksByAgentIds?.Invoke([.. agents.Select(static agent => agent.LocalId)]);
        // The answer for all players goes first; whoever is missing from it is asked for singly.
        // -1 means no rank, and Simulate then draws the gain by shopping rate.
        int RankOf(int id) => ranks != null && ranks.TryGetValue(id, out int rank) ? rank : context.getRankByAgentId?.Invoke(id) ?? -1;
        int[] rankOf = [.. agents.Select(agent => RankOf(agent.LocalId))];
        // The ranking data is a struct, so these are real copies that later moves do not touch.
        AgentRankingData[] before = [.. agents.Select(static agent => agent.FeatureState)];
        try
        {
            List<AgentRankingScoreChange> changes = [];
            for (int i = 0; i < agents.Count; i++)
                if (Simulate(agents[i], rankOf[i], tick)) changes.Add(new(agents[i].LocalId, agents[i].rankScore));
            // Published once everybody has moved, so that a failure while playing is undone before
            // the owner has heard of any score in this tick.
            PublishScoreChanges(changes);
        }
        catch
        {
            for (int i = 0; i < agents.Count; i++) agents[i].RestoreFeatureState(before[i]);
            throw;
        }
    }

    private bool Simulate(AgentRankingEntity agent, int rank, long tick)
    {
        int id = agent.LocalId, seed = GetSeed();
        int gain = rank < 0 ? GetInitDeltaScore(agent.shoppingRate, id, tick) : GetRankDeltaScore(rank, id, tick);
        // Both rolls are drawn even if the second is not needed. That shifts nothing, as a draw
        // does not depend on those before it.
        float activeRoll = Value01(seed, tick, id, PlaySalt), exhaustedRoll = Value01(seed, tick, id, ExhaustedSalt);
        return agent.Simulate(rule, activeRoll, exhaustedRoll, ApplyPersonaScoreMultiplier(gain, agent), ShouldRecoverPlayCount(id, tick));
    }

    /// <summary>
    /// The first band in list order whose bound lies above the rank counts: with bounds 10 and 100,
    /// rank 10 falls into the second. Behind all bands the gain is 1 or 2, as the upper end is
    /// exclusive.
    /// </summary>
    private int GetRankDeltaScore(int rank, int agentId, long tick) =>
        rule.rankDeltaScoreBands.Find(band => rank < band!.maxRankExclusive) is { } band
            ? Range(GetSeed(), tick, agentId, RankBandSalt, band.scoreMinInclusive, band.scoreMaxExclusive)
            : Range(GetSeed(), tick, agentId, NoRankBandSalt, 1, 3);

    /// <summary>
    /// Chosen like the rank bands, but by shopping rate; without a fitting band it gives 5 to 19.
    /// It serves for the first score, at tick 0, and for players without a rank.
    /// </summary>
    private int GetInitDeltaScore(float shoppingRate, int agentId, long tick) =>
        rule.initScoreBands.Find(band => shoppingRate < band!.shoppingRateMaxExclusive) is { } band
            ? Range(GetSeed(), tick, agentId, InitBandSalt, band.scoreMinInclusive, band.scoreMaxExclusive)
            : Range(GetSeed(), tick, agentId, NoInitBandSalt, 5, 20);

    /// <summary>Who plays well or spends much gains more; everybody gains something.</summary>
    private static int ApplyPersonaScoreMultiplier(int gain, AgentRankingEntity agent)
    {
        // With rates from 0 to 1 the factor runs from 0.65 to 1.6. Skill 1 and shopping 0.5 give
        // 1.45, so a gain of 20 becomes 29.
        double multiplier = agent.skillRate * 0.65 + 0.65 + agent.shoppingRate * 0.3;
        return (int)Math.Clamp(Math.Round(multiplier * gain, MidpointRounding.AwayFromZero), 1, int.MaxValue);
    }

    /// <summary>Everybody gets his games back at his own time.</summary>
    private bool ShouldRecoverPlayCount(int agentId, long tick)
    {
        int interval = rule.playCountRecoveryIntervalTicks;
        // An interval of 0 would divide by zero below.
        if (interval < 1 || rule.playCountRecoveryAmount < 1 || rule.maxPlayCount < 1) return false;
        // Drawn at tick 0, so that a player keeps his phase: with interval 5 and phase 2 he gets
        // games back at ticks 3, 8 and 13.
        long phase = Range(GetSeed(), 0, agentId, RecoverySalt, 0, interval);
        return ((tick % interval + interval) % interval + phase) % interval == 0;
    }

    private void PublishScoreChanges(List<AgentRankingScoreChange> changes)
    {
        if (changes.Count == 0) return;
        // The callback for whole lists goes first; the one for single scores is used only without
        // it.
        if (context.onScoresChanged != null) context.onScoresChanged(changes);
        else if (context.onScoreChanged != null)
            foreach (AgentRankingScoreChange change in changes) context.onScoreChanged(change.agentId, change.score);
    }

    private void SubscribeRegistry()
    {
        // The flag keeps a second call from subscribing twice, which would handle each event
        // twice.
        if (context.agentRegistry is not { } registry || registrySubscribed) return;
        registry.AgentChanged += OnRegistryAgentChanged;
        registry.AgentRemoved += OnRegistryAgentRemoved;
        registrySubscribed = true;
    }

    private void UnsubscribeRegistry()
    {
        if (context.agentRegistry is not { } registry || !registrySubscribed) return;
        registry.AgentChanged -= OnRegistryAgentChanged;
        registry.AgentRemoved -= OnRegistryAgentRemoved;
        registrySubscribed = false;
    }

    private void OnRegistryAgentChanged(AgentRecord? record)
    {
        // The registry is shared, so it also reports players who are not on this leaderboard;
        // their names must not be reserved here.
        if (record == null || GetAgent(record.AgentId) == null) return;
        AgentProfile profile = record.Profile;
        string language = string.IsNullOrWhiteSpace(profile.languageCode) ? "en" : profile.languageCode.Trim();
        names.Register(record.AgentId, new(AgentRankingNames.NormalizeDisplayName(profile.userName), language, profile.fontGroup ?? ""));
    }

    private void OnRegistryAgentRemoved(AgentRecord? record)
    {
        // No check is needed for players from elsewhere, as RemoveAgent does nothing for an
        // unknown id.
        if (record != null) RemoveAgent(record.AgentId);
    }
}
