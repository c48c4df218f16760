/*
 * Turns the traffic with the native part into readable log lines. PublisherLog.Add takes a code
 * with its payload and answer, names the code through NativeCodes.NameOf, hides account and device
 * keys through Masked, and appends the line to the file with a time in front. It also returns the
 * line without the time, and KVNativeSimulator.Invoke passes that on to the game under the tag
 * from TagOf. A failed write ends the writing to the file but not the making of lines.
 */
using System.Globalization;

namespace HammerHatch.Sdk;

/// <summary>Requests and notices of the native part as people call them, for its log.</summary>
internal static class NativeCodes
{
    /// <summary>
    /// For reading only: a code without an entry still works and is logged as its bare number.
    /// Entries are set by index, so a code listed twice would not fail; the later name would
    /// quietly replace the earlier.
    /// </summary>
    private static readonly Dictionary<int, string> Names = new()
    {
        [0x0] = "start", [0x100] = "paused", [0x101] = "resumed", [0x111] = "covered", [0x112] = "uncovered", [0x117] = "purchase notice", [0x118] = "player's value",
        [0x119] = "advertisement revenue", [0x121] = "revenue", [0x204] = "share", [0x205] = "rating page", [0x206] = "rating in the game", [0x207] = "privacy policy", [0x208] = "open link",
        [0x300] = "online configuration", [0x303] = "language", [0x307] = "version code", [0x310] = "vibrate", [0x312] = "clipboard", [0x318] = "debugging?", [0x319] = "platform",
        [0x321] = "app installed?", [0x323] = "version name", [0x331] = "language code", [0x333] = "memory", [0x336] = "country",
        [0x400] = "event", [0x401] = "player's properties", [0x402] = "attribution event", [0x403] = "firebase event", [0x405] = "firebase purchase", [0x408] = "attribution event with parameters",
        [0x411] = "play time", [0x412] = "attribution session", [0x413] = "attribution", [0x415] = "attribution id", [0x416] = "track advertisements", [0x500] = "banner", [0x501] = "interstitial ready?",
        [0x502] = "interstitial", [0x503] = "video ready?", [0x504] = "video", [0x505] = "splash", [0x507] = "native advertisement ready?", [0x508] = "native advertisement",
        [0x509] = "advertisements removed", [0x510] = "advertisements enabled", [0x511] = "banner ready?", [0x513] = "worth of videos", [0x514] = "worth of interstitials",
        [0x516] = "publisher's events", [0x517] = "first start of the day", [0x520] = "load advertisements", [0x521] = "advertisement notice", [0x522] = "mediation debugger",
        [0x523] = "price floors", [0x600] = "products", [0x601] = "purchase", [0x602] = "restore", [0x603] = "price", [0x620] = "prepare rating",
        [0x800] = "notifications allowed?", [0x801] = "allow notifications", [0x802] = "push", [0x803] = "cancel push", [0x804] = "cancel all pushes", [0x805] = "notification settings",
        [0x807] = "battery settings", [0x820] = "opened by push", [0x1000] = "Apple sign-in", [0x1001] = "Apple there?", [0x1100] = "Facebook sign-in", [0x1101] = "Facebook sign-out",
        [0x1102] = "Facebook signed in?", [0x1103] = "Facebook user", [0x1105] = "Facebook token", [0x1210] = "ranking id", [0x1211] = "ranking", [0x1212] = "score",
        [0x1500] = "look up code", [0x1501] = "redeem code", [0x1602] = "share link", [0x1900] = "firebase", [0x1901] = "firebase configuration", [0x1902] = "firebase revenue",
        [0x1903] = "messaging token", [0x2400] = "support desk", [0x2401] = "support tags", [0x2402] = "support language", [0x2515] = "save to the cloud", [0x2517] = "cloud user",
        [0x2700] = "games service signed in?", [0x2701] = "games service sign-in", [0x2702] = "unlock achievement", [0x2703] = "achievement steps", [0x2704] = "achievements",
        [0x2800] = "Google sign-in", [0x2801] = "Google sign-out", [0x2900] = "vibration pattern", [0x2901] = "vibrator?", [0x2902] = "vibration strength?", [0x2910] = "vibration",
    };

    /// <summary>Their payloads and answers hold keys to somebody's account or device.</summary>
    private static readonly int[] Secret = [0x1000, 0x1100, 0x1105, 0x1903, 0x2800];

    /// <summary>
    /// 0x504 gives "0x504 video", while 0x410, which has no name, gives just "0x410".
    /// </summary>
    public static string NameOf(int code) => "0x" + code.ToString("x", CultureInfo.InvariantCulture) + (Names.TryGetValue(code, out string? name) ? " " + name : "");

    /// <summary>
    /// Goes by the code alone and does not look into the text, so a new request that carries a
    /// token has to be added to Secret. Empty texts stay empty, which keeps a missing answer
    /// distinguishable from a hidden one.
    /// </summary>
    public static string Masked(int code, string text) => text.Length > 0 && Secret.Contains(code) ? "(secret)" : text;

    /// <summary>Under which tag the panel shows a line.</summary>
    public static string TagOf(int code) => code switch
    {
        0x410 => "native_deeplink",
        >= 0x400 and < 0x420 => "native_adjust",
        >= 0x500 and < 0x600 => "native_ads",
        >= 0x600 and < 0x700 => "native_iap",
        >= 0x800 and < 0x900 => "native_push",
        0x204 or (>= 0x1600 and < 0x1700) => "native_share",
        >= 0x1900 and < 0x1a00 => "native_firebase",
        (>= 0x1000 and < 0x1200) or 0x2800 or 0x2801 => "native_login",
        >= 0x2500 and < 0x2600 => "native_cloud",
        _ => "native_core",
    };
}

/// <summary>What went over the bridge, readable, in the file publisher.log of the data folder. Each start begins it anew.</summary>
internal sealed class PublisherLog
{
    public const string FileName = "publisher.log";

    /// <summary>
    /// The limit holds for each code separately, so one that is called all the time cannot crowd
    /// the others out of the file.
    /// </summary>
    private const int MostOfCode = 500;

    /// <summary>
    /// Lines so far by code. A request and its later reply share one count, so 250 requests with
    /// one reply each use up the limit.
    /// </summary>
    private readonly Dictionary<int, int> counts = [];
    private readonly string path = DataFolder.File(FileName);
    /// <summary>
    /// Set by the first failed write and not cleared again, so the error is logged once instead of
    /// with every line.
    /// </summary>
    private bool isBroken;

    /// <summary>
    /// Empties the file left by the previous start. The path is ready by then, as field
    /// initialisers run before the constructor's body.
    /// </summary>
    public PublisherLog() => Write(static path => File.WriteAllText(path, ""));

    /// <returns>The line without its time.</returns>
    public string Add(int code, string direction, string payload, string answer)
    {
        // Code 0x300 with payload "a" and answer "b" gives "0x300 online configuration <- a -> b";
        // without an answer the last arrow is left out. Payload and answer are masked under the
        // same code.
        string line = $"{NativeCodes.NameOf(code)} {direction} {NativeCodes.Masked(code, payload)}{(answer.Length > 0 ? " -> " + NativeCodes.Masked(code, answer) : "")}";
        // Counts first and compares afterwards: the 500th line of a code is still written, the
        // 501st is only returned.
        if ((counts[code] = counts.GetValueOrDefault(code) + 1) <= MostOfCode)
            Write(path => File.AppendAllText(path, KVHost.Clock.UtcNow.ToString("HH:mm:ss.fff ", CultureInfo.InvariantCulture) + line + "\n"));
        return line;
    }

    /// <summary>
    /// Failures of the disk or of access rights end here, because a log must not stop the request
    /// it describes. Other exceptions pass through to the caller.
    /// </summary>
    private void Write(Action<string> write)
    {
        if (isBroken) return;
        try { write(path); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Set before the error is reported, so that a line caused by the report itself would
            // not try the file again.
            isBroken = true;
            KVLog.Log_Error(FileName, " cannot be written: ", exception.Message);
        }
    }
}
