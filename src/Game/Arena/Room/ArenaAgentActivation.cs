namespace HammerHatch.Arena;

/// <summary>When a newcomer is keen to fight, in Unix seconds. The times are always in order; all zeros stand for never.</summary>
public readonly record struct ArenaAgentActivation
{
    public ArenaAgentActivation(long joined, long activeFrom, long activeUntil, int burstMin, int burstMax)
    {
        JoinedTimestamp = Math.Max(0, joined);
        ActiveFromTimestamp = Math.Max(JoinedTimestamp, activeFrom);
        ActiveUntilTimestamp = Math.Max(ActiveFromTimestamp, activeUntil);
        BurstBattleCountMin = Math.Max(0, burstMin);
        BurstBattleCountMax = Math.Max(BurstBattleCountMin, burstMax);
    }

    public long JoinedTimestamp { get; }

    public long ActiveFromTimestamp { get; }

    public long ActiveUntilTimestamp { get; }

    /// <summary>Fights that he begins with.</summary>
    public int BurstBattleCountMin { get; }

    /// <inheritdoc cref="BurstBattleCountMin"/>
    public int BurstBattleCountMax { get; }

    public bool HasJoinTiming => JoinedTimestamp >= 1;

    public bool IsEnabled => HasJoinTiming && ActiveFromTimestamp < ActiveUntilTimestamp && BurstBattleCountMax > 0;
}
