using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace HammerHatch.Engine.Drawing;

/// <summary>
/// The structure of one drawing in the colours of one set: its frame, its parts and how they hang together. Holds no pixels
/// and needs no drawing library. Coordinates are drawing units, origin upper left, y down.
/// </summary>
/// <remarks>Its shapes are ten times as large as all the rest: they are let go some time after they were read, and read again when they are wanted.</remarks>
public sealed class ArtFile
{
    internal static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    private readonly ArtLibrary library;
    private readonly Dictionary<ArtKey, ArtPicture> pictures = [];
    private XElement? shapes;
    private Box? area;

    internal ArtFile(ArtLibrary library, string file, string colorSet)
    {
        this.library = library;
        File = file;
        ColorSet = colorSet;
        XElement root = Root;
        float[] box = Numbers(root.Attribute("viewBox"));
        if (box.Length != 4) throw new FormatException($"The drawing '{file}' has no viewBox.");
        (Width, Height) = (box[2], box[3]);
        if (Numbers(root.Attribute("data-slice")) is [var left, var top, var right, var bottom]) Slice = new Box(left, top, right, bottom);

        Parts = [.. root.Elements(Svg + "g").Where(g => g.Attribute("data-pivot") != null).Select(g => new ArtPart(g))];
        Pivot = Numbers(root.Attribute("data-pivot")) is [var px, var py] ? new Vector2(px, py) : new Vector2(Width / 2, Height / 2);
    }

    /// <summary>Path below the art folder, without ending.</summary>
    public string File { get; }

    public string ColorSet { get; }

    public float Width { get; }

    public float Height { get; }

    /// <summary>Borders that keep their shape when the drawing is stretched (left, top, right, bottom widths), or null.</summary>
    public Box? Slice { get; }

    /// <summary>Pivot of a drawing without parts: its own, else the middle.</summary>
    public Vector2 Pivot { get; }

    /// <summary>About the area that the resting picture covers: what is worn has the whole frame of who wears it.</summary>
    public Box Area => area ??= ShapeBounds.Of(Source(null).Shapes);

    /// <summary>Parts from back to front; none where the drawing is one piece.</summary>
    public IReadOnlyList<ArtPart> Parts { get; }

    private XElement Root
    {
        get
        {
            if (shapes is { } known) return known;
            XElement root = XDocument.Parse(library.Read(File, ColorSet)).Root ?? throw new FormatException($"The drawing '{File}' is empty.");
            KeepOwnAccent(root);
            shapes = root;
            library.KeepForNow(this);
            return root;
        }
    }

    public ArtPart? Part(string id)
    {
        foreach (ArtPart part in Parts)
            if (part.Id == id) return part;
        return null;
    }

    /// <summary>The whole resting picture, or one part; the same instance each time.</summary>
    public ArtPicture Picture(string? part = null, bool glow = false)
    {
        var key = new ArtKey(File, part, ColorSet, glow);
        lock (pictures)
        {
            if (!pictures.TryGetValue(key, out ArtPicture? picture)) pictures[key] = picture = new ArtPicture(this, key);
            return picture;
        }
    }

    /// <summary>
    /// What a rasteriser has to draw for a picture: the definitions, and the elements from back to front. Do not change them.
    /// A part comes as its whole group, since the group may carry a transform; whether it is hidden does not matter then.
    /// </summary>
    public (IEnumerable<XElement> Definitions, IEnumerable<XElement> Shapes) Source(string? part)
    {
        XElement root = Root;
        IEnumerable<XElement> definitions = root.Elements(Svg + "defs").Elements().Concat(root.Elements().Where(e => e.Name.LocalName.EndsWith("Gradient", StringComparison.Ordinal)));
        return part == null
            ? (definitions, root.Elements().Where(e => e.Name != Svg + "defs" && e.Attribute("display")?.Value != "none"))
            : (definitions, root.Elements(Svg + "g").Where(e => e.Attribute("id")?.Value == part));
    }

    internal void ForgetShapes() => shapes = null;

    /// <summary>An attribute that holds one number; 0 where it is missing.</summary>
    internal static float Number(XElement element, string name) =>
        element.Attribute(name) is { } attribute ? float.Parse(attribute.Value, CultureInfo.InvariantCulture) : 0;

    internal static float[] Numbers(XAttribute? attribute) => Numbers(attribute?.Value ?? "");

    internal static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

    /// <summary>A figure that exists in several elements carries the accents of all; only its own one belongs into the picture.</summary>
    private void KeepOwnAccent(XElement root)
    {
        foreach (XElement group in root.Elements(Svg + "g").Where(g => g.Attribute("id")?.Value.StartsWith("accent_", StringComparison.Ordinal) == true).ToList())
        {
            if (group.Attribute("id")!.Value == "accent_" + ColorSet) group.SetAttributeValue("display", null);
            else group.Remove();
        }
    }
}

/// <summary>A group of a drawing that moves as one piece about its pivot.</summary>
public sealed class ArtPart
{
    internal ArtPart(XElement group)
    {
        string Text(string name) => group.Attribute(name)?.Value ?? "";
        float Number(string name) => ArtFile.Number(group, name);
        Id = Text("id");
        Parent = Text("data-parent");
        Pivot = ArtFile.Numbers(group.Attribute("data-pivot")) is [var x, var y] ? new Vector2(x, y) : default;
        Angle = Number("data-angle");
        Idle = Number("data-idle");
        Strike = Number("data-strike");
        Roll = Number("data-roll");
        Hides = Text("data-hides").Split(',', StringSplitOptions.RemoveEmptyEntries);
        Hidden = Text("display") == "none";
        IsEmpty = !group.HasElements;
        Painted = ShapeBounds.Of(group);
        Middle = IsEmpty ? Pivot : new Vector2((Painted.Left + Painted.Right) / 2, (Painted.Top + Painted.Bottom) / 2);
    }

    public string Id { get; }

    /// <summary>Id of the part that it moves with, "" for the root.</summary>
    public string Parent { get; }

    /// <summary>The joint.</summary>
    public Vector2 Pivot { get; }

    /// <summary>About the area that is painted.</summary>
    public Box Painted { get; }

    /// <summary>About the middle of what is painted: where its weight hangs.</summary>
    public Vector2 Middle { get; }

    /// <summary>Of a socket: how the thing lies in it, in degrees.</summary>
    public float Angle { get; }

    /// <summary>Degrees that it turns when idle, in the drawing's own direction.</summary>
    public float Idle { get; }

    /// <summary>Degrees that it turns at the blow, in the drawing's own direction.</summary>
    public float Strike { get; }

    /// <summary>Radius of a wheel, else 0.</summary>
    public float Roll { get; }

    /// <summary>Of a worn piece: parts of the wearer that it covers.</summary>
    public string[] Hides { get; }

    /// <summary>Not in the resting picture: another face, a light.</summary>
    public bool Hidden { get; }

    /// <summary>Nothing is painted: a socket.</summary>
    public bool IsEmpty { get; }
}
