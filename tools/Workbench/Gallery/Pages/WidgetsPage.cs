/*
 * Fills the room in bands: a column of buttons for each ButtonLook, round buttons, slots, small
 * displays, bars and a scrolling list. The helpers return what they make, so texts and fill
 * amounts are set on the spot. Places are worked out from the loop index, and the bands below have
 * fixed heights.
 */
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Buttons in all their states, slots, rows, pills, bars and what moves by itself.</summary>
internal sealed class WidgetsPage : IGalleryPage
{
    private static readonly string[] Rarities = ["common", "uncommon", "rare", "epic", "legendary", "mythic", "arcane"], Bars = ["legendary", "water", "leaf", "mythic"];

    public string Name => "widgets";

    public void Build(SceneObject room, GameContent content)
    {
        // Taken from the enum, so a new look gets its column without a change here. Four columns
        // end at 30 + 3 * 258 + 246 = 1050; a fifth would start at 1062.
        ButtonLook[] looks = Enum.GetValues<ButtonLook>();
        for (int i = 0; i < looks.Length; i++)
        {
            float x = 30 + i * 258;
            room.Button("button", looks[i], Words.Plain(looks[i].ToString()), x, 10, 246, 128);
            // The flag is false for the first look only, so both states of the tag can be
            // compared.
            room.PriceButton("price", looks[i], Words.Plain("Forge"), "icon_item_currency_hammer", x, 150, 246, 128).Object.Find<PriceTag>()!.Show("5", i != 0);
            room.PriceButton("short", looks[i], null, "icon_item_currency_gem", x, 290, 246, 96).Object.Find<PriceTag>()!.Show("120");
            Button locked = room.Button("locked", looks[i], Words.Plain("Not now"), x, 398, 246, 96);
            locked.Interactable = false;
        }
        string[] glyphs = ["icon_glyph_back", "icon_glyph_info", "icon_glyph_lock", "icon_glyph_timer", "icon_glyph_video"];
        for (int i = 0; i < glyphs.Length; i++)
        {
            room.RoundButton("round", glyphs[i], 96 + i * 150, 570, 112, share: 0.5f);
            // Uses the second button's place, moved 40 right and 40 up, to 286, 530; it has to
            // follow if the buttons move.
            if (i == 1) room.RedDot(96 + i * 150 + 40, 530, 42);
        }
        room.CloseButton(870, 570);
        room.Spinner(990, 570, 130);

        // Seven slots 148 apart end at 30 + 6 * 148 + 136 = 1054.
        for (int i = 0; i < Rarities.Length; i++) room.Slot("slot", Rarities[i], "icon_battle_gear_weapon_b_0001", 30 + i * 148, 660, 136).Count.Text = $"{i + 1}";
        room.Loot("loot", "icon_item_currency_coin", 30, 820).Count.Text = "+250";
        room.Pill("pill", Words.Plain("Common 62%"), 330, 860, 260);
        room.Held("held", "icon_item_currency_hammer", 560, 860, 170).Text = "2/2";
        room.Countdown("time", 800, 860).Text = "4 h 12 min";
        room.Card("paper", 200, 904, 262, 64).Object.Countdown("quiet", 131, 30, dark: false).Text = "59 min 3 s";
        // i % 2 picks the column and i / 2 the row: the last bar stands at 780, 966 and is filled
        // to 0.85.
        for (int i = 0; i < Bars.Length; i++) room.Bar("bar", 490 + i % 2 * 290, 910 + i / 2 * 56, 270, 44, Bars[i]).FillAmount = 0.25f + i * 0.2f;

        SceneObject list = room.ScrollList("list", 24, 1050, 1032, 400, 18);
        // The index goes straight into Rarities, so there can be at most seven rows.
        for (int i = 0; i < 6; i++)
            list.Row("row", Rarities[i], "icon_item_currency_hammer", Words.Plain($"Row {i + 1}"), Words.Plain("One quiet line; the list scrolls"), 0, 0, 1032)
                .Button("claim", i == 0 ? ButtonLook.Primary : ButtonLook.Secondary, Words.Plain("Claim"), 788, 36, 224, 96);
    }
}
