namespace HammerHatch.Sdk.Korvo;

// What the native part knows about the build and the machine. It is asked once for each.
public partial class KorvoSDK
{
    private static readonly Dictionary<int, string> answers = [];

    /// <summary>Whether the game is being debugged.</summary>
    public static bool UTGetGameDebug() => Known(0x318) == KVDText.Yes;

    public static string UTGetSDKPlatfrom() => Known(0x319);

    public static string UTGetVersionCode() => Known(0x307);

    public static string UTGetVersionName() => Known(0x323);

    /// <summary>The device's language with its region: "de-AT".</summary>
    public static string UTGetLanguage() => Known(0x303);

    public static string UTGetLanguageCode() => Known(0x331);

    public static string UTGetTotalMemory() => Invoke(0x333);

    public static string CloudArchiveGetUserId() => Invoke(0x2517);

    public static bool UTIsAndroid() => Is(KVDText.Android);

    public static bool UTIsIOS() => Is(KVDText.Ios);

    public static bool UTIsAmazon() => Is(KVDText.Amazon);

    public static bool UTIsDT() => Is(KVDText.Dt);

    public static bool UTIsRustore() => Is(KVDText.Rustore);

    public static bool UTIsTiktok() => Is(KVDText.Tiktok);

    public static bool UTIsWeixin() => Is(KVDText.Weixin);

    public static bool UTIsDouyin() => Is(KVDText.Douyin);

    /// <summary>Whether a Windows player runs the game; a simulated phone on Windows is none.</summary>
    public static bool UTIsWindows() => Device.Platform == DevicePlatform.Desktop && OperatingSystem.IsWindows();

    /// <summary>A value that the publisher can change at any time; empty where there is none.</summary>
    public static string UTGetOnlineConfig(string? key) => KVUInvoke.GetOnlineConfig(key);

    public static string UTGetOnlineCountryCode() => Invoke(0x336);

    public static bool UTGetAppInstall(string package) => Invoke(0x321, package) == KVDText.Yes;

    public static void UTCopyToClip(string text) => Invoke(0x312, text);

    /// <summary>The true time; 0 while it is unknown, as for a moment after the device has slept.</summary>
    public static long UTGetUtcTime() => KVUTime.Instance.GetSureUTCTime();

    public static long UTGetLocalTime() => KVUTime.Instance.GetLocalTime();

    public static bool UTHasVibrator() => Invoke(0x2901) == KVDText.Yes;

    public static bool UTIsAmplitudeControl() => Invoke(0x2902) == KVDText.Yes;

    public static void UTVibratePattern(string? pattern) => Invoke(0x2900, pattern);

    public static void UTVibrator(short strength) => Invoke(0x2910, KVUtil.Text(strength));

    /// <summary>Another native part knows other things.</summary>
    internal static void ForgetAnswers() => answers.Clear();

    private static bool Is(string marker) => UTGetSDKPlatfrom().Contains(marker, StringComparison.Ordinal);

    private static string Known(int code)
    {
        if (!answers.TryGetValue(code, out string? answer)) answers[code] = answer = Invoke(code);
        return answer;
    }
}
