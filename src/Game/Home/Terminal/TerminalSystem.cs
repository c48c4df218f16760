using System.Reflection;
using System.Text.RegularExpressions;
using HammerHatch.Guide;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>Tells people who ask for help what their game is and what it did last, and nothing about themselves but their number.</summary>
public sealed partial class TerminalSystem : Singleton<TerminalSystem>
{
    public const string Feature = "feature_terminal";

    /// <summary>Says how far the start has come.</summary>
    public static Func<string>? AskStartStage { get; set; }

    public void Init() => FeatureUtility.OnAddFeature(Feature, Open);

    public static void Open() => UIRouter.OpenLoggedAsync(new UIRouteRequest { PageName = UITerminal.PageName }, nameof(TerminalSystem)).Forget();

    /// <summary>What is asked first, by the key of its name.</summary>
    public static (string Key, string Value)[] Facts()
    {
        UserAccount? account = GameData.userData?.userAccount;
        return
        [
            ("terminal:build", Assembly.GetExecutingAssembly().GetName().Version?.ToString(3) ?? ""),
            ("terminal:mode", GameConfig.main?.productMode.ToString() ?? ""),
            ("terminal:player", UISetting.Shortened(account?.PlayerId ?? "")),
            ("setting:language", LocalizationControl.GetActiveLanguageCode()),
            ("terminal:saved", account == null ? "" : SinceText(Now() - account.saveTimestamp)),
            ("terminal:start", AskStartStage?.Invoke() ?? ""),
        ];
    }

    /// <summary>The last lines of the log. The user's folder and the name that the player chose are his own business.</summary>
    public static LogLine[] Lines()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string? name = ProfileSystem.userdata.userName;
        return [.. Log.Recent.Select(line => line with { Text = WithoutPerson(line.Text, home, name) })];
    }

    public static string WithoutPerson(string line, string homeFolder, string? playerName)
    {
        if (homeFolder.Length > 1) line = line.Replace(homeFolder, "~", StringComparison.OrdinalIgnoreCase);
        if (string.IsNullOrWhiteSpace(playerName)) return line;
        // Only whole words: somebody may be called "e".
        const string letter = @"[\p{L}\p{N}_]";
        return Regex.Replace(line, $"(?<!{letter}){Regex.Escape(playerName)}(?!{letter})", "player");
    }

    private static long Now() =>
        TimeManager.TryGetInstance(out TimeManager? clock) ? clock.GetCurrentTimeStamp() : DevelopmentRuntimeTimeProvider.DeviceTimestamp;

    private static string SinceText(long seconds) => seconds switch
    {
        < 120 => $"{Math.Max(0, seconds)} seconds ago",
        < 7200 => $"{seconds / 60} minutes ago",
        _ => $"{seconds / 3600} hours ago",
    };
}
