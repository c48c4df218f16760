/*
 * Parses each JSON file outside 'tables/' and 'config/' and turns the parser's exception into a
 * problem at its line; the parsed document is thrown away at once.
 */
using System.Text.Json;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>Every JSON file can be read. Tables and configuration have their own reader and are left to <see cref="TablesAreSound"/>.</summary>
public sealed class JsonFilesParse : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        foreach (ContentFile file in content.Files("", ".json"))
        {
            if (file.Name.StartsWith("tables/", StringComparison.Ordinal) || file.Name.StartsWith("config/", StringComparison.Ordinal)) continue;
            // LineNumber counts from 0 and may be null, while problems count from 1: a fault on
            // the third line arrives as 2 and is told as 3.
            if (FaultIn(file) is { } fault) yield return new DataProblem(file.Name, (int)(fault.LineNumber ?? 0) + 1, fault.Message);
        }
    }

    private static JsonException? FaultIn(ContentFile file)
    {
        // Parse runs with its default options, so comments and trailing commas are faults here.
        try
        {
            using JsonDocument document = JsonDocument.Parse(file.ReadBytes());
            return null;
        }
        catch (JsonException exception)
        {
            return exception;
        }
    }
}
