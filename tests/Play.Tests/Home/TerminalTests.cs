/*
 * Checks two services around the game itself: the report that a player can copy for help, and
 * reminders that come up as toasts. The first test reaches the report through the settings and
 * reads the copied text in place of a clipboard. The second calls NotificationSystem directly and
 * collects the toasts by listening for their event.
 */
using HammerHatch.Home;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

/// <summary>What a player copies for those who help, and what the game reminds him of.</summary>
public sealed class TerminalTests
{
    [Fact]
    public void WhoAsksForHelpCopiesWhatHappenedAndNothingAboutHimself()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        string copied = "", folder = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        Device.CopyText = text => copied = text;
        ProfileSystem.userdata.userName = "Wren";
        // Holds the player's name and his home folder, which must come out as "player" and "~".
        // The second word begins with the name too and must stay whole, so a plain replacement,
        // which would give "playerch", fails the check below.
        Log.Warning($"Wren's Wrench: {folder}/save.json");

        game.Hand.Click("btn_setting");
        game.Run(() => game.Hand.Shows("btn_terminal"));
        game.Hand.Click("btn_terminal");
        game.Run(() => game.Hand.Shows("btn_copy") && !game.Hand.Shows("btn_terminal"));
        game.Hand.Wait(30);
        game.Hand.Click("btn_copy");

        Assert.Contains("mode: Sandbox", copied, StringComparison.Ordinal);
        Assert.Contains("player's Wrench: ~/save.json", copied, StringComparison.Ordinal);
        Assert.DoesNotContain(folder + "/", copied, StringComparison.Ordinal);
        game.Hand.Click("btn_back");
        game.Run(() => game.Hand.Shows("btn_fight"));
    }

    [Fact]
    public void TheTimeOfAReminderIsRealAndTheNewerOneCounts()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        game.Run(static () => NotificationSystem.TryGetInstance(out _));
        NotificationSystem reminders = NotificationSystem.Instance;
        List<string?> toasts = [];
        EventManager.StartListening<UIToastArgs>(EventNameToast.EVENT_TOAST_SHOW, toast => toasts.Add(toast.content));

        // A delay of zero and an empty key are both refused, and null says so.
        Assert.Null(reminders.RegisterNotification("a", "a", 0, "a"));
        Assert.Null(reminders.RegisterNotification("a", "a", 1, ""));
        reminders.RegisterNotification("old", "old", 0.05f, "a");
        // The last argument is the key. A second reminder under "a" takes the place of the first,
        // so just one toast comes.
        Assert.Equal("a", reminders.RegisterNotification("new", "new", 0.05f, "a"));
        game.Run(() => reminders.Count == 0);
        Assert.Equal(["new"], toasts);

        reminders.RegisterNotification("never", "never", 0.05f, "b");
        // Turning the switch off drops what is waiting, and from then on new reminders are
        // refused.
        SettingManager.Instance.Set(SettingSwitch.Reminders, false);
        Assert.Equal(0, reminders.Count);
        Assert.Null(reminders.RegisterNotification("never", "never", 0.05f, "b"));
    }
}
