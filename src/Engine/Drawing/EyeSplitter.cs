using System.Globalization;
using System.Xml.Linq;

namespace HammerHatch.Engine.Drawing;

/// <summary>
/// The friends' eyes are one run of ellipses in the face. They become a part "eyes" of their own, so that a blink leaves the mouth
/// alone; drawn in their place, the resting picture stays the same.
/// </summary>
internal static class EyeSplitter
{
    /// <summary>Smallest upright radius of an eye, and how much it exceeds the other radius.</summary>
    private const float TallestBlush = 15, Upright = 1.25f;

    /// <summary>Two eyes are at least this far apart.</summary>
    private const float Apart = 30;

    public static void Split(XElement root)
    {
        XElement? face = root.Elements(ArtFile.Svg + "g").FirstOrDefault(g => g.Attribute("id")?.Value is "face" or "face_foreground" && g.Attribute("data-pivot") != null);
        if (face == null) return;
        List<XElement> run = [.. face.Elements().SkipWhile(e => !IsEye(e)).TakeWhile(IsEye)];
        List<XElement> big = run.FindAll(e => ArtFile.Number(e, "ry") > ArtFile.Number(e, "rx") * Upright && ArtFile.Number(e, "ry") > TallestBlush);
        if (big.Count < 2 || MathF.Abs(ArtFile.Number(big[0], "cx") - ArtFile.Number(big[^1], "cx")) <= Apart) return;
        foreach (XElement eye in run) eye.Remove();
        string x = ArtFile.Numbers(face.Attribute("data-pivot"))[0].ToString(CultureInfo.InvariantCulture);
        face.AddAfterSelf(new XElement(face.Name, new XAttribute("id", "eyes"), new XAttribute("data-parent", face.Attribute("id")!.Value),
            new XAttribute("data-pivot", $"{x},{big[0].Attribute("cy")!.Value}"), run));
    }

    private static bool IsEye(XElement element) =>
        element.Name.LocalName is "ellipse" or "circle" && element.Attribute("opacity") == null && element.Attribute("transform") == null;
}
