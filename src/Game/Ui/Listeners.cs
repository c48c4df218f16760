namespace HammerHatch.Ui;

/// <summary>What a page listens to while it is on the screen, or a system while it lives. All of it ends at once.</summary>
public sealed class Listeners
{
    private readonly List<Action> endings = [];

    public void Add<T>(string eventName, Action<T> action) where T : EventArgs
    {
        EventManager.StartListening(eventName, action);
        endings.Add(() => EventManager.StopListening(eventName, action));
    }

    /// <summary>Calls an action whenever the language changes.</summary>
    public void AddLanguage(Action action)
    {
        LocalizationControl.LanguageChanged += action;
        endings.Add(() => LocalizationControl.LanguageChanged -= action);
    }

    /// <summary>Ends something else with them.</summary>
    public void Add(IDisposable other) => endings.Add(other.Dispose);

    public void End()
    {
        foreach (Action ending in endings) ending();
        endings.Clear();
    }
}
