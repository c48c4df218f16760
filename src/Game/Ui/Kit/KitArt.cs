using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui.Kit;

/// <summary>
/// The drawings of pages. Templates are built in one go, so their frames, buttons and glyphs are at hand without waiting; only what
/// a feature shows by name (items, avatars) goes through the catalogue.
/// </summary>
public static class KitArt
{
    private static readonly Dictionary<(string Name, string Set), Sprite> Known = [];
    private static ArtLibrary? library;

    /// <summary>The program's drawings; set once when the content is found.</summary>
    public static ArtLibrary Library
    {
        get => library ?? throw new InvalidOperationException("No drawings yet: the asset sources are added first.");
        set
        {
            library = value;
            Known.Clear();
        }
    }

    /// <summary>The sprite of a drawing in the colours of a set. A name without a drawing is a coding mistake.</summary>
    public static Sprite Sprite(string name, string set = "")
    {
        if (Known.TryGetValue((name, set), out Sprite? sprite)) return sprite;
        ArtFile file = Library.Find(name, set) ?? throw new ArgumentException($"There is no drawing '{name}'.");
        return Known[(name, set)] = new Sprite(set.Length == 0 ? name : $"{name}_{set}", file);
    }
}
