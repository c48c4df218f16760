using HammerHatch.Engine.Drawing;

namespace HammerHatch.Assets;

/// <summary>Which drawing shows a unit, pet or egg, and in which colours; several rows share a drawing.</summary>
/// <param name="File">Name of the drawing.</param>
/// <param name="Colors">Name of the colour set, the row's element; "" for the drawing's own.</param>
public readonly record struct Figure(string File, string Colors)
{
    /// <summary>The figure of a row's name, or null.</summary>
    public static Figure? Find(ArtLibrary art, string name)
    {
        string[] words = name.Split('_');
        Figure? found = words switch
        {
            ["player"] => new Figure("hero", ""),
            ["egg", var element] => new Figure("egg_common", element),
            ["egg", var element, var rarity] => new Figure("egg_" + rarity, element),
            ["pet", var element, var rarity, _] => new Figure($"pet_{element}_{rarity}", ""),
            // Pets stand among the units too.
            ["unit", ['3', ..], var rarity, _, var element] => new Figure($"pet_{element}_{rarity}", ""),
            ["unit", var kind, var rarity, _, var element] => new Figure($"unit_{kind}_{rarity}", element),
            _ => null,
        };
        if (found is { } figure && art.Has(figure.File) && (figure.Colors.Length == 0 || art.ColorSets.Contains(figure.Colors))) return figure;
        return art.Has(name) ? new Figure(name, "") : null;
    }

    public ArtFile Load(ArtLibrary art) => art.Find(File, Colors)!;
}
