namespace HammerHatch.Core;

/// <summary>
/// Shows a duration that runs down, or up, with the seconds of the game clock. Counting down to a moment, it stays right also when
/// seconds were lost in the background.
/// </summary>
public class TimeViewBase : Component
{
    private int duration;
    private string fonterText = "";
    private bool isTimerTick, isTimerTickIncrease, isOpenEvent, hasCompleted, usesAbsoluteEndTimestamp;
    private long endTimestamp;

    /// <summary>Where it is written.</summary>
    public Label? textTime;

    /// <summary>Arranged again with each second, for texts that push their neighbours.</summary>
    public RectTransform? rectTransform;

    /// <summary>Once, when a countdown reaches 0.</summary>
    public event Action? Completed;

    public int RemainingSeconds => duration;

    /// <summary>Shows a number of seconds.</summary>
    /// <param name="fonterText">Stands before the duration.</param>
    public void OnInit(int duration, string? fonterText = "")
    {
        usesAbsoluteEndTimestamp = false;
        Begin(Math.Max(0, duration), fonterText);
    }

    /// <summary>Shows the seconds until a moment.</summary>
    /// <param name="targetTimestamp">Unix seconds.</param>
    /// <param name="fonterText">Stands before the duration.</param>
    public void OnInitUntil(long targetTimestamp, string? fonterText = "")
    {
        usesAbsoluteEndTimestamp = true;
        endTimestamp = Math.Max(0, targetTimestamp);
        Begin(SecondsUntilEnd(), fonterText);
    }

    /// <summary>Lets the duration run.</summary>
    /// <param name="fonterText">Not used: the text of the beginning stays.</param>
    /// <param name="isTimerTickIncrease">Up instead of down.</param>
    public void OnSetTimerTick(string? fonterText = "", bool isTimerTickIncrease = false)
    {
        isTimerTick = true;
        this.isTimerTickIncrease = isTimerTickIncrease;
        Refresh();
        Listen();
    }

    public void Refresh()
    {
        if (textTime.Exists()) textTime.Text = fonterText + UtilityTime.GetTimeFormat(duration);
    }

    protected override void OnEnable() => Listen();

    protected override void OnDisable()
    {
        EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);
        isOpenEvent = false;
    }

    private void Begin(int seconds, string? prefix)
    {
        duration = seconds;
        fonterText = prefix ?? "";
        hasCompleted = duration < 1;
        Refresh();
    }

    private void Listen()
    {
        if (isOpenEvent || !isTimerTick || !IsActiveAndEnabled) return;
        EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);
        isOpenEvent = true;
    }

    private void OnTick(TimeArgs args)
    {
        if (isTimerTickIncrease) duration += duration < int.MaxValue ? 1 : 0;
        else duration = usesAbsoluteEndTimestamp ? SecondsUntilEnd() : Math.Max(0, duration - 1);
        Refresh();
        if (rectTransform is { Object: var thing } && thing.Exists()) Layout.RebuildNow(rectTransform);
        if (isTimerTickIncrease || duration > 0 || hasCompleted) return;
        hasCompleted = true;
        Completed?.Invoke();
    }

    private int SecondsUntilEnd() => (int)Math.Clamp(endTimestamp - ServerTime.CurrentTimestamp, 0, int.MaxValue);
}
