/*
 * Walks a tree of SVG elements and gathers the corners and points of its shapes into one
 * axis-aligned box. Both entry points start a running Sum, which is handed down by reference
 * through groups while their transforms are multiplied together. Each point is carried through
 * that product before it widens the Sum, so the box is in the coordinates outside the outermost
 * given elements. Stroke widths are not counted.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace HammerHatch.Engine.Drawing;

/// <summary>
/// Says roughly which area shapes of a drawing cover, from their numbers alone: enough to know where the weight of a part hangs,
/// without a rasteriser. Curves count with their control points.
/// </summary>
internal static class ShapeBounds
{
    public static Box Of(XElement group) => Of(group.Elements());

    /// <summary>
    /// Where no point was found the result is the default Box, the same as for a single point at
    /// 0,0.
    /// </summary>
    public static Box Of(IEnumerable<XElement> elements)
    {
        var around = new Sum();
        foreach (XElement element in elements) Add(element, Matrix3x2.Identity, ref around);
        return around.Any ? new Box(around.Low.X, around.Low.Y, around.High.X, around.High.Y) : default;
    }

    private static void Add(XElement element, in Matrix3x2 above, ref Sum around)
    {
        // Vectors multiply from the left here, so the element's own transform acts first and those
        // of the groups around it after.
        Matrix3x2 place = element.Attribute("transform") is { } transform ? Transform(transform.Value) * above : above;
        float Number(string name) => ArtFile.Number(element, name);
        switch (element.Name.LocalName)
        {
            case "g":
                foreach (XElement child in element.Elements()) Add(child, place, ref around);
                break;
            case "path":
                // Paths are written with absolute points only.
                Points(element.Attribute("d")?.Value ?? "", place, ref around);
                break;
            case "polygon":
                Points(element.Attribute("points")?.Value ?? "", place, ref around);
                break;
            case "rect":
                around.Add(new Vector2(Number("x"), Number("y")), new Vector2(Number("x") + Number("width"), Number("y") + Number("height")), place);
                break;
            case "line":
                around.Add(new Vector2(Number("x1"), Number("y1")), new Vector2(Number("x2"), Number("y2")), place);
                break;
            case "circle" or "ellipse":
                var middle = new Vector2(Number("cx"), Number("cy"));
                // A circle has r and an ellipse rx and ry, so the sum serves both as long as an
                // absent attribute reads as 0.
                var radius = new Vector2(Number("r") + Number("rx"), Number("r") + Number("ry"));
                around.Add(middle - radius, middle + radius, place);
                break;
        }
    }

    /// <summary>
    /// Takes the numbers in pairs, whatever letters stand between them; NaN in x means that the
    /// next number is an x. A last number without partner is dropped. A minus also begins a new
    /// number: "10-5" is the point 10,-5.
    /// </summary>
    private static void Points(string text, in Matrix3x2 place, ref Sum around)
    {
        float x = float.NaN;
        for (int i = 0; i < text.Length;)
        {
            if (!IsNumber(text[i]))
            {
                i++;
                continue;
            }
            int start = i++;
            while (i < text.Length && IsNumber(text[i]) && text[i] != '-') i++;
            float number = float.Parse(text.AsSpan(start, i - start), CultureInfo.InvariantCulture);
            if (float.IsNaN(x)) x = number;
            else
            {
                around.Add(Vector2.Transform(new Vector2(x, number), place));
                x = float.NaN;
            }
        }
    }

    private static bool IsNumber(char c) => char.IsAsciiDigit(c) || c is '.' or '-';

    /// <summary>Reads "translate(…) rotate(…) scale(…)".</summary>
    private static Matrix3x2 Transform(string text)
    {
        Matrix3x2 all = Matrix3x2.Identity;
        foreach (string step in text.Split(')', StringSplitOptions.RemoveEmptyEntries))
        {
            int open = step.IndexOf('(');
            if (open < 0) continue;
            float[] n = ArtFile.Numbers(step[(open + 1)..]);
            Matrix3x2 one = step[..open].Trim(' ', ',') switch
            {
                "translate" => Matrix3x2.CreateTranslation(n[0], n.Length > 1 ? n[1] : 0),
                "scale" => Matrix3x2.CreateScale(n[0], n.Length > 1 ? n[1] : n[0]),
                "rotate" => Matrix3x2.CreateRotation(n[0] * MathF.PI / 180, n.Length > 2 ? new Vector2(n[1], n[2]) : Vector2.Zero),
                "matrix" => new Matrix3x2(n[0], n[1], n[2], n[3], n[4], n[5]),
                _ => Matrix3x2.Identity,
            };
            // The step written last acts first, as in SVG: "translate(10,0) scale(2)" takes 1,0 to
            // 2,0 and then to 12,0.
            all = one * all;
        }
        return all;
    }

    /// <summary>
    /// Must be made with new Sum(): a default one would start at 0,0 and pull the origin into every
    /// box.
    /// </summary>
    private struct Sum()
    {
        public Vector2 Low = new(float.PositiveInfinity), High = new(float.NegativeInfinity);

        public readonly bool Any => High.X >= Low.X;

        public void Add(Vector2 point)
        {
            Low = Vector2.Min(Low, point);
            High = Vector2.Max(High, point);
        }

        /// <summary>
        /// All four corners are needed, as a rotation can make any of them the outermost: of a
        /// square turned by 45 degrees, two opposite ones alone may span no width.
        /// </summary>
        public void Add(Vector2 a, Vector2 b, in Matrix3x2 place)
        {
            Add(Vector2.Transform(a, place));
            Add(Vector2.Transform(b, place));
            Add(Vector2.Transform(new Vector2(a.X, b.Y), place));
            Add(Vector2.Transform(new Vector2(b.X, a.Y), place));
        }
    }
}
