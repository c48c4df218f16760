using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>How far a text has come on its way into the game.</summary>
public enum LocalizationSourceEntryStatus { Draft = 0, Review = 1, Approved = 2 }

/// <summary>Texts in all languages side by side, for those who write, translate and compare them. The running game reads the packs instead.</summary>
public sealed class LocalizationSourceAsset : DataAsset
{
    public bool enableGroups { get; set; }

    public List<LocalizationSourceGroupDefinition> groups { get; set; } = [];

    public List<LocalizationSourceAssetEntry> entries { get; set; } = [];
}

/// <summary>A subject under which texts are filed.</summary>
public sealed class LocalizationSourceGroupDefinition
{
    public string id { get; set; } = "";
}

/// <summary>One text in all its languages.</summary>
public sealed class LocalizationSourceAssetEntry
{
    public string id { get; set; } = "";

    public string groupId { get; set; } = "";

    public string key { get; set; } = "";

    public LocalizationValueType valueType { get; set; }

    public LocalizationSourceEntryStatus status { get; set; }

    /// <summary>A note for translators.</summary>
    public string context { get; set; } = "";

    public List<LocalizationSourceTranslation>? translations { get; set; } = [];

    /// <summary>The text in a language; empty where there is none.</summary>
    public string GetTranslation(string? languageCode) =>
        string.IsNullOrWhiteSpace(languageCode) ? "" : translations?.Find(one => one.language == languageCode)?.value ?? "";

    public void SetTranslation(string languageCode, string? value)
    {
        translations ??= [];
        LocalizationSourceTranslation? known = translations.Find(one => one.language == languageCode);
        if (known == null) translations.Add(known = new LocalizationSourceTranslation { language = languageCode });
        known.value = value ?? "";
    }
}

/// <summary>A text in one language.</summary>
public sealed class LocalizationSourceTranslation
{
    public string language { get; set; } = "";

    public string value { get; set; } = "";
}
