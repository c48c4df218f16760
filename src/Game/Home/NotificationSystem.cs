using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>
/// Reminds the player of something at its time. A desktop shows nothing for a program that does not run: so the game keeps the list,
/// and shows each as a toast when it is due.
/// </summary>
public sealed partial class NotificationSystem : Singleton<NotificationSystem>, IFrameUpdate
{
    private readonly List<Reminder> reminders = [];

    public void Init()
    {
    }

    /// <summary>How many wait.</summary>
    public int Count => reminders.Count;

    /// <summary>Reminds the player in a while, whatever the game's own time does.</summary>
    /// <param name="identifier">One with the same takes the place of the older.</param>
    /// <returns>The identifier; null where nothing will come.</returns>
    public string? RegisterNotification(string title, string body, float delaySeconds, string identifier)
    {
        if (string.IsNullOrEmpty(identifier) || !(delaySeconds > 0))
        {
            GLog.LogWarning($"=== NotificationSystem: no reminder '{identifier}' in {delaySeconds} s ===");
            return null;
        }
        if (SettingManager.TryGetInstance(out SettingManager? settings) && !settings.IsOn(SettingSwitch.Reminders)) return null;
        Forget(identifier);
        reminders.Add(new Reminder(identifier, title, body, Time.RealNow + delaySeconds));
        return identifier;
    }

    public void CancelNotificationByIdentifier(string identifier)
    {
        if (!Forget(identifier)) GLog.LogWarning($"=== NotificationSystem: there is no reminder '{identifier}' ===");
    }

    public void CancelAllNotifications() => reminders.Clear();

    public void FrameUpdate()
    {
        for (int i = reminders.Count - 1; i >= 0; i--)
        {
            Reminder reminder = reminders[i];
            if (reminder.Due > Time.RealNow) continue;
            reminders.RemoveAt(i);
            if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.Show(reminder.Body.Length == 0 || reminder.Body == reminder.Title ? reminder.Title : $"{reminder.Title}\n{reminder.Body}");
        }
    }

    private bool Forget(string identifier) => reminders.RemoveAll(reminder => reminder.Identifier == identifier) > 0;

    private readonly record struct Reminder(string Identifier, string Title, string Body, double Due);
}
