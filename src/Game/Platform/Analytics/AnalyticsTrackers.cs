/*
 * Turns moments of play, such as launches, logins, ads, purchases and finished levels, into log
 * lines for three services. Callers report a moment through an OnTrack method; the first two
 * trackers read the counts from the shared AnalyticsControl.userdata, and their lines end in
 * GLog.Log. Plain events are told whenever their conditions hold, while counted ones go through
 * TellAt, which matches the count against a list in AnalyticsMapping. The attribution tracker adds
 * a token to each name. Since counts and daily flags are read during the call, what the caller has
 * updated beforehand decides what is told.
 */
using System.Globalization;

namespace HammerHatch.Platform;

/// <summary>Writes down what the first service would hear.</summary>
public sealed class AnalyticsControlFirebase : Component
{
    /// <summary>
    /// Fetched anew on each access, so a userdata object that is put in place later is seen at
    /// once.
    /// </summary>
    private static UserAnalytics Data => AnalyticsControl.userdata;

    public void OnTrackLaunch() => Tell("Launch_Count");

    public void OnTrackLanding() => Tell("User_Login_Loading");

    public void OnTrackRegister() => Tell("Launch_User");

    public void OnTrackInitDone() => Tell("User_Login_Loading_Done");

    /// <summary>
    /// Goes by loginDay, which ResetDaily raises, so several logins on one day look up the same
    /// row.
    /// </summary>
    public void OnTrackRetention() => TellAt(AnalyticsMapping.mapingTargetLoginCount, Data.loginDay, AnalyticsMapping.mappingEventLogin);

    public void OnTrackRewardedSelect() => Tell("Ad_Rewarded_Click_Total");

    public void OnTrackRewardedDone()
    {
        Tell("Ad_Rewarded_Count");
        Tell("Ad_Rewarded_User_Daily");
        // Looks the count up by its row: 7 rewarded ads today stand in row 2, which gives
        // "Ad_Rewarded_10", and 8 stand in no row and tell nothing.
        TellAt(AnalyticsMapping.mappingTargetAdRewardedCountDaily, Data.adRewardedCountDaily, AnalyticsMapping.mappingEventAdRewardedCount);
    }

    public void OnTrackInterstitialDone()
    {
        Tell("Ad_Interstitial_Count");
        // Told only while the daily flag is still false; a caller that sets the flag before this
        // call silences the line until ResetDaily clears it.
        if (!Data.isFinishAdInterstitialDaily) Tell("Ad_Interstitial_User_Daily");
        TellAt(AnalyticsMapping.mappingTargetAdInterstitialCountDaily, Data.adInterstitialCountDaily, AnalyticsMapping.mappingEventAdInterstitialCountFirebase);
    }

    public void OnTrackAdRewardedCloseUser()
    {
        if (Data.isFinishAdRewardedDaily) Tell("Ad_Rewarded_Close_User_Daily");
    }

    public void OnTrackPurchase()
    {
        if (!Data.isPayDaily) Tell("IAP_User_Daily");
        // Reads the summed revenue, so a purchase counts here only if it was added before. The sum
        // is cut to whole dollars: 12.5 becomes 12 and tells "IAP_10_20", then iapTier20 is set
        // and that range stays silent.
        AnalyticsUtility.OnTrackIAPTotalValue(() => Tell("IAP_0_10"), () => Tell("IAP_10_20"), () => Tell("IAP_20_50"), () => Tell("IAP_50"));
    }

    /// <summary>
    /// Every level gets a name of its own, without a list of thresholds. The invariant culture
    /// keeps the name the same whatever the device's language.
    /// </summary>
    public void OnTrackLevelComplete(int level) => Tell("Level_Complete_" + level.ToString(CultureInfo.InvariantCulture));

    private static void TellAt(int[] targets, int count, string[] names)
    {
        // Beside gives null for a count that is no threshold, and the pattern lets just that case
        // drop out. An empty string still passes.
        if (AnalyticsMapping.Beside(targets, count, names) is { } name) Tell(name);
    }

    private static void Tell(string name) => GLog.Log("=== AnalyticsControl: log firebase event: " + name);
}

/// <summary>Writes down what the attribution service would hear: each event with its token.</summary>
public sealed class AnalyticsControlAdjust : Component
{
    private const string LaunchLine = "Adjust_Launch_Count";

    private static UserAnalytics Data => AnalyticsControl.userdata;

    public void OnTrackLaunch() => Tell(LaunchLine);

    public void OnTrackLanding() => Tell("Adjust_User_Login_Loading");

    public void OnTrackRegister() => Tell("Adjust_Launch_User");

    public void OnTrackInitDone() => Tell("Adjust_User_Login_Loading_Done");

    /// <summary>
    /// Goes by loginCount, which ResetDaily leaves alone, and not by loginDay as the Firebase
    /// tracker does, so the two can reach a threshold at different times.
    /// </summary>
    public void OnTrackRetention() => TellAt(AnalyticsMapping.mapingTargetLoginCount, Data.loginCount, AnalyticsMapping.mappingEventLoginAdjust, "Adjust_User_Login_X");

    public void OnTrackRewardedDone()
    {
        if (Data.isFinishAdRewardedDaily) Tell("Adjust_Ad_Rewarded_User_Daily");
        Tell("Adjust_Ad_Rewarded_Count");
        TellAt(AnalyticsMapping.mappingTargetAdRewardedCountDaily, Data.adRewardedCountDaily, AnalyticsMapping.mappingEventAdRewardedCountAdjust, "Adjust_Ad_Rewarded_X");
    }

    public void OnTrackInterstitialDone()
    {
        Tell("Adjust_Ad_Interstitial_Count");
        TellAt(AnalyticsMapping.mappingTargetAdInterstitialCountDaily, Data.adInterstitialCountDaily, AnalyticsMapping.mappingEventAdInterstitialCountAdjust, "Adjust_Ad_Interstitial_X");
    }

    public void OnTrackPurchase()
    {
        if (!Data.isPayDaily) Tell("Adjust_IAP_User_Daily", AttributionTokens.Current.Of("Adjust_Launch_User"));
        AnalyticsUtility.OnTrackIAPTotalValue(() => Tell("Adjust_IAP_0_10"), () => Tell("Adjust_IAP_10_20"), () => Tell("Adjust_IAP_20_50"), () => Tell("Adjust_IAP_50"));
        Tell("", AttributionTokens.Current.Of(LaunchLine));
    }

    /// <summary>
    /// Levels 1 to 10 each have a row, later ones only where listed: 15 is row 10, while 11 to 14
    /// tell nothing.
    /// </summary>
    public void OnTrackLevelComplete(int level) => TellAt(AnalyticsMapping.mappingTargetLevelCompleteX, level, AnalyticsMapping.mappingEventLevelCompleteXAdjust, "Adjust_Level_Complete_X");

    public void OnTrackPlayTime(bool isFirstDay, int seconds)
    {
        AnalyticsControl.LogPlayTime(isFirstDay);
        // Thresholds are met by equality: 600 seconds tell the first row, 601 tell nothing. The
        // caller's steps must land on the listed seconds.
        if (isFirstDay) TellAt(AnalyticsMapping.mappingTargetPlayTimeNewUser, seconds, AnalyticsMapping.mappingEventPlaytimeNewUserAdjust, "Adjust_Playtime_New_User_X");
        TellAt(AnalyticsMapping.mappingTargetPlaytimeTotal, seconds, AnalyticsMapping.mappingEventPlaytimeTotalAdjust, "Adjust_Playtime_Total_X");
    }

    private static void TellAt(int[] targets, int count, string[] tokens, string key)
    {
        // A threshold without a token yields "" and is still written: with no login tokens, the
        // 7th login gives "Adjust_User_Login_X=".
        if (AnalyticsMapping.Beside(targets, count, tokens) is { } token) Tell(key, token);
    }

    /// <summary>
    /// Finds the token by the event's own name; a name missing from the asset's lines gets "" and
    /// is logged all the same.
    /// </summary>
    private static void Tell(string line) => Tell(line, AttributionTokens.Current.Of(line));

    private static void Tell(string key, string token) => GLog.Log("=== AnalyticsControl: log adjust event: " + key + "=" + token);
}

/// <summary>The third service hears of nothing but play time, and that only in the log.</summary>
public sealed class AnalyticsControlMeta : Component
{
    private Dictionary<string, int>? trackRetryCount;

    public void InitFB() => trackRetryCount = [];

    public void OnTrackPlayTime(bool isFirstDay) => AnalyticsControl.LogPlayTime(isFirstDay);
}
