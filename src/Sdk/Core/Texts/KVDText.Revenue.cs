namespace HammerHatch.Sdk;

// Revenue and attribution. The events of the sums are called like their fields.
public static partial class KVDText
{
    public const string RevenueAd = "ad"; // type in 0x121
    public const string RevenueIap = "iap";
    public const string Currency = "USD"; // fixed currency
    public const string Revenue = "korvo_revenue"; // plain revenue event
    public const string AdRevenueName = "aj_ad_revenue_010"; // attribution name of the loop
    public const string PlayTimeName = "aj_play_time_300"; // attribution name
    public const string LtvName = "aj_ltv_"; // + 90, 45, 20, 10, 5, 2, 1, 0_5, 0_2, 0_1, 0_05
    public const string KindA = "_a"; // suffix after the country; fallback "all_a", JSON key "token_a"
    public const string KindB = "_b"; // the same with b
    public const string KindC = "_c"; // the same with c
    public const string Mistplay = "mistplay"; // network name
    public const string PlayTime = "time";
    public const string PlayRun = "run";
    public const string PlayValue = "value";
    public const string PlayFixed = "300"; // its value
}
