using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>
/// A letter, white, with its outline, black, in one picture: one quad with a factor and an addition gives both any colour.
/// </summary>
/// <remarks>
/// All letters of a size have their origin at the same place of the frame, whatever they look like. So they keep standing on
/// one line when each is moved to the nearest pixel of the window. The empty margin costs nothing, since it is trimmed.
/// </remarks>
internal sealed class GlyphPicture : Picture, IPaintable
{
    /// <summary>Room left of and above the origin, in ems: marks reach back over the letter before, accents pile up.</summary>
    private const int Left = 1, Above = 2;

    private readonly FontFace face;
    private readonly ushort glyph;
    private readonly int size;
    private readonly float outline;

    private GlyphPicture(FontFace face, ushort glyph, int size, float outline, SKRect bounds, GlyphPicture? fill)
        : base(MathF.Ceiling(bounds.Right), MathF.Ceiling(bounds.Bottom))
    {
        (this.face, this.glyph, this.size, this.outline) = (face, glyph, size, outline);
        Bounds = bounds;
        Fill = fill ?? this;
    }

    /// <summary>The letter without its outline.</summary>
    public GlyphPicture Fill { get; }

    public SKRect Bounds { get; }

    /// <summary>Letters are only sharp at their own size and on whole pixels.</summary>
    public bool ExactScale => true;

    /// <summary>Where the letter's origin stands in the frame.</summary>
    public static (float X, float Y) Origin(int size) => (Left * size, Above * size);

    /// <summary>The picture of a glyph, or null where it is blank.</summary>
    /// <param name="fill">The one without outline, where there is an outline.</param>
    public static GlyphPicture? Create(FontFace face, ushort glyph, int size, float outline, GlyphPicture? fill)
    {
        if (!face.TryInk(glyph, out SKRect ink)) return null;
        (float x, float y) = Origin(size);
        var bounds = new SKRect(ink.Left * size + x, ink.Top * size + y, ink.Right * size + x, ink.Bottom * size + y);
        float rim = outline + face.Fatten * size / 2 + 1;
        bounds.Inflate(rim, rim);
        return new GlyphPicture(face, glyph, size, outline, bounds, fill);
    }

    public void Paint(SKCanvas canvas)
    {
        using var font = new SKFont(face.Typeface, size) { Hinting = SKFontHinting.None, Subpixel = true, Edging = SKFontEdging.Antialias };
        using SKPath? path = font.GetGlyphPath(glyph);
        if (path == null) return;
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        (float x, float y) = Origin(size);
        canvas.Translate(x, y);

        float fat = face.Fatten * size;
        if (outline > 0) Draw(SKColors.Black, outline * 2 + fat);
        Draw(SKColors.White, fat);

        void Draw(SKColor color, float line)
        {
            paint.Color = color;
            paint.Style = line > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            paint.StrokeWidth = line;
            canvas.DrawPath(path, paint);
        }
    }
}
