/*
 * Walks a tree of SVG elements and paints each onto a Skia canvas. Paint reads an element's style,
 * applies its transform and decides how its opacity takes effect; PaintContent then goes back into
 * Paint for the children of a group, or on to PaintShape, which fills and strokes the outline from
 * SvgShapes. Gradients are collected by id in the constructor and looked up when a fill or stroke
 * refers to one. What cannot be read, such as an unknown element or colour, ends in a
 * FormatException.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>
/// Paints the small part of SVG that the art keeps to: groups, basic shapes and paths, transforms, solid and gradient paint,
/// strokes, opacity. No styles, text, filters, masks or links.
/// </summary>
internal sealed class SvgPainter
{
    private readonly Dictionary<string, XElement> gradients = new(StringComparer.Ordinal);

    public SvgPainter(IEnumerable<XElement> definitions)
    {
        // Looks at the given elements themselves, not at their children. Where two share an id,
        // the later one wins.
        foreach (XElement e in definitions)
            if (e.Attribute("id")?.Value is { } id) gradients[id] = e;
    }

    /// <summary>Paints elements from back to front.</summary>
    public void Paint(SKCanvas canvas, IEnumerable<XElement> shapes)
    {
        foreach (XElement e in shapes) Paint(canvas, e, Style.Default);
    }

    /// <summary>
    /// The style arrives by value, so what an element reads into it reaches its descendants but not
    /// its siblings.
    /// </summary>
    private void Paint(SKCanvas canvas, XElement e, Style style)
    {
        string name = e.Name.LocalName;
        // These paint nothing where they stand. Other names that are not shapes or groups go on to
        // SvgShapes.Outline, which throws.
        if (name is "defs" or "title" or "desc" || name.EndsWith("Gradient", StringComparison.Ordinal)) return;
        style.Read(e);

        // The saved count also covers a layer that PaintTogether opens: restoring to it is what
        // puts that layer on the canvas.
        int saved = canvas.Save();
        if (e.Attribute("transform")?.Value is { } transform) canvas.Concat(SvgShapes.Transform(transform));
        // Opacity is read here and not in Style because it applies once to the element as a whole;
        // inherited, it would thin the children a second time.
        float opacity = SvgShapes.Number(e, "opacity", 1);
        if (opacity >= 1) PaintContent(canvas, e, name, style);
        else if (name != "g" && (style.Fill == "none" || style.Stroke == "none"))
        {
            // A single paint covers nothing of its own, so it can be thin itself.
            style.FillOpacity *= opacity;
            // Multiplies with the element's own share: a stroke-opacity of 0.5 under an opacity of
            // 0.5 gives 0.25.
            style.StrokeOpacity *= opacity;
            PaintShape(canvas, e, style);
        }
        else PaintTogether(canvas, e, name, style, opacity);
        canvas.RestoreToCount(saved);
    }

    /// <summary>Paints what covers itself as one thing that shines through. Its layer is only as large as what is painted.</summary>
    private void PaintTogether(SKCanvas canvas, XElement e, string name, in Style style, float opacity)
    {
        // Recording first tells how large the content is before a layer is made for it. The flag
        // asks for a bounding hierarchy, with which the recorder trims CullRect from this wide
        // area to what was drawn.
        using var recorder = new SKPictureRecorder();
        PaintContent(recorder.BeginRecording(new SKRect(-8192, -8192, 16384, 16384), true), e, name, style);
        using SKPicture content = recorder.EndRecording();
        // Only the alpha of this paint matters when the layer is laid down; white leaves the
        // colours as they are.
        using var thin = new SKPaint { Color = SKColors.White.WithAlpha(SkiaColors.Byte(opacity)) };
        // The margin of 2 units leaves room for soft edges just outside the bounds.
        canvas.SaveLayer(SKRect.Inflate(content.CullRect, 2, 2), thin);
        canvas.DrawPicture(content);
    }

    private void PaintContent(SKCanvas canvas, XElement e, string name, in Style style)
    {
        if (name == "g")
        {
            foreach (XElement child in e.Elements())
                if (child.Attribute("display")?.Value != "none") Paint(canvas, child, style);
        }
        else PaintShape(canvas, e, style);
    }

    private void PaintShape(SKCanvas canvas, XElement e, in Style style)
    {
        using SKPath outline = SvgShapes.Outline(e);
        // The rule must be set before the fill is drawn; otherwise holes that depend on it would
        // be filled.
        if (style.EvenOdd) outline.FillType = SKPathFillType.EvenOdd;
        if (style.Fill != "none")
        {
            using var paint = new SKPaint { IsAntialias = true };
            using SKShader? shader = Color(paint, style.Fill, style.FillOpacity, outline);
            canvas.DrawPath(outline, paint);
        }
        // Skia draws a width of 0 as a hairline, whereas in SVG it means no stroke, hence the
        // check. The stroke comes after the fill and so lies over its inner half.
        if (style.Stroke != "none" && style.StrokeWidth > 0)
        {
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = style.StrokeWidth,
                StrokeCap = style.Cap,
                StrokeJoin = style.Join,
            };
            using SKPathEffect? dash = style.Dash.Length > 0 ? SKPathEffect.CreateDash(style.Dash, 0) : null;
            paint.PathEffect = dash;
            using SKShader? shader = Color(paint, style.Stroke, style.StrokeOpacity, outline);
            canvas.DrawPath(outline, paint);
        }
    }

    /// <summary>Gives a paint its colour or gradient. The caller disposes the gradient after drawing.</summary>
    private SKShader? Color(SKPaint paint, string value, float opacity, SKPath outline)
    {
        // A plain colour's own alpha is multiplied with the opacity: alpha 128 at 0.5 becomes 64.
        // No shader is needed then, so null is returned.
        if (!value.StartsWith("url(#", StringComparison.Ordinal))
        {
            SKColor color = Color(value);
            paint.Color = color.WithAlpha(SkiaColors.Byte(opacity * color.Alpha / 255f));
            return null;
        }

        // Cuts off "url(#" and the closing bracket: "url(#sky)" gives "sky".
        string id = value[5..^1];
        if (!gradients.TryGetValue(id, out XElement? gradient)) throw new FormatException($"There is no gradient '{id}'.");
        XElement[] stops = [.. gradient.Elements()];
        // The stop's opacity replaces any alpha in its colour; without the attribute a stop is
        // opaque.
        SKColor[] colors = [.. stops.Select(s => Color(s.Attribute("stop-color")?.Value ?? "#000").WithAlpha(SkiaColors.Byte(SvgShapes.Number(s, "stop-opacity", 1))))];
        float[] offsets = [.. stops.Select(s => SvgShapes.Number(s, "offset"))];

        // Gradients are written in shares of the shape's own box, without the bends of its control points, unless they say otherwise.
        SKRect box = gradient.Attribute("gradientUnits")?.Value == "userSpaceOnUse" ? new SKRect(0, 0, 1, 1) : outline.TightBounds;
        // Maps the unit square onto the box: for a box at (10, 20) of 100 by 50, the point (0.5,
        // 0.5) lands on (60, 45). With userSpaceOnUse the box is the unit square itself, so
        // coordinates stay as written.
        var place = new SKMatrix(box.Width, 0, box.Left, 0, box.Height, box.Top, 0, 0, 1);
        float At(string name, float otherwise) => SvgShapes.Number(gradient, name, otherwise);
        SKShader shader = gradient.Name.LocalName == "linearGradient"
            ? SKShader.CreateLinearGradient(new(At("x1", 0), At("y1", 0)), new(At("x2", 1), At("y2", 0)), colors, offsets, SKShaderTileMode.Clamp, place)
            : SKShader.CreateRadialGradient(new(At("cx", .5f), At("cy", .5f)), At("r", .5f), colors, offsets, SKShaderTileMode.Clamp, place);
        // With a shader set, the paint's colour counts only through its alpha, which thins the
        // whole gradient.
        paint.Color = SKColors.White.WithAlpha(SkiaColors.Byte(opacity));
        paint.Shader = shader;
        return shader;
    }

    /// <summary>
    /// Skia parses hex digits only, with alpha first where there are 4 or 8 of them; a name such as
    /// "red" throws.
    /// </summary>
    private static SKColor Color(string text) =>
        SKColor.TryParse(text, out SKColor color) ? color : throw new FormatException($"'{text}' is no colour.");

    /// <summary>What elements inherit from their groups.</summary>
    private struct Style
    {
        public static readonly Style Default = new()
        {
            Fill = "#000", Stroke = "none", StrokeWidth = 1, FillOpacity = 1, StrokeOpacity = 1, Join = SKStrokeJoin.Miter, Dash = [],
        };

        public string Fill, Stroke;
        public float StrokeWidth, FillOpacity, StrokeOpacity;
        public SKStrokeCap Cap;
        public SKStrokeJoin Join;
        public float[] Dash;
        public bool EvenOdd;

        /// <summary>
        /// Overwrites only what the element states, so that the rest keeps the value from its
        /// group. A value like "none" is stored too and thereby ends an inherited paint or dash.
        /// </summary>
        public void Read(XElement e)
        {
            foreach (XAttribute a in e.Attributes())
                switch (a.Name.LocalName)
                {
                    case "fill": Fill = a.Value; break;
                    case "fill-opacity": FillOpacity = SvgShapes.Number(e, "fill-opacity"); break;
                    case "fill-rule": EvenOdd = a.Value == "evenodd"; break;
                    case "stroke": Stroke = a.Value; break;
                    case "stroke-width": StrokeWidth = SvgShapes.Number(e, "stroke-width"); break;
                    case "stroke-opacity": StrokeOpacity = SvgShapes.Number(e, "stroke-opacity"); break;
                    case "stroke-dasharray": Dash = a.Value == "none" ? [] : SvgShapes.Numbers(a.Value); break;
                    case "stroke-linecap": Cap = a.Value switch { "round" => SKStrokeCap.Round, "square" => SKStrokeCap.Square, _ => SKStrokeCap.Butt }; break;
                    case "stroke-linejoin": Join = a.Value switch { "round" => SKStrokeJoin.Round, "bevel" => SKStrokeJoin.Bevel, _ => SKStrokeJoin.Miter }; break;
                }
        }
    }
}
