namespace HammerHatch.Sdk;

// Advertisements: what the native part answers, and fixed placements.
public static partial class KVDText
{
    public const string AdShown = "show"; // reply kind
    public const string AdFailed = "cancel"; // reply kind
    public const string AdCompleted = "success"; // reply kind
    public const string SplashStart = "ad_splash"; // splash placement
    public const string SplashReturn = "ad_splash_return"; // splash placement
    public const string InterstitialVideo = "ad_ngs_video"; // placement of "ngs_video"
    public const string AnyVideo = "v_any"; // fallback placement of videos
    public const string BannerItem = "banner_shown"; // item id of the banner's success event
}
