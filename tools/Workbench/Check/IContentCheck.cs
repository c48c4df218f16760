using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// One rule that the content must keep. `workbench check` finds every class with this interface and a constructor without arguments
/// by itself.
/// </summary>
public interface IContentCheck
{
    /// <summary>Everything that breaks the rule, with the name of the file in the content folder ("text/en/gear.json") and the line from 1.</summary>
    IEnumerable<DataProblem> Find(ContentFolder content);
}
