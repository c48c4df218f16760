using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Core;

/// <summary>One colour for each rarity.</summary>
public sealed class RarityColors
{
    /// <summary>Frame and text colour of common things.</summary>
    public Rgba colorRarityCommon { get; set; } = Rgba.White;

    /// <summary>Frame and text colour of uncommon things.</summary>
    public Rgba colorRarityUncommon { get; set; } = Rgba.White;

    /// <summary>Frame and text colour of rare things.</summary>
    public Rgba colorRarityRare { get; set; } = Rgba.White;

    /// <summary>Frame and text colour of epic things.</summary>
    public Rgba colorRarityEpic { get; set; } = Rgba.White;

    /// <summary>Frame and text colour of legendary things.</summary>
    public Rgba colorRarityLegendary { get; set; } = Rgba.White;

    /// <summary>Frame and text colour of mythic things.</summary>
    public Rgba colorRarityMythic { get; set; } = Rgba.White;

    /// <summary>Text colour of arcane things; their frame has colours of its own.</summary>
    public Rgba colorRarityArcane { get; set; } = Rgba.White;
}

/// <summary>The colours that texts and frames share.</summary>
public sealed class ColorSheet : DataAsset
{
    public const string AssetName = "config_color_sheet";

    /// <summary>First colour for emphasis in texts.</summary>
    public Rgba textEmphasisColorA { get; set; } = Rgba.White;

    /// <summary>Second colour for emphasis in texts.</summary>
    public Rgba textEmphasisColorB { get; set; } = Rgba.White;

    /// <summary>Third colour for emphasis in texts.</summary>
    public Rgba textEmphasisColorC { get; set; } = Rgba.White;

    /// <summary>The colours of the rarities.</summary>
    public RarityColors rariyColors { get; set; } = new();

    public Rgba GetTextEmphasisColorA() => textEmphasisColorA;

    public Rgba GetTextEmphasisColorB() => textEmphasisColorB;

    public Rgba GetTextEmphasisColorC() => textEmphasisColorC;

    /// <summary>The colour of a rarity; what is no rarity looks common.</summary>
    public Rgba GetRarityColor(Rarity rarity) => rarity switch
    {
        Rarity.Uncommon => rariyColors.colorRarityUncommon,
        Rarity.Rare => rariyColors.colorRarityRare,
        Rarity.Epic => rariyColors.colorRarityEpic,
        Rarity.Legendary => rariyColors.colorRarityLegendary,
        Rarity.Mythic => rariyColors.colorRarityMythic,
        Rarity.Arcane => rariyColors.colorRarityArcane,
        _ => rariyColors.colorRarityCommon,
    };
}
