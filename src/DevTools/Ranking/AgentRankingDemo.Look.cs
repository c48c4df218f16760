/*
 * Lays out the ranking page and gives the component its list, its label for the region weights and
 * AddRow as the way to build rows. RefreshView calls AddRow once for each entry, so sizes and
 * colours can change here without touching the ranking itself.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

public sealed partial class AgentRankingDemo
{
    private const float RowWidth = 1032, RowHeight = 116, ListTop = 312;

    private static readonly Rgba LightRow = Rgba.Hex("FFFBEF"), DarkRow = Rgba.Hex("F6E2BE");

    /// <summary>The whole page.</summary>
    /// <param name="height">Room that it has.</param>
    public static AgentRankingDemo Build(SceneObject page, float height = 1920)
    {
        page.Backdrop(light: true);
        page.HeaderPlate();
        page.Title("title", Words.Plain("Ranking demo"), 48, 54, 700, 44, KitColors.Gold, align: TextAlign.Left);
        page.Card("card", 24, 146, RowWidth, 150);
        Label weights = page.Paragraph("text_region_config", Words.Plain(), 52, 166, RowWidth - 56, 110, 26, KitColors.Quiet);
        // The list takes what is left below ListTop, less 20 at the bottom: 1588 of a height of
        // 1920.
        SceneObject list = page.ScrollList("container", 24, ListTop, RowWidth, height - ListTop - 20, 10);
        return page.Add(new AgentRankingDemo { container = list, BuildRow = AddRow, textRegionConfig = weights });
    }

    private static AgentRankingDemoSlot AddRow(SceneObject list)
    {
        // The children are counted before the new tile is added, so the first row of an empty list
        // is light, the second dark, and so on.
        SceneObject row = list.Tile("row", 0, 0, RowWidth, RowHeight, list.Children.Count % 2 == 0 ? LightRow : DarkRow).Object;
        return row.Add(new AgentRankingDemoSlot
        {
            textIndex = row.Note("index", Words.Plain(), 32, 58, 110, 38, KitColors.Quiet),
            textName = row.Note("name", Words.Plain(), 142, 42, 620, 38),
            textMeta = row.Note("meta", Words.Plain(), 142, 86, 620, 26, KitColors.Quiet),
            textScore = row.Note("score", Words.Plain(), RowWidth - 32, 58, 220, 44, align: TextAlign.Right),
        });
    }
}
