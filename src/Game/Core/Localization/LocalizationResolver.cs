using System.Globalization;

namespace HammerHatch.Core;

/// <summary>The texts of the active language by key. Main thread only.</summary>
public static class LocalizationResolver
{
    private const string MAPPING_PLACEHOLDER_FORMAT = "<map:{0}>";

    private static Dictionary<string, LocalizationArgs> entries = new(StringComparer.Ordinal);
    private static bool isLoaded, hasLoggedEarlyAccess;
    private static string loadedLanguage = "";

    /// <summary>
    /// Loads the texts of the active language. False, and the old ones stay, where there are none; also where another language
    /// became the active one meanwhile.
    /// </summary>
    public static async Task<bool> ReloadAsync()
    {
        string code = LocalizationControl.GetActiveLanguageCode();
        Dictionary<string, LocalizationArgs>? loaded = await LoadAsync(code);
        if (loaded == null || code != LocalizationControl.GetActiveLanguageCode()) return false;
        Use(loaded, code);
        return true;
    }

    /// <summary>Always refused: a load that blocks would stop the picture.</summary>
    public static bool Reload()
    {
        GLog.LogError("=== LocalizationResolver: Player 中禁止同步加载本地化，请使用 ReloadAsync ===");
        return false;
    }

    public static void ResetRuntimeState()
    {
        entries = new(StringComparer.Ordinal);
        isLoaded = hasLoggedEarlyAccess = false;
        loadedLanguage = "";
    }

    /// <summary>The text of a key; empty where there is none, or while the active language is not loaded.</summary>
    public static string GetLocalization(string? key) => GetLocalization(key, null);

    /// <summary>The same with parameters, which stand in the text as "{0}", "{1}", … Without any, braces stay as they are.</summary>
    public static string GetLocalization(string? key, string[]? dynamicParams)
    {
        if (!isLoaded || !string.Equals(loadedLanguage, LocalizationControl.GetActiveLanguageCode(), StringComparison.OrdinalIgnoreCase))
        {
            if (!hasLoggedEarlyAccess) GLog.LogError("=== LocalizationResolver: 本地化尚未完成异步初始化，请检查 InitManager 的 preset.localization 阶段 ===");
            hasLoggedEarlyAccess = true;
            return "";
        }
        if (key == null || !entries.TryGetValue(key, out LocalizationArgs? entry))
        {
            GLog.LogError("=== LocalizationUtility: 找不到 key : " + key + " 请检查本地化资源 ===");
            return "";
        }

        string text = entry.content;
        if (text.Length == 0) return "";
        for (int i = 0; i < entry.mappingList?.Count; i++)
        {
            string place = string.Format(CultureInfo.InvariantCulture, MAPPING_PLACEHOLDER_FORMAT, i);
            text = text.Replace(place, GetLocalization(entry.mappingList[i]), StringComparison.Ordinal);
        }
        if (dynamicParams is not { Length: > 0 }) return text;
        try { return string.Format(CultureInfo.InvariantCulture, text, dynamicParams); }
        catch (FormatException exception)
        {
            GLog.LogError("=== UI Localization: 格式化失败，key: " + key + ", 错误: " + exception.Message + " ===");
            return text;
        }
    }

    /// <summary>The text of a key with its parameters, or the usual form while there is none: for what reads nearly alike everywhere.</summary>
    public static string GetForm(string key, string usual, params string[] parameters) =>
        string.Format(CultureInfo.InvariantCulture, entries.TryGetValue(key, out LocalizationArgs? entry) && entry.content.Length > 0 ? entry.content : usual, parameters);

    /// <summary>A text of a story or a tutorial.</summary>
    public static string GetPlotLocalization(string? key, string[]? dynamicParams) => GetLocalization(key, dynamicParams);

    public static string GetSystemLanguageCode() => LocalizationControl.GetActiveLanguageCode();

    public static string GetDynamicChapterText(int chapter) => WithNumbers("dynamic:chapter_x", chapter);

    public static string GetDynamicChapterShortText(int chapter) => WithNumbers("dynamic:chapter_short_x", chapter);

    public static string GetDynamicChapterProgressText(int current, int total) => WithNumbers("dynamic:chapter_progress_x_y", current, total);

    public static string GetDynamicStageText(int stage) => WithNumbers("dynamic:stage_x", stage);

    /// <summary>A stage by its place in the campaign, such as 3-7.</summary>
    public static string GetDynamicStageText(int chapterID, int levelID) =>
        GetLocalization("dynamic:stage_x", [string.Create(CultureInfo.InvariantCulture, $"{chapterID}-{levelID}")]);

    public static string GetDynamicLevelText(int level) => WithNumbers("dynamic:level_x", level);

    /// <summary>Loads the texts of a language without showing them; null where there are none.</summary>
    internal static async Task<Dictionary<string, LocalizationArgs>?> LoadAsync(string languageCode)
    {
        var target = new Dictionary<string, LocalizationArgs>(StringComparer.Ordinal);
        return await LocalizationRuntimeJsonLoader.MergeIntoAsync(target, languageCode) > 0 ? target : null;
    }

    /// <summary>Puts loaded texts in place.</summary>
    internal static void Use(Dictionary<string, LocalizationArgs> loaded, string languageCode)
    {
        entries = loaded;
        loadedLanguage = languageCode;
        isLoaded = true;
        hasLoggedEarlyAccess = false;
    }

    private static string WithNumbers(string key, params ReadOnlySpan<int> numbers)
    {
        var texts = new string[numbers.Length];
        for (int i = 0; i < texts.Length; i++) texts[i] = numbers[i].ToString(CultureInfo.InvariantCulture);
        return GetLocalization(key, texts);
    }
}
