using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace HammerHatch.Arena;

/// <summary>The ten leagues, from the lowest.</summary>
public static class AllArena
{
    public const int RequiredLeagueCount = 10;

    private static readonly List<ArenaData> leagues = [];
    private static readonly Dictionary<int, ArenaData> leaguesByLevel = [];

    public static ArenaRewardData? RewardData { get; set; }

    public static bool IsInitialized => leagues.Count > 0;

    public static IReadOnlyList<ArenaData> List => leagues;

    /// <exception cref="InvalidOperationException">A league is missing or faulty.</exception>
    public static void Initialize(ArenaDataCollection? collection)
    {
        leagues.Clear();
        leaguesByLevel.Clear();
        RewardData = null;
        if (collection?.listArenaData == null) throw new InvalidOperationException("ArenaDataCollection 未配置段位数据");
        if (collection.rewardData == null) throw new InvalidOperationException("ArenaDataCollection 未配置统一奖励数据");
        RewardData = collection.rewardData;
        if (!RewardData.TryBuildRewards(1, out _)) throw new InvalidOperationException("ArenaRewardData 基础奖励配置无效");

        foreach (ArenaData league in collection.listArenaData.OfType<ArenaData>())
        {
            if (league.leagueLevel is < 1 or > RequiredLeagueCount) throw Fault("ArenaData 段位等级越界 asset={0}, level={1}", league.Name, league.leagueLevel);
            if (!leaguesByLevel.TryAdd(league.leagueLevel, league)) throw Fault("ArenaData 段位等级重复 level={0}", league.leagueLevel);
            leagues.Add(league);
        }
        leagues.Sort((one, other) => one.leagueLevel.CompareTo(other.leagueLevel));
        if (leagues.Count != RequiredLeagueCount) throw Fault("ArenaData 必须完整配置 {0} 个段位，当前={1}", RequiredLeagueCount, leagues.Count);
        for (int i = 0; i < leagues.Count; i++)
            if (FaultOf(i) is { } fault) throw Fault(fault, i + 1);
    }

    /// <summary>The league that a score has reached; below all of them, the first.</summary>
    public static ArenaData? GetByScore(int score) => leagues.FindLast(league => league.minimumScore <= Math.Max(0, score)) ?? leagues.FirstOrDefault();

    public static bool TryGetByLevel(int level, [NotNullWhen(true)] out ArenaData? data) => leaguesByLevel.TryGetValue(level, out data);

    /// <summary>The highest score with which one is still in that league.</summary>
    public static int GetMaximumScore(int level) =>
        !TryGetByLevel(level, out ArenaData? league) ? 0
        : Math.Max(league.minimumScore, TryGetByLevel(level + 1, out ArenaData? next) ? next.minimumScore - 1 : ArenaAgent.MaximumCompetitionScore);

    /// <summary>What a competition with that score pays.</summary>
    public static bool TryBuildRewards(int score, [NotNullWhen(true)] out ArenaData? league, out List<ArenaRewardAmount> rewards)
    {
        league = GetByScore(score);
        rewards = [];
        return league != null && RewardData?.TryBuildRewards(league.GetRewardMultiplier(score), out rewards) == true;
    }

    private static string? FaultOf(int position)
    {
        ArenaData league = leagues[position];
        int previous = position == 0 ? -1 : leagues[position - 1].minimumScore;
        int next = position + 1 < leagues.Count ? leagues[position + 1].minimumScore : int.MaxValue;
        return league.leagueLevel != position + 1 ? "ArenaData 缺少段位 level={0}"
            : league.minimumScore <= previous ? "ArenaData 最低分数必须递增 level={0}"
            : !league.icon.IsValid ? "ArenaData 未配置图标 level={0}"
            : !(league.rewardMultiplier > 0) ? "ArenaData 奖励系数必须大于 0 level={0}"
            : !league.useHighScoreRewardTier ? null
            : league.highScoreRewardMinimumScore <= league.minimumScore ? "ArenaData 高分奖励档必须高于段位最低分 level={0}"
            : league.highScoreRewardMinimumScore >= next ? "ArenaData 高分奖励档不能跨入下一段位 level={0}"
            : !(league.highScoreRewardMultiplier > 0) ? "ArenaData 高分奖励系数必须大于 0 level={0}"
            : null;
    }

    private static InvalidOperationException Fault(string text, params object?[] values) => new(string.Format(CultureInfo.InvariantCulture, text, values));
}
