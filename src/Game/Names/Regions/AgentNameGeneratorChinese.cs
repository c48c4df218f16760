/*
 * Turns an id into a Chinese name, in simplified or traditional script, together with its language
 * code and font group. A ChineseScript brings the word lists and a Salt; BuildName rolls a tone
 * with them, and the builder of that tone joins words according to the band in which its own roll
 * falls. Nothing is stored between calls, so names can be asked for in any order. No step here
 * limits the length, so longer words in a list make longer names. The Japanese and Korean members
 * only pass the id on.
 */
using static HammerHatch.Names.AgentNameGeneratorUtil;
using static HammerHatch.Names.ChineseWords;

namespace HammerHatch.Names;

/// <summary>Chinese names as people give them to themselves on the net. The numbers behind picks and rolls decide every name: they never change.</summary>
public static class AgentNameGeneratorChinese
{
    /// <summary>
    /// The values are matched by name and not used as numbers, so their order has no effect; the
    /// bands in PickTone set how often a tone comes up.
    /// </summary>
    private enum ChineseTone
    {
        CuteNature = 0,
        FoodAnimal = 1,
        Wuxia = 2,
        SocialMedia = 3,
        Humor = 4,
        Mixed = 5,
        Influencer = 6,
    }

    public static string GetChineseSimplifiedName(int id) => GetChineseSimplifiedNameInfo(id).displayName;

    public static string GetChineseTraditionalName(int id) => GetChineseTraditionalNameInfo(id).displayName;

    /// <summary>One in a hundred is a known figure from some region.</summary>
    public static AgentNameInfo GetChineseSimplifiedNameInfo(int id) =>
        AgentNameInfo.In("zhs", Roll(id, 199) == 0 ? Pick(CnPlace, id, 191) + Pick(CnCeleb, id, 193) : BuildName(id, ChineseScript.Simplified));

    /// <summary>
    /// Known figures are mixed in for simplified names only; here every id goes through BuildName.
    /// </summary>
    public static AgentNameInfo GetChineseTraditionalNameInfo(int id) => AgentNameInfo.In("zht", BuildName(id, ChineseScript.Traditional));

    public static string GetJapaneseName(int id) => AgentNameGeneratorJapanese.GetName(id);

    public static AgentNameInfo GetJapaneseNameInfo(int id) => AgentNameGeneratorJapanese.GetNameInfo(id);

    public static string GetKoreanName(int id) => AgentNameGeneratorKorean.GetName(id);

    public static AgentNameInfo GetKoreanNameInfo(int id) => AgentNameGeneratorKorean.GetNameInfo(id);

    /// <summary>
    /// The script's Salt enters the tone roll too, so a script with its own Salt rolls its own tone
    /// for the same id. Influencer has no arm of its own and is reached through the last one.
    /// </summary>
    private static string BuildName(int id, ChineseScript script) => PickTone(id, script.Salt) switch
    {
        ChineseTone.CuteNature => BuildCuteNature(id, script),
        ChineseTone.FoodAnimal => BuildFoodAnimal(id, script),
        ChineseTone.Wuxia => BuildWuxia(id, script),
        ChineseTone.SocialMedia => BuildSocialMedia(id, script),
        ChineseTone.Humor => BuildHumor(id, script),
        ChineseTone.Mixed => BuildMixed(id, script),
        _ => BuildInfluencer(id, script),
    };

    /// <summary>
    /// A tone's share is its limit less the one before: 24, 22, 10, 14, 8, 14 and 8 of a hundred. A
    /// roll of 50 is past 24 and 46 but below 56, so it gives Wuxia. Moving one limit changes the
    /// share of both neighbours.
    /// </summary>
    private static ChineseTone PickTone(int id, int salt) => Roll(id, salt + 100) switch
    {
        < 24 => ChineseTone.CuteNature,
        < 46 => ChineseTone.FoodAnimal,
        < 56 => ChineseTone.Wuxia,
        < 70 => ChineseTone.SocialMedia,
        < 78 => ChineseTone.Humor,
        < 92 => ChineseTone.Mixed,
        _ => ChineseTone.Influencer,
    };

    private static string BuildCuteNature(int id, ChineseScript script)
    {
        int salt = script.Salt;
        // The words are drawn before the form is known, and some go unused. That shifts nothing,
        // as each pick depends on the id and its own salt and not on the picks before it.
        string nature = Pick(script.Nature, id, salt + 11), cute = Pick(script.Cute, id, salt + 23), prefix = Pick(script.Prefix, id, salt + 29);
        // The second nature word has a salt of its own, 17 instead of 11; both picks may still
        // land on the same word, which then stands twice.
        return Roll(id, salt + 111) switch
        {
            < 22 => nature,
            < 40 => nature + Pick(script.Nature, id, salt + 17),
            < 55 => cute,
            < 68 => prefix + cute,
            < 82 => prefix + nature,
            _ => nature + cute,
        };
    }

    private static string BuildFoodAnimal(int id, ChineseScript script)
    {
        int salt = script.Salt;
        string animal = Pick(script.Animal, id, salt + 31), food = Pick(script.Food, id, salt + 37), prefix = Pick(script.Prefix, id, salt + 43);
        // The two forms of animal and food join the same picks in either order: a roll of 70 puts
        // the animal first, one of 80 the food.
        return Roll(id, salt + 121) switch
        {
            < 20 => animal,
            < 36 => food,
            < 50 => prefix + animal,
            < 64 => prefix + food,
            < 78 => animal + food,
            < 90 => food + animal,
            _ => prefix + animal + food,
        };
    }

    private static string BuildWuxia(int id, ChineseScript script)
    {
        int salt = script.Salt;
        string full = Pick(script.WuxiaFull, id, salt + 51), word = Pick(script.WuxiaWord, id, salt + 57), place = Pick(script.WuxiaPlace, id, salt + 61);
        // The last arm repeats the first, so a full name stands alone for 30 + 10 = 40 rolls of a
        // hundred while the bands between stay where they are.
        return Roll(id, salt + 131) switch
        {
            < 30 => full,
            < 48 => word,
            < 62 => place + word,
            < 76 => place + full,
            < 90 => word + Pick(script.WuxiaWord, id, salt + 59),
            _ => full,
        };
    }

    private static string BuildSocialMedia(int id, ChineseScript script)
    {
        int salt = script.Salt;
        string prefix = Pick(script.SocialPrefix, id, salt + 71), suffix = Pick(script.SocialSuffix, id, salt + 77), core = PickSocialCore(id, script, salt + 81);
        // Here core + core doubles one and the same word, whereas BuildMixed draws a second one.
        // Prefix and core come from two arms, 17 + 20 = 37 of a hundred.
        return Roll(id, salt + 141) switch
        {
            < 28 => prefix + core + suffix,
            < 48 => core + suffix,
            < 65 => prefix + core,
            < 80 => core + core,
            _ => prefix + core,
        };
    }

    private static string BuildHumor(int id, ChineseScript script)
    {
        int salt = script.Salt;
        string full = Pick(script.HumorFull, id, salt + 91), topic = Pick(script.HumorTopic, id, salt + 93), role = Pick(script.HumorRole, id, salt + 95);
        string thing = Pick(script.AbsurdThing, id, salt + 83), goal = Pick(script.AbsurdGoal, id, salt + 85);
        // Ready-made jokes take the first and last bands, 38 + 10 = 48 of a hundred; the others
        // are put together from parts.
        return Roll(id, salt + 151) switch
        {
            < 38 => full,
            < 55 => topic + role,
            < 68 => Pick(script.AbsurdVerb, id, salt + 81) + thing + goal,
            < 80 => thing + goal,
            < 90 => topic + Pick(script.HumorTopic, id, salt + 99) + role,
            _ => full,
        };
    }

    private static string BuildInfluencer(int id, ChineseScript script)
    {
        int salt = script.Salt;
        string prefix = Pick(script.InfluencerPrefix, id, salt + 181), core = Pick(script.InfluencerCore, id, salt + 183);
        string suffix = Pick(script.InfluencerSuffix, id, salt + 185), nature = Pick(script.Nature, id, salt + 187);
        // A prefix opens 24 + 20 + 12 = 56 names of a hundred. The cute and food words are picked
        // inside their arms, as only one form needs each.
        return Roll(id, salt + 193) switch
        {
            < 24 => prefix + core,
            < 44 => prefix + core + suffix,
            < 60 => nature + core,
            < 74 => Pick(script.Cute, id, salt + 189) + suffix,
            < 88 => Pick(script.Food, id, salt + 191) + core,
            _ => prefix + nature + suffix,
        };
    }

    private static string BuildMixed(int id, ChineseScript script)
    {
        int salt = script.Salt;
        // The English word comes from one list for both scripts; only the salt depends on the
        // script.
        string english = Pick(EnWord, id, salt + 161), core = PickSocialCore(id, script, salt + 163);
        return Roll(id, salt + 171) switch
        {
            < 25 => core + english,
            < 45 => english + core,
            < 62 => english.ToLowerInvariant() + core,
            < 78 => core + english.ToLowerInvariant(),
            _ => core + PickSocialCore(id, script, salt + 167),
        };
    }

    /// <summary>
    /// The list is rolled 3000 above the salt given, so that the choice of list and the choice of
    /// word rest on different numbers. With salt + 81 the roll uses salt + 3081; if it gives 60, an
    /// animal is picked at salt + 94.
    /// </summary>
    private static string PickSocialCore(int id, ChineseScript script, int salt) => Roll(id, salt + 3000) switch
    {
        < 30 => Pick(script.Nature, id, salt),
        < 50 => Pick(script.Cute, id, salt + 7),
        < 75 => Pick(script.Animal, id, salt + 13),
        _ => Pick(script.Food, id, salt + 19),
    };
}
