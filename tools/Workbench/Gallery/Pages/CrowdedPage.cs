/*
 * Fills the room with up to 100 icons in ten columns, each with a name and a count under it. The
 * icons are the first SVG files found in the art folders of Sets, taken in that order.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>More than any page of the game holds: 200 labels and 100 different icons.</summary>
internal sealed class CrowdedPage : IGalleryPage
{
    public const string PageName = "crowded";

    private const int Icons = 100, Columns = 10;

    private static readonly string[] Sets = ["gear", "icon", "pet"];

    public string Name => PageName;

    public void Build(SceneObject room, GameContent content)
    {
        var folder = ContentFolder.Find();
        // Later sets only fill what earlier ones leave of the 100. With fewer files there are
        // fewer cells, since the loop goes by what was found.
        string[] art = [.. Sets.SelectMany(set => folder.Files($"art/{set}", ".svg")).Select(file => file.Title).Take(Icons)];
        for (int i = 0; i < art.Length; i++)
        {
            // Piece 24 (i = 23) is in column 3 of row 2, at x = 328 and y = 326. Ten rows end at
            // 1590, just inside the room.
            float x = 10 + i % Columns * 106, y = 10 + i / Columns * 158;
            room.Icon("icon", art[i], x + 53, y + 40, 76);
            room.Title("name", Words.Plain($"Piece {i + 1}"), x + 53, y + 96, 104, 26);
            room.Note("count", Words.Plain($"{i * 37}/{i * 61}"), x + 53, y + 128, 104, 22, KitColors.White, TextAlign.Center);
        }
    }
}
