/*
 * Reads every SVG drawing below art as a stream of XML and reports elements outside the allowed
 * set, banned attributes and a root without viewBox. Files are read in parallel, each with its own
 * list and reader, so the faults of different files come in no fixed order.
 */
using System.Xml;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// Drawings use only what the game's own reader draws. Anything else would vanish without a word, or cost many times as much.
/// </summary>
public sealed class DrawingsFollowTheRules : IContentCheck
{
    private static readonly HashSet<string> Elements = new(StringComparer.Ordinal)
    {
        "svg", "defs", "g", "path", "rect", "circle", "ellipse", "linearGradient", "radialGradient", "stop",
    };

    private static readonly HashSet<string> BannedAttributes = new(StringComparer.Ordinal)
    {
        "style", "class", "filter", "mask", "clip-path", "href",
    };

    public IEnumerable<DataProblem> Find(ContentFolder content) => content.Files("art", ".svg").AsParallel().SelectMany(Read);

    private static List<DataProblem> Read(ContentFile file)
    {
        var problems = new List<DataProblem>();
        void Report(int line, string text) => problems.Add(new DataProblem(file.Name, line, text));

        // A DTD makes the reader throw an XmlException, which the catch below turns into a fault.
        using var reader = XmlReader.Create(file.Path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        var position = (IXmlLineInfo)reader;
        try
        {
            while (reader.Read())
            {
                if (reader.NodeType != XmlNodeType.Element) continue;
                if (!Elements.Contains(reader.LocalName)) Report(position.LineNumber, $"the game does not draw <{reader.LocalName}>");
                // Comes before the walk over the attributes, since on an attribute the reader's
                // Depth is one more.
                if (reader.Depth == 0 && reader.GetAttribute("viewBox") == null) Report(position.LineNumber, "the drawing has no viewBox");
                // The local name is compared, so xlink:href counts as href.
                while (reader.MoveToNextAttribute())
                    if (BannedAttributes.Contains(reader.LocalName)) Report(position.LineNumber, $"the game does not read '{reader.Name}'");
            }
        }
        catch (XmlException exception)
        {
            // Broken XML ends the file, but faults found before it stay in the list.
            Report(exception.LineNumber, exception.Message);
        }
        return problems;
    }
}
