namespace HammerHatch.Sdk;

// Builds that the publisher makes.
public static partial class KVDText
{
    public const string AndroidMax = "android_max"; // platform string of the Android build
    public const string Android = "android"; // marker, platform tag
    public const string Ios = "ios"; // marker, platform tag of both iPhone tests
    public const string Amazon = "amazon";
    public const string Dt = "dt";
    public const string Rustore = "rustore";
    public const string Tiktok = "tiktok"; // marker, string, tag, analytics store name
    public const string Weixin = "weixin";
    public const string Douyin = "douyin";
    public const string Windows = "windows";
}
