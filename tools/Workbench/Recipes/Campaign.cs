using System.Globalization;
using HammerHatch.Battle;

namespace HammerHatch.Workbench.Recipes;

/// <summary>
/// The campaign in short: who lives in which land, who comes in which wave, and what a stage pays. In the waves A and B are the
/// land's fighters, R shoots, C is special, E its elite and X its boss.
/// </summary>
internal static class Campaign
{
    /// <summary>Template 1 and 2 serve a chapter each, 3 to 11 two each, 12 to 21 all chapters after the first round of the lands.</summary>
    public const int Templates = 21;
    private const int EvenFrom = 4, FirstRoundTemplates = 11, FirstRoundChapters = 20;

    private const string Bucketeer = "001_common", Spoutling = "002_common", Snipper = "003_common", Lidback = "004_uncommon", Flappet = "005_uncommon",
        Ladlelob = "006_rare", Barrelbull = "008_rare";

    /// <summary>Elements in the order A, B, R, C; later rounds exchange the first two with each other, and the last two.</summary>
    private static readonly (string Land, string[] Elements, string A, string B, string R, string C, string Elite, string Boss)[] Lands =
    [
        ("hay_hills", ["leaf", "water", "leaf", "water"], Bucketeer, Snipper, Spoutling, Lidback, "101_epic_01_leaf", "201_legendary_01_leaf"),
        ("mill_creek", ["water", "wind", "water", "wind"], Bucketeer, Flappet, Spoutling, Lidback, "102_epic_01_water", "202_legendary_01_water"),
        ("fern_hollow", ["leaf", "wind", "leaf", "wind"], Snipper, Bucketeer, Ladlelob, Lidback, "103_epic_01_leaf", "203_legendary_01_wind"),
        ("kiln_flats", ["fire", "leaf", "fire", "leaf"], Bucketeer, Snipper, Spoutling, Barrelbull, "104_epic_01_fire", "204_legendary_01_fire"),
        ("kite_cliffs", ["wind", "water", "wind", "water"], Flappet, Bucketeer, Ladlelob, Barrelbull, "105_epic_01_wind", "205_legendary_01_wind"),
        ("lantern_marsh", ["water", "fire", "water", "fire"], Snipper, Flappet, Spoutling, Lidback, "106_epic_01_water", "206_legendary_01_fire"),
        ("glass_dunes", ["fire", "wind", "fire", "wind"], Bucketeer, Lidback, Ladlelob, Barrelbull, "107_epic_01_fire", "207_legendary_01_wind"),
        ("frost_orchard", ["water", "leaf", "water", "leaf"], Snipper, Bucketeer, Spoutling, Barrelbull, "108_epic_01_water", "208_legendary_01_water"),
        ("clock_ruins", ["wind", "fire", "wind", "fire"], Bucketeer, Flappet, Ladlelob, Lidback, "109_epic_01_wind", "209_legendary_01_fire"),
        ("bell_heights", ["leaf", "water", "fire", "wind"], Snipper, Bucketeer, Ladlelob, Barrelbull, "110_epic_01_leaf", "210_legendary_01_wind"),
    ];

    private static readonly string[] Waves =
    [
        "AAAB AABB AABBR", "AAAB AABB AARRB", "ABBB ABBR AABRR", "AAC AACR AACRR", "AAAB ABRR EAR",
        "ABBB AARR CCRR", "AAAB ABCR AACRR", "AACR ABBR EBR", "AAAB BBRC ACRR", "AAB AAR XAR",
    ];

    /// <summary>The very first stages are smaller.</summary>
    private static readonly string[] FirstWaves = ["AA AA AAA", "AA AAB AABB", "AAB ABB AAR", "AAB ABRR EAAR"];

    /// <summary>
    /// By land, level 1 to 10: percent that a stage's enemies have of their strength. Some crowds are harder than others of the same level; "sim road"
    /// measures by how much, and this takes it back, so that each stage asks for a little more than the one before.
    /// </summary>
    private static readonly int[][] Strengths =
    [
        [108, 110, 103, 109, 94, 108, 106, 102, 111, 101], // hay_hills
        [107, 109, 97, 105, 88, 101, 103, 98, 108, 98], // mill_creek
        [95, 95, 95, 100, 90, 97, 91, 93, 95, 92], // fern_hollow
        [104, 108, 101, 93, 91, 91, 96, 101, 100, 99], // kiln_flats
        [97, 100, 101, 91, 89, 88, 89, 89, 91, 92], // kite_cliffs
        [105, 110, 105, 115, 104, 107, 103, 114, 114, 101], // lantern_marsh
        [94, 96, 85, 88, 87, 84, 86, 90, 91, 90], // glass_dunes
        [100, 101, 100, 92, 97, 96, 93, 97, 99, 103], // frost_orchard
        [100, 101, 94, 96, 90, 92, 94, 99, 101, 92], // clock_ruins
        [96, 99, 98, 90, 92, 85, 90, 87, 93, 97], // bell_heights
    ];

    public static int TemplateOf(int chapter) =>
        chapter <= 2 ? chapter : chapter <= FirstRoundChapters ? 3 + (chapter - 3) / 2 : FirstRoundTemplates + 1 + (chapter - 1) / 2 % Lands.Length;

    public static string LandOf(int template) => Lands[LandIndex(template)].Land;

    /// <summary>The three waves of a stage, each as kinds of units with their number.</summary>
    public static IEnumerable<List<(string Unit, int Count)>> WavesOf(int template, int level)
    {
        string recipe = template == 1 && level <= FirstWaves.Length ? FirstWaves[level - 1] : Waves[level - 1];
        return recipe.Split(' ').Select(wave => wave.GroupBy(letter => letter).Select(group => (UnitOf(template, group.Key), group.Count())).ToList());
    }

    /// <summary>The first three stages are milder. Later enemies have less health and hit less hard, elites most of all: else fights take too long.</summary>
    public static string DifficultyOf(int template, int level) => (template, level) switch
    {
        (1, 1) => "difficulty_first",
        (1, 2) => "difficulty_second",
        (1, 3) => "difficulty_third",
        (>= EvenFrom, 8) => "difficulty_elite",
        (>= EvenFrom, _) => "difficulty_later",
        _ => "difficulty_normal",
    };

    /// <summary>Percent of their strength that the enemies of a stage have, beside its difficulty.</summary>
    public static int StrengthOf(int template, int level) => template < EvenFrom ? 100 : Strengths[LandIndex(template)][level - 1];

    public static IEnumerable<(string Item, int Count)> FirstClearOf(int template, int level)
    {
        // A new stage feeds the pets: later biscuits come by the day, and in the first two weeks pets would fall behind the road.
        (int coins, int hammers, int biscuits) = template switch { 1 => (100, 2, 20), 2 => (250, 1, 30), <= 4 => (250, 1, 100), <= 11 => (500, 1, 150), _ => (1000, 1, 150) };
        yield return ("item_currency_coin", coins);
        yield return ("item_currency_hammer", hammers);
        yield return ("item_mat_pet_food", biscuits);
        if (level % 5 != 0) yield break;
        yield return ("item_token_gacha", 100);
        yield return ("item_token_spell", 100);
        if (level != CampaignScheduleData.LevelsPerChapter) yield break;
        yield return ("item_currency_gem", 20);
        yield return ("item_token_mount", 100);
    }

    /// <summary>Paid only once the whole road has been walked.</summary>
    public static IEnumerable<(string Item, int Count)> RepeatClear => [("item_currency_coin", 300), ("item_mat_pet_food", 60)];

    public static string Digits(int number, string format) => number.ToString(format, CultureInfo.InvariantCulture);

    private static int LandIndex(int template) => template > FirstRoundTemplates ? template - FirstRoundTemplates - 1 : Math.Max(0, template - 2);

    private static string UnitOf(int template, char letter)
    {
        var land = Lands[LandIndex(template)];
        if (letter is 'E' or 'X') return "unit_" + (letter == 'E' ? land.Elite : land.Boss);
        int place = "ABRC".IndexOf(letter, StringComparison.Ordinal);
        string kind = place switch { 0 => land.A, 1 => land.B, 2 => land.R, _ => land.C };
        return $"unit_{kind}_01_{land.Elements[template > FirstRoundTemplates ? place ^ 1 : place]}";
    }
}
