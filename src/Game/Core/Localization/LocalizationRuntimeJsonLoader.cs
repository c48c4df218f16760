using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>The texts of one language, as they are loaded.</summary>
public sealed class LocalizationRuntimePack
{
    /// <summary>Code of the language.</summary>
    public string? locale { get; set; }

    /// <summary>Text by key.</summary>
    public Dictionary<string, string?>? entries { get; set; }
}

/// <summary>Loads language packs. English comes first, so that it stands in for every text that the asked language lacks.</summary>
public static class LocalizationRuntimeJsonLoader
{
    public const string AddressPrefix = "localization_runtime_";

    private const string English = "en";

    public static string NormalizeLanguageCode(string? languageCode) =>
        string.IsNullOrWhiteSpace(languageCode) ? English : languageCode.Trim().ToLowerInvariant();

    public static string GetAddress(string? languageCode) => AddressPrefix + NormalizeLanguageCode(languageCode);

    /// <summary>Adds the texts of a language to a map. A pack that cannot be had adds nothing.</summary>
    /// <returns>How many were written; what stands in both packs counts twice.</returns>
    public static async Task<int> MergeIntoAsync(Dictionary<string, LocalizationArgs> target, string? languageCode)
    {
        ArgumentNullException.ThrowIfNull(target);
        string code = NormalizeLanguageCode(languageCode);
        int merged = Merge(target, await LoadPackAsync(English));
        return code == English ? merged : merged + Merge(target, await LoadPackAsync(code));
    }

    public static async Task<LocalizationRuntimePack?> LoadPackAsync(string? languageCode)
    {
        string code = NormalizeLanguageCode(languageCode);
        return DeserializePack(await LoadPackJsonAsync(code), code);
    }

    /// <summary>The pack as a text; null where it cannot be had.</summary>
    public static async Task<string?> LoadPackJsonAsync(string? languageCode)
    {
        AssetHandle<TextAsset> handle = Catalog.Load<TextAsset>(GetAddress(languageCode));
        try { return (await handle.WaitAsync())?.Text; }
        finally { handle.Release(); }
    }

    /// <summary>Reads a pack; null, after a line in the log, where it is damaged or belongs to another language.</summary>
    public static LocalizationRuntimePack? DeserializePack(string? json, string normalizedLanguage)
    {
        if (string.IsNullOrWhiteSpace(json)) return null;
        try
        {
            var pack = JsonSerializer.Deserialize<LocalizationRuntimePack>(json);
            if (pack?.entries == null) throw new JsonException("entries 为空");
            if (NormalizeLanguageCode(pack.locale) != normalizedLanguage) throw new JsonException($"locale 不匹配，期望 {normalizedLanguage}，实际 {pack.locale}");
            return pack;
        }
        catch (JsonException exception)
        {
            GLog.LogError($"=== LocalizationRuntimeJsonLoader: 语言包 {normalizedLanguage} 解析失败 ===\n{exception.Message}");
            return null;
        }
    }

    /// <summary>Always refused: a load that blocks would stop the picture.</summary>
    public static int MergeInto(Dictionary<string, LocalizationArgs> target, string? languageCode)
    {
        GLog.LogError("=== LocalizationRuntimeJsonLoader: Player 中禁止同步加载本地化语言包，请使用 MergeIntoAsync ===");
        return 0;
    }

    /// <inheritdoc cref="LoadPackJson"/>
    [DoesNotReturn]
    public static LocalizationRuntimePack LoadPack(string? languageCode) => throw Refusal();

    /// <summary>Always refused: a load that blocks would stop the picture.</summary>
    [DoesNotReturn]
    public static string LoadPackJson(string? languageCode) => throw Refusal();

    private static InvalidOperationException Refusal() => new("Player 中禁止同步读取本地化语言包，请使用 LoadPackJsonAsync");

    private static LocalizationArgs CreateArgs(string key, string? text) => new(key, text);

    private static int Merge(Dictionary<string, LocalizationArgs> target, LocalizationRuntimePack? pack)
    {
        if (pack == null) return 0;
        foreach ((string key, string? text) in pack.entries!) target[key] = CreateArgs(key, text);
        return pack.entries.Count;
    }
}
