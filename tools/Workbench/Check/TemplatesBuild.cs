using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>Each page, popup and thing of the field can be put together: its drawings and their parts are there.</summary>
public sealed class TemplatesBuild : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        foreach (Template template in CheckedGame.Of(content).Content.Templates.All)
            if (FaultOf(template) is { } fault) yield return new DataProblem("art", 0, $"'{template.Address}' cannot be built: {fault}");
    }

    private static string? FaultOf(Template template)
    {
        try
        {
            template.Build();
            return null;
        }
        catch (Exception exception) { return exception.Message; }
    }
}
