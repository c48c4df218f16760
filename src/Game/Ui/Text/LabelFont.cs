namespace HammerHatch.Ui;

/// <summary>
/// Sets a label in the fonts of different languages and keeps the look that its template was made with. Create it before the label
/// gets a language's font. Main thread only.
/// </summary>
public sealed class LabelFont
{
    private static readonly FontMaterial Plain = new("MaterialNone", 0), Outlined = new("MaterialOutline50", 1);
    private readonly float outlineWidth;
    private int request;

    public LabelFont(Label label)
    {
        Label = label;
        outlineWidth = label.OutlineWidth;
        Style = FontManager.ResolveLocalizedMaterialStyle(outlineWidth > 0 ? Outlined : Plain);
    }

    public Label Label { get; }

    /// <summary>The look of the template.</summary>
    public LocalizedFontMaterialStyle Style { get; }

    /// <summary>Sets the label in a font.</summary>
    /// <param name="material">The look; null for the font's own.</param>
    /// <param name="languageCode">The text's language: fonts that serve several draw some letters differently.</param>
    public void Use(FontAsset font, FontMaterial? material, string? languageCode)
    {
        request++;
        Label.Font = font.Name;
        Label.Language = FontManager.NormalizeLanguageCode(languageCode);
        Label.OutlineWidth = outlineWidth * (material ?? font.Material).Outline;
    }

    /// <summary>
    /// Sets the label in the font of a language that may have to be loaded first, such as that of a foreign player's name. A newer
    /// request or <see cref="Cancel"/> overtakes it; where there is no font, the label keeps the one it has.
    /// </summary>
    public async Task UseLanguageAsync(string? languageCode)
    {
        int mine = ++request;
        FontAsset? font = await FontManager.GetFontAssetByLanguageCodeAsync(languageCode);
        FontMaterial? material = await FontManager.GetFontMaterialByLanguageCodeAsync(languageCode, Style, font);
        if (mine == request && font != null && Label.Exists()) Use(font, material, languageCode);
    }

    /// <summary>Drops a request that is under way.</summary>
    public void Cancel() => request++;
}
