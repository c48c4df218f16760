using System.Globalization;
using HammerHatch.Names;

namespace HammerHatch.Arena;

/// <summary>The others in the room, and the ladder that they climb with the player.</summary>
public static class ArenaRobotScoreboard
{
    public const int RobotCount = ArenaRoomControl.RobotCount;

    /// <summary>How many of them never chose a name.</summary>
    public const int DefaultGeneratedNameCount = 17;

    public const int DormantAgentCountMin = 1, DormantAgentCountMax = 3;

    private const int DormantSeed = 0x2D71A4C5;

    public static readonly AgentNameGeneratorSettings NameSettings = CreateNameSettings();

    /// <summary>Who was made last: names and looks of a room cost more than its scores, and stay the same.</summary>
    private static (int RootSeed, ArenaRobotIdentity[] People) room;

    /// <summary>All of them at one moment, the best first.</summary>
    /// <param name="rootSeed">The room's.</param>
    /// <param name="simulationStartTimestamp">When it was opened, in Unix seconds.</param>
    /// <param name="resolveActivation">When somebody came in, by his number.</param>
    public static List<ArenaRobotEntry> Build(
        int rootSeed, long simulationStartTimestamp, long competitionEndTimestamp, long currentTimestamp, Func<int, ArenaAgentActivation>? resolveActivation)
    {
        if (!AllArena.IsInitialized) return [];
        List<ArenaRobotEntry> robots = [.. GetPeople(rootSeed).Select(person => ArenaAgent.Advance(
            person, rootSeed, simulationStartTimestamp, competitionEndTimestamp, currentTimestamp, resolveActivation?.Invoke(person.Index) ?? default))];
        robots.Sort(static (one, other) => one.Score != other.Score ? other.Score.CompareTo(one.Score) : CompareJoinOrder(one, other));
        return robots;
    }

    /// <summary>The ladder with the player, who stands before the others of his score.</summary>
    public static List<ArenaLeaderboardEntry> BuildLeaderboard(IReadOnlyList<ArenaRobotEntry> robots, int playerScore, string? playerName)
    {
        playerScore = Math.Max(0, playerScore);
        int place = 0;
        while (place < robots.Count && robots[place].Score > playerScore) place++;
        List<ArenaLeaderboardEntry> ladder = new(robots.Count + 1);
        foreach (ArenaRobotEntry robot in robots.Take(place)) Add(robot);
        ladder.Add(new(place + 1, playerScore, AgentNameInfo.In(LocalizationControl.GetActiveLanguageCode(), playerName ?? ""), AllArena.GetByScore(playerScore), null));
        foreach (ArenaRobotEntry robot in robots.Skip(place)) Add(robot);
        return ladder;

        void Add(ArenaRobotEntry robot) => ladder.Add(new(ladder.Count + 1, robot.Score, robot.NameInfo, robot.League, robot));
    }

    /// <summary>Who of the room only has a seat.</summary>
    public static bool[] BuildDormantAgentFlags(int rootSeed)
    {
        var random = new Random(rootSeed ^ DormantSeed);
        int count = random.Next(0, 100) switch { < 25 => DormantAgentCountMin, >= 75 => DormantAgentCountMax, _ => 2 };
        int[] order = [.. Enumerable.Range(0, RobotCount)];
        for (int i = RobotCount - 1; i > 0; i--)
        {
            int j = random.Next(0, i + 1);
            (order[i], order[j]) = (order[j], order[i]);
        }
        var flags = new bool[RobotCount];
        foreach (int position in order.Take(count)) flags[position] = true;
        return flags;
    }

    /// <summary>Who came first stands first; who was always there comes last.</summary>
    public static int CompareJoinOrder(ArenaRobotEntry left, ArenaRobotEntry right)
    {
        int order = Joined(left).CompareTo(Joined(right));
        return order != 0 ? order : left.Index.CompareTo(right.Index);

        static long Joined(ArenaRobotEntry robot) => robot.JoinedTimestamp < 1 ? long.MaxValue : robot.JoinedTimestamp;
    }

    public static AgentNameGeneratorSettings CreateNameSettings()
    {
        AgentNameGeneratorSettings settings = AgentNameGenerator.CreateSettings();
        settings.SetRegionWeights(70,
            new(AgentNameRegion.Latin, 15), new(AgentNameRegion.Cyrillic, 3), new(AgentNameRegion.Japanese, 3), new(AgentNameRegion.Korean, 2),
            new(AgentNameRegion.ChineseSimplified, 2), new(AgentNameRegion.ChineseTraditional, 2), new(AgentNameRegion.Sea, 3));
        return settings;
    }

    private static ArenaRobotIdentity[] GetPeople(int rootSeed)
    {
        if (room.People != null && room.RootSeed == rootSeed) return room.People;
        List<AgentNameInfo> names = AgentNamePopulationGenerator.Generate(
            [.. Enumerable.Range(1, RobotCount).Select(i => string.Create(CultureInfo.InvariantCulture, $"arena:{rootSeed}:{i}"))], NameSettings, DefaultGeneratedNameCount);
        bool[] dormant = BuildDormantAgentFlags(rootSeed);
        ArenaRobotIdentity[] people = [.. names.Select((name, i) => ArenaAgent.CreateIdentity(rootSeed, i + 1, name, dormant[i]))];
        room = (rootSeed, people);
        return people;
    }
}
