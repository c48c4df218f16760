namespace HammerHatch.Core;

/// <summary>A countdown in a text: one second less with each of the game clock's, while it is shown.</summary>
public sealed class TimerTickTextHandler : Component
{
    private int sec;
    private string frontText = "";
    private bool hasCompleted;

    /// <summary>Where it is written.</summary>
    public Label? textTimer;

    /// <summary>Once, when it reaches 0.</summary>
    public event Action? Completed;

    public int RemainingSeconds => sec;

    /// <summary>Starts a countdown.</summary>
    /// <param name="duration">Seconds.</param>
    /// <param name="tragetSec">Not used.</param>
    /// <param name="frontText">Stands before the duration.</param>
    public void OnCount(int duration, int tragetSec = 0, string? frontText = "")
    {
        sec = Math.Max(0, duration);
        this.frontText = frontText ?? "";
        hasCompleted = sec < 1;
        Refresh();
    }

    public void Bind(Label? target)
    {
        textTimer = target;
        Refresh();
    }

    protected override void OnEnable() => EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);

    protected override void OnDisable() => EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);

    private void OnTick(TimeArgs args)
    {
        if (sec < 1) return;
        sec--;
        Refresh();
        if (sec > 0 || hasCompleted) return;
        hasCompleted = true;
        Completed?.Invoke();
    }

    private void Refresh()
    {
        if (textTimer.Exists()) textTimer.Text = frontText + UtilityTime.GetTimeFormat(sec);
    }
}
