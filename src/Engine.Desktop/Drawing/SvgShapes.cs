/*
 * Reads the attributes of SVG elements and builds Skia geometry from them. Outline makes a path
 * from a shape element and Transform a matrix from a transform list; both get their values through
 * Number, Numbers and Text, which share one parser. Optional attributes fall back to a default,
 * while required ones and unreadable text raise a FormatException. Nothing is kept between calls.
 */
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Turns the geometry of drawings into paths and matrices.</summary>
internal static class SvgShapes
{
    /// <summary>The outline of a shape element.</summary>
    public static SKPath Outline(XElement e)
    {
        string name = e.Name.LocalName;
        // Path data has a grammar of its own, which Skia parses; the other shapes are built from
        // their attributes. Either way the caller owns the path and disposes it.
        if (name == "path")
            return SKPath.ParseSvgPathData(Text(e, "d")) ?? throw new FormatException($"A path cannot be read: {Text(e, "d")}");

        using var path = new SKPathBuilder();
        switch (name)
        {
            case "rect":
                SKRect box = SKRect.Create(Number(e, "x"), Number(e, "y"), Number(e, "width"), Number(e, "height"));
                // A radius that is missing takes the value of the other: only ry = 6 gives 6 and
                // 6. With neither, both are 0 and the corners are square.
                float rx = Number(e, "rx", Number(e, "ry")), ry = Number(e, "ry", rx);
                path.AddRoundRect(new SKRoundRect(box, rx, ry));
                break;
            case "circle":
                path.AddCircle(Number(e, "cx"), Number(e, "cy"), Number(e, "r"));
                break;
            case "ellipse":
                float cx = Number(e, "cx"), cy = Number(e, "cy"), a = Number(e, "rx"), b = Number(e, "ry");
                // Centre and radii become a box: cx = 50 with rx = 20 spans 30 to 70.
                path.AddOval(new SKRect(cx - a, cy - b, cx + a, cy + b));
                break;
            case "line":
                path.MoveTo(Number(e, "x1"), Number(e, "y1"));
                path.LineTo(Number(e, "x2"), Number(e, "y2"));
                break;
            case "polygon" or "polyline":
                // Needs at least one pair of numbers. A single number left over at the end is
                // ignored.
                float[] points = Numbers(Text(e, "points"));
                path.MoveTo(points[0], points[1]);
                for (int i = 2; i + 1 < points.Length; i += 2) path.LineTo(points[i], points[i + 1]);
                if (name == "polygon") path.Close();
                break;
            default:
                throw new FormatException($"Drawings have no element '{name}'.");
        }
        return path.Detach();
    }

    public static SKMatrix Transform(string text)
    {
        SKMatrix matrix = SKMatrix.Identity;
        // Splitting at the closing bracket leaves pieces such as "rotate(45", each with a name and
        // its numbers.
        foreach (string call in text.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int open = call.IndexOf('(');
            float[] n = open < 0 ? [] : Numbers(call[(open + 1)..]);
            // The call written last acts on points first: "translate(10 0) scale(2)" takes x = 3
            // to 6, then to 16. Trimming drops a comma between calls. SVG lists a matrix by
            // columns and SKMatrix takes rows, hence the order 0, 2, 4, 1, 3, 5.
            matrix = matrix.PreConcat((open < 0 ? "" : call[..open].Trim(' ', ','), n.Length) switch
            {
                ("translate", 1) => SKMatrix.CreateTranslation(n[0], 0),
                ("translate", 2) => SKMatrix.CreateTranslation(n[0], n[1]),
                ("scale", 1) => SKMatrix.CreateScale(n[0], n[0]),
                ("scale", 2) => SKMatrix.CreateScale(n[0], n[1]),
                ("rotate", 1) => SKMatrix.CreateRotationDegrees(n[0]),
                ("rotate", 3) => SKMatrix.CreateRotationDegrees(n[0], n[1], n[2]),
                ("matrix", 6) => new SKMatrix(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
                _ => throw new FormatException($"A transform cannot be read: {text}"),
            });
        }
        return matrix;
    }

    /// <summary>A number, or a percentage as a share of 1.</summary>
    public static float Number(XElement e, string name, float otherwise = 0)
    {
        // The default stands in only for a missing attribute; one that is present but unreadable
        // throws. "25%" gives 0.25.
        if (e.Attribute(name)?.Value is not { } text) return otherwise;
        return text.EndsWith('%') ? Parse(text.AsSpan(0, text.Length - 1)) / 100 : Parse(text);
    }

    /// <summary>
    /// Numbers must be set apart by blanks or commas: "10-5" is not split and throws.
    /// </summary>
    public static float[] Numbers(string text) =>
        [.. text.Split([' ', ',', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries).Select(n => Parse(n))];

    /// <summary>
    /// The invariant culture keeps "0.5" readable on systems that write a decimal comma.
    /// </summary>
    private static float Parse(ReadOnlySpan<char> text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static string Text(XElement e, string name) =>
        e.Attribute(name)?.Value ?? throw new FormatException($"An element '{e.Name.LocalName}' lacks '{name}'.");
}
