namespace HammerHatch.Engine.Drawing;

/// <summary>
/// Something that can be put on the screen as a rectangle: a drawing, one part of it, a glyph. It knows its size in drawing
/// units and no pixels: the window layer rasterises it at the size at which it is shown. Quads refer to it by <see cref="Id"/>.
/// </summary>
/// <remarks>
/// A quad always covers the picture's whole frame (0,0 to <see cref="Width"/>,<see cref="Height"/>), also where only a small
/// part of it is painted; the window layer trims the empty margin.
/// </remarks>
public abstract class Picture
{
    private static readonly List<Picture> All = [];
    private static readonly Lock Gate = new();

    /// <summary>A single opaque white pixel: plain rectangles, triangles and lines. Its number is 0.</summary>
    public static readonly Picture White = new WhitePixel();

    protected Picture(float width, float height)
    {
        Width = width;
        Height = height;
        lock (Gate)
        {
            Id = All.Count;
            All.Add(this);
        }
    }

    /// <summary>How many there are; none ever goes.</summary>
    public static int Count
    {
        get
        {
            lock (Gate) return All.Count;
        }
    }

    /// <summary>Number of the picture, the same as long as the process lives.</summary>
    public int Id { get; }

    /// <summary>Width of the frame in drawing units.</summary>
    public float Width { get; }

    /// <summary>Height of the frame in drawing units.</summary>
    public float Height { get; }

    /// <summary>The picture behind a quad's number; may be asked from any thread.</summary>
    public static Picture ById(int id)
    {
        lock (Gate) return All[id];
    }

    private sealed class WhitePixel() : Picture(1, 1);
}
