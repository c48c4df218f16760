/*
 * Turns a picture into an object that paints it on a Skia canvas. Of tries the cases in order, so
 * a picture that paints itself comes before the painters for its kind. A composed picture leads
 * back into Of for its layers, which builds a tree of painters before anything is painted.
 */
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Knows who paints each kind of picture. May be asked on any thread.</summary>
internal static class Painters
{
    /// <exception cref="FormatException">A drawing holds something that drawings must not hold.</exception>
    public static IPaintable Of(Picture picture) => picture switch
    {
        IPaintable itself => itself,
        ArtPicture art => new ArtPainter(art),
        ComposedPicture composed => new LayerPainter(composed),
        PlainText text => new PlainTextPainter(text),
        PixelPicture pixels => new PixelPainter(pixels),
        _ when picture == Picture.White => new WhitePainter(),
        _ => throw new NotSupportedException($"Nobody can paint a {picture.GetType().Name}."),
    };

    /// <summary>Paints the layers of a composed picture over each other.</summary>
    private sealed class LayerPainter(ComposedPicture picture) : IPaintable
    {
        /// <summary>
        /// Filled at construction, so a layer that nobody can paint throws there and not in Paint.
        /// Paint pairs painters and layers by index.
        /// </summary>
        private readonly IPaintable[] painters = [.. picture.Layers.Select(layer => Of(layer.Picture))];

        public SKRect Bounds { get; } = new(0, 0, picture.Width, picture.Height);

        public void Paint(SKCanvas canvas)
        {
            // Set before the loop's Save, so it holds for all layers and outlasts this call; in a
            // nested picture the outer RestoreToCount lifts it.
            canvas.ClipRect(Bounds, SKClipOperation.Intersect, true);
            for (int i = 0; i < painters.Length; i++)
            {
                PictureLayer layer = picture.Layers[i];
                int saved = canvas.Save();
                Box place = layer.Place;
                // Skia applies the last call to a point first: scale, move, then turn about the
                // middle of the place. A picture 100 wide in a place from 20 to 70 is scaled by
                // 0.5, so its right edge lands at 70 before turning.
                canvas.RotateDegrees(layer.Angle, (place.Left + place.Right) / 2, (place.Top + place.Bottom) / 2);
                canvas.Translate(place.Left, place.Top);
                canvas.Scale(place.Width / layer.Picture.Width, place.Height / layer.Picture.Height);
                // Multiplying by white changes nothing, so the extra canvas layer is spared.
                if (layer.Tint == Rgba.White) painters[i].Paint(canvas);
                else PaintTinted(canvas, painters[i], layer.Tint);
                canvas.RestoreToCount(saved);
            }
        }

        private static void PaintTinted(SKCanvas canvas, IPaintable painter, Rgba tint)
        {
            using SKColorFilter filter = SKColorFilter.CreateBlendMode(tint.ToSkia(), SKBlendMode.Modulate);
            using var paint = new SKPaint { ColorFilter = filter };
            // The filter acts at Restore, on the finished layer as a whole, so overlapping shapes
            // are tinted once.
            canvas.SaveLayer(paint);
            painter.Paint(canvas);
            canvas.Restore();
        }
    }

    /// <summary>The white pixel as a layer; quads with it never ask for a painter.</summary>
    private sealed class WhitePainter : IPaintable
    {
        public SKRect Bounds => new(0, 0, 1, 1);

        public void Paint(SKCanvas canvas)
        {
            using var white = new SKPaint { Color = SKColors.White };
            canvas.DrawRect(Bounds, white);
        }
    }
}
