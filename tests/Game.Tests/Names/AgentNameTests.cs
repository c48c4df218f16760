/*
 * Guards the generator of names for made-up players, whose results must not change between
 * versions. The helpers come first: hashing a key, taking a remainder, fitting a name into sixteen
 * visible characters and adding a suffix. Then come the settings that choose a region by weight,
 * and fixed samples of finished names. Last, a whole crowd and a long range of ids are checked for
 * shape and repeats. A failure in the fixed samples means that players would see known opponents
 * renamed.
 */
using System.Reflection;
using HammerHatch.Names;

namespace HammerHatch.Game.Tests.Names;

/// <summary>Names of made-up players follow from an id alone, and must be the same for ever.</summary>
public sealed class AgentNameTests
{
    [Fact]
    public void The_word_tables_keep_their_sizes()
    {
        Type game = typeof(AgentNameGenerator);
        // Adds up the lengths of the public static arrays in one class. Moving a word between two
        // arrays of that class leaves the sum alone; the name samples below guard against more.
        int Count(string type) => game.Assembly.GetType("HammerHatch.Names." + type)!.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Sum(field => ((Array)field.GetValue(null)!).Length);
        string[] types = ["EnglishWords", "DefaultWords", "ChineseWords", "CyrillicWords", "JapaneseWords", "KoreanWords", "LatinWords", "SeaWords"];
        // These sizes are fixed on purpose. A word added or removed shows up here even when no
        // sample name happens to change.
        Assert.Equal([708, 410, 742, 147, 590, 335, 589, 231], types.Select(Count));
        // Words must differ within one table; the same word may stand in two tables.
        foreach (string type in types)
            foreach (FieldInfo table in game.Assembly.GetType("HammerHatch.Names." + type)!.GetFields(BindingFlags.Public | BindingFlags.Static))
                Assert.Distinct(((Array)table.GetValue(null)!).Cast<object>());
    }

    /// <summary>
    /// A missing key and an empty one give the same id, so callers need not tell them apart.
    /// </summary>
    [Theory]
    [InlineData(null, 18652613)]
    [InlineData("", 18652613)]
    [InlineData("abc", 0x1A47E90B)]
    public void Keys_become_ids(string? key, int id) => Assert.Equal(id, AgentNameGeneratorUtil.StableHash(key));

    /// <summary>
    /// The value is read as unsigned: -1 becomes 4294967295, whose remainder by 10 is 5. A divisor
    /// of 0 gives 0 and does not throw.
    /// </summary>
    [Theory]
    [InlineData(-1, 10, 5)]
    [InlineData(7, 0, 0)]
    [InlineData(7, 5, 2)]
    public void Rests_are_taken_without_a_sign(int value, int mod, int rest) => Assert.Equal(rest, AgentNameGeneratorUtil.PositiveMod(value, mod));

    /// <summary>
    /// A name within sixteen visible characters is left alone. A longer one first loses its
    /// separators, and only if it is still too long is it cut. A letter with its accent counts as
    /// one, so the last name stays whole although it has more than sixteen chars.
    /// </summary>
    [Theory]
    [InlineData("a_b-c.d e", "a_b-c.d e")]
    [InlineData("aaaa_bbbb-cccc.dddd", "aaaabbbbccccdddd")]
    [InlineData("aaaa_bbbb-cccc.ddddeee", "aaaabbbbccccdddd")]
    [InlineData("e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301", "e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301e\u0301")]
    public void Long_names_are_written_in_one_then_cut(string name, string shown) => Assert.Equal(shown, AgentNameGeneratorUtil.FitDisplayName(name));

    [Fact]
    public void Suffixes_push_the_name_back()
    {
        // Four digits leave room for twelve characters. The twelfth would be the underscore, and
        // it is not left hanging before the number.
        Assert.Equal("Wheelwright4821", AgentNameGeneratorUtil.AppendSuffixWithinLimit("Wheelwright_Smith", "4821"));
        // A blank name is replaced by Player before the suffix is added.
        Assert.Equal("Player7", AgentNameGeneratorUtil.AppendSuffixWithinLimit("  ", "7"));
    }

    [Fact]
    public void Settings_keep_order_and_weights()
    {
        var settings = new AgentNameGeneratorSettings();
        settings.EnableRegion(AgentNameRegion.Sea);
        settings.EnableRegion(AgentNameRegion.Latin);
        // The list has its own order, whatever the order in which regions were enabled.
        Assert.Equal([AgentNameRegion.Latin, AgentNameRegion.Sea], settings.enabledRegions);
        settings.SetRegionWeight(AgentNameRegion.Korean, 5);
        // Choosing the enabled regions keeps a weight that was set before.
        settings.SetEnabledRegions(AgentNameRegion.Korean);
        Assert.Equal(5, settings.regionWeightMap[AgentNameRegion.Korean]);
        // Clearing forgets the weights too, so the region comes back with the default of 100 and
        // not with 5.
        settings.ClearRegions();
        settings.EnableRegion(AgentNameRegion.Korean);
        Assert.Equal(100, settings.regionWeightMap[AgentNameRegion.Korean]);

        settings.SetRegionWeights(0, new AgentNameRegionWeight(AgentNameRegion.Latin, 0));
        // When no weight is above zero there is nothing to pick, and the answer is null.
        Assert.Null(settings.PickRegion(3));
        settings.SetRegionWeights(0, new AgentNameRegionWeight(AgentNameRegion.Latin, 0), new AgentNameRegionWeight(AgentNameRegion.Sea, 2));
        // A region with weight 0 is not picked for any of these ids, even though it is listed.
        Assert.All(Enumerable.Range(0, 50), id => Assert.Equal(AgentNameRegion.Sea, settings.PickRegion(id)));
        settings.SetDefaultGeneratedPercent(150);
        // The percent is held between 0 and 100, and the two weights share out 100: 150 gives 0
        // and 100, while -3 gives 100 and 0.
        Assert.Equal((0, 100), (settings.customizedStyleWeight, settings.defaultGeneratedStyleWeight));
        settings.SetDefaultGeneratedPercent(-3);
        Assert.Equal((100, 0), (settings.customizedStyleWeight, settings.defaultGeneratedStyleWeight));
    }

    /// <summary>Opponents that players have met keep their names.</summary>
    [Theory]
    [InlineData(1, "sam gale", "SweetBrick6386")]
    [InlineData(2, "aspen", "CoralWagon8162")]
    [InlineData(29, "BiGfReYr", "LightCompass5685")]
    [InlineData(77, "MustardZip", "GrandSleet1602")]
    [InlineData(-5, "askemma", "HappyGust3706")]
    public void Ids_keep_their_names(int id, string own, string given)
    {
        // The same id gives one name in its own style and an unrelated one in the given style;
        // both are fixed.
        Assert.Equal(own, AgentNameGenerator.GetName(id));
        Assert.Equal(given, AgentNameGenerator.GetName(id, AgentNameStyle.DefaultGenerated));
    }

    [Theory]
    [InlineData(AgentNameRegion.ChineseSimplified, "流云点灯人", "仓鼠柚子", "暖阳")]
    [InlineData(AgentNameRegion.ChineseTraditional, "北風啾啾", "lucky布丁", "勤勞點點")]
    [InlineData(AgentNameRegion.Cyrillic, "УльтраМайя", "РетроЗоряна", "Лёва Кузнец")]
    [InlineData(AgentNameRegion.Japanese, "しば", "麦茶は正義", "ito")]
    [InlineData(AgentNameRegion.Korean, "수리공", "붕어빵은머리부터", "새벽고양이")]
    [InlineData(AgentNameRegion.Latin, "TOMÁSGRIFO", "enno", "Anita")]
    [InlineData(AgentNameRegion.Sea, "ชิบะขนมครก", "SiputPlus", "Lumpia")]
    public void People_of_other_languages_keep_their_names(AgentNameRegion region, string one, string two, string minusFive)
    {
        var settings = new AgentNameGeneratorSettings();
        // With one region in the settings every id falls to it, so the samples depend only on that
        // region's words and rules.
        settings.SetRegionWeights(0, new AgentNameRegionWeight(region, 1));
        Assert.Equal([one, two, minusFive], ((int[])[1, 2, -5]).Select(settings.GetName));
    }

    [Fact]
    public void Nobody_in_a_crowd_shares_a_name()
    {
        // Two people with one key, and more than there are words for: some end with a number of their own.
        string[] keys = [.. Enumerable.Range(0, 1000).Select(i => "person:" + i), "person:3", "person:3"];
        // 1002 keys, of which "person:3" comes three times, with 300 names of the given kind asked
        // for.
        List<AgentNameInfo> crowd = AgentNamePopulationGenerator.Generate(keys, null, 300);
        // A second run must match the first, so nothing may be remembered between calls or drawn
        // at random.
        Assert.Equal(crowd, AgentNamePopulationGenerator.Generate(keys, null, 300));
        // Names that differ only in case count as the same.
        Assert.Distinct(crowd.Select(person => person.displayName), StringComparer.OrdinalIgnoreCase);
        // Exactly as many places as asked for are chosen, repeated keys included.
        Assert.Equal(300, AgentNamePopulationGenerator.BuildDefaultGeneratedSlots(keys, 300).Count(given => given));
        Assert.Empty(AgentNamePopulationGenerator.Generate(null, null, 5));
        // Nine are wanted from two people, so both get a given name, which ends in four digits.
        Assert.All(AgentNamePopulationGenerator.Generate(["a", "b"], null, 9), person => Assert.Matches("[0-9]{4}$", person.displayName));
    }

    [Fact]
    public void Names_are_short_and_those_given_end_in_four_digits()
    {
        for (int id = -20000; id < 20000; id++)
        {
            // The factor spreads the ids far apart on both sides of zero. The largest product is
            // about 158 million, well within an int.
            AgentNameInfo own = AgentNameGenerator.GetNameInfo(id * 7919);
            Assert.InRange(AgentNameGeneratorUtil.GetTextElementCount(own.displayName), 2, 16);
            Assert.Equal(("en", "en"), (own.languageCode, own.fontGroup));
            // Two capitalised words and a number from 1000 to 9999, with no leading zero.
            Assert.Matches("^[A-Z][a-z]+[A-Z][a-z]+[1-9][0-9]{3}$", AgentNameGenerator.GetName(id * 7919, AgentNameStyle.DefaultGenerated));
        }
    }
}
