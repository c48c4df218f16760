/*
 * Draws samples of text down the room: the sizes, outline colours, fill colours on a card, then
 * paragraphs and two special notes. A running y grows with each size, and everything after that
 * loop is placed from its last value. Adding a size therefore pushes all the rest down.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Every size and look of letters that pages use.</summary>
internal sealed class TextsPage : IGalleryPage
{
    private static readonly float[] Sizes = [84, 74, 72, 46, 38, 36, 32, 28, 26];

    private static readonly (string Name, Rgba Line)[] Lines =
        [("ink", KitColors.Ink), ("primary", KitColors.LinePrimary), ("secondary", KitColors.LineSecondary), ("danger", KitColors.LineDanger), ("disabled", KitColors.LineDisabled)];

    private static readonly (string Name, Rgba Fill)[] Fills =
        [("soft", KitColors.Soft), ("quiet", KitColors.Quiet), ("good", KitColors.Good), ("bad", KitColors.Bad)];

    public string Name => "texts";

    public void Build(SceneObject room, GameContent content)
    {
        float y = 50;
        foreach (float size in Sizes)
        {
            room.Title("outlined", Words.Plain($"Forge {size:0}"), 40, y, 480, size, align: TextAlign.Left);
            room.Title("gold", Words.Plain("1,284"), 560, y, 480, size, KitColors.Gold, align: TextAlign.Left);
            // The step follows the size, 113.4 for 84. The nine sizes add up to 436, so y ends
            // near 638.6.
            y += size * 1.35f;
        }
        // Five names 205 apart run from 130 to 950.
        for (int i = 0; i < Lines.Length; i++) room.Title(Lines[i].Name, Words.Plain(Lines[i].Name), 130 + i * 205, y + 20, 190, 38, line: Lines[i].Line);
        // The card reaches from y + 80 to y + 640, which holds the last text at y + 540; another
        // line below needs a taller card.
        room.Card("card", 24, y + 80, 1032, 560);
        for (int i = 0; i < Fills.Length; i++) room.Note(Fills[i].Name, Words.Plain(Fills[i].Name), 70 + i * 240, y + 140, 230, 34, Fills[i].Fill);
        room.Paragraph("wrapped", Words.Plain("At noon the great bell Old Noon cracked, and its last stroke woke the ordinary things of the valley. Buckets got up. Teapots took offence."),
            70, y + 190, 940, 170, 34);
        room.Paragraph("rich", Words.Plain("Colours in a line: <color=#2F8A3E>more</color>, <color=#C22E4E>less</color>, <color=#2A66D2>rare</color>, <color=#D9690B>legendary</color>."),
            70, y + 370, 940, 60, 34);
        // Asks for letters of 44 in a width of 600, too narrow for this sentence, so that the
        // shrinking shows.
        room.Note("fits", Words.Plain("A text that is much too long for its place shrinks until it fits in"), 70, y + 470, 600, 44);
        Label faded = room.Note("gradient", Words.Plain("Arcane from end to end"), 70, y + 540, 940, 50, Rgba.Hex("1583A8"));
        // Adds a second colour to the one the note was made with.
        faded.Gradient = Rgba.Hex("8A3FD6");
    }
}
