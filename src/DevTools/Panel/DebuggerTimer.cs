/*
 * Shows an account's register, login and last-save times with the running play-time counters, and
 * can move the login and save stamps into the past. The three setters differ only in the step that
 * they hand to Set, which works out one time, writes it to both stamps and calls Refresh. Refresh
 * reads the stamps back from GameData, so the labels show what the account holds.
 */
using System.Globalization;
using HammerHatch.Player;

namespace HammerHatch.DevTools;

/// <summary>When the player came and was here last, and a way to have that longer ago.</summary>
public sealed class DebuggerTimer : Singleton<DebuggerTimer>
{
    /// <summary>He returns a little less than a whole day, week or month later.</summary>
    private const int MinutesLater = 5;

    public required Label textTickSinceStart { get; init; }

    public required Label textTickTotalSec { get; init; }

    public required Label textRegisterTime { get; init; }

    public required Label textLoginTime { get; init; }

    /// <summary>Shows the last save.</summary>
    public required Label textLastLoginTime { get; init; }

    public void OnSetToLastDay()
    {
        DateTime time = Set(static now => now.AddDays(-1));
        GLog.Log($"=== DebuggerTimer: OnSetToLastDay 设置为一天之前的时间: {Format(time)} ===");
    }

    public void OnSetToLastWeek() => Set(static now => now.AddDays(-7));

    /// <summary>
    /// A calendar month, not 30 days: from 31 March it lands on the last day of February, as
    /// AddMonths cuts to the shorter month.
    /// </summary>
    public void OnSetToLastMonth() => Set(static now => now.AddMonths(-1));

    /// <summary>No time comes from a network.</summary>
    public void OnSyncNetTime()
    {
    }

    protected override void OnEnable()
    {
        // Without user data the labels stay as they are and no tick is listened for until the next
        // enable.
        if (GameData.userData == null) return;
        Refresh();
        GLog.Log("StartOnTick");
        EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);
    }

    protected override void OnDisable() => EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);

    private DateTime Set(Func<DateTime, DateTime> back)
    {
        UserAccount account = GameData.userData!.userAccount!;
        // With a clock, a second call starts from the present again. Without one it starts from
        // the last save, so calls add up: two steps of a day go back two days less ten minutes.
        long now = TimeManager.TryGetInstance(out TimeManager? clock) ? clock.GetCurrentTimeStamp() : account.saveTimestamp;
        // Noon on Tuesday, set back by a day, becomes 12:05 on Monday.
        DateTime time = back(UtilityTime.ConvertTimespanToDateTime(now)).AddMinutes(MinutesLater);
        account.saveTimestamp = account.loginTimestamp = UtilityTime.ConvertDateTimeToTimespan(time);
        Refresh();
        return time;
    }

    private void Refresh()
    {
        UserAccount account = GameData.userData!.userAccount!;
        textRegisterTime.Text = Format(UtilityTime.ConvertTimespanToDateTime(account.registerTimestamp));
        textLoginTime.Text = Format(UtilityTime.ConvertTimespanToDateTime(account.loginTimestamp));
        textLastLoginTime.Text = Format(UtilityTime.ConvertTimespanToDateTime(account.saveTimestamp));
    }

    private void OnTick(TimeArgs? tick)
    {
        if (tick == null) return;
        textTickSinceStart.Text = tick.secPassedSinceStart.ToString(CultureInfo.InvariantCulture);
        textTickTotalSec.Text = StatsSystem.userdata.totalPlayTime.ToString(CultureInfo.InvariantCulture);
    }

    private static string Format(DateTime time) => time.ToString(CultureInfo.CurrentCulture);
}
