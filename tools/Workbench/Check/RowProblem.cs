using System.Globalization;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Workbench.Check;

internal static class RowProblem
{
    /// <summary>A fault of a table's row, at its file and line. The text goes on after the row's name.</summary>
    public static DataProblem Problem(this DataAsset row, string text)
    {
        int colon = row.Origin.LastIndexOf(':');
        return new DataProblem(row.Origin[..colon], int.Parse(row.Origin[(colon + 1)..], CultureInfo.InvariantCulture), $"'{row.Name}' {text}");
    }
}
