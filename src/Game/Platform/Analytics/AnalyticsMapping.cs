namespace HammerHatch.Platform;

/// <summary>
/// Counts that are worth an event. Lists that belong together have the same order: what is counted, the event's name, its token. Some
/// names tell another number than what is counted; reports are compared by them, so they stay.
/// </summary>
public static class AnalyticsMapping
{
    public static readonly int[] mapingTargetLoginCount = [1, 2, 3, 4, 5, 6, 7, 15, 30];
    public static readonly string[] mappingEventLogin =
        ["User_Login_1", "User_Login_2", "User_Login_3", "User_Login_4", "User_Login_5", "User_Login_6", "User_Login_7", "User_Login_15", "User_Login_30"];

    public static readonly int[] mappingTargetAdRewardedCountDaily = [1, 5, 7, 10, 20];
    public static readonly string[] mappingEventAdRewardedCount = ["Ad_Rewarded_1", "Ad_Rewarded_5", "Ad_Rewarded_10", "Ad_Rewarded_15", "Ad_Rewarded_20"];

    public static readonly int[] mappingTargetAdInterstitialCountDaily = [1, 5, 7, 10, 20];
    public static readonly string[] mappingEventAdInterstitialCountFirebase = ["Ad_Interstitial_1", "Ad_Interstitial_5", "Ad_Interstitial_10", "Ad_Interstitial_15", "Ad_Interstitial_20"];

    // In seconds of play.
    public static readonly int[] mappingTargetPlayTimeNewUser = [600, 1200, 1800];
    public static readonly string[] mappingEventPlaytimeNewUser = ["Playtime_10m_New_User", "Playtime_20m_New_User", "Playtime_30m_New_User"];
    public static readonly int[] mappingTargetPlaytimeTotal = [12600, 25200, 48000];
    public static readonly string[] mappingEventPlaytimeTotal = ["Playtime_210m_User", "Playtime_420m_User", "Playtime_800m_User"];

    public static readonly int[] mappingTargetLevelCompleteX = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 15, 20, 25, 30, 40];

    public static string[] mappingEventLoginAdjust => AttributionTokens.Current.login;

    public static string[] mappingEventAdRewardedCountAdjust => AttributionTokens.Current.adRewardedDaily;

    public static string[] mappingEventAdInterstitialCountAdjust => AttributionTokens.Current.adInterstitialDaily;

    public static string[] mappingEventPlaytimeNewUserAdjust => AttributionTokens.Current.playTimeNewUser;

    public static string[] mappingEventPlaytimeTotalAdjust => AttributionTokens.Current.playTimeTotal;

    public static string[] mappingEventLevelCompleteXAdjust => AttributionTokens.Current.levelComplete;

    /// <summary>What stands beside a count in another list; null where the count is worth nothing.</summary>
    internal static string? Beside(int[] targets, int count, string[] values) => Array.IndexOf(targets, count) is >= 0 and var row ? values.ElementAtOrDefault(row) ?? "" : null;
}

public static class AnalyticsUtility
{
    /// <summary>The store behind the name of the program that installed the game.</summary>
    public static string GetStoreName(string? installer) => installer switch
    {
        "com.android.vending" => "Google Play",
        "com.amazon.venezia" => "Amazon Appstore",
        "com.apple.appstore" => "Apple App Store",
        _ => "Unknown",
    };

    /// <summary>Tells once that the player's purchases have come to a sum.</summary>
    public static void OnTrackIAPTotalValue(Action tier10, Action tier20, Action tier50, Action tierMax)
    {
        UserAnalytics data = AnalyticsControl.userdata;
        switch ((int)data.iapTotalRevenue)
        {
            case <= 0: break;
            case < 10: Once(data.iapTier10, tier10, () => data.iapTier10 = true); break;
            case < 20: Once(data.iapTier20, tier20, () => data.iapTier20 = true); break;
            case < 50: Once(data.iapTier50, tier50, () => data.iapTier50 = true); break;
            default: Once(data.iapTierMax, tierMax, () => data.iapTierMax = true); break;
        }

        static void Once(bool isDone, Action tell, Action done)
        {
            if (isDone) return;
            tell();
            done();
        }
    }
}
