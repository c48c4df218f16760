using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Rivals;

/// <summary>A rule as it stands in the tables. A list that is left out is the usual one.</summary>
public sealed class AgentRankingRuleData : DataAsset
{
    public string ruleKey { get; set; } = "default";

    public int ruleVersion { get; set; } = 1;

    /// <summary>Seconds of a tick.</summary>
    public int updateIntervalSec { get; set; } = 1800;

    /// <summary>Ticks that are made up for after a longer absence.</summary>
    public int maxOfflineUpdateCount { get; set; } = 2;

    /// <summary>Games that somebody can save up.</summary>
    public int maxPlayCount { get; set; } = 4;

    /// <summary>How likely somebody plays without one, as a share of his usual chance.</summary>
    public float exhaustedChanceScale { get; set; } = 0.01f;

    /// <summary>Ticks until somebody gets games back.</summary>
    public int playCountRecoveryIntervalTicks { get; set; } = 8;

    /// <summary>How many that are.</summary>
    public int playCountRecoveryAmount { get; set; } = 1;

    /// <summary>Kinds of players.</summary>
    public List<AgentRankingArchetypeConfig?>? archetypeConfigs { get; set; } = [];

    /// <summary>Scores that they begin with.</summary>
    public List<AgentRankingInitScoreBandConfig?>? initScoreBands { get; set; } = [];

    /// <summary>What a tick brings by place.</summary>
    public List<AgentRankingScoreBandConfig?>? rankDeltaScoreBands { get; set; } = [];

    public AgentRankingRule BuildRule() => new AgentRankingRule
    {
        ruleVersion = ruleVersion, updateIntervalSec = updateIntervalSec, maxOfflineUpdateCount = maxOfflineUpdateCount, maxPlayCount = maxPlayCount,
        exhaustedChanceScale = exhaustedChanceScale, playCountRecoveryIntervalTicks = playCountRecoveryIntervalTicks, playCountRecoveryAmount = playCountRecoveryAmount,
        archetypeConfigs = archetypeConfigs ?? [], initScoreBands = initScoreBands ?? [], rankDeltaScoreBands = rankDeltaScoreBands ?? [],
    }.CreateValidatedCopy();
}

/// <summary>All rules.</summary>
public sealed class AgentRankingRuleDataCollection : GameDataCollectionBase
{
    /// <summary>The rules.</summary>
    [AllRows]
    public List<AgentRankingRuleData?>? listRuleData { get; set; }

    public override void InitializeRuntime() => AllAgentRankingRule.Init(this);
}

/// <summary>The rules by key.</summary>
public static class AllAgentRankingRule
{
    public const string AssetName = "all_agent_ranking_rule";

    public static Dictionary<string, AgentRankingRuleData>? dictData { get; private set; }

    public static void Init(AgentRankingRuleDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (AgentRankingRuleData? rule in collection?.listRuleData ?? [])
            if (!string.IsNullOrEmpty(rule?.ruleKey) && !dictData.TryAdd(rule.ruleKey, rule)) Report(rule, "=== AllAgentRankingRule: duplicate ruleKey - " + rule.ruleKey + " ===");
    }

    /// <summary>Reads them from the tables that are up.</summary>
    public static void Init()
    {
        if (GameDataControl.TryGet(AssetName, out GameDataBootstrapAsset? asset)) Init(asset as AgentRankingRuleDataCollection);
        else dictData ??= new(StringComparer.Ordinal);
    }

    public static bool TryGet(string? ruleKey, [NotNullWhen(true)] out AgentRankingRuleData? ruleData)
    {
        ruleData = string.IsNullOrEmpty(ruleKey) ? null : dictData?.GetValueOrDefault(ruleKey);
        return ruleData != null;
    }
}
