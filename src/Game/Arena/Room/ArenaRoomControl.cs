namespace HammerHatch.Arena;

/// <summary>The room of a competition: the player and 49 others, numbered from 1, who come in one after the other.</summary>
public sealed class ArenaRoomControl
{
    public const int RobotCount = 49;

    private readonly SocialRoomPopulation population = new();

    /// <summary>By number; only who is there.</summary>
    private Dictionary<int, SocialRoomMemberPresence> joinedPresenceByRobot = [];
    private ArenaRoomConfig? config;

    public int JoinedRobotCount => joinedPresenceByRobot.Count;

    public int ParticipantCount => JoinedRobotCount + 1;

    public bool IsFull => JoinedRobotCount >= RobotCount;

    private ArenaRoomConfig Config => config ?? ArenaRoomConfig.Current ?? throw new InvalidOperationException("config_arena_room 尚未初始化");

    /// <summary>Opens the door. Who is there at once is not announced.</summary>
    public void Begin(ArenaRoomConfig? roomConfig, int roomSeed, long roomStartTimestamp)
    {
        config = roomConfig;
        long start = Math.Max(0, roomStartTimestamp);
        population.Begin(RobotCount, roomSeed == 0 ? 1 : roomSeed, start, Config.BuildPopulationSettings(RobotCount));
        ApplySnapshot(population.Evaluate(start), null);
    }

    /// <summary>The room of a competition that began before the game was started again: everybody sits already.</summary>
    public void RestoreAsFull(ArenaRoomConfig? roomConfig, int roomSeed, long roomStartTimestamp)
    {
        Begin(roomConfig, roomSeed, roomStartTimestamp);
        population.CompleteImmediately();
        ApplySnapshot(population.Evaluate(roomStartTimestamp), null);
    }

    /// <summary>Lets in whoever is due; true if somebody came.</summary>
    /// <param name="newlyJoinedRobotIndices">Receives their numbers.</param>
    public bool Evaluate(long currentTimestamp, List<int> newlyJoinedRobotIndices)
    {
        int before = JoinedRobotCount;
        ApplySnapshot(population.Evaluate(currentTimestamp), newlyJoinedRobotIndices);
        return JoinedRobotCount != before;
    }

    public bool IsRobotJoined(int robotIndex) => joinedPresenceByRobot.ContainsKey(robotIndex);

    public bool TryGetPresence(int robotIndex, out SocialRoomMemberPresence presence) => joinedPresenceByRobot.TryGetValue(robotIndex, out presence);

    /// <summary>When somebody is keen to fight; all zeros for one who is not there.</summary>
    public ArenaAgentActivation GetAgentActivation(int robotIndex) =>
        TryGetPresence(robotIndex, out SocialRoomMemberPresence presence) && presence.JoinedTimestamp > 0
            ? new(presence.JoinedTimestamp, presence.JoiningUntilTimestamp, presence.RecentlyJoinedUntilTimestamp,
                Config.ResolvedActiveBurstBattleCountMin, Config.ResolvedActiveBurstBattleCountMax)
            : default;

    public void Reset()
    {
        population.Reset();
        joinedPresenceByRobot = [];
        config = null;
    }

    private void ApplySnapshot(SocialRoomSnapshot snapshot, List<int>? newcomers)
    {
        Dictionary<int, SocialRoomMemberPresence> joined = new(snapshot.JoinedMemberCount);
        foreach (SocialRoomMemberPresence presence in snapshot.JoinedMembers)
        {
            int robot = presence.MemberIndex + 1;
            joined.Add(robot, presence);
            if (newcomers != null && !IsRobotJoined(robot)) newcomers.Add(robot);
        }
        joinedPresenceByRobot = joined;
    }
}
