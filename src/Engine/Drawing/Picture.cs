namespace HammerHatch.Engine.Drawing;

/// <summary>
/// Something that can be put on the screen as a rectangle: a drawing, one part of it, a glyph. It knows its size in drawing
/// units and no pixels: the window layer rasterises it at the size at which it is shown. Quads refer to it by <see cref="Id"/>.
/// </summary>
/// <remarks>
/// A quad always covers the picture's whole frame (0,0 to <see cref="Width"/>,<see cref="Height"/>), also where only a small
/// part of it is painted; the window layer trims the empty margin.
/// <para>Whatever shows a picture has to hold it as long as its quads are drawn: what nobody holds goes, and its quads with it.</para>
/// </remarks>
public abstract class Picture
{
    /// <summary>A single opaque white pixel: plain rectangles, triangles and lines. Its number is 0.</summary>
    public static readonly Picture White = new WhitePixel();

    protected Picture(float width, float height)
    {
        Width = width;
        Height = height;
        Id = PictureNumbers.Give(this);
    }

    /// <summary>The white pixel.</summary>
    private Picture() => Width = Height = 1;

    /// <summary>How many somebody holds, or has held since the last full collection.</summary>
    public static int Count => PictureNumbers.Count;

    /// <summary>Number of the picture, the same as long as it lives; no other picture gets it for a very long time.</summary>
    public int Id { get; }

    /// <summary>Width of the frame in drawing units.</summary>
    public float Width { get; }

    /// <summary>Height of the frame in drawing units.</summary>
    public float Height { get; }

    /// <summary>The picture behind a quad's number, or null when nobody holds it any longer; may be asked from any thread.</summary>
    public static Picture? ById(int id) => PictureNumbers.Find(id);

    /// <summary>A small number that no other living picture has, for tables with a row for each. One that is gone hands it on.</summary>
    public static int PlaceOf(int id) => PictureNumbers.PlaceOf(id);

    private sealed class WhitePixel : Picture;
}
