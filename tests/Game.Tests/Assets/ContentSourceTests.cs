/*
 * Checks the shipped content from the outside: sprite addresses are resolved through the asset
 * layer, and the audio tables are compared with the sound recipes. The sprite test needs the
 * game's sources registered with the runtime first, while the audio test reads the tables straight
 * from the content folder. Both fail when a table, a drawing or a recipe is added or renamed on
 * one side only.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Drawing;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Start;

namespace HammerHatch.Game.Tests.Assets;

/// <summary>The shipped content, found by the addresses that tables and pages use.</summary>
public sealed class ContentSourceTests : TestGame
{
    private static readonly string Content = Repository.Content;

    [Fact]
    public void Every_kind_of_sprite_address_leads_to_its_drawings()
    {
        GameAssetSources.AddTo(Runtime, Content);
        (string Address, string File, string Colors)[] single =
        [
            ("icon_item_currency_coin", "icon/icon_item_currency_coin", ""),
            ("icon_battle_gear_weapon_a_0001_epic", "gear/icon_battle_gear_weapon_a_0001", "epic"),
            ("unit_001_common_01_water", "unit/unit_001_common", "water"),
            ("unit_101_epic_01_leaf", "unit/unit_101_epic", "leaf"),
            ("unit_321_common_01_water", "pet/pet_water_common", ""),
            ("egg_fire_rare", "egg/egg_rare", "fire"),
            ("icon_grow_spell_1003", "spell/icon_battle_spell_1003", ""),
        ];
        // The address itself becomes the key's name, while file and colour set are derived from
        // it: "egg_fire_rare" must give the file "egg/egg_rare" with the colours "fire".
        foreach ((string address, string file, string colors) in single)
        {
            Sprite? sprite = Complete(GameAsset.GetSpriteAsync(address));
            Assert.NotNull(sprite);
            ArtKey key = Assert.IsType<ArtPicture>(sprite.Picture).Key;
            Assert.Equal((address, file, colors), (address, key.File, key.ColorSet));
        }
        foreach (string address in (string[])["icon_player", "icon_unit_002_common_01_fire", "icon_pet_leaf_epic_01", "icon_egg_wind_mythic", "icon_item_shard_mount_004", "pic_ui_bg_theme_hay_hills", "pixel_alpha"])
            Assert.IsType<ComposedPicture>(Complete(GameAsset.GetSpriteAsync(address))!.Picture);
        // Each has a familiar prefix but an unknown number, colour or name, so a source that
        // judged by prefix alone would fail here.
        foreach (string address in (string[])["icon_item_shard_mount_099", "unit_999_common_01_water", "unit_001_common_01_purple", "pic_ui_bg_nowhere", "icon_"])
            Assert.False(GameAsset.AssetExists(address), address);
    }

    [Fact]
    public void Every_row_of_the_audio_tables_has_its_recipe_and_every_recipe_its_row()
    {
        DataSet tables = GameTables.Read(Content);
        Assert.Empty(tables.Problems);
        var all = tables.Find<AudioDataCollection>("all_audio")!;
        // Fills the static lookups AllBGM, AllAMB and AllSFX, which are read below; the empty log
        // shows that no row was refused.
        all.InitializeRuntime();
        Assert.Empty(TakeLog());
        // A group counts with each of its clips, a plain row with its one clip key.
        IEnumerable<string> rows = AllBGM.dictBGMData.Keys.Concat(AllAMB.dictAMBData.Keys)
            .Concat(AllSFX.dictSFXData.Values.SelectMany(row => row is AudioGroupData group ? group.GetClipKeys() : [row.GetClipKey()]));
        // Instrument and drum recipes have no row of their own in the tables, so they are left out
        // of the comparison.
        IEnumerable<string> recipes = new SoundLibrary(Content).Addresses.Where(a => !a.StartsWith("inst_", StringComparison.Ordinal) && !a.StartsWith("drum_", StringComparison.Ordinal));
        // Sorted lists are compared rather than sets, so a clip named by two rows fails as well.
        Assert.Equal(recipes.Order(StringComparer.Ordinal), rows.Order(StringComparer.Ordinal));
    }
}
