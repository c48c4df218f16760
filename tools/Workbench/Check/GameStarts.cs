using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// The tables go through the game's own start, which takes a moment: it finds what it would stop at, and what it would leave out. Then
/// each row is asked for the faults that it knows itself, since some of them look at the tables that are up.
/// </summary>
public sealed class GameStarts : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        if (tables.Find<GameDataCollection>(GameDataCollection.AssetName) is not { } all) return [new DataProblem("tables/core/game_data.json", 0, "lists no tables")];

        List<(DataAsset Row, string Fault)> found = [];
        using (Faults.ReadInEnglish((row, fault) => found.Add((row, WithoutFrame(fault)))))
        {
            try { all.BuildCollectionIndex(); }
            catch (InvalidOperationException exception) { found.Add((all, exception.Message)); }
            foreach (GameDataBootstrapAsset table in (all.listGameData ?? []).OfType<GameDataBootstrapAsset>())
            {
                try { table.InitializeRuntime(); }
                catch (Exception exception) { found.Add((exception.Data[nameof(DataAsset)] as DataAsset ?? table, exception.Message)); }
            }
            foreach (DataAsset row in tables.All)
            {
                if (row is not IValidatedRow validated || validated.TryValidate(out string fault)) continue;
                // The start says the same in more words.
                found.RemoveAll(one => one.Row == row);
                found.Add((row, fault));
            }
        }
        return found.Select(static one => one.Row.Problem(one.Fault));
    }

    /// <summary>"=== AllBullet: text ===" as it stands in the log, without what only the log needs.</summary>
    private static string WithoutFrame(string line)
    {
        if (!line.StartsWith("=== ", StringComparison.Ordinal)) return line;
        return line[(line.IndexOf(": ", StringComparison.Ordinal) + 2)..].TrimEnd('=', ' ');
    }
}
