namespace HammerHatch.Engine.Drawing;

/// <summary>What of a drawing a picture shows.</summary>
/// <param name="File">Path of the drawing below the art folder, without ending: "hero/hero".</param>
/// <param name="Part">Id of the group that is shown, with the definitions of the file; null for the whole resting picture.</param>
/// <param name="ColorSet">Name of the set that fills the drawing's colour places ("leaf", "epic"), "" for the plain one.</param>
/// <param name="Glow">A grown and blurred silhouette instead of the drawing: drawn behind all parts of a figure, it lines the whole figure with light.</param>
public readonly record struct ArtKey(string File, string? Part = null, string ColorSet = "", bool Glow = false);

/// <summary>A picture made from a vector drawing. One instance exists per key.</summary>
public sealed class ArtPicture : Picture
{
    private ArtPicture? halo;

    internal ArtPicture(ArtFile drawing, in ArtKey key) : base(drawing.Width, drawing.Height)
    {
        Drawing = drawing;
        Key = key;
    }

    /// <summary>The drawing that it belongs to.</summary>
    public ArtFile Drawing { get; }

    /// <summary>Which drawing, and what of it.</summary>
    public ArtKey Key { get; }

    /// <summary>The grown and blurred silhouette of the same shapes.</summary>
    public ArtPicture Halo => Key.Glow ? this : halo ??= Drawing.Picture(Key.Part, glow: true);
}
