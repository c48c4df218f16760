/*
 * Turns an id into a Korean display name. GetNameInfo rolls a tone from the id and hands the id to
 * that tone's builder, which rolls again to choose how words picked from KoreanWords are joined.
 * No state is kept between calls: a pick or roll here takes the id and a fixed number, so no order
 * of calls matters. The joined words go to AgentNameInfo.In as they are, without being fitted to a
 * length on the way.
 */
using static HammerHatch.Names.AgentNameGeneratorUtil;
using static HammerHatch.Names.KoreanWords;

namespace HammerHatch.Names;

/// <summary>Korean names. The numbers behind picks and rolls decide every name: they never change.</summary>
public static class AgentNameGeneratorKorean
{
    private enum KoreanTone
    {
        Cute = 0,
        FoodAnimal = 1,
        Gamer = 2,
        Humor = 3,
        Mixed = 4,
    }

    public static string GetName(int id) => GetNameInfo(id).displayName;

    /// <summary>
    /// Mixed is built by the default arm, so a tone added without an arm of its own would come out
    /// as a mixed name instead of failing.
    /// </summary>
    public static AgentNameInfo GetNameInfo(int id) => AgentNameInfo.In("ko", PickTone(id) switch
    {
        KoreanTone.Cute => BuildCute(id),
        KoreanTone.FoodAnimal => BuildFoodAnimal(id),
        KoreanTone.Gamer => BuildGamer(id),
        KoreanTone.Humor => BuildHumor(id),
        _ => BuildMixed(id),
    });

    /// <summary>
    /// Bounds are upper ends tried from the top: a roll of 55 fails &lt; 28 and &lt; 50 and stops
    /// at &lt; 70, Gamer. Moving a bound hands the ids between its old and new place to another
    /// tone and so renames them.
    /// </summary>
    private static KoreanTone PickTone(int id) => Roll(id, 101) switch
    {
        < 28 => KoreanTone.Cute,
        < 50 => KoreanTone.FoodAnimal,
        < 70 => KoreanTone.Gamer,
        < 78 => KoreanTone.Humor,
        _ => KoreanTone.Mixed,
    };

    private static string BuildCute(int id)
    {
        string cute = Pick(KoCute, id, 11), nature = Pick(KoNature, id, 13), prefix = Pick(KoPrefix, id, 19);
        // Bare cute words sit at both ends, below 22 and from 92 up. The second nature word is
        // drawn with 17 instead of 13, since the same number would just repeat the first.
        return Roll(id, 111) switch
        {
            < 22 => cute,
            < 40 => nature,
            < 56 => nature + cute,
            < 68 => prefix + cute,
            < 80 => nature + Pick(KoNature, id, 17),
            < 92 => prefix + nature,
            _ => cute,
        };
    }

    private static string BuildFoodAnimal(int id)
    {
        string animal = Pick(KoAnimal, id, 21), food = Pick(KoFood, id, 23), adjective = Pick(KoAdj, id, 27), prefix = Pick(KoPrefix, id, 29);
        return Roll(id, 121) switch
        {
            < 18 => adjective + animal,
            < 34 => adjective + food,
            < 46 => prefix + animal,
            < 58 => prefix + food,
            < 70 => food + animal,
            < 80 => animal,
            < 90 => food,
            _ => animal + food,
        };
    }

    private static string BuildGamer(int id)
    {
        string word = Pick(KoGamerWord, id, 31), adjective = Pick(KoGamerAdj, id, 33), animal = Pick(KoAnimal, id, 37), nature = Pick(KoNature, id, 39);
        return Roll(id, 131) switch
        {
            < 22 => adjective + word,
            < 38 => word,
            < 52 => adjective + animal,
            < 66 => adjective + nature,
            < 78 => nature + word,
            < 90 => animal + word,
            _ => adjective + word,
        };
    }

    private static string BuildHumor(int id)
    {
        // The number 53 also draws the animal in BuildMixed; one builder runs for an id, so the
        // two draws never meet in a name.
        string full = Pick(KoHumorFull, id, 41), topic = Pick(KoHumorTopic, id, 47), role = Pick(KoHumorRole, id, 49);
        return Roll(id, 141) switch
        {
            < 30 => full,
            < 52 => Pick(KoParody, id, 43),
            < 68 => topic + role,
            < 80 => topic + Pick(KoHumorTopic, id, 53) + role,
            < 90 => topic + role,
            _ => full,
        };
    }

    private static string BuildMixed(int id)
    {
        string tag = Pick(KoEnTag, id, 51), animal = Pick(KoAnimal, id, 53), cute = Pick(KoCute, id, 57), repeat = Pick(KoRepeat, id, 67), nature = Pick(KoNature, id, 71);
        return Roll(id, 151) switch
        {
            < 12 => animal + tag,
            < 22 => tag + cute,
            < 32 => Pick(KoFood, id, 59) + tag,
            < 42 => cute + tag,
            < 52 => tag + Pick(KoGamerWord, id, 61),
            < 60 => tag + animal,
            < 68 => repeat + tag,
            < 76 => tag + nature,
            < 84 => nature + tag,
            < 92 => repeat + animal,
            _ => cute + repeat,
        };
    }
}
