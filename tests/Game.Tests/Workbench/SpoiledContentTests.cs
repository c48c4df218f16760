/*
 * Spoils single values and names in a copy of the shipped content, or deletes files from it, and
 * demands that the checks tell of it. Find runs the two checks on tables and on starting the game,
 * while the tests of names and texts call their own checks on the same copy. The changes search
 * for exact pieces of the shipped tables, so whoever rewords those has to look here too.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Start;
using HammerHatch.Workbench.Check;

namespace HammerHatch.Game.Tests.Workbench;

/// <summary>Mistakes in the shipped content that would keep the game from starting, or sell less than was paid.</summary>
public sealed class SpoiledContentTests : IDisposable
{
    private readonly ContentCopy copy = new(ContentFolder.Find());

    public void Dispose()
    {
        copy.Dispose();
        // The runtime is made only for what its constructor does, and the modules are reset after
        // it, so that state from a spoiled table does not reach the next test.
        _ = new EngineRuntime();
        Modules.Reset();
    }

    [Fact]
    public void Shipped_tables_start_the_game() => Assert.Empty(Find());

    [Fact]
    public void Each_spoiled_table_is_told_with_its_file()
    {
        // All the changes are made before the one run of Find, so a fault in one table must not
        // keep the checks from telling of the others.
        copy.Change("tables/arena/arena.json", "\"leagueLevel\": 3", "\"leagueLevel\": 2");
        copy.Change("tables/core/items.json", "\"minutesPerGem\": 15", "\"minutesPerGem\": 0");
        copy.Change("tables/shop/privileges.json", "item_currency_gem^300", "item_currency_gm^300");
        copy.Change("tables/shop/shop.json", "\"num\": 340", "\"num\": -340");
        copy.Change("tables/shop/shop.json", "\"iap_shop_gem_1\"", "\"iap_shop_gem1\"");
        copy.Change("tables/shop/promotions.json", "\"durationHours\": 72", "\"durationHours\": 0");
        copy.Change("tables/shop/promotions_companions.json", "\"unlockChapter\": ", "\"unlockChapter\": 0, \"unlockLevel\": ");
        copy.Change("tables/platform/products.json", "\"priceUSD\": 0.99", "\"priceUSD\": -0.99");
        copy.Change("tables/home/red_dots.json", "action_gear_storage_update", "action_gear_storage_updat");
        copy.Change("tables/shop/fund.json", "\"num\": ", "\"num\": -");

        List<DataProblem> found = Find();
        Assert.All(
            [
                "tables/arena/arena.json", "tables/core/items.json", "tables/shop/privileges.json", "tables/shop/shop.json", "tables/shop/promotions.json",
                "tables/shop/promotions_companions.json", "tables/platform/products.json", "tables/home/red_dots.json", "tables/shop/fund.json",
            ],
            file => Assert.Contains(found, problem => problem.File == file && problem.Line > 0));
        // Two of the changes are in shop.json, and the test by file is content with either. This
        // one makes sure that the misspelt product is told.
        Assert.Contains(found, problem => problem.Text.Contains("iap_shop_gem1", StringComparison.Ordinal));
        // Find reads the faults in English, so a Chinese character left in a message means that
        // its translation is missing.
        Assert.DoesNotContain(found, problem => problem.Text.Any(letter => letter is >= '\u3400' and <= '\u9fff'));
    }

    [Fact]
    public void Scores_of_leagues_rise()
    {
        // With 50 in place of 15 the minimum scores no longer rise from league to league.
        copy.Change("tables/arena/arena.json", "\"minimumScore\": 15", "\"minimumScore\": 50");
        Assert.Contains(Find(), problem => problem.File == "tables/arena/arena.json");
    }

    [Fact]
    public void What_the_program_names_is_missed()
    {
        // A name can lead nowhere because its file is gone or because its table row is now called
        // something else. The sound effect suffers both.
        copy.Delete("art/icon/icon_glyph_back.svg");
        copy.Delete("art/ui/slot_empty.svg");
        copy.Change("tables/audio/effects.json", "sfx_battle_flow_battle_start", "sfx_battle_flow_battle_begin");
        copy.Change("tables/effects/page_effects.json", "vfx_ui_forge_strike", "vfx_ui_forge_stroke");
        copy.Delete("sounds/sfx_battle_flow_battle_start.json");

        List<DataProblem> found = [.. new NamesExist().Find(copy.Folder), .. new TemplatesBuild().Find(copy.Folder)];
        // The missing icon is told under the path where it should lie, the others by their quoted
        // name in the message.
        Assert.Contains(found, problem => problem.File == "art/icon/icon_glyph_back.svg");
        Assert.Contains(found, problem => problem.Text.Contains("'slot_empty'", StringComparison.Ordinal));
        Assert.Contains(found, problem => problem.Text.Contains("'sfx_battle_flow_battle_start'", StringComparison.Ordinal));
        Assert.Contains(found, problem => problem.Text.Contains("'vfx_ui_forge_strike'", StringComparison.Ordinal));
    }

    [Fact]
    public void A_text_that_nothing_asks_for_is_told_and_one_with_a_composed_key_is_not()
    {
        // The new row makes "feature:feature_kite.name" a key that is asked for, though no place
        // spells it out whole.
        copy.Change("tables/home/features.json", "\"FeatureData\": [", "\"FeatureData\": [ { \"Name\": \"feature_kite\" },");
        copy.Change("text/en/home.json", "{", """
            {
              "feature:feature_kite.name": "Kites",
              "feature:feature_kites.name": "Kites",
              "feature:feature_kite.colour": "Red",
              "setting:kite": "Kites",
              "loading:hint_900": "Kites hold the string that holds you.",
              "loading:hint_kite": "Kites hold the string that holds you.",
            """);
        // The whole sequence is compared, so an unused key among the shipped English texts fails
        // this test as well.
        Assert.Equal(
            [(3, "'feature:feature_kites.name'"), (4, "'feature:feature_kite.colour'"), (5, "'setting:kite'"), (7, "'loading:hint_kite'")],
            new TextsAreNamed().Find(copy.Folder).Select(static problem => (problem.Line, problem.Text.Split(' ')[0])));
    }

    private List<DataProblem> Find()
    {
        using IDisposable reading = Faults.ReadInEnglish(static (_, _) => { });
        ContentFolder content = copy.Folder;
        // SelectMany is lazy. The list has to be filled here, while the faults are still read in
        // English, because that ends when the method returns.
        return [.. new IContentCheck[] { new TablesAreSound(), new GameStarts() }.SelectMany(check => check.Find(content))];
    }
}
