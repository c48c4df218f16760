using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>A drawing, or one part of it, read once and ready to be painted at any scale.</summary>
internal sealed class ArtPainter : IPaintable
{
    /// <summary>How far a glow reaches out fully and how softly it ends, in drawing units; figures stand at about half a pixel a unit.</summary>
    private const float GlowGrowth = 7, GlowBlur = 6;

    private readonly SKPicture shapes;
    private readonly bool glow;
    private readonly SKRect? frame;

    /// <exception cref="FormatException">The drawing holds something that drawings must not hold.</exception>
    public ArtPainter(ArtPicture picture)
    {
        ArtKey key = picture.Key;
        glow = key.Glow;
        try
        {
            var (definitions, elements) = picture.Drawing.Source(key.Part);
            using var recorder = new SKPictureRecorder();
            // Recording with a box tree makes the picture's own bounds those of what was drawn.
            SKCanvas canvas = recorder.BeginRecording(new SKRect(-4096, -4096, 8192, 8192), true);
            new SvgPainter(definitions).Paint(canvas, elements);
            shapes = recorder.EndRecording();
        }
        catch (FormatException fault)
        {
            throw new FormatException($"The drawing '{key.File}' cannot be painted: {fault.Message}", fault);
        }

        Bounds = shapes.CullRect;
        if (glow)
        {
            const float reach = GlowGrowth + 3 * GlowBlur;
            Bounds = SKRect.Inflate(Bounds, reach, reach);
        }
        else if (key.Part == null)
        {
            // Tiles of the land reach beyond their frame, and the next tile begins there. Parts may hang out: they move.
            frame = new SKRect(0, 0, picture.Width, picture.Height);
            Bounds = SKRect.Intersect(Bounds, frame.Value);
        }
    }

    public SKRect Bounds { get; }

    public bool FillsFrame => frame != null;

    public void Paint(SKCanvas canvas)
    {
        if (frame is { } box) canvas.ClipRect(box);
        if (!glow)
        {
            canvas.DrawPicture(shapes);
            return;
        }

        using SKColorFilter white = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn);
        using SKImageFilter silhouette = SKImageFilter.CreateColorFilter(white);
        using SKImageFilter grown = SKImageFilter.CreateDilate(GlowGrowth, GlowGrowth, silhouette);
        using SKImageFilter soft = SKImageFilter.CreateBlur(GlowBlur, GlowBlur, grown);
        using var paint = new SKPaint { ImageFilter = soft };
        canvas.SaveLayer(paint);
        canvas.DrawPicture(shapes);
        canvas.Restore();
    }
}
