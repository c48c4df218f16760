using HammerHatch.Engine.Drawing;

namespace HammerHatch.Core;

/// <summary>The colour sheet of the running game, and texts in its colours.</summary>
public sealed class UtilityColor : Singleton<UtilityColor>
{
    private ColorSheet? colorSheet;

    /// <exception cref="InvalidOperationException">There is no sheet.</exception>
    public void Init(ColorSheet? sheet)
    {
        colorSheet = sheet;
        if (sheet == null) throw new InvalidOperationException("UtilityColor 未配置 ColorSheet");
    }

    /// <summary>The colour of a rarity; white without a sheet.</summary>
    public Rgba GetRarityColor(Rarity rarity) => colorSheet?.GetRarityColor(rarity) ?? Rgba.White;

    /// <summary>A text in the colour of a rarity.</summary>
    public string GetStringRarityColor(string text, Rarity rarity) => UtilityTextFormat.ApplyTextColor(text, GetRarityColor(rarity));

    public Rgba GetTextEmphasisColorA() => colorSheet!.GetTextEmphasisColorA();

    public Rgba GetTextEmphasisColorB() => colorSheet!.GetTextEmphasisColorB();

    public Rgba GetTextEmphasisColorC() => colorSheet!.GetTextEmphasisColorC();
}
