using HammerHatch.Battle;

namespace HammerHatch.Arena;

/// <summary>Where a competition stands.</summary>
public enum ArenaCompetitionState
{
    ReadyToStart = 0,
    Active = 1,
    ResultReady = 2,
}

/// <summary>The running competition, as it is saved. The other smiths follow from its seed; nothing about them is kept.</summary>
public sealed class UserArena
{
    public const int MaxSettlementHistory = SettledBattles.MaxHistory;

    /// <summary>Whom one meets; 0 before one was chosen.</summary>
    public int robotSeed { get; set; }

    public int playerScore { get; set; }

    /// <summary>The last settlements, oldest first.</summary>
    public List<string?>? settledBattleIds { get; set; } = [];

    public ArenaCompetitionState competitionState { get; set; }

    /// <summary>Competitions that were begun.</summary>
    public int competitionIndex { get; set; }

    /// <summary>Beginning of the day on which it was begun, in Unix seconds.</summary>
    public long competitionStartTimestamp { get; set; }

    /// <summary>End of its last day.</summary>
    public long competitionEndTimestamp { get; set; }

    /// <summary>The moment at which it was begun, and from which the others fight.</summary>
    public long agentSimulationStartTimestamp { get; set; }

    /// <summary>Brings a loaded record into order.</summary>
    public void EnsureValid()
    {
        playerScore = Math.Max(0, playerScore);
        competitionIndex = Math.Max(0, competitionIndex);
        settledBattleIds = SettledBattles.Normalize(settledBattleIds);
        if (!Enum.IsDefined(competitionState) || competitionStartTimestamp < 1 || competitionStartTimestamp >= competitionEndTimestamp)
            competitionState = ArenaCompetitionState.ReadyToStart;
        if (competitionState == ArenaCompetitionState.ReadyToStart) ForgetTimes();
        else if (agentSimulationStartTimestamp < 1) agentSimulationStartTimestamp = competitionStartTimestamp;
    }

    public void ForgetTimes() => competitionStartTimestamp = competitionEndTimestamp = agentSimulationStartTimestamp = 0;

    public bool HasSettled(string? battleSessionId) => !string.IsNullOrEmpty(battleSessionId) && settledBattleIds?.Contains(battleSessionId) == true;

    public void RecordSettlement(string? battleSessionId) => settledBattleIds = SettledBattles.Normalize(settledBattleIds, battleSessionId);
}
