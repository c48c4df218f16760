using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>All tables load: known fields of the right type, unique rows, and no reference that leads nowhere.</summary>
public sealed class TablesAreSound : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content) => CheckedGame.Of(content).Tables.Problems;
}
