namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// Notices that the machine slept: its calendar went on, while the clock by which frames are measured stood still on some systems.
/// </summary>
public sealed class SleepWatch
{
    /// <summary>Calendars are corrected by a second or two now and then.</summary>
    private const double SmallestSleep = 10;

    private DateTime lastDate;
    private double lastRunning;

    /// <summary>Whether the machine slept since the last call; false for the first one.</summary>
    /// <param name="running">Seconds by the clock of the frames.</param>
    /// <param name="date">The calendar, in UTC.</param>
    public bool HasSlept(double running, DateTime date)
    {
        bool hasSlept = lastDate != default && (date - lastDate).TotalSeconds - (running - lastRunning) > SmallestSleep;
        (lastRunning, lastDate) = (running, date);
        return hasSlept;
    }
}
