using HammerHatch.Player;

namespace HammerHatch.Arena;

// Who sits in the room, and how far they are.
public partial class ArenaSystem
{
    private readonly ArenaRoomControl arenaRoom = new();
    private readonly List<int> newlyJoinedRobotIndices = [];

    /// <summary>Those who are there, the best first.</summary>
    private List<ArenaRobotEntry> robots = [];
    private bool areRobotsStale = true;
    private long robotsTimestamp, nextRobotActivityTimestamp;
    private double nextRoomEvaluationAt;

    /// <summary>Somebody came in, or has fought; with the numbers of the newcomers.</summary>
    public event Action<IReadOnlyList<int>>? RoomPopulationChanged;

    /// <summary>The ladder as it is now.</summary>
    public List<ArenaLeaderboardEntry> BuildLeaderboard() => ArenaRobotScoreboard.BuildLeaderboard(GetRobots(), userdata.playerScore, ProfileSystem.GetDisplayUserName());

    /// <summary>Those who are there now, the best first.</summary>
    public IReadOnlyList<ArenaRobotEntry> GetRobots()
    {
        RefreshCompetitionState();
        long now = ServerTime.CurrentTimestamp;
        if (userdata.competitionState == ArenaCompetitionState.Active)
        {
            newlyJoinedRobotIndices.Clear();
            areRobotsStale |= arenaRoom.Evaluate(now, newlyJoinedRobotIndices);
        }
        if (areRobotsStale || now < robotsTimestamp || nextRobotActivityTimestamp > 0 && now >= nextRobotActivityTimestamp) RebuildRobots(now);
        return robots;
    }

    /// <summary>How long somebody still looks for a seat.</summary>
    public float GetRobotJoiningRemainingSeconds(int robotIndex)
    {
        long now = ServerTime.CurrentTimestamp;
        return arenaRoom.TryGetPresence(robotIndex, out SocialRoomMemberPresence presence) && presence.GetPhase(now) == SocialRoomMemberPhase.Joining
            ? Math.Max(0, presence.JoiningUntilTimestamp - now) : 0;
    }

    public int GetRoomParticipantCount() => GetCompetitionState() == ArenaCompetitionState.Active ? arenaRoom.ParticipantCount : ArenaRoomControl.RobotCount + 1;

    /// <summary>Looks into the room while somebody watches it; without a page only the end of the competition is waited for.</summary>
    public void FrameUpdate()
    {
        if (userdata.competitionState != ArenaCompetitionState.Active || RefreshCompetitionState() || RoomPopulationChanged == null || Time.UnscaledNow < nextRoomEvaluationAt) return;
        nextRoomEvaluationAt = Time.UnscaledNow + (ArenaRoomConfig.Current?.ResolvedEvaluationIntervalSeconds ?? 0.25f);
        long now = ServerTime.CurrentTimestamp;
        newlyJoinedRobotIndices.Clear();
        bool hasNewcomers = arenaRoom.Evaluate(now, newlyJoinedRobotIndices);
        if (!hasNewcomers && !(nextRobotActivityTimestamp > 0 && now >= nextRobotActivityTimestamp)) return;
        int[] newcomers = [.. newlyJoinedRobotIndices];
        RebuildRobots(now);
        RoomPopulationChanged(newcomers);
    }

    /// <summary>Who was here before the game was started again finds everybody seated.</summary>
    private void InitializeRoomForCurrentSession()
    {
        if (userdata.competitionState != ArenaCompetitionState.ReadyToStart && userdata.agentSimulationStartTimestamp > 0)
            arenaRoom.RestoreAsFull(ArenaRoomConfig.Current, userdata.robotSeed, userdata.agentSimulationStartTimestamp);
        else arenaRoom.Reset();
        areRobotsStale = true;
    }

    private void RebuildRobots(long now)
    {
        bool isActive = userdata.competitionState == ArenaCompetitionState.Active;
        robots = ArenaRobotScoreboard.Build(
            userdata.robotSeed, userdata.agentSimulationStartTimestamp, userdata.competitionEndTimestamp, now, arenaRoom.GetAgentActivation);
        if (isActive) robots.RemoveAll(robot => !arenaRoom.IsRobotJoined(robot.Index));
        nextRobotActivityTimestamp = robots.Where(robot => robot.NextActivityTimestamp > now).Select(static robot => robot.NextActivityTimestamp).DefaultIfEmpty().Min();
        robotsTimestamp = now;
        areRobotsStale = false;
    }
}
