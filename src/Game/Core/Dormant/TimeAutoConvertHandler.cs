using System.Globalization;

namespace HammerHatch.Core;

/// <summary>Turns a text that others fill with a number of seconds into a duration, also when they write a new one.</summary>
public sealed class TimeAutoConvertHandler : Component
{
    private string lastSourceValue = "";

    /// <summary>The text; that of its own object unless set.</summary>
    public Label? textTime;

    protected override void OnCreate() => textTime ??= Object.Get<Label>();

    protected override void OnEnable()
    {
        if (!textTime.Exists()) return;
        EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);
        Convert(textTime);
    }

    protected override void OnDisable() => EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);

    private void OnTick(TimeArgs args)
    {
        if (textTime.Exists() && textTime.Text != lastSourceValue) Convert(textTime);
    }

    private void Convert(Label label)
    {
        if (int.TryParse(label.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int seconds)) label.Text = UtilityTime.GetTimeFormat(Math.Max(0, seconds));
        // What it wrote itself is no new number.
        lastSourceValue = label.Text;
    }
}
