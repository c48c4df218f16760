/*
 * Shows a list of slots under tabs and a list of rows below it, both over plain runs of numbers.
 * Choosing a tab refills the slots. Tapping a slot stores its number in chosen and refreshes the
 * list, whose show callback then compares each number with it.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>A card with tabs over a list of 500 cells, one of rows, and one with nothing in it.</summary>
internal sealed class TabsAndListsPage : IGalleryPage
{
    public const string PageName = "tabs and lists";

    private static readonly string[] Rarities = ["common", "uncommon", "rare", "epic", "legendary", "mythic", "arcane"];

    public string Name => PageName;

    public void Build(SceneObject room, GameContent content)
    {
        // The tab callback captures this variable before the list exists, so no tab may be chosen
        // until it is assigned below.
        ListView<int, Slot>? cells = null;
        int chosen = 6;
        // Tab 0 fills in 500 numbers and tab 1 fills in 3; the others give none, the case for the
        // list's "Nothing here" text.
        SubTabs tabs = room.SubTabs("tabs", 24, 0, 1032, tab => cells!.Fill(Numbers(tab switch { 0 => 500, 1 => 3, _ => 0 }), comeIn: true),
            new SubTab("many", Words.Plain("Practice"), "icon_feature_grow"), new SubTab("few", Words.Plain("Nest"), "icon_feature_pet"),
            new SubTab("none", Words.Plain("Tunes"), "icon_feature_spell"), new SubTab("icon", null, "icon_battle_gear_armor_0001", "water"));
        tabs.SetDot(1, true);
        tabs.SetLocked(3, true, Words.Plain("Reach 2-10 first"));
        room.Card("card", 24, 88, 1032, 760);
        cells = room.ListView<int, Slot>("cells", 24, 96, 1032, 744, new ListGrid(5, 178, 178, 20, 16, new(30, 26, 0, 30)),
            cell => cell.Slot("slot", "common", "icon_battle_gear_weapon_b_0001", 0, 0, 178),
            (slot, number) =>
            {
                // The rarity repeats every seven numbers: 6 is arcane and 7 is common again.
                slot.Show(slot.Icon.Sprite, number.ToString(CultureInfo.InvariantCulture), Rarities[number % Rarities.Length]);
                // Set to false as well as true, so the slot chosen before loses its mark on
                // Refresh.
                slot.IsChosen = number == chosen;
            },
            number =>
            {
                chosen = number;
                cells!.Refresh();
            },
            Words.Plain("Nothing here. It is very tidy."));
        tabs.Choose(0);
        cells.Fill(Numbers(500), comeIn: true);

        ListView<int, Turning> rows = room.ListView<int, Turning>("rows", 24, 880, 1032, 420, new ListGrid(1, 1032, 168, 0, 18), cell =>
        {
            // The title stays empty here because the show callback writes it for each number.
            SceneObject row = cell.Row("card", "rare", "icon_item_currency_hammer", Words.Plain(), Words.Plain("One quiet line"), 0, 0, 1032);
            row.Button("claim", ButtonLook.Secondary, Words.Plain("Claim"), 788, 36, 224, 96);
            // The show callback needs only a component to reach the row's object by; at 0 degrees
            // per second this one stands still.
            return row.Add(new Turning { DegreesPerSecond = 0 });
        }, (row, number) =>
        {
            row.Object.At("title")!.Get<Label>()!.Text = "Row " + number.ToString(CultureInfo.InvariantCulture);
            // Found by the name given above. Numbers 1, 4, 7 and so on leave a remainder of 1 and
            // get an unusable button.
            row.Object.At("claim")!.Get<Button>()!.SetUsable(number % 3 != 1, Words.Plain("Tomorrow"));
        });
        rows.Fill(Numbers(300), comeIn: true);
    }

    private static int[] Numbers(int count) => [.. Enumerable.Range(0, count)];
}
