namespace HammerHatch.Battle;

/// <summary>How much the day's battles still bring.</summary>
public enum CampaignFatigueState
{
    Normal = 0,

    /// <summary>Half.</summary>
    Fatigued = 1,

    /// <summary>Nothing but hammers.</summary>
    Exhausted = 2,
}

public static class CampaignFatigueRules
{
    /// <param name="challengeOrdinal">Which battle of its day it is, from 1.</param>
    public static CampaignFatigueState ResolveState(int challengeOrdinal) =>
        challengeOrdinal >= CampaignBalance.Current.exhaustedFrom ? CampaignFatigueState.Exhausted
        : challengeOrdinal >= CampaignBalance.Current.fatiguedFrom ? CampaignFatigueState.Fatigued
        : CampaignFatigueState.Normal;

    public static int ScaleOrdinaryItemCount(int itemCount, CampaignFatigueState state) => state switch
    {
        CampaignFatigueState.Fatigued => Math.Max(0, itemCount) / 2,
        CampaignFatigueState.Exhausted => 0,
        _ => Math.Max(0, itemCount),
    };
}

/// <summary>The number that a battle has among those of its day, taken when it begins.</summary>
public sealed class CampaignFatigueSnapshot(long dayStartTimestamp, int challengeOrdinal)
{
    /// <summary>Unix seconds.</summary>
    public long dayStartTimestamp { get; } = Math.Max(0, dayStartTimestamp);

    /// <summary>From 1.</summary>
    public int challengeOrdinal { get; } = Math.Max(1, challengeOrdinal);

    public CampaignFatigueState state { get; } = CampaignFatigueRules.ResolveState(challengeOrdinal);
}
