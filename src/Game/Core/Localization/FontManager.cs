using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>The looks of letters that labels keep in every language.</summary>
public enum LocalizedFontMaterialStyle
{
    /// <summary>The font's own look.</summary>
    Generic = 0,

    /// <summary>Without outline.</summary>
    None = 1,

    /// <summary>With the usual outline.</summary>
    Outline50 = 2,
}

/// <summary>A font with everything that must be there before a label can use it.</summary>
internal sealed record FontGroup(FontAsset Font, FontMaterial Content, FontMaterial None, FontMaterial Outline50);

/// <summary>
/// The font of the active language, and those of other languages for the names of foreign players. Languages share fonts in three
/// groups: "zh" for Chinese, Japanese and Korean, "th" for Thai, "en" for the rest. Main thread only.
/// </summary>
public sealed class FontManager : Singleton<FontManager>
{
    internal const string ContentSuffix = "_content", NoneSuffix = "_material_none", Outline50Suffix = "_material_outline50";

    public static readonly IReadOnlyList<string> SupportedLanguages =
        ["zh", "zhs", "zht", "de", "es", "en", "fr", "it", "ja", "ko", "nl", "pt", "ru", "th", "vi", "tr", "pl", "id", "uk"];

    public static readonly IReadOnlyList<string> ChineseFontLangs = ["zhs", "zht", "ja", "ko"];

    private static readonly Dictionary<string, FontAsset> CachedFontAssetByName = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, FontMaterial> CachedFontMaterialByKey = new(StringComparer.Ordinal);

    /// <summary>The active language's font; null until <see cref="InitFont"/> has ended.</summary>
    public FontAsset? font { get; private set; }

    public FontMaterial? fontMaterialTitle { get; private set; }

    public FontMaterial? fontMaterialContent { get; private set; }

    public FontMaterial? fontMaterialNone { get; private set; }

    public FontMaterial? fontMaterialOutline50 { get; private set; }

    /// <summary>Loads the active language's font and its looks.</summary>
    /// <exception cref="InvalidOperationException">One of them is missing; what was there before stays.</exception>
    public async Task InitFont() => Use(await LoadGroupAsync(LocalizationControl.GetActiveLanguageCode()));

    /// <summary>Lets go of letters that are only kept for speed.</summary>
    public void ResetDynamicFont() => UiSystem.Text.ClearGlyphs();

    /// <summary>The active language's look for a style; null for the generic one.</summary>
    public FontMaterial? GetLocalizedMaterial(LocalizedFontMaterialStyle style) => style switch
    {
        LocalizedFontMaterialStyle.Outline50 => fontMaterialOutline50,
        LocalizedFontMaterialStyle.None => fontMaterialNone,
        _ => null,
    };

    /// <summary>The style that a look stands for, by its name.</summary>
    public static LocalizedFontMaterialStyle ResolveLocalizedMaterialStyle(FontMaterial? material)
    {
        string name = material?.Name ?? "";
        if (name.Contains("MaterialNone", StringComparison.OrdinalIgnoreCase)) return LocalizedFontMaterialStyle.None;
        // The second spelling stands in materials of an earlier day.
        return name.Contains("MaterialOutline50", StringComparison.OrdinalIgnoreCase) || name.Contains("MaterialOutnline50", StringComparison.OrdinalIgnoreCase)
            ? LocalizedFontMaterialStyle.Outline50
            : LocalizedFontMaterialStyle.Generic;
    }

    /// <summary>A code as the game writes it, from what other systems write: "zh_TW" is "zht".</summary>
    public static string NormalizeLanguageCode(string? code)
    {
        if (string.IsNullOrWhiteSpace(code)) return "en";
        string normal = code.Trim().ToLowerInvariant().Replace('_', '-');
        if (normal == "zh") return Device.Language == DeviceLanguage.ChineseTraditional ? "zht" : "zhs";
        if (!normal.StartsWith("zh-", StringComparison.Ordinal)) return normal;
        if (normal.Contains("hant", StringComparison.Ordinal) || EndsIn(normal, "-tw", "-hk", "-mo")) return "zht";
        return normal.Contains("hans", StringComparison.Ordinal) || EndsIn(normal, "-cn", "-sg") ? "zhs" : normal;
    }

    /// <summary>The code in its normal form, or "en" for a language that the game does not speak.</summary>
    public static string CheckContainLanguage(string? code)
    {
        string normal = NormalizeLanguageCode(code);
        return SupportedLanguages.Contains(normal) ? normal : "en";
    }

    /// <summary>The group whose font a language uses: "zh", "th" or "en".</summary>
    public static string GetFontGroupByLanguageCode(string? code)
    {
        string normal = NormalizeLanguageCode(code);
        return ChineseFontLangs.Contains(normal) ? "zh" : normal == "th" ? "th" : "en";
    }

    /// <inheritdoc cref="GetFontGroupByLanguageCode"/>
    public static string GetFont(string? code) => GetFontGroupByLanguageCode(code);

    /// <inheritdoc cref="GetFontGroupByLanguageCode"/>
    public static string GetFontByLanguageCode(string? code) => GetFontGroupByLanguageCode(code);

    /// <summary>Address of the active language's font.</summary>
    public static string GetFontName() => GetFontName(LocalizationControl.GetActiveLanguageCode());

    public static string GetFontName(string? code) => "font_" + GetFontGroupByLanguageCode(code);

    /// <summary>A language's font, if it is loaded already.</summary>
    public static FontAsset? GetFontAssetByLanguageCode(string? code)
    {
        string name = GetFontName(code);
        if (CachedFontAssetByName.TryGetValue(name, out FontAsset? known)) return known;
        if (!TryGetInstance(out FontManager? manager) || !string.Equals(manager.font?.Name, name, StringComparison.OrdinalIgnoreCase)) return null;
        return CachedFontAssetByName[name] = manager.font!;
    }

    /// <summary>A language's font; null where it cannot be had.</summary>
    public static async Task<FontAsset?> GetFontAssetByLanguageCodeAsync(string? code) =>
        GetFontAssetByLanguageCode(code) ?? await LoadAsync(GetFontName(code), CachedFontAssetByName);

    /// <summary>A style's look in a language; for the generic one that of the font given.</summary>
    public static async Task<FontMaterial?> GetFontMaterialByLanguageCodeAsync(string? code, LocalizedFontMaterialStyle style, FontAsset? targetFont)
    {
        if (style == LocalizedFontMaterialStyle.Generic) return targetFont?.Material;
        string address = GetFontName(code) + (style == LocalizedFontMaterialStyle.None ? NoneSuffix : Outline50Suffix);
        return CachedFontMaterialByKey.GetValueOrDefault(address) ?? await LoadAsync(address, CachedFontMaterialByKey);
    }

    internal static void ResetRuntimeState()
    {
        CachedFontAssetByName.Clear();
        CachedFontMaterialByKey.Clear();
    }

    /// <summary>Loads a language's font without showing it.</summary>
    /// <exception cref="InvalidOperationException">Something of it is missing.</exception>
    internal static async Task<FontGroup> LoadGroupAsync(string languageCode)
    {
        string name = GetFontName(languageCode);
        FontAsset font = await LoadAsync(name, CachedFontAssetByName) ?? throw new InvalidOperationException("启动字体加载失败: " + name);
        FontMaterial content = await LoadAsync(name + ContentSuffix, CachedFontMaterialByKey)
            ?? throw new InvalidOperationException("启动字体材质加载失败: " + name + ContentSuffix);
        FontMaterial? none = await LoadAsync(name + NoneSuffix, CachedFontMaterialByKey);
        FontMaterial? outline = await LoadAsync(name + Outline50Suffix, CachedFontMaterialByKey);
        if (none == null || outline == null) throw new InvalidOperationException("启动字体样式材质加载失败: " + name);
        return new FontGroup(font, content, none, outline);
    }

    /// <summary>Makes a loaded font that of the active language.</summary>
    internal void Use(FontGroup group)
    {
        font = group.Font;
        fontMaterialTitle = group.Font.Material;
        fontMaterialContent = group.Content;
        fontMaterialNone = group.None;
        fontMaterialOutline50 = group.Outline50;
    }

    /// <summary>Fonts stay for the life of the program once they are loaded.</summary>
    private static async Task<T?> LoadAsync<T>(string address, Dictionary<string, T> cache) where T : class
    {
        if (cache.TryGetValue(address, out T? known)) return known;
        AssetHandle<T> handle = Catalog.Load<T>(address);
        if (await handle.WaitAsync() is { } asset) return cache[address] = asset;
        GLog.LogError($"=== FontManager: 加载失败 key=[{address}], error={handle.Error} ===");
        handle.Release();
        return null;
    }

    private static bool EndsIn(string text, params ReadOnlySpan<string> ends)
    {
        foreach (string end in ends)
            if (text.EndsWith(end, StringComparison.Ordinal)) return true;
        return false;
    }
}
