/*
 * Passes online settings for advertisement tracking and publisher events to the native part, and
 * counts play time for players from one network. For the counting, Prepare reads from the player
 * data whether the player is already known, Start listens for attribution data if not, and Tick
 * adds up the active time and sends the reports. Prepare has to come before Start, or a known
 * player is treated as unknown.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Sets the attribution service up from the online configuration.</summary>
public sealed class KVOAdjustMgr : KVSingleton<KVOAdjustMgr>
{
    /// <summary>Says whether advertisements are tracked for this player.</summary>
    public void InitAdjustMopubEvent()
    {
        string condition = KVUInvoke.GetOnlineConfig(KVDConstant.GetAdjustAdTrackMopub());
        KVLog.Log_Adjust("advertisements are tracked if ", condition);
        // Without a condition the native part is told neither yes nor no.
        if (condition.Length > 0) KorvoSDK.Invoke(0x416, KVOPSCondition.Instance.AnalyzingCondition(condition, null) ? KVDText.Yes : KVDText.No);
    }

    /// <summary>Names the publisher's events of the player's country, or those for all others.</summary>
    public void InitAdjustFixedEvent()
    {
        string country = KorvoSDK.UTGetOnlineCountryCode(), online = country.Length == 0 ? "" : KVUInvoke.GetOnlineConfig(KVDConstant.GetAdjustAdTrackPublisher());
        KVLog.Log_Adjust("publisher events for '", country, "': ", online);
        if (online.Length == 0) return;
        OrderedDictionary<string, string> tokens = KVUtil.ParseDic(online);
        var found = new KVTable();
        // The country's own token wins; a missing or empty one gives way to the entry for "all".
        foreach (string kind in new[] { KVDText.KindA, KVDText.KindB, KVDText.KindC })
            found.AddText("token" + kind, tokens.GetValueOrDefault(country + kind) is { Length: > 0 } own ? own : tokens.GetValueOrDefault("all" + kind));
        KVUInvoke.Send(0x516, found);
    }
}

/// <summary>Measures how long players of one network truly play, and reports every five minutes of it.</summary>
public sealed class MistplayTimeTrackingAdjust : KVSingleton<MistplayTimeTrackingAdjust>
{
    private const float ReportSeconds = 300, IdleSeconds = 30;

    private readonly string run = Guid.NewGuid().ToString();
    private float played, nextReport = ReportSeconds;
    private double lastPress;
    private bool isActive = true, isEnabled;

    public void Prepare() => isEnabled = KVDUserData.GetInstance().mistplayAttribution == 1;

    public void Start()
    {
        if (!isEnabled) KVUCallback.Instance.AddListener(0x410, OnAttributionData);
        KorvoSDK.GAAdjustTrackSubsessionStart();
    }

    public void Tick()
    {
        if (!isEnabled) return;
        if (isActive)
        {
            // More than 30 seconds without a press stop the clock, but the seconds up to then stay
            // counted.
            if (Time.Now - lastPress > IdleSeconds) isActive = false;
            else played += Time.UnscaledDelta;
        }
        // Checked after the time is added, so the tick of a press that ends an idle spell is not
        // counted itself.
        if (EngineRuntime.Current.Input.Pressed) (lastPress, isActive) = (Time.Now, true);
        if (played <= nextReport) return;
        // Reckoned from the time played, not from the last limit: a report at 300.2 seconds puts
        // the next one past 600.2.
        nextReport = played + ReportSeconds;
        SendPlayTimeReport();
    }

    /// <summary>After a pause only a press counts.</summary>
    public void Pause() => isActive = false;

    public void OnAttributionData(string? network)
    {
        isEnabled = string.Equals(network, KVDText.Mistplay, StringComparison.OrdinalIgnoreCase);
        // Only a match is stored. Another network switches the counting off for this run but
        // leaves the stored mark alone.
        if (isEnabled) KVDUserData.GetInstance().mistplayAttribution = 1;
    }

    private void SendPlayTimeReport()
    {
        string token = GetPlayTimeToken();
        // Tick has already moved the limit, so the next try comes after another 300 seconds of
        // play.
        if (token.Length == 0)
        {
            KVLog.Log_Event("there is no event ", KVDText.PlayTimeName);
            return;
        }
        KVUInvoke.Send(0x411, new KVTable
        {
            { KVDText.Token, token }, { KVDText.PlayTime, KVUTime.TimestampToDateString(KVUTime.GetTimestampToLocal()) }, { KVDText.PlayRun, run }, { KVDText.PlayValue, KVDText.PlayFixed },
        });
    }

    private static string GetPlayTimeToken() => KVOPStrategy.Instance.GetAdjustToken(KVDText.PlayTimeName);
}
