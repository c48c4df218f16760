/*
 * Sets out the widgets for pets, tunes, values, loot and entrances in their various states, at
 * fixed places and with made-up values. Build goes from top to bottom and reads nothing from
 * content. The callbacks handed over are empty, so the widgets can be looked at but lead nowhere.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>What pages about pets, mounts, tunes and practice are made of.</summary>
internal sealed class GrowthPiecesPage : IGalleryPage
{
    public string Name => "growth pieces";

    public void Build(SceneObject room, GameContent content)
    {
        room.SectionHead("head", Words.Plain("For today"), 30);
        room.Card("card", 24, 70, 1032, 760);
        // Each cell shows another state: ticked, chosen, plain, locked and dark, and last a new
        // egg.
        for (int i = 0; i < 5; i++)
        {
            PetCell cell = room.PetCell("pet", 54 + i * 198, 96);
            // The fifth cell is the egg, so the lists for pets need only four entries. Levels run
            // 9, 13, 17, 21.
            if (i == 4) cell.ShowEgg("epic", "wind");
            else cell.ShowPet(new AssetReference(new[] { "pet_leaf_rare", "pet_fire_common", "pet_water_uncommon", "pet_wind_common" }[i]), new[] { "rare", "common", "uncommon", "common" }[i], $"Lv.{9 + i * 4}", "1,860");
            (cell.HasTick, cell.IsLocked, cell.IsDark, cell.IsChosen, cell.IsNew) = (i == 0, i == 3, i == 3, i == 1, i == 4);
        }
        // Both lists are read with the same index, so they must keep the same length and order:
        // tune 1001 is uncommon, 0003 is mythic.
        string[] tunes = ["1001", "0001", "0003", "0002", "1002"], rarities = ["uncommon", "common", "mythic", "rare", "legendary"];
        // The last tune gets an empty level text, to show the widget without one.
        for (int i = 0; i < 5; i++) room.Tune("tune", 142 + i * 199, 390, 164).Show(KitArt.Sprite("icon_battle_spell_" + tunes[i]), rarities[i], i == 4 ? "" : $"Lv.{i + 1}");
        room.QuietHead("quiet", Words.Plain("From gear and mount"), 84, 530, 912);
        // Marks, icons and values belong together by index; a new tile needs an entry in all
        // three.
        ValueMark[] marks = [ValueMark.Better, ValueMark.Worse, ValueMark.Gained, ValueMark.Lost];
        string[] icons = ["damage", "health", "dodge", "lifesteal"], values = ["+3.7% Damage", "-2% Health", "3% Dodge", "2% Lifesteal"];
        // Two columns, filled line by line: tile 3 stands at x = 548, y = 688.
        for (int i = 0; i < 4; i++) room.ValueTile("value", "icon_attribute_" + icons[i], 84 + i % 2 * 464, 580 + i / 2 * 108).Show(values[i], marks[i]);
        room.ListShade(32, 820, 1016);

        room.Card("land_card", 24, 840, 500, 310);
        // The pet's x of 234 is half the window's width of 468, so it sits in the middle.
        room.LandWindow("land", "kite_cliffs", 40, 854, 468, 270, 210, 0.5f, onCard: true).Sit("pet_fire_common", 234, 240, 0.6f);
        room.Loots("loots", 800, 860, width: 500).Show(new Loot(new AssetReference("icon_item_currency_coin"), "250"), new Loot(new AssetReference("icon_item_currency_hammer"), "1"),
            new Loot(new AssetReference("icon_item_mat_pet_food"), "30"));
        room.Button("claim", ButtonLook.Primary, Words.Plain("Claim"), 570, 1030, 224, 96).SetClaimable(true);
        room.InfoButton(() => { }, 870, 1080);
        room.RoundButton("gift", "icon_glyph_gift", 980, 1080, 104).SetClaimable(true);

        Entrance closed = room.Entrance("closed", "icon_feature_arena", Words.Plain("Arena"), 130, 1250);
        // A locked entrance carries the reason, beside an open one that has something to claim.
        closed.SetLocked(true, Words.Plain("Reach 2-10 first"));
        room.Entrance("open", "icon_feature_plunder", Words.Plain("Friendly Theft"), 330, 1250).Button.SetClaimable(true);
        room.Arrows(460, 580, 1250, _ => { });
    }
}
