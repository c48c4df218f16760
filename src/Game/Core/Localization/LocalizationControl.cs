namespace HammerHatch.Core;

/// <summary>
/// Which language the game speaks: the one chosen by the player, the device's own at the first start, or one set for this run
/// only. Main thread only.
/// </summary>
public static class LocalizationControl
{
    /// <summary>Where the chosen language's code is kept.</summary>
    public const string LanguagePreferenceKey = "loc";

    private static readonly List<Action> listeners = [];
    private static bool hasRuntimeLanguageOverride;
    private static LanguageType runtimeLanguageOverride;

    /// <summary>Counts the wishes for a language: a switch that ends after a newer wish changes nothing any more.</summary>
    private static int wish;

    /// <summary>Raised after texts and fonts have changed, in the order in which the listeners came.</summary>
    public static event Action LanguageChanged
    {
        // Hundreds of labels come and go with each page; they leave in the order in which they came.
        add => listeners.Add(value);
        remove => listeners.Remove(value);
    }

    /// <summary>The code of the override, else the stored one as it is, else "en".</summary>
    public static string GetActiveLanguageCode()
    {
        if (hasRuntimeLanguageOverride) return CodeOf(runtimeLanguageOverride);
        string stored = Preferences.GetString(LanguagePreferenceKey);
        return stored.Length > 0 ? stored : nameof(LanguageType.en);
    }

    /// <summary>Sets the language of this run without loading anything.</summary>
    public static void SetRuntimeLanguageOverride(LanguageType language)
    {
        wish++;
        hasRuntimeLanguageOverride = true;
        runtimeLanguageOverride = language;
    }

    /// <summary>Goes back to the stored language and forgets all listeners.</summary>
    public static void ResetRuntimeLanguageOverride()
    {
        SetRuntimeLanguageOverride(LanguageType.en);
        hasRuntimeLanguageOverride = false;
        listeners.Clear();
    }

    /// <summary>
    /// Switches the language for this run, once its texts and fonts are loaded; until then the game goes on in the old one. False
    /// where something cannot be had, and the old language stays; also where another one was chosen meanwhile.
    /// </summary>
    public static async Task<bool> ApplyRuntimeLanguageOverride(LanguageType language)
    {
        if (!FontManager.TryGetInstance(out _))
        {
            GLog.LogError("=== LocalizationControl: FontManager 尚未初始化 ===");
            return false;
        }

        int mine = ++wish;
        string code = CodeOf(language);
        Dictionary<string, LocalizationArgs>? texts = null;
        FontGroup? fonts = null;
        try
        {
            texts = await LocalizationResolver.LoadAsync(code);
            if (texts != null && mine == wish) fonts = await FontManager.LoadGroupAsync(code);
        }
        catch (Exception exception) { GLog.LogError(exception.Message); }
        if (mine != wish) return false;
        if (texts == null || fonts == null)
        {
            GLog.LogError($"=== LocalizationControl: 加载语言失败：{code} ===");
            return false;
        }

        hasRuntimeLanguageOverride = true;
        runtimeLanguageOverride = language;
        LocalizationResolver.Use(texts, code);
        if (FontManager.TryGetInstance(out FontManager? manager)) manager.Use(fonts);
        RaiseLanguageChanged();
        return true;
    }

    /// <summary>Switches the language and remembers it for the next start.</summary>
    public static async Task<bool> ApplyUserLanguage(LanguageType language)
    {
        if (!await ApplyRuntimeLanguageOverride(language)) return false;
        Preferences.SetString(LanguagePreferenceKey, CodeOf(language));
        Preferences.Save();
        return true;
    }

    /// <summary>At the very first start, chooses the device's language.</summary>
    public static void InitializeRuntimeLocalization()
    {
        if (Preferences.GetString(LanguagePreferenceKey).Length > 0) return;
        GLog.LogFormat("=== Utility : SystemLanguage: {0} ===", Device.Language);
        Preferences.SetString(LanguagePreferenceKey, CodeOf(Device.Language switch
        {
            DeviceLanguage.Chinese or DeviceLanguage.ChineseTraditional => LanguageType.zht,
            DeviceLanguage.ChineseSimplified => LanguageType.zhs,
            DeviceLanguage.Dutch => LanguageType.nl,
            DeviceLanguage.French => LanguageType.fr,
            DeviceLanguage.German => LanguageType.de,
            DeviceLanguage.Italian => LanguageType.it,
            DeviceLanguage.Japanese => LanguageType.ja,
            DeviceLanguage.Korean => LanguageType.ko,
            DeviceLanguage.Portuguese => LanguageType.pt,
            DeviceLanguage.Russian => LanguageType.ru,
            DeviceLanguage.Spanish => LanguageType.es,
            DeviceLanguage.Thai => LanguageType.th,
            _ => LanguageType.en,
        }));
    }

    /// <summary>No build forces a language.</summary>
    public static bool TryGetForcedDevelopmentLanguage(out LanguageType language)
    {
        language = LanguageType.en;
        return false;
    }

    private static string CodeOf(LanguageType language) => Enum.GetName(language) ?? nameof(LanguageType.en);

    private static void RaiseLanguageChanged()
    {
        // A listener may bring or take others; one that fails must not leave the rest in the old language.
        foreach (Action listener in listeners.ToArray())
        {
            try { listener(); }
            catch (Exception exception) { Log.Exception(exception); }
        }
    }
}
