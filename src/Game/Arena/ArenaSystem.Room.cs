using HammerHatch.Player;

namespace HammerHatch.Arena;

// Who sits in the room, and how far they are.
public partial class ArenaSystem
{
    private readonly ArenaRoomControl arenaRoom = new();

    /// <summary>Who came in since the ladder was read.</summary>
    private readonly List<int> newlyJoinedRobotIndices = [];

    /// <summary>Those who are there, the best first.</summary>
    private List<ArenaRobotEntry> robots = [];

    /// <summary>The same as the ladder's readers know them.</summary>
    private List<ArenaRobotEntry>? shownRobots;
    private bool areRobotsStale = true;
    private long robotsTimestamp, nextRobotActivityTimestamp;
    private double nextRoomEvaluationAt;

    /// <summary>Somebody came in, or has fought; with the numbers of the newcomers.</summary>
    public event Action<IReadOnlyList<int>>? RoomPopulationChanged;

    /// <summary>The ladder as it is now. Whoever watches the room hears of all that changes after this.</summary>
    public List<ArenaLeaderboardEntry> BuildLeaderboard()
    {
        List<ArenaLeaderboardEntry> ladder = ArenaRobotScoreboard.BuildLeaderboard(GetRobots(), userdata.playerScore, ProfileSystem.GetDisplayUserName());
        newlyJoinedRobotIndices.Clear();
        shownRobots = robots;
        return ladder;
    }

    /// <summary>Those who are there now, the best first.</summary>
    public IReadOnlyList<ArenaRobotEntry> GetRobots()
    {
        RefreshCompetitionState();
        long now = ServerTime.CurrentTimestamp;
        if (userdata.competitionState == ArenaCompetitionState.Active) areRobotsStale |= arenaRoom.Evaluate(now, newlyJoinedRobotIndices);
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
        if (userdata.competitionState != ArenaCompetitionState.Active || RefreshCompetitionState()) return;
        if (RoomPopulationChanged == null || Time.UnscaledNow < nextRoomEvaluationAt) return;
        nextRoomEvaluationAt = Time.UnscaledNow + (ArenaRoomConfig.Current?.ResolvedEvaluationIntervalSeconds ?? 0.25f);
        if (GetRobots() == shownRobots) return;
        int[] newcomers = [.. newlyJoinedRobotIndices];
        newlyJoinedRobotIndices.Clear();
        shownRobots = robots;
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
        nextRobotActivityTimestamp = robots.Select(static robot => robot.NextActivityTimestamp).Where(next => next > now).DefaultIfEmpty().Min();
        robotsTimestamp = now;
        areRobotsStale = false;
    }
}
