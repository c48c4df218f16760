namespace HammerHatch.Sdk;

// Names that conditions may ask for beside the fields of the user record.
public static partial class KVDText
{
    public const string Tags = "m_List_TAG"; // tag key
    public const string Tests = "m_ABTestTagList"; // A/B key
    public const string TestPair = ":"; // between test and variant
    public const string Installed = "now_installed"; // app-installed key
    public const string Roll = "now_roll"; // random key and metric
    public const string TodayPurchases = "today_iap_times";
    public const string TodayStarts = "today_lv_times_start";
    public const string TodayWins = "today_lv_times_complete";
    public const string TodayInterstitials = "today_ad_ngs_times";
    public const string TodayVideos = "today_ad_video_times";
    public const string TodayMinutes = "today_online_times";
    public const string Days = "u_day"; // days since install
    public const string OpenDays = "u_day_n";
    public const string Cohort = "u_day_cohort";
    public const string Rfm = "u_rfm";
    public const string Recency = "u_rfm_recency";
    public const string Frequency = "u_rfm_frequency";
    public const string Monetary = "u_rfm_monetary"; // float metric
    public const string Starts3 = "u_lv_times_start_d3";
    public const string Starts7 = "u_lv_times_start_d7";
    public const string Wins3 = "u_lv_times_complete_d3";
    public const string Wins7 = "u_lv_times_complete_d7";
    public const string Percent3 = "now_win_percent_d3"; // completion percent
    public const string Percent7 = "now_win_percent_d7"; // the same for 7 days
    public const string SinceInterstitial = "now_since_ngs"; // seconds
    public const string SinceVideo = "now_since_video"; // seconds
    public const string SinceStart = "now_since_start"; // seconds
    public const string InterstitialEcpm = "now_ecpm_ngs";
    public const string VideoEcpm = "now_ecpm_video";
    public const string VideoReady = "now_video_ready";
    public const string Weekday = "now_weekday";
    public const string Hour = "now_hour";
    public const string WeekLocal = "now_week"; // week of year
    public const string WeekUtc = "now_week_utc"; // the same in UTC
    public const string VersionCode = "now_version";
    public const string NoText = "now_nothing"; // text metric that answers the default text
    public const string Computed = "now_"; // the self-check's "other fixed prefix": all metrics that are no field
    public const string GroupState = "state_"; // + group
    public const string RecentStarts = "c_lv_times_start_pre"; // prefix
    public const string RecentConsumption = "c_lv_consume_pre"; // prefix
    public const string TagList = "u_tag_list"; // list attribute
    public const string TestList = "u_abtest_list"; // list attribute
}
