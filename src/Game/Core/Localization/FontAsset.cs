using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>The letters of some languages.</summary>
/// <param name="name">Address of the asset, and of the font that the text engine sets it in.</param>
/// <param name="material">The look of its letters where nothing else is asked for.</param>
public sealed class FontAsset(string name, FontMaterial material)
{
    public string Name { get; } = name;

    public FontMaterial Material { get; } = material;
}

/// <summary>How a font draws around its letters.</summary>
/// <param name="Name">Says the style; see <see cref="FontManager.ResolveLocalizedMaterialStyle"/>.</param>
/// <param name="Outline">Share of the outline that a label was designed with: dense scripts need a thinner one to stay readable.</param>
public sealed record FontMaterial(string Name, float Outline);

/// <summary>The fonts and their looks by address. The letters themselves are opened when a text first needs them.</summary>
public sealed class FontSource : IAssetSource
{
    private readonly Dictionary<string, object> assets = new(StringComparer.Ordinal);

    public FontSource()
    {
        Add("font_en", outline: 1);
        Add("font_th", outline: 0.9f);
        Add("font_zh", outline: 0.8f);
    }

    public bool Has(string address, Type kind) => assets.TryGetValue(address, out object? asset) && kind.IsInstanceOfType(asset);

    public Task<object?> LoadAsync(string address, Type kind) => Task.FromResult(assets.GetValueOrDefault(address));

    private void Add(string font, float outline)
    {
        var content = new FontMaterial(font + " Material", outline);
        assets[font] = new FontAsset(font, content);
        assets[font + FontManager.ContentSuffix] = content;
        assets[font + FontManager.NoneSuffix] = new FontMaterial(font + " MaterialNone", 0);
        assets[font + FontManager.Outline50Suffix] = new FontMaterial(font + " MaterialOutline50", outline);
    }
}
