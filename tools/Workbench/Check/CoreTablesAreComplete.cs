using System.Text.RegularExpressions;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// What would go missing without a word: an action without a row neither saves nor reaches a tutorial, a table outside the registry
/// never comes up, and an item without a row cannot be owned.
/// </summary>
public sealed partial class CoreTablesAreComplete : IContentCheck
{
    /// <summary>Stands in the log for a save without a name.</summary>
    private const string NoAction = "action_unknown";

    private static readonly string[] DailyItems =
        [ItemConstant.KEY_ARENA, ItemConstant.KEY_DUNGEON_001, ItemConstant.KEY_DUNGEON_002, ItemConstant.KEY_DUNGEON_003];

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        foreach (string action in ProgramTexts.OfGame().Where(text => ActionForm().IsMatch(text) && text != NoAction).Distinct())
            if (tables.Find<ActionData>(action) == null) yield return new DataProblem("tables/core/actions.json", 0, $"'{action}' is raised but has no row");

        foreach (string item in typeof(ItemConstant).GetFields().Select(field => (string)field.GetRawConstantValue()!))
            if (tables.Find<ItemData>(item) == null) yield return new DataProblem("tables/core/items.json", 0, $"'{item}' is used but has no row");
        foreach (string item in DailyItems)
            if (tables.Find<ItemData>(item) is { ResolvedDailyTopUpTarget: 0 } row) yield return row.Problem("a new day must fill it up");

        List<GameDataBootstrapAsset?> listed = tables.Find<GameDataCollection>(GameDataCollection.AssetName)?.listGameData ?? [];
        foreach (GameDataBootstrapAsset table in tables.Rows<GameDataBootstrapAsset>().Except(listed.OfType<GameDataBootstrapAsset>()))
            yield return table.Problem("is not in the list of tables/core/game_data.json, so it never comes up");
    }

    [GeneratedRegex("^action_[a-z0-9_]+$")]
    private static partial Regex ActionForm();
}
