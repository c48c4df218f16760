using System.Numerics;

namespace HammerHatch.Engine.Drawing;

/// <summary>A picture as an asset: with the address under which it was loaded, its pivot, and how it may be stretched.</summary>
public sealed class Sprite
{
    public Sprite(string name, Picture picture, Vector2? pivot = null, Box? slice = null)
    {
        Name = name;
        Picture = picture;
        Pivot = pivot ?? new Vector2(0.5f);
        Slice = slice;
    }

    /// <summary>A sprite of a drawing that is one piece.</summary>
    public Sprite(string name, ArtFile file)
        : this(name, file.Picture(), new Vector2(file.Pivot.X / file.Width, 1 - file.Pivot.Y / file.Height), file.Slice) { }

    public string Name { get; }

    public Picture Picture { get; }

    /// <summary>The point that stands at the object's position, as shares of the frame, y up.</summary>
    public Vector2 Pivot { get; }

    /// <summary>Widths of the borders that keep their shape, in drawing units: left, top, right, bottom.</summary>
    public Box? Slice { get; }

    public float Width => Picture.Width;

    public float Height => Picture.Height;

    public override string ToString() => Name;
}
