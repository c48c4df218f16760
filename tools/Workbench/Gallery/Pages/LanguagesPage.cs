/*
 * Writes one row for each language: its own name in two styles, then an item's name and
 * description. The words come straight from that language's items.json, whatever language the game
 * runs in, and Set gives each label the matching font and language code.
 */
using System.Text.Json;
using HammerHatch.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Home;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>The same words in all languages, on parchment and on colour.</summary>
internal sealed class LanguagesPage : IGalleryPage
{
    /// <summary>
    /// The order counts: the texts are joined as "name: description".
    /// </summary>
    private static readonly string[] Keys = ["item:currency.hammer", "item:currency.hammer.description"];

    public string Name => "languages";

    public void Build(SceneObject room, GameContent content)
    {
        room.Card("card", 24, 0, 1032, GalleryHall.RoomHeight);
        for (int i = 0; i < LanguageNames.List.Count; i++)
        {
            (LanguageType language, string name) = LanguageNames.List[i];
            string code = language.ToString();
            // Rows are 87 apart. The eighteenth stands at 1533 and is the last that fits the room.
            float y = 54 + i * 87;
            Set(room.Note("own", Words.Plain(name), 60, y, 220, 32), code);
            Set(room.Title("outlined", Words.Plain(name), 400, y, 220, 40), code);
            using JsonDocument texts = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(ContentFolder.Find().Root, "text", code, "items.json")));
            // A language without one of the keys makes GetProperty throw, so the page fails
            // instead of showing a gap.
            string text = string.Join(": ", Keys.Select(key => texts.RootElement.GetProperty(key).GetString()));
            Set(room.Paragraph("text", Words.Plain(text), 530, y - 40, 500, 80, 26, stand: TextStand.Middle), code);
        }
    }

    private static void Set(Label label, string code)
    {
        // Font and language are set by hand for each row, so the label's own localization handler
        // is switched off first. The label must have one, or this line throws.
        label.Object.Get<HammerHatch.Ui.UILocalizationHandler>()!.Enabled = false;
        label.Font = FontManager.GetFontName(code);
        label.Language = code;
    }
}
