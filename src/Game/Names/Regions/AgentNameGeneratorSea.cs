/*
 * Turns an id into a Thai, Vietnamese or Indonesian name. PickLanguage rolls the language, whose
 * row in Languages brings its code, base number and six word tables. BuildLanguage then rolls a
 * tone, has that tone's builder join words, and passes the result through FitNameLength, which
 * swaps or cuts what is too long. Apart from the choice of language, picks and rolls add the row's
 * Salt to their own number.
 */
using static HammerHatch.Names.AgentNameGeneratorUtil;
using static HammerHatch.Names.SeaWords;

namespace HammerHatch.Names;

/// <summary>
/// Values are used as indexes into Languages, so rows and values must stay in the same order. A
/// further language needs a bound in PickLanguage as well as a row, since the roll there does not
/// depend on the number of rows.
/// </summary>
public enum SeaLanguage
{
    Thai = 0,
    Vietnamese = 1,
    Indonesian = 2,
}

/// <summary>Thai, Vietnamese and Indonesian names. The numbers behind picks and rolls decide every name: they never change.</summary>
public static class AgentNameGeneratorSea
{
    /// <summary>In the order of the languages.</summary>
    private static readonly Tables[] Languages =
    [
        new("th", 100, ThCute, ThNature, ThAnimal, ThFood, ThGamer, ThHumor),
        new("vi", 200, ViCute, ViNature, ViAnimal, ViFood, ViGamer, ViHumor),
        new("id", 300, IdCute, IdNature, IdAnimal, IdFood, IdGamer, IdHumor),
    ];

    private enum SeaTone
    {
        Cute = 0,
        NatureFood = 1,
        Gamer = 2,
        Humor = 3,
        Mixed = 4,
    }

    public static string GetName(int id) => GetNameInfo(id).displayName;

    public static AgentNameInfo GetNameInfo(int id)
    {
        Tables language = Languages[(int)PickLanguage(id)];
        return AgentNameInfo.In(language.Code, BuildLanguage(id, language));
    }

    /// <summary>
    /// Rolls with a bare 11, as no salt is known before the language is. A roll of 34 is the first
    /// to give Vietnamese, 67 the first to give Indonesian.
    /// </summary>
    public static SeaLanguage PickLanguage(int id) => Roll(id, 11) switch
    {
        < 34 => SeaLanguage.Thai,
        < 67 => SeaLanguage.Vietnamese,
        _ => SeaLanguage.Indonesian,
    };

    private static string BuildLanguage(int id, Tables words) => FitNameLength(id, words, PickTone(id, words.Salt) switch
    {
        SeaTone.Cute => BuildCute(id, words),
        SeaTone.NatureFood => BuildNatureFood(id, words),
        SeaTone.Gamer => BuildGamer(id, words),
        SeaTone.Humor => BuildHumor(id, words),
        _ => BuildMixed(id, words),
    });

    private static SeaTone PickTone(int id, int salt) => Roll(id, salt + 7) switch
    {
        < 30 => SeaTone.Cute,
        < 60 => SeaTone.NatureFood,
        < 80 => SeaTone.Gamer,
        < 87 => SeaTone.Humor,
        _ => SeaTone.Mixed,
    };

    private static string BuildCute(int id, Tables words)
    {
        // Both words come from the same table under different numbers. Nothing compares them, so
        // the joined form may double a word; the last arm shows the second draw alone.
        string cute = Pick(words.Cute, id, words.Salt + 11), second = Pick(words.Cute, id, words.Salt + 13);
        return Roll(id, words.Salt + 21) switch
        {
            < 35 => cute,
            < 62 => cute + second,
            < 82 => Pick(words.Nature, id, words.Salt + 17) + cute,
            _ => second,
        };
    }

    private static string BuildNatureFood(int id, Tables words)
    {
        string nature = Pick(words.Nature, id, words.Salt + 31), animal = Pick(words.Animal, id, words.Salt + 37), food = Pick(words.Food, id, words.Salt + 41);
        return Roll(id, words.Salt + 43) switch
        {
            < 22 => nature,
            < 42 => animal,
            < 62 => food,
            < 80 => animal + food,
            _ => nature + animal,
        };
    }

    private static string BuildGamer(int id, Tables words)
    {
        string gamer = Pick(words.Gamer, id, words.Salt + 51), animal = Pick(words.Animal, id, words.Salt + 53);
        string tag = Pick(EnSeaTag, id, words.Salt + 59), separator = PickSeparator(id, words.Salt + 57, allowNone: true);
        return Roll(id, words.Salt + 61) switch
        {
            < 35 => gamer,
            < 58 => gamer + separator + animal,
            < 76 => animal + separator + tag,
            _ => gamer + separator + tag,
        };
    }

    private static string BuildHumor(int id, Tables words)
    {
        string joke = Pick(words.Humor, id, words.Salt + 71), both = joke + Pick(words.Humor, id, words.Salt + 73);
        // A second joke is added from a roll of 78 up, and then just if the pair fits. Without the
        // test here, FitNameLength would meet the long pair and, if stripping did not help, put a
        // cute word in its place instead of keeping the first joke.
        return Roll(id, words.Salt + 79) >= 78 && FitsTextElementLimit(both, MaximumDisplayNameTextElements) ? both : joke;
    }

    private static string BuildMixed(int id, Tables words)
    {
        string cute = Pick(words.Cute, id, words.Salt + 81), animal = Pick(words.Animal, id, words.Salt + 83);
        // The separator is joined to the front of the tag once, so the three arms with a tag need
        // none of their own, and the last arm gets neither.
        string tag = PickSeparator(id, words.Salt + 95, allowNone: true) + Pick(EnSeaTag, id, words.Salt + 97);
        return Roll(id, words.Salt + 99) switch
        {
            < 28 => cute + tag,
            < 56 => animal + tag,
            < 78 => Pick(words.Food, id, words.Salt + 89) + tag,
            _ => cute + animal,
        };
    }

    /// <summary>What is too long is written in one, or makes way for a single word. Dots stay: they belong to no word, but were never taken out.</summary>
    private static string FitNameLength(int id, Tables words, string rawName)
    {
        string stripped = string.Concat(rawName.Where(static letter => letter is not ('_' or '-' or ' ')));
        // Order is preference: the full name, then the same without separators, then single words,
        // each drawn with a number of its own. Find takes the first that fits, so a name within
        // the limit passes unchanged.
        string[] candidates =
        [
            rawName, stripped, Pick(words.Cute, id, words.Salt + 201), Pick(words.Animal, id, words.Salt + 203), Pick(words.Food, id, words.Salt + 205),
            Pick(words.Gamer, id, words.Salt + 207), Pick(words.Humor, id, words.Salt + 209),
        ];
        // Find gives null when no candidate fits, and then the stripped name is cut, which spends
        // no room on separators. Length is counted in text elements, not chars, because Thai vowel
        // and tone signs can share an element with their letter.
        return Array.Find(candidates, static name => FitsTextElementLimit(name, MaximumDisplayNameTextElements)) ?? TruncateTextElements(stripped, MaximumDisplayNameTextElements);
    }

    /// <summary>
    /// Numbers added to Salt stay below 100 except the 201 to 209 of FitNameLength. Those can meet
    /// another language's, as Thai 100 + 207 and Indonesian 300 + 7 do, but an id uses one
    /// language.
    /// </summary>
    private sealed record Tables(string Code, int Salt, string[] Cute, string[] Nature, string[] Animal, string[] Food, string[] Gamer, string[] Humor);
}
