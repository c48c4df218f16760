namespace HammerHatch.Platform;

/// <summary>How often each advertisement was watched on one day. Saved under these names.</summary>
public sealed class UserAd
{
    public Dictionary<string, int>? dictAdCount { get; set; } = new(StringComparer.Ordinal);

    /// <summary>Midnight UTC of that day in Unix seconds; 0 before the first count.</summary>
    public long adCountUtcDay { get; set; }

    public void InitData()
    {
        OnResetDaily();
        adCountUtcDay = 0;
    }

    /// <summary>Begins to count anew on a later day. Who was a day ahead by a wrong clock has had that day's films.</summary>
    /// <param name="day">Midnight UTC in Unix seconds.</param>
    public void BringTo(long day)
    {
        long counted = DayCalendar.MendStoredDay(adCountUtcDay, day);
        if (counted != 0 && counted < day) OnResetDaily();
        adCountUtcDay = Math.Max(counted, day);
    }

    /// <summary>Mends a record that was stored without a map.</summary>
    public void EnsureInitialized() => dictAdCount ??= new(StringComparer.Ordinal);

    /// <summary>The clock was ahead: what was watched on that day counts for today.</summary>
    /// <param name="before">The record before that.</param>
    public void TakeBackDay(UserAd before, long today)
    {
        if (adCountUtcDay <= today) return;
        adCountUtcDay = today;
        if (before.adCountUtcDay < today) return;
        foreach ((string name, int count) in before.dictAdCount ?? [])
            dictAdCount![name] = (int)Math.Min(int.MaxValue, (long)count + dictAdCount.GetValueOrDefault(name));
    }

    public void OnResetDaily() => dictAdCount = new(StringComparer.Ordinal);
}
