/*
 * Turns typed calls into the numbered requests of KorvoSDK.Invoke: plain text goes as it is, a
 * table goes through Send as JSON. IsYes and Ecpm read the immediate answer as a flag or a number;
 * requests to show an advertisement drop it, and what follows arrives as notices through
 * KVUCallback. Analytics calls also feed KVOQuelboMgr or KVOFirebaseMgr. The instance is there for
 * what must be remembered between calls.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Requests to the native part with their proper arguments.</summary>
public sealed class KVUInvoke : KVSingleton<KVUInvoke>
{
    private const float InterstitialDelay = 1.5f;

    private readonly Dictionary<string, string> shownItems = new(StringComparer.Ordinal);
    private bool hasLoadedAds;

    public static bool _HasNAd(string placement) => IsYes(0x501, placement);

    public static bool _HasVideoAd(string placement) => IsYes(0x503, placement);

    public static bool _HasNativeAd(string placement) => IsYes(0x507, placement);

    /// <summary>Shows an interstitial a moment later, so that the overlay is there first.</summary>
    public static void _AdNgsShow(string placement)
    {
        // Muted at once, though the request waits 1.5 seconds on the KorvoSDK component.
        // KVUAudio.Restore brings the sound back on resume, on focus or through AdOpenAudioActive.
        KVUAudio.Mute();
        KorvoSDK.Run(KVUtil.IE_RealtimeFunc(InterstitialDelay, () => KorvoSDK.Invoke(0x502, placement)));
    }

    public static void _AdVideoShow(string placement)
    {
        KVUAudio.Mute();
        KorvoSDK.Invoke(0x504, placement);
    }

    public static void _AdSplashShow(string placement) => KorvoSDK.Invoke(0x505, placement);

    public static void _AdBannerShow(bool bottom) => Send(0x500, new KVTable { { KVDText.Show, true }, { KVDText.Bottom, bottom } });

    public static void _AdNativeShow(string placement, int width, int height, int x, int y) => Send(0x508, new KVTable
    {
        { KVDText.Show, true }, { KVDText.Placement, placement }, { KVDText.Width, width }, { KVDText.Height, height }, { KVDText.X, x }, { KVDText.Y, y },
    });

    /// <returns>True only the first time in a run.</returns>
    public bool _AdStartLoadADS()
    {
        if (hasLoadedAds) return false;
        // Sent before the flag is set, so a request that throws can be tried again by the next
        // call.
        KorvoSDK.Invoke(0x520);
        return hasLoadedAds = true;
    }

    /// <summary>What a thousand videos bring, times 1000.</summary>
    public static int _AdVideoECPM() => Ecpm(0x513);

    /// <summary>The same for interstitials.</summary>
    public static int _AdNgsECPM() => Ecpm(0x514);

    public static void _IapLoadReview() => KorvoSDK.Invoke(0x620);

    public static string GetOnlineConfig(string? key) => KorvoSDK.Invoke(0x300, key);

    /// <summary>
    /// A name without an entry gives 0.
    /// </summary>
    public static int OPSGetUserProperty(string name) => KVDUserData.GetInstance().m_DynamicUserPropertyDics.GetValueOrDefault(name);

    /// <summary>A table for the log, in the order of its keys.</summary>
    public static string GetSortLayout(KVTable table) =>
        string.Join(KVDText.LineEnd, table.OrderBy(entry => entry.Key, StringComparer.Ordinal).Select(entry => $"{entry.Key}: {entry.Value}"));

    /// <summary>Tells whoever tests the pages which items a list shows.</summary>
    public void RefreshPoco(string node, IEnumerable<string> ids)
    {
        if (!KorvoSDK.UTGetGameDebug()) return;
        string joined = string.Join(KVDText.Separator, ids);
        // An empty list leaves the node's entry as it was, but the notice below goes out all the
        // same.
        if (joined.Length > 0) shownItems[node] = joined;
        KorvoSDK.Raise(0x122, KVDText.Default);
    }

    public static void _GaEvent(KVTable table)
    {
        string json = KVUtil.GetJsonByHashtable(table);
        KorvoSDK.Invoke(0x400, json);
        KVOQuelboMgr.Instance.TrackEventFromJson(json);
    }

    public static void _GaUserEvent(string json)
    {
        if (json.Length == 0) return;
        KorvoSDK.Invoke(0x401, json);
        KVOQuelboMgr.Instance.SetUserProperties(json);
    }

    public static void _GaFirebaseEvent(string name) => KVOFirebaseMgr.Instance.LogEvent(name);

    public static void _GaAdjustEvent(string token)
    {
        if (token.Length > 0) KorvoSDK.Invoke(0x402, token);
    }

    /// <summary>
    /// Logs first, so even an empty token, which _GaAdjustEvent does not send, leaves a line.
    /// </summary>
    public static void _GaAdjustEvent_SDK(string token)
    {
        KVLog.Log_Adjust("event ", token);
        _GaAdjustEvent(token);
    }

    public static void _GaAdjustEvent_Auto(string token)
    {
        KVLog.Log_AutoEvent("attribution event " + token);
        _GaAdjustEvent(token);
    }

    public static void _GaAdjsutCustom(string token, KVTable table)
    {
        // A copy, so that the token does not turn up in the caller's table. A token already in
        // that table wins over the argument, because TryAdd does not overwrite.
        var request = new KVTable(table);
        request.TryAdd(KVDText.Token, token);
        Send(0x408, request);
    }

    internal static void Send(int code, KVTable table) => KorvoSDK.Invoke(code, KVUtil.GetJsonByHashtable(table));

    private static bool IsYes(int code, string placement) => KorvoSDK.Invoke(code, placement) == KVDText.Yes;

    /// <summary>
    /// Keeps thousandths in an int: 1.005 becomes 1005, 1.2345 becomes 1234. In double, 1.005 *
    /// 1000 falls just short of 1005 and would be cut to 1004, hence decimal. The limit of 2147483
    /// keeps the product inside an int; negative values become 0.
    /// </summary>
    private static int Ecpm(int code) => (int)((decimal)Math.Clamp(KVUtil.ParseDouble(KorvoSDK.Invoke(code)), 0, int.MaxValue / 1000) * 1000);
}
