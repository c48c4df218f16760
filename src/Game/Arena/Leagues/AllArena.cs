/*
 * Keeps the table of leagues and answers which league a score or level belongs to and what it
 * pays. ArenaDataCollection hands itself to Initialize, which refills the shared lists and throws
 * at the first fault it finds. The list is sorted by level with rising minimum scores, and the
 * lookup by score depends on that order. Rewards come from one shared RewardData, scaled by the
 * multiplier of the league reached.
 */
using System.Diagnostics.CodeAnalysis;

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
        // Emptied first, or a second call would meet its own leagues again as duplicate levels.
        leagues.Clear();
        leaguesByLevel.Clear();
        RewardData = null;
        if (collection?.listArenaData == null) throw new InvalidOperationException(Fault("ArenaDataCollection 未配置段位数据", "has no leagues"));
        if (collection.rewardData == null) throw new InvalidOperationException(Fault("ArenaDataCollection 未配置统一奖励数据", "has no rewardData"));
        RewardData = collection.rewardData;
        // A trial with multiplier 1 checks the rows themselves: item, amount and duplicates are
        // judged without regard to the multiplier, so rows that pass here also pass with any other
        // multiplier above 0.
        if (!RewardData.TryBuildRewards(1, out _)) throw Stop(RewardData, Fault("ArenaRewardData 基础奖励配置无效", "needs baseRewards with an item and a baseAmount above 0, none of them twice"));

        // Null rows are skipped here; a league missing because of one shows up in the count below.
        foreach (ArenaData league in collection.listArenaData.OfType<ArenaData>())
        {
            if (league.leagueLevel is < 1 or > RequiredLeagueCount)
                throw Stop(league, Fault(Text($"ArenaData 段位等级越界 asset={league.Name}, level={league.leagueLevel}"), $"needs a leagueLevel from 1 to {RequiredLeagueCount}"));
            if (!leaguesByLevel.TryAdd(league.leagueLevel, league))
                throw Stop(league, Fault(Text($"ArenaData 段位等级重复 level={league.leagueLevel}"), $"has the same leagueLevel as another league: {league.leagueLevel}"));
            leagues.Add(league);
        }
        // FaultOf compares neighbours and GetByScore takes the last match, so both need the lowest
        // league first.
        leagues.Sort((one, other) => one.leagueLevel.CompareTo(other.leagueLevel));
        // Levels lie within 1 to 10 and none comes twice, so ten rows mean that each level is
        // there.
        if (leagues.Count != RequiredLeagueCount)
            throw new InvalidOperationException(Fault(Text($"ArenaData 必须完整配置 {RequiredLeagueCount} 个段位，当前={leagues.Count}"), $"needs {RequiredLeagueCount} leagues, not {leagues.Count}"));
        for (int i = 0; i < leagues.Count; i++)
            if (FaultOf(i) is { } fault) throw Stop(leagues[i], fault);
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
        // Gives the caller an empty list when no league or no RewardData is found, as the call
        // below is then skipped.
        rewards = [];
        // With a multiplier of 1.5, a baseAmount of 3 makes 4.5 and pays 5, since halves round
        // away from zero.
        return league != null && RewardData?.TryBuildRewards(league.GetRewardMultiplier(score), out rewards) == true;
    }

    private static string? FaultOf(int position)
    {
        ArenaData league = leagues[position];
        // With -1 before it, the first league may start at 0 but not below.
        int previous = position == 0 ? -1 : leagues[position - 1].minimumScore;
        int next = position + 1 < leagues.Count ? leagues[position + 1].minimumScore : int.MaxValue;
        // The first fault found wins, and the high score tier is checked only where it is used.
        // With a minimum of 100 and the next league at 200, that tier may start from 101 to 199.
        // Written as !(x > 0), the multiplier checks refuse NaN too.
        string? fault = league.leagueLevel != position + 1 ? Fault("缺少段位", "leaves a gap in the leagueLevels before it")
            : league.minimumScore <= previous ? Fault("最低分数必须递增", $"needs a minimumScore above that of the league before it, {previous}")
            : !league.icon.IsValid ? Fault("未配置图标", "has no icon")
            : !(league.rewardMultiplier > 0) ? Fault("奖励系数必须大于 0", "needs a rewardMultiplier above 0")
            : !league.useHighScoreRewardTier ? null
            : league.highScoreRewardMinimumScore <= league.minimumScore ? Fault("高分奖励档必须高于段位最低分", "needs a highScoreRewardMinimumScore above its minimumScore")
            : league.highScoreRewardMinimumScore >= next ? Fault("高分奖励档不能跨入下一段位", $"needs a highScoreRewardMinimumScore below the next league, {next}")
            : !(league.highScoreRewardMultiplier > 0) ? Fault("高分奖励系数必须大于 0", "needs a highScoreRewardMultiplier above 0")
            : null;
        return fault == null ? null : Fault(Text($"ArenaData {fault} level={position + 1}"), fault);
    }

    private static string Text(FormattableString text) => FormattableString.Invariant(text);
}
