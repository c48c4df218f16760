using System.Globalization;
using System.Reflection;
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>What the stand-in gives out as the publisher's online values.</summary>
public sealed class SimulatedOnline
{
    public string country = "US";
    public Dictionary<string, string> config = [], remote = [];
}

/// <summary>An answer that is settled beforehand. No payload stands for one that never comes.</summary>
public readonly record struct ScriptedAnswer(int Code, float Delay, string? Payload);

/// <summary>
/// Stands in for the publisher's native part: answers every request, plays at advertisements, purchases and notifications in small
/// windows of its own, and keeps a log. Where nobody sits before a window it answers by itself, or as it was told to.
/// </summary>
public sealed partial class KVNativeSimulator : IKVNativePart
{
    private const float Soon = 0.2f, ReadyAfterSeconds = 1;
    private const string Worth = "0.018", TestUser = "{\"id\":\"1\",\"uniqueId\":\"1\",\"name\":\"Test\",\"displayName\":\"Test\",\"email\":\"test@example.com\"}";

    private static readonly HashSet<int> YesAtOnce = [0x205, 0x318, 0x520, 0x1001, 0x1102, 0x2700, 0x2901, 0x2902];
    private static readonly HashSet<int> YesSoon = [0x204, 0x609, 0x1212, 0x1500, 0x1501, 0x1900, 0x2515, 0x2701, 0x2702, 0x2703, 0x2801];

    private readonly PublisherLog log = new();
    private readonly SimulatedOnline online;
    private readonly double began = Time.UnscaledNow;

    public KVNativeSimulator(SimulatedOnline? online = null) => this.online = online ?? new SimulatedOnline();

    /// <summary>Answers in the order in which they are given; each is used once.</summary>
    public List<ScriptedAnswer> Script { get; } = [];

    /// <summary>Never answers anything: a phone without the publisher's service.</summary>
    public bool IsSilent { get; init; }

    /// <summary>Everything that was asked, for tools and tests.</summary>
    public event Action<int, string>? Asked;

    private static bool HasWindow => EngineRuntime.Current.PicturePreparer != null;

    public string Invoke(int code, string message)
    {
        string answer = IsSilent ? KVDText.Default : AnswerAtOnce(code, message);
        string line = log.Add(code, "<-", message, answer);
        Asked?.Invoke(code, message);
        if (IsSilent) return answer;
        KorvoSDK.OnNativeReply(string.Create(CultureInfo.InvariantCulture, $"{0x120},{NativeCodes.TagOf(code)}&{line}"));
        int scripted = Script.FindIndex(entry => entry.Code == code);
        if (scripted < 0) AnswerLater(code, message);
        else
        {
            ScriptedAnswer entry = Script[scripted];
            Script.RemoveAt(scripted);
            if (entry.Payload != null) Reply(code, entry.Payload, entry.Delay);
        }
        return answer;
    }

    /// <summary>On a phone the system tells this.</summary>
    public void ProgramPaused(bool paused)
    {
        int code = paused ? 0x100 : 0x101;
        log.Add(code, "->", "", "");
        // At once: no frame runs while the window is minimised.
        KorvoSDK.Raise(code, KVDText.Default);
    }

    private string AnswerAtOnce(int code, string message) => code switch
    {
        0x300 => online.config.GetValueOrDefault(message, ""),
        0x303 => LanguageTag(),
        0x307 => "1",
        0x319 => KVDText.AndroidMax,
        0x321 => KVDText.No,
        0x323 => Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "1.0.0",
        0x331 => LanguageTag().Split('-')[0],
        0x333 => KVUtil.Text(Device.Memory),
        0x336 => online.country,
        0x413 => message == KVDText.Network ? "Simulated" : "",
        0x415 => "simulated-device",
        0x501 or 0x503 or 0x507 or 0x511 => Time.UnscaledNow - began >= ReadyAfterSeconds ? KVDText.Yes : KVDText.No,
        0x513 or 0x514 => Worth,
        0x1105 or 0x1903 => "sim-token",
        0x1210 => "player",
        0x1901 => online.remote.GetValueOrDefault(message, ""),
        _ => YesAtOnce.Contains(code) ? KVDText.Yes : KVDText.Default,
    };

    private void AnswerLater(int code, string message)
    {
        if (YesSoon.Contains(code)) Reply(code, KVDText.Yes, Soon);
        else
        {
            switch (code)
            {
                case 0x208: OpenPage(message); break;
                case 0x312: Device.CopyText(message); break;
                case 0x500: Reply(code, KVDText.AdShown, Soon); break;
                case 0x502 or 0x504 or 0x505: PlayFilm(code, message); break;
                case 0x601: Sell(message); break;
                case 0x602: Reply(code, KVDText.Default, Soon); break;
                case 0x800: Reply(code, KVDText.Yes, Soon); break;
                case 0x801: AskPermission(); break;
                case 0x802: SchedulePush(message); break;
                case 0x803: pushes.Remove(message); break;
                case 0x804: pushes.Clear(); break;
                case 0x1000 or 0x1100: Reply(code, "{\"result\":\"true\",\"token\":\"sim-token\"}", Soon); break;
                case 0x1103 or 0x2800: Reply(code, TestUser, Soon); break;
                case 0x1211: Reply(code, "{\"rankInfos\":[{\"user_id\":\"player\",\"extends_info\":\"\",\"scores\":[10]}]}", Soon); break;
                case 0x2400: KorvoSDK.UIHint("Support desk: " + message); break;
            }
        }
    }

    private void Reply(int code, string payload, float delay) => ReplyAsync(code, payload, delay).Forget();

    private async Task ReplyAsync(int code, string payload, float delay)
    {
        if (delay > 0) await Wait.UnscaledSeconds(delay);
        log.Add(code, "->", payload, "");
        KorvoSDK.OnNativeReply(string.Create(CultureInfo.InvariantCulture, $"{code},{payload}"));
    }

    private static void OpenPage(string address)
    {
        if (Platform.SafeAddress.TryPage(address, out Uri? page)) Device.OpenAddress(page);
    }

    /// <summary>Texts of notifications are chosen by language and region.</summary>
    private static string LanguageTag()
    {
        CultureInfo culture = CultureInfo.CurrentUICulture;
        return culture.Name.Split('-') is [var language, .., { Length: 2 } region] ? language + "-" + region : "en-US";
    }
}
