/*
 * Checks the real tables of the content folder instead of rows made up for a test. BringUp reads
 * them and initializes five, which fills the static lookups, such as AllBattleGear.dictData, that
 * the tests then query. Meanwhile Listen gathers logged errors, since a fault in a table may be
 * told only there.
 */
using System.Text.Json;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Core;

/// <summary>The gear, units, attributes and rarities that the game ships with.</summary>
public sealed class ShippedTableTests : IDisposable
{
    private readonly List<string> errors = [];

    public ShippedTableTests() => Log.Written += Listen;

    /// <summary>
    /// The event is static and would otherwise keep calling this instance after its test.
    /// </summary>
    public void Dispose() => Log.Written -= Listen;

    private static DataSet BringUp()
    {
        DataSet set = GameTables.Read(Repository.Content);
        // Single throws when a table is missing or there twice, so a renamed table shows up here.
        foreach (string name in new[] { "all_rarity", "all_attribute", "all_unit", "config_gear_formula", "all_battle_gear" })
            set.All.Single(row => row.Name == name).InitializeRuntime();
        return set;
    }

    [Fact]
    public void TheTablesComeUpWithoutAFault()
    {
        DataSet set = BringUp();
        Assert.Empty(set.Problems);
        Assert.Empty(errors);
        // A row dropped for its name, or two rows sharing one, would leave the dictionary smaller
        // than the table.
        Assert.Equal(set.Rows<BattleGearData>().Count(), AllBattleGear.dictData!.Count);
        Assert.Equal(Enum.GetValues<AttributeType>().Length, AllAttribute.dictByType!.Count);
        Assert.Equal(set.Rows<UnitData>().Count(), AllUnit.dictData!.Count);
    }

    [Theory]
    [InlineData("battle_gear_weapon_a_0001", BattleGearType.Weapon)]
    [InlineData("battle_gear_necklace_0001", BattleGearType.Necklace)]
    [InlineData("battle_gear_armor_0001", BattleGearType.Armor)]
    [InlineData("battle_gear_helmet_0001", BattleGearType.Helmet)]
    [InlineData("battle_gear_ring_0001", BattleGearType.Ring)]
    public void TheFirstForgedPiecesExist(string name, BattleGearType type)
    {
        // The returned set is not needed here, only the lookups that the call fills.
        BringUp();
        BattleGearData data = AllBattleGear.dictData![name];
        Assert.Equal(type, data.gearType);
        Assert.True(GearFormula.TryCalculate(data, new UserGearArgs { gearName = name, rarity = Rarity.Common, level = 5 }, out _));
    }

    [Fact]
    public void EveryNameHasItsTextInEveryLanguage()
    {
        DataSet set = BringUp();
        List<string> keys = [.. set.Rows<RarityData>().Select(row => row.displayKey)];
        foreach (AttributeData row in set.Rows<AttributeData>()) keys.AddRange([row.displayName, row.desc]);
        keys.AddRange(set.Rows<UnitData>().Select(row => row.displayKey));
        // The key of the description is derived: one that ends in ".name" is looked up a second
        // time with ".description" in its place.
        foreach (BattleGearData row in set.Rows<BattleGearData>()) keys.AddRange([row.displayKey, row.displayKey.Replace(".name", ".description")]);

        string[] languages = Directory.GetDirectories(Path.Combine(Repository.Content, "text"));
        // A fixed number, to be changed along with the language folders; without it a missing
        // folder would pass unseen, as the loop visits only those that exist.
        Assert.Equal(18, languages.Length);
        foreach (string language in languages)
        {
            // The files of a language are taken together, and an empty text counts as missing.
            HashSet<string> texts = [.. Directory.GetFiles(language, "*.json")
                .SelectMany(file => JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file))!)
                .Where(entry => entry.Value.Length > 0).Select(entry => entry.Key)];
            Assert.Empty(keys.Where(key => !texts.Contains(key)).Select(key => Path.GetFileName(language) + " " + key));
        }
    }

    private void Listen(string message, string trace, LogKind kind)
    {
        if (kind >= LogKind.Error) errors.Add(message);
    }
}
