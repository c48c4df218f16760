namespace HammerHatch.Engine.Desktop.Text;

/// <summary>The pictures of one font in one size and with one outline, each made when it is first needed.</summary>
/// <param name="size">Height of the em square in pixels.</param>
/// <param name="outline">Width of the outline in pixels, 0 for none.</param>
/// <param name="fills">The same without outline, null where there is none.</param>
internal sealed class GlyphSheet(FontFace face, int size, float outline, GlyphSheet? fills)
{
    private readonly Dictionary<ushort, GlyphPicture?> pictures = [];

    /// <summary>The picture of a glyph, or null where it is blank.</summary>
    public GlyphPicture? this[ushort glyph]
    {
        get
        {
            if (!pictures.TryGetValue(glyph, out GlyphPicture? picture))
                pictures[glyph] = picture = GlyphPicture.Create(face, glyph, size, outline, fills?[glyph]);
            return picture;
        }
    }
}
