namespace HammerHatch.Battle;

/// <summary>What the day's hammers stood at when a battle began.</summary>
public sealed class CampaignHammerDropQuotaSnapshot(long dayStartTimestamp, int earnedAtStart, int dailyLimit, bool isDailyLimitActive)
{
    /// <summary>Unix seconds.</summary>
    public long dayStartTimestamp { get; } = Math.Max(0, dayStartTimestamp);

    public int earnedAtStart { get; } = Math.Max(0, earnedAtStart);

    public int dailyLimit { get; } = Math.Max(1, dailyLimit);

    public bool isDailyLimitActive { get; } = isDailyLimitActive;

    /// <summary>Hammers that the battle may still bring.</summary>
    public int Remaining => isDailyLimitActive ? Math.Max(0, dailyLimit - earnedAtStart) : int.MaxValue;
}
