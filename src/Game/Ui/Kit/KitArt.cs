using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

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
        ArtFile file = Drawing(name, set);
        return Known[(name, set)] = new Sprite(set.Length == 0 ? name : $"{name}_{set}", file);
    }

    /// <summary>A resting character or portrait without its shadow; its pivot is the point on which it stands.</summary>
    public static Sprite Figure(string name, string set = "")
    {
        if (Known.TryGetValue((name, "figure " + set), out Sprite? sprite)) return sprite;
        ArtFile file = Drawing(name, set);
        var frame = new Box(0, 0, file.Width, file.Height);
        Vector2 ground = (file.Part("shadow") ?? file.Parts.FirstOrDefault())?.Pivot ?? file.Pivot;
        var picture = new ComposedPicture(file.Width, file.Height,
            [.. file.Parts.Where(part => part is { Hidden: false, IsEmpty: false } && part.Id != "shadow").Select(part => new PictureLayer(file.Picture(part.Id), frame, Rgba.White))]);
        return Known[(name, "figure " + set)] = new Sprite(name, picture, new Vector2(ground.X / file.Width, 1 - ground.Y / file.Height));
    }

    /// <summary>One part of a drawing, to be moved by itself. Its picture has the whole frame, its pivot is the joint.</summary>
    public static Sprite Part(string name, string part)
    {
        if (Known.TryGetValue((name, "part " + part), out Sprite? sprite)) return sprite;
        ArtFile file = Drawing(name);
        Vector2 joint = file.Part(part)?.Pivot ?? throw new ArgumentException($"'{name}' has no part '{part}'.");
        return Known[(name, "part " + part)] = new Sprite($"{name}/{part}", file.Picture(part), new Vector2(joint.X / file.Width, 1 - joint.Y / file.Height));
    }

    private static ArtFile Drawing(string name, string set = "") => Library.Find(name, set) ?? throw new ArgumentException($"There is no drawing '{name}'.");
}
