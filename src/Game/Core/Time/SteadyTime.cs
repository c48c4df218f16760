namespace HammerHatch.Core;

/// <summary>
/// Makes the game's time out of the device's clock, which may be wrong for a start: an empty battery, another system on the same
/// computer, a year mistyped. Whoever keeps days or ends need not think of that.
/// <list type="bullet">
/// <item>The game's time never goes back behind the last save: under a clock that is behind it stands still, and no day comes twice.</item>
/// <item>A clock that is behind for good goes on from there, in whole days, so that midnight stays midnight.</item>
/// <item>A clock that was ahead cannot be told from a long absence until it is right again. Then what that absence brought is taken
/// back: see <see cref="GameRecord{T}.TakeBack"/>.</item>
/// </list>
/// </summary>
public sealed class SteadyTime(IRuntimeTimeProvider device) : IRuntimeTimeProvider
{
    /// <summary>Shorter absences than this change nothing that would be worth remembering.</summary>
    private const long LongAbsence = 3600;

    internal const string RecordKey = "Clock";

    internal static readonly GameRecord<UserClock> Saved = new(RecordKey);

    /// <summary>Seconds between the device's clock and the game's.</summary>
    public long Lead { get; private set; }

    /// <summary>The time at which a start begins, once the save is read.</summary>
    /// <param name="told">What the device says.</param>
    public long Begin(long told)
    {
        long last = GameData.userData?.userAccount?.saveTimestamp ?? 0;
        if (last > 0 && WasAhead(told, last)) last = Return(Math.Max(told, Saved.Value.awayFrom));
        return GoOn(told, last);
    }

    /// <summary>The same while the game runs: the program may have slept, and the device's clock may have been set meanwhile.</summary>
    public async Task<long> GetUtcTimestampAsync()
    {
        long told = await device.GetUtcTimestampAsync();
        return told > 0 ? GoOn(told, ServerTime.CurrentTimestamp) : told;
    }

    /// <summary>Whether the last absence was none: the clock is back where that absence began.</summary>
    private static bool WasAhead(long told, long last) =>
        Saved.Value is { before: not null } clock && told < last && told >= clock.awayFrom - LongAbsence && told < clock.awayUntil - LongAbsence;

    private static long Return(long now)
    {
        UserClock clock = Saved.Value;
        foreach ((string key, SavedRecord before) in clock.before!)
        {
            UserDataManager.entries.GetValueOrDefault(key)?.takeBack?.Invoke(before, now);
            GameData.MayChange(key);
        }
        GLog.Log("=== SteadyTime: 设备时钟曾经超前，现已恢复 ===");
        (clock.before, clock.daysAhead) = (null, 0);
        return clock.awayFrom;
    }

    private long GoOn(long told, long last)
    {
        UserClock clock = Saved.Value;
        if (told >= last) clock.daysAhead = 0;
        else if (told + Seconds(clock.daysAhead) < last) clock.daysAhead = (int)Math.Min(int.MaxValue, (last - told) / DayCalendar.SecondsPerDay);
        Lead = Seconds(clock.daysAhead);
        long now = Math.Max(last, told + Lead);
        if (last > 0 && now - last > LongAbsence) Remember(last, now);
        return now;
    }

    /// <summary>Within a day the longest absence stays: who starts twice under a wrong clock still finds back.</summary>
    private static void Remember(long from, long until)
    {
        UserClock clock = Saved.Value;
        if (clock.before != null && until - clock.awayUntil < DayCalendar.SecondsPerDay && until - from <= clock.awayUntil - clock.awayFrom) return;
        (clock.awayFrom, clock.awayUntil, clock.before) = (from, until, new(StringComparer.Ordinal));
        foreach (ModuleEntry entry in UserDataManager.entries.Values)
            if (entry.takeBack != null) clock.before[entry.key] = new SavedRecord(entry.getter().Json.ToArray());
    }

    private static long Seconds(int days) => (long)days * DayCalendar.SecondsPerDay;
}
