using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>A glyph of a laid out text.</summary>
/// <param name="X">Origin of the frame in the block.</param>
/// <param name="Letter">Which letter it belongs to: marks come and go with their base.</param>
/// <param name="Color">Index among the colours of the text, or -1 for the one of the label.</param>
internal readonly record struct PlacedGlyph(GlyphPicture Picture, float X, float Y, int Letter, int Color);

internal sealed class GlyphLayout : TextLayout
{
    /// <summary>
    /// From this width on, in pixels, outlines are drawn below all letters instead of with each: else they would visibly
    /// nibble at the letter before. In a small window an "o" becomes a "c" by two pixels.
    /// </summary>
    private const float WideOutline = 1f;

    private readonly PlacedGlyph[] glyphs;
    private readonly Rgba[] colors;
    private readonly float scale;
    private readonly float lineWidth;

    /// <param name="scale">Virtual pixels for one pixel of the glyphs' pictures.</param>
    public GlyphLayout(float width, float height, int lines, int letters, PlacedGlyph[] glyphs, Rgba[] colors, float scale, float outline)
    {
        (Width, Height, LineCount, GlyphCount) = (width, height, lines, letters);
        (this.glyphs, this.colors, this.scale, lineWidth) = (glyphs, colors, scale, outline);
    }

    public override void Draw(DrawList list, in Matrix3x2 place, Rgba fill, Rgba outline, Vector2 shadow = default, int letters = int.MaxValue)
    {
        if (fill.A <= 0 || glyphs.Length == 0) return;
        bool lined = lineWidth > 0 && outline.A > 0;
        if (shadow != default)
        {
            Matrix3x2 below = Matrix3x2.CreateTranslation(shadow) * place;
            // It lies under the letters too: as opaque as they are, it would turn them grey while they fade.
            DrawSilhouettes(list, below, outline.WithAlpha(outline.A * fill.A * fill.A * fill.A), lined, letters);
        }

        bool together = lined && (lineWidth < WideOutline || fill.A < 1) && CanInkTogether(fill, outline);
        if (lined && !together) DrawSilhouettes(list, place, outline.WithAlpha(fill.A), true, letters);
        int color = -1;
        Ink ink = InkOf(fill, outline, together);
        foreach (ref readonly PlacedGlyph glyph in glyphs.AsSpan())
        {
            if (glyph.Letter >= letters) break;
            if (glyph.Color != color)
            {
                color = glyph.Color;
                ink = InkOf(color < 0 ? fill : colors[color].WithAlpha(colors[color].A * fill.A), outline, together);
            }
            Add(list, place, glyph, together ? glyph.Picture : glyph.Picture.Fill, ink);
        }
    }

    /// <summary>One quad gives a letter and its outline, as long as the outline is nowhere brighter and both are equally opaque.</summary>
    private bool CanInkTogether(Rgba fill, Rgba outline)
    {
        if (!Covers(fill, outline)) return false;
        foreach (Rgba color in colors)
            if (color.A < 1 || !Covers(color, outline)) return false;
        return true;

        static bool Covers(Rgba fill, Rgba line) => fill.R >= line.R && fill.G >= line.G && fill.B >= line.B;
    }

    private static Ink InkOf(Rgba fill, Rgba outline, bool together) => together
        ? new Ink(
            new Rgba(fill.R - outline.R, fill.G - outline.G, fill.B - outline.B, fill.A).Premultiplied(),
            outline.WithAlpha(fill.A).Premultiplied() & 0x00FFFFFF)
        : Ink.Tint(fill);

    private void DrawSilhouettes(DrawList list, in Matrix3x2 place, Rgba color, bool lined, int letters)
    {
        Ink ink = Ink.Silhouette(color);
        foreach (ref readonly PlacedGlyph glyph in glyphs.AsSpan())
        {
            if (glyph.Letter >= letters) break;
            Add(list, place, glyph, lined ? glyph.Picture : glyph.Picture.Fill, ink);
        }
    }

    private void Add(DrawList list, in Matrix3x2 place, in PlacedGlyph glyph, GlyphPicture picture, in Ink ink) =>
        list.Add(picture.Id, place, glyph.X, glyph.Y, glyph.X + picture.Width * scale, glyph.Y + picture.Height * scale, ink);
}
