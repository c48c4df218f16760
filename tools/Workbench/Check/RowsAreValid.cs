using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>No row has a fault that it knows itself: the game would not start with it, or would leave it out.</summary>
public sealed class RowsAreValid : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        foreach (DataAsset row in GameTables.Read(content).All)
            if (row is IValidatedRow validated && !validated.TryValidate(out string error)) yield return row.Problem(error);
    }
}
