/*
 * Forwards start-up settings, events and player properties to the KVOIQuelbo held in
 * KVOQuelboBridge.Instance, and drops them while none is set. Init and SetUserProperties act only
 * on the three mini-game platforms, while TrackEventFromJson depends on the bridge alone. An event
 * arrives as one JSON text, from which TryExtractEventId cuts the name by position, with
 * SkipBlanks and FindClosingQuote, and leaves the rest as properties. The bridge must be filled
 * before Init, which does not try again later.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>The analytics service of mini-game builds.</summary>
public interface KVOIQuelbo
{
    void Init(KVOQuelboMgr.Config? config);

    void TrackEvent(string? eventName, string? propertiesJson);

    void SetUserProperties(string? propertiesJson);
}

/// <summary>Holds the one that the build brings.</summary>
public static class KVOQuelboBridge
{
    public static KVOIQuelbo? Instance { get; set; }
}

/// <summary>Passes events on to the analytics service of mini-game builds.</summary>
public sealed class KVOQuelboMgr : KVSingleton<KVOQuelboMgr>
{
    public sealed class Config
    {
        public string AppId { get; init; } = KVDText.Default;

        public string PkgName { get; init; } = KVDText.Default;

        public string CurrentVersion { get; init; } = KVDText.Default;

        public string Store { get; init; } = KVDText.Default;

        public string RequestUrl { get; init; } = KVDText.Default;

        public string RegUrl { get; init; } = KVDText.Default;

        public string FidUrl { get; init; } = KVDText.Default;
    }

    public static bool IsEnabled() => KorvoSDK.UTIsTiktok() || KorvoSDK.UTIsWeixin() || KorvoSDK.UTIsDouyin();

    public void Init()
    {
        // Past this check one of the three platforms is certain, so the last branch of Store below
        // stands for Douyin alone.
        if (!IsEnabled()) return;
        KVMiniGameAnalytics settings = KVHost.Settings.miniGameAnalytics;
        KVMiniGameAddresses addresses = KorvoSDK.UTIsTiktok() ? settings.tiktok : settings.others;
        KVOQuelboBridge.Instance?.Init(new Config
        {
            AppId = KVOPStrategy.Instance.m_QuelboAppId, PkgName = KVOPStrategy.Instance.m_GameAppId, CurrentVersion = settings.version,
            Store = KorvoSDK.UTIsTiktok() ? KVDText.Tiktok : KorvoSDK.UTIsWeixin() ? KVDText.Weixin : KVDText.Douyin,
            RequestUrl = addresses.requestUrl, RegUrl = addresses.regUrl, FidUrl = addresses.fidUrl,
        });
    }

    public void TrackEventFromJson(string json)
    {
        if (json.Length > 0 && TryExtractEventId(json, out string name, out string? properties)) KVOQuelboBridge.Instance?.TrackEvent(name, properties);
    }

    public void SetUserProperties(string propertiesJson)
    {
        if (IsEnabled()) KVOQuelboBridge.Instance?.SetUserProperties(propertiesJson);
    }

    /// <summary>Cuts the event's name out of its JSON, without reading the rest.</summary>
    /// <param name="propertiesJson">What is left; null for nothing.</param>
    public static bool TryExtractEventId(string json, out string eventName, out string? propertiesJson)
    {
        (eventName, propertiesJson) = ("", json);
        // The colon is sought from the key onwards, so those of earlier pairs do not count; -1
        // means that either is missing.
        int key = json.IndexOf(KVDText.EventNameSearch, StringComparison.Ordinal), colon = key < 0 ? -1 : json.IndexOf(':', key);
        if (colon < 0) return false;
        int open = SkipBlanks(json, colon + 1, 1);
        if (open >= json.Length || json[open] != '"') return false;
        int close = FindClosingQuote(json, open + 1);
        if (close < 0) return false;
        eventName = json[(open + 1)..close];

        // The pair goes with the comma before it, or else with the one behind it.
        int before = SkipBlanks(json, key - 1, -1), after = SkipBlanks(json, close + 1, 1);
        (int from, int to) = before >= 0 && json[before] == ',' ? (before, close + 1) : after < json.Length && json[after] == ',' ? (key, after + 1) : (key, close + 1);
        // With K as the key, both {"a":1,"K":"go"} and {"K":"go","a":1} become {"a":1}; a lone
        // pair has no comma to take along.
        propertiesJson = json.Remove(from, to - from).Trim();
        if (propertiesJson == KVDText.NoProperties) propertiesJson = null;
        // An empty name is a failure too, though its pair is already cut out; the earlier exits
        // hand the JSON back whole.
        return eventName.Length > 0;
    }

    /// <summary>
    /// Walks forwards with step 1 and backwards with -1. The result can be -1 or the text's length,
    /// so it must be checked before it is used as an index.
    /// </summary>
    private static int SkipBlanks(string text, int at, int step)
    {
        while (at >= 0 && at < text.Length && char.IsWhiteSpace(text[at])) at += step;
        return at;
    }

    /// <summary>
    /// Starts behind the opening quote. A backslash skips the character after it, so an escaped
    /// quote does not end the name; -1 when the text runs out first.
    /// </summary>
    private static int FindClosingQuote(string text, int at)
    {
        for (; at < text.Length; at++)
        {
            if (text[at] == '\\') at++;
            else if (text[at] == '"') return at;
        }
        return -1;
    }
}
