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
    private const int GatesFrom = 4, FirstRoundTemplates = 11, FirstRoundChapters = 20;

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

    public static int TemplateOf(int chapter) =>
        chapter <= 2 ? chapter : chapter <= FirstRoundChapters ? 3 + (chapter - 3) / 2 : FirstRoundTemplates + 1 + (chapter - 1) / 2 % Lands.Length;

    public static string LandOf(int template) => Lands[LandIndex(template)].Land;

    /// <summary>The three waves of a stage, each as kinds of units with their number.</summary>
    public static IEnumerable<List<(string Unit, int Count)>> WavesOf(int template, int level)
    {
        string recipe = template == 1 && level <= FirstWaves.Length ? FirstWaves[level - 1] : Waves[level - 1];
        return recipe.Split(' ').Select(wave => wave.GroupBy(letter => letter).Select(group => (UnitOf(template, group.Key), group.Count())).ToList());
    }

    /// <summary>
    /// Swarms of the first level, elites, the chargers of the sixth and the boss need more strength than their neighbours: at full strength players stood
    /// before them for days, and then ran through the next ten stages.
    /// </summary>
    public static string DifficultyOf(int template, int level) => (template, level) switch
    {
        (1, 1) => "difficulty_first",
        (1, 2) => "difficulty_second",
        (1, 3) => "difficulty_third",
        (> FirstRoundTemplates, _) => LaterDifficultyOf(level, Lands[LandIndex(template)].A == Snipper),
        (GatesFrom, 1) or (>= GatesFrom, CampaignScheduleData.LevelsPerChapter) => "difficulty_great_gate",
        (>= GatesFrom, 1 or 5) => "difficulty_gate",
        (>= GatesFrom, 8) => "difficulty_elite",
        _ => "difficulty_normal",
    };

    public static IEnumerable<(string Item, int Count)> FirstClearOf(int template, int level)
    {
        // A new stage feeds the pets: later biscuits come by the day, and in the first two weeks pets would fall behind the road.
        (int coins, int hammers, int biscuits) = template switch { 1 => (100, 2, 20), 2 => (250, 1, 30), <= 4 => (250, 1, 150), <= 11 => (500, 1, 300), _ => (1000, 1, 300) };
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

    /// <summary>
    /// After the first round of the lands a player gains as little strength in a day as one stage may ask for more than the next: swarms are milder,
    /// those of snippers most of all, and whatever took longest falls sooner.
    /// </summary>
    private static string LaterDifficultyOf(int level, bool hasSnippers) => level switch
    {
        1 => hasSnippers ? "difficulty_snippers" : "difficulty_swarm",
        2 => hasSnippers ? "difficulty_great_gate" : "difficulty_normal",
        5 or 6 or 8 => "difficulty_elite",
        CampaignScheduleData.LevelsPerChapter => "difficulty_great_gate",
        _ => "difficulty_later",
    };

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
