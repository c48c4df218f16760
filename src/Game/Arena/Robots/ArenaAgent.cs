namespace HammerHatch.Arena;

/// <summary>How often somebody fights.</summary>
public enum ArenaAgentActivity
{
    Casual = 0,
    Regular = 1,
    Active = 2,

    /// <summary>He only has a seat.</summary>
    Dormant = 3,
}

/// <summary>One of those who share the room with the player.</summary>
public static class ArenaAgent
{
    public const int CompetitionDurationDays = 3;
    public const int DailyBattleLimit = 5;
    public const int WeakVictoryScore = 1;
    public const int EqualVictoryScore = 3;
    public const int StrongVictoryScore = 5;
    public const int MaximumBattleScore = 5;
    public const int MaximumDailyScore = DailyBattleLimit * MaximumBattleScore;
    public const int MaximumCompetitionScore = CompetitionDurationDays * MaximumDailyScore;
}
