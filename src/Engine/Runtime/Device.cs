using System.Globalization;
using System.Net.NetworkInformation;
using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Runtime;

/// <summary>A language that the system can be set to, as far as the game cares.</summary>
public enum DeviceLanguage
{
    Unknown, Chinese, ChineseSimplified, ChineseTraditional, Dutch, English, French, German, Indonesian, Italian, Japanese, Korean,
    Polish, Portuguese, Russian, Spanish, Thai, Turkish, Ukrainian, Vietnamese,
}

/// <summary>Kinds of machines that the game tells apart.</summary>
public enum DevicePlatform { Desktop, Android, IPhone, Web }

/// <summary>What the machine says about itself.</summary>
public static class Device
{
    /// <summary>What the program runs on; tests and the stand-in for a phone set another one.</summary>
    public static DevicePlatform Platform { get; set; } = DevicePlatform.Desktop;

    /// <summary>Whether it is held in the hand.</summary>
    public static bool IsHandheld => Platform is DevicePlatform.Android or DevicePlatform.IPhone;

    /// <summary>Working memory in megabytes.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Whether some network is connected; tests put their own answer here.</summary>
    public static Func<bool> IsOnline { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>Puts a text where the player can paste it from; set by the window.</summary>
    public static Action<string> CopyText { get; set; } = static _ => { };

    /// <summary>Opens a web page outside the game; set by the window. False where that is not possible, and for anything but a web page.</summary>
    public static Func<Uri, bool> OpenAddress { get; set; } = static _ => false;

    /// <summary>
    /// Tells which colour the next frame shows under the pointer at a place of the virtual screen; set by the window. Null without one.
    /// </summary>
    public static Func<Vector2, Task<Rgba?>> ReadPixel { get; set; } = static _ => Task.FromResult<Rgba?>(null);

    /// <summary>Shows or hides the pointer over the window; set by the window.</summary>
    public static Action<bool> ShowPointer { get; set; } = static _ => { };

    /// <summary>The graphics card as its driver calls it; set by the window.</summary>
    public static string Graphics { get; set; } = "none";

    /// <summary>What the graphics card is reached by, with its version; set by the window.</summary>
    public static string GraphicsInterface { get; set; } = "none";

    /// <summary>The language of the system's own menus when the program was started; tests set another one.</summary>
    public static DeviceLanguage Language { get; set; } = LanguageOf(CultureInfo.CurrentUICulture);

    /// <summary>The language of a culture such as "de-AT" or "zh-Hant-HK". "zh" alone is Chinese of either script.</summary>
    public static DeviceLanguage LanguageOf(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "zh" => ChineseOf(culture.Name),
        "nl" => DeviceLanguage.Dutch,
        "en" => DeviceLanguage.English,
        "fr" => DeviceLanguage.French,
        "de" => DeviceLanguage.German,
        "id" => DeviceLanguage.Indonesian,
        "it" => DeviceLanguage.Italian,
        "ja" => DeviceLanguage.Japanese,
        "ko" => DeviceLanguage.Korean,
        "pl" => DeviceLanguage.Polish,
        "pt" => DeviceLanguage.Portuguese,
        "ru" => DeviceLanguage.Russian,
        "es" => DeviceLanguage.Spanish,
        "th" => DeviceLanguage.Thai,
        "tr" => DeviceLanguage.Turkish,
        "uk" => DeviceLanguage.Ukrainian,
        "vi" => DeviceLanguage.Vietnamese,
        _ => DeviceLanguage.Unknown,
    };

    private static DeviceLanguage ChineseOf(string name)
    {
        string[] parts = name.Split('-');
        if (parts.Contains("Hant")) return DeviceLanguage.ChineseTraditional;
        if (parts.Contains("Hans")) return DeviceLanguage.ChineseSimplified;
        return parts[^1] switch
        {
            "TW" or "HK" or "MO" => DeviceLanguage.ChineseTraditional,
            "CN" or "SG" => DeviceLanguage.ChineseSimplified,
            _ => DeviceLanguage.Chinese,
        };
    }
}
