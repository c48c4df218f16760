/*
 * Runs a simulated leaderboard in an AgentRankingModule and draws it as rows. Init sets up the
 * names, then registers the leaderboard with callbacks through which the module reports scores and
 * removals and asks for ranks. Those callbacks work on dictScoreById and only mark the view as
 * dirty. FrameUpdate moves the module on once an interval and rebuilds the rows if anything has
 * changed.
 */
using HammerHatch.Names;
using HammerHatch.Rivals;

namespace HammerHatch.DevTools;

/// <summary>Which names the demonstration shows.</summary>
public enum DemoNameLanguageMode
{
    UseConfiguredWeights = 0,
    EnglishOnly = 1,
    /// <summary>
    /// From here on the order matters: ApplyNameRegionConfig subtracts LatinOnly and casts the rest
    /// to AgentNameRegion, so these must follow the order of that enum.
    /// </summary>
    LatinOnly = 2,
    CyrillicOnly = 3,
    JapaneseOnly = 4,
    KoreanOnly = 5,
    ChineseSimplifiedOnly = 6,
    ChineseTraditionalOnly = 7,
    SeaOnly = 8,
}

/// <summary>How often names of a region come.</summary>
public sealed record DemoRegionWeight(AgentNameRegion region, int weight);

/// <summary>Shows a simulated leaderboard that moves before one's eyes, with names from all languages. Players never see it.</summary>
public sealed partial class AgentRankingDemo : Component, IFrameUpdate
{
    public const string DEMO_LEADERBOARD_KEY = "demo_agent_ranking";
    public const int DEMO_AGENT_COUNT = 20;
    public const float REFRESH_INTERVAL = 1;

    /// <summary>
    /// The source of ranks and rows alike. Beyond the clearing in Init, only the module's callbacks
    /// change it.
    /// </summary>
    private readonly Dictionary<int, long> dictScoreById = [];
    private AgentRankingModule? module;
    private AgentNameGeneratorSettings nameGeneratorSettings = AgentNameGenerator.CreateSettings();
    private float refreshTimer;
    private bool viewDirty;

    /// <summary>Builds a row; without it there are none.</summary>
    public Func<SceneObject, AgentRankingDemoSlot>? BuildRow { get; init; }

    public SceneObject? container { get; init; }

    /// <summary>The rule; null for the usual one.</summary>
    public AgentRankingRuleData? ruleData { get; set; }

    public DemoNameLanguageMode nameLanguageMode { get; set; }

    /// <summary>
    /// Counts only with UseConfiguredWeights, and then as at least 1.
    /// </summary>
    public int englishWeight { get; set; } = 100;

    /// <summary>
    /// Counts only with UseConfiguredWeights. Of several entries for a region the last one holds; a
    /// region without an entry weighs 1.
    /// </summary>
    public List<DemoRegionWeight> listRegionWeight { get; init; } = [];

    public int defaultGeneratedPercent { get; set; } = 35;

    public Label? textRegionConfig { get; init; }

    /// <summary>Unix milliseconds.</summary>
    public Func<long> Clock { get; set; } = static () => TimeProvider.System.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// Whole seconds, cut off and not rounded: 1999 ms give 1.
    /// </summary>
    private long Seconds => Clock() / 1000;

    /// <summary>Begins a leaderboard with other people than the last time.</summary>
    public void Init()
    {
        container?.ClearChildren();
        module = new AgentRankingModule();
        dictScoreById.Clear();
        // The clock picks the first id, between 1001 and 500991. A clock that ends in 123456
        // leaves 23456, which gives 235561.
        int firstId = (int)(Clock() % 50000) * 10 + 1001;
        // The context below binds GetName and GetNameInfo to this very object, so it has to be
        // replaced and configured before the context is made.
        nameGeneratorSettings = AgentNameGenerator.CreateSettings();
        ApplyNameRegionConfig();
        module.RegisterLeaderboard(DEMO_LEADERBOARD_KEY, new AgentRankingRuntimeContext
        {
            startLocalId = firstId, agentRegistry = new AgentRegistry(firstId), simulationScheduler = new AgentSimulationScheduler(1),
            getRanksByAgentIds = GetRanksByAgentIds, getRankByAgentId = GetRankByAgentId, onScoresChanged = OnAgentScoresChanged, onScoreChanged = OnAgentScoreChanged,
            onAgentRemoved = OnAgentRemoved, getAgentName = nameGeneratorSettings.GetName, getAgentNameInfo = nameGeneratorSettings.GetNameInfo,
        }, ruleData?.BuildRule(), Seconds, null, DEMO_AGENT_COUNT);
        refreshTimer = 0;
        viewDirty = true;
        RefreshView();
    }

    public void FrameUpdate()
    {
        if (module == null) return;
        // Unscaled time keeps the leaderboard moving while the game's own time is slowed or
        // stopped.
        refreshTimer += Time.UnscaledDelta;
        if (refreshTimer < REFRESH_INTERVAL) return;
        // What exceeds the interval is dropped. After a long frame there is one update, not
        // several, but it is given the present time and not a step.
        refreshTimer = 0;
        module.UpdateLeaderboardToTimestamp(DEMO_LEADERBOARD_KEY, Seconds);
        if (viewDirty) RefreshView();
    }

    /// <summary>Places from 0 by id; -1 for somebody without a score.</summary>
    public IReadOnlyDictionary<int, int> GetRanksByAgentIds(IReadOnlyList<int> agentIds)
    {
        List<KeyValuePair<int, long>> sorted = GetSortedScores();
        // Repeated ids are removed first, since ToDictionary throws on a second equal key.
        return agentIds.Distinct().ToDictionary(static id => id, id => sorted.FindIndex(row => row.Key == id));
    }

    /// <summary>
    /// Sorts all scores anew at each call; for many ids GetRanksByAgentIds sorts only once.
    /// </summary>
    public int GetRankByAgentId(int agentId) => GetSortedScores().FindIndex(row => row.Key == agentId);

    public void OnAgentScoreChanged(int agentId, long score)
    {
        dictScoreById[agentId] = score;
        viewDirty = true;
    }

    public void OnAgentScoresChanged(IReadOnlyList<AgentRankingScoreChange> changes)
    {
        foreach (AgentRankingScoreChange change in changes) OnAgentScoreChanged(change.agentId, change.score);
    }

    public void OnAgentRemoved(int agentId)
    {
        dictScoreById.Remove(agentId);
        viewDirty = true;
    }

    protected override void OnStart() => Init();

    /// <summary>The best first; of equal ones the older id.</summary>
    private List<KeyValuePair<int, long>> GetSortedScores() => [.. dictScoreById.OrderByDescending(static row => row.Value).ThenBy(static row => row.Key)];

    private void ApplyNameRegionConfig()
    {
        bool isConfigured = nameLanguageMode == DemoNameLanguageMode.UseConfiguredWeights;
        int percent = isConfigured ? Math.Clamp(defaultGeneratedPercent, 0, 100) : 0;
        int english = isConfigured ? Math.Max(1, englishWeight) : nameLanguageMode == DemoNameLanguageMode.EnglishOnly ? 100 : 0;
        // A single language becomes one region of weight 100: JapaneseOnly is 4, less 2 for
        // LatinOnly, so region value 2. EnglishOnly leaves the list empty, because English has its
        // own weight.
        List<AgentNameRegionWeight> regions = isConfigured ? GetConfiguredRegions()
            : nameLanguageMode >= DemoNameLanguageMode.LatinOnly ? [new((AgentNameRegion)(nameLanguageMode - DemoNameLanguageMode.LatinOnly), 100)] : [];
        nameGeneratorSettings.SetDefaultGeneratedPercent(percent);
        nameGeneratorSettings.SetRegionWeights(english, regions);
        if (textRegionConfig != null)
            textRegionConfig.Text = "Name Region Weight  " + string.Join(" | ", [$"Default:{percent}%", $"EN:{english}", .. regions.Select(static region => $"{region.region}:{region.weight}")]);
    }

    /// <summary>Every region comes now and then.</summary>
    private List<AgentNameRegionWeight> GetConfiguredRegions() =>
        [.. Enum.GetValues<AgentNameRegion>().Select(region => new AgentNameRegionWeight(region, Math.Max(1, listRegionWeight.FindLast(one => one.region == region)?.weight ?? 1)))];

    private void RefreshView()
    {
        // Returns before the flag is cleared, so a view that cannot be drawn stays dirty.
        if (BuildRow == null || container == null) return;
        viewDirty = false;
        container.ClearChildren();
        int rank = 0;
        foreach ((int id, long score) in GetSortedScores())
        {
            // The module is set here, as Init creates it before drawing and FrameUpdate returns
            // without it. A score whose agent the module does not know still gets a row, under a
            // name such as "agent_1001".
            AgentRankingEntity? agent = module!.GetAgent(DEMO_LEADERBOARD_KEY, id);
            AgentNameInfo name = agent != null ? new(agent.agentName, agent.languageCode, agent.fontGroup) : AgentNameInfo.In("en", "agent_" + id);
            // The rank is the position in the sorted list, so equal scores still get different
            // numbers.
            BuildRow(container).SetData(++rank, name.displayName, score, name.languageCode, name.fontGroup);
        }
    }
}
